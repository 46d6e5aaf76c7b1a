#pragma once

// The calls from the client to the servers, a list for each protocol: CALL(id, name, its argument if it has one).
// clang-format off

#define GLOBAL_C2S(CALL) \
  CALL(30001, ReqPing) \
  CALL(30002, ReqLogOnCreditKey, Id16) \
  CALL(30003, ReqLogOut) \
  CALL(30004, ReqGetTotlaRelocateCntToNotComplete) \
  CALL(30005, ReqRelocateUserInfoSet, PktInfoRelocateUser) \
  CALL(30006, ReqRelocateUserComplate, PktInfoRelocateUser) \
  CALL(30007, ReqRefrashUserInfo) \
  CALL(30008, ReqReConnectUserInfo, PktInfoReconnectUserInfoReq) \
  CALL(30009, ReqAccountCode) \
  CALL(30010, ReqAccountSetPassword, PktInfoStr) \
  CALL(30011, ReqLinkAccountList) \
  CALL(30012, ReqAddLinkAccountAuth, PktInfoAccountLinkInfo) \
  CALL(30013, ReqGetUserInfoFromAccountLink, PktInfoUserInfoFromLinkReq) \
  CALL(30014, ReqPushNotifiTokenSet, PktInfoPushNotiSetToken) \
  CALL(30015, ReqReflashLoginBonus) \
  CALL(30016, ReqRewardTakeAchieve, PktInfoTIDList) \
  CALL(30017, ReqRewardDailyMission, PktInfoRwdDailyMissionReq) \
  CALL(30018, ReqRewardWeekMission, PktInfoComRwd) \
  CALL(30019, ReqRewardInfluMission, PktInfoComRwd) \
  CALL(30020, ReqUpdateGllaMission, PktInfoUpdateGllaMission) \
  CALL(30021, ReqRewardGllaMission, PktInfoRwdGllaMission) \
  CALL(30022, ReqRewardPassMission, PktInfoRwdPassMission) \
  CALL(30023, ReqRewardPass, PktInfoRwdPassReq) \
  CALL(30024, ReqEventRewardReset, std::uint32_t) \
  CALL(30025, ReqEventRewardTake, PktInfoEventRewardReq) \
  CALL(30026, ReqSetTutorialVal, std::uint32_t) \
  CALL(30027, ReqSetTutorialFlag, std::uint64_t) \
  CALL(30028, ReqAddCharacter, std::uint32_t) \
  CALL(30029, ReqChangeMainChar, std::uint64_t) \
  CALL(30030, ReqGradeUpChar, std::uint64_t) \
  CALL(30031, ReqSetMainCostumeChar, PktInfoCharSetMainCostume) \
  CALL(30032, ReqEquipWeaponChar, PktInfoCharEquipWeapon) \
  CALL(30033, ReqApplySkillInChar, PktInfoCharSlotSkill) \
  CALL(30034, ReqLvUpSkill, PktInfoSkillLvUpReq) \
  CALL(30035, ReqLvUpUserSkill, PktInfoUserSklLvUpReq) \
  CALL(30036, ReqResetUserSkill) \
  CALL(30037, ReqStageStart, PktInfoStageGameStartReq) \
  CALL(30038, ReqStageEnd, PktInfoStageGameResultReq) \
  CALL(30039, ReqStageEndFail, PktInfoStageGameEndFail) \
  CALL(30040, ReqBookNewConfirm, PktInfoBookNewConfirm) \
  CALL(30041, ReqTimeAtkRankingList, PktInfoTimeAtkRankingHeader) \
  CALL(30042, ReqTimeAtkRankerDetail, PktInfoTimeAtkRankerDetailReq) \
  CALL(30043, ReqArenaSeasonPlay) \
  CALL(30044, ReqSetArenaTeam, PktInfoUserArenaTeam) \
  CALL(30045, ReqArenaGameStart, PktInfoArenaGameStartReq) \
  CALL(30046, ReqArenaGameEnd, PktInfoArenaGameEndReq) \
  CALL(30047, ReqArenaEnemySearch) \
  CALL(30048, ReqArenaRankingList, std::uint64_t) \
  CALL(30049, ReqArenaRankerDetail, std::uint64_t) \
  CALL(30050, ReqSetArenaTowerTeam, PktInfoUserArenaTeam) \
  CALL(30051, ReqArenaTowerGameStart, PktInfoArenaTowerGameStartReq) \
  CALL(30052, ReqArenaTowerGameEnd, PktInfoArenaTowerGameEndReq)

#define PRODUCT_C2S(CALL) \
  CALL(31001, ReqAddItemSlot) \
  CALL(31002, ReqApplyPosCard, PktInfoCardApplyPos) \
  CALL(31003, ReqApplyOutPosCard, std::uint64_t) \
  CALL(31004, ReqSellCard, PktInfoCardSell) \
  CALL(31005, ReqSetLockCard, PktInfoCardLock) \
  CALL(31006, ReqChangeTypeCard, PktInfoCardTypeChangeReq) \
  CALL(31007, ReqLvUpCard, PktInfoProductComGrowReq) \
  CALL(31008, ReqSkillLvUpCard, PktInfoProductComGrowReq) \
  CALL(31009, ReqWakeCard, PktInfoProductComGrowReq) \
  CALL(31010, ReqEnchantCard, PktInfoProductComGrowReq) \
  CALL(31011, ReqFavorLvRewardCard, PktInfoBookOnStateReq) \
  CALL(31012, ReqSellItem, PktInfoItemSell) \
  CALL(31013, ReqUseItem, PktInfoUseItemReq) \
  CALL(31014, ReqSellGem, PktInfoGemSell) \
  CALL(31015, ReqSetLockGem, PktInfoGemLock) \
  CALL(31016, ReqResetOptGem, PktInfoGemResetOptReq) \
  CALL(31017, ReqResetOptSelectGem, PktInfoGemResetOptSelect) \
  CALL(31018, ReqLvUpGem, PktInfoProductComGrowReq) \
  CALL(31019, ReqWakeGem, PktInfoProductComGrowReq) \
  CALL(31020, ReqSellWeapon, PktInfoWeaponSell) \
  CALL(31021, ReqSetLockWeapon, PktInfoWeaponLock) \
  CALL(31022, ReqLvUpWeapon, PktInfoProductComGrowReq) \
  CALL(31023, ReqWakeWeapon, PktInfoProductComGrowReq) \
  CALL(31024, ReqEnchantWeapon, PktInfoProductComGrowReq) \
  CALL(31025, ReqSkillLvUpWeapon, PktInfoProductComGrowReq) \
  CALL(31026, ReqApplyGemInWeapon, PktInfoWeaponSlotGem) \
  CALL(31027, ReqAddSlotInWpnDepot, std::uint8_t) \
  CALL(31028, ReqApplySlotInWpnDepot, PktInfoWpnDepotApply) \
  CALL(31029, ReqApplyPosBadge, PktInfoBadgeApplyPos) \
  CALL(31030, ReqApplyOutPosBadge, PktInfoBadgeComReq) \
  CALL(31031, ReqSellBadge, PktInfoBadgeSell) \
  CALL(31032, ReqSetLockBadge, PktInfoBadgeLock) \
  CALL(31033, ReqUpgradeBadge, PktInfoBadgeComReq) \
  CALL(31034, ReqResetUpgradeBadge, PktInfoBadgeComReq)

#define LOBBY_C2S(CALL) \
  CALL(20201, ReqMoveToLogin) \
  CALL(20202, ReqMoveToBattle) \
  CALL(20203, ReqUserMarkList) \
  CALL(20204, ReqUserSetMark, std::uint32_t) \
  CALL(20205, ReqUserLobbyThemeList) \
  CALL(20206, ReqUserSetLobbyTheme, std::uint32_t) \
  CALL(20207, ReqUserSetMainCardFormation, std::uint32_t) \
  CALL(20208, ReqUserSetName, PktInfoStr) \
  CALL(20209, ReqUserSetCommentMsg, PktInfoStr) \
  CALL(20210, ReqUserSetCountryAndLangCode, PktInfoCountryLangCode) \
  CALL(20211, ReqFacilityUpgrade, std::uint32_t) \
  CALL(20212, ReqFacilityOperation, PktInfoFacilityOperationReq) \
  CALL(20213, ReqFacilityOperationConfirm, PktInfoFacilityOperConfirmReq) \
  CALL(20214, ReqDispatchOpen, PktInfoTIDList) \
  CALL(20215, ReqDispatchChange, PktInfoTIDList) \
  CALL(20216, ReqDispatchOperation, PktInfoDispatchOperReq) \
  CALL(20217, ReqDispatchOperationConfirm, PktInfoDispatchOperConfirmReq) \
  CALL(20218, ReqSetMainRoomTheme, std::uint8_t) \
  CALL(20219, ReqRoomPurchase, std::uint32_t) \
  CALL(20220, ReqRoomThemeSlotDetailInfo, std::uint8_t) \
  CALL(20221, ReqRoomThemeSlotSave, PktInfoRoomThemeSlotDetail) \
  CALL(20222, ReqStorePurchase, PktInfoStorePurchaseReq) \
  CALL(20223, ReqStorePurchaseInApp, PktInfoStorePurchaseInAppReq) \
  CALL(20224, ReqSteamPurchase, PktInfoSteamPurchaseReq) \
  CALL(20225, ReqUserRotationGachaOpen, PktInfoTIDList) \
  CALL(20226, ReqMailList, PktInfoMailListReq) \
  CALL(20227, ReqMailTakeProductList, PktInfoMailProductTakeReq) \
  CALL(20228, ReqCommunityInfoGet) \
  CALL(20229, ReqCommunityUserArenaInfoGet, PktInfoCommuUserArenaInfoReq) \
  CALL(20230, ReqCommunityUserUseCallCnt, PktInfoCommuUseCallCntReq) \
  CALL(20231, ReqFriendSuggestList, PktInfoCommuSuggestReq) \
  CALL(20232, ReqFriendAsk, PktInfoCommuAskReq) \
  CALL(20233, ReqFriendAskDel, PktInfoCommuAskDel) \
  CALL(20234, ReqFriendAnswer, PktInfoCommuAnswer) \
  CALL(20235, ReqFriendKick, PktInfoCommuKick) \
  CALL(20236, ReqFriendPointGive) \
  CALL(20237, ReqFriendPointTake, PktInfoFriendPointTakeReq) \
  CALL(20238, ReqFriendRoomVisitFlag, PktInfoFriendRoomFlag) \
  CALL(20239, ReqFriendRoomInfoGet, PktInfoCommuRoomInfoGet) \
  CALL(20240, ReqInfluenceChoice, PktInfoInfluenceChoice) \
  CALL(20241, ReqGetInfluenceInfo) \
  CALL(20242, ReqGetInfluenceRankInfo, PktInfoInfluRankListReq) \
  CALL(20243, ReqInfluenceTgtRwd, PktInfoRwdInfluenceTgtReq)

#define LOGIN_C2S(CALL) \
  CALL(20101, ReqAccountAuthLogin, PktInfoAuthLogin) \
  CALL(20102, ReqMoveToLobby)

#define BATTLE_C2S(CALL) \
  CALL(20301, ReqMoveToLobby)
