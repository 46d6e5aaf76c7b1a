/*
 * Holds the replies and notices as macro lists, the one source for the id constants, the handler
 * members of the stubs and the cases that dispatch a message. Adding a line to a list thus adds
 * all three at once. The id must fit 16 bits and differ from the others in its list. The arguments
 * stand in the order in which they are read from the message, so changing their types or order
 * changes what the client expects from the server. A call may have no arguments or several.
 */
#pragma once

// The calls from the servers to the client, a list for each protocol: CALL(id, name, its arguments).
// clang-format off

// Moving from server to server, which the protocol's facade handles itself.
#define GLOBAL_S2C_MOVES(CALL) \
  CALL(30206, NotiMoveUserInSvrToSvr, std::uint64_t, Id16, PktInfoSimpleSvr) \
  CALL(30232, AckLogOnCreditKey, std::uint64_t) \
  CALL(30233, AckLogOut)

// Taken in the lobby alone.
#define GLOBAL_S2C_REWARDS(CALL) \
  CALL(30245, AckReflashLoginBonus, PktInfoLoginBonus) \
  CALL(30246, AckRewardTakeAchieve, PktInfoAchieveReward) \
  CALL(30247, AckRewardDailyMission, PktInfoRwdDailyMissionAck) \
  CALL(30248, AckRewardWeekMission, std::uint32_t) \
  CALL(30249, AckRewardInfluMission, PktInfoRwdInfluMissionAck) \
  CALL(30250, AckUpdateGllaMission, PktInfoUpdateGllaMission) \
  CALL(30251, AckRewardGllaMission, PktInfoMission::Guerrilla) \
  CALL(30252, AckRewardPassMission, PktInfoMission::Pass) \
  CALL(30253, AckRewardPass, PktInfoRwdPassAck) \
  CALL(30254, AckEventRewardReset, PktInfoEventRewardReset) \
  CALL(30255, AckEventRewardTake, PktInfoEventRewardTake)

// Taken on every connection.
#define GLOBAL_S2C_ACCOUNT(CALL) \
  CALL(30201, NotiSvrReloadTableInfo, PktInfoUserReflash) \
  CALL(30202, NotiCloseServTime, std::uint32_t) \
  CALL(30203, NotiCommonErr, std::uint64_t) \
  CALL(30204, NotiEmbargoWordErr, PktInfoStr) \
  CALL(30205, NotiCheckVersionErr, PktInfoVersion) \
  CALL(30207, NotiUpdateTicket, PktInfoUpdateTicketUserNoti) \
  CALL(30208, NotiPurchaseToRWDTypePass, PktInfoPurchaseRWDTypePass) \
  CALL(30209, NotiUserMarkTake, PktInfoUserMarkTake) \
  CALL(30210, NotiAddMail, PktInfoMail) \
  CALL(30211, NotiUpdateAchieve, PktInfoAchieve) \
  CALL(30212, NotiSetSvrRotationGacha, PktInfoComTimeAndTID) \
  CALL(30213, NotiUpdateDailyMission, PktInfoMission::Daily) \
  CALL(30214, NotiResetWeekMission, PktInfoMission::Weekly) \
  CALL(30215, NotiUpdateWeekMission, PktInfoMission::Weekly) \
  CALL(30216, NotiUpdateInfluMission, PktInfoMission::Influ) \
  CALL(30217, NotiUserInfluMissionChange, PktInfoInfluChangeList::Piece) \
  CALL(30218, NotiUpdateGllaMission, PktInfoMission::Guerrilla) \
  CALL(30219, NotiUpdatePassMission, PktInfoMission::Pass) \
  CALL(30220, NotiUserPassChange, PktInfoPassChangeList::Piece) \
  CALL(30221, NotiUserEventChange, PktInfoEventChangeList::Piece) \
  CALL(30222, NotiUpdateArenaTime, PktInfoArenaSeasonTime) \
  CALL(30223, NotiCommunityUserArenaOn, std::uint64_t) \
  CALL(30224, NotiCommunityUserCallCnt, PktInfoCommuCallCntNoti) \
  CALL(30225, NotiCommunitySetArenaTowerID, PktInfoCommuArenaTowerIDNoti) \
  CALL(30226, NotiFriendFromAdd, PktInfoFriend) \
  CALL(30227, NotiFriendFromDel, PktInfoUIDList) \
  CALL(30228, NotiFriendAnswer, PktInfoCommuAnswerNoti) \
  CALL(30229, NotiFriendKick, PktInfoCommuKickNoti) \
  CALL(30230, NotiFriendFlagUpdate, PktInfoFriendFlagUpdateNoti) \
  CALL(30231, AckPing, PktInfoTime) \
  CALL(30234, AckGetTotlaRelocateCntToNotComplete, std::uint32_t) \
  CALL(30235, AckRelocateUserInfoSet, PktInfoRelocateUser) \
  CALL(30236, AckRelocateUserComplate, PktInfoRelocateUser) \
  CALL(30237, AckRefrashUserInfo, PktInfoRefreahUserInfo) \
  CALL(30238, AckReConnectUserInfo, PktInfoReconnectUserInfoAck) \
  CALL(30239, AckAccountCode, PktInfoStr, PktInfoStr) \
  CALL(30240, AckAccountSetPassword) \
  CALL(30241, AckLinkAccountList, PktInfoAccountLinkList) \
  CALL(30242, AckAddLinkAccountAuth, PktInfoAccountLinkInfo) \
  CALL(30243, AckGetUserInfoFromAccountLink, PktInfoUserInfoFromLinkAck) \
  CALL(30244, AckPushNotifiTokenSet, PktInfoPushNotiSetToken) \
  CALL(30256, AckSetTutorialVal, std::uint32_t) \
  CALL(30257, AckSetTutorialFlag, std::uint64_t) \
  CALL(30258, AckAddCharacter, PktInfoAddChar) \
  CALL(30259, AckChangeMainChar, std::uint64_t) \
  CALL(30260, AckGradeUpChar, PktInfoCharGradeUp) \
  CALL(30261, AckSetMainCostumeChar, PktInfoCharSetMainCostume) \
  CALL(30262, AckEquipWeaponChar, PktInfoCharEquipWeapon) \
  CALL(30263, AckApplySkillInChar, PktInfoCharSlotSkill) \
  CALL(30264, AckLvUpSkill, PktInfoSkillLvUp) \
  CALL(30265, AckLvUpUserSkill, PktInfoUserSklLvUpAck) \
  CALL(30266, AckResetUserSkill, PktInfoUserSklReset) \
  CALL(30267, AckStageStart, PktInfoStageGameStartAck) \
  CALL(30268, AckStageEnd, PktInfoStageGameResultAck, PktInfoProductPack) \
  CALL(30269, AckStageEndFail) \
  CALL(30270, AckBookNewConfirm, PktInfoBookNewConfirm) \
  CALL(30271, AckTimeAtkRankingList, PktInfoTimeAtkRankStageList) \
  CALL(30272, AckTimeAtkRankerDetail, PktInfoTimeAtkRankerDetailAck) \
  CALL(30273, AckArenaSeasonPlay, PktInfoUserArenaRec) \
  CALL(30274, AckSetArenaTeam, PktInfoUserArenaTeam) \
  CALL(30275, AckArenaGameStart, PktInfoArenaGameStartAck) \
  CALL(30276, AckArenaGameEnd, PktInfoArenaGameEndAck) \
  CALL(30277, AckArenaEnemySearch, PktInfoArenaSearchEnemyAck) \
  CALL(30278, AckArenaRankingList, PktInfoArenaRankList) \
  CALL(30279, AckArenaRankerDetail, PktInfoArenaDetail) \
  CALL(30280, AckSetArenaTowerTeam, PktInfoUserArenaTeam) \
  CALL(30281, AckArenaTowerGameStart, PktInfoArenaTowerGameStartAck) \
  CALL(30282, AckArenaTowerGameEnd, PktInfoArenaTowerGameEndAck)

// Joins the three groups into one protocol, whose ids run from 30201 to 30282 without a gap,
// though not in this order: the moves take 30206, 30232 and 30233, the rewards 30245 to 30255, and
// the account group the rest. A call belongs to one group only, since a second copy would declare
// its handler twice. From 30231 on, the replies follow the order of GLOBAL_C2S at a distance of
// 230: ReqStageStart is 30037 and AckStageStart 30267. The ids below 30231 are notices, with no
// request of the same name.
#define GLOBAL_S2C(CALL) GLOBAL_S2C_MOVES(CALL) GLOBAL_S2C_REWARDS(CALL) GLOBAL_S2C_ACCOUNT(CALL)

// These replies run from 31051 to 31087, but their distance to PRODUCT_C2S isn't constant.
// AckSellItem, 31062, is 50 above ReqSellItem, while AckSellGem, 31067, is 53 above ReqSellGem,
// because ReqUseItem alone faces four replies, each with its own record. The weapon replies also
// stand in another order than their requests: AckSkillLvUpWeapon comes before AckWakeWeapon, but
// ReqSkillLvUpWeapon after ReqEnchantWeapon. So match a reply to its request by name, not by
// arithmetic. Card, gem and weapon growth each use one record for several calls, which the id
// alone tells apart.
#define PRODUCT_S2C(CALL) \
  CALL(31051, AckAddItemSlot, PktInfoAddSlot) \
  CALL(31052, AckApplyPosCard, PktInfoCardApplyPos) \
  CALL(31053, AckApplyOutPosCard, PktInfoCardApplyOutPos) \
  CALL(31054, AckSellCard, PktInfoCardSell) \
  CALL(31055, AckSetLockCard, PktInfoCardLock) \
  CALL(31056, AckChangeTypeCard, PktInfoCardTypeChangeAck) \
  CALL(31057, AckLvUpCard, PktInfoCardGrow) \
  CALL(31058, AckSkillLvUpCard, PktInfoCardGrow) \
  CALL(31059, AckWakeCard, PktInfoCardGrow) \
  CALL(31060, AckEnchantCard, PktInfoCardGrow) \
  CALL(31061, AckFavorLvRewardCard, PktInfoBookStateReward) \
  CALL(31062, AckSellItem, PktInfoItemSell) \
  CALL(31063, AckUseItemGoods, PktInfoUseItemGoodsAck) \
  CALL(31064, AckUseItemProduct, PktInfoUseItemProductAck) \
  CALL(31065, AckUseItemCode, PktInfoUseItemCodeAck) \
  CALL(31066, AckUseItemStageSpecial, PktInfoUseItemStageSpecialAck) \
  CALL(31067, AckSellGem, PktInfoGemSell) \
  CALL(31068, AckSetLockGem, PktInfoGemLock) \
  CALL(31069, AckResetOptGem, PktInfoGemResetOptAck) \
  CALL(31070, AckResetOptSelectGem, PktInfoGemResetOptSelect) \
  CALL(31071, AckLvUpGem, PktInfoGemGrow) \
  CALL(31072, AckWakeGem, PktInfoGemGrow) \
  CALL(31073, AckSellWeapon, PktInfoWeaponSell) \
  CALL(31074, AckSetLockWeapon, PktInfoWeaponLock) \
  CALL(31075, AckLvUpWeapon, PktInfoWeaponGrow) \
  CALL(31076, AckSkillLvUpWeapon, PktInfoWeaponGrow) \
  CALL(31077, AckWakeWeapon, PktInfoWeaponGrow) \
  CALL(31078, AckEnchantWeapon, PktInfoWeaponGrow) \
  CALL(31079, AckApplyGemInWeapon, PktInfoWeaponSlotGem) \
  CALL(31080, AckAddSlotInWpnDepot, PktInfoWpnDepotSlotAdd) \
  CALL(31081, AckApplySlotInWpnDepot, PktInfoWpnDepotApply) \
  CALL(31082, AckApplyPosBadge, PktInfoBadgeApplyPos) \
  CALL(31083, AckApplyOutPosBadge, PktInfoBadgeApplyOutPos) \
  CALL(31084, AckSellBadge, PktInfoBadgeSell) \
  CALL(31085, AckSetLockBadge, PktInfoBadgeLock) \
  CALL(31086, AckUpgradeBadge, PktInfoBadgeUpgrade) \
  CALL(31087, AckResetUpgradeBadge, PktInfoBadgeUpgrade)

// The distance to LOBBY_C2S drops from 48 to 47 after AckStorePurchaseInApp, 20271 against 20223,
// because ReqSteamPurchase has no reply of the same name. ReqMoveToLogin and ReqMoveToBattle have
// none either; a move is announced by NotiMoveUserInSvrToSvr of the global protocol, whose handler
// connects to the new server. AckRoomThemeSlotSave and AckFriendAskDel carry nothing, so what was
// saved or deleted must be known from the request. A line comment inside the list would swallow
// the calls after it, as the backslashes join the lines first.
#define LOBBY_S2C(CALL) \
  CALL(20251, AckUserMarkList, PktInfoTIDList) \
  CALL(20252, AckUserSetMark, std::uint32_t) \
  CALL(20253, AckUserLobbyThemeList, PktInfoTIDList) \
  CALL(20254, AckUserSetLobbyTheme, std::uint32_t) \
  CALL(20255, AckUserSetMainCardFormation, std::uint32_t) \
  CALL(20256, AckUserSetName, PktInfoStr) \
  CALL(20257, AckUserSetCommentMsg, PktInfoStr) \
  CALL(20258, AckUserSetCountryAndLangCode, PktInfoCountryLangCode) \
  CALL(20259, AckFacilityUpgrade, PktInfoFacilityUpgrade) \
  CALL(20260, AckFacilityOperation, PktInfoFacilityOperationAck) \
  CALL(20261, AckFacilityOperationConfirm, PktInfoFacilityOperConfirmAck) \
  CALL(20262, AckDispatchOpen, PktInfoDispatchOpen) \
  CALL(20263, AckDispatchChange, PktInfoDispatchChange) \
  CALL(20264, AckDispatchOperation, PktInfoDispatchOperAck) \
  CALL(20265, AckDispatchOperationConfirm, PktInfoDispatchOperConfirmAck) \
  CALL(20266, AckSetMainRoomTheme, std::uint8_t) \
  CALL(20267, AckRoomPurchase, PktInfoRoomStorePurchase) \
  CALL(20268, AckRoomThemeSlotDetailInfo, PktInfoRoomThemeSlotDetail) \
  CALL(20269, AckRoomThemeSlotSave) \
  CALL(20270, AckStorePurchase, PktInfoStorePurchase) \
  CALL(20271, AckStorePurchaseInApp, PktInfoStorePurchase) \
  CALL(20272, AckUserRotationGachaOpen, PktInfoUserRGachaOpenAck) \
  CALL(20273, AckMailList, PktInfoMail) \
  CALL(20274, AckMailTakeProductList, PktInfoMailProductTake) \
  CALL(20275, AckCommunityInfoGet, PktInfoCommunity) \
  CALL(20276, AckCommunityUserArenaInfoGet, PktInfoCommuUserArenaInfoAck) \
  CALL(20277, AckCommunityUserUseCallCnt, PktInfoCommuUseCallCntAck) \
  CALL(20278, AckFriendSuggestList, PktInfoCommuSuggestAck) \
  CALL(20279, AckFriendAsk, PktInfoFriendAsk) \
  CALL(20280, AckFriendAskDel) \
  CALL(20281, AckFriendAnswer, PktInfoCommuAnswer) \
  CALL(20282, AckFriendKick, PktInfoCommuKick) \
  CALL(20283, AckFriendPointGive, PktInfoFriendPointGive) \
  CALL(20284, AckFriendPointTake, PktInfoFriendPointTakeAck) \
  CALL(20285, AckFriendRoomVisitFlag, PktInfoFriendRoomFlag) \
  CALL(20286, AckFriendRoomInfoGet, PktInfoRoomThemeSlotDetail) \
  CALL(20287, AckInfluenceChoice, PktInfoInfluenceChoice) \
  CALL(20288, AckGetInfluenceInfo, PktInfoInfluence) \
  CALL(20289, AckGetInfluenceRankInfo, PktInfoRankInfluence) \
  CALL(20290, AckInfluenceTgtRwd, PktInfoRwdInfluenceTgtAck)

// AckLoginAndUserInfo has two records, read one after the other: if PktInfoDetailUser is broken,
// the handler isn't called for an intact PktInfoLoginCommon either. NotiFirstLogin and
// NotiUserLoginChangeData share a record type, so only the id tells them apart.
// AckErrLoginUserBlock has a handler as soon as the live login facade is attached, which passes
// the time to the platform; binding another replaces it, because a call holds a single handler.
// The other three are logged as unhandled when they come before anything is bound.
#define LOGIN_S2C(CALL) \
  CALL(20151, NotiFirstLogin, PktInfoUserDataChange) \
  CALL(20152, NotiUserLoginChangeData, PktInfoUserDataChange) \
  CALL(20153, AckErrLoginUserBlock, PktInfoTime) \
  CALL(20154, AckLoginAndUserInfo, PktInfoLoginCommon, PktInfoDetailUser)

// With no arguments, the handler made for AckTemp takes just the sender and the context, and the
// call can't be broken once its id is read. The battle facade binds nothing itself, so unless a
// handler is set through Recv(), its arrival is logged as unhandled. The id lies 50 above the
// first request of BATTLE_C2S, 20351 against 20301.
#define BATTLE_S2C(CALL) \
  CALL(20351, AckTemp)
