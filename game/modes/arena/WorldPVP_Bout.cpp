/*
 * Runs the bouts of an arena battle as a chain of delayed calls: both fighters are presented,
 * placed and set to fight, and once one falls the battle goes on with the next of her team or
 * ends. The current index of each side picks who fights, and SendNext moves it on for the loser.
 * Time running out and giving up both go through Fall, which takes the last hit points and calls
 * EndGame. Hit points therefore decide who has won, and they must be right before EndGame reads
 * them.
 */
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/FTab.h"

// The steps of a bout and the seconds between them
constexpr float kPresentation = 5, kBanner = 1.5f, kToNextBout = 1;

constexpr int kDalva = 8;                    // is filmed from higher up
constexpr float kAside = 20, kPortrait = 3;  // metres
constexpr eLayer kFilmed[] = {eLayer::Player, eLayer::Enemy, eLayer::TransparentFX};

// ---- Before it: both show their weapons, each before a camera of her own

void WorldPVP::PrepareBattle() {
  ::Player *mine = GetCurrentPlayerTeamCharOrNull(), *other = GetCurrentOpponentTeamCharOrNull();
  // The later steps use both fighters without testing for null. They rely on this check and on
  // SendNext, which picks filled slots only.
  if (!mine || !other) return ToLobby();  // a team without anybody
  Clock::SetScale(1);
  FComponent* panel = ShowUI("ArenaVsPanel", true);
  // Noted now, because CloseStartUI has no panel at hand when it needs to wait for the closing
  // animation.
  mUIPrepareCloseTime = panel ? panel->GetCloseAniTime() : 0;

  // The main camera leaves these layers out while the portrait cameras film the fighters.
  // CloseStartUI restores them.
  for (eLayer layer : kFilmed) InGameCamera->ExcludCullingMask(+layer);
  Player = mine;
  // An index of -1 means that nobody of this team fell in the bout before.
  auto fallen = [](const Fighters& team, int index) { return index < 0 ? nullptr : team[index].get(); };
  Present(*mine, *other, fallen(PlayerChars, mBeforePlayerCharIndex), -1);
  Present(*other, *mine, fallen(OpponentChars, mBeforeOpponentCharIndex), 1);
  EnemyMgr->AddEnemy(mine);
  EnemyMgr->AddEnemy(other);
  InGameCamera->SetPlayer(mine);
  PlayEnterVoice(*other);
  Later("CloseStartUI", kPresentation, &WorldPVP::CloseStartUI);
}

// side: -1 for the player's, 1 for the other
void WorldPVP::Present(::Player& fighter, ::Player& opponent, const ::Player* fallen, float side) {
  // The two stand at x = -20 and x = 20, 40 metres apart, and not yet where they will fight.
  fighter.SetInitialPosition({side * kAside, 0, 0}, Euler({0, 180, 0}));
  // Holds her still for the portrait; CloseStartUI takes it back.
  fighter.alwaysKinematic = true;
  fighter.SetKinematicRigidBody(true, false);
  fighter.Activate();
  fighter.InitSupporterCoolTimeDecRate();
  // A newcomer inherits the SP of the one who fell before her. The winner of the last bout gets 0,
  // as CheckEndBattle has reset her side's index, so she isn't given the same SP twice.
  fighter.AddSp(fallen ? fallen->curSp() : 0);
  fighter.SetMainTarget(&opponent);
  fighter.lookTargetOnHit = true;
  fighter.EnableBoneFace();

  // The call returns how long the animation lasts, and the idle pose follows right after it.
  const float shown = fighter.PlayAniImmediate(eAnimation::Lobby_Weapon, eFaceAnimation::Weapon, 0);
  if (side < 0)
    Later("PlayPlayerWeaponIdleAni", shown, &WorldPVP::PlayPlayerWeaponIdleAni);
  else
    Later("PlayOpponentWeaponIdleAni", shown, &WorldPVP::PlayOpponentWeaponIdleAni);
  const float height = fighter.tableId() == kDalva ? 1.3f : 1.15f;
  // The camera stands 3 metres before her, a little to one side, and is turned by 180 degrees to
  // look back at her.
  Film(side < 0 ? 0 : 1, fighter, {side * 0.25f, height, kPortrait}, 180);
}

static void HoldWeapon(Player* fighter) {
  if (fighter) fighter->PlayAniImmediate(eAnimation::Lobby_Weapon_Idle, eFaceAnimation::Weapon_Idle, 0);
}
void WorldPVP::PlayPlayerWeaponIdleAni() {
  HoldWeapon(GetCurrentPlayerTeamCharOrNull());
}
void WorldPVP::PlayOpponentWeaponIdleAni() {
  HoldWeapon(GetCurrentOpponentTeamCharOrNull());
}

void WorldPVP::Film(std::size_t camera, ::Player& fighter, Vec3 position, float yaw) {
  SceneCamera* film = camera < CamRenderTex.size() ? CamRenderTex[camera].get() : nullptr;
  // A camera that the scene doesn't provide is skipped, and the bout goes on without that
  // portrait.
  if (!film) return;
  film->size = fighter.PVPRenderTexCamSize;
  // As a child of the fighter the camera moves with her, and the position and yaw below are
  // relative to her.
  film->object().HangUnder(&fighter.object(), false);
  film->object().SetLocal({position, Euler({0, yaw, 0})});
  film->object().SwitchOn(true);
}

void WorldPVP::CloseStartUI() {
  InGameCamera->RestoreCullingMask();
  // Stops OnFrame from moving the speaker's mouth.
  mbPlayingVoice = false;
  for (const Ref<SceneCamera>& camera : CamRenderTex)
    if (camera) camera->object().SwitchOn(false);

  // Undoes what Present set up: the body is released from its kinematic state, and she changes
  // from the portrait pose to her fighting stance.
  auto place = [](::Player& fighter, Vec3 position, float yaw) {
    fighter.alwaysKinematic = false;
    fighter.SetInitialPosition(position, Euler({0, yaw, 0}));
    fighter.SetGroundedRigidBody();
    fighter.PlayAniImmediate(eAnimation::AttackIdle01);
  };
  place(*GetCurrentPlayerTeamCharOrNull(), StartPlayerPos, 90);
  place(*GetCurrentOpponentTeamCharOrNull(), StartOpponentPos, -90);
  HideUI("ArenaVsPanel", true);
  Later("ShowPlayUI", mUIPrepareCloseTime, &WorldPVP::ShowPlayUI);
}

// ---- The fight

void WorldPVP::ShowPlayUI() {
  const FComponent* panel = ShowUI("ArenaPlayPanel", true);
  // Each bout gets the full time again, while TotalGameTime runs on through the whole battle.
  RemainTime = Tables::Battle().ArenaTime;
  UIPVP->UpdateTimer(RemainTime);
  for (::Player* fighter : {GetCurrentPlayerTeamCharOrNull(), GetCurrentOpponentTeamCharOrNull()}) {
    fighter->OnGameStart();
    fighter->OnMissionStart();
  }
  // The fighters and the countdown wait until the panel has opened.
  Later("StartBattle", panel ? panel->GetOpenAniTime() : 0, &WorldPVP::StartBattle);
}

void WorldPVP::StartBattle() {
  IsBattleStart = true;
  // The end of the last bout left some of these set. With ProcessingEnd still true, Surrender
  // would be ignored.
  IsAnyPlayerDead = ProcessingEnd = InvinciblePlayer = false;
  UIPVP->OnTabGameSpeed(GameInfo::Instance().PVPGameSpeedType, SelectEvent::Click);
  Clock::SetScale(GameSpeed);
  Run(CountDown(), "CountDown");
  GetCurrentPlayerTeamCharOrNull()->StartBT();
  GetCurrentOpponentTeamCharOrNull()->StartBT();
  if (mPlayerTagObj) mPlayerTagObj->SwitchOn(true);
}

Routine WorldPVP::CountDown() {
  // Starting from 2, the timer shows 1 at once and 0 a second later, and the time is up after
  // another second. During a cutscene neither clock moves. While damage is off the bout's time
  // stands still, but the total goes on.
  while (RemainTime > 0) {
    if (!Director::IsPlaying) {
      if (EnableDamage) RemainTime -= 1;
      UIPVP->UpdateTimer(RemainTime);
      TotalGameTime += 1;
    }
    co_yield Seconds(1);
  }
  EndAtTimeOut();
}

void WorldPVP::Stop(::Player& fighter) {
  fighter.StopBT();
  fighter.HideAllClone();
  fighter.actionSystem()->CancelCurrentAction();
}

// Who has the lower share of her hit points falls; the opponent, if they are equal.
void WorldPVP::EndAtTimeOut() {
  ::Player &mine = *GetCurrentPlayerTeamCharOrNull(), &other = *GetCurrentOpponentTeamCharOrNull();
  UIPVP->UpdateTimer(RemainTime = 0);
  Stop(mine);
  Stop(other);
  // Shares are compared, not points: 300 of 1000 loses against 200 of 500, as 0.3 is less than
  // 0.4.
  const bool lost = mine.curHp() / mine.maxHp() < other.curHp() / other.maxHp();
  Fall(lost ? mine : other);
}

void WorldPVP::Surrender() {
  // Giving up counts once per battle, since only RememberRecord clears the flag, and not while a
  // bout is already being ended.
  if (mbSurrender || IsEndGame || ProcessingEnd) return;
  ::Player *mine = GetCurrentPlayerTeamCharOrNull(), *other = GetCurrentOpponentTeamCharOrNull();
  if (!mine || !other) return;
  mbSurrender = true;
  // Comes first, so that the cutscene is over before both fighters are stopped.
  if (Director::CurrentPlaying) Director::CurrentPlaying->ForceQuit(false);  // of an ultimate skill
  Stop(*mine);
  Stop(*other);
  // EndGame takes an opponent without hit points as beaten. One point makes sure that giving up
  // counts as a loss, even if she has just fallen.
  if (other->curHp() <= 0) other->SetHp(1);
  Fall(*mine);
}

void WorldPVP::Fall(::Player& fighter) {
  // Must happen before EndGame, which finds the winner by hit points.
  fighter.SetHp(0);
  UIPVP->SubPlayerHp(&fighter);
  fighter.PlayAniImmediate(eAnimation::Die);
  ProcessingEnd = true;
  EndGame(eEventType::EVENT_GAME_PLAYER_DEAD);
}

// ---- Behind it

void WorldPVP::EndGame(eEventType) {
  if (IsEndGame) return;
  IsBattleStart = false;
  InvinciblePlayer = true;  // poison doesn't take a bout back
  // Otherwise the time could run out on a bout that is already decided.
  Halt("CountDown");
  DropCalls("StartBattle");  // given up before it
  InGameCamera->ResetPostProcess();
  if (mPlayerTagObj) mPlayerTagObj->SwitchOn(false);
  ::Player &mine = *GetCurrentPlayerTeamCharOrNull(), &other = *GetCurrentOpponentTeamCharOrNull();
  for (::Player* fighter : {&mine, &other}) {
    fighter->StopBT();
    fighter->OnAfterPVPBattle();
    // A skill still under way would reach into the time after the bout, so it is ended for winner
    // and loser alike.
    if (!fighter->UsingUltimateSkill) continue;
    if (auto* ultimate = fighter->actionSystem()->GetAction<ActionUSkillBase>(eActionCommand::USkill01))
      ultimate->ForceEnd();
  }

  // Whoever still stands has won; if nobody does, the player's.
  const bool won = other.curHp() <= 0;
  ::Player &winner = won ? mine : other, &loser = won ? other : mine;
  ++winner.PVPWinCount;
  loser.actionSystem()->CancelCurrentAction();
  loser.InitSupporterCoolTime(true);
  ProjectileMgr->DestroyAllProjectile(false);
  EffectManager::Instance().StopAll();
  // If both fell, the winner gets 1 point back. From here on only the loser is at 0, and
  // CheckEndBattle comes to the same verdict.
  if (winner.curHp() <= 0) {
    winner.SetHp(1);
    UIPVP->AddPlayerHp(&winner);
  }
  UIPVP->ShowBattleResult(won);
  Later("CheckEndBattle", kBanner, &WorldPVP::CheckEndBattle);
}

// Runs after the banner. Both leave the field, the winner too, and Present brings her back for the
// next bout.
void WorldPVP::CheckEndBattle() {
  ::Player &mine = *GetCurrentPlayerTeamCharOrNull(), &other = *GetCurrentOpponentTeamCharOrNull();
  for (::Player* fighter : {&mine, &other}) {
    fighter->actionSystem()->CancelCurrentAction();
    fighter->Deactivate();
  }

  // The loser's place is taken by the next of her team; the winner keeps hers, and what she has left.
  const bool won = !mbSurrender && other.curHp() <= 0;
  // After giving up nobody is sent, even if the bench is full, and the battle ends as lost.
  const bool goesOn = !mbSurrender && (won ? SendNext(OpponentChars, CurOpponentCharIndex, mBeforeOpponentCharIndex)
                                           : SendNext(PlayerChars, CurPlayerCharIndex, mBeforePlayerCharIndex));
  UIPVP->HideBattleResult();
  Refresh(won ? mine : other, won ? mPlayerAddHpRate : mOpponentAddHpRate);  // she stands, even if both fell
  // The winner has been refreshed by now, so the end of the battle finds her standing as well.
  if (!goesOn) return EndBattle(won);
  (won ? mBeforePlayerCharIndex : mBeforeOpponentCharIndex) = -1;
  HideUI("ArenaPlayPanel", true);
  Later("PrepareBattle", kToNextBout, &WorldPVP::PrepareBattle);
}

// From slot 0 with slot 1 empty and slot 2 filled, current becomes 2 and before becomes 0. From
// slot 2 the search runs past the end, and both indexes stay as they are.
bool WorldPVP::SendNext(const Fighters& team, int& current, int& before) {
  int next = current + 1;
  while (next < kFighters && !team[next]) ++next;
  if (next == kFighters) return false;
  before = std::exchange(current, next);
  return true;
}

void WorldPVP::Refresh(::Player& winner, float recoveredShare) {
  // What the bout left on her, good or bad, is cleared before she recovers, so it doesn't follow
  // her into the next one.
  winner.cmptBuffDebuff()->Clear();
  if (winner.curHp() <= 0) winner.SetHp(1);
  winner.AddHpPerCost(eToExecuteType::Unit, recoveredShare);
}
