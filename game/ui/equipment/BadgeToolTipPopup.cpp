/*
 * Shows what the badges of one team add, in a popup beside the tapped object. Show filters the
 * list down to the team and answers with a message if no place is filled; otherwise it passes the
 * whole list to InitBadgeToolTip, which filters it again through TeamOf. The first option of the
 * badge in the first place is the team's main option. The number of badges that share it sets a
 * rate, and GetBadgeOptDesc uses that rate to add a bonus to matching options.
 */
#include "game/ui/equipment/BadgeToolTipPopup.h"

#include <algorithm>

#include "engine/ui/ScreenScaler.h"
#include "game/app/AppMgr.h"
#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/equipment/BadgeTools.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"

// Texts
constexpr int kNoBadges = 6903;

// An option of one of the badges, and the place of that badge.
class BadgeToolTipSubOpt : public FUnit {
  CLASS(BadgeToolTipSubOpt, FUnit)
 public:
  Part<TextLabel> kSubOptLabel, kSubOptSlotLabel;
};
DESCRIBE(BadgeToolTipSubOpt, kSubOptLabel, kSubOptSlotLabel)
REGISTER_CLASS(BadgeToolTipSubOpt)

class UIBadgeTooltipPopup : public FComponent {
  CLASS(UIBadgeTooltipPopup, FComponent)
 public:
  Part<SceneObject> kLeftBGObj, kRightBGObj;  // their arrows point at the team
  Part<SceneObject> kRootObj;
  Part<TextureView> kMainOptTex;
  Part<TextLabel> kMainOptLabel, kSetLabel;
  // A full team can need nine lines, three options for each of three badges. If the list is
  // shorter, the options that come last are left out.
  std::vector<Part<BadgeToolTipSubOpt>> kSubOptList;

  void InitBadgeToolTip(const RecordList<BadgeData>& badgeList, const SceneObject* target,
                        BadgeToolTipPopup::eToolTipDir dir, eContentsPosKind poskind);
  void OnClick() { SetUIActive(false, true); }

 private:
  static std::string GetBadgeOptDesc(const BadgeData& badge, int optSlot, int mainOptID, float setRate);
};
DESCRIBE(UIBadgeTooltipPopup, kLeftBGObj, kRightBGObj, kRootObj, kMainOptTex, kMainOptLabel, kSetLabel, kSubOptList)
OPERATIONS(UIBadgeTooltipPopup, OnClick)
REGISTER_CLASS(UIBadgeTooltipPopup)

// The places of a team, none for an empty one.
static RecordList<BadgeData> TeamOf(const RecordList<BadgeData>& badges, eContentsPosKind kind) {
  // The position in the result is the badge's PosSlotNum, so gaps stay as null. Badges of another
  // kind or with a number outside 0 to 2 are dropped, and if two claim the same place the later
  // one stays.
  RecordList<BadgeData> team(3);
  for (const std::shared_ptr<BadgeData>& badge : badges)
    if (badge && badge->PosKind == +kind && badge->PosSlotNum >= 0 && badge->PosSlotNum < 3)
      team[badge->PosSlotNum] = badge;
  return team;
}

void BadgeToolTipPopup::Show(const RecordList<BadgeData>& badgeList, SceneObject* target, eToolTipDir dir,
                             eContentsPosKind poskind) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) return;
  // Emptiness is judged after the filter, so a list full of badges placed elsewhere still gets the
  // message.
  if (std::ranges::none_of(TeamOf(badgeList, poskind), [](const auto& badge) { return badge != nullptr; }))
    return Toast(kNoBadges);
  // The cast gives null if the lobby has no such popup or it is of another class, and then nothing
  // opens.
  if (auto* popup = dynamic_cast<UIBadgeTooltipPopup*>(lobby->GetUI("BadgeTooltipPopup")))
    popup->InitBadgeToolTip(badgeList, target, dir, poskind);
}

void UIBadgeTooltipPopup::InitBadgeToolTip(const RecordList<BadgeData>& badgeList, const SceneObject* target,
                                           BadgeToolTipPopup::eToolTipDir dir, eContentsPosKind poskind) {
  using Side = BadgeToolTipPopup::eToolTipDir;
  constexpr float kBeside = 100;
  constexpr int kSet = 1476, kPlainDesc = 100'000;  // an option's description without its number
  SetUIActive(true, true);
  const bool beside = !ScreenScaler::Upright();  // else there is no room
  kLeftBGObj->SwitchOn(beside && dir == Side::LEFT);
  kRightBGObj->SwitchOn(beside && dir == Side::RIGHT);
  const float at = target ? target->local().position.x : 0;
  // With the target at x = 40, LEFT puts the popup at 140 and RIGHT at -60. NONE is placed like
  // RIGHT but shows neither background. On an upright screen the popup is centred at 0.
  kRootObj->SetLocalPosition({beside ? at + (dir == Side::LEFT ? kBeside : -kBeside) : 0, 0, 0});

  const RecordList<BadgeData> team = TeamOf(badgeList, poskind);
  // Just the first place can name the main option. If it is empty, the count is 0 and the label
  // shows a dash, though the other badges still list their options.
  const GameTable::BadgeOpt::Param* main = team[0] ? BadgeOption(*team[0], 0) : nullptr;
  const int mainOptID = main ? main->OptionID : 0;
  const int equipCnt = main ? GameSupport::GetMainOptEquipCnt(team, mainOptID) : 0;
  // The count is itself the index into the list, so the entry at 0 belongs to a team without a
  // main option.
  const float setRate = EntryAt(Tables::Config().BadgeSetAddRate, equipCnt);
  kMainOptTex.Show(main != nullptr);
  if (main) kMainOptTex->texture = GameSupport::GetBadgeIcon(main);
  // Text IDs are computed here: a Desc of 500 leads to text 100500. Each option's description
  // needs its counterpart at that distance.
  FLocalizeString::SetLabel(kMainOptLabel,
                            main ? Text(+eTEXTID::YELLOW_TEXT_COLOR, {Text(main->Desc + kPlainDesc)}) : "-");
  // The rate is a fraction, so 0.15 is shown as 15.
  FLocalizeString::SetLabel(kSetLabel, kSet, {equipCnt, setRate * 100});

  // The line counter runs on across the badges. An option without text takes no line, which leaves
  // no gaps between those shown.
  std::size_t row = 0;
  for (const std::shared_ptr<BadgeData>& badge : team)
    for (int slot = 0; badge && slot < 3 && row < kSubOptList.size(); ++slot) {
      const std::string text = GetBadgeOptDesc(*badge, slot, mainOptID, setRate);
      if (text.empty()) continue;
      const Part<BadgeToolTipSubOpt>& line = kSubOptList[row++];
      line.Show(true);
      FLocalizeString::SetLabel(line->kSubOptLabel, text);
      // The place counts from 0 but is shown from 1.
      FLocalizeString::SetLabel(line->kSubOptSlotLabel, std::to_string(badge->PosSlotNum + 1));
    }
  // Lines that an earlier, fuller team had switched on are hidden again.
  for (; row < kSubOptList.size(); ++row) kSubOptList[row].Show(false);
}

// Returns an empty text when the option has no table row, which the caller takes as a sign to skip
// it.
std::string UIBadgeTooltipPopup::GetBadgeOptDesc(const BadgeData& badge, int optSlot, int mainOptID, float setRate) {
  constexpr int kValueAndBonus = 220, kBonusColour = 1494, kBonus = 1496;
  const GameTable::BadgeOpt::Param* row = BadgeOption(badge, optSlot);
  if (!row) return "";
  const float percent = BadgeOptionPercent(badge, optSlot);
  const std::string value = Text(+eTEXTID::GREEN_TEXT_COLOR, {Text(+eTEXTID::PERCENT_ONETWO_POINT_TEXT, {percent})});
  if (row->OptionID != mainOptID) return Text(row->Desc, {value});
  // The bonus is a share of the option's own value: 5 percent at a rate of 0.2 gives 1 percent
  // more, shown in brackets after the 5 and not added to it.
  const std::string bonus = Text(kBonusColour, {"(+" + Text(kBonus, {percent * setRate}) + ")"});
  return Text(+eTEXTID::YELLOW_TEXT_COLOR, {Text(row->Desc, {Text(kValueAndBonus, {value, bonus})})});
}
