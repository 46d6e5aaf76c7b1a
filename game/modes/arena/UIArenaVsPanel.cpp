/*
 * Presents the two fighters of the coming bout. Renewal asks the current WorldPVP for each side's
 * fighter and index, and SetUICharInfo fills either side by the same rules. In any other world
 * both sides are left as they are.
 */
#include "game/battle/player/Player.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Screen.h"

// A fighter who is about to fight.
class sUICharInfo : public FUnit {
  CLASS(sUICharInfo, FUnit)
 public:
  Part<TextLabel> LbName, LbLevel;
  Part<AtlasSprite> SprGrade;
  Part<TextureView> TexChar;
  Part<TextLabel> LbOrder;  // her place in the team
};
DESCRIBE(sUICharInfo, LbName, LbLevel, SprGrade, TexChar, LbOrder)
REGISTER_CLASS(sUICharInfo)

// The two who meet in the next bout of an arena battle.
class UIArenaVsPanel : public FComponent {
  CLASS(UIArenaVsPanel, FComponent)
 public:
  Part<sUICharInfo> UIPlayerInfo, UIOpponentInfo;

  void Renewal(bool bChildren) override;

 private:
  static void SetUICharInfo(const Player* player, int order, const sUICharInfo& info);
};
DESCRIBE(UIArenaVsPanel, UIPlayerInfo, UIOpponentInfo)
REGISTER_CLASS(UIArenaVsPanel)

void UIArenaVsPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto* world = dynamic_cast<WorldPVP*>(World::Current());
  if (!world) return;
  SetUICharInfo(world->GetCurrentPlayerTeamCharOrNull(), world->CurPlayerCharIndex, *UIPlayerInfo);
  SetUICharInfo(world->GetCurrentOpponentTeamCharOrNull(), world->CurOpponentCharIndex, *UIOpponentInfo);
}

void UIArenaVsPanel::SetUICharInfo(const Player* player, int order, const sUICharInfo& info) {
  constexpr int kFirst = 1482;
  // An absent fighter, or one without charData, switches her side off; the return below keeps the
  // null pointer from being read.
  info.object().SwitchOn(player && player->charData());
  if (!player || !player->charData()) return;
  const CharData& heroine = *player->charData();
  const auto& levels = Tables::Config().CharMaxLevel;
  // Converted to an unsigned type, a negative grade becomes huge, so the one comparison below
  // catches both ends. With five entries, grade 4 reads the last one, while 5 and -1 show a
  // highest level of 0.
  const auto grade = static_cast<std::size_t>(heroine.Grade);
  FLocalizeString::SetLabel(info.LbName, player->tableName);
  FLocalizeString::SetLabel(info.LbLevel, +eTEXTID::LEVEL_TXT_NOW_AND_MAX_LV,
                            {heroine.Level, grade < levels.size() ? levels[grade] : 0});
  ShowCharGrade(info.SprGrade, heroine.Grade);
  // The texts for the places have consecutive ids: order 0 takes 1482 and order 1 takes 1483.
  FLocalizeString::SetLabel(info.LbOrder, kFirst + order);
}
