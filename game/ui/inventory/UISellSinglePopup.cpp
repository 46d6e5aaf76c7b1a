/*
 * Sells the single thing that UIValue names by type and uid, with buttons to choose how many of a
 * stack. InitComponent reads both and starts the count at 1, SetCount changes it and redraws, and
 * Offered passes all three to the base class. After the sale OnSold hides the thing's details and
 * renews the screens that list its kind. For a weapon it also switches the rendered weapon off
 * while the popup is up.
 */
#include <algorithm>

#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/UISellPopupBase.h"

// Sells the one thing whose details are open, or some of a stack.
class UISellSinglePopup : public UISellPopupBase {
  CLASS(UISellSinglePopup, UISellPopupBase)
 public:
  NESTED_ENUM(eSELLTYPE, std::int32_t, NONE, WEAPON, GEM, CARD, ITEM, BADGE)

  Part<UIItemListSlot> kItemSlot;
  Part<SceneObject> kCount;
  Part<TextLabel> kCountLabel;

  void OnClick_MinusBtn() { SetCount(_sellcount - 1); }
  void OnClick_PlusBtn() { SetCount(_sellcount + 1); }
  void OnClick_MaxBtn() { SetCount(std::numeric_limits<int>::max()); }

  void OnDisabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  // The inventory's tabs count the same kinds, from 0.
  OwnedThing::Kind ThingKind() const { return static_cast<OwnedThing::Kind>(+_type - 1); }
  // Looked up anew each time instead of being kept, so it tests false once the uid is no longer
  // found.
  OwnedThing Shown() const { return OwnedThing::Find(ThingKind(), _uid); }
  Sale Offered() const override { return {ThingKind(), {_uid}, _sellcount}; }
  void OnSold(const Sale& sale) override;
  void SetCount(int count);

  eSELLTYPE _type = eSELLTYPE::NONE;
  std::int64_t _uid = 0;
  int _sellcount = 1;
};
DESCRIBE(UISellSinglePopup, kItemSlot, kCount, kCountLabel)
OPERATIONS(UISellSinglePopup, OnClick_MinusBtn, OnClick_PlusBtn, OnClick_MaxBtn)
REGISTER_CLASS(UISellSinglePopup)

void UISellSinglePopup::InitComponent() {
  _type = UIValue::Instance().GetValueOr(UIValue::EParamType::SellSingleType, eSELLTYPE::NONE);
  _uid = UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::SellSingleUID, 0);
  _sellcount = 1;
  // OnDisabled is the counterpart that turns it on again.
  if (_type == eSELLTYPE::WEAPON) RenderTargetWeapon::Instance().object().SwitchOn(false);
}

// The weapon turns on, unless its details are gone with it.
void UISellSinglePopup::OnDisabled() {
  const FComponent* details = _manager ? _manager->GetActiveUI("WeaponInfoPopup") : nullptr;
  if (_type == eSELLTYPE::WEAPON && details && !details->bClose())
    RenderTargetWeapon::Instance().object().SwitchOn(true);
  Base::OnDisabled();
}

void UISellSinglePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  kCount->SwitchOn(_type == eSELLTYPE::ITEM);
  FLocalizeString::SetLabel(kCountLabel, std::to_string(_sellcount));
  // The slot gets -1 as its count, not _sellcount, which has its own label.
  if (const OwnedThing thing = Shown()) thing.show(*kItemSlot, 0, -1);
}

void UISellSinglePopup::SetCount(int count) {
  const OwnedThing stack = Shown();
  if (_type != eSELLTYPE::ITEM || !stack) return;
  // Keeps the count between 1 and what the stack holds, so the buttons needn't check. With 7 in
  // the stack, plus at 7 asks for 8 and stays at 7, minus at 1 asks for 0 and stays at 1, and the
  // maximum button's huge number becomes 7.
  _sellcount = std::max(std::min(count, stack.count), 1);
  Renewal(true);
}

void UISellSinglePopup::OnSold(const Sale&) {
  struct Screens {
    const char* details;
    std::vector<const char*> choices;  // that list things of the kind
  };
  // Indexed by ThingKind, so the rows must keep the order of eSELLTYPE without NONE: CARD is 3
  // there and finds row 2.
  static const Screens kScreens[] = {{"WeaponInfoPopup", {"CharWeaponSeletePopup"}},
                                     {"GemInfoPopup", {"WeaponGemSeletePopup"}},
                                     {"CardInfoPopup", {"CharCardSeletePopup", "FacilityCardSeletePopup"}},
                                     {"ItemInfoPopup", {}},
                                     {"BadgeInfoPopup", {"BadgeSelectPopup"}}};
  // NONE has to leave here, since it would give the index -1.
  if (!_manager || _type == eSELLTYPE::NONE) return;
  const Screens& screens = kScreens[+ThingKind()];
  if (_manager->IsActiveUI(screens.details)) _manager->HideUI(screens.details, true);
  std::vector<const char*> renewed = screens.choices;
  renewed.push_back("ItemPanel");
  for (const char* screen : renewed) {
    _manager->InitComponent(screen);
    _manager->Renewal(screen);
  }
}
