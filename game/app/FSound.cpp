/*
 * Plays the widget's sound when the event that kTrigger names occurs: a tap, enabling or
 * disabling.
 */
#include "game/app/FSound.h"

#include "engine/scene/Engine.h"
#include "engine/ui/PushButton.h"
#include "game/app/SoundManager.h"

REGISTER_CLASS(FSound)

void FSound::Play(eSOUNDTRIGGER trigger) {
  if (trigger == kTrigger && kKey >= 1) SoundManager::Instance().PlayUISnd(kKey);
}

void FSound::OnTapped() {
  const PushButton* button = Own<PushButton>();
  // A widget without a button sounds at any tap.
  if (!button || button->switchedOn()) Play(eSOUNDTRIGGER::Click);
}
void FSound::OnEnabled() {
  Play(eSOUNDTRIGGER::Enable);
}
void FSound::OnDisabled() {
  if (!Engine::Current().quitting()) Play(eSOUNDTRIGGER::Disable);
}
