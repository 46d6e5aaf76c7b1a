#pragma once

class UIBikeModeResultPopup;

// Both mini-games end here. Without the popup these do nothing.
class BikeModeResultPopup {
 public:
  static UIBikeModeResultPopup* GetBikeResultPopup();  // opens it
  static void Show(bool _result);
  static void Show(bool _result, int _lifeCnt, int _goldCnt);        // the race
  static void ScoreResultShot(bool result, int score, int goldCnt);  // throwing
};
