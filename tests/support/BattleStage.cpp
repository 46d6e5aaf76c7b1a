/*
 * Gives the heroine of the battle stage a controller on her own object, and notes each event she
 * receives, with the direction of input events.
 */
#include "tests/support/BattleStage.h"

#include "game/battle/BattleEvents.h"

REGISTER_CLASS(ToldPlayer)

InputController* ToldPlayer::TakeControl(UIGamePlayPanel* panel) {
  auto* controller = object().Attach<InputController>();
  mInput = controller;
  controller->Init(64, panel);
  return controller;
}

bool ToldPlayer::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  told.push_back(event->eventType);
  if (const auto* input = dynamic_cast<const InputEvent*>(event.get())) direction = input->dir;
  return true;
}
