/*
 * Turns a team's badges into higher stats for its fighters. Give() notes each fighter's values
 * first, then works out a kind and a rate for each badge option, and Raise() adds that share of
 * the noted values to the fighters it concerns.
 */
#include "game/battle/player/BadgeStats.h"

#include "engine/base/Text.h"
#include "game/battle/player/Player.h"
#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

using BadgeStats::Kind;

namespace {

struct Values {
  float maxHp = 0, attackPower = 0, defenceRate = 0, criticalRate = 0;
};

// "Badge_CharHPUp"
Kind KindOf(const std::string& effectType) {
  // The second word decides. A name without an underscore gives None, which raises nothing.
  const std::vector<std::string> words = Split(effectType, '_');
  auto kind = Kind::None;
  if (words.size() > 1) FromName(words[1], kind);
  return kind;
}

void Raise(Player& player, std::size_t slot, const Values& before, Kind kind, float rate) {
  constexpr Kind kBySlot[] = {Kind::StartCharUp, Kind::MidCharUp, Kind::LastCharUp};
  // An option for one place in the team helps only the fighter there: MidCharUp raises the health
  // and attack of slot 1. Slots past the third match none of these.
  const bool hers = slot < std::size(kBySlot) && kind == kBySlot[slot];
  if (hers || kind == Kind::CharHPUp) player.AddMaxHp(before.maxHp, rate);
  if (hers || kind == Kind::CharATKUp) player.AddAttackPower(before.attackPower, rate);
  if (kind == Kind::CharDEFUp) player.AddDefenceRate(before.defenceRate, rate);
  if (kind == Kind::CharCRIUp) player.AddCriticalRate(before.criticalRate, rate);
}

}  // namespace

void BadgeStats::Give(const std::vector<Ref<Player>>& players, const RecordList<BadgeData>& badges,
                      const std::function<void(Kind kind, float rate)>& other) {
  if (badges.empty()) return;
  std::vector<Values> before(players.size());
  for (std::size_t i = 0; i < players.size(); ++i)
    if (const Ref<Player>& player = players[i])
      before[i] = {player->maxHp(), player->attackPower(), player->defenceRate(), player->criticalRate()};

  // The first badge's first option sets the main option; the number of badges that share it picks
  // the bonus.
  const int mainOption = badges[0] ? badges[0]->OptID[0] : 0;
  const int alike = badges[0] ? GameSupport::GetMainOptEquipCnt(badges, mainOption) : 0;
  const float setRate = EntryAt(Tables::Config().BadgeSetAddRate, alike);

  for (const std::shared_ptr<BadgeData>& badge : badges) {
    for (std::size_t i = 0; badge && i < badge->OptID.size(); ++i) {
      const auto* option = badge->OptID[i] >= 1 ? Tables::Game().FindBadgeOpt(badge->OptID[i]) : nullptr;
      if (!option) continue;
      // With an effect value of 2, an option value of 10 and level 5, the rate is 2 * 15 / 1000 =
      // 0.03. A set rate of 0.5 lifts it to 0.045.
      float rate = static_cast<float>(option->IncEffectValue * (badge->OptVal[i] + badge->Level)) / 1000;
      if (badge->OptID[i] == mainOption) rate += rate * setRate;
      const Kind kind = KindOf(option->EffectType);
      for (std::size_t slot = 0; slot < players.size(); ++slot)
        if (players[slot]) Raise(*players[slot], slot, before[slot], kind, rate);
      if (other) other(kind, rate);
    }
  }
}
