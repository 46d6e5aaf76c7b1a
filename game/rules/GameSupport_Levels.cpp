#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"

// One curve of the sheet LevelUps: each row gives the total experience at which its level ends.
struct LevelCurve {
  int group = 0;
  int maxLevel = 0;
  int lowestLevel = 1;

  const GameTable::LevelUp::Param* Row(int level) const {
    for (const GameTable::LevelUp::Param& row : Tables::Game().LevelUps)
      if (row.Group == group && row.Level == level) return &row;
    return nullptr;
  }

  int LevelAt(int exp) const {
    int begin = 0;
    for (const GameTable::LevelUp::Param& row : Tables::Game().LevelUps) {
      if (row.Group != group) continue;
      if (begin <= exp && exp < row.Exp) return row.Level;
      begin = row.Exp;
    }
    return maxLevel;
  }

  void Bounds(int level, int& min, int& max) const {
    const GameTable::LevelUp::Param* row = Row(level);
    const GameTable::LevelUp::Param* below = level <= lowestLevel ? nullptr : Row(level - 1);
    if (!row || (level > lowestLevel && !below)) return;
    min = below ? below->Exp : 0;
    max = row->Exp;
  }

  float Gauge(int level, int exp) const {
    if (level >= maxLevel) return 1;
    int min = 0, max = 0;
    Bounds(level, min, max);
    return min == max ? 0 : static_cast<float>(exp - min) / static_cast<float>(max - min);
  }

  int RemainToMax(int exp) const {
    const GameTable::LevelUp::Param* last = Row(maxLevel - 1);
    return last ? last->Exp - exp : 0;
  }
};

static LevelCurve AccountCurve() {
  return {Tables::Config().AccountLevelUpGroup, Tables::Config().AccountMaxLevel};
}
static LevelCurve CharacterCurve(int grade) {
  return {Tables::Config().CharLevelUpGroup, GameSupport::GetCharMaxLevel(grade)};
}
static LevelCurve FavorCurve() {
  return {Tables::Config().CharFavorLevelUpGroup, Tables::Config().CharFavorMaxLevel, 0};
}
static LevelCurve CardFavorCurve(const GameTable::Card::Param& card) {
  return {card.FavorGroup, Tables::Config().CardFavorMaxLevel, 0};
}
static LevelCurve CurveOf(const CardData& card) {
  return {card.TableData ? card.TableData->LevelUpGroup : 0, GameSupport::GetMaxLevelCard(card)};
}
static LevelCurve CurveOf(const WeaponData& weapon) {
  return {weapon.TableData ? weapon.TableData->LevelUpGroup : 0, GameSupport::GetWeaponMaxLevel(weapon)};
}
static LevelCurve CurveOf(const GemData& gem) {
  return {gem.TableData ? gem.TableData->LevelUpGroup : 0, GameSupport::GetGemMaxLevel()};
}

bool GameSupport::IsMaxAccountLevel(int level) {
  return level >= Tables::Config().AccountMaxLevel;
}
int GameSupport::GetCharMaxLevel(int grade) {
  return EntryAt(Tables::Config().CharMaxLevel, grade);
}
bool GameSupport::IsMaxCharLevel(int level, int grade) {
  return level >= GetCharMaxLevel(grade);
}

int GameSupport::GetMaxLevelCard(int grade, int wake) {
  const GameConfig& config = Tables::Config();
  return EntryAt(config.CardMaxLevel, grade) + wake * EntryAt(config.CardWakeIncLevel, grade);
}
int GameSupport::GetMaxLevelCard(const CardData& carddata) {
  return GetMaxLevelCard(carddata, carddata.Wake);
}
int GameSupport::GetMaxLevelCard(const CardData& carddata, int wake) {
  return GetMaxLevelCard(GradeOf(carddata), wake);
}
bool GameSupport::IsMaxLevelCard(const CardData& carddata) {
  return IsMaxLevelCard(carddata, carddata.Level);
}
bool GameSupport::IsMaxLevelCard(const CardData& carddata, int level) {
  return level >= GetMaxLevelCard(carddata);
}
bool GameSupport::IsMaxLevelCard(int level, int grade, int wake) {
  return level >= GetMaxLevelCard(grade, wake);
}

int GameSupport::GetWeaponMaxLevel(const WeaponData& weapondata) {
  return GetWeaponMaxLevel(weapondata, weapondata.Wake);
}
int GameSupport::GetWeaponMaxLevel(const WeaponData& weapondata, int wake) {
  return GetWeaponMaxLevel(GradeOf(weapondata), wake);
}
int GameSupport::GetWeaponMaxLevel(int grade, int wake) {
  const GameConfig& config = Tables::Config();
  return EntryAt(config.WeaponMaxLevel, grade) + wake * EntryAt(config.WeaponWakeIncLevel, grade);
}
bool GameSupport::IsMaxLevelWeapon(const WeaponData& weapondata) {
  return IsMaxLevelWeapon(weapondata, weapondata.Level);
}
bool GameSupport::IsMaxLevelWeapon(const WeaponData& weapondata, int level) {
  return level >= GetWeaponMaxLevel(weapondata);
}

int GameSupport::GetGemMaxLevel() {
  return Tables::Config().GemMaxLevel;
}
bool GameSupport::IsMaxLevelGem(const GemData& gemdata) {
  return IsMaxLevelGem(gemdata, gemdata.Level);
}
bool GameSupport::IsMaxLevelGem(const GemData&, int level) {
  return level >= GetGemMaxLevel();
}

int GameSupport::GetAccountExpLevel(int exp) {
  return AccountCurve().LevelAt(exp);
}
int GameSupport::GetCharacterExpLevel(int exp, int grade) {
  return CharacterCurve(grade).LevelAt(exp);
}
int GameSupport::GetCardFavorLevel(int tableid, int exp) {
  const GameTable::Card::Param* card = Tables::Game().FindCard(tableid);
  return card ? CardFavorCurve(*card).LevelAt(exp) : 0;
}
int GameSupport::GetCardExpLevel(const CardData& carddata, int exp) {
  return CurveOf(carddata).LevelAt(exp);
}
int GameSupport::GetWeaponExpLevel(const WeaponData& weapondata, int exp) {
  return CurveOf(weapondata).LevelAt(exp);
}
int GameSupport::GetGemExpLevel(const GemData& gemdata, int exp) {
  return CurveOf(gemdata).LevelAt(exp);
}

float GameSupport::GetAccountLevelExpGauge(int level, int exp) {
  return AccountCurve().Gauge(level, exp);
}
float GameSupport::GetCharacterLevelExpGauge(int level, int grade, int exp) {
  return CharacterCurve(grade).Gauge(level, exp);
}
float GameSupport::GetFavorLevelExpGauge(int level, int exp) {
  return FavorCurve().Gauge(level, exp);
}
float GameSupport::GetCardFavorLevelExpGauge(int tableid, int level, int exp) {
  const GameTable::Card::Param* card = Tables::Game().FindCard(tableid);
  if (card) return CardFavorCurve(*card).Gauge(level, exp);
  return level >= Tables::Config().CardFavorMaxLevel ? 1.0f : 0.0f;
}
float GameSupport::GetCardLevelExpGauge(const CardData& carddata, int level, int exp) {
  return CurveOf(carddata).Gauge(level, exp);
}
float GameSupport::GetWeaponLevelExpGauge(const WeaponData& weapondata, int level, int exp) {
  return CurveOf(weapondata).Gauge(level, exp);
}
float GameSupport::GetGemLevelExpGauge(const GemData& gemdata, int level, int exp) {
  return CurveOf(gemdata).Gauge(level, exp);
}

void GameSupport::GetAccountLevelExpMinMax(int level, int& min, int& max) {
  AccountCurve().Bounds(level, min, max);
}
void GameSupport::GetCharacterLevelExpMinMax(int level, int& min, int& max) {
  LevelCurve{Tables::Config().CharLevelUpGroup}.Bounds(level, min, max);
}
void GameSupport::GetFavorLevelExpMinMax(int level, int& min, int& max) {
  FavorCurve().Bounds(level, min, max);
}
void GameSupport::GetCardFavorLevelExpMinMax(int tableid, int level, int& min, int& max) {
  if (const GameTable::Card::Param* card = Tables::Game().FindCard(tableid))
    CardFavorCurve(*card).Bounds(level, min, max);
}
void GameSupport::GetCardLevelExpMinMax(int group, int level, int& min, int& max) {
  LevelCurve{group}.Bounds(level, min, max);
}
void GameSupport::GetWeapoLevelExpMinMax(int group, int level, int& min, int& max) {
  LevelCurve{group}.Bounds(level, min, max);
}
void GameSupport::GetGemLevelExpMinMax(int group, int level, int& min, int& max) {
  LevelCurve{group}.Bounds(level, min, max);
}

int GameSupport::GetRemainAccountExpToMaxLevel(int userexp) {
  return AccountCurve().RemainToMax(userexp);
}
int GameSupport::GetRemainCharExpToMaxLevel(int charexp, int grade) {
  return CharacterCurve(grade).RemainToMax(charexp);
}
int GameSupport::GetRemainCardFavorToMaxLevel(const CardBookData& cardbookdata) {
  const GameTable::Card::Param* card = Tables::Game().FindCard(cardbookdata.TableID);
  return card ? CardFavorCurve(*card).RemainToMax(cardbookdata.FavorExp) : 0;
}
int GameSupport::GetRemainCardExpToMaxLevel(const CardData& carddata) {
  return CurveOf(carddata).RemainToMax(carddata.Exp);
}
int GameSupport::GetRemainWeaponExpToMaxLevel(const WeaponData& weapondata) {
  return CurveOf(weapondata).RemainToMax(weapondata.Exp);
}
int GameSupport::GetRemainGemExpToMaxLevel(const GemData& gemdata) {
  return CurveOf(gemdata).RemainToMax(gemdata.Exp);
}
