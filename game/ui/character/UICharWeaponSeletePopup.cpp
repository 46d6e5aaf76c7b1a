/*
 * Lets the player pick a weapon for one of a heroine's two hands and sends the request to equip
 * it. InitComponent reads the heroine and the hand from UIValue, builds _weaponlist and makes a
 * first choice, _weapondata; a tap on a slot replaces that choice and calls Renewal, which redraws
 * the page. With works out the pair of weapons that the choice would lead to, and both the stat
 * preview and the request start from it. The popup closes once the reply reports success, or at
 * once when nothing would change.
 */
#include <algorithm>

#include "game/app/VoiceMgr.h"
#include "game/battle/unit/Animations.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/WeaponViews.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIStatusUnit.h"

using Param = UIValue::EParamType;

// A weapon is chosen for one of a heroine's two hands: CharEquipWeaponSlot tells which.
class UICharWeaponSeletePopup : public FComponent, public ItemSlotOwner {
  CLASS(UICharWeaponSeletePopup, FComponent)
 public:
  Part<FList> _ItemListInstance;
  Part<PushButton> kBackBtn;
  Part<UIStatusUnit> kCharStatusUnit_ATK, kCharStatusUnit_CRI;  // hers, and what the change would make of it
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kNameLabel, kLevelLabel;
  Part<AtlasSprite> kWakeSpr;
  Part<UIStatusUnit> kWeaponStatusUnit_ATK, kWeaponStatusUnit_CRI;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel;
  Part<AtlasSprite> kSPIconSpr;
  Part<TextLabel> kSPLabel;
  std::vector<Part<AtlasSprite>> kGemSlotLockList;
  std::vector<Part<TextureView>> kGemTexList;
  std::vector<Part<PushButton>> kGemChangeBtnList;
  Part<PushButton> kChangeBtn;
  Part<TextLabel> kChangeBtnLb;
  Part<AtlasSprite> kWeaponSlotSpr;
  Part<TextLabel> kWeaponNameLabel;

  // -1 stands for no choice. It differs from the 0 of an empty hand, so having chosen nothing is
  // not mistaken for one.
  std::int64_t SeleteWeaponUID() const { return _weapondata ? _weapondata->WeaponUID : -1; }
  void SetSeleteWeaponUID(std::int64_t uid);
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_GemChangeBtn(int index) { ChangeGem(_weapondata.get(), index); }
  void OnClick_ChangeBtn();

  void OnCreated() override;
  void OnDisabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  // Compared by WeaponUID and not by kind, so that of several weapons with the same TableID just
  // the chosen one is marked.
  int ChosenCount(const UIItemListSlot& slot) const override {
    return slot.weapondata() && slot.weapondata()->WeaponUID == SeleteWeaponUID() ? 1 : 0;
  }
  void OnClick_Slot(UIItemListSlot& slot) override {
    if (slot.weapondata()) SetSeleteWeaponUID(slot.weapondata()->WeaponUID);
  }

 private:
  // What she holds, or would.
  struct Hands {
    // 0 is an empty hand. The defaulted comparison also gives ==, with which OnClick_ChangeBtn
    // sees whether the choice changes anything.
    std::int64_t main = 0, sub = 0;
    auto operator<=>(const Hands&) const = default;
  };
  // Reads _chardata unchecked, so callers must have tested it. FirstChoice relies on the list
  // instead, which stays empty without a heroine.
  Hands Now() const { return {_chardata->EquipWeaponUID, _chardata->EquipWeapon2UID}; }
  Hands With(std::int64_t weapon) const;
  bool ForSub() const { return _weaponSlotType == eWeaponSlot::SUB; }

  void FillList();
  std::shared_ptr<WeaponData> FirstChoice() const;
  void SetChangeBtnText();
  void ShowChange();
  void ShowWeapon();
  void OnNetWeaponCharEquip(int result, const PktMsgType* reply);
  int _GetItemElementCount() { return static_cast<int>(_weaponlist.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot) {
    slot.UpdateSlot(UIItemListSlot::ePosType::Weapon_SeleteList, index, _weaponlist[index]);
  }

  RecordList<WeaponData> _weaponlist;
  std::shared_ptr<WeaponData> _weapondata;
  std::shared_ptr<CharData> _chardata;
  eWeaponSlot _weaponSlotType = eWeaponSlot::MAIN;
};
DESCRIBE(UICharWeaponSeletePopup, _ItemListInstance, kBackBtn, kCharStatusUnit_ATK, kCharStatusUnit_CRI, kGradeSpr,
         kNameLabel, kLevelLabel, kWakeSpr, kWeaponStatusUnit_ATK, kWeaponStatusUnit_CRI, kSkillNameLabel,
         kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel, kGemSlotLockList, kGemTexList, kGemChangeBtnList,
         kChangeBtn, kChangeBtnLb, kWeaponSlotSpr, kWeaponNameLabel)
OPERATIONS(UICharWeaponSeletePopup, OnClick_BackBtn, OnClick_GemChangeBtn, OnClick_ChangeBtn)
REGISTER_CLASS(UICharWeaponSeletePopup)

void UICharWeaponSeletePopup::OnCreated() {
  Base::OnCreated();
  // The list asks these two for its length and for the content of a slot, so _weaponlist must be
  // filled before UpdateList is called.
  _ItemListInstance->Shows(this, &UICharWeaponSeletePopup::_GetItemElementCount,
                           &UICharWeaponSeletePopup::_UpdateItemListSlot);
}

void UICharWeaponSeletePopup::OnDisabled() {
  Base::OnDisabled();
  // Runs however the popup goes away, so the panel is redrawn even if no weapon was equipped.
  if (_manager) _manager->Renewal("CharInfoPanel");
}

// ---- Her weapons: those that she holds first

void UICharWeaponSeletePopup::InitComponent() {
  UIValue& values = UIValue::Instance();
  // Emptied before the heroine is looked up: an unknown CharSelUID then leaves no list and no
  // choice, and Renewal stops early.
  _weaponlist.clear();
  _chardata = GameInfo::Instance().GetCharData(values.GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  _weaponSlotType = values.GetValueOr(Param::CharEquipWeaponSlot, eWeaponSlot::MAIN);
  if (_chardata) FillList();
  _weapondata = FirstChoice();
  _ItemListInstance->UpdateList(true);
}

void UICharWeaponSeletePopup::FillList() {
  GameInfo& info = GameInfo::Instance();
  const Hands now = Now();
  // Left out are weapons for another character, those in use at a facility and the two she holds.
  // The held ones are added below without these tests.
  for (const auto& weapon : info.WeaponList())
    if (weapon->TableData && weapon->TableData->CharacterID == _chardata->TableID &&
        !info.GetEquipWeaponFacilityData(weapon->WeaponUID) && weapon->WeaponUID != now.main &&
        weapon->WeaponUID != now.sub)
      _weaponlist.push_back(weapon);
  // SortUp is shared by all of WeaponData, so it is set anew just before the sort and not relied
  // upon.
  WeaponData::SortUp = true;
  std::ranges::stable_sort(_weaponlist,
                           [](const auto& a, const auto& b) { return WeaponData::CompareFuncGradeLevel(*a, *b) < 0; });
  // Each one goes to the front, so the hand being changed is handled last and ends up first. For
  // the sub hand, with main 10 and sub 20, the list begins 20, 10. A uid that finds no weapon adds
  // nothing.
  for (const std::int64_t uid : {ForSub() ? now.main : now.sub, ForSub() ? now.sub : now.main})
    if (const auto held = info.GetWeaponData(uid)) _weaponlist.insert(_weaponlist.begin(), held);
}

// What this hand holds, else the best one of another kind than in her main hand.
std::shared_ptr<WeaponData> UICharWeaponSeletePopup::FirstChoice() const {
  // Also covers a missing heroine, and must come before Now, which reads her.
  if (_weaponlist.empty()) return nullptr;
  const auto main = GameInfo::Instance().GetWeaponData(Now().main);
  if (!ForSub() || Now().sub != 0 || !main) return _weaponlist.front();
  // Her main weapon leads the list here, and another of its kind would be refused by
  // OnClick_ChangeBtn. With kinds 5, 5, 7 the third is taken; if all are of kind 5, the choice
  // stays with the first.
  const auto usable =
      std::ranges::find_if(_weaponlist, [&](const auto& each) { return each->TableID != main->TableID; });
  return usable == _weaponlist.end() ? _weaponlist.front() : *usable;
}

void UICharWeaponSeletePopup::SetSeleteWeaponUID(std::int64_t uid) {
  const auto weapon = GameInfo::Instance().GetWeaponData(uid);
  // An unknown uid leaves the old choice and the page as they were.
  if (!weapon) return;
  _weapondata = weapon;
  Renewal(true);
}

void UICharWeaponSeletePopup::SetChangeBtnText() {
  // The same case in which OnClick_ChangeBtn empties the hand, so the two conditions must stay
  // alike. Renewal calls this before its own checks, hence the tests for null.
  const bool holds = ForSub() && _chardata && _weapondata && SeleteWeaponUID() == _chardata->EquipWeapon2UID;
  FLocalizeString::SetLabel(kChangeBtnLb, +(holds ? eTEXTID::RELESE : eTEXTID::CHANGE2));
}

// ---- What it shows

// One that is in her other hand changes places.
UICharWeaponSeletePopup::Hands UICharWeaponSeletePopup::With(std::int64_t weapon) const {
  // With main 10 and sub 20, choosing 10 for the sub hand gives 20 and 10, and choosing 30 gives
  // 10 and 30. With an empty sub hand, choosing 10 for it gives main 0, which OnClick_ChangeBtn
  // refuses. Choosing what the hand already holds gives the present pair.
  const Hands now = Now();
  if (ForSub()) return {weapon == now.main ? now.sub : now.main, weapon};
  return {weapon, weapon == now.sub ? now.main : now.sub};
}

void UICharWeaponSeletePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  SetChangeBtnText();
  if (!_chardata || !_weapondata || !_weapondata->TableData) return;
  ShowChange();
  ShowWeapon();
  GemSockets{kGemTexList, kGemChangeBtnList, kGemSlotLockList}.Show(_weapondata.get());
  WeaponSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel, kSPIconSpr, kSPLabel}.Show(_weapondata.get());
  // ChosenCount now answers for the new choice, so the slots are refreshed without building the
  // list again.
  _ItemListInstance->RefreshNotMove();
}

void UICharWeaponSeletePopup::ShowChange() {
  // Both pairs go through the same sum, so the two numbers differ by the change of weapons alone.
  // For the weapon already in this hand they are equal, also where the button would release it.
  const auto totals = [](Hands hands) {
    GameSupport::Stats stats{};
    GameSupport::GetWeaponTotalStat(hands.main, hands.sub, stats);
    return stats;
  };
  const GameSupport::Stats now = totals(Now()), then = totals(With(SeleteWeaponUID()));
  kCharStatusUnit_ATK->InitStatusUnit(+eTEXTID::STAT_ATK, now[+eCHARABILITY::ATK], then[+eCHARABILITY::ATK], 0);
  kCharStatusUnit_CRI->InitStatusUnit(+eTEXTID::STAT_CRI, now[+eCHARABILITY::CRI], then[+eCHARABILITY::CRI], 0);
}

void UICharWeaponSeletePopup::ShowWeapon() {
  constexpr int kWithShare = 283;
  const WeaponData& weapon = *_weapondata;
  const std::string name = Text(weapon.TableData->Name);
  // The table's entry for this skill level is a fraction and is shown as a percentage: 0.25
  // becomes 25.
  const float share = EntryAt(Tables::Config().WeaponSubSlotStatBySLV, weapon.SkillLv) * 100;
  kWeaponSlotSpr->sprite = ForSub() ? "ico_WeaponSet_1" : "ico_WeaponSet_0";
  kWeaponNameLabel.Show(ForSub());
  FLocalizeString::SetLabel(kWeaponNameLabel, kWithShare, {name, weapon.SkillLv, share});
  FLocalizeString::SetLabel(kNameLabel, name);
  FLocalizeString::SetLabel(kLevelLabel,
                            GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, weapon.Level,
                                                      GameSupport::GetWeaponMaxLevel(weapon), false, false));
  ShowGrade(kGradeSpr, weapon.TableData->Grade);
  ShowWake(kWakeSpr, weapon.Wake);
  kWeaponStatusUnit_ATK->InitStatusUnit(+eTEXTID::STAT_ATK, weapon.GetWeaponATK());
  kWeaponStatusUnit_CRI->InitStatusUnit(+eTEXTID::STAT_CRI, weapon.GetWeaponCRI());
}

// ---- The change

void UICharWeaponSeletePopup::OnClick_ChangeBtn() {
  enum { kMainStays = 3156, kSameKind = 3157 };
  if (!_chardata || !_weapondata || bClose()) return;
  const GameInfo& info = GameInfo::Instance();
  const Hands now = Now();
  const std::int64_t chosen = SeleteWeaponUID();
  Hands next = With(chosen);
  int subSkin = _chardata->EquipWeapon2SkinTID;
  // Must come before the test for an unchanged pair: With returns the present one here, and the
  // popup would close without releasing the weapon. The skin of the hand is cleared along with it.
  if (ForSub() && chosen == now.sub) {
    next.sub = 0;
    subSkin = 0;
  } else if (next == now) {
    return OnClickClose();
  } else if (next.main == 0) {
    // Reached when the weapon in her main hand is chosen for an empty sub hand: the exchange would
    // leave the main hand with nothing.
    return Toast(kMainStays);
  } else if (chosen != now.main && chosen != now.sub) {
    // An exchange skips this, as it brings in no new weapon. The other hand keeps what it holds,
    // so that weapon is compared, by TableID, because two of one kind have different uids.
    const auto other = info.GetWeaponData(ForSub() ? now.main : now.sub);
    if (other && other->TableID == _weapondata->TableID) return Toast(kSameKind);
  }
  // Both hands go out together. Except on a release, the skin ids are sent as they stand, even
  // when the weapons change places.
  GameInfo::Instance().Send_ReqEquipWeaponChar(_chardata->CUID, _chardata->CostumeColor, _chardata->CostumeStateFlag,
                                               next.main, next.sub, _chardata->EquipWeaponSkinTID, subSkin,
                                               Bound(this, &UICharWeaponSeletePopup::OnNetWeaponCharEquip));
}

void UICharWeaponSeletePopup::OnNetWeaponCharEquip(int result, const PktMsgType*) {
  // After a failure the popup stays open and keeps the choice.
  if (result != 0) return;
  if (_manager) _manager->Renewal("CharInfoPanel");
  OnClickClose();
  RenderTargetChar& view = RenderTargetChar::Instance();
  // The model gets its weapon before the animation starts. There may be no model to animate; the
  // voice is played either way.
  view.SetCostumeWeapon(_chardata, true);
  if (LobbyPlayer* heroine = view.RenderPlayer())
    heroine->PlayAni(eAnimation::Lobby_Weapon, 0, eFaceAnimation::Weapon, 0);
  VoiceMgr::Instance().PlayChar(eVOICECHAR::ChangeWeapon, _chardata->TableID);
}
