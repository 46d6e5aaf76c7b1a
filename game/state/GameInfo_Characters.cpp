/*
 * Sends the player's choices about characters (main character, grade, costume, weapons, skills)
 * and applies the answers to CharData and the account. Requests go through SendRequest, or to
 * NetLocalSvr when netFlag() is off, except for the account's own skills, which have no offline
 * path. Handlers that concern one character look it up first and return false before changing
 * anything or calling RecvProtocolData if it isn't there. The answer to adding characters doesn't
 * use RecvProtocolData and does the closing steps itself.
 */
#include <algorithm>

#include "engine/services/Analytics.h"
#include "engine/services/Services.h"
#include "game/data/CharData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/CharacterRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/WaitPopup.h"

void GameInfo::Send_ReqChangeMainChar(std::int64_t charuid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CharMain(charuid, callback);
  SendRequest(GlobalC2S::Common::ReqChangeMainChar, charuid, callback);
}

// The uid must belong to a character already in the model, so MainCharUID can't be set to one that
// GetCharData doesn't find.
bool GameInfo::RecvAckChangeMainChar(std::uint64_t cuid) {
  if (!GetCharData(cuid)) return false;
  _userdata->MainCharUID = cuid;
  // This answer is a bare uid without a record, so the stored uid is handed on in place of a
  // packet's address.
  RecvProtocolData(_userdata->MainCharUID);
  return true;
}

void GameInfo::Send_ReqGradeUpChar(std::int64_t charuid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CharGardeUpRequest(charuid, callback);
  SendRequest(GlobalC2S::Common::ReqGradeUpChar, charuid, callback);
}

bool GameInfo::RecvAckGradeUpChar(const PktInfoCharGradeUp& pkt) {
  std::shared_ptr<CharData> character = GetCharData(pkt.cuid_);
  if (!character) return false;
  // The goods come as a full record here and not as a single gold value, so SetPktData takes them
  // over in one go.
  _userdata->SetPktData(pkt.retGoods_);
  character->Grade = pkt.resultGrade_;
  ApplyPktInfoMaterItem(pkt.maters_);
  RecvProtocolData(&pkt);
  return true;
}

// ---- Costume and weapons

static PktInfoCharSkinColor SkinColor(std::int64_t charuid, int colour, int flags) {
  // Both the costume and the weapon request embed this record, and it is the only place where they
  // name the character. Their answers are matched to a character through its cuid_.
  PktInfoCharSkinColor pkt;
  pkt.cuid_ = charuid;
  pkt.costumeClr_ = colour;
  pkt.skinStateFlag_ = flags;
  return pkt;
}

// The unnamed bool has no effect: neither the local server nor the network record receives it.
void GameInfo::Send_ReqSetMainCostumeChar(std::int64_t charuid, int costumeid, int costumecolor, int costumeflag, bool,
                                          OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag())
    return NetLocalSvr::Instance().Proc_CharCostumeEquip(charuid, costumeid, costumecolor, costumeflag, callback);
  auto pkt = std::make_shared<PktInfoCharSetMainCostume>();
  pkt->costumeTID_ = costumeid;
  pkt->skinColor_ = SkinColor(charuid, costumecolor, costumeflag);
  SendRequest(GlobalC2S::Common::ReqSetMainCostumeChar, pkt, callback);
}

bool GameInfo::RecvAckSetMainCostumeChar(const PktInfoCharSetMainCostume& pkt) {
  std::shared_ptr<CharData> character = GetCharData(pkt.skinColor_.cuid_);
  if (!character) return false;
  character->EquipCostumeID = pkt.costumeTID_;
  // The costume id and the colour data are stored together, since the colour and flags in the
  // answer were sent for this costume.
  character->SetPktSkinColorData(pkt.skinColor_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqEquipWeaponChar(std::int64_t charuid, int costumeColor, int skinstateFlag,
                                       std::int64_t mainWeaponUID, std::int64_t subWeaponUID, int mainSkinTID,
                                       int subskinTID, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // Offline, only the weapons and their skins are passed on. The costume colour and the skin flags
  // go out with the network request alone.
  if (!netFlag())
    return NetLocalSvr::Instance().Proc_WeaponCharEquip(charuid, mainWeaponUID, subWeaponUID, mainSkinTID, subskinTID,
                                                        callback);
  auto pkt = std::make_shared<PktInfoCharEquipWeapon>();
  pkt->skinColor_ = SkinColor(charuid, costumeColor, skinstateFlag);
  // The binding has to be a reference. With a plain auto the four assignments below would fill a
  // copy and the packet would leave with its weapons unset. The first entry is the main weapon and
  // the second the sub weapon, an order that RecvAckEquipWeaponChar relies on as well.
  auto& [main, sub] = pkt->wpns_;
  main.wpnUID_ = mainWeaponUID;
  main.wpnSkin_ = mainSkinTID;
  sub.wpnUID_ = subWeaponUID;
  sub.wpnSkin_ = subskinTID;
  SendRequest(GlobalC2S::Common::ReqEquipWeaponChar, pkt, callback);
}

bool GameInfo::RecvAckEquipWeaponChar(const PktInfoCharEquipWeapon& pkt) {
  std::shared_ptr<CharData> character = GetCharData(pkt.skinColor_.cuid_);
  if (!character) return false;
  const auto& [main, sub] = pkt.wpns_;
  character->EquipWeaponUID = main.wpnUID_;
  character->EquipWeaponSkinTID = main.wpnSkin_;
  character->EquipWeapon2UID = sub.wpnUID_;
  character->EquipWeapon2SkinTID = sub.wpnSkin_;
  character->SetPktSkinColorData(pkt.skinColor_);
  RecvProtocolData(&pkt);
  return true;
}

// ---- Skills

static void LogTutorialStep(int step) {
  // Outside the tutorial this does nothing, so callers needn't test for it themselves.
  if (GameSupport::IsTutorial()) Services::Current().analytics->Event("TutorialStep", {{"StepIndex", step}});
}

void GameInfo::Send_ReqApplySkillInChar(std::int64_t charuid, const std::array<int, 4>& skills,
                                        OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // An unknown character ends the call before the tutorial step is logged, so no step is counted
  // for a request that isn't made.
  if (!GetCharData(charuid)) return;
  // Logged ahead of the offline branch so that both ways of playing report the step.
  LogTutorialStep(TutorialValue());
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CharSkillUpdate(charuid, skills, callback);
  auto pkt = std::make_shared<PktInfoCharSlotSkill>();
  pkt->cuid_ = charuid;
  pkt->tutoVal_ = TutorialValue();
  // All four slots are sent each time, not just the changed one, so skilTIDs_ needs room for at
  // least four ids.
  std::copy(skills.begin(), skills.end(), pkt->skilTIDs_.begin());
  SendRequest(GlobalC2S::Common::ReqApplySkillInChar, pkt, callback);
}

bool GameInfo::RecvAckApplySkillInChar(const PktInfoCharSlotSkill& pkt) {
  std::shared_ptr<CharData> character = GetCharData(pkt.cuid_);
  if (!character) return false;
  // Replaces the whole set of equipped skills. EquipSkill must be at least as long as the packet's
  // array, as std::copy doesn't check it.
  std::copy(pkt.skilTIDs_.begin(), pkt.skilTIDs_.end(), character->EquipSkill.begin());
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqLvUpSkill(std::int64_t charuid, int skillid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  LogTutorialStep(TutorialValue());
  if (!netFlag()) return NetLocalSvr::Instance().Proc_CharSkillPassiveLevelUp(charuid, skillid, callback);
  auto pkt = std::make_shared<PktInfoSkillLvUpReq>();
  pkt->cuid_ = charuid;
  pkt->tutoVal_ = TutorialValue();
  pkt->skillTID_ = skillid;
  SendRequest(GlobalC2S::Common::ReqLvUpSkill, pkt, callback);
}

// Stores the gold and skill points that remain, then the new level of the skill. A skill already
// in PassvieList is changed in place, and one that isn't there is appended. With {10, 2} in the
// list, an answer of skill 10 at level 3 turns it into {10, 3}, while skill 12 at level 1 adds
// {12, 1}.
bool GameInfo::RecvAckLvUpSkill(const PktInfoSkillLvUp& pkt) {
  std::shared_ptr<CharData> character = GetCharData(pkt.cuid_);
  if (!character) return false;
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  character->PassviePoint = pkt.skillPT_;

  int id = pkt.skillTID_;
  std::vector<PassiveData>& skills = character->PassvieList;
  // The search goes by id because the list is in the order in which skills were first added, so a
  // position says nothing about the skill.
  auto known =
      std::find_if(skills.begin(), skills.end(), [id](const PassiveData& skill) { return skill.SkillID == id; });
  if (known != skills.end())
    known->SkillLevel = pkt.resultLv_;
  else
    skills.emplace_back(id, pkt.resultLv_);

  ApplyPktInfoMaterItem(pkt.maters_);
  RecvProtocolData(&pkt);
  return true;
}

// ---- The account's awakening skills, which only the server knows

void GameInfo::Send_ReqLvUpUserSkill(int awakenSkillTid, OnReceiveCallBack callback) {
  // Offline the call ends here and the callback isn't run.
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoUserSklLvUpReq>();
  pkt->tid_ = awakenSkillTid;
  SendRequest(GlobalC2S::Common::ReqLvUpUserSkill, pkt, callback);
}

bool GameInfo::RecvAckLvUpUserSkill(const PktInfoUserSklLvUpAck& pkt) {
  // The two calls pick different overloads: the first takes the goods, the second the skill data
  // from the whole answer.
  _userdata->SetPktData(pkt.goods_);
  _userdata->SetPktData(pkt);
  ApplyPktInfoMaterItem(pkt.maters_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqResetUserSkill(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  // A reset concerns all of the account's skills, so the request has no body.
  SendRequest(GlobalC2S::Common::ReqResetUserSkill, nullptr, callback);
}

bool GameInfo::RecvAckResetUserSkill(const PktInfoUserSklReset& pkt) {
  _userdata->SetPktData(pkt.goods_);
  _userdata->SetPktData(pkt.tids_);
  RecvProtocolData(&pkt);
  return true;
}

// ---- The first pick, which travels outside the queue

bool GameInfo::RecvAckAddCharacter(const PktInfoAddChar& pkt) {
  // The characters are added first, so that the main uid set afterwards can refer to one of them.
  for (const PktInfoAddChar::Piece& added : pkt.infos_) AddCharacter(added);
  _userdata->MainCharUID = pkt.mainCharUID_;
  // These steps close the request by hand: the popup goes, the timeout stops, and the callback is
  // fetched by the name it was stored under. It may be empty, hence the test.
  WaitPopup::Hide();
  StopTimeOut();
  if (OnReceiveCallBack callback = GetCallBackList("Send_ReqAddCharacter", false)) callback(0, nullptr);
  return true;
}
