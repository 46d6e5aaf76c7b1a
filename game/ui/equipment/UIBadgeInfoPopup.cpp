/*
 * Shows one badge with its options, level and remaining attempts, and leads on to the popups that
 * raise or reset it. The base popup drives it through overrides: they name the keys, fetch the
 * badge by id, list its neighbours in the inventory and tell what keeps it from being given up.
 * The fetched badge is held in one shared pointer that Renewal, KeptBy and the buttons all read.
 */
#include "game/data/BadgeData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/BadgeTools.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIEquipInfoPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/inventory/UIItemPanel.h"

class UIBadgeInfoPopup : public UIEquipInfoPopup {
  CLASS(UIBadgeInfoPopup, UIEquipInfoPopup)
 public:
  Part<TextureView> kBadgeTex;
  std::vector<Part<UIGaugeUnit>> kOptGaugeUnitList;
  Part<TextLabel> kRemainLabel;
  Part<PushButton> kLevelUpResetBtn;

  void OnClick_EquipBtn() {}  // it only tells that the badge lies in a team
  void OnClick_LevelUpBtn() { Grow("BadgeLevelUpPopup"); }
  void OnClick_LevelUpResetBtn() { Grow("BadgeOptionResetPopup"); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  static constexpr int kSoldAsBadge = 5;

  Keys KindKeys() const override { return {UIValue::EParamType::BadgeUID, {}, 1464, kSoldAsBadge}; }
  bool Take(std::int64_t uid, int row) override;
  Uids Shown(const UIItemPanel& inventory) const override { return UidsOf(inventory.BadgeList()); }
  int OwnedCount() const override { return static_cast<int>(GameInfo::Instance().BadgeList().size()); }
  int KeptBy() const override;
  void SendLock(bool locked, Answer answer) override;
  // Both ways of changing a badge pass here, so neither opens without a badge or while this popup
  // is closing.
  void Grow(const char* popup) {
    if (_badgeData && !bClose()) Open(popup);
  }

  std::shared_ptr<BadgeData> _badgeData;
};
DESCRIBE(UIBadgeInfoPopup, kBadgeTex, kOptGaugeUnitList, kRemainLabel, kLevelUpResetBtn)
OPERATIONS(UIBadgeInfoPopup, OnClick_EquipBtn, OnClick_LevelUpBtn, OnClick_LevelUpResetBtn)
REGISTER_CLASS(UIBadgeInfoPopup)

bool UIBadgeInfoPopup::Take(std::int64_t uid, int) {
  // The pointer is replaced even when nothing is found, so a failed call leaves no earlier badge
  // behind.
  _badgeData = GameInfo::Instance().GetBadgeData(uid);
  return _badgeData != nullptr;
}

void UIBadgeInfoPopup::InitComponent() {
  Base::InitComponent();
  // Without a badge there is nothing to show. Closing is put off through Later instead of
  // happening in the middle of the setup.
  if (!_badgeData) Later("OnClickClose", 0, &UIBadgeInfoPopup::OnClickClose);
}

void UIBadgeInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_badgeData) return;
  const BadgeData& badge = *_badgeData;
  const GameTable::BadgeOpt::Param* row = BadgeOption(badge, 0);
  // One number is both the highest level and the full count of attempts.
  const int highest = Tables::Config().BadgeLvCnt;
  FLocalizeString::SetLabel(kNameLabel, row ? row->Name : 0);
  kBadgeTex->texture = GameSupport::GetBadgeIcon(&badge);
  FLocalizeString::SetLabel(kLevelLabel, BadgeLevelText(badge.Level));
  FLocalizeString::SetLabel(kRemainLabel, BadgeAttemptsText(badge.RemainLvCnt));
  ShowBadgeOptions(kOptGaugeUnitList, &badge);
  kLockToggle->SetToggle(badge.Lock ? 1 : 0, SelectEvent::Code);
  kEquipBtn.Show(badge.PosKind != 0);
  // With a highest level of 5, a badge at level 2 with 3 attempts left can be raised and reset.
  // With 0 attempts left only the reset stays, and with all 5 unspent there is nothing to reset.
  kLevelUpBtn->SwitchOn(badge.RemainLvCnt >= 1 && badge.Level < highest);
  kLevelUpResetBtn->SwitchOn(badge.RemainLvCnt < highest);
}

int UIBadgeInfoPopup::KeptBy() const {
  // The lock comes first, so a locked badge that is also in use is refused as locked. 0 means that
  // nothing keeps it. A badge must have been taken before.
  if (_badgeData->Lock) return Refusal::kLocked;
  return _badgeData->PosKind != 0 ? Refusal::kHeldByHeroine : 0;
}

void UIBadgeInfoPopup::SendLock(bool locked, Answer answer) {
  GameInfo::Instance().Send_ReqSetLockBadge({Uid()}, {locked}, std::move(answer));
}
