#pragma once
#include <array>

#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameTable.h"
#include "game/ui/battle/UIRewardBoxListSlot.h"
#include "game/ui/framework/UIGaugeUnit.h"

struct GameResultData;
struct PktMsgType;

// What a won stage brought, told in the lobby: experience of the account and of the character, favour of her cards,
// gold, and boxes that open one by one. It halts at each new rank until the popup about it is closed.
class UIBattleResultPopup : public FComponent {
  CLASS(UIBattleResultPopup, FComponent)
 public:
  Part<TextureView> kStagePicture;  // behind everything
  Part<TextLabel> kStageNameLabel, kStageNameLabel1, kStageNameLabel2;
  Part<TextureView> kUserIconTex;
  Part<TextLabel> kUserLevelLabel, kUserAddExpLabel;
  Part<UIGaugeUnit> kUserGaugeUnit;
  Part<SceneObject> kUserLevelUp;
  Part<TextureView> kCharIconTex;
  Part<TextLabel> kCharNameLabel, kCharLevelLabel, kCharAddExpLabel;
  Part<UIGaugeUnit> kCharGaugeUnit;
  Part<SceneObject> kCharLevelUp;
  std::vector<Part<SceneObject>> kCardOn, kCardOff;  // a place with a card, and without
  std::vector<Part<AtlasSprite>> kCardIconBGSpr;
  std::vector<Part<TextureView>> kCardIconTex;
  std::vector<Part<TextLabel>> kCardLevelLabel, kCardAddExpLabel;
  std::vector<Part<UIGaugeUnit>> kCardGaugeUnit;
  std::vector<Part<SceneObject>> kCardLevelUp;
  std::vector<Part<UIGoodsUnit>> kGoodsUnitList;  // gold, room points
  Part<PushButton> kConfirmBtn, kRetryBtn;
  Part<FList> _ItemListInstance;

  bool bContinue = true;  // the account's bar goes on; UserRankUpPopup sets it when it closes

  void InvokeShowUserRankUp();
  void SetExpGainUserTween(float ftime);
  void SetExpGainCharTween(float ftime);
  void SetExpGainCardTween(int i, float ftime);
  void EndResult(bool buser);  // at once to the end; buser: the account's bar only
  void NotiCheck();
  void OnClick_Confirm();
  void OnClick_Retry();

  void Plan(ScreenPlan& plan) const override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFixedStep() override;
  bool IsBackButton() const override;
  void OnClickClose() override { OnClick_Confirm(); }

 private:
  // Something that gains experience before the player's eyes.
  struct Track {
    int level = 0, exp = 0;  // shown, and before the stage
    int shown = kIdle;       // of the gain so far
    RoutineHandle run;
  };
  static const GameResultData& Record();
  static bool UserGained();
  struct Gauge {  // how far a level is filled, and whether it is the last one
    float share;
    bool isMax;
  };
  static constexpr int kIdle = -1, kCards = 3, kChar = 3, kUser = 4;

  void InitResult();
  void InitUser();
  void InitChar();
  void InitCards();
  void InitRewards();

  Routine Result();
  Routine Count(int track, int gain, float seconds);
  void StartCount(int track, int gain, float seconds);

  void DrawUser();
  void DrawChar();
  void DrawCard(std::size_t i);
  void ShowLevelUp(const Part<SceneObject>& mark, const Part<TextLabel>& levelLabel);
  Gauge UserGauge(int level, int exp) const;
  Gauge CharGauge(int level, int exp) const;
  static void Fill(const Part<UIGaugeUnit>& unit, Gauge gauge);
  void ShowRankUp(int level);

  void ShowGoods(std::size_t i);
  void Finish(bool inTutorial);
  void NoticeNewModes();

  void StartStage();
  void OnSkillOutGameStart(int result, const PktMsgType* pktmsg);
  void OnNetGameStart(int result, const PktMsgType* pktmsg);

  void _UpdateItemListSlot(int index, UIRewardBoxListSlot& slot);
  int _GetItemElementCount() { return static_cast<int>(_rewarddatalist.size()); }

  std::array<Track, 5> _tracks;  // the cards, the character, the account
  int _curchargrade = 0;
  std::shared_ptr<CharData> _chardata;
  std::array<std::shared_ptr<CardData>, kCards> cardlist;
  const GameTable::Stage::Param* mStageData = nullptr;
  eSTAGE_CONDI _cardCondiType{};
  bool _cardCondiMissionClear = false;
  bool _blevelupcardvoice = false;  // one card has spoken
  int _goodscount = 1;              // only the gold is told
  std::vector<RewardData> _rewarddatalist;
  std::vector<Ref<UIRewardBoxListSlot>> _rewardlist;  // closed boxes, in their order
  RoutineHandle _result;
  bool mRetry = false;
  std::int64_t _seletecuid = -1;
  int _multipleindex = -1;
};
DESCRIBE(UIBattleResultPopup, kStagePicture, kStageNameLabel, kStageNameLabel1, kStageNameLabel2, kUserIconTex,
         kUserLevelLabel, kUserAddExpLabel, kUserGaugeUnit, kUserLevelUp, kCharIconTex, kCharNameLabel, kCharLevelLabel,
         kCharAddExpLabel, kCharGaugeUnit, kCharLevelUp, kCardOn, kCardOff, kCardIconBGSpr, kCardIconTex,
         kCardLevelLabel, kCardAddExpLabel, kCardGaugeUnit, kCardLevelUp, kGoodsUnitList, kConfirmBtn, kRetryBtn,
         _ItemListInstance)
OPERATIONS(UIBattleResultPopup, OnClick_Confirm, OnClick_Retry)
