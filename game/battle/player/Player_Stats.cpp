/*
 * Works out a fighter's hit points, attack, defence and critical rate in layers. Base values come
 * first, then gem options and passive skills are added on top, and in the arena bonuses for the
 * account or its opponent follow. Reset2ndStats clears the secondary stats but leaves the four
 * main values alone, so these have to be set afresh before AddGemStats and SetSkillStats run, or
 * the old bonuses would be counted again. For an arena fight SetDataForPVP comes first, then the
 * SetStats method for that side, then its Set2ndStats method.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/battle/world/BattleAround.h"
#include "game/data/BattleConfig.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"

using AddType = Unit2ndStatsTable::eAddType;
using SubjectType = Unit2ndStatsTable::eSubjectType;
using BattleAround::InArena;

constexpr float kThousandth = 1000;    // tables count shares in thousandths
constexpr float kWholeChance = 10000;  // defence and critical rates

// ---- Raising a value by a share of it, or of what it was

void Player::AddMaxHp(float addRate) {
  // The share is taken of the present value, so repeated calls compound: 1000 raised twice by 0.1
  // gives 1210. With the overload that takes the original value, two calls on 1000 give 1200.
  AddMaxHp(m_maxHp, addRate);
}
void Player::AddAttackPower(float addRate) {
  AddAttackPower(m_attackPower, addRate);
}
void Player::AddDefenceRate(float addRate) {
  AddDefenceRate(m_defenceRate, addRate);
}
void Player::AddCriticalRate(float addRate) {
  AddCriticalRate(m_criticalRate, addRate);
}
void Player::AddMaxHp(float originalMaxHp, float addRate) {
  // A negative rate lowers the maximum in the same way.
  const float add = originalMaxHp * addRate;
  mOriginalMaxHp += add;  // buffs raise the sum
  // Current hit points are set to the new maximum, so each call also refills her. A caller that
  // wants to keep her wounds must note the share first and restore it afterwards, as ChangeWeapon
  // does.
  m_curHp = m_maxHp += add;
}
void Player::AddAttackPower(float originalAttackPower, float addRate) {
  m_attackPower += originalAttackPower * addRate;
}
void Player::AddDefenceRate(float originalDefenceRate, float addRate) {
  m_defenceRate += originalDefenceRate * addRate;
}
void Player::AddCriticalRate(float originalCriticalRate, float addRate) {
  m_criticalRate += originalCriticalRate * addRate;
}

float Player::GetMaxHp(const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                       const RecordList<CardData>& listCard, const Gems& mainGemData, const Gems& subGemData,
                       float teamHp) {
  float hp =
      GameSupport::GetMaxHp(*m_charData, mainWeaponData, subWeaponData, listCard, mainGemData, subGemData, teamHp);
  // mAddMaxHpRate is a share of the sum from the rules, and the arena rate then multiplies the
  // result: 1000 with 0.2 and an arena rate of 3 gives 3600.
  hp += hp * mAddMaxHpRate;
  return InArena() ? hp * Tables::Battle().ArenaHPRate : hp;
}

// ---- Gems and skills

void Player::Reset2ndStats() {
  // Stats of other add types stay in the table. The factors go back to 1 and the sums to 0,
  // because RaiseStat adds to whatever it finds.
  m_2ndStats->RemoveStatByAddType(AddType::Weapon);
  m_2ndStats->RemoveStatByAddType(AddType::Skill);
  sprintStartTimeRate = 1;
  onlyLastAttack = lastAttackKnockBack = false;
  SupporterCoolTimeDecRate = DecreaseSkillCoolTimeValue = SPRegenIncRate = IncreaseSkillAtkValue = 0;
  m_fixCriticalRate = 1;
}

// "..._Subject_Increase"
static std::pair<SubjectType, Unit2ndStatsTable::eIncreaseType> ReadEffect(const std::string& text) {
  // The first part of the text is ignored. Padding to three parts keeps parts[1] and parts[2]
  // valid when the text is too short; they are then empty.
  std::vector<std::string> parts = Split(text, '_');
  parts.resize(std::max<std::size_t>(parts.size(), 3));
  return {Unit2ndStatsTable::GetSubjectType(parts[1]), Unit2ndStatsTable::GetIncreaseType(parts[2])};
}

// Returns false for a subject that has no field of its own here, so that the caller can keep it in
// m_2ndStats instead. Hit points and attack grow by a share of their present value, so the order
// and number of calls matter.
bool Player::RaiseStat(int subject, float rate) {
  switch (static_cast<SubjectType>(subject)) {
    case SubjectType::HpUp:
      AddMaxHp(rate);
      return true;
    case SubjectType::AtkUp:
      AddAttackPower(rate);
      return true;
    case SubjectType::DefUp:
      // Defence and critical rates count in ten-thousandths, and the rate is added as points, not
      // as a share of what she has: 0.05 adds 500. AddDefenceRate would multiply instead.
      m_defenceRate += rate * kWholeChance;
      return true;
    case SubjectType::CriUp:
      m_criticalRate += rate * kWholeChance;
      return true;
    case SubjectType::SkillAtk:
      IncreaseSkillAtkValue += rate;
      return true;
    case SubjectType::CoolTime:
      DecreaseSkillCoolTimeValue += rate;
      return true;
    default:
      return false;
  }
}

// Without a weapon the list is empty. A slot whose uid is 0 or less is skipped, and AddGemStats
// copes with null entries.
Player::Gems Player::GemsOf(const WeaponData* weapon) {
  Gems gems;
  if (!weapon) return gems;
  for (std::int64_t uid : weapon->SlotGemUID)
    if (uid > 0) gems.push_back(GameInfo::Instance().GetGemData(uid));
  return gems;
}

void Player::AddGemStats(const Gems& gems) {
  for (const std::shared_ptr<GemData>& gem : gems) {
    if (!gem || !gem->TableData) continue;
    for (std::size_t i = 0; i < gem->RandOptID.size(); ++i) {
      // An option id of 0 or less marks an unused place. RandOptValue is read at the same index,
      // so it has to be at least as long as RandOptID.
      if (gem->RandOptID[i] <= 0) continue;
      const auto* option = Tables::Game().FindGemRandOpt([&](const GameTable::GemRandOpt::Param& row) {
        return row.GroupID == gem->TableData->RandOptGroup && row.ID == gem->RandOptID[i];
      });
      if (!option) continue;
      // The product loses its fraction before Min is added: Min 10, Value 2.5 and a rolled 3 give
      // 10 + 7 = 17, thus a rate of 0.017.
      const int raw = option->Min + static_cast<int>(option->Value * static_cast<float>(gem->RandOptValue[i]));
      float rate = static_cast<float>(raw) / kThousandth;
      if (InArena()) rate *= Tables::Battle().ArenaGemOptRate;
      const auto [subject, increase] = ReadEffect(option->EffectType);
      RaiseStat(+subject, rate);
      // Each option is entered in the table, even if RaiseStat has used it, and with the raw
      // thousandths, to which the arena rate has not been applied.
      m_2ndStats->AddStat(AddType::Weapon, subject, increase, raw);
    }
  }
}

void Player::SetSkillStats() {
  if (!m_charData) return;
  constexpr int kLastStatType = 1;  // rows of later types are no stats
  for (const PassiveData& skill : m_charData->PassvieList) {
    const GameTable::CharacterSkillPassive::Param* row = Tables::Game().FindCharacterSkillPassive(skill.SkillID);
    if (!row || row->Type < 0 || row->Type > kLastStatType) continue;
    // Level 1 gives Value1 itself, and each further level adds IncValue1: 50 and 10 at level 3
    // give 70, a rate of 0.07.
    const float value = row->Value1 + row->IncValue1 * static_cast<float>(skill.SkillLevel - 1);
    float rate = value / kThousandth;
    if (InArena()) rate *= Tables::Battle().ArenaCharSkillOptRate;
    const auto [subject, increase] = ReadEffect(row->Effect);
    // Unlike gem options, a skill enters the table only if RaiseStat had no field for it.
    if (!RaiseStat(+subject, rate)) m_2ndStats->AddStat(AddType::Skill, subject, increase, static_cast<int>(value));
  }
}

// ---- The arena

void Player::SetDataForPVP(const std::shared_ptr<CharData>& charData) {
  m_charData = charData;
  // Without character data or its table row nothing further is set up.
  if (!m_charData || !LoadRow(m_charData->TableID)) return;
  SetStats();
  LoadSoundsAndMarker();
}

void Player::SetStatsForPVPPlayer(int orderIndex) {
  // Reads m_charData without a check, so SetDataForPVP must have been given valid data before.
  m_maxHp = m_curHp = GetMaxHp();
  SetAttackStats(eWeaponSlot::MAIN);
  ResetSpAndShield();
  if (m_charData->GetEquipCardCount() > 0) m_boSupporter = std::make_shared<BOSupporter>(*m_charData, this);
  // An id of 0 or less leaves the slot without options, and also drops those of an earlier fight.
  for (std::size_t i = 0; i < mWeaponIds.size(); ++i)
    mBOWeapons[i] = mWeaponIds[i] > 0 ? std::make_shared<BOWeapon>(mWeaponIds[i], this) : nullptr;
  mPVPOrderIndex = orderIndex;
}

static bool IsFriendFight() {
  // The presence of the value decides, not what it holds.
  return UIValue::Instance().GetValue(UIValue::EParamType::IsFriendPVP).has_value();
}

void Player::Set2ndStatsForPVPPlayer() {
  Reset2ndStats();
  AddGemStats(GemsOf(GameInfo::Instance().GetWeaponData(mWeaponIds[mCurWeaponIndex]).get()));
  SetSkillStats();
  if (!IsFriendFight()) {
    const GameInfo& account = GameInfo::Instance();
    // The exchange marks the bonus as given, so a further call does not add it again while the
    // mark stands. It is reached only if the account's flag is set, so a missing bonus leaves the
    // mark untouched.
    if (account.ArenaATK_Buff_Flag && !std::exchange(mPVPAtkBuffed, true))
      AddAttackPower(Tables::Battle().ArenaAtkBuffRate);
    // The defence bonus is one of hit points.
    if (account.ArenaDEF_Buff_Flag && !std::exchange(mPVPDefBuffed, true)) AddMaxHp(Tables::Battle().ArenaDefBuffRate);
  }
  // Taken last, so that gems, skills and the arena bonus all count as part of the original
  // maximum.
  mOriginalMaxHp = m_maxHp;
  mOwnCoolTimeDecrease = DecreaseSkillCoolTimeValue;
}

void Player::SetStatsForPVPOpponent(const RecordList<CardData>& listCard,
                                    const std::shared_ptr<WeaponData>& mainWeaponData,
                                    const std::shared_ptr<WeaponData>& subWeaponData, const Gems& mainGemData,
                                    const Gems& subGemData, int orderIndex, float teamHp, float teamAtk) {
  const WeaponData *main = mainWeaponData.get(), *sub = subWeaponData.get();
  m_maxHp = m_curHp = GetMaxHp(main, sub, listCard, mainGemData, subGemData, teamHp);
  m_attackPower = GameSupport::GetAttackPower(*m_charData, main, sub, mainGemData, subGemData, teamAtk);
  m_defenceRate =
      static_cast<float>(GameSupport::GetDefenceRate(*m_charData, main, sub, listCard, mainGemData, subGemData));
  m_criticalRate = static_cast<float>(GameSupport::GetCriticalRate(*m_charData, main, sub, mainGemData, subGemData));
  ResetSpAndShield();
  // The supporter depends on the first card alone: if that is null, the others bring none.
  if (!listCard.empty() && listCard[0]) m_boSupporter = std::make_shared<BOSupporter>(listCard, this);
  mWeaponDatas = {mainWeaponData, subWeaponData};
  // The opponent's options are built from the weapon data passed in, whereas SetStatsForPVPPlayer
  // builds them from ids.
  for (std::size_t i = 0; i < mWeaponDatas.size(); ++i)
    mBOWeapons[i] = mWeaponDatas[i] ? std::make_shared<BOWeapon>(mWeaponDatas[i], this) : nullptr;
  mPVPOrderIndex = orderIndex;
}

void Player::Set2ndStatsForPVPOpponent(const Gems& listGem) {
  Reset2ndStats();
  AddGemStats(listGem);
  SetSkillStats();
  const UserBattleData& account = GameInfo::Instance().UserBattleData();
  if (InArena() && !IsFriendFight() && account.Now_PromotionRemainCnt < 1) {
    constexpr float kLeastLeft = 0.99f;  // however many were lost, something is left to beat
    // The count may be negative, which weakens the opponent. With a buff rate of 0.05 and a count
    // of -30 the product is -1.5, which is held at -0.99, so 1000 hit points become about 10.
    // Without the limit they would fall to zero or below.
    const float rate =
        std::max(Tables::Battle().ArenaWinLoseBuffRate * static_cast<float>(account.Now_WinLoseCnt), -kLeastLeft);
    AddMaxHp(rate);
    AddAttackPower(rate);
  }
  mOriginalMaxHp = m_maxHp;
  mOwnCoolTimeDecrease = DecreaseSkillCoolTimeValue;
}

void Player::SetOpponentPlayer(const std::string& aiFileName) {
  OpponentPlayer = true;
  AddAIController(aiFileName);
}

void Player::OnAfterPVPBattle() {
  HideAllClone();
}
