#pragma once
#include <memory>

struct FriendUserData;
class UIFriendConfirmPopup;

// Asks before a friend is removed; in the lobby only.
class FriendConfirmPopup {
 public:
  static UIFriendConfirmPopup* GetFriendConfirmPopup();
  static void ShowFriendConfirmPopup(const std::shared_ptr<FriendUserData>& friendUserData);
};
