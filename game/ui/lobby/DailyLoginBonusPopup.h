#pragma once

class FComponent;

// Opens the popup of that name, which shows what a login brings.
class DailyLoginBonusPopup {
 public:
  static FComponent* GetDailyLoginBonusPopup();  // the lobby's, or none
  static void OpenDailyLoginPopup();
  static void OpenGuerrillaLoginPopup(int groupId);  // of a campaign's missions
};
