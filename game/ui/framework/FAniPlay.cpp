/*
 * Passes requests on to the ScreenClips of its object and remembers in kIndex which clip was asked
 * for last.
 */
#include "game/ui/framework/FAniPlay.h"

#include <algorithm>

#include "engine/ui/ScreenClips.h"

REGISTER_CLASS(FAniPlay)

void FAniPlay::Init() {
  _uiani = Own<ScreenClips>();
  if (_uiani) _aninamelist = _uiani->Names();
}

float FAniPlay::Play(int i) {
  // Looks again, as the clips may not have been there at creation.
  if (!_uiani || _aninamelist.empty()) Init();
  if (!_uiani) return 0;
  kIndex = i;
  _uiani->Play(i);
  return _uiani->Length(i);
}

void FAniPlay::Play(const std::string& str) {
  if (!_uiani || _aninamelist.empty()) Init();
  auto found = std::find(_aninamelist.begin(), _aninamelist.end(), str);
  // With the names "in" and "out", "out" gives 1.
  kIndex = found == _aninamelist.end() ? -1 : static_cast<int>(found - _aninamelist.begin());
  if (_uiani) _uiani->Play(str);
}

float FAniPlay::GetTime(int i) {
  return _uiani ? _uiani->Length(i) : 0;
}
bool FAniPlay::IsPlay() const {
  return _uiani && _uiani->Playing();
}
bool FAniPlay::IsPlay(int i) const {
  return _uiani && _uiani->Playing(i);
}
