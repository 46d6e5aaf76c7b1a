/*
 * Holds the requests as macro lists that are expanded several times: into id constants, into empty
 * virtual operations on the base facades and into overrides that send. ReqPing becomes a method
 * without parameters, while ReqLogOnCreditKey takes a const Id16&. The expansion puts const before
 * and & after what is listed, so a request has one argument at most, and several values need a
 * record. The way to travel must be a name that PacketBase declares, as it is looked up inside the
 * facade classes. The ids must match those the server knows.
 */
#pragma once

// The calls from the client to the servers, a list for each protocol: CALL(id, name, how it travels, its argument if it
// has one). The ways to travel are those of PacketBase.
// clang-format off

#define GLOBAL_C2S(CALL) \
  CALL(30001, ReqPing, Reliable) \
  CALL(30002, ReqLogOnCreditKey, Secure, Id16) \
  CALL(30003, ReqLogOut, Reliable) \
  CALL(30004, ReqGetTotlaRelocateCntToNotComplete, Reliable) \
  CALL(30005, ReqRelocateUserInfoSet, Secure, PktInfoRelocateUser) \
  CALL(30006, ReqRelocateUserComplate, Secure, PktInfoRelocateUser) \
  CALL(30007, ReqRefrashUserInfo, Reliable) \
  CALL(30008, ReqReConnectUserInfo, Secure, PktInfoReconnectUserInfoReq) \
  CALL(30009, ReqAccountCode, Reliable) \
  CALL(30010, ReqAccountSetPassword, Secure, PktInfoStr) \
  CALL(30011, ReqLinkAccountList, Reliable) \
  CALL(30012, ReqAddLinkAccountAuth, Secure, PktInfoAccountLinkInfo) \
  CALL(30013, ReqGetUserInfoFromAccountLink, Secure, PktInfoUserInfoFromLinkReq) \
  CALL(30014, ReqPushNotifiTokenSet, Secure, PktInfoPushNotiSetToken) \
  CALL(30015, ReqReflashLoginBonus, Reliable) \
  CALL(30016, ReqRewardTakeAchieve, Reliable, PktInfoTIDList) \
  CALL(30017, ReqRewardDailyMission, Reliable, PktInfoRwdDailyMissionReq) \
  CALL(30018, ReqRewardWeekMission, Reliable, PktInfoComRwd) \
  CALL(30019, ReqRewardInfluMission, Reliable, PktInfoComRwd) \
  CALL(30020, ReqUpdateGllaMission, Reliable, PktInfoUpdateGllaMission) \
  CALL(30021, ReqRewardGllaMission, Reliable, PktInfoRwdGllaMission) \
  CALL(30022, ReqRewardPassMission, Reliable, PktInfoRwdPassMission) \
  CALL(30023, ReqRewardPass, Reliable, PktInfoRwdPassReq) \
  CALL(30024, ReqEventRewardReset, Reliable, std::uint32_t) \
  CALL(30025, ReqEventRewardTake, Reliable, PktInfoEventRewardReq) \
  CALL(30026, ReqSetTutorialVal, Reliable, std::uint32_t) \
  CALL(30027, ReqSetTutorialFlag, Reliable, std::uint64_t) \
  CALL(30028, ReqAddCharacter, Reliable, std::uint32_t) \
  CALL(30029, ReqChangeMainChar, Reliable, std::uint64_t) \
  CALL(30030, ReqGradeUpChar, Reliable, std::uint64_t) \
  CALL(30031, ReqSetMainCostumeChar, Reliable, PktInfoCharSetMainCostume) \
  CALL(30032, ReqEquipWeaponChar, Reliable, PktInfoCharEquipWeapon) \
  CALL(30033, ReqApplySkillInChar, Reliable, PktInfoCharSlotSkill) \
  CALL(30034, ReqLvUpSkill, Reliable, PktInfoSkillLvUpReq) \
  CALL(30035, ReqLvUpUserSkill, Reliable, PktInfoUserSklLvUpReq) \
  CALL(30036, ReqResetUserSkill, Reliable) \
  CALL(30037, ReqStageStart, Reliable, PktInfoStageGameStartReq) \
  CALL(30038, ReqStageEnd, Secure, PktInfoStageGameResultReq) \
  CALL(30039, ReqStageEndFail, Reliable, PktInfoStageGameEndFail) \
  CALL(30040, ReqBookNewConfirm, Reliable, PktInfoBookNewConfirm) \
  CALL(30041, ReqTimeAtkRankingList, Reliable, PktInfoTimeAtkRankingHeader) \
  CALL(30042, ReqTimeAtkRankerDetail, Reliable, PktInfoTimeAtkRankerDetailReq) \
  CALL(30043, ReqArenaSeasonPlay, Reliable) \
  CALL(30044, ReqSetArenaTeam, Reliable, PktInfoUserArenaTeam) \
  CALL(30045, ReqArenaGameStart, Reliable, PktInfoArenaGameStartReq) \
  CALL(30046, ReqArenaGameEnd, Reliable, PktInfoArenaGameEndReq) \
  CALL(30047, ReqArenaEnemySearch, Reliable) \
  CALL(30048, ReqArenaRankingList, Reliable, std::uint64_t) \
  CALL(30049, ReqArenaRankerDetail, Reliable, std::uint64_t) \
  CALL(30050, ReqSetArenaTowerTeam, Reliable, PktInfoUserArenaTeam) \
  CALL(30051, ReqArenaTowerGameStart, Reliable, PktInfoArenaTowerGameStartReq) \
  CALL(30052, ReqArenaTowerGameEnd, Reliable, PktInfoArenaTowerGameEndReq)

// Each of these travels Reliable. Ten growth requests, from ReqLvUpCard to ReqSkillLvUpWeapon,
// share PktInfoProductComGrowReq, so only the id says what is to grow and how; calling the wrong
// one still compiles, and a change to the record touches all ten. ReqApplyOutPosBadge,
// ReqUpgradeBadge and ReqResetUpgradeBadge share PktInfoBadgeComReq in the same way.
// ReqApplyOutPosCard takes a bare std::uint64_t, to which other integers convert, so the compiler
// gives little help there either. The ids end at 31034 and PRODUCT_S2C starts at 31051, which
// leaves 16 numbers between them.
#define PRODUCT_C2S(CALL) \
  CALL(31001, ReqAddItemSlot, Reliable) \
  CALL(31002, ReqApplyPosCard, Reliable, PktInfoCardApplyPos) \
  CALL(31003, ReqApplyOutPosCard, Reliable, std::uint64_t) \
  CALL(31004, ReqSellCard, Reliable, PktInfoCardSell) \
  CALL(31005, ReqSetLockCard, Reliable, PktInfoCardLock) \
  CALL(31006, ReqChangeTypeCard, Reliable, PktInfoCardTypeChangeReq) \
  CALL(31007, ReqLvUpCard, Reliable, PktInfoProductComGrowReq) \
  CALL(31008, ReqSkillLvUpCard, Reliable, PktInfoProductComGrowReq) \
  CALL(31009, ReqWakeCard, Reliable, PktInfoProductComGrowReq) \
  CALL(31010, ReqEnchantCard, Reliable, PktInfoProductComGrowReq) \
  CALL(31011, ReqFavorLvRewardCard, Reliable, PktInfoBookOnStateReq) \
  CALL(31012, ReqSellItem, Reliable, PktInfoItemSell) \
  CALL(31013, ReqUseItem, Reliable, PktInfoUseItemReq) \
  CALL(31014, ReqSellGem, Reliable, PktInfoGemSell) \
  CALL(31015, ReqSetLockGem, Reliable, PktInfoGemLock) \
  CALL(31016, ReqResetOptGem, Reliable, PktInfoGemResetOptReq) \
  CALL(31017, ReqResetOptSelectGem, Reliable, PktInfoGemResetOptSelect) \
  CALL(31018, ReqLvUpGem, Reliable, PktInfoProductComGrowReq) \
  CALL(31019, ReqWakeGem, Reliable, PktInfoProductComGrowReq) \
  CALL(31020, ReqSellWeapon, Reliable, PktInfoWeaponSell) \
  CALL(31021, ReqSetLockWeapon, Reliable, PktInfoWeaponLock) \
  CALL(31022, ReqLvUpWeapon, Reliable, PktInfoProductComGrowReq) \
  CALL(31023, ReqWakeWeapon, Reliable, PktInfoProductComGrowReq) \
  CALL(31024, ReqEnchantWeapon, Reliable, PktInfoProductComGrowReq) \
  CALL(31025, ReqSkillLvUpWeapon, Reliable, PktInfoProductComGrowReq) \
  CALL(31026, ReqApplyGemInWeapon, Reliable, PktInfoWeaponSlotGem) \
  CALL(31027, ReqAddSlotInWpnDepot, Reliable, std::uint8_t) \
  CALL(31028, ReqApplySlotInWpnDepot, Reliable, PktInfoWpnDepotApply) \
  CALL(31029, ReqApplyPosBadge, Reliable, PktInfoBadgeApplyPos) \
  CALL(31030, ReqApplyOutPosBadge, Reliable, PktInfoBadgeComReq) \
  CALL(31031, ReqSellBadge, Reliable, PktInfoBadgeSell) \
  CALL(31032, ReqSetLockBadge, Reliable, PktInfoBadgeLock) \
  CALL(31033, ReqUpgradeBadge, Reliable, PktInfoBadgeComReq) \
  CALL(31034, ReqResetUpgradeBadge, Reliable, PktInfoBadgeComReq)

// All but three calls travel Reliable: ReqRoomThemeSlotSave goes Zip, ReqSteamPurchase Secure and
// ReqStorePurchaseInApp SecureZip, which joins strong encryption with compression.
// ReqDispatchOpen, ReqDispatchChange and ReqUserRotationGachaOpen take the same PktInfoTIDList, so
// the compiler can't notice if one is called for another. Sending ReqMoveToLogin or
// ReqMoveToBattle doesn't change the connection by itself; PacketGlobal does that when
// NotiMoveUserInSvrToSvr arrives, so requests sent in between still go to the lobby server. The
// ids end at 20243 and LOBBY_S2C starts at 20251, which leaves 7 numbers between them.
#define LOBBY_C2S(CALL) \
  CALL(20201, ReqMoveToLogin, Reliable) \
  CALL(20202, ReqMoveToBattle, Reliable) \
  CALL(20203, ReqUserMarkList, Reliable) \
  CALL(20204, ReqUserSetMark, Reliable, std::uint32_t) \
  CALL(20205, ReqUserLobbyThemeList, Reliable) \
  CALL(20206, ReqUserSetLobbyTheme, Reliable, std::uint32_t) \
  CALL(20207, ReqUserSetMainCardFormation, Reliable, std::uint32_t) \
  CALL(20208, ReqUserSetName, Reliable, PktInfoStr) \
  CALL(20209, ReqUserSetCommentMsg, Reliable, PktInfoStr) \
  CALL(20210, ReqUserSetCountryAndLangCode, Reliable, PktInfoCountryLangCode) \
  CALL(20211, ReqFacilityUpgrade, Reliable, std::uint32_t) \
  CALL(20212, ReqFacilityOperation, Reliable, PktInfoFacilityOperationReq) \
  CALL(20213, ReqFacilityOperationConfirm, Reliable, PktInfoFacilityOperConfirmReq) \
  CALL(20214, ReqDispatchOpen, Reliable, PktInfoTIDList) \
  CALL(20215, ReqDispatchChange, Reliable, PktInfoTIDList) \
  CALL(20216, ReqDispatchOperation, Reliable, PktInfoDispatchOperReq) \
  CALL(20217, ReqDispatchOperationConfirm, Reliable, PktInfoDispatchOperConfirmReq) \
  CALL(20218, ReqSetMainRoomTheme, Reliable, std::uint8_t) \
  CALL(20219, ReqRoomPurchase, Reliable, std::uint32_t) \
  CALL(20220, ReqRoomThemeSlotDetailInfo, Reliable, std::uint8_t) \
  CALL(20221, ReqRoomThemeSlotSave, Zip, PktInfoRoomThemeSlotDetail) \
  CALL(20222, ReqStorePurchase, Reliable, PktInfoStorePurchaseReq) \
  CALL(20223, ReqStorePurchaseInApp, SecureZip, PktInfoStorePurchaseInAppReq) \
  CALL(20224, ReqSteamPurchase, Secure, PktInfoSteamPurchaseReq) \
  CALL(20225, ReqUserRotationGachaOpen, Reliable, PktInfoTIDList) \
  CALL(20226, ReqMailList, Reliable, PktInfoMailListReq) \
  CALL(20227, ReqMailTakeProductList, Reliable, PktInfoMailProductTakeReq) \
  CALL(20228, ReqCommunityInfoGet, Reliable) \
  CALL(20229, ReqCommunityUserArenaInfoGet, Reliable, PktInfoCommuUserArenaInfoReq) \
  CALL(20230, ReqCommunityUserUseCallCnt, Reliable, PktInfoCommuUseCallCntReq) \
  CALL(20231, ReqFriendSuggestList, Reliable, PktInfoCommuSuggestReq) \
  CALL(20232, ReqFriendAsk, Reliable, PktInfoCommuAskReq) \
  CALL(20233, ReqFriendAskDel, Reliable, PktInfoCommuAskDel) \
  CALL(20234, ReqFriendAnswer, Reliable, PktInfoCommuAnswer) \
  CALL(20235, ReqFriendKick, Reliable, PktInfoCommuKick) \
  CALL(20236, ReqFriendPointGive, Reliable) \
  CALL(20237, ReqFriendPointTake, Reliable, PktInfoFriendPointTakeReq) \
  CALL(20238, ReqFriendRoomVisitFlag, Reliable, PktInfoFriendRoomFlag) \
  CALL(20239, ReqFriendRoomInfoGet, Reliable, PktInfoCommuRoomInfoGet) \
  CALL(20240, ReqInfluenceChoice, Reliable, PktInfoInfluenceChoice) \
  CALL(20241, ReqGetInfluenceInfo, Reliable) \
  CALL(20242, ReqGetInfluenceRankInfo, Reliable, PktInfoInfluRankListReq) \
  CALL(20243, ReqInfluenceTgtRwd, Reliable, PktInfoRwdInfluenceTgtReq)

// ReqAccountAuthLogin carries a record and goes Secure, while ReqMoveToLobby carries nothing.
// BATTLE_C2S has a ReqMoveToLobby too, 20301 against 20102 here. The names don't clash, because
// each list expands into its own namespace and its own facade class, but they are separate calls,
// each sent to the server of the connection its facade was attached to. The operations return
// nothing, so a sender learns the outcome only from what arrives later.
#define LOGIN_C2S(CALL) \
  CALL(20101, ReqAccountAuthLogin, Secure, PktInfoAuthLogin) \
  CALL(20102, ReqMoveToLobby, Reliable)

// The macros drop the comma and the parameter when no argument is listed, so this becomes
// ReqMoveToLobby() in the base facade and, in the live one, a send with just the host and
// Reliable. The version in PacketBattleBase does nothing, so a request made on it before a live
// facade takes its place is lost, not queued.
#define BATTLE_C2S(CALL) \
  CALL(20301, ReqMoveToLobby, Reliable)
