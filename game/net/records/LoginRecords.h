/*
 * Describes how a client identifies itself and what it gets back. PktInfoAuthLogin or
 * PktInfoReconnectUserInfoReq carries version and account ids; PktInfoLoginCommon holds what is
 * the same for all players, and PktInfoDetailUser the whole account. Later changes come in smaller
 * records that reuse the same member types. Since these are embedded by value, their full
 * definitions are needed here, which is why nearly all the other record headers are included.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/ArenaRecords.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/CardRecords.h"
#include "game/net/records/CharacterRecords.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/EquipmentRecords.h"
#include "game/net/records/EventRecords.h"
#include "game/net/records/MailRecords.h"
#include "game/net/records/MissionRecords.h"
#include "game/net/records/PktMsgType.h"
#include "game/net/records/ProductRecords.h"
#include "game/net/records/RoomRecords.h"
#include "game/net/records/StageRecords.h"
#include "game/net/records/StoreRecords.h"

// Login, the whole account, reconnecting and linked accounts.

struct PktInfoVersion : PktMsgType {
  std::uint32_t verMain_{};
  std::uint32_t verSub_{};
};
DESCRIBE(PktInfoVersion, verMain_, verSub_)

struct PktInfoAuthLogin : PktMsgType {
  PktInfoVersion ver_;
  PktInfoStr accountID_;
  PktInfoStr country_;
  // Sent as text, so renaming an enumerator changes what goes over the wire, while changing its
  // number doesn't.
  PktInfoStr lang_;       // the name of an eLANGUAGE
  // The default of 0 is therefore right for a first login.
  std::uint64_t uuid_{};  // 0 without an account
  ePlatformKind platform_{};
};
DESCRIBE(PktInfoAuthLogin, ver_, accountID_, country_, lang_, uuid_, platform_)

struct PktInfoUserReflash : PktMsgType {
  // Tables that the server can change while it runs. They are grouped so that PktInfoLoginCommon
  // can embed them and they can also be sent alone.
  PktInfoTblSvrBanner banner_;
  PktInfoTblSvrGuerrillaCamp campaign_;
  PktInfoTblSvrGuerrillaStore store_;
  PktInfoTblSvrGuerrillaMission mission_;
  PktInfoTblSvrStoreSale sale_;
};
DESCRIBE(PktInfoUserReflash, banner_, campaign_, store_, mission_, sale_)

struct PktInfoLoginCommon : PktMsgType {
  PktInfoUserReflash reflash_;
  PktInfoArenaSeasonTime arenaSeasonTime_;
  PktInfoComTimeAndTID rgacha_;
  PktInfoTime svrTime_;
  PktInfoVersion ver_;
  // Signed, as the server's clock may be ahead of universal time or behind it. Nine hours of
  // difference are 32,400 seconds.
  std::int32_t gmTimeGap_{};  // seconds from the server's clock to universal time
  std::uint32_t verNum_{};
};
DESCRIBE(PktInfoLoginCommon, reflash_, arenaSeasonTime_, rgacha_, svrTime_, ver_, gmTimeGap_, verNum_)

struct PktInfoCountryLangCode : PktMsgType {
  PktInfoStr country_;
  PktInfoStr lang_;
};
DESCRIBE(PktInfoCountryLangCode, country_, lang_)

struct PktInfoUser : PktMsgType {
  // A plain string, unlike the texts in PktInfoCountryLangCode, which are wrapped in PktInfoStr
  // and read through str_.
  std::string nickName_;
  std::string comment_;
  PktInfoCountryLangCode coLangCode_;
  PktInfoUserPass pass_;
  PktInfoTime ticketRemainTM_;
  PktInfoTime BPNextTM_;
  PktInfoTime lastLoginBonusTM_;
  PktInfoTime nextFriPTGiveTM_;
  PktInfoExpLv expLv_;
  std::uint64_t uuid_{};
  std::uint64_t mainCuid_{};
  // Contained in the cash total and not added to it: with 500 cash of which 200 were bought, this
  // is 200 and the remaining 300 were free.
  std::uint64_t hardCash_{};  // the bought part of the cash
  std::uint32_t tutoValue_{};
  // 64 bits, twice the width of tutoValue_; don't pass it through a 32-bit variable.
  std::uint64_t tutoFlag_{};
  std::uint32_t roomSlotNum_{};
  std::uint32_t loginGroupID_{};
  std::uint32_t markID_{};
  std::uint32_t lobbyThemeID_{};
  std::uint32_t cardFrmtID_{};
  // These two counts, loginGroupID_ and loginGroupCnt_ have the same widths as in
  // PktInfoLoginBonus, so its values can be copied here without loss.
  std::uint16_t totalLoginCnt_{};
  std::uint16_t continueLoginCnt_{};
  std::uint16_t itemSlotCnt_{};
  std::uint8_t badgeSlotCnt_{};
  std::uint8_t loginGroupCnt_{};
};
DESCRIBE(PktInfoUser, nickName_, comment_, coLangCode_, pass_, ticketRemainTM_, BPNextTM_, lastLoginBonusTM_,
         nextFriPTGiveTM_, expLv_, uuid_, mainCuid_, hardCash_, tutoValue_, tutoFlag_, roomSlotNum_, loginGroupID_,
         markID_, lobbyThemeID_, cardFrmtID_, totalLoginCnt_, continueLoginCnt_, itemSlotCnt_, badgeSlotCnt_,
         loginGroupCnt_)

// Moving the account to another server or device, by an id and a password that the player chose.
struct PktInfoRelocateUser : PktMsgType {
  // The account as the platform knows it, while id_ and pw_ are the pair that the player enters on
  // the other device.
  PktInfoStr accountID_;
  PktInfoStr id_;
  PktInfoStr pw_;
  std::uint64_t uuid_{};
  std::uint32_t reserveCnt_{};
  // A byte used as a flag: compare it with 0.
  std::uint8_t complete_{};  // not 0 once it was moved
};
DESCRIBE(PktInfoRelocateUser, accountID_, id_, pw_, uuid_, reserveCnt_, complete_)

struct PktInfoDetailUser : PktMsgType {
  // One PktInfoChar for each character. Most other parts are a single record instead that keeps
  // any list inside itself.
  std::vector<PktInfoChar> charInfo_;
  PktInfoCharSkill charSkls_;
  PktInfoUserSkill userSkls_;
  // Level, names and login counts are in here, while the amounts of goods are beside it in
  // goodsInfo_.
  PktInfoUser userInfo_;
  PktInfoGoodsAll goodsInfo_;
  PktInfoUserMark marks_;
  PktInfoLobbyTheme lobbyTheme_;
  PktInfoFacility facilityes_;
  PktInfoDispatch dispatches_;
  PktInfoRoomPackage roomPackage_;
  PktInfoCostume costumes_;
  PktInfoStageClear stageClears_;
  PktInfoStage stageInfo_;
  PktInfoTimeAtkStageRec timeRecord_;
  PktInfoStoreSale storeSales_;
  PktInfoMonthlyFee monFees_;
  PktInfoMonsterBook monsterBooks_;
  PktInfoCardBook cardBooks_;
  PktInfoCard cards_;
  PktInfoItem items_;
  PktInfoGem gems_;
  // The book is separate from weapons_, so a weapon that was sold can still be known there.
  PktInfoWeaponBook weaponBooks_;
  PktInfoWeapon weapons_;
  // Refers by uid to entries of weapons_, so read the two together.
  PktInfoWpnDepotSet wnpDepot_;
  PktInfoBadge badges_;
  PktInfoMail mails_;
  PktInfoMission mission_;
  PktInfoEvent events_;
  PktInfoEffect effs_;
  PktInfoAchieve achieves_;
  PktInfoUserArena arena_;
  PktInfoUserArenaTower arenaTower_;
  // Empty ids and a complete_ of 0 are the defaults when no move was set up.
  PktInfoRelocateUser relocate_;
  // The same type and name as in PktInfoLoginCommon; this one belongs to the account.
  PktInfoComTimeAndTID rgacha_;
};
DESCRIBE(PktInfoDetailUser, charInfo_, charSkls_, userSkls_, userInfo_, goodsInfo_, marks_, lobbyTheme_, facilityes_,
         dispatches_, roomPackage_, costumes_, stageClears_, stageInfo_, timeRecord_, storeSales_, monFees_,
         monsterBooks_, cardBooks_, cards_, items_, gems_, weaponBooks_, weapons_, wnpDepot_, badges_, mails_, mission_,
         events_, effs_, achieves_, arena_, arenaTower_, relocate_, rgacha_)

struct PktInfoUserDataChange : PktMsgType {
  // Three parts with no mark for which of them changed, so an empty part has to be taken as
  // nothing to apply.
  PktInfoProductPack products_;
  PktInfoAchieve achieves_;
  PktInfoMission mission_;
};
DESCRIBE(PktInfoUserDataChange, products_, achieves_, mission_)

struct PktInfoRefreahUserInfo : PktMsgType {
  // All ten amounts at once, so it overwrites the stored ones, where PktInfoGoods names single
  // kinds.
  PktInfoGoodsAll nowGoods_;
};
DESCRIBE(PktInfoRefreahUserInfo, nowGoods_)

struct PktInfoReconnectUserInfoReq : PktMsgType {
  // Version and account again, but no country, language or platform as in PktInfoAuthLogin.
  PktInfoVersion ver_;
  PktInfoStr accountID_;
  std::uint64_t uuid_{};
};
DESCRIBE(PktInfoReconnectUserInfoReq, ver_, accountID_, uuid_)

struct PktInfoReconnectUserInfoAck : PktMsgType {
  PktInfoGoodsAll nowGoods_;
  // Tells which account the amounts belong to; PktInfoRefreahUserInfo has the same amounts without
  // it.
  std::uint64_t uuid_{};
};
DESCRIBE(PktInfoReconnectUserInfoAck, nowGoods_, uuid_)

struct PktInfoAccountLinkInfo : PktMsgType {
  PktInfoStr linkID_;
  // A linkID_ is only meaningful together with this, since different kinds of account may use the
  // same id.
  eAccountType type_{};
  bool updateFlag_{};
};
DESCRIBE(PktInfoAccountLinkInfo, linkID_, type_, updateFlag_)

struct PktInfoAccountLinkList : PktMsgType {
  std::vector<PktInfoAccountLinkInfo> infos_;
};
DESCRIBE(PktInfoAccountLinkList, infos_)

struct PktInfoUserInfoFromLinkReq : PktMsgType {
  PktInfoStr linkID_;
  PktInfoStr password_;
  // The account on this device, as opposed to linkID_, which names the one to be found.
  PktInfoStr accountID_;
  eAccountType type_{};
};
DESCRIBE(PktInfoUserInfoFromLinkReq, linkID_, password_, accountID_, type_)

struct PktInfoUserInfoFromLinkAck : PktMsgType {
  // Only the account's id comes back; its data has to be fetched by another record.
  std::uint64_t uuid_{};
};
DESCRIBE(PktInfoUserInfoFromLinkAck, uuid_)

struct PktInfoPushNotiSetToken : PktMsgType {
  PktInfoStr token_;
};
DESCRIBE(PktInfoPushNotiSetToken, token_)

struct PktInfoLoginBonus : PktMsgType {
  // The missions are sent along with the bonus, in the same type as PktInfoDetailUser::mission_.
  PktInfoMission mission_;
  // Corresponds to PktInfoUser::lastLoginBonusTM_. Update it together with the counts below, so
  // that the account doesn't hold a new time with old counts.
  PktInfoTime lastLoginBonusTime_;
  std::uint32_t loginGroupID_{};
  std::uint16_t totalLoginCnt_{};
  std::uint16_t continueLoginCnt_{};
  std::uint8_t loginGroupCnt_{};
};
DESCRIBE(PktInfoLoginBonus, mission_, lastLoginBonusTime_, loginGroupID_, totalLoginCnt_, continueLoginCnt_,
         loginGroupCnt_)
