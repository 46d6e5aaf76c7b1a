#pragma once
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "game/data/BookData.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/store/gacha/UIGachaBtnUnit.h"
#include "game/ui/store/gacha/UIGachaGuerrilaRewardSlot.h"

class UIBannerSlot;
class UIDesireShopListSlot;
class UIGachaTicketListSlot;
struct PktMsgType;

// The lobby's screen of draws. Its tabs come from the tables and, for a time, from the server. A press is checked,
// confirmed and sent; the answer is played as a cut scene.
class UIGachaPanel : public FComponent {
  CLASS(UIGachaPanel, FComponent)
 public:
  struct GachaTabParam {
    DateTime StartDate, EndDate;
    int ID{};  // -1: of the server
    std::string Type;
    int Category{};
    std::string TabIcon, BGTaxture;  // sprites, or pictures where the draws are named
    int StoreID1{-1}, StoreID2{-1};  // rows of StoreDisplayGoodss
    int StoreID3{-1}, StoreID4{-1};  // the same draws for tickets
    bool NamesDraws() const { return StoreID1 != -1 && StoreID2 != -1; }
  };

  Part<SceneObject> kBasciGacha, kTicket;
  Part<TextureView> kBasicTex;
  Part<AtlasSprite> kBasicSpr;
  Part<TextLabel> kNameLabel, kDescLabel;  // what can be drawn
  Part<SceneObject> kDate;
  Part<TextLabel> kDateLabel;
  std::vector<Part<UIGachaBtnUnit>> kGachaBtnUnitList;
  Part<FList> _BannerListInstance, _TicketGachaListInstance, _DesireListInstance;
  Part<SceneObject> kGachaGaugeObj;
  Part<UIGaugeUnit> kGachaGauge;
  Part<SceneObject> kGuerrillaReward1;  // one reward for many draws, or two
  Part<UIGachaGuerrilaRewardSlot> kGurrillaRewardListSlot1;
  Part<SceneObject> kGuerrillaReward2;
  std::vector<Part<UIGachaGuerrilaRewardSlot>> kGurrillaRewardListSlot2;
  std::vector<Part<SceneObject>> kTicketTypeOffObjs;
  Part<SceneObject> kDesireShopObj;
  Part<AtlasSprite> kDesireBGSpr;
  Part<UIGaugeUnit> kDesireGaugeUnit;
  Part<SceneObject> kDesireGaugeMaxEff;

  std::vector<CardBookData> CardBookList;  // the card book as it was before the draw

  int SeleteTab() const { return _selectTab; }
  void SetSeleteTab(int tab);
  void SendStoreDisplayID(int displayid);
  void ReGacha();                                                     // the last draw once more
  const GameClientTable::StoreDisplayGoods::Param* SameDraw() const;  // which that is: for crystals without tickets
  // Puts what was drawn into GameInfo's RewardList, in the order of the show, and marks who is new. False without it.
  static bool TakeDraws(const PktMsgType* pktmsg, const std::vector<CardBookData>& precardbooklist);

  void OnClick_GachaBtnUnit(int index);
  void OnClick_GachaBtnUnit_00() { OnClick_GachaBtnUnit(0); }
  void OnClick_GachaBtnUnit_01() { OnClick_GachaBtnUnit(1); }
  void OnClick_PercentageBtn();

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

  void TakeOffers(const std::string& selected);
  void MakeTabs();
  void OrderTickets();
  void ShowDraws(const GachaTabParam& tab);
  void ShowOffer();
  const DisplayGoods* FirstDraw() const;
  void ShowBasic(const GachaTabParam& tab, bool animated);
  void ShowDesire(const GachaTabParam& tab);
  void SetGachaGuerrillaMission(const GachaTabParam& tab);
  void ShowGuerrillaRewards(const RecordList<GuerrillaMissionData>& missions);
  void OnMsg_Purchase();
  void OnNetPurchase(int result, const PktMsgType* pktmsg);
  void PlayDraw();

  int TabCount() { return static_cast<int>(_gachatablist.size()); }
  void FillTab(int index, UIBannerSlot& slot);
  int TicketCount() { return static_cast<int>(_ticketgachalist.size() / 2); }
  void FillTicket(int index, UIGachaTicketListSlot& slot);
  void MakeWishes();
  int WishCount() { return static_cast<int>(_desirelist.size()); }
  void FillWish(int index, UIDesireShopListSlot& slot);

  bool _bsendfree = false;
  int _sendstoreid = -1;  // of the last draw that was pressed
  int _selectTab = 0;
  std::vector<GachaTabParam> _gachatablist;
  std::vector<const DisplayGoods*> _oriticketgachalist, _ticketgachalist;  // in pairs: one draw, and several
  std::vector<const GameTable::Store::Param*> _desirelist;                 // what wish points buy
};
DESCRIBE(UIGachaPanel, kBasciGacha, kTicket, kBasicTex, kBasicSpr, kNameLabel, kDescLabel, kDate, kDateLabel,
         kGachaBtnUnitList, _BannerListInstance, _TicketGachaListInstance, _DesireListInstance, kGachaGaugeObj,
         kGachaGauge, kGuerrillaReward1, kGurrillaRewardListSlot1, kGuerrillaReward2, kGurrillaRewardListSlot2,
         kTicketTypeOffObjs, kDesireShopObj, kDesireBGSpr, kDesireGaugeUnit, kDesireGaugeMaxEff)
OPERATIONS(UIGachaPanel, OnClick_GachaBtnUnit_00, OnClick_GachaBtnUnit_01, OnClick_PercentageBtn)
