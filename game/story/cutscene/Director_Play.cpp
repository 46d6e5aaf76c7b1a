#include "engine/base/Log.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "game/battle/unit/Unit.h"
#include "game/story/cutscene/Director.h"

REGISTER_CLASS(Director)

bool Director::CanPlay() {
  NOT_BUILT;
  return false;
}

void Director::Init(Unit* owner) {
  NOT_BUILT;
  Owner = owner;
}
void Director::Play() {
  NOT_BUILT;
  End();
}
Routine Director::EndDirector() {
  NOT_BUILT;
  co_return;
}
void Director::ForceQuit(bool) {
  NOT_BUILT;
  End();
}

void Director::End() {
  NOT_BUILT;
  isEnd = true;
  if (OnEnd) OnEnd(m_onEndParam);
  if (OnEnd2) OnEnd2();
  if (OnEnd3) OnEnd3();
  if (const auto callback = std::exchange(OnEndLoopOnce, {})) callback();
  if (const auto callback = std::exchange(OnHoldCallback, {})) callback();
}

void Director::Pause() {
  NOT_BUILT;
}
void Director::Resume() {
  NOT_BUILT;
}
void Director::SetTime(float) {
  NOT_BUILT;
}
void Director::SetLoop(float, float) {
  NOT_BUILT;
}
void Director::EndLoop() {
  NOT_BUILT;
}
void Director::LockInput(bool) {
  NOT_BUILT;
}
float Director::GetDuration() const {
  NOT_BUILT;
  return {};
}
float Director::GetTime() const {
  NOT_BUILT;
  return {};
}
void Director::Hide() {
  object().SwitchOn(false);
}
void Director::ActiveCanvas(bool) {
  NOT_BUILT;
}

void Director::SetCallbackOnStart(std::function<bool(bool)> CallbackOnStart, bool param) {
  OnStart = std::move(CallbackOnStart);
  m_onStartParam = param;
}
void Director::SetCallbackOnEnd(std::function<bool(bool)> CallbackOnEnd, bool param) {
  OnEnd = std::move(CallbackOnEnd);
  m_onEndParam = param;
}
void Director::SetCallbackOnEnd2(std::function<void()> CallbackOnEnd2) {
  OnEnd2 = std::move(CallbackOnEnd2);
}
void Director::SetCallbackOnEnd3(std::function<void()> CallbackOnEnd3) {
  OnEnd3 = std::move(CallbackOnEnd3);
}
void Director::SetHoldCallbackOnHoldCallback(std::function<void()> CallbackOnHoldCallback) {
  OnHoldCallback = std::move(CallbackOnHoldCallback);
}
void Director::SetSkipBtnCallback(std::function<void()> callback) {
  OnSkipBtnCallback = std::move(callback);
}
void Director::SetCallbackOnEndLoopOnce(std::function<void()> callbackOnEndLoopOnce) {
  OnEndLoopOnce = std::move(callbackOnEndLoopOnce);
}
