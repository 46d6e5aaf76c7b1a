/*
 * Lists what the end of a season pays, one row for each entry of the ArenaRewards table, and marks
 * the row that applies to the player. The table mixes rows for ranks with rows for grades; a slot
 * shows the heading of its kind and then the items of the row's reward group. FindOwnRow settles
 * which row is the player's. It has to run before the list is updated, as InitComponent and
 * Renewal do, because the row callback compares its index with _userIdx.
 */
#include <algorithm>

#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/rules/ArenaTerms.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"

using Reward = GameTable::ArenaReward::Param;
// RewardType in the table is a plain number compared with these values, so a new kind put in
// between would change what existing rows mean.
ENUM(ArenaRewardType, std::int32_t, None, Ranking, Grade)

// What the season's end brings for a rank, or for a grade.
class UIArenaGradeRewardSlot : public FSlot {
  CLASS(UIArenaGradeRewardSlot, FSlot)
 public:
  std::vector<Part<UIItemListSlot>> kItemSlot;
  Part<SceneObject> kArenaGrade;
  Part<TextLabel> kGradeLabel;
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kGradeScoreLabel;
  Part<SceneObject> kArenaRanking;
  Part<TextLabel> kArenaRankingLabel;
  Part<SceneObject> kMe;  // where the player stands

  void UpdateSlot(const Reward& data, int prevRewardValue, bool bUser);

 private:
  void ShowRanks(int first, int last);
  void ShowGrade(const GameTable::ArenaGrade::Param* grade);
};
DESCRIBE(UIArenaGradeRewardSlot, kItemSlot, kArenaGrade, kGradeLabel, kGradeSpr, kGradeScoreLabel, kArenaRanking,
         kArenaRankingLabel, kMe)
REGISTER_CLASS(UIArenaGradeRewardSlot)

void UIArenaGradeRewardSlot::UpdateSlot(const Reward& data, int prevRewardValue, bool bUser) {
  const bool ranks = data.RewardType == +ArenaRewardType::Ranking;
  kMe->SwitchOn(bUser);
  kArenaRanking->SwitchOn(ranks);
  kArenaGrade->SwitchOn(!ranks);
  // A rank row reaches from just behind the previous row's value to its own: after a row ending at
  // 10, a RewardValue of 50 shows places 11 to 50. In a grade row RewardValue is the id to look
  // up, and the previous value isn't used.
  if (ranks)
    ShowRanks(prevRewardValue + 1, data.RewardValue);
  else
    ShowGrade(Tables::Game().FindArenaGrade(data.RewardValue));

  const auto things = RowsOfGroup(data.RewardGroupID);
  for (std::size_t i = 0; i < kItemSlot.size(); ++i) {
    // With four slots and a group of two, slots 0 and 1 are filled and the others hidden; rows
    // beyond the last slot aren't shown.
    kItemSlot[i].Show(i < things.size());
    kItemSlot[i]->ParentGO = &object();
    if (i < things.size()) kItemSlot[i]->UpdateSlot(UIItemListSlot::ePosType::ArenaReward, 0, *things[i], false);
  }
}

void UIArenaGradeRewardSlot::ShowRanks(int first, int last) {
  const std::string end = Text(Phrase::kPlace, {last});
  // A span of one place is written once: after 0, a RewardValue of 1 gives first 1 and last 1, so
  // only the end is shown. First 2 and last 10 give both places with " ~ " between them.
  FLocalizeString::SetLabel(kArenaRankingLabel, first >= last ? end : Text(Phrase::kPlace, {first}) + " ~ " + end);
}

void UIArenaGradeRewardSlot::ShowGrade(const GameTable::ArenaGrade::Param* grade) {
  constexpr int kFromPoints = 1493;
  // UpdateSlot has just switched this on for the kind of row; an id without a grade row switches
  // it off again, so no foreign name or icon is seen.
  kArenaGrade->SwitchOn(grade != nullptr);
  if (!grade) return;
  FLocalizeString::SetLabel(kGradeLabel, grade->Name);
  kGradeSpr->sprite = grade->Icon;
  FLocalizeString::SetLabel(kGradeScoreLabel, kFromPoints, {grade->ReqScore});
}

class UIArenaRewardListPopup : public FComponent {
  CLASS(UIArenaRewardListPopup, FComponent)
 public:
  Part<FList> _ArenaRewardList;

  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  static const std::vector<Reward>& Rows() { return Tables::Game().ArenaRewards; }
  static int FindOwnRow();
  int _GetArenaGradeRewardElementCount() { return static_cast<int>(Rows().size()); }
  void _UpdateArenaGradeRewardListSlot(int index, UIArenaGradeRewardSlot& slot) {
    // Row 0 has nothing before it, and the 0 lets its span begin at place 1. The previous row
    // counts whatever its type, so the ranges join up only if the rank rows come first in the
    // table, in ascending order.
    slot.UpdateSlot(Rows()[index], index > 0 ? Rows()[index - 1].RewardValue : 0, index == _userIdx);
  }

  // The value -1 equals no index, so no slot is marked.
  int _userIdx = -1;  // where the player stands
};
DESCRIBE(UIArenaRewardListPopup, _ArenaRewardList)
OPERATIONS(UIArenaRewardListPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIArenaRewardListPopup)

void UIArenaRewardListPopup::OnCreated() {
  Base::OnCreated();
  _ArenaRewardList->InitBottomFixing();
  _ArenaRewardList->Shows(this, &UIArenaRewardListPopup::_GetArenaGradeRewardElementCount,
                          &UIArenaRewardListPopup::_UpdateArenaGradeRewardListSlot);
}

// A rank counts for more than a grade.
int UIArenaRewardListPopup::FindOwnRow() {
  const UserBattleData& record = GameInfo::Instance().UserBattleData();
  // RewardValue is the last place of a span, and the first row that reaches the player's rank
  // wins: with ends 1, 10 and 50, rank 7 finds the row of 10. This too needs ascending order.
  const auto inRanks = [&record](const Reward& row) {
    return row.RewardType == +ArenaRewardType::Ranking && row.RewardValue >= record.Now_Rank;
  };
  // The grade is looked up once, when the lambda is made; if it is null, no row matches.
  const auto ofGrade = [grade = OwnArenaGrade()](const Reward& row) {
    return row.RewardType == +ArenaRewardType::Grade && grade && row.RewardValue == grade->GradeID;
  };
  // A rank of 0 would satisfy the comparison with the very first rank row, so a player without a
  // rank skips the search.
  auto own = record.Now_Rank > 0 ? std::ranges::find_if(Rows(), inRanks) : Rows().end();
  // The grade row serves both players without a rank and those whose rank lies behind the last
  // span.
  if (own == Rows().end()) own = std::ranges::find_if(Rows(), ofGrade);
  return own == Rows().end() ? -1 : static_cast<int>(own - Rows().begin());
}

void UIArenaRewardListPopup::InitComponent() {
  _userIdx = FindOwnRow();
  _ArenaRewardList->UpdateList(true);
  if (_ArenaRewardList->IsScroll() && _userIdx > _ArenaRewardList->RowCount())
    _ArenaRewardList->SetFocus(_userIdx, false);
}

void UIArenaRewardListPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Rank or grade may have changed since the popup opened, so the mark is found anew; unlike
  // InitComponent, this sets no focus.
  _userIdx = FindOwnRow();
  _ArenaRewardList->RefreshNotMove();
}
