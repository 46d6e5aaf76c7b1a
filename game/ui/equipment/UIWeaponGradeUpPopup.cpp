/*
 * Supplies the weapon's side of raising Wake by one stage, and the popup that shows the outcome.
 * The first class fetches the weapon in Take, draws it as it would be after the raise, names the
 * cost and sends the request. The second finds the weapon again by NamedWeapon and expects it to
 * be raised already, since it starts from one stage less and changes the icon during its opening.
 */
#include "game/data/GameTable_Equipment.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/character/WeaponViews.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIGradeUpPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"

// Take must have returned true before the other overrides run, because they use _weapondata and
// its TableData without a test.
class UIWeaponGradeUpPopup : public UIGradeUpPopup {
  CLASS(UIWeaponGradeUpPopup, UIGradeUpPopup)
 public:
  std::vector<Part<PushButton>> kGemSlotList;
  std::vector<Part<TextureView>> kGemTexList;
  std::vector<Part<AtlasSprite>> kGemSlotLockList;
  Part<SceneObject> kGemSlotEff;  // on the slot that opens

 private:
  Kind TheKind() const override { return {"WeaponInfoPopup", "CharWeaponSeletePopup", "ResultWeaponGradeUpPopup"}; }
  bool Take() override;
  const GameTable::ItemReqList::Param* Cost() const override {
    // The cost is looked up by the present Wake, not by the one to be reached.
    return CostAt(_weapondata->TableData->WakeReqGroup, _weapondata->Wake);
  }
  void ShowThing() override;
  bool Refused() const override;
  void Send(Answer answer) override {
    GameInfo::Instance().Send_ReqWakeWeapon(_weapondata->WeaponUID, std::move(answer));
  }
  void PlayScene() override { DirectorUIManager::Instance().PlayWeaponWakeUp(_weapondata); }

  std::shared_ptr<WeaponData> _weapondata;
};
DESCRIBE(UIWeaponGradeUpPopup, kGemSlotList, kGemTexList, kGemSlotLockList, kGemSlotEff)
REGISTER_CLASS(UIWeaponGradeUpPopup)

bool UIWeaponGradeUpPopup::Take() {
  _weapondata = NamedWeapon();
  if (_weapondata) ShowWeaponModel(*_weapondata);
  return _weapondata != nullptr;
}

void UIWeaponGradeUpPopup::ShowThing() {
  // The raise is made on a copy, so the preview leaves the real record alone. A weapon at Wake 2
  // is drawn with the stage, highest level and sockets of Wake 3.
  WeaponData next = *_weapondata;
  ++next.Wake;
  FLocalizeString::SetLabel(kNameLabel, next.TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, 1,
                                                                   GameSupport::GetWeaponMaxLevel(next), false, true));
  ShowGrade(kGradeSpr, next.TableData->Grade);
  ShowWake(kWakeSpr, next.Wake);
  GemSockets{kGemTexList, kGemSlotList, kGemSlotLockList}.Show(&next);
  // The count is that of the raised copy, and the effect lies on the last open slot: a count of 3
  // puts it on index 2. With a count of 0, or more than there are buttons, it is switched off and
  // no index is read.
  const auto open = static_cast<std::size_t>(GameSupport::GetWeaponGradeSlotCount(next.TableData->Grade, next.Wake));
  const bool opens = open > 0 && open <= kGemSlotList.size();
  kGemSlotEff->SwitchOn(opens);
  if (opens) kGemSlotEff->SetLocalPosition(kGemSlotList[open - 1]->object().local().position);
}

bool UIWeaponGradeUpPopup::Refused() const {
  constexpr int kNever = 3015;
  // A highest Wake of 0 means that this weapon cannot be raised at all. It is tested apart from
  // the reached maximum so that the player gets a different message.
  const bool never = GameSupport::GetWeaponMaxWake(*_weapondata) == 0;
  if (!never && !GameSupport::IsMaxWakeWeapon(*_weapondata)) return false;
  Toast(never ? kNever : Refusal::kFullyAwakened);
  return true;
}

class UIResultWeaponGradeUpPopup : public UIResultGradeUpPopup {
  CLASS(UIResultWeaponGradeUpPopup, UIResultGradeUpPopup)
 public:
  std::vector<Part<PushButton>> kGemSlotList;
  std::vector<Part<TextureView>> kGemTexList;
  std::vector<Part<AtlasSprite>> kGemSlotLockList;

  // Renewal has drawn the stage before the raise, and this event puts the present one in its
  // place: a weapon now at Wake 3 shows 2 first and then 3.
  void UIAniEventChangeIcon() {  // amid its opening
    if (const auto weapon = NamedWeapon()) ShowWake(kWakeSpr, weapon->Wake);
  }
  void Renewal(bool bChildren) override;
};
DESCRIBE(UIResultWeaponGradeUpPopup, kGemSlotList, kGemTexList, kGemSlotLockList)
OPERATIONS(UIResultWeaponGradeUpPopup, UIAniEventChangeIcon)
REGISTER_CLASS(UIResultWeaponGradeUpPopup)

void UIResultWeaponGradeUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto weapon = NamedWeapon();
  // The weapon is looked up at each call rather than kept, so a missing one leaves the labels as
  // they were.
  if (!weapon) return;
  FLocalizeString::SetLabel(kNameLabel, weapon->TableData->Name);
  FLocalizeString::SetLabel(kLevelLabel,
                            GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, weapon->Level,
                                                      GameSupport::GetWeaponMaxLevel(*weapon), false, false));
  ShowGrade(kGradeSpr, weapon->TableData->Grade);
  // Only the stage icon is held back by one; the level, its maximum and the sockets are already
  // those of the raised weapon.
  ShowWake(kWakeSpr, weapon->Wake - 1);
  GemSockets{kGemTexList, kGemSlotList, kGemSlotLockList}.Show(weapon.get());
}
