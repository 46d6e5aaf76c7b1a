/*
 * Fills one row of the achievement list from its table row and the player's progress, and passes a
 * click on the reward button on. UpdateSlot keeps the data it is given, so that OnClick_GetBtn can
 * later name the achievement's group to the UIUserInfoPopup that holds the list. Claiming itself
 * is left to that popup.
 */
#include "game/ui/inventory/UIAchievementListSlot.h"

#include "game/data/AchieveData.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/UIUserInfoPopup.h"

REGISTER_CLASS(UIAchievementListSlot)

static std::string Description(const GameTable::Achieve::Param& row) {
  constexpr int kChapter = 1145;
  static constexpr const char* kGrades[] = {"", "C", "B", "A", "S", "SS"};
  // A negative value becomes huge here and fails the bounds check, so it is shown as a plain
  // number. A value of 4 gives "S".
  const auto value = static_cast<std::size_t>(row.AchieveValue);
  if (row.AchieveType == "AM_Gro_CharGrade" && value < std::size(kGrades)) return Text(row.Desc, {kGrades[value]});
  if (row.AchieveType != "AM_Adv_StoryClear") return Text(row.Desc, {row.AchieveValue});
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(row.AchieveIndex);
  // A stage that is not in the table leaves the chapter empty instead of being dereferenced.
  return Text(row.Desc, {stage ? Text(kChapter, {stage->Chapter}) : std::string()});
}

void UIAchievementListSlot::UpdateSlot(int, const std::shared_ptr<AchieveData>& data) {
  _data = data;
  SetActive(data && data->TableData);
  if (!data || !data->TableData) return;
  const GameTable::Achieve::Param& row = *data->TableData;
  kRewardIconSpr->sprite = GameSupport::GetGoodsIconName(static_cast<eGOODSTYPE>(row.RewardGoods), false);
  FLocalizeString::SetLabel(kRewardLabel, +eTEXTID::STACK_COUNT_TXT, {Text(+eTEXTID::GOODSTEXT, {row.RewardValue})});
  kPoint->SwitchOn(row.RewardAchievePoint > 0);
  FLocalizeString::SetLabel(kPointLabel, std::to_string(row.RewardAchievePoint));
  FLocalizeString::SetLabel(kTitleLabel, row.Name, {row.GroupOrder});
  FLocalizeString::SetLabel(kDescLabel, Description(row));

  int now = 0, max = 0;
  GameSupport::GetAchievementNowMaxValue(*data, now, max);
  // With 3 of 12 the gauge is filled to 0.25; a goal of 0 gives an empty gauge rather than a
  // division by zero.
  kGaugeSpr->fill = max > 0 ? static_cast<float>(now) / static_cast<float>(max) : 0;
  FLocalizeString::SetLabel(kGaugeLabel, Phrase::kNumberOfMost, {now, max});

  const bool complete = GameSupport::IsAchievementComplete(*data);
  kComplateSpr.Show(data->bTotalComplete);
  kGetBtn.Show(complete);
  // The gauge gives way both to the button and to the mark of full completion.
  kGauge->SwitchOn(!complete && !data->bTotalComplete);
}

void UIAchievementListSlot::OnClick_GetBtn() {
  auto* popup = ParentGO ? ParentGO->Own<UIUserInfoPopup>() : nullptr;
  if (popup && _data) popup->OnClick_GetBtn(_data->GroupID);
}
