/*
 * Declares the stage screen, whose work falls into two halves: taking and starting a stage, and
 * showing what it holds. InitComponent goes from StageID to _stagetabledata and the clear records,
 * and Renewal fills the parts from them. On the way Renewal works out _dropitemlist and
 * _finalticket, which the item slots and the start then read, so both are good only after a
 * Renewal. The bonus stages come from outside and have to be handed over before InitComponent
 * meets a stage of that type.
 */
#pragma once
#include <memory>
#include <vector>

#include "game/data/GameTable_Stores.h"
#include "game/data/RewardData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UICampaignMarkUnit.h"
#include "game/ui/framework/UIChallengeUnit.h"
#include "game/ui/framework/UIGoodsPopup.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/UIUserCharListSlot.h"

struct CharData;
// Declaring the names is enough, since shared_ptr members and pointer parameters don't need the
// full types; a .cpp that looks inside includes their headers.
struct EventSetData;
struct PktMsgType;
struct StageClearData;
struct TimeAttackClearData;

// What a stage holds, what it costs and who will fight: the last screen before a battle. StageID tells the stage. The
// start goes through all checks that stand between the player and the stage.
class UIStageDetailPopup : public FComponent, public ItemSlotOwner {
  CLASS(UIStageDetailPopup, FComponent)
 public:
  Part<SceneObject> kTitleStory, kTitleDaily;
  Part<SceneObject> kChallenge, CharacteristicObj, kTimeAttack;  // one of them is shown
  Part<SceneObject> kTicketPopupCount;
  Part<SceneObject> kTimeAttackOn, kTimeAttackOff;  // with a record, and without
  Part<TextLabel> kStoryNameLabel_00;               // the stage's description
  Part<TextLabel> kStoryNameLabel_01;               // and its name
  Part<TextLabel> kDailyNameLabel;
  std::vector<Part<TextLabel>> kDayLabelList;
  Part<SceneObject> kDailyMark;
  Part<TextLabel> kCharLevel;
  Part<AtlasSprite> kCharGrade, kCharNameSpr;
  Part<TextureView> kCharTexture;
  Part<PushButton> kCharChangeBtn;
  Part<AtlasSprite> kTicketIconSpr;
  Part<TextLabel> kTicketLabel;
  // Never both: the second is for bonus stages, the first for others that exist at a higher
  // difficulty.
  Part<FTab> kDifficultyTab, TabBonusStageDifficult;
  Part<SceneObject> kChallengeClear;
  // Their lengths come from the layout and needn't match the data: missions without a unit aren't
  // shown, and spare characteristic units are hidden.
  std::vector<Part<UIChallengeUnit>> kChallengeUnitList, ListUnitCharacteristic;
  Part<TextLabel> kChallengeRewardLabel;
  Part<UIUserCharListSlot> kUserCharListSlot;
  Part<TextLabel> kHighestScoreLabel, kDateRemainLabel, kTimeAttackRemainTimeDescLb;
  Part<TextLabel> kMultipleLabel;
  Part<AtlasSprite> kMultipleTicketIconSpr;
  Part<TextLabel> kMultipleRewardLabel;
  Part<UICampaignMarkUnit> kCampaignMarkUnit;
  Part<AtlasSprite> kStorySpr;   // it tells part of the story
  Part<AtlasSprite> kNoticeSpr;  // the character can be improved
  Part<PushButton> kEnemyInfoBtn;
  Part<SceneObject> kCardTypeCondiObj;
  Part<TextLabel> kCardTypeChallengeTitleLb, kCardTypeChallengeDescLb;
  Part<AtlasSprite> kCardTypeSpr;
  Part<FList> _ItemListInstance;

  // The order of the list is the order of the tabs, and SelectBonusStage takes the first uncleared
  // entry, so the stages must come in the order of play.
  void SetEventBonusStageInfo(std::vector<BonusStageInfo> list) { mListEventBonusStageInfo = std::move(list); }
  const std::vector<GameTable::Random::Param>& DropItemList() const { return _dropitemlist; }
  void SetDayString(int index, int day);
  void HideBPTicketObj();
  // For both tab callbacks, the result tells whether the selection is accepted.
  bool OnDifficultyTabSelect(int nSelect, SelectEvent type);
  bool OnTabBonusStageDifficult(int nSelect, SelectEvent type);

  void OnClick_BackBtn();
  void OnClick_CancleBtn() { OnClickClose(); }
  // The step may leave the range; ChooseMultiple brings it back.
  void OnClick_MinusBtn() { ChooseMultiple(_multipleindex - 1); }
  void OnClick_PlusBtn() { ChooseMultiple(_multipleindex + 1); }
  void OnClick_StartBtn();
  void OnClick_CharChangeBtn();
  void OnClick_CharInfoBtn();
  void OnClick_EnemyInfoBtn();

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  // Empty for a slot whose index lies outside the list of drops.
  std::optional<RewardData> Offered(const UIItemListSlot& slot) const override;

 private:
  using Stage = GameTable::Stage::Param;
  bool IsOf(eSTAGETYPE type) const;
  // The stage must not be null, as its ID is read at once.
  void TakeStage(const Stage* stage);
  void SelectDifficulty();
  const GameTable::Stage::Param* AtDifficulty(int difficulty) const;
  void SelectBonusStage();
  void ChooseMultiple(int index);

  // What it shows: UIStageDetailPopup_Contents.cpp
  void ShowRecord();
  void ShowCharacteristics();
  void ShowMissions();
  void ShowChar();
  void ShowDrops();
  void ShowCardCondition();
  void ShowCost();
  void AddDropItemList(int dropid);
  void _UpdateItemListSlot(int index, UIItemListSlot& slot);
  int _GetItemElementCount() { return static_cast<int>(_dropitemlist.size()); }

  void StartStage();
  void OnNetGameStart(int result, const PktMsgType* reply);
  void OnSkillOutGameStart(int result, const PktMsgType* reply);

  // Points into the stage table. It is null until InitComponent finds a stage, so Renewal and
  // OnClick_StartBtn test it.
  const Stage* _stagetabledata = nullptr;
  std::shared_ptr<StageClearData> _stagecleardata;
  std::shared_ptr<EventSetData> _eventSetData;
  std::shared_ptr<TimeAttackClearData> _timeattackcleardata;
  std::int64_t _seletecuid = -1;  // who will fight
  // Worked out only for stages that ask for cards. For others _stageCondiDropItemCnt is 0, so no
  // slot reads an old value.
  bool _cardEquipFlag = false;    // and has the cards that the stage asks for
  // Holds each product once. The drops tied to the stage's condition come first and the ordinary
  // ones after them; the slots rely on that order.
  std::vector<GameTable::Random::Param> _dropitemlist;
  // With 2 here and 5 drops in the list, slots 0 and 1 get the card mark.
  int _stageCondiDropItemCnt = 0;  // the first ones, for those cards
  bool _bmark = false;             // a daily stage, and this is its day
  // A position in the config's MultipleList, not the factor. It returns to 0 with another stage or
  // a new opening of the screen.
  int _multipleindex = 0;
  // The whole price, with reductions and the multiple in it: ShowCost sets it and the start is
  // checked against it.
  int _finalticket = 0;
  std::vector<BonusStageInfo> mListEventBonusStageInfo;
  // Null without a manager, so each use tests it.
  Ref<UIGoodsPopup> mUIGoodsPopup;
};
DESCRIBE(UIStageDetailPopup, kTitleStory, kTitleDaily, kChallenge, CharacteristicObj, kTimeAttack, kTicketPopupCount,
         kTimeAttackOn, kTimeAttackOff, kStoryNameLabel_00, kStoryNameLabel_01, kDailyNameLabel, kDayLabelList,
         kDailyMark, kCharLevel, kCharGrade, kCharNameSpr, kCharTexture, kCharChangeBtn, kTicketIconSpr, kTicketLabel,
         kDifficultyTab, TabBonusStageDifficult, kChallengeClear, kChallengeUnitList, ListUnitCharacteristic,
         kChallengeRewardLabel, kUserCharListSlot, kHighestScoreLabel, kDateRemainLabel, kTimeAttackRemainTimeDescLb,
         kMultipleLabel, kMultipleTicketIconSpr, kMultipleRewardLabel, kCampaignMarkUnit, kStorySpr, kNoticeSpr,
         kEnemyInfoBtn, kCardTypeCondiObj, kCardTypeChallengeTitleLb, kCardTypeChallengeDescLb, kCardTypeSpr,
         _ItemListInstance)
OPERATIONS(UIStageDetailPopup, OnClick_BackBtn, OnClick_CancleBtn, OnClick_MinusBtn, OnClick_PlusBtn, OnClick_StartBtn,
           OnClick_CharChangeBtn, OnClick_CharInfoBtn, OnClick_EnemyInfoBtn)
