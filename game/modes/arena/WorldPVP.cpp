/*
 * Sets up an arena battle and gives the player's options back after it. Init gathers the team,
 * notes the record as it stands, creates the fighters of both sides and leaves them inactive, then
 * schedules PrepareBattle, which starts the first bout. Each side has a list by slot and the index
 * of whoever fights now, and the bouts work on these. OnFrame keeps the name tag and the two
 * current fighters in place.
 */
#include "game/modes/arena/WorldPVP.h"

#include <algorithm>

#include "engine/audio/SoundClip.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/BadgeStats.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/BattleConfig.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/framework/UIValue.h"

REGISTER_CLASS(WorldPVP)

constexpr float kTagOverHead = 0.6f;
// Hidden both when a battle is set up and when it is left for the lobby.
constexpr const char* kScreens[] = {"GamePlayPanel", "ArenaVsPanel", "ArenaPlayPanel", "ArenaResultPopup"};

// Both lists have their full length from the start, so an index below kFighters is valid even
// before Init and finds an empty slot.
WorldPVP::WorldPVP() : PlayerChars(kFighters), OpponentChars(kFighters) {}
WorldPVP::~WorldPVP() = default;

void WorldPVP::Init(int tableId, eSTAGETYPE stageType) {
  TakeAiming();
  GameInfo& info = GameInfo::Instance();
  // The position in this list becomes the fighter's slot.
  mListTeamChar.clear();
  if (AsTestScene)
    MakeTestTeams();
  else
    for (std::int64_t uid : info.TeamcharList()) mListTeamChar.push_back(info.GetCharData(uid));

  Base::Init(tableId, stageType);
  mBgm = LoadAudioClip("BGM/snd_bgm_pvp_01.wav");
  Clock::SetScale(1);
  // Has to run before anything writes the result, as it fills the same fields with the old values.
  RememberRecord();
  EnemyMgr = PVPEnemyMgr.get();
  EnemyMgr->Clear();
  GameUIManager* ui = GameUIManager::Instance();
  UIPVP = ui ? dynamic_cast<UIArenaPlayPanel*>(ui->GetUI("ArenaPlayPanel")) : nullptr;
  // Comes before MakeFighters, where SetBadgeStats adds the badges' rates to this panel with +=.
  UIPVP->InitCheer();
  for (const char* screen : kScreens) HideUI(screen);

  MakeFighters();
  MakeOpponents();
  mPlayerTagObj = ResourceMgr::Instance().CreateFromAssetBundle("unit", "Unit/PVPPlayerTag.prefab");
  if (mPlayerTagObj) mPlayerTagObj->SwitchOn(false);
  mBOCheers.clear();
  for (int set : Tables::Battle().CheerEffBOList) mBOCheers.push_back(std::make_unique<BOItem>(set, Player.get()));

  // The delay lets the rest of Init finish first, IsFriendPVP included.
  Later("PrepareBattle", 1, &WorldPVP::PrepareBattle);
  PostInit();
  EndIntro();
  IsFriendPVP = UIValue::Instance().GetValueOr(UIValue::EParamType::IsFriendPVP, false, true);
}

// Until the result is there, its fields hold what it is compared with.
void WorldPVP::RememberRecord() {
  GameInfo& info = GameInfo::Instance();
  const UserBattleData& record = info.UserBattleData();
  mbPlayingVoice = mbSurrender = false;
  TotalGameTime = 0;
  AddGrade = record.Now_Score;
  AddCoin = info.UserData().Goods[+eGOODSTYPE::BATTLECOIN];
  // Matches left in a promotion series mean that it is still going on.
  PromoteState = record.Now_PromotionRemainCnt > 0 ? ePromoteState::Testing : ePromoteState::None;
  mBeforeStreak = record.SR_BestWinningStreak;
  // A grade id of 0 is looked up as 1, and if the table has no such row the grade is taken as 1.
  ParamBeforeGrade = Tables::Game().FindArenaGrade(std::max(1, record.Now_GradeId));
  CurrentGrade = ParamBeforeGrade ? ParamBeforeGrade->Grade : 1;
}

// ---- The player's aiming options: on while nobody steers, and given back whatever way leads out of the battle

void WorldPVP::TakeAiming() {
  FSaveData& options = FSaveData::Instance();
  // The exchange sets the flag and tells whether it was set before. A second Init without a return
  // in between thus doesn't save the forced values over the player's own.
  if (!std::exchange(mbAimingTaken, true)) {
    mSaveAutoTargeting = options.AutoTargeting;
    mSaveAutoTargetingSkill = options.AutoTargetingSkill;
  }
  options.AutoTargeting = options.AutoTargetingSkill = true;
}

void WorldPVP::GiveBackAiming() {
  // ToLobby and OnDestroyed both come here. Only the first call restores; a later one would undo
  // whatever the player has changed since.
  if (!std::exchange(mbAimingTaken, false)) return;
  FSaveData::Instance().AutoTargeting = mSaveAutoTargeting;
  FSaveData::Instance().AutoTargetingSkill = mSaveAutoTargetingSkill;
}

void WorldPVP::OnDestroyed() {
  // Covers the ways out that don't pass through ToLobby.
  GiveBackAiming();
  Base::OnDestroyed();
}

void WorldPVP::ToLobby() {
  // A bout may have left the clock at the chosen game speed.
  Clock::SetScale(1);
  GiveBackAiming();
  for (const char* screen : kScreens) HideUI(screen);
  Base::ToLobby();
}

// ---- Both teams

// Nobody steers her. She waits until it is her turn.
static void MakeReady(Player& fighter) {
  fighter.SetLockAxis(eAxisType::Z);
  fighter.Input()->LockBtnFlag(InputController::LOCK_ALL);
  fighter.AddDirector();
}
// The last step for a new fighter. Present activates her when her bout comes, and her wins add up
// from here over the whole battle.
static void LetWait(Player& fighter) {
  fighter.Deactivate();
  fighter.OnAfterCreateInPVP();
  fighter.PVPWinCount = 0;
}

// With slots {empty, A, B} this gives 1; a team without fighters gives -1, which the getters below
// turn into null.
static int FirstOf(const WorldPVP::Fighters& team) {
  const auto found = std::ranges::find_if(team, [](const Ref<Player>& fighter) { return static_cast<bool>(fighter); });
  return found == team.end() ? -1 : static_cast<int>(found - team.begin());
}

void WorldPVP::MakeFighters() {
  PlayerChars.assign(kFighters, nullptr);
  // A short team, a missing character or one that can't be created leaves its slot empty. The
  // others keep their slots and don't move up.
  for (std::size_t slot = 0; slot < PlayerChars.size() && slot < mListTeamChar.size(); ++slot) {
    const std::shared_ptr<CharData>& character = mListTeamChar[slot];
    ::Player* fighter = character ? GameSupport::CreatePlayer(character, false, false) : nullptr;
    if (!fighter) continue;
    PlayerChars[slot] = fighter;
    fighter->SetStatsForPVPPlayer(static_cast<int>(slot));
    fighter->Set2ndStatsForPVPPlayer();
    fighter->costumeUnit()->SetCostume(character);
    fighter->aniEvent()->GetBones();
    fighter->AddAIController(character->TableData->AI);
    MakeReady(*fighter);
    fighter->CreateClone(fighter->CloneCount);
    LetWait(*fighter);
  }
  CurPlayerCharIndex = FirstOf(PlayerChars);
  // Nobody has fallen yet, so the first fighter inherits no SP.
  mBeforePlayerCharIndex = -1;
  // Waits until the whole team stands, because the badges are given to the list and not to one
  // fighter.
  SetBadgeStats(PlayerChars, false, GameSupport::GetEquipBadgeList(eContentsPosKind::ARENA));
}

// The counterpart of MakeFighters, but cards, weapons and gems come from the match record instead
// of the player's own data.
void WorldPVP::MakeOpponents() {
  const TeamData& team = GameInfo::Instance().MatchTeam();
  OpponentChars.assign(kFighters, nullptr);
  for (std::size_t slot = 0; slot < OpponentChars.size() && slot < team.charlist.size(); ++slot) {
    // A slot may hold null, and a table id of 0 or less also means that nobody stands there.
    const TeamCharData* member = team.charlist[slot].get();
    const std::shared_ptr<CharData> character = member ? member->CharData : nullptr;
    ::Player* fighter =
        character && character->TableID > 0 ? GameSupport::CreatePlayer(character, false, true) : nullptr;
    if (!fighter) continue;
    OpponentChars[slot] = fighter;
    fighter->SetOpponentPlayer(character->TableData->AI);
    fighter->SetAction(static_cast<bool>(TestScene), member->CardList);
    fighter->SetStatsForPVPOpponent(member->CardList, member->MainWeaponData, member->SubWeaponData,
                                    member->MainGemList, member->SubGemList, static_cast<int>(slot), 0, 0);
    fighter->Set2ndStatsForPVPOpponent(member->MainGemList);
    fighter->costumeUnit()->SetCostume(character, member->MainWeaponData, member->SubWeaponData);
    fighter->aniEvent()->GetBones();
    fighter->object().VisitBranch([](SceneObject& part) {
      // The parts of an opponent go to the enemy layer, while post-processing and transparent
      // effects keep the layers they need.
      if (part.layer != +eLayer::PostProcess && part.layer != +eLayer::TransparentFX) part.layer = +eLayer::Enemy;
      return true;
    });
    MakeReady(*fighter);
    fighter->CreateClone(fighter->CloneCount, character, member->MainWeaponData, member->SubWeaponData);
    LetWait(*fighter);
  }
  CurOpponentCharIndex = FirstOf(OpponentChars);
  mBeforeOpponentCharIndex = -1;
  SetBadgeStats(OpponentChars, true, team.badgelist);
}

void WorldPVP::SetBadgeStats(const Fighters& players, bool isOpponent, const RecordList<BadgeData>& listBadge) {
  using BadgeStats::Kind;
  // A reference to the side's own field, set to 0 first so that a new battle doesn't add to the
  // last. Rates then sum up: 0.05 and 0.03 give 0.08. CheckEndBattle hands the sum to Refresh for
  // the winner.
  float& recovery = isOpponent ? mOpponentAddHpRate : mPlayerAddHpRate;
  recovery = 0;
  BadgeStats::Give(players, listBadge, [&](Kind kind, float rate) {
    if (kind == Kind::WinRecoveryHP) recovery += rate;
    if (isOpponent) return;  // nobody cheers for her
    if (kind == Kind::CheerAddRate) UIPVP->AddCheerRate += rate;
    if (kind == Kind::CheerRegenRate) UIPVP->AddCheerRegenRate += rate;
    if (kind == Kind::CheerEffUp) UIPVP->AddCheerValueUpRate += rate;
  });
}

::Player* WorldPVP::GetCurrentPlayerTeamCharOrNull() const {
  // Null has two causes: a team without fighters, or an empty slot before the teams are made.
  return CurPlayerCharIndex < 0 ? nullptr : PlayerChars[CurPlayerCharIndex].get();
}
::Player* WorldPVP::GetCurrentOpponentTeamCharOrNull() const {
  return CurOpponentCharIndex < 0 ? nullptr : OpponentChars[CurOpponentCharIndex].get();
}

int WorldPVP::GetPlayerIndexByTableId(int tableId) const {
  // Whoever fights now is passed over even if her id matches; of several matches the lowest slot
  // is returned.
  for (int i = 0; i < kFighters; ++i)
    if (i != CurPlayerCharIndex && PlayerChars[i] && PlayerChars[i]->tableId() == tableId) return i;
  return -1;
}

// ---- Each frame

void WorldPVP::OnFrame() {
  if (mbPlayingVoice) UpdatePlayerMouth();
  ::Player* mine = GetCurrentPlayerTeamCharOrNull();
  // The tag is switched on by StartBattle and off by EndGame, so it is moved only while a bout
  // runs. For a fighter 1.6 high it floats at 1.6 + 0.6 = 2.2 above her feet.
  if (mine && !IsEndGame && mPlayerTagObj && mPlayerTagObj->ownSwitch())
    mPlayerTagObj->SetPosition(mine->object().World().position + Vec3::Up() * (mine->Height + kTagOverHead));

  for (::Player* fighter : {mine, GetCurrentOpponentTeamCharOrNull()}) {
    if (!fighter) continue;
    const Vec3 position = fighter->object().World().position;
    // Whoever has sunk below the floor at height 0 is put back on it, without a change to where
    // she stands.
    if (position.y < 0) fighter->object().SetPosition({position.x, 0, position.z});
  }
}
