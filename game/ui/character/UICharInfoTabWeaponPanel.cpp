/*
 * Shows the selected character's main and second weapon with gems, skins and the main weapon's
 * skill, and has her 3D model take the weapons in hand. Renewal looks up the character and both
 * weapons, starts the pose and fills the two sides through the shared SetWeaponInfo. Changes go to
 * popups, which learn the slot from UIValue, or for a removed skin to the server, whose reply
 * triggers a Renewal. OnDisabled takes the weapons away again and returns the model to its idle
 * animation.
 */
#include "engine/scene/Clock.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/AccountEnums.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/character/WeaponViews.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"

using Param = UIValue::EParamType;

// The heroine's two weapons with their gems and skins. She holds them while this tab is open.
class UICharInfoTabWeaponPanel : public FComponent, public ItemSlotOwner {
  CLASS(UICharInfoTabWeaponPanel, FComponent)
 public:
  // The main weapon, and the other one
  Part<UIItemListSlot> kMainWeaponSlot, kSubWeaponSlot;
  std::vector<Part<TextureView>> kGemTexList, kSubGemTexList;
  std::vector<Part<PushButton>> kGemChangeBtnList, kSubGemChangeBtnList;
  std::vector<Part<AtlasSprite>> kGemSlotLockList, kSubGemSlotLockList;
  Part<TextureView> kMainSkinTex, kSubSkinTex;
  Part<TextLabel> kMainSkinLb, kSubSkinLb;
  Part<PushButton> kWeaponSkinDelBtn, kSubWeaponSkinDelBtn;
  Part<PushButton> kWeaponChangeBtn, kSubWeaponChangeBtn;

  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel;  // of the main weapon
  Part<AtlasSprite> kSPIconSpr;
  Part<TextLabel> kSPLabel;
  Part<TextLabel> kLockLabel;            // on the plate that covers the second place
  Part<SceneObject> kSubWeaponEmptyObj;  // nothing is in it
  std::vector<Part<SceneObject>> kSubWeaponLockDisableObjs;

  // Slots count from 0 throughout this tab: 0 is the main weapon and 1 the second.
  void OnClick_WeaponChangeBtn() { OpenForSlot(0, "CharWeaponSeletePopup"); }
  void OnClick_SubWeaponChangeBtn();
  // Goes through the same handler, so the level check applies here too.
  void OnClick_AddSubWeapon() { OnClick_SubWeaponChangeBtn(); }
  void OnClick_GemChangeBtn(int index) { ChangeGem(_main.get(), index); }
  void OnClick_SubGemChangeBtn(int index) { ChangeGem(_sub.get(), index); }
  void OnClick_MainSkinChange() { ChangeSkin(0); }
  void OnClick_SubSkinChange() { ChangeSkin(1); }
  void OnClick_MainSkinDel();
  void OnClick_SubSkinDel();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void Renewal(bool bChildren) override;

 private:
  // Lets one function fill either weapon's widgets, since both sides have the same parts.
  struct Side;  // the widgets of one weapon
  Side MainSide() const;
  Side SubSide() const;
  // Static, so it can't reach the panel's members: all it draws on comes through side, weapon and
  // skin.
  static void SetWeaponInfo(const Side& side, const std::shared_ptr<WeaponData>& weapon, int skin);
  void ShowSub();
  void TakeHerPose();
  Routine ShowAttachedObject(float delay);
  void OpenForSlot(int slot, const char* popup);
  void ChangeSkin(int slot);
  void WearSkins(int mainSkin, int subSkin);
  void OnSkinChange(int result, const PktMsgType* reply);

  std::shared_ptr<CharData> _chardata;
  // Both are looked up anew in Renewal. _sub is stored even while the second place is locked;
  // ShowSub decides whether it is shown.
  std::shared_ptr<WeaponData> _main, _sub;
};
DESCRIBE(UICharInfoTabWeaponPanel, kMainWeaponSlot, kSubWeaponSlot, kGemTexList, kSubGemTexList, kGemChangeBtnList,
         kSubGemChangeBtnList, kGemSlotLockList, kSubGemSlotLockList, kMainSkinTex, kSubSkinTex, kMainSkinLb,
         kSubSkinLb, kWeaponSkinDelBtn, kSubWeaponSkinDelBtn, kWeaponChangeBtn, kSubWeaponChangeBtn, kSkillNameLabel,
         kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel, kLockLabel, kSubWeaponEmptyObj,
         kSubWeaponLockDisableObjs)
OPERATIONS(UICharInfoTabWeaponPanel, OnClick_WeaponChangeBtn, OnClick_SubWeaponChangeBtn, OnClick_AddSubWeapon,
           OnClick_GemChangeBtn, OnClick_SubGemChangeBtn, OnClick_MainSkinChange, OnClick_SubSkinChange,
           OnClick_MainSkinDel, OnClick_SubSkinDel)
REGISTER_CLASS(UICharInfoTabWeaponPanel)

struct UICharInfoTabWeaponPanel::Side {
  // The fields are references to the panel's own members. A Side is built for a single call and
  // must not be kept beyond the panel's life.
  const Part<UIItemListSlot>& slot;
  const std::vector<Part<TextureView>>& gems;
  const std::vector<Part<PushButton>>& buttons;
  const std::vector<Part<AtlasSprite>>& locks;
  const Part<TextureView>& skin;
  const Part<TextLabel>& skinName;
  const Part<PushButton>& takeOff;
};

static int SubWeaponLevel() {
  // Entry 1 belongs to the second weapon, as the list counts from 0. ShowSub and the tap handler
  // both ask here, so they agree on the level.
  return EntryAt(Tables::Config().CharWeaponSlotLimitLevel, 1);
}

void UICharInfoTabWeaponPanel::OnCreated() {
  Base::OnCreated();
  Type = TYPE::Tab;
}

void UICharInfoTabWeaponPanel::OnEnabled() {
  GameSupport::ShowTutorialFlag(eTutorialFlag::WEAPON);
  Base::OnEnabled();
}

void UICharInfoTabWeaponPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  _chardata = info.GetCharData(UIValue::Instance().GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  if (!_chardata) return;
  // The pose starts over on each Renewal that finds a character, and so also after a skin has been
  // removed.
  TakeHerPose();
  _main = info.GetWeaponData(_chardata->EquipWeaponUID);
  _sub = info.GetWeaponData(_chardata->EquipWeapon2UID);
  if (_main) {
    // The object is switched on before it is given the weapon. OnDisabled switches it off again.
    RenderTargetWeapon::Instance().object().SwitchOn(true);
    RenderTargetWeapon::Instance().InitRenderTargetWeapon(_main->TableID, _main->WeaponUID, true);
  }
  kMainWeaponSlot->ParentGO = &object();
  kMainWeaponSlot->UpdateSlot(UIItemListSlot::ePosType::EquipWeapon, 0, _main);
  // Has to come after the lookups above, as it draws from _main. The same holds for ShowSub and
  // _sub.
  SetWeaponInfo(MainSide(), _main, _chardata->EquipWeaponSkinTID);
  ShowSub();
  WeaponSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel}.Show(_main.get());
}

// ---- The weapons

UICharInfoTabWeaponPanel::Side UICharInfoTabWeaponPanel::MainSide() const {
  // The values follow the field order of Side. A widget of the other side would have the right
  // type and compile, so keep the two functions strictly apart.
  return {kMainWeaponSlot, kGemTexList, kGemChangeBtnList, kGemSlotLockList,
          kMainSkinTex,    kMainSkinLb, kWeaponSkinDelBtn};
}
UICharInfoTabWeaponPanel::Side UICharInfoTabWeaponPanel::SubSide() const {
  return {kSubWeaponSlot, kSubGemTexList, kSubGemChangeBtnList, kSubGemSlotLockList,
          kSubSkinTex,    kSubSkinLb,     kSubWeaponSkinDelBtn};
}

void UICharInfoTabWeaponPanel::SetWeaponInfo(const Side& side, const std::shared_ptr<WeaponData>& weapon, int skin) {
  // This comes before the null check on purpose, so that the sockets are also redrawn for a place
  // without a weapon.
  GemSockets{side.gems, side.buttons, side.locks}.Show(weapon.get());
  if (!weapon) return;
  side.slot->SetActiveNotice(GameSupport::CheckWeaponData(*weapon));
  // A skin is itself a row of the weapon table, and 0 means that none is worn. The lookup can
  // still fail for another number, so the button goes by the number, while picture and name go by
  // the row.
  const GameTable::Weapon::Param* look = skin != 0 ? Tables::Game().FindWeapon(skin) : nullptr;
  side.takeOff.Show(skin != 0);
  side.skin.Show(look);
  side.skin->texture = look ? LoadIcon("Set/Set_" + look->Icon) : nullptr;
  FLocalizeString::SetLabel(side.skinName, look ? Text(look->Name) : "");
}

void UICharInfoTabWeaponPanel::ShowSub() {
  const int level = SubWeaponLevel();
  const bool locked = _chardata->Level < level;
  if (SceneObject* plate = kLockLabel ? kLockLabel->object().parent() : nullptr) plate->SwitchOn(locked);
  FLocalizeString::SetLabel(kLockLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {level});
  // From here on a locked place is treated like an empty one, even if _sub is set. For an opening
  // level of 30, a character at level 29 gets the plate and no weapon; at level 30 the plate goes
  // and _sub counts.
  const auto weapon = locked ? nullptr : _sub;
  kSubWeaponEmptyObj->SwitchOn(!weapon);
  // These parts are on exactly when kSubWeaponEmptyObj is off.
  for (const Part<SceneObject>& part : kSubWeaponLockDisableObjs) part->SwitchOn(weapon != nullptr);
  kSubWeaponSlot.Show(weapon != nullptr);
  kSubWeaponSlot->ParentGO = &object();
  // The slot is hidden without a weapon, so there is nothing to update then.
  if (weapon) kSubWeaponSlot->UpdateSlot(UIItemListSlot::ePosType::EquipWeapon, 0, weapon);
  SetWeaponInfo(SubSide(), weapon, _chardata->EquipWeapon2SkinTID);
}

// ---- She takes them into her hands

void UICharInfoTabWeaponPanel::TakeHerPose() {
  LobbyPlayer* heroine = RenderTargetChar::Instance().RenderPlayer();
  // Without a model in the view there is nobody to pose, and the routine isn't started either.
  if (!heroine) return;
  heroine->PlayAni(eAnimation::Lobby_Weapon, 0, eFaceAnimation::Weapon, 0);
  // The cut length of the animation is the delay, so the weapons appear at that point of the
  // movement and not at its start.
  Run(ShowAttachedObject(heroine->aniEvent()->GetCutFrameLength(eAnimation::Lobby_Weapon)), "ShowAttachedObject");
}

// Runs across several frames: hides the attached objects, waits, then puts the weapons on and
// swaps the costume parts. The first and second half may see different states of the view.
Routine UICharInfoTabWeaponPanel::ShowAttachedObject(float delay) {
  RenderTargetChar::Instance().ShowAttachedObject(false);
  co_yield Seconds(delay);
  // The view and the model are looked up again after the wait, since either may have changed
  // meanwhile. A pointer taken before the wait could be stale by now.
  RenderTargetChar& view = RenderTargetChar::Instance();
  view.SetCostumeWeapon(_chardata, true);
  const LobbyPlayer* heroine = view.RenderPlayer();
  const GameTable::Costume::Param* costume = heroine ? heroine->costumeUnit()->Param : nullptr;
  if (!costume) co_return;
  // With weapons in hand she wears the costume as in a fight: the parts for the game are shown and
  // those for the lobby hidden.
  heroine->costumeUnit()->ShowObject(costume->InGameOnly, true);
  heroine->costumeUnit()->ShowObject(costume->LobbyOnly, false);
}

void UICharInfoTabWeaponPanel::OnDisabled() {
  Base::OnDisabled();
  // This may run while the scene is being torn down, so both render targets are asked for before
  // they are used.
  if (RenderTargetWeapon::HasInstance()) RenderTargetWeapon::Instance().object().SwitchOn(false);
  if (!RenderTargetChar::HasInstance()) return;
  RenderTargetChar::Instance().ShowAttachedObject(false);
  LobbyPlayer* heroine = RenderTargetChar::Instance().RenderPlayer();
  const eAnimation plays = heroine ? heroine->aniEvent()->curAniType() : eAnimation::None;
  // The idle animation is started just when one of the two weapon animations is playing, so that
  // another animation she has begun isn't cut short.
  if (plays == eAnimation::Lobby_Weapon || plays == eAnimation::Lobby_Weapon_Idle)
    heroine->PlayAni(eAnimation::Idle01, 0, eFaceAnimation::Idle01, 0);
}

// ---- Changes

void UICharInfoTabWeaponPanel::OpenForSlot(int slot, const char* popup) {
  // The slot must be set before ShowUI, so that the popup finds it when it opens. Skin and weapon
  // popups share this value.
  UIValue::Instance().SetValue(Param::CharEquipWeaponSlot, slot);
  if (_manager) _manager->ShowUI(popup, true);
}

void UICharInfoTabWeaponPanel::OnClick_SubWeaponChangeBtn() {
  // A locked place answers with the level it opens at, and no popup is shown.
  if (_chardata && _chardata->Level < SubWeaponLevel())
    return MessageToastPopup::Show(Text(Refusal::kOpensAtLevel, {SubWeaponLevel()}));
  OpenForSlot(1, "CharWeaponSeletePopup");
}

void UICharInfoTabWeaponPanel::ChangeSkin(int slot) {
  constexpr int kWeaponSkin = 2;
  // The kind of choice is stored first, and OpenForSlot adds the slot before it shows the popup.
  UIValue::Instance().SetValue(Param::ChoicePopupType, kWeaponSkin);
  OpenForSlot(slot, "ChoiceitemPopup");
}

void UICharInfoTabWeaponPanel::OnClick_MainSkinDel() {
  // The request sets both skins at once, so the other one is passed on unchanged; a 0 in its place
  // would take it off too.
  if (_chardata) WearSkins(0, _chardata->EquipWeapon2SkinTID);
}
void UICharInfoTabWeaponPanel::OnClick_SubSkinDel() {
  if (_chardata) WearSkins(_chardata->EquipWeaponSkinTID, 0);
}

// Sends the whole outfit again with the two skins given, 0 for none. Removing the main skin while
// the second is 5012 sends 0 and 5012. Both callers check _chardata first, as it is dereferenced
// here.
void UICharInfoTabWeaponPanel::WearSkins(int mainSkin, int subSkin) {
  const CharData& her = *_chardata;
  GameInfo::Instance().Send_ReqEquipWeaponChar(her.CUID, her.CostumeColor, her.CostumeStateFlag, her.EquipWeaponUID,
                                               her.EquipWeapon2UID, mainSkin, subSkin,
                                               Bound(this, &UICharInfoTabWeaponPanel::OnSkinChange));
}

void UICharInfoTabWeaponPanel::OnSkinChange(int result, const PktMsgType*) {
  if (result != 0) return;
  // Done at once, because the routine that Renewal starts reaches the same call only after its
  // delay.
  RenderTargetChar::Instance().SetCostumeWeapon(_chardata, true);
  Renewal(true);
}
