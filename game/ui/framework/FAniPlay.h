#pragma once
#include "engine/scene/Component.h"

class ScreenClips;

// Plays the clips on its object by their place or name.
class FAniPlay : public Component {
  CLASS(FAniPlay, Component)
 public:
  int kIndex = 0;  // of the clip played last; -1 for an unknown name

  float Play(int i);  // gives its length in seconds
  void Play(const std::string& str);
  float GetTime(int i);
  bool IsPlay() const;
  bool IsPlay(int i) const;
  void Init();

  void OnCreated() override { Init(); }

 private:
  Ref<ScreenClips> _uiani;
  std::vector<std::string> _aninamelist;
};
DESCRIBE(FAniPlay, kIndex)
