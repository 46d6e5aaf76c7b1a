#pragma once
#include <cstdint>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"

// Decides which buttons of the lobby carry the mark of something new.
class NotificationManager : public FMonoSingleton<NotificationManager> {
  CLASS(NotificationManager, FMonoSingleton<NotificationManager>)
 public:
  NESTED_ENUM(eTYPE, std::int32_t, MENU, CHAR, ITEM, GACHA, SHOP, BATTLE, MAIL, WMISSION, FACILITY, FAC_WEAPON_EXP,
              FAC_ITEM_COMBINE, FAC_CHAR_EXP, FAC_CHAR_SP, PRIVATEROOM, ITEM_TAB_WEAPON, ITEM_TAB_GEM, ITEM_TAB_CARD,
              ITEM_TAB_ITEM, SHOP_MPOINT, USERMARK, ACHIEVEMENT, ARENA, CAMPAIGN, ITEM_TAB_BADGE, PASS, PASS_TAB_REWARD,
              PASS_TAB_MISSION, FRIEND, FRIEND_LIST, FRIEND_ADD, FRIEND_APPLY, FRIEND_ALL_CONFIRM, FRIEND_ALL_GIVE,
              DISPATCH, INFLUENCE)

  void Init();  // looks at all of them anew
  void CheckNotification(eTYPE type);
  void CheckALLFriend();
};
