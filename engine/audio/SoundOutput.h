#pragma once
#include <vector>

#include "engine/scene/Engine.h"

class SoundSource;

// Carries all sources on in real time and lets the most important be heard.
class SoundOutput : public EnginePart {
 public:
  SoundOutput();
  ~SoundOutput() override;

  void Enlist(SoundSource& source) { sources_.push_back(&source); }
  void Delist(SoundSource& source) { std::erase(sources_, &source); }
  void ReadInput() override;
  void Draw() override;

 private:
  std::vector<SoundSource*> sources_;  // the live ones
};
