/*
 * Runs the battle's time and what stops it. Pausing, game speed and slow motion share the global
 * Clock scale and fall back to GameSpeed, while IsPause tells the other parts that the fight
 * stands still. UpdateTimer advances the stage's clocks only while neither the world nor the
 * player's input is paused. The rest feeds the HUD with tutorial hints and the boss's bars, and
 * lets the fight go on when a help popup closes.
 */
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/UIValue.h"

// ---- Pause

// What the heroine charges, she lets go.
static void EndCharging(Player& player) {
  ActionBase* action = player.actionSystem() ? player.actionSystem()->currentAction() : nullptr;
  // A charge attack is let go through an update with an empty argument. Other actions must offer
  // EndCharging by name, and one that doesn't is left alone.
  if (auto* charge = dynamic_cast<ActionChargeAttack*>(action))
    charge->OnUpdating({});
  else if (action && action->CanCall("EndCharging"))
    action->Call("EndCharging");
}

static bool IsStunned(const Player& player) {
  const auto* hit = player.actionSystem() ? player.actionSystem()->GetAction<ActionHit>(eActionCommand::Hit) : nullptr;
  return hit && hit->GetCurrentStunHitOrNull();
}

void World::Pause(bool pause, bool withTimeScale, Unit* exceptUnit, bool withoutHUDAlpha) {
  IsPause = pause;
  InputController* input = Player ? Player->Input().get() : nullptr;
  if (pause) {
    // Otherwise the routine of an earlier ShowGamePlayUI would lift this pause when its time is
    // up.
    Halt(mCrResumeAll);
    Clock::SetScale(withTimeScale ? 0 : GameSpeed);
    if (Player) EndCharging(*Player);
    if (input) input->Pause(true);
    EnemyMgr->PauseAll(exceptUnit);
    return;
  }
  Clock::SetScale(GameSpeed);
  // The flag is read and cleared in one step, so it holds back a single resume. The clock already
  // has its speed back by then, but HUD, input and enemies stay as they are.
  if (std::exchange(SkipControllerPauseInWorldPause, false) || IsEndGame) return;
  if (!withoutHUDAlpha) UIPlay->SetWidgetsAlpha(1, false);
  if (input && !IsStunned(*Player)) input->Pause(false);  // the end of her stun will do it
  EnemyMgr->ResumeAll();
}

void World::ShowGamePlayUI(int aniIndex, Unit* exceptUnit) {
  Pause(true, false, exceptUnit);
  mShowGamePlayUILength = UIPlay->ShowUI(aniIndex);
  // Must come after Pause, which halts mCrResumeAll.
  Run(ResumeAll(mShowGamePlayUILength), mCrResumeAll);
}

Routine World::ResumeAll(float duration) {
  co_yield Seconds(duration);
  if (IsPause && !Director::IsPlaying) Pause(false);  // a cut scene's end lets the fight go on
}

void World::SetGameSpeed(float speed) {
  GameSpeed = speed;
  Clock::SetScale(speed);
}

void World::SetSlowTime(float timeScale, float duration) {
  // GameSpeed is left alone, so RestoreTimeScale finds the speed to return to.
  Clock::SetScale(timeScale);
  DropCalls("RestoreTimeScale");  // an earlier one's end would cut this one short
  Later("RestoreTimeScale", duration, &World::RestoreTimeScale);
}

void World::RestoreTimeScale() {
  Clock::SetScale(GameSpeed);
}

// ---- The stage's clocks

void World::StartTimer() {
  // Two timers at once would count each step twice.
  Halt(mCrTimer);
  Run(UpdateTimer(), mCrTimer);
}

Routine World::UpdateTimer() {
  const bool timed = StageData && StageData->ConditionValue > 0;
  const bool milliseconds = timed || (StageData && StageType == eSTAGETYPE::STAGE_TIMEATTACK);
  // A ConditionValue of 60 makes GameTime run down towards 0, except under MonsterCount, where it
  // counts up though milliseconds are still shown.
  const bool countsDown = timed && ClearMode != eClearMode::MonsterCount;
  UIPlay->UpdateTime(TimeSpan::Seconds(GameTime), milliseconds, IsTimeLimit);

  while (true) {
    co_yield NextStep();
    if (IsEndGame) co_return;
    const InputController* input = Player ? Player->Input().get() : nullptr;
    if (IsPause || !input || input->isPause) continue;
    // Follows the clock's scale: at 0.5 a step counts for half of kStepTime, so slow motion slows
    // the stage's time too.
    const float passed = Clock::kStepTime * Clock::Scale();
    ProgressTime += passed;
    GameTime = countsDown ? std::max(0.f, GameTime - passed) : GameTime + passed;
    UIPlay->UpdateTime(TimeSpan::Seconds(GameTime), milliseconds, IsTimeLimit);

    if (!countsDown || GameTime > 0) continue;
    EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_END_TIMER, nullptr);
  }
}

// ---- What the HUD shows

void World::ShowPlayUI(bool show) {
  if (UIPlay) UIPlay.Show(show);
}

void World::ShowTutorialHUD(int step, float hideTime) {
  const int state = GameInfo::Instance().UserData().GetTutorialState();
  const auto& rows = Tables::Client().Tutorials;
  const auto row = std::find_if(rows.begin(), rows.end(),
                                [&](auto& tutorial) { return tutorial.StateID == state && tutorial.Step == step; });
  if (row == rows.end()) return;
  std::vector<std::string> sprites;
  if (!row->HUDSprite.empty()) sprites = Split(row->HUDSprite, ',');
  UIPlay->m_screenEffect->ShowHUD(FLocalizeString::Instance().GetText(row->Desc), sprites, row->HUDUseSupporterTex == 1,
                                  0);
  // A hideTime of 0 schedules no hiding, and the hint stays up.
  if (hideTime > 0) Later("HideTutorialHUD", hideTime, &World::HideTutorialHUD);
}

void World::HideTutorialHUD() {
  UIPlay->m_screenEffect->HideHUD(false);
}

void World::OnCloseHelpPopup() {
  constexpr auto kInPausePopup = UIValue::EParamType::ShowHelpPopupInPausePopup;
  UIValue& values = UIValue::Instance();
  // Three cases: without the key the fight resumes, with a true value it stays paused, and with a
  // false one step 1 of the tutorial is shown before it resumes.
  if (values.ContainsKey(kInPausePopup)) {
    if (values.GetValueOr(kInPausePopup, false, true)) return;  // the pause goes on
    ShowTutorialHUD(1, 0);
  }
  Pause(false);
  ShowCursor(false);
}

void World::ActiveEnemyMgrOnTutorial() {
  for (const Ref<SceneObject>& barricade : TutorialBarricades)
    if (barricade) barricade->SwitchOn(false);
  Pause(false);
  EnemyMgr->Active();
}

void World::ChangeBoss(Enemy* boss) {
  Boss = boss;
  // Null clears Boss but leaves the HUD's bars untouched.
  if (!boss) return;
  const int shown = boss->data() ? boss->data()->HPShow : 0;
  UIPlay->UpdateTargetHp(boss, boss->tableName, boss->curHp(), boss->maxHp(), shown);
  if (boss->maxShield() > 0) UIPlay->UpdateTargetShield(boss->curShield(), boss->maxShield());
}
