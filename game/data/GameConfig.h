#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Describe.h"
#include "engine/base/Maths.h"

// The game's settings. What the asset doesn't give keeps the value that stands here.
struct GameConfig {
  // Test switches.
  bool TestMode{true};     // opens level locks and gives a new offline account one of everything
  int TestLevel{1};        // account level of a new offline account in test mode
  int TestCharLevel{1};    // character level of a new offline account's characters in test mode
  int TestInitCharTID{1};  // added when the lobby is started directly without a character

  // New offline account.
  int InitGold{10000};       // starting gold
  int InitCash{50};          // starting cash
  int InitSupporterPoint{};  // starting supporter points
  int InitRoomPoint{};       // starting room points
  int InitBattleCoin{};
  int InitFriendPoint{};
  int InitCharPassviePoint{};  // passive-skill points given to each newly added character
  int InitRoomID{1};           // room theme id of a new account
  int InitUserMarkID{1};
  int InitLoginBonusGroupID{1};
  int InitItemMailTypeID{4};
  int InitSpecialModeID{20001};        // next special stage whenever the offline account is loaded
  int InitTutorialItemGroupID{11000};  // item group granted at registration
  int InitLobbyThemeID{1};
  std::string InitAccountNickName;  // nickname of a new account
  std::vector<int> InitGoldList;
  std::vector<int> InitCashList;
  std::vector<int> InitWeaponList;     // weapon table ids granted
  std::vector<int> InitGemList;        // gem table ids granted
  std::vector<int> InitCardList;       // card table ids granted
  std::vector<int> InitItemList;       // item table ids granted (counts at the same index of InitItemCountList)
  std::vector<int> InitItemCountList;  // counts for InitItemList
  std::vector<int> InitCostumeList;    // costume table ids granted
  std::vector<int> InitFigureList;     // room figure table ids granted
  std::vector<int> InitUserMarkList;   // user mark ids granted

  // Goods caps.
  int LimitMaxGold{999999999};
  int LimitMaxCash{999999999};
  int LimitMaxSP{999999999};
  int LimitMaxRP{50000};
  int LimitMaxAP{9999};
  int LimitMaxBP{9999};
  int LimitMaxBattleCoin{999999999};
  int LimitMaxFriendPoint{9999};  // friend point cap shown by the friend popup
  int LimitMaxItemStack{50000};
  int LimitMaxSkillPT{50000};
  int LimitMaxDP{100};  // cap of desire points, the full desire gauge
  int LimitMaxWP{9999};

  // Account, stamina and inventory.
  int AccountMaxLevel{100};    // highest account level (experience gauges and maximum-level checks)
  int AccountLevelUpGroup{1};  // level-up sheet group of account levels
  int APUpdateTimeSec{180};    // seconds per AP point
  int BPUpdateTimeSec{3600};
  int BPMaxCount{5};           // maximum BP
  int BaseItemSlotCount{200};  // inventory slots of a new offline account
  int MaxItemSlotCount{500};   // inventory slot cap; an expansion beyond it is refused
  int AddItemSlotCount{5};     // slots added by one inventory expansion
  int AddItemSlotGold{5000};   // gold price of one inventory expansion
  int MatCount{10};            // most materials selectable at once

  // Stage costs, mail, weekly reset, event lottery and play multipliers.
  float RPRatePerTicket{10.0f};  // room points gained per ticket of a stage's cost (offline stage end)
  int MaxMailCnt{20};            // mail count limit of the mailbox
  int DefaultDelMailDay{30};
  int DefaultMailTypeID{99};
  int WeeklyMailTypeID{3};                  // mail type of weekly mission rewards (offline server)
  int WeeklyResetDay{1};                    // day of week of the weekly reset (0 = Sunday)
  int WeeklyResetTime{};                    // hour of the weekly reset
  int EvtResetGachaReqCnt{10};              // event items needed per draw of the event reset lottery
  int EvtResetGachaMaxNum{10};              // most draws at once of the event reset lottery
  std::vector<int> MultipleList;            // play multipliers a stage can be started with
  std::vector<int> MultipleRewardRateList;  // reward rate of each multiplier (same index)

  // Characters.
  int ReturnUserRule{30};
  int AwakeSkillClearCash{400};  // cash price of resetting awaken skills
  int AwakeOpenGrade{7};
  int CharMaxGrade{5};
  int CharStartAwakenGrade{6};                // a character grade at or above it counts as maximum grade
  std::vector<float> CharGradeStatRate;       // character stat multiplier indexed by grade
  std::vector<int> CharMaxLevel;              // character maximum level indexed by grade
  int CharLevelUpGroup{3};                    // level-up sheet group of character levels
  int CharFavorMaxLevel{5};                   // highest character favour level
  int CharFavorLevelUpGroup{4};               // level-up sheet group of favour levels
  int CharOpenTermsLevel{70};                 // character level that opens the favour feature
  std::vector<int> CharCardSlotLimitLevel;    // character level needed per supporter-card slot
  std::vector<int> CharSkillSlotLimitLevel;   // character level needed per skill slot, indexed by slot
  std::vector<int> CharWeaponSlotLimitLevel;  // character level needed per weapon slot
  int CharLoginMsgAddHour{24};                // hours until the come-back notification, which also has this id
  std::vector<int> CharLoginMsgStringIdx;     // text ids of the come-back notification
  int CharOpenAddAP{5};                       // maximum AP added per owned character
  int CharAwakeGetWP{2};
  int CharWPStartGrade{7};
  int CharLevelGetWP{1};
  int CharWPStartLevel{76};

  // Weapons.
  std::vector<int> WeaponGradeSlot;         // gem slots of a weapon indexed by grade
  std::vector<int> WeaponGradeSlotWakeInc;  // gem slots added per wake, indexed by grade
  int WeaponLevelupCostByLevel{100};        // level-up gold per material and per current level
  float WeaponExpMatWeigth{0.5f};           // share of a material weapon's own experience added to its table experience
  std::vector<int> WeaponMaxLevel;          // maximum level indexed by grade
  std::vector<int> WeaponWakeIncLevel;      // maximum level added per wake, indexed by grade
  std::vector<int> WeaponWakeMax;           // maximum wake indexed by grade
  std::vector<float> WeaponWakeStatRate;    // stat multiplier indexed by wake
  int WeaponMaxSkillLevel{5};               // highest skill level
  std::vector<float> WeaponSkillLvStatRate;        // stat multiplier indexed by skill level
  std::vector<float> WeaponSubSlotStatBySLV;       // share of a sub-slot weapon's stats indexed by its skill level
  std::vector<int> WeaponSkillLevelupCostByGrade;  // skill level-up cost indexed by grade

  // Gems.
  std::vector<int> GemLevelupCostByGrade;  // level-up gold per material, indexed by grade
  float GemExpMatWeigth{0.5f};             // share of a material gem's own experience added to its table experience
  int GemMaxLevel{};                       // highest gem level
  int GemMaxWake{};                        // highest gem wake
  std::vector<float> GemWakeStatRate;      // stat multiplier indexed by wake

  // Cards.
  int CardLevelupCostByLevel{100};          // level-up gold per material and per current level
  float CardExpMatWeigth{0.5f};             // share of a material card's own experience added to its table experience
  std::vector<int> CardMaxLevel;            // maximum level indexed by grade
  std::vector<int> CardWakeIncLevel;        // maximum level added per wake, indexed by grade
  std::vector<int> CardWakeMax;             // maximum wake indexed by grade
  std::vector<float> CardWakeStatRate;      // stat multiplier indexed by wake
  int CardMaxSkillLevel{5};                 // highest skill level
  std::vector<float> CardSkillLvStatRate;   // stat multiplier indexed by skill level
  std::vector<float> CardSubSlotStatBySLV;  // share of a sub-slot card's stats indexed by its skill level
  std::vector<int> CardSkillLevelupCostByGrade;  // skill level-up cost indexed by grade
  int CardFavorMaxLevel{5};                      // highest card favour level
  std::vector<int> CardFavorBonusDropRate;
  int CardChangeGold{500000};  // gold price of a card type change
  int CardChangeCash{200};     // cash price of a card type change

  // Level-up bonus, facilities, stage rewards, special mode and time attack.
  std::vector<int> LevelUpBonusRate;
  std::vector<float> LevelUpBonusRatio;
  std::vector<int> FacilityCardGradeBaseSubTimeRatio;  // percent cut by an assigned card, by its grade
  std::vector<float> FacilityCardGradeSubTimeRatio;    // percent of facility time cut per card level
  int MaxServerRoomSaveSlot{1};
  int StageMissionClearCash{1};          // cash per cleared stage mission
  float StageGoldDropAddRate{0.001f};    // gold bonus rate per gold pick-up in a stage (offline stage end)
  float StageGoldDropAddMaxRate{0.15f};  // cap of that bonus rate
  float StageDailyCostTicketRate{0.5f};  // ticket cost rate of daily stages (stage detail, retry, continue)
  int GetDPValue{1};
  int SpecialModeRefreshTime{360};  // minutes until the special-mode stage is drawn again (offline stage end)
  int SpecialModeRewardCash{3};     // cash reward shown by the special-mode and bike result popups
  int SpecialModeChangeItemCnt{1};  // items spent to change the special-mode stage
  int SpecialModeResetItemCnt{1};   // items spent to reset the special-mode timer
  int TimeAttackModeRecordDay{15};  // days a time-attack record is kept

  // Arena.
  int ArenaEndDay{};          // day of week (0 = Sunday) of the weekly arena end when offline
  int ArenaEndTime{22};       // hour of the weekly arena end when offline
  int ArenaEndResultHour{2};  // hours of tallying after the weekly arena end
  int ArenaInitScore{6000};
  int ArenaSubScore{1000};
  int ArenaMailTypeID{5};
  int ArenaPromotionCnt{3};  // matches of a promotion series
  float ArenaMinRateScore{0.25f};
  float ArenaMaxRateScore{2.0f};
  float ArenaScoreBuffRate{0.15f};
  float ArenaUseItemCoinRate{0.25f};
  float ArenaCoinBuffRate{1.0f};
  float ArenaCoinWinStreakRate{0.035f};
  int ArenaCoinBuffPrice{5000};  // price of the arena coin buff
  int ArenaMaxRankCnt{100};
  int ArenaMatchMinCnt{10};
  int ArenaMatchWinStreakCnt{5};
  int ArenaUseBP{1};  // BP spent per arena match
  std::vector<float> ArenaWinRate;
  std::vector<int> ArenaBaseCoin;
  std::vector<int> ArenaBaseScore;
  std::vector<float> ArenaLoseScoreRate;

  // Badges.
  int BadgeMinOptVal{1};                 // lowest option value (dummy arena badges)
  int BadgeMaxOptVal{10};                // highest option value
  int BadgeLvCnt{10};                    // level-up attempts of a badge
  int BadgeLvInitCost{10000};            // price of an option reset
  int BadgeLvInitMatCnt{3};              // materials needed for an option reset
  int BadgeSellPrice{30};                // sell price
  std::vector<float> BadgeSetAddRate;    // set bonus rate indexed by the count of matching options
  std::vector<int> BadgeLvUpMatCntByLv;  // level-up material count indexed by level
  std::vector<int> BadgeLvUpRateByLv;    // level-up success rate indexed by level
  std::vector<int> BadgeLvUpCostByLv;    // level-up price indexed by level

  // Friends and weapon depot.
  int FriendAddMaxNumber{50};    // most friends
  int FriendAskMaxNumber{10};    // most pending outgoing friend requests
  int FriendReadyMaxNumber{20};  // most pending incoming friend requests
  int FriendSendFPCoolHour{23};  // cool-down hours of friend point gifts
  int FriendSendFPGetValue{5};
  int FriendReceiveFPGetValue{3};
  int FriendRecommendMaxNumber{200};
  int FriendRecommendRndNumber{10};
  int FriendRecommendTimeSec{3};  // seconds between friend recommendation searches
  int FriendCharUseItemCnt{1};
  int FriendCharUseFPGetValue{2};
  int WpnDepotItemReqGroup{9000};
  std::vector<float> WpnDepotBaseRatio;
  std::vector<float> WpnDepotLvRatio;

  // Web pages and network.
  std::string WebNotice;                              // address of the web notice page
  std::string WebHelp;                                // address of the help page
  std::string WebQuestions;                           // address of the inquiry page
  std::string WebTermsofservice;                      // address of the terms of service
  std::string WebCashpaymentmethod;                   // address of the payment-method law page
  std::string WebSpecifiedCommercialTransactionsAct;  // address of the commercial-transactions law page
  std::vector<std::string> WebLanguageAddrList;       // address suffix per language (eLANGUAGE value as index)
  float NetTimeOutSend{15.0f};                        // seconds before a request (and a connect) counts as timed out
  float NetTimeOutConnect{15.0f};
  float NetTitleOutSend{7.0f};

  // Ids and level gates.
  int AchieveContributionGroupID{90001};        // achievement group of the contribution achievement
  int TicketAPStoreID{200};                     // store id of the AP purchase
  int TicketBPStoreID{201};                     // store id of the BP purchase
  int PrivateRoomOpenRank{5};                   // account level that opens the private room
  int TutorialGachaStoreID{23};                 // what a purchase buys while the tutorial runs
  int SalePremiumGachaStoreID{5};               // store id of the premium gacha on sale
  int SaleGoldGachaStoreID{8};                  // store id of the gold gacha on sale
  int FreeGachaStoreID{7};                      // store id of the free gacha
  int ArenaOpenRank{20};                        // account level that opens the arena and arena tower
  int ReviewOpenRank{10};                       // account level from which the store review popup is offered
  std::vector<int> StageTypeOpenIDList;         // stage id whose clear opens each stage type
  std::vector<std::string> LoadingPopupBGList;  // names of the loading popup backgrounds

  // Durations.
  float MessageEventDuration{2.0f};  // event message popup
  float MessageToastDuration{2.0f};  // toast message
  float NoticeLevelUpDuration{4.0f};
  float NoticeOpenDuration{4.0f};
  float NoticePopupDuration{5.0f};               // notice popup
  float MissionStartNoticeDuration{5.0f};        // mission start notice when a stage's enemies become active
  float DefenceModeWarningNoticeDuration{2.0f};  // warning notice when a defended object is hit
  float ResultGaugeDuration{2.0f};               // experience gauge animation of the battle and facility results
  float ResultGoodsDuration{2.0f};               // goods count animation of the battle result
  float ResultItemDuration{2.0f};                // item reveal animation of the battle result
  float TestDuration{4.0f};                      // test popup

  // Colours and curves.
  std::vector<Colour> TextColor;                // text colours of day strings (indices 0 to 2) and user icon slots
  std::vector<Colour> GemGaugeColor;            // gauge colours by colour index
  std::vector<Colour> MultipleRewardRateColor;  // colours of the play-multiplier reward rate
  std::vector<Colour> CostumeGradeColor;        // costume colours by grade
  std::vector<Colour> MonsterGradeColor;        // monster colours by grade
  Colour GachaNameColor{0, 0, 0, 0};            // colour of item names in the gacha rate list
  Colour GachaRateColor{0, 0, 0, 0};            // colour of rates in the gacha rate list
  Colour GachaPickupFontColor{0, 0, 0, 0};      // colour of pick-up entries in the gacha rate list
  std::vector<Curve> AnimationCurve;

  // Text input, screen and notifications.
  int NameMaxLength{16};           // longest nickname (input popup)
  int NameAddLength{10};           // characters the nickname input field accepts beyond NameMaxLength before it cuts
  int WordMaxLength{100};          // longest profile comment
  int WordAddLength{15};           // characters the comment input field accepts beyond WordMaxLength before it cuts
  bool NotchTake{};                // screen-notch handling switch of the device layer
  int SpecialBuyOpenStageCnt{20};  // stage plays of the day at which the special-buy offer is shown
  int SpecialBuyCloseCnt{2};       // closed less often than this, the offer shows at once
  int SpecialBuyLimitLv{70};       // account level from which the offer is never shown
  int SpecialCheckSection{5};      // section of the cleared main-story stage that the offer rule looks for
  int SpecialCheckDifficulty{1};   // difficulty of that cleared main-story stage
  int NightPushStartTime{22};      // with night notifications off, an AP notice due after this hour isn't scheduled
  int NightPushEndTime{8};         // an AP notice due before this hour isn't scheduled either

  // Figure-room screenshots and monthly pass.
  int ScreenShotMaxSelectCount{20};   // most album images selectable at once
  int ScreenShotCountPerPage{5};      // album images per page
  int ScreenShotPageCount{10};        // album pages
  float ScreenShotWidthRatio{0.5f};   // screenshot width as a share of the screen width
  float ScreenShotHeightRatio{0.5f};  // screenshot height as a share of the screen height
  float ScreenShotGIFRatio{0.5f};     // scale of album images put into an animated image
  int MonthlyFeeTotalDay{30};         // days of a monthly pass
  int MonthlyFeeLimitMin{7200};       // minutes left below which a monthly pass may be renewed

  // None, with a reason that names the setting, when anything in the text is wrong. Lives as long as the program.
  static const GameConfig* Load(std::string_view text, const std::string& file, std::string& error);
};
DESCRIBE(GameConfig, TestMode, TestLevel, TestCharLevel, TestInitCharTID, InitGold, InitCash, InitSupporterPoint,
         InitRoomPoint, InitBattleCoin, InitFriendPoint, InitCharPassviePoint, InitRoomID, InitUserMarkID,
         InitLoginBonusGroupID, InitItemMailTypeID, InitSpecialModeID, InitTutorialItemGroupID, InitLobbyThemeID,
         InitAccountNickName, InitGoldList, InitCashList, InitWeaponList, InitGemList, InitCardList, InitItemList,
         InitItemCountList, InitCostumeList, InitFigureList, InitUserMarkList, LimitMaxGold, LimitMaxCash, LimitMaxSP,
         LimitMaxRP, LimitMaxAP, LimitMaxBP, LimitMaxBattleCoin, LimitMaxFriendPoint, LimitMaxItemStack,
         LimitMaxSkillPT, LimitMaxDP, LimitMaxWP, AccountMaxLevel, AccountLevelUpGroup, APUpdateTimeSec,
         BPUpdateTimeSec, BPMaxCount, BaseItemSlotCount, MaxItemSlotCount, AddItemSlotCount, AddItemSlotGold, MatCount,
         RPRatePerTicket, MaxMailCnt, DefaultDelMailDay, DefaultMailTypeID, WeeklyMailTypeID, WeeklyResetDay,
         WeeklyResetTime, EvtResetGachaReqCnt, EvtResetGachaMaxNum, MultipleList, MultipleRewardRateList,
         ReturnUserRule, AwakeSkillClearCash, AwakeOpenGrade, CharMaxGrade, CharStartAwakenGrade, CharGradeStatRate,
         CharMaxLevel, CharLevelUpGroup, CharFavorMaxLevel, CharFavorLevelUpGroup, CharOpenTermsLevel,
         CharCardSlotLimitLevel, CharSkillSlotLimitLevel, CharWeaponSlotLimitLevel, CharLoginMsgAddHour,
         CharLoginMsgStringIdx, CharOpenAddAP, CharAwakeGetWP, CharWPStartGrade, CharLevelGetWP, CharWPStartLevel,
         WeaponGradeSlot, WeaponGradeSlotWakeInc, WeaponLevelupCostByLevel, WeaponExpMatWeigth, WeaponMaxLevel,
         WeaponWakeIncLevel, WeaponWakeMax, WeaponWakeStatRate, WeaponMaxSkillLevel, WeaponSkillLvStatRate,
         WeaponSubSlotStatBySLV, WeaponSkillLevelupCostByGrade, GemLevelupCostByGrade, GemExpMatWeigth, GemMaxLevel,
         GemMaxWake, GemWakeStatRate, CardLevelupCostByLevel, CardExpMatWeigth, CardMaxLevel, CardWakeIncLevel,
         CardWakeMax, CardWakeStatRate, CardMaxSkillLevel, CardSkillLvStatRate, CardSubSlotStatBySLV,
         CardSkillLevelupCostByGrade, CardFavorMaxLevel, CardFavorBonusDropRate, CardChangeGold, CardChangeCash,
         LevelUpBonusRate, LevelUpBonusRatio, FacilityCardGradeBaseSubTimeRatio, FacilityCardGradeSubTimeRatio,
         MaxServerRoomSaveSlot, StageMissionClearCash, StageGoldDropAddRate, StageGoldDropAddMaxRate,
         StageDailyCostTicketRate, GetDPValue, SpecialModeRefreshTime, SpecialModeRewardCash, SpecialModeChangeItemCnt,
         SpecialModeResetItemCnt, TimeAttackModeRecordDay, ArenaEndDay, ArenaEndTime, ArenaEndResultHour,
         ArenaInitScore, ArenaSubScore, ArenaMailTypeID, ArenaPromotionCnt, ArenaMinRateScore, ArenaMaxRateScore,
         ArenaScoreBuffRate, ArenaUseItemCoinRate, ArenaCoinBuffRate, ArenaCoinWinStreakRate, ArenaCoinBuffPrice,
         ArenaMaxRankCnt, ArenaMatchMinCnt, ArenaMatchWinStreakCnt, ArenaUseBP, ArenaWinRate, ArenaBaseCoin,
         ArenaBaseScore, ArenaLoseScoreRate, BadgeMinOptVal, BadgeMaxOptVal, BadgeLvCnt, BadgeLvInitCost,
         BadgeLvInitMatCnt, BadgeSellPrice, BadgeSetAddRate, BadgeLvUpMatCntByLv, BadgeLvUpRateByLv, BadgeLvUpCostByLv,
         FriendAddMaxNumber, FriendAskMaxNumber, FriendReadyMaxNumber, FriendSendFPCoolHour, FriendSendFPGetValue,
         FriendReceiveFPGetValue, FriendRecommendMaxNumber, FriendRecommendRndNumber, FriendRecommendTimeSec,
         FriendCharUseItemCnt, FriendCharUseFPGetValue, WpnDepotItemReqGroup, WpnDepotBaseRatio, WpnDepotLvRatio,
         WebNotice, WebHelp, WebQuestions, WebTermsofservice, WebCashpaymentmethod,
         WebSpecifiedCommercialTransactionsAct, WebLanguageAddrList, NetTimeOutSend, NetTimeOutConnect, NetTitleOutSend,
         AchieveContributionGroupID, TicketAPStoreID, TicketBPStoreID, PrivateRoomOpenRank, TutorialGachaStoreID,
         SalePremiumGachaStoreID, SaleGoldGachaStoreID, FreeGachaStoreID, ArenaOpenRank, ReviewOpenRank,
         StageTypeOpenIDList, LoadingPopupBGList, MessageEventDuration, MessageToastDuration, NoticeLevelUpDuration,
         NoticeOpenDuration, NoticePopupDuration, MissionStartNoticeDuration, DefenceModeWarningNoticeDuration,
         ResultGaugeDuration, ResultGoodsDuration, ResultItemDuration, TestDuration, TextColor, GemGaugeColor,
         MultipleRewardRateColor, CostumeGradeColor, MonsterGradeColor, GachaNameColor, GachaRateColor,
         GachaPickupFontColor, AnimationCurve, NameMaxLength, NameAddLength, WordMaxLength, WordAddLength, NotchTake,
         SpecialBuyOpenStageCnt, SpecialBuyCloseCnt, SpecialBuyLimitLv, SpecialCheckSection, SpecialCheckDifficulty,
         NightPushStartTime, NightPushEndTime, ScreenShotMaxSelectCount, ScreenShotCountPerPage, ScreenShotPageCount,
         ScreenShotWidthRatio, ScreenShotHeightRatio, ScreenShotGIFRatio, MonthlyFeeTotalDay, MonthlyFeeLimitMin)
