/*
 * Fills the book's page for one weapon and shows its model through the shared RenderTargetWeapon.
 * InitComponent fetches the row, reads from the account's record whether the glow may be shown,
 * and switches the view on; Renewal then writes the row's texts. The change button toggles the
 * glow, and OnDisabled switches the view off again if it was off before this page.
 */
#include "game/data/BookData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CharViewer.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/inventory/book/BookPage.h"

// A weapon that the account has had, as it lies in the hand.
class UIBookWeaponInfoPopup : public BookEntryPage {
  CLASS(UIBookWeaponInfoPopup, BookEntryPage)
 public:
  Part<TextureView> kWeaponTex;
  Part<AtlasSprite> kGradeSpr;
  Part<PushButton> kChangeBtn;

  void OnClick_ChangeBtn();  // its glow, once it was fully grown
  void OnClick_ViewBtn();

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnDisabled() override;

 private:
  eBookGroup Group() const override { return eBookGroup::Weapon; }

  const GameTable::Weapon::Param* _weapontabledata = nullptr;
  bool _bwake = false, _bchange = false;  // it glows, and may
  bool _weaponViewWasOff = false;
};
DESCRIBE(UIBookWeaponInfoPopup, kWeaponTex, kGradeSpr, kChangeBtn)
OPERATIONS(UIBookWeaponInfoPopup, OnClick_ChangeBtn, OnClick_ViewBtn)
REGISTER_CLASS(UIBookWeaponInfoPopup)

void UIBookWeaponInfoPopup::InitComponent() {
  _weapontabledata = Tables::Game().FindWeapon(ShownID());
  const auto record = BookRecord(Group(), ShownID());
  _bwake = false;
  _bchange = record && record->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV);
  RenderTargetWeapon& view = RenderTargetWeapon::Instance();
  // This is read before the view goes on. The old value is kept by the ||, because on a second
  // InitComponent the view is already on through this page, and a plain assignment would forget
  // that it had been off.
  _weaponViewWasOff = _weaponViewWasOff || !view.object().ownSwitch();
  view.object().SwitchOn(true);
  view.InitRenderTargetWeapon(ShownID(), -1, true);
  ShowNumber();
}

void UIBookWeaponInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_weapontabledata) return;
  ShowGrade(kGradeSpr, _weapontabledata->Grade);
  FLocalizeString::SetLabel(kNameLabel, _weapontabledata->Name);
  ShowText(_weapontabledata->Desc);
}

void UIBookWeaponInfoPopup::OnClick_ChangeBtn() {
  constexpr int kNotGrown = 3062;
  if (!_bchange && !BookOpensEarly()) return Toast(kNotGrown);
  _bwake = !_bwake;
  RenderTargetWeapon::Instance().ShowWeaponEffect(_bwake);
}

void UIBookWeaponInfoPopup::OnClick_ViewBtn() {
  if (!bClose()) CharViewer::ShowWeaponViewPopup(object().name, kWeaponTex->object(), kWeaponTex->object().parent());
}

void UIBookWeaponInfoPopup::OnDisabled() {
  Base::OnDisabled();
  // The exchange clears the mark even when the view no longer exists, so a second OnDisabled
  // leaves alone a view that others have switched on since.
  if (std::exchange(_weaponViewWasOff, false) && RenderTargetWeapon::HasInstance())
    RenderTargetWeapon::Instance().object().SwitchOn(false);
}
