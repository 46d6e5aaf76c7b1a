#pragma once
#include <cstdint>

#include "engine/scene/Component.h"
#include "engine/ui/Pointer.h"

// The sound of a widget.
class FSound : public Component, public PointerListener {
  CLASS(FSound, Component)
 public:
  NESTED_ENUM(eSOUNDTRIGGER, std::int32_t, Click, Enable, Disable)
  eSOUNDTRIGGER kTrigger = eSOUNDTRIGGER::Click;
  int kKey = 1;  // in the sound table; below 1: none

  void OnTapped() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Play(eSOUNDTRIGGER trigger);
};
DESCRIBE(FSound, kTrigger, kKey)
