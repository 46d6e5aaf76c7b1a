/*
 * Shows a heroine's costumes and lets the player try them on, wear them and buy them. Choosing a
 * slot sets the costume's id, colour and part bits and dresses her from a copy of her data, so
 * trying on doesn't alter what she wears. The switches change those three values, Renewal draws
 * the buttons from them, and the equip request sends them. Buying goes through a question, a
 * second check of the price and the server's reply. When the tab closes, she is dressed from her
 * own data again.
 */
#include <algorithm>

#include "game/app/VoiceMgr.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/Animations.h"
#include "game/data/AccountEnums.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CharViewer.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/Sales.h"

using Param = UIValue::EParamType;
using Costume = GameTable::Costume::Param;
using Product = GameTable::Store::Param;

// One of a heroine's costumes.
class UICostumeListSlot : public FSlot {
  CLASS(UICostumeListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr, kBGDisSpr;  // of those that the player has, and others
  Part<AtlasSprite> kSelSpr, kTrySpr;   // shown on her; worn
  Part<TextureView> kIconTex;

  void UpdateSlot(const Costume& row, const CharData& heroine, bool chosen);
  void OnClick_Slot();

 private:
  // The costume shown in this slot, handed to the panel on a click; 0 until the first UpdateSlot.
  int _id = 0;
};
DESCRIBE(UICostumeListSlot, kBGSpr, kBGDisSpr, kSelSpr, kTrySpr, kIconTex)
OPERATIONS(UICostumeListSlot, OnClick_Slot)
REGISTER_CLASS(UICostumeListSlot)

// A heroine tries her costumes on, with their colours, hair and accessories, puts them on and buys them.
class UICharInfoTabCostumePanel : public FComponent {
  CLASS(UICharInfoTabCostumePanel, FComponent)
 public:
  Part<FList> _CostumeListInstance;
  Part<TextLabel> kNameLabel;
  // One of these is seen
  Part<PushButton> kBuyBtn, kEquipBtn, kEquipSetColorBtn;
  Part<SceneObject> kDeactivated;  // she wears it as it is shown
  Part<UIGoodsUnit> kBuyGoodsUnit;
  Part<TextLabel> kBuySaleValueLabel;  // the full price, on a plate that is seen during a sale
  // What can be changed about it
  Part<PushButton> kHairBtn, kColorBtn, kAttachBtn, BtnOtherParts;
  Part<TextLabel> kColorCountLabel;
  Part<AtlasSprite> kAttachOn, kAttachOff, SprOtherPartsOn, SprOtherPartsOff;
  // What it adds to her strength, and what all do that the player has
  std::vector<Part<UIStatusUnit>> kCostumeStatList, kTotalStatList;
  Part<TextLabel> kCostumeStatEmptyLabel;

  void SetSeleteCostumeID(int id);

  void OnClick_ViewBtn();
  void OnClick_ColorBtn();
  void OnClick_HairBtn() { Switch(eCostumeStateFlag::CSF_HAIR); }
  void OnClick_AttachBtn() { Switch(eCostumeStateFlag::CSF_ATTACH_1); }
  void OnBtnOtherParts() { Switch(eCostumeStateFlag::CSF_ATTACH_2); }
  void OnClick_EquipBtn();
  void OnClick_BuyBtn();

  void OnCreated() override;
  void OnDisabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  int _GetCostumeElementCount() { return static_cast<int>(_costumelist.size()); }
  void _UpdateCostumeListSlot(int index, UICostumeListSlot& slot);
  // Null when the tables have no costume with the chosen id, so callers test it before use.
  const Costume* Chosen() const { return Tables::Game().FindCostume(_seletecostumeid); }
  const Product* ProductOf(const Costume& costume) const { return Tables::Game().FindStore(costume.StoreID); }
  // Compares the costume alone. Whether its colour or parts differ from what she wears is worked
  // out in ShowNextStep.
  bool Worn() const { return _chardata && _chardata->EquipCostumeID == _seletecostumeid; }
  // The shift binds tighter than the &, so this tests a single bit: for a part with the value 2 it
  // is 1 << 2 = 4.
  bool IsOn(eCostumeStateFlag part) const { return _parts & 1 << +part; }
  void Switch(eCostumeStateFlag part);
  void ShowSwitches(const Costume& costume);
  void ShowStats(const Costume& costume);
  void ShowNextStep(const Costume& costume);
  void ShowPrice(const Product& product);
  void OnMsg_Purchase(int costume);
  void OnNetPurchase(int result, const PktMsgType* pktmsg);
  void OnNetCharCostumeEquip(int result, const PktMsgType* pktmsg);

  // Her own data, null when no heroine was found. What she tries on goes into a copy and the three
  // values below.
  std::shared_ptr<CharData> _chardata;
  // In the order of the slots. The rows belong to the game tables, not to this list.
  std::vector<const Costume*> _costumelist;
  // Shown on her:
  int _seletecostumeid = 0;
  int _costumecolor = 0;
  int _parts = 0;  // a bit for each eCostumeStateFlag
};
DESCRIBE(UICharInfoTabCostumePanel, _CostumeListInstance, kNameLabel, kBuyBtn, kEquipBtn, kEquipSetColorBtn,
         kDeactivated, kBuyGoodsUnit, kBuySaleValueLabel, kHairBtn, kColorBtn, kAttachBtn, BtnOtherParts,
         kColorCountLabel, kAttachOn, kAttachOff, SprOtherPartsOn, SprOtherPartsOff, kCostumeStatList, kTotalStatList,
         kCostumeStatEmptyLabel)
OPERATIONS(UICharInfoTabCostumePanel, OnClick_ViewBtn, OnClick_ColorBtn, OnClick_HairBtn, OnClick_AttachBtn,
           OnBtnOtherParts, OnClick_EquipBtn, OnClick_BuyBtn)
REGISTER_CLASS(UICharInfoTabCostumePanel)

// ---- The list

void UICostumeListSlot::UpdateSlot(const Costume& row, const CharData& heroine, bool chosen) {
  _id = row.ID;
  const bool owned = GameInfo::Instance().HasCostume(row.ID);
  kBGSpr.Show(owned);
  kBGDisSpr.Show(!owned);
  kSelSpr.Show(chosen);
  // Compares with her own data, so this mark stays on the costume she really wears while she tries
  // on another.
  kTrySpr.Show(heroine.EquipCostumeID == row.ID);
  kIconTex->texture = LoadIcon("Item/" + row.Icon + ".png");
  // A costume that the player lacks is dimmed to 0.6, but not while it is the chosen one.
  kIconTex->colour.a = owned || chosen ? 1 : 0.6f;
}

void UICostumeListSlot::OnClick_Slot() {
  // Does nothing when the slot has no parent or the parent carries no costume tab.
  if (auto* tab = ParentGO ? ParentGO->Own<UICharInfoTabCostumePanel>() : nullptr) tab->SetSeleteCostumeID(_id);
}

void UICharInfoTabCostumePanel::_UpdateCostumeListSlot(int index, UICostumeListSlot& slot) {
  // Needs an index below the count and a heroine. InitComponent leaves the list empty when there
  // is none, so no slot is asked for then.
  const Costume& row = *_costumelist[static_cast<std::size_t>(index)];
  slot.UpdateSlot(row, *_chardata, row.ID == _seletecostumeid);
}

static bool IsOnDisplay(const Costume& costume) {
  const auto* display =
      Tables::Client().FindStoreDisplayGoods([&](const auto& row) { return row.StoreID == costume.StoreID; });
  // A costume without a display row counts as not on display. With one, a true answer from the
  // time check counts as on display.
  return display && GameSupport::IsStoreGoodsTimeExpire(*display);
}

static std::vector<const Costume*> CostumesFor(int heroine) {
  std::vector<const Costume*> found = Tables::Game().FindAllCostume([heroine](const Costume& row) {
    // The number is her id in the character table, not the uid of the player's own copy of her.
    if (row.CharacterID != heroine) return false;
    // Costumes that the player has are listed regardless of the store. Others need both PreVisible
    // and a display row that passes the time check.
    return GameInfo::Instance().HasCostume(row.ID) || (row.PreVisible != 0 && IsOnDisplay(row));
  });
  // Stable, so costumes with the same OrderNum keep the order in which the tables gave them.
  std::ranges::stable_sort(found, {}, &Costume::OrderNum);
  return found;
}

void UICharInfoTabCostumePanel::OnCreated() {
  Base::OnCreated();
  Type = TYPE::Tab;
  _CostumeListInstance->Shows(this, &UICharInfoTabCostumePanel::_GetCostumeElementCount,
                              &UICharInfoTabCostumePanel::_UpdateCostumeListSlot);
}

void UICharInfoTabCostumePanel::InitComponent() {
  UIValue& values = UIValue::Instance();
  _chardata = GameInfo::Instance().GetCharData(values.GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  _costumelist.clear();
  // The list was cleared just before, so this update removes the slots of an earlier heroine.
  if (!_chardata) return _CostumeListInstance->UpdateList(true);
  _costumelist = CostumesFor(_chardata->TableID);
  const int wanted = values.GetValueOr(Param::CharCostumeID, 0);
  // A wanted costume that isn't in her list, such as another heroine's or the default 0, gives way
  // to the one she wears.
  const bool listed = std::ranges::find(_costumelist, wanted, &Costume::ID) != _costumelist.end();
  // Chosen before the list is built, because the slots compare their rows with _seletecostumeid to
  // mark the chosen one.
  SetSeleteCostumeID(listed ? wanted : _chardata->EquipCostumeID);
  _CostumeListInstance->UpdateList(true);
}

// ---- She tries them on

static void Dress(const std::shared_ptr<CharData>& heroine, eAnimation pose, eFaceAnimation face) {
  RenderTargetChar& view = RenderTargetChar::Instance();
  // Builds her from the data passed in, which is a copy while she tries something on and her own
  // data when the tab closes.
  view.InitRenderTargetChar(heroine->TableID, heroine->CUID, heroine, true, eCharacterType::Character);
  // Must follow the setup above, as it works on the player now in the view.
  ShowAtHome();
  if (view.RenderPlayer()) view.RenderPlayer()->PlayAni(pose, 0, face, 0);
}

void UICharInfoTabCostumePanel::SetSeleteCostumeID(int id) {
  // The bits that the buttons of this tab can change. Other bits of CostumeStateFlag are masked
  // out and aren't carried into _parts.
  constexpr int kSwitches =
      1 << +eCostumeStateFlag::CSF_HAIR | 1 << +eCostumeStateFlag::CSF_ATTACH_1 | 1 << +eCostumeStateFlag::CSF_ATTACH_2;
  _seletecostumeid = id;
  // The id must be set by now, since Worn compares with it. The worn costume starts with her saved
  // colour and parts, another one with colour 0 and no bits set.
  _costumecolor = Worn() ? _chardata->CostumeColor : 0;
  _parts = Worn() ? _chardata->CostumeStateFlag & kSwitches : 0;
  // Needs a heroine. The copy takes the tried values, so closing the tab can restore her from
  // _chardata.
  const auto wearer = std::make_shared<CharData>(*_chardata);
  wearer->EquipCostumeID = id;
  wearer->CostumeColor = _costumecolor;
  wearer->CostumeStateFlag = _parts;
  Dress(wearer, eAnimation::Lobby_Costume, eFaceAnimation::Costume);
  Renewal(true);
}

// The next tab is open already; with the weapons she takes them up.
void UICharInfoTabCostumePanel::OnDisabled() {
  Base::OnDisabled();
  // The view or its player may be gone by the time the tab closes, and then there is nobody to
  // dress.
  if (!_chardata || !RenderTargetChar::HasInstance() || !RenderTargetChar::Instance().RenderPlayer()) return;
  // Drops what was tried on but not put on.
  Dress(_chardata, eAnimation::Idle01, eFaceAnimation::Idle01);
  auto* panel = _manager ? _manager->GetActiveUI<UICharInfoPanel>("CharInfoPanel") : nullptr;
  // Dress has just hidden the attached objects through ShowAtHome, after the weapon tab opened.
  // Renewing the panel renews that tab as well.
  if (panel && panel->CharinfoTab() == eCHARINFOTAB::WEAPON) panel->Renewal(true);
}

void UICharInfoTabCostumePanel::Switch(eCostumeStateFlag part) {
  // Flips one bit and leaves the others: for a part with the value 1, _parts goes from 0 to 2 and
  // with the next click back to 0.
  _parts ^= 1 << +part;
  // Changes the body of the figure already there, without the new setup and pose that Dress
  // brings.
  RenderTargetChar::Instance().SetCostumeBody(_seletecostumeid, _costumecolor, _parts);
  Renewal(true);
}

void UICharInfoTabCostumePanel::OnClick_ColorBtn() {
  const Costume* costume = Chosen();
  if (!costume) return;
  // With three colours this runs 0, 1, 2 and back to 0. The max keeps a ColorCnt of 0 from
  // dividing by zero; the colour then stays 0.
  _costumecolor = (_costumecolor + 1) % std::max(1, costume->ColorCnt);
  RenderTargetChar::Instance().SetCostumeBody(_seletecostumeid, _costumecolor, _parts);
  Renewal(true);
}

void UICharInfoTabCostumePanel::OnClick_ViewBtn() {
  auto* panel = _manager ? _manager->GetActiveUI<UICharInfoPanel>("CharInfoPanel") : nullptr;
  if (!panel) return;
  SceneObject& picture = panel->kCharTex->object();
  CharViewer::ShowCharPopup("CharInfoPanel", picture, picture.parent());
}

// ---- What is shown of the chosen one

void UICharInfoTabCostumePanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const Costume* costume = _chardata ? Chosen() : nullptr;
  if (!costume) return;
  FLocalizeString::SetLabel(kNameLabel, costume->Name);
  kNameLabel->colour = EntryAt(Tables::Config().CostumeGradeColor, costume->Grade);
  ShowSwitches(*costume);
  ShowStats(*costume);
  ShowNextStep(*costume);
  // The slots are redrawn too, since the chosen and the worn costume may have changed.
  _CostumeListInstance->RefreshNotMove();
}

void UICharInfoTabCostumePanel::ShowSwitches(const Costume& costume) {
  const LobbyPlayer* heroine = RenderTargetChar::Instance().RenderPlayer();
  // Asked of the figure in the view, so she must be dressed before this runs. Without a body the
  // buttons for accessories and other parts are hidden.
  const CostumeBody* body = heroine ? heroine->costumeUnit()->CostumeBody() : nullptr;
  kHairBtn.Show(!costume.HairModel.empty());
  kColorBtn.Show(costume.ColorCnt > 1);
  // Colours count from 0 in the data and from 1 for the player.
  FLocalizeString::SetLabel(kColorCountLabel, std::to_string(_costumecolor + 1));
  kAttachBtn.Show(body && body->HasAccessory());
  // The two bits read in opposite ways: a set CSF_ATTACH_1 shows the off sprite, a set
  // CSF_ATTACH_2 the on sprite.
  const bool hidden = IsOn(eCostumeStateFlag::CSF_ATTACH_1), others = IsOn(eCostumeStateFlag::CSF_ATTACH_2);
  kAttachOn.Show(!hidden);
  kAttachOff.Show(hidden);
  BtnOtherParts.Show(body && body->HasOtherParts());
  SprOtherPartsOn.Show(others);
  SprOtherPartsOff.Show(!others);
}

void UICharInfoTabCostumePanel::ShowStats(const Costume& costume) {
  std::vector<int> stats;
  GameSupport::GetCostumePassvieStatList(costume, stats);
  kCostumeStatEmptyLabel.Show(stats.empty());
  for (std::size_t i = 0; i < kCostumeStatList.size(); ++i) {
    // Places beyond the costume's own stats are hidden, so none keeps a value from the costume
    // shown before.
    kCostumeStatList[i].Show(i < stats.size());
    // The stat's number is added to STAT_HP to get its text, so those text ids must follow one
    // another in the order of the stats.
    if (i < stats.size())
      kCostumeStatList[i]->InitStatusUnit(+eTEXTID::STAT_HP + stats[i],
                                          GameSupport::GetCostumePassvieStat(costume, stats[i]));
  }
  // Here the place in the list is the stat itself, so the layout must keep that order. Stats
  // without a bonus are filled in as well.
  for (int stat = 0; stat < static_cast<int>(kTotalStatList.size()); ++stat)
    kTotalStatList[static_cast<std::size_t>(stat)]->InitStatusUnit(+eTEXTID::STAT_HP + stat,
                                                                   GameSupport::GetCostumeStat(*_chardata, stat));
}

void UICharInfoTabCostumePanel::ShowNextStep(const Costume& costume) {
  const bool owned = GameInfo::Instance().HasCostume(costume.ID);
  // Matters only for the worn costume: going through the colours back to the saved one makes this
  // false again and brings back kDeactivated.
  const bool changed = _costumecolor != _chardata->CostumeColor || _parts != _chardata->CostumeStateFlag;
  // Null for a costume that is owned, worn or without a store row, and then no purchase is
  // offered.
  const Product* product = owned || Worn() ? nullptr : ProductOf(costume);
  kDeactivated.Show(Worn() && !changed);
  kEquipSetColorBtn.Show(Worn() && changed);
  kEquipBtn.Show(!Worn() && owned);
  kBuyBtn.Show(product);
  if (product) ShowPrice(*product);
}

// ---- She puts it on

void UICharInfoTabCostumePanel::OnClick_EquipBtn() {
  if (!_chardata || !Chosen()) return;
  // Colour and parts go along with the id, so the same request also saves a new look for the
  // costume she already wears.
  GameInfo::Instance().Send_ReqSetMainCostumeChar(_chardata->CUID, _seletecostumeid, _costumecolor, _parts, true,
                                                  Bound(this, &UICharInfoTabCostumePanel::OnNetCharCostumeEquip));
}

void UICharInfoTabCostumePanel::OnNetCharCostumeEquip(int result, const PktMsgType*) {
  if (result != 0) return;
  // The account's main heroine appears in the lobby as well, so her figure there is changed too.
  if (_chardata->CUID == GameInfo::Instance().UserData().MainCharUID) {
    Lobby::Instance().ChangeMainChar();
    Lobby::Instance().SetShowLobbyPlayer();
  }
  VoiceMgr::Instance().PlayChar(eVOICECHAR::CostumeChange, _chardata->TableID);
  // Compares the tried values with her data again, which decides anew which button is seen.
  Renewal(true);
}

// ---- The player buys it

void UICharInfoTabCostumePanel::ShowPrice(const Product& product) {
  const int price = GameSupport::PriceOf(product);
  kBuyGoodsUnit->InitGoodsUnit(static_cast<eGOODSTYPE>(product.PurchaseIndex), price, false, false);
  // The plate is the label's parent, so the switch takes the label with it. With a full price of
  // 1000 and a price of 800 it is seen with 1000 on it; at equal prices it is hidden.
  if (SceneObject* plate = kBuySaleValueLabel ? kBuySaleValueLabel->object().parent() : nullptr)
    plate->SwitchOn(price < product.PurchaseValue);
  FLocalizeString::SetLabel(kBuySaleValueLabel, +eTEXTID::GOODSTEXT_W, {product.PurchaseValue});
}

void UICharInfoTabCostumePanel::OnClick_BuyBtn() {
  const Costume* costume = Chosen();
  const Product* product = costume ? ProductOf(*costume) : nullptr;
  if (!product) return;
  // Nothing is bought yet. The question holds the id as it is now, and a yes passes it to
  // OnMsg_Purchase.
  MessagePopup::CYN(eTEXTID::TITLE_BUY, Text(Sale::kBuyIt, {Text(costume->Name)}), eTEXTID::YES, eTEXTID::NO,
                    static_cast<eGOODSTYPE>(product->PurchaseIndex), GameSupport::PriceOf(*product),
                    Bound(this, [this, asked = costume->ID] { OnMsg_Purchase(asked); }));
}

// Another one may have been chosen since.
void UICharInfoTabCostumePanel::OnMsg_Purchase(int costume) {
  // Choosing again resets the colour and parts being tried, so it is done only if the choice has
  // changed. It also puts the costume being bought on her.
  if (_seletecostumeid != costume) SetSeleteCostumeID(costume);
  const Costume* chosen = Chosen();
  const Product* product = chosen ? ProductOf(*chosen) : nullptr;
  // The row is looked up and the player's goods are checked now, at the answer, not when the
  // question was opened.
  if (product && GameSupport::IsCheckGoods(*product))
    GameInfo::Instance().Send_ReqStorePurchase(product->ID, false,
                                               Bound(this, &UICharInfoTabCostumePanel::OnNetPurchase));
}

void UICharInfoTabCostumePanel::OnNetPurchase(int result, const PktMsgType*) {
  if (result != 0) return;
  // The panel's Renewal also renews its current tab, so with this one open ShowNextStep looks at
  // ownership again and can offer to put the costume on.
  RenewLobby({"TopPanel", "GoodsPopup", "CharInfoPanel"});
  if (const Costume* bought = Chosen()) Toast(Sale::kBought, {Text(bought->Name)});
  if (_chardata) VoiceMgr::Instance().PlayChar(eVOICECHAR::CostumeBuy, _chardata->TableID);
}
