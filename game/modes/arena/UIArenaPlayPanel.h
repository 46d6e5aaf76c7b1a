#pragma once
#include <string>

#include "game/ui/framework/FComponent.h"

class Player;

// What the player sees of an arena battle. Every operation that takes a fighter redraws its side.
class UIArenaPlayPanel : public FComponent {
  CLASS(UIArenaPlayPanel, FComponent)
 public:
  NESTED_ENUM(eSkillNameType, std::int32_t, Character, Weapon, Supporter)

  void AddPlayerHp(Player* player);
  void SubPlayerHp(Player* player);
  void AddPlayerSp(Player* player);
  void SubPlayerSp(Player* player, float beforeSp);
  void AddCheerUp();
  void ShowSkillName(Player* player, const std::string& name, eSkillNameType skillNameType);
  void UpdateSupporterCoolTime(float coolTime, float maxCoolTime);
  void SupporterSpeak(float duration);
};
