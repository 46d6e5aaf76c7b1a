/*
 * Lets the player choose an option of a gem, pay for a new roll and then decide between the old
 * and the new value. The gem's record carries the state: a TempOptIndex other than -1 means that a
 * roll awaits its decision, and until then no other option can be chosen or rolled. The reply to a
 * roll starts ShowResult, which plays the reveal and then reads the record afresh. Both a finished
 * roll and a decision renew the other screens that show the gem.
 */
#include <utility>

#include "game/app/SoundManager.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/Requirements.h"
#include "game/ui/equipment/UIGemOptUnit.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

// Rolls one of a gem's options anew. The player then keeps the old one or takes the new one; until then the server
// remembers both.
class UIGemOptChangePopup : public FComponent {
  CLASS(UIGemOptChangePopup, FComponent)
 public:
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kNameLabel;
  std::vector<Part<UIGemOptUnit>> kGemOptUnitList;
  Part<AtlasSprite> kSeleteSpr;  // on the chosen option
  Part<UIGemOptUnit> kNowOptUnit, kNextOptUnit;
  Part<AtlasSprite> kArrowSpr;
  Part<PushButton> kNowSeletBtn, kNextSeletBtn, kLevelUpBtn;
  std::vector<Part<UIItemListSlot>> kMatItemList;
  Part<UIGoodsUnit> kGoldGoodsUnit;
  Part<SceneObject> kChangeEff;

  void OnClick_OptBtn(int index) { SeleteOpt(index); }
  void OnClick_LevelUpBtn();
  void OnClick_NowSeletBtn() { Decide(false); }
  void OnClick_NextSeletBtn() { Decide(true); }
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClose() override;

 private:
  const GameTable::ItemReqList::Param* Cost() const;
  // Read from the record and not from a flag of this popup, so an undecided roll is still found
  // when the popup opens again.
  bool IsToDecide() const { return _gemdata && _gemdata->TempOptIndex != -1; }
  bool Refused(int option) const;  // and says why
  void SeleteOpt(int i);
  void ShowChoice();
  void Decide(bool takeNew);
  void OnNetGemChangeOpt(int result, const PktMsgType* reply);
  void OnNetGemSeleteGem(int result, const PktMsgType* reply);
  Routine ShowResult();

  std::shared_ptr<GemData> _gemdata;
  bool _bmat = true;    // all items are there
  int _seleteopt = -1;  // the option that is to change
  // Set when the reveal starts, not when the request goes out; it blocks choosing, rolling and
  // deciding meanwhile.
  bool _bsend = false;  // until the new one has been shown
  Vec3 m_originalEffPos;
};
DESCRIBE(UIGemOptChangePopup, kGradeSpr, kNameLabel, kGemOptUnitList, kSeleteSpr, kNowOptUnit, kNextOptUnit, kArrowSpr,
         kNowSeletBtn, kNextSeletBtn, kLevelUpBtn, kMatItemList, kGoldGoodsUnit, kChangeEff)
OPERATIONS(UIGemOptChangePopup, OnClick_OptBtn, OnClick_LevelUpBtn, OnClick_NowSeletBtn, OnClick_NextSeletBtn,
           OnClick_BackBtn)
REGISTER_CLASS(UIGemOptChangePopup)

void UIGemOptChangePopup::OnCreated() {
  Base::OnCreated();
  // The place of the first option's mark, from which ShowChoice measures the others.
  if (kSeleteSpr) m_originalEffPos = kSeleteSpr->object().local().position;
}

void UIGemOptChangePopup::OnEnabled() {
  kChangeEff->SwitchOn(false);
  Base::OnEnabled();
}

void UIGemOptChangePopup::InitComponent() {
  _gemdata = NamedGem();
  _bsend = false;
  // An undecided roll brings its option back as the chosen one; otherwise this is -1 and nothing
  // is chosen.
  _seleteopt = _gemdata ? _gemdata->TempOptIndex : -1;
}

const GameTable::ItemReqList::Param* UIGemOptChangePopup::Cost() const {
  return Tables::Game().FindItemReqList(_gemdata->TableData->OptResetReqGroup);
}

// ---- What it shows

void UIGemOptChangePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_gemdata) return;
  FLocalizeString::SetLabel(kNameLabel, _gemdata->TableData->Name);
  ShowGrade(kGradeSpr, _gemdata->TableData->Grade);
  ShowOptions(kGemOptUnitList, _gemdata);
  // Remembers whether the items suffice, for OnClick_LevelUpBtn to test later.
  _bmat = ShowRequirements(Cost(), kMatItemList, kGoldGoodsUnit);
  ShowChoice();
}

void UIGemOptChangePopup::ShowChoice() {
  constexpr float kLine = 50;  // from one option to the next
  const bool chosen = _seleteopt != -1, toDecide = IsToDecide();
  kSeleteSpr.Show(chosen);
  kNowOptUnit.Show(chosen);
  if (chosen) {
    // Measured from the first place each time, so the shifts don't add up: option 2 stands 100
    // below it, whatever was chosen before.
    kSeleteSpr->object().SetLocalPosition(m_originalEffPos - Vec3{0, kLine * static_cast<float>(_seleteopt), 0});
    kNowOptUnit->Opt(_gemdata, _seleteopt, false);
  }
  kArrowSpr.Show(toDecide);
  kNextOptUnit.Show(toDecide);
  if (toDecide) kNextOptUnit->Opt(_gemdata, _gemdata->TempOptID, _gemdata->TempOptValue, false);
  kNowSeletBtn.Show(toDecide);
  kNextSeletBtn.Show(toDecide);
  kLevelUpBtn->SwitchOn(!toDecide);
}

// ---- A new roll

bool UIGemOptChangePopup::Refused(int option) const {
  enum { kDecideFirst = 3138, kNoneChosen = 3139, kLocked = 3140 };
  // The order matters: an undecided roll blocks every choice, even a valid one. After that, a gem
  // with Wake 2 allows options 0 and 1 and calls option 2 locked.
  if (IsToDecide())
    Toast(kDecideFirst);
  else if (option < 0)
    Toast(kNoneChosen);
  else if (option >= _gemdata->Wake)
    Toast(kLocked);
  else
    return false;
  return true;
}

void UIGemOptChangePopup::SeleteOpt(int i) {
  if (!_gemdata || _bsend || Refused(i)) return;
  _seleteopt = i;
  Renewal(true);
}

void UIGemOptChangePopup::OnClick_LevelUpBtn() {
  if (!_gemdata || _bsend || bClose() || Refused(_seleteopt)) return;
  const GameTable::ItemReqList::Param* cost = Cost();
  // Has to come before the gold test, which reads the price from this row.
  if (!cost) return Toast(Refusal::kNoFurther);
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, cost->Gold)) return;
  if (!_bmat) return Toast(Refusal::kNoMaterials);
  // Nothing changes on the screen yet; a request that fails leaves the popup as it was.
  GameInfo::Instance().Send_ReqResetOptGem(_gemdata->GemUID, _seleteopt,
                                           Bound(this, &UIGemOptChangePopup::OnNetGemChangeOpt));
}

void UIGemOptChangePopup::OnNetGemChangeOpt(int result, const PktMsgType*) {
  if (result == 0) Run(ShowResult(), "ShowResult");
}

Routine UIGemOptChangePopup::ShowResult() {
  constexpr int kRolls = 25;
  _bsend = true;
  kNextOptUnit.Show(true);
  // Names the new option but holds its value at 0 while the effect plays. The true value follows a
  // second later.
  kNextOptUnit->Opt(_gemdata, _gemdata->TempOptID, 0, false);
  kArrowSpr.Show(true);
  SoundManager::Instance().PlayUISnd(kRolls);
  if (kChangeEff) PlayEffect(*kChangeEff);
  co_yield Seconds(1);
  kNextOptUnit->Opt(_gemdata, _gemdata->TempOptID, _gemdata->TempOptValue, true);
  co_yield Seconds(1);
  // Clears _bsend and takes the option from the record again, so that Renewal then shows the
  // choice with its buttons working.
  InitComponent();
  Renewal(true);
  RenewThing("GemInfoPopup", "WeaponGemSeletePopup");
}

// Whoever leaves amid the roll has paid for it: the other screens show that all the same.
void UIGemOptChangePopup::OnClose() {
  Base::OnClose();
  // The flag is still set only if the reveal was cut short. A finished one has cleared it and
  // renewed the screens itself.
  if (std::exchange(_bsend, false)) RenewThing("GemInfoPopup", "WeaponGemSeletePopup");
}

// ---- The old one or the new one

void UIGemOptChangePopup::Decide(bool takeNew) {
  if (IsToDecide() && !_bsend)
    GameInfo::Instance().Send_ReqResetOptSelectGem(_gemdata->GemUID, takeNew,
                                                   Bound(this, &UIGemOptChangePopup::OnNetGemSeleteGem));
}

void UIGemOptChangePopup::OnNetGemSeleteGem(int result, const PktMsgType*) {
  if (result != 0) return;
  // InitComponent isn't run, so the option stays chosen, and whether the two buttons still show
  // follows from the record.
  Renewal(true);
  RenewThing("GemInfoPopup", "WeaponGemSeletePopup");
}
