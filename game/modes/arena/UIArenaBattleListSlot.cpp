/*
 * Draws one arena team with its owner, grade, rank, fighters and badges, for either the player or
 * an opponent. UpdateSlot stores the mode and the team, then hands over to SetUserSlot, which
 * reads GameInfo, or to SetEnemySlot, which reads the stored team. Both set the grade row and the
 * badge list before they call ShowOwner and ShowBadges, which draw from those fields.
 * SetUserTeamPower and SetSynastryTeam refine a slot that is already filled, so they belong after
 * UpdateSlot.
 */
#include "game/modes/arena/UIArenaBattleListSlot.h"

#include "game/data/ArenaRankingListData.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserData.h"
#include "game/rules/ArenaTerms.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

// Texts

REGISTER_CLASS(ArenaGradeUpSpr)
REGISTER_CLASS(UIArenaBattleListSlot)

void ArenaGradeUpSpr::InitArenaGradeUpSpr() {
  winSpr.Show(false);
  loseSpr.Show(false);
}

void ArenaGradeUpSpr::SetWinLoseFlag(bool bWin) {
  winSpr.Show(bWin);
  loseSpr.Show(!bWin);
}

void UIArenaBattleListSlot::UpdateSlot(bool isFriendPVP, const std::shared_ptr<TeamData>& teamdata, bool bEnemy) {
  // The fields are set before the branch because both ways read them: the own slot for the
  // promotion series, the opponent's for its team.
  mbFriendPVP = isFriendPVP;
  _matchTeam = teamdata;
  _charSelectFlag = eCharSelectFlag::ARENA;
  bEnemy ? SetEnemySlot() : SetUserSlot();
}

const GameTable::ArenaGrade::Param* UIArenaBattleListSlot::GetArenaGradeTableWithGradeID(int gradeId) {
  return Tables::Game().FindArenaGrade(gradeId);
}

static std::string Grouped(int number) {
  return FLocalizeString::Filled("{0:N0}", {number});
}

template <class T>
static std::shared_ptr<T> At(const RecordList<T>& list, std::size_t index) {
  // A team shorter than the row of slots gives null here, and the slots left over are then drawn
  // without a fighter.
  return index < list.size() ? list[index] : nullptr;
}

void UIArenaBattleListSlot::ShowOwner(const Owner& owner) {
  kIconTex->texture = owner.mark;
  FLocalizeString::SetLabel(kNameLabel, owner.name);
  FLocalizeString::SetLabel(kLevelLabel, std::to_string(owner.level));
  FLocalizeString::SetLabel(kCombatPowerLabel, owner.power);
  // Without a grade row the icon is hidden, so no icon of an earlier owner remains.
  kArenaGradeIcoSpr.Show(_arenaGradeTableData != nullptr);
  if (_arenaGradeTableData) kArenaGradeIcoSpr->sprite = _arenaGradeTableData->Icon;
  FLocalizeString::SetLabel(kArenaGradeLabel, "{0:N0}", {owner.score});
  // Rank 0 means the owner is in no ranking, and a dash takes the place of the number.
  if (owner.rank > 0)
    FLocalizeString::SetLabel(kArenaRankingLabel, Phrase::kPlace, {FLocalizeString::Filled("{0:N0}", {owner.rank})});
  else
    FLocalizeString::SetLabel(kArenaRankingLabel, "-");
}

void UIArenaBattleListSlot::ShowBadges(UIBatchListSlotSlot::eBadgeSlotType type) {
  // Finds the arena badge of one place, counted from 0. Badges set for other contents are in the
  // same list and have to be passed over.
  const auto in = [this](int slot) {
    return FirstRecord(_badgeList, [slot](const BadgeData& badge) {
      return badge.PosSlotNum == slot && badge.PosKind == +eContentsPosKind::ARENA;
    });
  };
  // Each slot is given the first option of the badge in place 0, or 0 if that place is empty.
  // UpdateSlot counts from 1, so the badge of place 0 goes to slot number 1.
  const auto first = in(0);
  for (int i = 0; i < static_cast<int>(kBadgeSlotList.size()); ++i)
    kBadgeSlotList[i]->UpdateSlot(i + 1, first ? first->OptID[0] : 0, in(i), type, eContentsPosKind::ARENA, false);
}

// ---- The player's own team

void UIArenaBattleListSlot::SetUserSlot() {
  GameInfo& info = GameInfo::Instance();
  const UserData& user = info.UserData();
  const UserBattleData& record = info.UserBattleData();
  _arenaGradeTableData = OwnArenaGrade();
  _badgeList = info.BadgeList();
  // The rank isn't part of the player's own record. It is looked up by UUID in the ranking list,
  // and a player not found there gets rank 0.
  const auto ranked = FirstRecord(info.ArenaRankingList().RankingSimpleList,
                                  [&user](const TeamData& team) { return team.UUID == user.UUID; });
  const int power = GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA);
  ShowOwner({GameSupport::GetUserMarkIconTexture(), user.NickName, user.Level,
             Text(+eTEXTID::WHITE_TEXT_COLOR, {Grouped(power)}), record.Now_Score, ranked ? ranked->Rank : 0});

  const auto& team = info.TeamcharList();
  for (std::size_t i = 0; i < kArenaUserCharSlotList.size(); ++i) {
    // Places beyond the team and places with uid 0 are both drawn as empty.
    const std::int64_t uid = i < team.size() ? team[i] : 0;
    kArenaUserCharSlotList[i]->UpdateArenaTeamSlot(static_cast<int>(i), uid ? info.GetCharData(uid) : nullptr, true,
                                                   false);
  }
  ShowBadges(UIBatchListSlotSlot::eBadgeSlotType::Equip);
  ArenaGradeUpCheckFlag();
}

void UIArenaBattleListSlot::SetUserTeamPower(bool bAtkBuff, bool bDefBuff) {
  const BattleConfig& config = Tables::Battle();
  const int power = GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA);
  if (!bAtkBuff && !bDefBuff)
    return FLocalizeString::SetLabel(kCombatPowerLabel, +eTEXTID::WHITE_TEXT_COLOR, {Grouped(power)});
  // Each buff raises the shown power by half its rate. If both rates were 0.25, a power of 10000
  // would show as 11250 with one buff and 12500 with both; fractions are cut off.
  const float rate = (bAtkBuff ? config.ArenaAtkBuffRate : 0) + (bDefBuff ? config.ArenaDefBuffRate : 0);
  const auto plain = static_cast<float>(power);
  FLocalizeString::SetLabel(kCombatPowerLabel, +eTEXTID::GREEN_TEXT_COLOR,
                            {Grouped(static_cast<int>(rate * 0.5f * plain + plain))});
}

bool UIArenaBattleListSlot::ArenaGradeUpCheckFlag() {
  // A series shows only while promotion fights remain, and never for a friend fight. It takes the
  // place of grade and ranking, so those two are switched the opposite way.
  const bool series = !mbFriendPVP && GameInfo::Instance().UserBattleData().Now_PromotionRemainCnt > 0;
  kArenaGradeObj->SwitchOn(!series);
  kArenaRankingObj->SwitchOn(!series);
  kArenaGradeUpObj->SwitchOn(series);
  if (!series) return false;
  const std::vector<eArenaGradeUpFlag> fights = GameSupport::IsArenaGradeUpWinLoseFlags();
  for (std::size_t i = 0; i < kArenaGradeUpSprList.size(); ++i) {
    const eArenaGradeUpFlag fight = i < fights.size() ? fights[i] : eArenaGradeUpFlag::NONE;
    // Cleared first, because a fight without a result gets no SetWinLoseFlag call and would keep
    // the mark of an earlier series.
    kArenaGradeUpSprList[i]->InitArenaGradeUpSpr();
    if (fight != eArenaGradeUpFlag::NONE) kArenaGradeUpSprList[i]->SetWinLoseFlag(fight == eArenaGradeUpFlag::WIN);
  }
  return true;
}

// ---- An opponent

void UIArenaBattleListSlot::SetEnemySlot() {
  // Without a team the slot keeps whatever it showed before.
  if (!_matchTeam) return;
  kFirstCharChangeBtn.Show(false);
  kSecondCharChangeBtn.Show(false);
  kThirdCharChangeBtn.Show(false);
  // An opponent is shown with grade and ranking, never with a series, so all three are set here
  // whatever the slot showed before.
  kArenaGradeObj->SwitchOn(true);
  kArenaRankingObj->SwitchOn(true);
  kArenaGradeUpObj->SwitchOn(false);

  const TeamData& team = *_matchTeam;
  const int score = static_cast<int>(team.Score);
  // The grade is worked out from the score, which is cut to a whole number first.
  _arenaGradeTableData =
      GetArenaGradeTableWithGradeID(GameSupport::GetArenaGradeWithNowPoint(score, eArenaGradeFlag::GRADE_ID));
  _badgeList = team.badgelist;
  ShowOwner({GameSupport::GetUserMarkIconTexture(team.UserMark), team.UserNickName, team.UserLv,
             Grouped(team.TeamPower), score, team.Rank});
  for (std::size_t i = 0; i < kArenaUserCharSlotList.size(); ++i) {
    const auto member = At(team.charlist, i);
    kArenaUserCharSlotList[i]->UpdateArenaEnemyDetial(static_cast<int>(i), member ? member->CharData : nullptr);
  }
  ShowBadges(UIBatchListSlotSlot::eBadgeSlotType::Info);
}

// Fighters of the same place meet first.
void UIArenaBattleListSlot::SetSynastryTeam(bool bEnemy) {
  GameInfo& info = GameInfo::Instance();
  const auto& own = info.TeamcharList();
  for (std::size_t i = 0; i < kArenaUserCharSlotList.size(); ++i) {
    // The own slot compares its fighters with the opponent's of the same place and passes table id
    // 0. The opponent's slot does the reverse: it passes the table id of the player's heroine and
    // no rival. An empty place gives 0 or null.
    const auto rival = bEnemy ? nullptr : At(info.MatchTeam().charlist, i);
    const auto member = bEnemy && i < own.size() && own[i] ? info.GetCharData(own[i]) : nullptr;
    kArenaUserCharSlotList[i]->SetSynastry(member ? member->TableID : 0, rival.get());
  }
}

// ---- Taps

void UIArenaBattleListSlot::OnClick_CharChangeBtn(int slotIdx) {
  if (_charSelectFlag != eCharSelectFlag::ARENA) return;
  // The values are stored before the popup opens, so it can tell which place is to be filled and
  // for which kind of team.
  UIValue::Instance().SetValue(UIValue::EParamType::ArenaTeamCharSlot, slotIdx);
  UIValue::Instance().SetValue(UIValue::EParamType::CharSeletePopupType, _charSelectFlag);
  OpenScreen("CharSeletePopup");
}

void UIArenaBattleListSlot::OnClick_BatchDetailBtn() {
  // A slot without a direction has no side for the explanation, so the tap does nothing.
  if (kInfoPopupDir == BadgeToolTipPopup::eToolTipDir::NONE) return;
  BadgeToolTipPopup::Show(
      _badgeList, kBadgeInfoTarget.get(), kInfoPopupDir,
      _charSelectFlag == eCharSelectFlag::ARENA ? eContentsPosKind::ARENA : eContentsPosKind::ARENA_TOWER);
}
