/*
 * Opens the result popup of the mini-games and hands it the outcome; each way to show a result
 * first fetches the popup through GetBikeResultPopup.
 */
#include "game/modes/minigames/BikeModeResultPopup.h"

#include "game/modes/minigames/UIBikeModeResultPopup.h"
#include "game/ui/battle/GameUIManager.h"

UIBikeModeResultPopup* BikeModeResultPopup::GetBikeResultPopup() {
  GameUIManager* screens = GameUIManager::Instance();
  // Null comes back without a screen manager, and also when the screen that opened is of another
  // type.
  return screens ? dynamic_cast<UIBikeModeResultPopup*>(screens->ShowUI("BikeModeResultPopup", true)) : nullptr;
}
void BikeModeResultPopup::Show(bool _result) {
  if (auto* popup = GetBikeResultPopup()) popup->InitBikeResultPopup(_result);
}
void BikeModeResultPopup::Show(bool _result, int _lifeCnt, int _goldCnt) {
  if (auto* popup = GetBikeResultPopup()) popup->InitBikeResultPopup(_result, _lifeCnt, _goldCnt);
}
void BikeModeResultPopup::ScoreResultShot(bool result, int score, int goldCnt) {
  if (auto* popup = GetBikeResultPopup()) popup->InitScoreResultPopup(result, score, goldCnt);
}
