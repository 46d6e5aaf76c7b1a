#include "engine/ui/ScreenClips.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ScreenClips)

std::vector<std::string> ScreenClips::Names() const {
  NOT_BUILT;
  return {};
}
bool ScreenClips::Play(std::string_view) {
  NOT_BUILT;
  return {};
}
bool ScreenClips::Play(int) {
  NOT_BUILT;
  return {};
}
void ScreenClips::Stop() {
  NOT_BUILT;
}
void ScreenClips::ToStart(std::string_view) {
  NOT_BUILT;
}
void ScreenClips::ToStart(int) {
  NOT_BUILT;
}
bool ScreenClips::Playing(std::string_view) const {
  NOT_BUILT;
  return {};
}
float ScreenClips::Length(std::string_view) const {
  NOT_BUILT;
  return {};
}
float ScreenClips::Length(int) const {
  NOT_BUILT;
  return {};
}
void ScreenClips::OnEnabled() {
  NOT_BUILT;
}
void ScreenClips::OnDisabled() {
  NOT_BUILT;
}
void ScreenClips::OnFrame() {
  NOT_BUILT;
}
const ScreenClip* ScreenClips::Find(std::string_view) const {
  NOT_BUILT;
  return {};
}
void ScreenClips::Show(const ScreenClip&, float) {
  NOT_BUILT;
}
