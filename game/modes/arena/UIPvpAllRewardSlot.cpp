/*
 * Fills one row of the arena ranking from a TeamData record. The slot holds two full sets of
 * widgets, and UpdateSlot switches on the one that suits the rank and hands it to SerRankingUser
 * as a Look, so both are filled by the same code. The record stays in _teamData, where the badge
 * tooltip and the request for a fighter's details read it later.
 */
#include "game/modes/arena/UIPvpAllRewardSlot.h"

#include "game/data/BadgeData.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/BadgeToolTipPopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIPvpAllRewardSlot)

// The widgets of one of its two looks.
struct UIPvpAllRewardSlot::Look {
  // These are references into the slot, so a Look must not outlive the call it is built for.
  // UpdateSlot fills it by position: two labels swapped there would still compile and show each
  // other's text.
  const Part<SceneObject>& root;
  const Part<TextureView>& mark;
  const Part<TextLabel>&name, &level, &power;
  const Part<AtlasSprite>& grade;
  const Part<TextLabel>&score, &rank;
  const std::vector<Part<UIUserCharListSlot>>& characters;
  const std::vector<Part<UIBatchListSlotSlot>>& badges;
};

void UIPvpAllRewardSlot::UpdateSlot(int, const std::shared_ptr<TeamData>& data) {
  // Stored even when null, which makes the other handlers do nothing for an empty row.
  _teamData = data;
  const bool first = data && data->Rank == 1;
  // Without data all three objects go off, so a reused row shows nothing of its former player.
  kCenterObj->SwitchOn(data && !first);
  kTopObj->SwitchOn(first);
  kMe->SwitchOn(data && data->UUID == GameInfo::Instance().UserData().UUID);
  if (!data) return;
  if (first)
    SerRankingUser({kTopObj, kTopUserMark, kTopUserName, kTopUserLv, kTopUserTeamPower, kTopicoSpr, kPvpTopGradeLabel,
                    kPvpTopRankingLabel, kTopCharSlotList, kTopBadgeSlotList});
  else
    SerRankingUser({kCenterObj, kUserMark, kUserName, kUserLv, kUserTeamPower, kicoSpr, kPvpGradeLabel,
                    kPvpRankingLabel, kCharSlotList, kBadgeSlotList});
}

void UIPvpAllRewardSlot::SerRankingUser(const Look& look) {
  look.mark->texture = GameSupport::GetUserMarkIconTexture(_teamData->UserMark);
  FLocalizeString::SetLabel(look.name, _teamData->UserNickName);
  FLocalizeString::SetLabel(look.level, std::to_string(_teamData->UserLv));
  FLocalizeString::SetLabel(look.power, "{0:N0}", {_teamData->TeamPower});
  // The grade is looked up with the score cut to an int, while the label below prints the value as
  // it came.
  const int score = static_cast<int>(_teamData->Score);
  const int grade = GameSupport::GetArenaGradeWithNowPoint(score, eArenaGradeFlag::GRADE_ID);
  const GameTable::ArenaGrade::Param* row = Tables::Game().FindArenaGrade(grade);
  // A grade without a table row hides the icon instead of leaving the sprite of an earlier player.
  look.grade.Show(row != nullptr);
  if (row) look.grade->sprite = row->Icon;
  FLocalizeString::SetLabel(look.score, "{0:N0}", {_teamData->Score});
  FLocalizeString::SetLabel(look.rank, Phrase::kPlace, {_teamData->Rank});

  // Runs over the widgets, not the team: with three widgets and two members the third gets null,
  // and members beyond the widgets are left out.
  for (int i = 0; i < static_cast<int>(look.characters.size()); ++i) {
    const auto member = i < static_cast<int>(_teamData->charlist.size()) ? _teamData->charlist[i] : nullptr;
    look.characters[i]->ParentGO = &object();
    look.characters[i]->UpdateArenaTeamSlot(i, member ? member->CharData : nullptr, false, true);
  }
  for (int i = 0; i < static_cast<int>(look.badges.size()); ++i) {
    auto badge = i < static_cast<int>(_teamData->badgelist.size()) ? _teamData->badgelist[i] : nullptr;
    // A badge whose first option is 0 counts as an empty place.
    if (badge && badge->OptID[0] == 0) badge = nullptr;
    if (badge) {
      // This writes into the badge that the team record holds. Its place counts from 0, while the
      // widget below is numbered from 1.
      badge->PosKind = +eContentsPosKind::ARENA;
      badge->PosSlotNum = i;
    }
    look.badges[i]->ParentGO = &object();
    look.badges[i]->UpdateSlot(i + 1, 0, badge, UIBatchListSlotSlot::eBadgeSlotType::Info, eContentsPosKind::ARENA,
                               false);
  }
}

void UIPvpAllRewardSlot::OnShowBadgeToolTip() {
  if (_teamData)
    BadgeToolTipPopup::Show(_teamData->badgelist, &object(), BadgeToolTipPopup::eToolTipDir::RIGHT,
                            eContentsPosKind::ARENA);
}

void UIPvpAllRewardSlot::RankerDetialUUID_Check(int slotIdx) {
  if (!_teamData) return;
  // Both values are set before the branch below, because a team that is already known opens the
  // popup at once.
  UIValue::Instance().SetValue(UIValue::EParamType::RankUserType, eRankUserType::ARENA);
  UIValue::Instance().SetValue(UIValue::EParamType::ArenaTeamCharSlot, slotIdx);
  GameInfo& info = GameInfo::Instance();
  const TeamData& known = info.ArenaRankerDetialData();
  // Details already held for the same player are reused by calling the reply handler with 0, its
  // code for success. An empty team doesn't count as held and is requested again.
  if (known.UUID == _teamData->UUID && !known.charlist.empty()) return OnNetAckArenaRankerDetail(0, nullptr);
  info.Send_ReqArenaRankerDetail(_teamData->UUID, Bound(this, &UIPvpAllRewardSlot::OnNetAckArenaRankerDetail));
}

void UIPvpAllRewardSlot::OnNetAckArenaRankerDetail(int result, const PktMsgType*) {
  if (result == 0) OpenScreen("UserCharDetailPopup");
}
