#include "engine/input/Input.h"

#include "engine/base/Log.h"

bool Input::Held(int) {
  NOT_BUILT;
  return {};
}
bool Input::WentDown(int) {
  NOT_BUILT;
  return {};
}
bool Input::WentUp(int) {
  NOT_BUILT;
  return {};
}
std::string Input::KeyName(int) {
  NOT_BUILT;
  return {};
}
int Input::NextPress() {
  NOT_BUILT;
  return {};
}
const std::vector<Finger>& Input::Fingers() {
  NOT_BUILT;
  static const std::vector<Finger> none;
  return none;
}
void Input::SetMultiTouch(bool) {
  NOT_BUILT;
}
bool Input::MultiTouch() {
  NOT_BUILT;
  return {};
}
void Input::TouchByMouse(bool) {
  NOT_BUILT;
}
Vec2 Input::MousePosition() {
  NOT_BUILT;
  return {};
}
bool Input::HasTouchScreen() {
  NOT_BUILT;
  return {};
}
float Input::Axis(std::string_view) {
  NOT_BUILT;
  return {};
}
std::vector<std::string> Input::Gamepads() {
  NOT_BUILT;
  return {};
}
void Input::StopTyping() {
  NOT_BUILT;
}
bool Input::Typing() {
  NOT_BUILT;
  return {};
}
const std::string& Input::Typed() {
  NOT_BUILT;
  static const std::string none;
  return none;
}
const std::string& Input::Composed() {
  NOT_BUILT;
  static const std::string none;
  return none;
}
bool Input::CursorVisible() {
  NOT_BUILT;
  return {};
}
void Input::SetCursorVisible(bool) {
  NOT_BUILT;
}
bool Input::CursorLocked() {
  NOT_BUILT;
  return {};
}
void Input::SetCursorLocked(bool) {
  NOT_BUILT;
}
void Input::InjectKey(int, bool) {
  NOT_BUILT;
}
void Input::InjectMouse(Vec2) {
  NOT_BUILT;
}
void Input::InjectWheel(float) {
  NOT_BUILT;
}
void Input::InjectTouch(int, Finger::Phase, Vec2) {
  NOT_BUILT;
}
void Input::InjectAxis(std::string_view, float) {
  NOT_BUILT;
}
void Input::InjectText(std::string_view) {
  NOT_BUILT;
}
