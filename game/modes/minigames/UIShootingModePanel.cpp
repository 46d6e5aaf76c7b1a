/*
 * Aims, fires and keeps score in the throwing game. Each frame a scope asks ThrowingManager for
 * the target of its side, slides to its height and sets its box in the scene behind itself, which
 * decides whether the hit or the miss look shows. Shoot passes a press on to ThrowingManager and
 * then asks the same box whether it hit. AddScore takes the points of a hit, lends one of a fixed
 * set of texts to show them and lets the total count up. Input is taken only after
 * ShootingGameStart.
 */
#include "game/modes/minigames/UIShootingModePanel.h"

#include "engine/scene/Clock.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Stages.h"
#include "game/modes/minigames/ThrowObj.h"
#include "game/modes/minigames/ThrowScope.h"
#include "game/modes/minigames/ThrowingManager.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

REGISTER_CLASS(UIScoreText)
REGISTER_CLASS(UIThrowScope)
REGISTER_CLASS(UIShootingModePanel)

constexpr float kLock = 0.25f;  // seconds behind a shot that hit nothing
// This many hits can show their points at the same time. One more still counts, but without a
// text.
constexpr int kScoreTexts = 10;

// ---- The points of a hit

void UIScoreText::OnCreated() {
  kScoreLb.Show(false);
  kComboLb.Show(false);
}

void UIScoreText::ShowScore(int score, int combo, Vec3 place) {
  constexpr int kCombo = 2006;
  // No points, no text: it returns before IsHide changes, so the text stays free for the next hit.
  if (score == 0) return;
  object().SetPosition(place);
  _curScore = score;
  FLocalizeString::SetLabel(kScoreLb, FLocalizeString::Filled("+{0}", {score}));
  FLocalizeString::SetLabel(kComboLb, kCombo, {combo});
  GameSupport::TweenerPlay(kScoreLb->object());
  GameSupport::TweenerPlay(kComboLb->object());
  // Taken from here until Hide has waited kDuration seconds, and AddScore passes over it
  // meanwhile.
  IsHide = false;
  Run(Hide(), "Hide");
}

Routine UIScoreText::Hide() {
  co_yield Seconds(kDuration);
  IsHide = true;
  kScoreLb.Show(false);
  kComboLb.Show(false);
}

// ---- A scope

void UIThrowScope::OnFirstFrame() {
  _originLocalPos = object().local().position;
  _posX = _originLocalPos.x;
  FindScope();
}

// A scope given in the scene is kept. Otherwise one of the same side is looked up, and if several
// match, the last one found is used.
void UIThrowScope::FindScope() {
  if (kThrowScope) return;
  for (ThrowScope* scope : Scenes::FindAll<ThrowScope>())
    if (scope->kScopeDir == kScoprDir) kThrowScope = scope;
}

void UIThrowScope::SetScopeScale(float scale) {
  FindScope();  // the panel sizes its scopes before their first frame
  if (kThrowScope) kThrowScope->object().SetLocalScale(Vec3::One() * scale);
  // The two looks are drawn 0.1 larger than the box that is cast: a scale of 1.5 gives them 1.6.
  for (const Part<SceneObject>& look : {kThrowOnObj, kThrowOffObj}) look->SetLocalScale(Vec3::One() * (scale + 0.1f));
}

// Without a target the scope glides home by ten times the frame time: a frame of 0.02 seconds
// covers a fifth of what is left, one of 0.1 or more all of it.
Vec3 UIThrowScope::GetScopePosition() {
  const SceneCamera* camera = SceneCamera::Main();
  const LayerCamera* screen = LayerCamera::Main();
  if (!_targetThrowObj || !camera || !screen)
    return Lerp(object().local().position, _originLocalPos, std::min(1.0f, Clock::FrameTime() * 10));
  // The object is put right on the target only to read its height in local units. The result keeps
  // the scope's own x and stays within half the screen height, -360 to 360 at 720, and OnFrame
  // sets it straight away.
  object().SetPosition(screen->FromScene(*camera, _targetThrowObj->object().World().position));
  const ScreenScaler* scaler = ScreenScaler::Find();
  const float half = static_cast<float>(scaler ? scaler->ActiveHeight() : 720) / 2;
  return {_posX, std::clamp(std::round(object().local().position.y), -half, half), 0};
}

// First where it is seen, then what lies behind it: at full speed a target is elsewhere a frame later.
void UIThrowScope::OnFrame() {
  const SceneCamera* camera = SceneCamera::Main();
  const LayerCamera* screen = LayerCamera::Main();
  const ThrowingManager* game = ThrowingManager::Current();
  if (!kThrowScope || !camera || !screen || !game) return;
  _targetThrowObj = game->GetThrowObj(screen->ToScreen(object().World().position), kScoprDir);
  object().SetLocalPosition(GetScopePosition());

  SceneObject& box = kThrowScope->object();
  box.SwitchOn(static_cast<bool>(_targetThrowObj));
  if (_targetThrowObj) {
    const Vec3 place = screen->ToScreen(object().World().position);
    // The box goes as far from the camera as the target is, so that the cast happens at the
    // target's depth.
    const float away = Distance(camera->object().World().position, _targetThrowObj->object().World().position);
    box.SetPosition(Utility::Get3DPos(*camera, place, away));
  }
  // The cast must follow the move, or the look would be judged by where the box stood a frame ago.
  kThrowScope->SetBaxCast();
  kThrowOnObj.Show(kThrowScope->bIsTrigger);
  kThrowOffObj.Show(!kThrowScope->bIsTrigger);
}

// ---- The panel

void UIShootingModePanel::InitComponent() {
  _bisGameStart = false;
  _score = _prevScore = _prevAddScore = _currentScopeLevel = 0;
  // Full timers let the first shot on each side go off at once.
  _leftBtnTimer = _rightBtnTimer = kLock;
  FLocalizeString::SetLabel(kScoreLabel, "0");
  MakeScoreTexts();
  ShowKeys(kBtnLeftShootingBtn.get(), kBtnRightShootingBtn.get(), kBtnPause.get());
  // Starts at the last size in the list: with 3 sizes, level 2. An empty list gives -1, which
  // UpdateScoreLevel turns away.
  UpdateScoreLevel(static_cast<int>(kScopeLv.size()) - 1);
}

void UIShootingModePanel::MakeScoreTexts() {
  // Opening the panel again would otherwise pile up another set under the same root.
  for (const Ref<UIScoreText>& old : kScoreTextList)
    if (old) Remove(&old->object());
  kScoreTextList.clear();
  for (int i = 0; i < kScoreTexts; ++i) {
    auto* text = ResourceMgr::Instance().Instantiate<UIScoreText>("ui", "UI/ScoreText.prefab");
    if (!text) return;
    text->object().HangUnder(kScoreHUDRootObj.get(), false);
    text->object().SetLocal({});
    kScoreTextList.emplace_back(text);
  }
}

void UIShootingModePanel::ShootingGameStart() {
  constexpr int kQualify = 8100;
  _bisGameStart = true;
  const World* world = World::Current();
  if (world && world->StageData) FLocalizeString::SetLabel(kQualifyLabel, kQualify, {world->StageData->ConditionValue});
}

void UIShootingModePanel::UpdateScoreLevel(int level) {
  if (level == _currentScopeLevel || kScopeLv.empty()) return;
  // A level beyond the list takes the nearest end: with 3 sizes, 5 becomes 2.
  _currentScopeLevel = std::clamp(level, 0, static_cast<int>(kScopeLv.size()) - 1);
  for (const Part<UIThrowScope>& scope : {kLeftScope, kRightScope})
    scope->SetScopeScale(kScopeLv[static_cast<std::size_t>(_currentScopeLevel)]);
}

void UIShootingModePanel::OnFrame() {
  if (!_bisGameStart || IsHeld()) return;
  const eScopeDir side = SidePressed();
  if (side != eScopeDir::None) Shoot(side);
  if (!TakePauseKey()) return;
  // Written each frame because the count-up in AddScore changes _score between hits.
  FLocalizeString::SetLabel(kScoreLabel, FLocalizeString::Filled("{0:N0}", {_score}));
  // Paused frames return earlier, so a lock doesn't run out during a pause.
  _leftBtnTimer += Clock::FrameTime();
  _rightBtnTimer += Clock::FrameTime();
}

// Each side has its own lock. Only a shot that hit nothing sets its timer back, so a hit may be
// followed at once while a miss blocks that side for kLock seconds. A side without a scope in the
// scene counts as a miss.
void UIShootingModePanel::Shoot(eScopeDir side) {
  const World* world = World::Current();
  ThrowingManager* game = ThrowingManager::Current();
  float& timer = side == eScopeDir::Left ? _leftBtnTimer : _rightBtnTimer;
  if (!_bisGameStart || !world || world->IsPause || !game || timer < kLock) return;
  game->PlayShooting(side);
  const Part<UIThrowScope>& scope = side == eScopeDir::Left ? kLeftScope : kRightScope;
  if (!scope->kThrowScope || !scope->kThrowScope->ShotThrowTarget()) timer = 0;
}

void UIShootingModePanel::AddScore(Vec3 place, int score, int combo) {
  constexpr float kCounting = 0.2f;
  // The last hit joins the total only when the next one comes. After 100 and then 200, _prevScore
  // is 100 and the count runs from 100 to 300. Setting _score to _prevScore first completes a
  // count that was still on its way, so no points get lost.
  _prevScore += std::exchange(_prevAddScore, score);
  _score = _prevScore;
  const SceneCamera* camera = SceneCamera::Main();
  const LayerCamera* screen = LayerCamera::Main();
  const auto free = std::ranges::find_if(kScoreTextList, [](const auto& text) { return text && text->IsHide; });
  if (free != kScoreTextList.end() && camera && screen)
    (*free)->ShowScore(score, combo, screen->FromScene(*camera, place));
  Run(CountUp([this](int points) { _score = points; }, _prevScore, _prevScore + score, kCounting), "AddScore");
}
