/*
 * Ends a mini-game on screen. A race enters by the InitBikeResultPopup with lives and gold, a
 * throwing game by InitScoreResultPopup, and both first go through the short InitBikeResultPopup
 * that picks the won or the lost side. On a win the record is compared and stored at once, then a
 * routine counts hearts or points and gold upwards. These routines only change _score and
 * _goldCnt, and OnFrame writes both into the labels. InitComponent has to run first, since the
 * heart animation needs the list it builds.
 */
#include "game/modes/minigames/UIBikeModeResultPopup.h"

#include "engine/services/Preferences.h"
#include "game/app/BaseCustomInput.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/modes/minigames/WorldSpecialMode.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

REGISTER_CLASS(UIBikeModeResultPopup)

constexpr float kCounting = 0.5f;  // seconds of each number, and of each heart
enum Clip { kWon, kLost };

// No world at all counts as not special, so callers that got true may use World::Current() without
// a check.
static bool IsSpecial() {
  const World* world = World::Current();
  return world && world->StageType == eSTAGETYPE::STAGE_SPECIAL;
}

// An empty heart still adds a null entry, so that index i means the same heart in kPlayerHpObj and
// in kPlayerHpAnims.
void UIBikeModeResultPopup::InitComponent() {
  kPlayerHpObj.clear();
  for (const auto& heart : kPlayerHpAnims) {
    const std::vector<SceneObject*>& below = heart->object().children();
    kPlayerHpObj.push_back(below.empty() ? nullptr : below.front());
  }
}

void UIBikeModeResultPopup::InitBikeResultPopup(bool _result) {
  kReStartBtn.Show(false);
  kSuccess.Show(_result);
  kFailed.Show(!_result);
  // In another kind of world the cast gives null and the label is emptied, as it is after a win.
  const auto* game = dynamic_cast<const WorldSpecialMode*>(World::Current());
  FLocalizeString::SetLabel(kMissingLabel, game && !_result ? game->WhatWasMissing() : "");
}

void UIBikeModeResultPopup::InitBikeResultPopup(bool result, int lifeCnt, int goldCnt) {
  InitBikeResultPopup(result);
  kScoreObj.Show(false);
  kPlayerHpObjRoot.Show(true);
  if (result) {
    PromiseCash(1);
    // The record of a race is its gold, that of a throwing game its score.
    KeepRecord(goldCnt);
    Run(PlaySuccessAni(lifeCnt, goldCnt), "Play");
  } else {
    Run(PlayFailedAni(), "Play");
  }
  World::ShowCursor(true);
}

void UIBikeModeResultPopup::InitScoreResultPopup(bool result, int score, int goldCnt) {
  InitBikeResultPopup(result);
  World::ShowCursor(true);
  if (!result) {
    Run(PlayFailedAni(), "Play");
    return;
  }
  kScoreObj.Show(true);
  kPlayerHpObjRoot.Show(false);
  PromiseCash(2);
  KeepRecord(score);
  Run(PlayThrowSuccessAni(goldCnt, score), "Play");
}

// The label is rewritten only in a special stage of the given chapter: 1 comes from the race, 2
// from throwing. The object itself stays hidden until ShowCash.
void UIBikeModeResultPopup::PromiseCash(int chapter) {
  kGetCashObj.Show(false);
  const World* world = World::Current();
  if (IsSpecial() && world->StageData && world->StageData->Chapter == chapter)
    FLocalizeString::SetLabel(kCashLabel, FLocalizeString::Filled("x{0}", {Tables::Config().SpecialModeRewardCash}));
}

// It is shown at the end, when all has counted up.
void UIBikeModeResultPopup::KeepRecord(int reached) {
  constexpr int kNew = 2105, kOld = 7712;
  const World* world = World::Current();
  if (!world || !world->StageData) return;
  // Account and stage are both in the key, so accounts on one device and stages of one account
  // keep separate records.
  const std::string key = "MiniGameRecord_" + std::to_string(GameInfo::Instance().UserData().UUID) + "_" +
                          std::to_string(world->StageData->ID);
  const int before = Preferences::GetInt(key);
  kRecordLabel.Show(false);
  // Only a higher result is a new record. With 120 stored, 150 shows the kNew text and is saved,
  // while 120 shows kOld with 120 and saves nothing. The text must be chosen from the value read
  // before the save.
  FLocalizeString::SetLabel(kRecordLabel, reached > before ? Text(kNew) : Text(kOld, {before}));
  if (reached > before) Preferences::SetInt(key, reached);
}

Routine UIBikeModeResultPopup::PlaySuccessAni(int lifeCnt, int goldCnt) {
  _goldCnt = 0;
  // Written here as well, so that the first picture of the animation already shows zero.
  ShowCounters();
  PlayAnimtion(kWon);
  for (const Ref<SceneObject>& heart : kPlayerHpObj)
    if (heart) heart->SwitchOn(false);
  co_yield Seconds(_hpAniStartTime);

  // A negative life count becomes 0 before the cast, which would otherwise turn it into a huge
  // number. More lives than hearts light just the hearts there are: 5 lives with 3 hearts give 3.
  const std::size_t hearts = std::min(kPlayerHpObj.size(), static_cast<std::size_t>(std::max(0, lifeCnt)));
  for (std::size_t i = 0; i < hearts; ++i) {
    kPlayerHpAnims[i]->Play("BikeModeReward_HP");
    if (kPlayerHpObj[i]) kPlayerHpObj[i]->SwitchOn(true);
    co_yield Seconds(kCounting);
  }
  auto gold = [this](int count) { _goldCnt = count; };
  Routine counting = CountUp(gold, _goldCnt, goldCnt, kCounting);
  co_yield std::move(counting);
  co_yield ShowCash();
}

Routine UIBikeModeResultPopup::PlayThrowSuccessAni(int goldCnt, int score) {
  _goldCnt = _score = 0;
  ShowCounters();
  PlayAnimtion(kWon);
  auto points = [this](int count) { _score = count; };
  Routine scoring = CountUp(points, 0, score, kCounting);
  co_yield std::move(scoring);
  auto gold = [this](int count) { _goldCnt = count; };
  Routine counting = CountUp(gold, 0, goldCnt, kCounting);
  co_yield std::move(counting);
  co_yield ShowCash();
}

// Outside a special stage it ends at once, so neither the cash nor the record label appears.
Routine UIBikeModeResultPopup::ShowCash() {
  if (!IsSpecial()) co_return;
  co_yield Seconds(0.4f);
  kGetCashObj.Show(true);
  co_yield Seconds(0.4f);
  kRecordLabel.Show(true);
}

Routine UIBikeModeResultPopup::PlayFailedAni() {
  PlayAnimtion(kLost);
  while (UIAni() && UIAni()->Playing()) co_yield NextFrame();
}

void UIBikeModeResultPopup::OnFrame() {
  ShowCounters();
  // The back key does nothing while an animation plays, so a win or a loss can't be skipped by it.
  if (!IsPlayAnimtion() && BaseCustomInput::WentBack()) OnClick_ExitBtn();
}

void UIBikeModeResultPopup::ShowCounters() {
  if (kScoreObj->Live()) FLocalizeString::SetLabel(kScoreLabel, FLocalizeString::Filled("{0:N0}", {_score}));
  FLocalizeString::SetLabel(kGoldLabel, FLocalizeString::Filled("x{0:N0}", {_goldCnt}));
}

void UIBikeModeResultPopup::OnClick_ExitBtn() {
  Run(LoadLobby(), "LoadLobby");
}
Routine UIBikeModeResultPopup::LoadLobby() {
  co_yield Seconds(0.1f);
  EnterLobby();
}
