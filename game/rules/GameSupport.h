#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/DateTime.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/data/SharedEnums.h"
#include "game/rules/RuleEnums.h"

class AtlasSprite;
class Director;
class Enemy;
class FigureUnit;
class LobbyPlayer;
class Particles;
class Player;
class PlayerMinion;
class Projectile;
class SceneObject;
class TextLabel;
class Texture;
class TextureView;
class UIGoodsUnit;
class Unit;
enum class eBadgeOptType : std::int32_t;
enum class eBOConditionType : std::int32_t;
enum class eBuffEffectType : std::int32_t;
enum class eGuerrillaCampaignType : std::int32_t;
enum class eSTAGE_CONDI : std::int32_t;
enum class eTutorialFlag : std::int32_t;
enum class eUIMOVEFUNCTIONTYPE : std::int32_t;

struct AchieveData;
struct BadgeData;
struct BuffEffectData;
struct CardBookData;
struct CardData;
struct CharData;
struct FacilityData;
struct GachaCategoryData;
struct GemData;
struct GuerrillaCampData;
struct GuerrillaMissionData;
struct MatItemData;
struct PktInfoTime;
struct PktMsgType;
struct RewardData;
struct StoreSaleData;
struct TeamCharData;
struct WeaponData;

// The rules of the game as operations that everything may ask: over the account, the tables and the settings, with no
// state of their own. One GameSupport_*.cpp for each subject.
//
// What begins with Is, Get or Check changes nothing. A check in front of something paid tells the player itself what is
// short, and is false. OnMsg_ operations are answers to popups, OnNet operations end requests.
class GameSupport {
 public:
  using Uid = std::int64_t;
  using Stats = std::array<int, 4>;  // by eCHARABILITY

  // ---- Goods, cash and inventory space: GameSupport_Goods.cpp
  static bool IsCheckGoods(eGOODSTYPE etype, std::int64_t value);
  static bool IsCheckGoods(const GameTable::Store::Param& product);
  static int PriceOf(const GameTable::Store::Param& product);  // now, in the goods or items that it is sold for
  static int GetDiscountPrice(int originValue, const StoreSaleData* storeSaleData);
  static void OnMsg_CashBuy();
  static int GetInvenCount();
  static bool IsCheckInven();  // otherwise offers more space
  static void OnMsg_InvenExpansion();
  static void OnMsg_InvenExpansionOK();
  static void OnNetReqAddItemSlot(int result, const PktMsgType* pktmsg);

  // ---- Action points and battle points: GameSupport_Points.cpp
  static int GetMaxAP(bool isCharAddCK);  // with what characters and buffs add, or without
  static int GetMaxAPByRank(int nRank, bool isCharAddCK);
  static bool IsCheckTicketAP(int ticket);  // otherwise offers a refill
  static void BuyAP(int storeid);
  static void OnMsg_BuyAP();
  static void OnNetPurchaseBuyAP(int result, const PktMsgType* pktmsg);
  static void OnMsg_UseAPChargeItem();
  static void OnMsg_UseAPChargeItemNo();
  static void OnMsg_UseAPChargeCash();
  static void OnNetUseAPChargeItem(int result, const PktMsgType* pktmsg);
  static bool IsCheckTicketBP(int ticket);
  static void BuyBP(int storeid);
  static void OnMsg_BuyBP();
  static void OnNetPurchaseBuyBP(int result, const PktMsgType* pktmsg);
  static void OnMsg_UseBPChargeItem();
  static void OnMsg_UseBPChargeItemNo();
  static void OnMsg_UseBPChargeCash();
  static void OnNetUseBPChargeItem(int result, const PktMsgType* pktmsg);

  // ---- Levels and experience: GameSupport_Levels.cpp
  // Experience is always the total since level 1. A level above its cap counts as at the cap.
  static bool IsMaxAccountLevel(int level);
  static int GetCharMaxLevel(int grade);
  static bool IsMaxCharLevel(int level, int grade);
  static int GetMaxLevelCard(int grade, int wake);
  static int GetMaxLevelCard(const CardData& carddata);
  static int GetMaxLevelCard(const CardData& carddata, int wake);
  static bool IsMaxLevelCard(const CardData& carddata);
  static bool IsMaxLevelCard(const CardData& carddata, int level);
  static bool IsMaxLevelCard(int level, int grade, int wake);
  static int GetWeaponMaxLevel(const WeaponData& weapondata);
  static int GetWeaponMaxLevel(const WeaponData& weapondata, int wake);
  static int GetWeaponMaxLevel(int grade, int wake);
  static bool IsMaxLevelWeapon(const WeaponData& weapondata);
  static bool IsMaxLevelWeapon(const WeaponData& weapondata, int level);
  static int GetGemMaxLevel();
  static bool IsMaxLevelGem(const GemData& gemdata);
  static bool IsMaxLevelGem(const GemData& gemdata, int level);

  static int GetAccountExpLevel(int exp);
  static int GetCharacterExpLevel(int exp, int grade);
  static int GetCardFavorLevel(int tableid, int exp);
  static int GetCardExpLevel(const CardData& carddata, int exp);
  static int GetWeaponExpLevel(const WeaponData& weapondata, int exp);
  static int GetGemExpLevel(const GemData& gemdata, int exp);

  // How far the level has come: 0 to 1, and above it for more experience than the level takes.
  static float GetAccountLevelExpGauge(int level, int exp);
  static float GetCharacterLevelExpGauge(int level, int grade, int exp);
  static float GetFavorLevelExpGauge(int level, int exp);
  static float GetCardFavorLevelExpGauge(int tableid, int level, int exp);
  static float GetCardLevelExpGauge(const CardData& carddata, int level, int exp);
  static float GetWeaponLevelExpGauge(const WeaponData& weapondata, int level, int exp);
  static float GetGemLevelExpGauge(const GemData& gemdata, int level, int exp);

  // Where a level begins and ends. Both stay as they are for a level without a row.
  static void GetAccountLevelExpMinMax(int level, int& min, int& max);
  static void GetCharacterLevelExpMinMax(int level, int& min, int& max);
  static void GetFavorLevelExpMinMax(int level, int& min, int& max);
  static void GetCardFavorLevelExpMinMax(int tableid, int level, int& min, int& max);
  static void GetCardLevelExpMinMax(int group, int level, int& min, int& max);
  static void GetWeapoLevelExpMinMax(int group, int level, int& min, int& max);
  static void GetGemLevelExpMinMax(int group, int level, int& min, int& max);

  static int GetRemainAccountExpToMaxLevel(int userexp);
  static int GetRemainCharExpToMaxLevel(int charexp, int grade);
  static int GetRemainCardFavorToMaxLevel(const CardBookData& cardbookdata);
  static int GetRemainCardExpToMaxLevel(const CardData& carddata);
  static int GetRemainWeaponExpToMaxLevel(const WeaponData& weapondata);
  static int GetRemainGemExpToMaxLevel(const GemData& gemdata);

  // ---- What growth gives and costs, and where it ends: GameSupport_Growth.cpp
  static int GetWeaponMatExp(const RecordList<WeaponData>& materials);
  static int GetGemMatExp(const RecordList<GemData>& materials);
  static int GetCardMatExp(const RecordList<CardData>& materials);
  static int GetItemMatExp(const std::vector<MatItemData>& materials);
  static int GetWeaponLevelUpCost(const WeaponData& weapondata, const RecordList<WeaponData>& materials);
  static int GetWeaponLevelUpItemCost(const WeaponData& weapondata, const std::vector<MatItemData>& materials);
  static int GetCardLevelUpCost(const CardData& carddata, const RecordList<CardData>& materials);
  static int GetCardLevelUpItemCost(const CardData& carddata, const std::vector<MatItemData>& materials);
  static int GetGemLevelUpCost(const GemData& gemdata, const RecordList<GemData>& materials);
  static int GetWeaponSkillLevelUpCost(const WeaponData& weapondata, int cnt);
  static int GetCardSkillLevelUpCost(const CardData& carddata, int cnt);

  static int GetWeaponMaxWake(const WeaponData& weapondata);
  static bool IsMaxWakeWeapon(const WeaponData& weapondata);
  static int GetCardMaxWake(const CardData& carddata);
  static bool IsMaxWakeCard(const CardData& carddata);
  static bool IsMaxWakeCard(int grade, int wake);
  static bool IsMaxWakeGem(const GemData& gemdata);
  static int GetMaxSkillLevelWeapon();
  static bool IsMaxSkillLevelWeapon(int skilllv);
  static int GetMaxSkillLevelCard();
  static bool IsMaxSkillLevelCard(const CardData& carddata);
  static bool IsMaxSkillLevelCard(const CardData& carddata, int skilllv);
  static bool IsMaxSkillLevelCardAll(int tableid);  // any owned card of that kind is
  static bool IsMaxGrade(int grade);
  static bool IsPossibleToCharAwaken(int level, int grade);
  static bool IsCharOpenTerms_Favor(const CharData& chardata);
  static bool IsWeaponOpenTerms_Effect(const WeaponData& weapondata);  // it shows its awakened look
  static bool IsCardOpenTerms_Effect(const CardData& carddata);
  static int GetCardImageNum(const CardData& carddata);  // 1: the awakened picture
  static bool IsCardOpenTerms_Favor(const CardBookData& cardbookdata);

  static int GetWeaponGradeSlotCount(int grade, int wake);  // open gem sockets
  static bool IsWeaponGemSlotAllEmpty(const WeaponData& weapondata);
  static bool IsItemReqList(const GameTable::ItemReqList::Param& reqdata);  // items and gold are there
  static bool IsGemWakeUp(const GemData& gemdata, bool bmat);               // with bmat: and can be paid
  static bool IsGemOptChange(const GemData& gemdata);
  static bool IsGemLevelUp();  // a gem is free to be used up

  static std::string GetWeaponSkillDesc(const GameTable::Weapon::Param& tabledata, int skilllv);
  static std::string GetCardSubSkillDesc(const GameTable::Card::Param& tabledata, int skilllv);
  static std::string GetCardMainSkillDesc(const GameTable::Card::Param& tabledata, int wake);

  // ---- Stats: GameSupport_Stats.cpp
  static int GetWeaponATK(int level, int wake, int skillLv, const GameTable::Weapon::Param& tabledata);
  static int GetWeaponCRI(int level, int wake, int skillLv, const GameTable::Weapon::Param& tabledata);
  static int GetCardHP(int level, int wake, int skillLv, const GameTable::Card::Param& tabledata);
  static int GetCardDEF(int level, int wake, int skillLv, const GameTable::Card::Param& tabledata);
  static int GetTypeStatusGem(int i, int level, int wake, const GameTable::Gem::Param& tabledata);  // 1 HP ... 4 CRI
  static int GetWeaponStatBySubSlot(int value, int skillLv);  // what is left of it in the second slot
  static int GetCardStatBySubSlot(int value, int skillLv);

  // A weapon with its gems: the account's, or those given, by socket.
  static int GetWeaponTotalHP(const WeaponData* weapondata);
  static int GetWeaponTotalATK(const WeaponData* weapondata);
  static int GetWeaponTotalDEF(const WeaponData* weapondata);
  static int GetWeaponTotalCRI(const WeaponData* weapondata);
  static int GetWeaponTotalHP(const WeaponData* weapondata, const RecordList<GemData>& gems);
  static int GetWeaponTotalATK(const WeaponData* weapondata, const RecordList<GemData>& gems);
  static int GetWeaponTotalDEF(const WeaponData* weapondata, const RecordList<GemData>& gems);
  static int GetWeaponTotalCRI(const WeaponData* weapondata, const RecordList<GemData>& gems);

  // A character with all it carries: looked up in the account, or given, as for other players' characters.
  static int GetTotalHP(const CharData& chardata, eWeaponSlot wpnSlot);
  static int GetTotalATK(const CharData& chardata, eWeaponSlot wpnSlot);
  static int GetTotalDEF(const CharData& chardata, eWeaponSlot wpnSlot);
  static int GetTotalCRI(const CharData& chardata, eWeaponSlot wpnSlot);
  static int GetTotalHP(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                        const RecordList<CardData>& listCard, const RecordList<GemData>& mainGemData,
                        const RecordList<GemData>& subGemData);
  static int GetTotalATK(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                         const RecordList<GemData>& mainGemData, const RecordList<GemData>& subGemData);
  static int GetTotalDEF(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                         const RecordList<CardData>& listCard, const RecordList<GemData>& mainGemData,
                         const RecordList<GemData>& subGemData);
  static int GetTotalCRI(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                         const RecordList<GemData>& mainGemData, const RecordList<GemData>& subGemData);

  // Costumes add to their character's stats by being owned.
  static int GetCostumeStat(const CharData& chardata, int eStat);
  static bool IsOnCostumePassvie(const GameTable::Costume::Param& tabledata);
  static int GetCostumePassvieStatCount(const GameTable::Costume::Param& tabledata);
  static void GetCostumePassvieStatList(const GameTable::Costume::Param& tabledata, std::vector<int>& list);
  static int GetCostumePassvieStat(const GameTable::Costume::Param& tabledata, int eStat);

  // What the player unit takes into a battle.
  static float GetMaxHp(const CharData& chardata, eWeaponSlot wpnSlot);
  static float GetMaxHp(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                        const RecordList<CardData>& listCard, const RecordList<GemData>& mainGemData,
                        const RecordList<GemData>& subGemData, float tempHp);
  static float GetAttackPower(const CharData& chardata, eWeaponSlot wpnSlot);
  static float GetAttackPower(const CharData& chardata, const WeaponData* mainWeaponData,
                              const WeaponData* subWeaponData, const RecordList<GemData>& mainGemData,
                              const RecordList<GemData>& subGemData, float tempAtk);  // tempAtk: a bonus in percent
  static int GetDefenceRate(const CharData& chardata, eWeaponSlot wpnSlot);
  static int GetDefenceRate(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                            const RecordList<CardData>& listCard, const RecordList<GemData>& mainGemData,
                            const RecordList<GemData>& subGemData);
  static int GetCriticalRate(const CharData& chardata, eWeaponSlot wpnSlot);
  static int GetCriticalRate(const CharData& chardata, const WeaponData* mainWeaponData,
                             const WeaponData* subWeaponData, const RecordList<GemData>& mainGemData,
                             const RecordList<GemData>& subGemData);

  // For screens that choose equipment. These add to stats.
  static void GetGemTotalStat(std::span<const Uid> gemuids, Stats& stats);
  static void GetCardTotalStat(std::span<const Uid> carduids, Stats& stats);
  static void GetWeaponTotalStat(Uid mainuid, Uid subuid, Stats& stats);

  // ---- Combat power, free gems and the character chosen for play: GameSupport_CombatPower.cpp
  static int GetCombatPower(const CharData& chardata, eWeaponSlot wpnSlot,
                            eContentsPosKind contPos = eContentsPosKind::_NONE_);
  static int GetCombatPower(const TeamCharData* teamchardata, eWeaponSlot wpnSlot);
  static int GetEnemyCombatPower(const TeamCharData& teamCharData, eWeaponSlot wpnSlot, eContentsPosKind contPos);
  static std::string GetCombatPowerString(const CharData& chardata, eWeaponSlot wpnSlot,
                                          eContentsPosKind contPos = eContentsPosKind::_NONE_);
  static std::string GetCombatPowerString(const TeamCharData& teamCharData);

  static int GetGemEmptySlotIdx(const WeaponData& weapondata);  // -1 when all open sockets are filled
  static void GetHiGradeColorGem(RecordList<GemData>& gems, const std::vector<Uid>& chosen);  // appends the free ones
  // The best free gem for each empty socket; gives how many.
  static int GetGemAutoEpuipList(const WeaponData& weapondata, std::vector<Uid>& gemuids, std::vector<int>& slots);

  static std::shared_ptr<CharData> GetGameSeleteCharUID();  // the character chosen for play, or none
  static std::shared_ptr<CharData> GetCharDataByUidOrNull(Uid uid);
  static std::shared_ptr<CharData> GetGameSeleteTableId(int tableId);

  // ---- Things of scenes, made from templates; none when something is missing: GameSupport_Factories.cpp
  static LobbyPlayer* CreateLobbyPlayer(const std::shared_ptr<CharData>& chardata);
  static LobbyPlayer* CreateLobbyPlayer(int tableid, const std::shared_ptr<CharData>& chardata);  // a record, or none
  static Player* CreatePlayer(const std::shared_ptr<CharData>& charData, bool isFriendData, bool opponentPlayer);
  static Player* CreatePlayer(const GameTable::Character::Param& tabledata);
  static PlayerMinion* CreatePlayerMinion(int tableid);
  static Enemy* CreateEnemy(int tableid);
  static Enemy* CreateEnemyWithoutAddEnemy(int tableid);
  static FigureUnit* CreateFigure(int tableid, const std::string& faceAnimatorPath, bool inPrivateRoom);
  static FigureUnit* CreateFigure(const std::string& figurePath, const std::string& faceAnimatorPath);
  static FigureUnit* CreateFigureWeapon(int tableid);
  static Director* CreateDirector(const std::string& path);
  static Projectile* CreateProjectile(const std::string& path);
  static Unit* CreateUnitWeapon(const std::string& path, bool bautoinit);
  static Particles* CreateParticle(Particles& source, SceneObject* parent);
  static Particles* CreateParticle(const std::string& path, SceneObject* parent);
  static SceneObject* CreateUIEffect(const std::string& effectName, SceneObject* parent);
  static void PlayParticle(SceneObject& effect);  // from the beginning
  static void StopParticle(SceneObject& effect);

  // ---- Time: GameSupport_Time.cpp
  // Replies and tables speak the server's clock; what the account keeps and screens show stands on the display clock:
  // the device's zone without daylight saving. A time of 0 ticks is no time and is never converted.
  static DateTime GetCurrentRealServerTime();  // now on the server's clock
  static DateTime GetCurrentServerTime();      // now on the display clock
  static DateTime GetLocalTimeByServerTime(DateTime serverTime);
  static DateTime GetLocalTimeByServerTime(const PktInfoTime& serverTime);
  static DateTime GetLocalTimeByUTC0(DateTime utc);
  // A table's "YYYYMMDDhh" on the display clock; an end covers its last hour. Zero when the text is no such time.
  static DateTime GetTimeWithString(std::string_view time, bool isAddOneHourTime = false);
  static DateTime GetMinusOneMinuteEndTime(DateTime time);
  static TimeSpan GetRemainTime(DateTime time);
  static TimeSpan GetRemainTime(DateTime after, DateTime before);
  static bool IsOnDayOfWeek(int dayFlag, int day);  // bit 0 of the flag is Sunday

  // Texts of dates and lengths of time.
  static std::string GetDay(DateTime time);  // the weekday's name
  static std::string GetMonth(int month);
  static std::string GetDateTimeFullString(DateTime time);
  static std::string GetStartTime(DateTime time);
  static std::string GetEndTime(DateTime time, bool bAddUntilText = false);
  static std::string GetPeriodTime(DateTime start, DateTime end);
  static std::string GetTimeString(int seconds);
  static std::string GetTimeStringWithDetail(int seconds);
  static std::string GetTimeHighestScore(int milliseconds);
  static std::string GetRemainTimeString(DateTime end, DateTime now);  // "-" when it has passed
  static std::string GetRemainTimeString_DayAndHours(DateTime end, DateTime now);

  // ---- Which stages and chapters are open, and which to play next: GameSupport_Stages.cpp
  static int GetStageMissionCount(const GameTable::Stage::Param& tabledata);
  static bool IsMainStoryChapterSection(int chapter, int section, int diff, eSTAGETYPE stagetype, int eventid);
  static bool IsMainStoryChapter(int chapter, int diff, eSTAGETYPE stagetype, int eventid);
  // Append whether each of the three difficulties is open.
  static void GetIsChapterSectionDifficultylist(int chapter, int section, std::vector<bool>& list, eSTAGETYPE stagetype,
                                                int eventid);
  static void GetIsChapterDifficultylist(int chapter, std::vector<bool>& list, eSTAGETYPE stagetype, int eventid);
  static int GetEventSuitableStageID(int eventid);  // -1 for none
  static int GetStorySuitableStageID(eSTAGETYPE stageType);
  static bool IsAllEventMissionClear(int typeValue);
  // What a start costs today, in the tickets of the stage's mode; the index is one of the settings' MultipleList.
  static int GetStageTicket(const GameTable::Stage::Param& tabledata, int multipleIndex);

  // ---- Reward slots, icons, names and other things shown: GameSupport_Rewards.cpp
  // Any of the last three may be none.
  static void UpdateSlotByRewardData(const RewardData& reward, AtlasSprite& kFrmGradeSpr, AtlasSprite& kGradeSpr,
                                     AtlasSprite& kBGSpr, TextLabel& kCountLabel, TextureView& kIconTex,
                                     AtlasSprite* kIconSpr = nullptr, UIGoodsUnit* kGoodsUnit = nullptr,
                                     AtlasSprite* kInactiveSpr = nullptr);
  static std::string GetProductName(const RewardData& reward);
  static std::string GetGoodsIconName(eGOODSTYPE type, bool bIsGoodsUnit);  // the small one for a goods unit
  static Texture* GetUserMarkIconTexture();                                 // the account's own
  static Texture* GetUserMarkIconTexture(int tableid);
  static Texture* GetBadgeIcon(const GameTable::BadgeOpt::Param* tabledata);
  static void SetMatList(const GameTable::ItemReqList::Param& reqdata, std::vector<int>& ids, std::vector<int>& counts);
  static float GetDropPersent(int groupid, int producttype, int productindex);
  static std::string GetLevelText(int textid, int nowlevel, int maxlevel, bool nextnowlevel, bool nextmaxlevel);
  static void PlayLobbyBGM(int slot);
  static void TweenerReset(SceneObject& object);
  static float TweenerPlay(SceneObject& object);  // gives the longest duration
  static float GetMaxTweenerDuration(SceneObject& object);

  // ---- Where banners and hints lead: GameSupport_Navigation.cpp
  static void MoveUI(const std::string& strtype, const std::string& strvalue1, const std::string& strvalue2,
                     const std::string& strvalue3);
  static eUIMOVEFUNCTIONTYPE GetGannerFunctionType(std::string_view type);
  static void GoToFacility();
  static bool IsLockArenaTower();  // and tells why
  static void OpenWebView(const std::string& title, const std::string& address);

  // ---- Facilities at work: GameSupport_Facilities.cpp
  static float GetFacilityTime(const FacilityData& facilitydata, int itemcount);  // minutes
  static float GetFacilityItemCombineTime(int seconds, const FacilityData& facilitydata);
  static float GetFacilitySptOptValRate(const FacilityData& facilitydata, const CardData& carddata);  // 0.05: 5 %
  static int GetFacilityEffectValue(const FacilityData& facilitydata, bool isOptValue);
  static int GetFacilityNeedSpeedItem(const FacilityData& facilitydata);
  static int GetFacilitySpeedItemTableID();
  static std::string GetFacilityTimeString(float seconds);
  static std::string GetFacilityRemainTimeString(DateTime end, DateTime now);
  static std::string GetFacilityIconName(const FacilityData& facilitydata);

  // ---- Weekly missions, login bonus and events: GameSupport_Missions.cpp
  static bool IsComplateMissionRecive(std::uint32_t flag, int index);
  static int GetPossibleReciveMissionRewardCount();
  static int CompareMissionString(std::string_view text);  // an eMISSIONTYPE, in any letter case
  static bool IsPossibleLoginBonus();
  static int GetJoinEventState(int eventid);  // an eEventState

  // ---- Timed buffs of the account: GameSupport_Buffs.cpp
  static std::shared_ptr<BuffEffectData> GetUserBuffEffectData(eBuffEffectType buffType, int condition);
  static bool IsActiveUserBuff(eBuffEffectType buffType, int condition);

  // ---- Can this grow now? With bmat: and can it be paid? GameSupport_GrowthChecks.cpp
  static bool CheckCharData(const CharData& chardata);  // these three: something can
  static bool CheckCardData(const CardData& carddata);
  static bool CheckWeaponData(const WeaponData& weapondata);
  static bool IsCharGradeUp(const CharData& chardata, bool bmat);
  static bool IsCharPassiveSkillUp(const CharData& chardata, bool bmat);
  static bool IsCharSkillUp(const CharData& chardata, bool bmat);
  static bool IsCharOpenSkillSlot(const CharData& chardata);                        // a new one is still to be shown
  static void IsCharOpenSkillSlot(const CharData& chardata, int oldLv, int nowLv);  // marks those that opened between
  static bool IsCardWakeUp(const CardData& carddata, bool bmat);
  static bool IsCardSkillUp(const CardData& carddata, bool bitemcheck);
  static bool IsEquipAndUsingCardData(Uid uid);  // at work in a facility or on a dispatch
  static bool IsWeaponWakeUp(const WeaponData& weapondata, bool bmat);
  static bool IsWeaponSkillUp(const WeaponData& weapondata, bool bitemcheck);
  static bool IsFacilityActive(const FacilityData& facilitydata);
  static bool IsFacilityLevelUp(const FacilityData& facilitydata);
  static bool IsFacilityComplete(const FacilityData& facilitydata);

  // ---- Which products are shown, their sales and limits: GameSupport_Store.cpp
  static bool IsShowStoreDisplay(const GameClientTable::StoreDisplayGoods::Param& displaydata);
  static bool IsStoreCountFlag(int storeID);
  static bool IsStoreSaleApply(int storeid);
  static int GetStoreDiscountRate(int storeid);
  static int GetLimitedCnt(int storeID);
  static DateTime SaleReturns(int storeid);  // when a sale that is used up for a time begins again, else zero
  static bool IsHaveStoreData(int storeid);
  static bool IsExclusiveSaleOrSeason(int saleType);
  static bool IsStoreGoodsTimeExpire(const GameClientTable::StoreDisplayGoods::Param& param);  // false: it has ended
  static bool IsStoreGoodsTimeExpireByGachaCategoryData(const GameClientTable::StoreDisplayGoods::Param& param);
  static std::shared_ptr<GachaCategoryData> GetGachaCategoryData(int StoreID);
  // To the cash shop or a package; in Japan the player agrees to the terms first.
  static void PaymentAgreement_Cash();
  static void PaymentAgreement_Package(int packageStoreId, const std::string& uiName);
  static void OnMsg_PaymentAgreement_Package_Yes();
  static void OnMsg_PaymentAgreement_Cash_Yes();

  // ---- Bonuses and missions for a limited time: GameSupport_Guerrilla.cpp
  static bool IsGuerrillaCampaign(const GuerrillaCampData& data);
  static std::shared_ptr<GuerrillaCampData> GetOnGuerrillaCampaignType(eGuerrillaCampaignType type, int condi);
  static eGuerrillaCampaignType GetGuerrillaCampaignType(std::string_view subject);
  static std::string GetGuerrillaCampaignSprName(std::string_view data);
  static bool IsUnVisibleGuerrillaMission(const GuerrillaMissionData& data, bool allMissionCheck);
  static bool IsGuerrillaMission(const GuerrillaMissionData& data, bool allMissionCheck);
  static bool IsGuerrillaMissionTimeCheck(const GuerrillaMissionData& data);
  static bool IsGuerrillaMissionComplete(const GuerrillaMissionData& data);
  static void GetGuerrillaMissionListWithTimeByGroupId(RecordList<GuerrillaMissionData>& list, int groupID);  // append
  static void GetGuerrillaMissionListWithTimeByType(RecordList<GuerrillaMissionData>& list, std::string_view type);

  // ---- The tutorial: GameSupport_Tutorial.cpp
  static bool IsTutorial();
  static bool IsInGameTutorial();   // it is at one of its battles
  static bool IsInLobbyTutorial();  // it is at one of its steps in the lobby
  static void ShowTutorial();
  static void TutorialNext();
  static bool ShowTutorialFlag(eTutorialFlag etf);  // the one of a feature, when it is visited first

  // ---- Details of rewards and items: GameSupport_RewardPopups.cpp
  static void OpenRewardDataInfoPopup(const RewardData& reward);
  static void OpenRewardTableDataInfoPopup(const RewardData& reward);
  static bool IsPackageInfoPopupItem(const GameTable::Item::Param& tabledata);
  static bool IsAbleSellItem(const GameTable::Item::Param& tabledata);

  // ---- Achievements, flag words, entered texts and story scenes: GameSupport_Checks.cpp
  static void GetAchievementNowMaxValue(const AchieveData& achievedata, int& nowvalue, int& maxvalue);
  static bool IsAchievementComplete(const AchieveData& achievedata);
  static bool _IsOnBitIdx(std::uint32_t _targetVal, int _flagIdx);  // the index counts modulo 32
  static void _DoOnOffBitIdx(std::uint32_t& _targetVal, int _flagIdx, bool _on);
  static void _DoOnBitIdx(std::uint32_t& _targetVal, int _flagIdx);
  static void _DoOffBitIdx(std::uint32_t& _targetVal, int _flagIdx);
  static bool CheckSpecialText(std::string_view txt);  // it has a forbidden character
  static bool CheckRegularExpressions(std::string_view inputStr);
  static bool IsShowGameStroyUI();
  static bool IsShowStoryStage(const GameTable::Stage::Param& tabledata);

  // ---- Conditions of battle options: GameSupport_BattleOptions.cpp
  // Conditions that only mark an option hold for everyone, and without a unit.
  static bool IsBOConditionCheck(eBOConditionType conditionType, const Unit* unit);

  // ---- Conditions on the cards a character carries: GameSupport_CardConditions.cpp
  static bool IsCharSkillCond(const CharData& chardata, const GameTable::CharacterSkillPassive::Param& tabledata);
  static bool IsCharSkillCondWithTableData(const CharData& chardata, const RecordList<CardData>& listEquipCardData,
                                           const GameTable::CharacterSkillPassive::Param& tabledata);
  static bool GetCardCondiCheck(const CharData* charData, eSTAGE_CONDI cardType, int equipCardCnt);
  static std::string GetCardTypeSpriteName(eSTAGE_CONDI type);
  static float GetAddHpFromCardFormations();  // none so far

  // ---- The arena's weeks, grades and slots: GameSupport_ArenaSeason.cpp
  static DateTime GetCurrentWeekArenaEndTime();
  static DateTime GetCuttentWeekEndTime();  // of the weekly missions
  static eArenaState ArenaPlayFlag();
  static int GetArenaGradeWithNowPoint(int score, eArenaGradeFlag flag);
  static std::vector<Uid> ArenaCharChange(Uid charuid, int slotNum);
  static void SetArenaBG(int bgIndex, bool state);
  static Texture* GetBadgeIcon(const BadgeData* badgeData);

  // ---- Arena teams, their power and badges: GameSupport_ArenaTeams.cpp
  static bool ArenaTeamCheckFlag();
  static bool IsBadgeMaxLvCntCheck(const BadgeData& badgedata);
  static std::vector<eArenaGradeUpFlag> IsArenaGradeUpWinLoseFlags();
  static RecordList<BadgeData> GetEquipBadgeList(eContentsPosKind posKind);  // by slot, none for an empty one
  static int GetMainOptEquipCnt(const RecordList<BadgeData>& badgeList, int mainOptID);
  static int GetArenaTeamPower(eContentsPosKind poskind);
  static int GetArenaEnemyTeamPower();
  static float GetEquipBadgeTotalValue(const RecordList<BadgeData>& badgeList, eBadgeOptType optType,
                                       eContentsPosKind posKind);
  static bool IsLockArena();  // and tells why

  // ---- Arena opponents that the client makes up: GameSupport_ArenaOpponents.cpp
  using NPCCharRnd = GameClientTable::NPCCharRnd::Param;
  static int GetNPCCharCndSplitRandomValue(std::string_view targetValue);
  static std::shared_ptr<TeamCharData> CreateArenaEnemyTeamCharData(int charTableId, const NPCCharRnd& npcRnd);
  static std::shared_ptr<WeaponData> CreateArenaDummyWeaponData(int charIdx, const NPCCharRnd& npcRnd,
                                                                int weaponTableID);
  static std::vector<int> CreateArenaDummyCharEquipSkillList(int charIdx, int charLevel);
  static std::vector<int> CreateArenaOpponentCharPassiveSkillList(int charIdx);
  static void AddArenaOpponentPassiveSkills(CharData& character);  // at what its level suggests
  static RecordList<CardData> CreateArenaDummyCardList(const NPCCharRnd& npcRnd);
  static RecordList<GemData> CreateArenaDummyGemList();
  static RecordList<BadgeData> CreateArenaDummyBadgeList(const NPCCharRnd& npcRnd);

  // ---- The season pass: GameSupport_Pass.cpp
  static int GetActivePassMission();  // the pass that runs now, or 0
  static bool GetUseSPItem();         // its paid part is held
  static int GetPassMissionPoint();
  static bool GetPassRewardFlag();
  static bool GetPassMissionFlag();

  // ---- Offers that open by themselves: GameSupport_Offers.cpp
  static void IsShowBannerPopup();  // opens it
  static bool IsShowSpecialBuyPopup();
  static bool SpecialBuyPopupWithRemainTime();

  // ---- Monthly packs, and buffs by their table id: GameSupport_Monthly.cpp
  static bool IsHaveMonthlyData(int tableID);
  static bool PremiumMonthlyDateFlag(int tableID);  // it ends soon
  static bool IsPremiumMonthlyFlag();
  static bool UserBuffEndTimeFlag(const BuffEffectData& data);  // it still runs
  static eBuffEffectType GetBuffEffectType(int tableID);
  static std::shared_ptr<BuffEffectData> GetUserBuffEffectData(int tableID, int condition);
  static int GetActiveUserBuffEffect();                             // how many run; drops the others
  static bool GetCharLastSkillSlotCheck(const CharData& chardata);  // the fourth skill may not come along

  // ---- Friends, review prompt, web addresses and more: GameSupport_Community.cpp
  static void LoadLocalizeTexture(TextureView* texture, const std::string& bundleName, const std::string& path,
                                  bool blocalize);
  static void ShowReviewPopup();
  static std::string GetFriendLastConnectTimeString(DateTime lastConnectTime);
  static void ShowFriendPopupWithSerachFriendList(const std::string& serachUUID, bool serachFailMsg);
  static void OnAckFriendSuggestList(int result, const PktMsgType* pktMsg);
  static bool IsFriendRoom();
  static bool GetFriendPointTakeCheck();
  static std::string GetServiceTypeWebAddr(const std::string& webviewAddr);
  static void OpenWebView_ServerRelocate(const std::string& webviewTitle, const std::string& webviewAddr);
  static eREWARDTYPE IsRewardTypeWithStoreDisplayTable(const GameClientTable::StoreDisplayGoods::Param& data);
  static int IsWeaponEquipGemCount(Uid weaponUID);  // gems it could hold: its own and free ones
  static SceneObject* GetSubWeaponBoneOrNull(SceneObject& parent, bool isLeft, int idx);
  static const GameTable::InfluenceMissionSet::Param* GetCurrentInfluenceMissionSet(bool isRewardTime);
};
