/*
 * Draws a weapon's gem sockets and its skill into widgets that the screens lend, and opens the
 * choice of a gem for one socket. The structs hold references, so they must not outlive those
 * widgets. Show for one's own weapon collects the gems and hands them to the other Show, which
 * does the drawing for both. Sockets are numbered with the open ones first and the locked ones
 * after them, and ChangeGem counts in the same way.
 */
#include "game/ui/character/WeaponViews.h"

#include <algorithm>

#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/GrownStat.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"

void GemSockets::Show(const WeaponData* weapon) const {
  RecordList<GemData> own;
  // One entry is added for each open socket, whatever the lookup returns, so that a position in
  // the list is also the number of the socket.
  if (weapon)
    for (std::int64_t gem : OpenSockets(*weapon)) own.push_back(GameInfo::Instance().GetGemData(gem));
  Show(weapon, own);
}

void GemSockets::Show(const WeaponData* weapon, const RecordList<GemData>& gemsInIt) const {
  constexpr int kAwake = 2;
  const int open = weapon ? static_cast<int>(OpenSockets(*weapon).size()) : 0;
  // The grade's count is asked for at kAwake instead of the weapon's own state, so that sockets
  // still to come are counted. With 2 open and a count of 4, buttons 0 to 3 show and 2 and 3 carry
  // locks. The larger number wins, so an open socket isn't hidden by a lower count.
  const int shown = weapon ? std::max(open, GameSupport::GetWeaponGradeSlotCount(GradeOf(*weapon), kAwake)) : 0;
  // The shortest of the three lists sets the end, as each index is used in all of them. The list
  // of gems may be shorter still; missing gems leave their picture hidden.
  for (int i = 0; i < static_cast<int>(std::min({gems.size(), buttons.size(), locks.size()})); ++i) {
    const auto gem = i < static_cast<int>(gemsInIt.size()) ? gemsInIt[i] : nullptr;
    buttons[i].Show(i < shown);
    locks[i].Show(i >= open && i < shown);
    gems[i].Show(gem && gem->TableData);
    if (gem && gem->TableData) gems[i]->texture = LoadIcon("Item/" + gem->TableData->Icon);
  }
}

void ChangeGem(const WeaponData* weapon, int socket) {
  enum { kNoGem = 1597, kOpensNext = 3114, kOpensThen = 3115 };
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!weapon || !lobby) return;
  const int open = static_cast<int>(OpenSockets(*weapon).size());
  // With 1 socket open, a tap on socket 0 goes on, 1 says that it opens next, 2 that it opens
  // after that, and 3 or higher does nothing.
  if (socket == open) return Toast(kOpensNext);
  if (socket == open + 1) return Toast(kOpensThen);
  if (socket > open) return;
  if (GameSupport::IsWeaponEquipGemCount(weapon->WeaponUID) == 0) return Toast(kNoGem);
  // The weapon and the socket reach the popup through UIValue, so both are set before it is shown.
  UIValue::Instance().SetValue(UIValue::EParamType::WeaponUID, weapon->WeaponUID);
  UIValue::Instance().SetValue(UIValue::EParamType::WeaponGemIndex, socket);
  lobby->ShowUI("WeaponGemSeletePopup", true);
}

void WeaponSkillView::Show(const WeaponData* weapon) const {
  const GameTable::Weapon::Param* row = weapon ? weapon->TableData : nullptr;
  constexpr int kNoSkill = 9941;
  // The skill and the cost are judged apart, so a weapon with a cost but no skill text still shows
  // its points. Both are false without a row, which keeps the reads of weapon below valid.
  const bool skilled = row && row->SkillEffectName > 0, costs = row && row->UseSP > 0;
  FLocalizeString::SetLabel(name, skilled ? Text(row->SkillEffectName) : "");
  FLocalizeString::SetLabel(text, skilled ? GameSupport::GetWeaponSkillDesc(*row, weapon->SkillLv)
                                  : row   ? Text(kNoSkill)
                                          : "");
  FLocalizeString::SetLabel(level, skilled
                                       ? GameSupport::GetLevelText(+eTEXTID::SKILL_LEVEL_TXT_NOW_LV, weapon->SkillLv,
                                                                   GameSupport::GetMaxSkillLevelWeapon(), false, false)
                                       : "");
  PlaceBehind(name, level);
  sign.Show(costs);
  points.Show(costs);
  // The table holds the cost in hundredths of what is shown: 300 reads as 3.
  if (costs) FLocalizeString::SetLabel(points, +eTEXTID::STACK_COUNT_TXT, {row->UseSP / 100});
}
