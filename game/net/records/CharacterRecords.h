#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "game/data/SharedEnums.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/EquipmentRecords.h"

// One character of the account.
struct PktInfoChar : PktMsgType {
  NESTED_ENUM(SkillSlot, std::uint8_t, _1, _2, _3, _4, _S_SKILL = 3, _MAX_)
  struct WpnSlot : PktMsgType {
    NESTED_ENUM(Enum, std::uint8_t, _1, _2, _MAX_, _MAIN_ = 0)
    std::uint64_t wpnUID_{};
    std::uint32_t wpnSkin_{};  // table id of the skin shown in its place
  };
  std::uint64_t cuid_{};
  std::array<WpnSlot, 2> wpns_;  // main, sub
  std::uint32_t tableID_{};
  std::uint32_t costumeID_{};
  std::array<std::uint32_t, 4> skillID_{};  // 0 for an empty slot
  std::uint32_t passivePT_{};               // points to learn passive skills with
  std::uint32_t skinStateFlag_{};           // bits of eCostumeStateFlag
  std::uint32_t exp_{};
  std::uint8_t lv_{};
  std::uint8_t grade_{};
  std::uint8_t costumeClr_{};
};
DESCRIBE(PktInfoChar::WpnSlot, wpnUID_, wpnSkin_)
DESCRIBE(PktInfoChar, cuid_, wpns_, tableID_, costumeID_, skillID_, passivePT_, skinStateFlag_, exp_, lv_, grade_,
         costumeClr_)

// How a character wears its costume.
struct PktInfoCharSkinColor : PktMsgType {
  std::uint64_t cuid_{};
  std::uint32_t skinStateFlag_{};
  std::uint8_t costumeClr_{};
};
DESCRIBE(PktInfoCharSkinColor, cuid_, skinStateFlag_, costumeClr_)

struct PktInfoCharSetMainCostume : PktMsgType {
  std::uint32_t costumeTID_{};
  PktInfoCharSkinColor skinColor_;
};
DESCRIBE(PktInfoCharSetMainCostume, costumeTID_, skinColor_)

struct PktInfoCharEquipWeapon : PktMsgType {
  std::array<PktInfoChar::WpnSlot, 2> wpns_;
  PktInfoCharSkinColor skinColor_;
};
DESCRIBE(PktInfoCharEquipWeapon, wpns_, skinColor_)

struct PktInfoCharSlotSkill : PktMsgType {
  std::uint64_t cuid_{};
  std::uint32_t tutoVal_{};  // the account's tutorial value during the tutorial, else 0
  std::array<std::uint32_t, 4> skilTIDs_{};
};
DESCRIBE(PktInfoCharSlotSkill, cuid_, tutoVal_, skilTIDs_)

// Learnt passive skills.
struct PktInfoCharSkill : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t tableID_{};  // its row names the character
    std::uint8_t lv_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoCharSkill::Piece, tableID_, lv_)
DESCRIBE(PktInfoCharSkill, infos_)

struct PktInfoSkillLvUpReq : PktMsgType {
  std::uint64_t cuid_{};
  std::uint32_t tutoVal_{};  // as in PktInfoCharSlotSkill
  std::uint32_t skillTID_{};
};
DESCRIBE(PktInfoSkillLvUpReq, cuid_, tutoVal_, skillTID_)

struct PktInfoSkillLvUp : PktMsgType {
  PktInfoConsumeItem maters_;
  std::uint64_t cuid_{};
  std::uint64_t userGold_{};  // totals after the payment
  std::uint32_t tutoVal_{};
  std::uint32_t skillPT_{};
  std::uint32_t skillTID_{};
  std::uint8_t resultLv_{};
};
DESCRIBE(PktInfoSkillLvUp, maters_, cuid_, userGold_, tutoVal_, skillPT_, skillTID_, resultLv_)

// The account's awakening skills.
struct PktInfoUserSkill : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t tableID_{};
    std::uint8_t lv_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoUserSkill::Piece, tableID_, lv_)
DESCRIBE(PktInfoUserSkill, infos_)

struct PktInfoUserSklLvUpReq : PktMsgType {
  std::uint32_t tid_{};
};
DESCRIBE(PktInfoUserSklLvUpReq, tid_)

struct PktInfoUserSklLvUpAck : PktMsgType {
  PktInfoConsumeItem maters_;
  PktInfoGoods goods_;
  std::uint32_t tid_{};
  std::uint8_t resultLv_{};
};
DESCRIBE(PktInfoUserSklLvUpAck, maters_, goods_, tid_, resultLv_)

struct PktInfoUserSklReset : PktMsgType {
  PktInfoGoods goods_;
  PktInfoTIDList tids_;
};
DESCRIBE(PktInfoUserSklReset, goods_, tids_)

struct PktInfoCostume : PktMsgType {
  std::vector<std::uint32_t> tableIDs_;
};
DESCRIBE(PktInfoCostume, tableIDs_)

struct PktInfoAddCharPiece : PktMsgType {
  PktInfoChar char_;
  PktInfoCharSkill charSkills_;
  PktInfoCostume costumes_;
  PktInfoWeapon weapons_;
  PktInfoWeaponBook weaponBooks_;
};

// New characters, with what comes with each.
struct PktInfoAddChar : PktMsgType {
  using Piece = PktInfoAddCharPiece;
  std::vector<Piece> infos_;
  std::uint64_t mainCharUID_{};
};
DESCRIBE(PktInfoAddChar::Piece, char_, charSkills_, costumes_, weapons_, weaponBooks_)
DESCRIBE(PktInfoAddChar, infos_, mainCharUID_)

struct PktInfoCharGradeUp : PktMsgType {
  struct Mater : PktMsgType {
    std::uint64_t itemUID_{};
    std::uint32_t itemRemainCnt_{};
    std::uint16_t itemDelCnt_{};
    std::uint8_t delFlag_{};
  };
  PktInfoConsumeItem maters_;
  PktInfoGoods retGoods_;
  std::uint64_t cuid_{};
  std::uint8_t resultGrade_{};
};
DESCRIBE(PktInfoCharGradeUp::Mater, itemUID_, itemRemainCnt_, itemDelCnt_, delFlag_)
DESCRIBE(PktInfoCharGradeUp, maters_, retGoods_, cuid_, resultGrade_)
