/*
 * Helpers shared by the badge screens: they look up an option, work out its percentage, draw the
 * option lines, build short texts, find the selected badge and renew the screens. BadgeOption is
 * the base for the numbers and lines, and an option without a table row counts as 0 or as an empty
 * line.
 */
#include "game/ui/equipment/BadgeTools.h"

#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

// The slot must be a valid index of OptID; ShowBadgeOptions asks for 0 to 2.
const GameTable::BadgeOpt::Param* BadgeOption(const BadgeData& badge, int slot) {
  return Tables::Game().FindBadgeOpt(badge.OptID[slot]);
}

float BadgeOptionPercent(const BadgeData& badge, int slot) {
  const GameTable::BadgeOpt::Param* row = BadgeOption(badge, slot);
  // The badge's level is added to the option's value before multiplying. An IncEffectValue of 5, a
  // value of 10 and level 2 give 5 * 12 = 60 thousandths, or 6 percent.
  return row ? static_cast<float>(row->IncEffectValue * (badge.OptVal[slot] + badge.Level)) / 1'000 * 100 : 0;
}

// The gauge tells how good the option is; the level only raises what it adds.
void ShowBadgeOptions(const std::vector<Part<UIGaugeUnit>>& lines, const BadgeData* badge, eTEXTID numbers) {
  for (int slot = 0; slot < static_cast<int>(lines.size()); ++slot) {
    const Part<UIGaugeUnit>& line = lines[slot];
    const GameTable::BadgeOpt::Param* row = badge && slot < 3 ? BadgeOption(*badge, slot) : nullptr;
    // Lines without an option, those past the third included, are cleared so that nothing of an
    // earlier badge remains.
    if (!row) {
      line->InitGaugeUnit(0);
      line->SetText("");
      continue;
    }
    // An option value of 5 out of 10 fills half the gauge. The lower bound of 1 avoids a division
    // by zero if the config holds 0.
    const float share =
        static_cast<float>(badge->OptVal[slot]) / static_cast<float>(std::max(Tables::Config().BadgeMaxOptVal, 1));
    const std::string value = Text(+eTEXTID::PERCENT_ONETWO_POINT_TEXT, {BadgeOptionPercent(*badge, slot)});
    const std::string text = Text(row->Desc, {Text(+numbers, {value})});
    line->InitGaugeUnit(share);
    // A gauge that is full, or more than full, takes colour 1, the others colour 0.
    line->SetColor(share >= 1 ? 1 : 0);
    line->SetText(slot == 0 ? Text(+eTEXTID::YELLOW_TEXT_COLOR, {text}) : text);
  }
}

std::string BadgeLevelText(int level) {
  return Text(+eTEXTID::PLUS_TEXT, {level});
}

// The count is first put into the text that the caller chose, which lets each screen style the
// number its own way.
std::string BadgeAttemptsText(int count, eTEXTID number) {
  constexpr int kAttemptsLeft = 1463, kTimes = 1443;
  return Text(kAttemptsLeft) + " " + Text(kTimes, {Text(+number, {count})});
}

// The badge is named by the UID in UIValue; without one the lookup runs with 0.
std::shared_ptr<BadgeData> NamedBadge() {
  const auto uid = UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::BadgeUID, 0);
  return GameInfo::Instance().GetBadgeData(uid);
}

void RenewBadges() {
  constexpr const char* kChoice = "BadgeSelectPopup";
  RenewThing("BadgeInfoPopup", "");
  // The choice is initialised anew before it is renewed with the lobby; without a lobby manager
  // this step is skipped.
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->InitComponent(kChoice);
  RenewLobby({kChoice});
}
