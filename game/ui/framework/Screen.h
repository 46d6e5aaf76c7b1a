#pragma once
// What screens are written with. The screen "WeaponInfoPopup", its class in a header and a source file of its own:
//
//   class UIWeaponInfoPopup : public FComponent {
//     CLASS(UIWeaponInfoPopup, FComponent)
//    public:
//     Part<TextLabel> kNameLabel;        // a missing part swallows what is done to it
//     Part<FList> kGemList;
//     void OnClick_LevelUpBtn();
//     void Plan(ScreenPlan& plan) const override { plan.Title(kWeapon).Cell("kGemList", "UIGemSlot"); }
//     void OnCreated() override;         // once: what the list shows
//     void Renewal(bool bChildren) override;  // at each opening and whenever the data changed: fills everything
//    private:
//     int GemCount();
//     void FillGem(int index, UIGemSlot& slot);
//   };
//   DESCRIBE(UIWeaponInfoPopup, kNameLabel, kGemList)
//   OPERATIONS(UIWeaponInfoPopup, OnClick_LevelUpBtn)
//
//   REGISTER_CLASS(UIWeaponInfoPopup)
//   void UIWeaponInfoPopup::OnCreated() {
//     Base::OnCreated();
//     kGemList->Shows(this, &UIWeaponInfoPopup::GemCount, &UIWeaponInfoPopup::FillGem);
//   }
//   void UIWeaponInfoPopup::Renewal(bool bChildren) {
//     Base::Renewal(bChildren);
//     const auto uid = UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::WeaponUID, 0);
//     FLocalizeString::SetLabel(kNameLabel, row->Name);
//     kGemList->UpdateList(true);
//   }
//
// A screen whose list shows things of the account (cells of UIItemListSlot) also derives from ItemSlotOwner: it is told
// which one was tapped. Without it the slots can't be tapped.
//
// That is all: ShowUI("WeaponInfoPopup", true) opens it, with a look made from this declaration. A template made by
// hand, content/ui/WeaponInfoPopup.screen, takes its place; those in content/builtin/Screens show how (MailBoxPopup),
// and have the pieces to build with. tests/support/ScreenStage.h opens screens in tests.
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/ScreenClips.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/ScrollText.h"
#include "engine/ui/TextEntry.h"
#include "engine/ui/TextLabel.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/ValueBar.h"
#include "engine/ui/ValueTween.h"
#include "game/ui/framework/FComponent.h"
#include "game/ui/framework/FList.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/FSlot.h"
#include "game/ui/framework/FTab.h"
#include "game/ui/framework/FToggle.h"
#include "game/ui/framework/FUnit.h"
#include "game/ui/framework/UIValue.h"
