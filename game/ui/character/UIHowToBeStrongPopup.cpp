/*
 * Shows hints on how to make one heroine stronger and leads to the page where a hint can be
 * followed. InitComponent looks at the heroine, her cards, her main weapon and its gems, and
 * lights a sprite in kNoticeList for what can be done now. SetState then moves between the main
 * page and the details of a group, where _state and _selete pick the table row that Renewal shows.
 * The tab marks and the move button are read back from kNoticeList through IsMarked, so the
 * marking has to come before a page is shown.
 */
#include <algorithm>
#include <array>

#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/FTab.h"
#include "game/ui/framework/FToggle.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;
using Hint = GameClientTable::HowToBeStrong::Param;

// IsMarked computes an index with this number, so eNOTICETYPE must keep three entries for each
// group.
static constexpr int kHints = 3;  // in each group

// What would make a heroine stronger: four groups of hints. Those that she can follow right now are marked, and lead
// to the page where it is done.
class UIHowToBeStrongPopup : public FComponent {
  CLASS(UIHowToBeStrongPopup, FComponent)
 public:
  // The values are used as numbers. DETAIL_CHAR to DETAIL_GEM, 1 to 4, are compared with the
  // column Group of the hint table, and eNOTICETYPE goes through the groups in the same order. A
  // value put in between would shift both.
  NESTED_ENUM(eSTATE, std::int32_t, MAIN, DETAIL_CHAR, DETAIL_CARD, DETAIL_WEAPON, DETAIL_GEM, COUNT)
  NESTED_ENUM(eNOTICETYPE, std::int32_t, NONE = -1, CharLevelUp, CharGradeUp, CharSkillGet, SupporterLevelGradeUp,
              SupporterSkillLevelUp, SupporterDeploy, WeaponLevelUp, WeaponGradeUp, WeaponSkillLevelUp, GemLevelUp,
              GemGradeUp, GemOptChange)

  Part<SceneObject> kHelpMain, kHelpDetail;
  Part<SceneObject> kTitle;
  Part<TextLabel> kTitleLabel, kTitleLLabel, kTitleRLabel;  // this hint, and the groups beside its own
  Part<FTab> kHelpTab;                                      // the hints of the group
  Part<FToggle> kHelpToggle;                                // its description, or the items that help
  Part<AtlasSprite> kHelpSpr;
  Part<TextLabel> kDetailLabel, kDescLabel;
  Part<SceneObject> kHelpItem;
  std::vector<Part<UIItemListSlot>> kHelpItemList;
  Part<PushButton> kBackBtn, kMoveBtn;
  // The switch of each sprite is also the stored answer that IsMarked reads. Hiding one for looks
  // alone would take away its move button too.
  std::vector<Part<AtlasSprite>> kNoticeList;      // by eNOTICETYPE
  std::vector<Part<AtlasSprite>> kBTabNoticeList;  // on the tabs

  void SetState(eSTATE e, int selete);

  // Each button of the main page names a group and a tab in it, 0 to 2, which SetState keeps as
  // _selete.
  void OnClick_HelpCharLevelUpBtn() { SetState(eSTATE::DETAIL_CHAR, 0); }
  void OnClick_HelpCharGradeUpBtn() { SetState(eSTATE::DETAIL_CHAR, 1); }
  void OnClick_HelpCharSkillGetBtn() { SetState(eSTATE::DETAIL_CHAR, 2); }
  void OnClick_HelpSupporterLevelUpBtn() { SetState(eSTATE::DETAIL_CARD, 0); }
  void OnClick_HelpSupporterGradeUpBtn() { SetState(eSTATE::DETAIL_CARD, 1); }
  void OnClick_HelpSupporterSkillLevelUpBtn() { SetState(eSTATE::DETAIL_CARD, 2); }
  void OnClick_HelpWeaponLevelUpBtn() { SetState(eSTATE::DETAIL_WEAPON, 0); }
  void OnClick_HelpWeaponGradeUpBtn() { SetState(eSTATE::DETAIL_WEAPON, 1); }
  void OnClick_HelpWeaponSkillLevelUpBtn() { SetState(eSTATE::DETAIL_WEAPON, 2); }
  void OnClick_HelpGemLevelUpBtn() { SetState(eSTATE::DETAIL_GEM, 0); }
  void OnClick_HelpGemGradeUpBtn() { SetState(eSTATE::DETAIL_GEM, 1); }
  void OnClick_HelpGemOptChangeBtn() { SetState(eSTATE::DETAIL_GEM, 2); }
  void OnClick_BackBtn() { SetState(eSTATE::MAIN, 0); }
  // A step sideways opens hint 0 of the neighbouring group, the one whose name Renewal writes on
  // that side.
  void OnClick_TitleLBtn() { SetState(Beside(-1), 0); }
  void OnClick_TitleRBtn() { SetState(Beside(1), 0); }
  void OnClick_StorePackBtn() { OnClick_StorePackWithStoreIDBtn(0); }
  void OnClick_StorePackWithStoreIDBtn(int storeId) { GameSupport::PaymentAgreement_Package(storeId, "PackagePopup"); }
  void OnClick_MoveBtn();
  void OnClick_CloseBtn();

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;

 private:
  bool OnHelpToggleSelect(int nSelect, SelectEvent type);
  bool OnHelpTabSelect(int nSelect, SelectEvent type);
  void MarkHeroine();
  void MarkCard(const CardData& card);
  void MarkWeapon();
  void MarkGem(const GemData& gem);
  void Mark(eNOTICETYPE notice, bool lit);
  bool IsMarked(int hint) const;  // of the shown group
  eSTATE Beside(int step) const;
  void ShowItems(const Hint& hint);

  eSTATE _state = eSTATE::MAIN;
  int _selete = 0;
  std::shared_ptr<CharData> _chardata;
  std::shared_ptr<WeaponData> _weapondata;  // her main one
};
DESCRIBE(UIHowToBeStrongPopup, kHelpMain, kHelpDetail, kTitle, kTitleLabel, kTitleLLabel, kTitleRLabel, kHelpTab,
         kHelpToggle, kHelpSpr, kDetailLabel, kDescLabel, kHelpItem, kHelpItemList, kBackBtn, kMoveBtn, kNoticeList,
         kBTabNoticeList)
OPERATIONS(UIHowToBeStrongPopup, OnClick_HelpCharLevelUpBtn, OnClick_HelpCharGradeUpBtn, OnClick_HelpCharSkillGetBtn,
           OnClick_HelpSupporterLevelUpBtn, OnClick_HelpSupporterGradeUpBtn, OnClick_HelpSupporterSkillLevelUpBtn,
           OnClick_HelpWeaponLevelUpBtn, OnClick_HelpWeaponGradeUpBtn, OnClick_HelpWeaponSkillLevelUpBtn,
           OnClick_HelpGemLevelUpBtn, OnClick_HelpGemGradeUpBtn, OnClick_HelpGemOptChangeBtn, OnClick_BackBtn,
           OnClick_TitleLBtn, OnClick_TitleRBtn, OnClick_StorePackBtn, OnClick_StorePackWithStoreIDBtn, OnClick_MoveBtn,
           OnClick_CloseBtn)
REGISTER_CLASS(UIHowToBeStrongPopup)

void UIHowToBeStrongPopup::OnCreated() {
  Base::OnCreated();
  kHelpToggle->EventCallBack = Bound(this, &UIHowToBeStrongPopup::OnHelpToggleSelect);
  kHelpTab->EventCallBack = Bound(this, &UIHowToBeStrongPopup::OnHelpTabSelect);
}

// ---- What she can do right now

static bool HasMaterial(eITEMSUBTYPE kind) {
  // One matching item is enough: how many the step needs, or what else it costs, is not looked at
  // here. Items without table data are passed over.
  return std::ranges::any_of(GameInfo::Instance().ItemList(), [kind](const std::shared_ptr<ItemData>& item) {
    return item->TableData && item->TableData->Type == +eITEMTYPE::MATERIAL && item->TableData->SubType == +kind;
  });
}

void UIHowToBeStrongPopup::InitComponent() {
  GameInfo& info = GameInfo::Instance();
  _chardata = info.GetCharData(UIValue::Instance().GetValueOr<std::int64_t>(Param::HowToBeStrongCUID, 0));
  _weapondata = nullptr;
  // Mark can only light, so the marks left by the heroine shown before must be put out first.
  // Without a heroine they all stay dark, and the hints can still be read.
  for (const auto& notice : kNoticeList) notice.Show(false);
  if (_chardata) MarkHeroine();
  SetState(eSTATE::MAIN, 0);
}

// Several things of hers may light the same mark.
void UIHowToBeStrongPopup::Mark(eNOTICETYPE notice, bool lit) {
  // A false answer leaves the sprite alone, so a card that cannot be raised does not put out what
  // an earlier card lit. Notices past the end of the list are dropped. NONE, being -1, would pass
  // this test and must not be given.
  if (lit && +notice < static_cast<int>(kNoticeList.size())) kNoticeList[+notice].Show(true);
}

void UIHowToBeStrongPopup::MarkHeroine() {
  const GameInfo& info = GameInfo::Instance();
  Mark(eNOTICETYPE::CharGradeUp, GameSupport::IsCharGradeUp(*_chardata, true));
  Mark(eNOTICETYPE::CharSkillGet,
       GameSupport::IsCharSkillUp(*_chardata, true) || GameSupport::IsCharPassiveSkillUp(*_chardata, true));
  for (const std::int64_t uid : _chardata->EquipCard)
    if (const auto card = info.GetCardData(uid)) MarkCard(*card);
  // Only the main hand is looked at. Gems are reached through this weapon, so without it no weapon
  // or gem mark is lit.
  _weapondata = info.GetWeaponData(_chardata->EquipWeaponUID);
  if (_weapondata) MarkWeapon();
}

void UIHowToBeStrongPopup::MarkCard(const CardData& card) {
  // A new level needs both a material and a card below its highest level. Waking the card up
  // lights the same mark by itself.
  const bool levelUp = HasMaterial(eITEMSUBTYPE::MATERIAL_CARD_LEVELUP) && !GameSupport::IsMaxLevelCard(card);
  Mark(eNOTICETYPE::SupporterLevelGradeUp, levelUp || GameSupport::IsCardWakeUp(card, true));
  Mark(eNOTICETYPE::SupporterSkillLevelUp, GameSupport::IsCardSkillUp(card, false));
}

void UIHowToBeStrongPopup::MarkWeapon() {
  Mark(eNOTICETYPE::WeaponLevelUp,
       HasMaterial(eITEMSUBTYPE::MATERIAL_WEAPON_LEVELUP) && !GameSupport::IsMaxLevelWeapon(*_weapondata));
  Mark(eNOTICETYPE::WeaponGradeUp, GameSupport::IsWeaponWakeUp(*_weapondata, true));
  Mark(eNOTICETYPE::WeaponSkillLevelUp, GameSupport::IsWeaponSkillUp(*_weapondata, false));
  for (const std::int64_t uid : _weapondata->SlotGemUID)
    if (const auto gem = GameInfo::Instance().GetGemData(uid)) MarkGem(*gem);
}

void UIHowToBeStrongPopup::MarkGem(const GemData& gem) {
  // IsGemLevelUp is asked without a gem, so its answer does not depend on which one it is; the gem
  // adds only whether it is at its highest level.
  Mark(eNOTICETYPE::GemLevelUp, GameSupport::IsGemLevelUp() && !GameSupport::IsMaxLevelGem(gem));
  Mark(eNOTICETYPE::GemGradeUp, GameSupport::IsGemWakeUp(gem, true));
  Mark(eNOTICETYPE::GemOptChange, GameSupport::IsGemOptChange(gem));
}

bool UIHowToBeStrongPopup::IsMarked(int hint) const {
  // DETAIL_WEAPON is 3, so its hint 1 gives 1 + 3 * 2 = 7, which is WeaponGradeUp. On the main
  // page, state 0, hints 0 to 2 give -3 to -1 and count as not marked.
  const int notice = hint + kHints * (+_state - 1);
  return notice >= 0 && notice < static_cast<int>(kNoticeList.size()) && kNoticeList[notice]->object().ownSwitch();
}

// ---- Its pages

void UIHowToBeStrongPopup::SetState(eSTATE e, int selete) {
  // Both are set before anything else, since Renewal finds the row by them.
  _state = e;
  _selete = selete;
  const bool details = e != eSTATE::MAIN;
  kHelpMain->SwitchOn(!details);
  kHelpDetail->SwitchOn(details);
  kTitle->SwitchOn(details);
  kBackBtn.Show(details);
  kHelpTab.Show(details);
  if (details) {
    // The callbacks below redraw on Click alone, so with Code the page is drawn once, by the
    // Renewal at the end. The toggle returns to the description whenever a page is opened.
    kHelpTab->SetTab(selete, SelectEvent::Code);
    kHelpToggle->SetToggle(0, SelectEvent::Code);
  }
  Renewal(true);
}

// The groups stand in a ring.
UIHowToBeStrongPopup::eSTATE UIHowToBeStrongPopup::Beside(int step) const {
  constexpr int kGroups = +eSTATE::COUNT - 1;
  // States 1 to 4 become 0 to 3 for the remainder and are then moved back. One step left of
  // DETAIL_CHAR is (0 - 1 + 4) % 4 + 1 = 4, DETAIL_GEM; without adding kGroups the remainder would
  // be negative. One step right of DETAIL_GEM is 8 % 4 + 1 = 1.
  return static_cast<eSTATE>((+_state - 1 + step + kGroups) % kGroups + 1);
}

bool UIHowToBeStrongPopup::OnHelpToggleSelect(int, SelectEvent type) {
  if (type == SelectEvent::Enable) return false;
  // The argument is not used: Renewal reads the choice from kHelpToggle itself.
  if (type == SelectEvent::Click) Renewal(true);
  return true;
}

bool UIHowToBeStrongPopup::OnHelpTabSelect(int nSelect, SelectEvent type) {
  if (type == SelectEvent::Enable) return false;
  if (type == SelectEvent::Click) {
    _selete = nSelect;
    // The new hint may have no items, and then the toggle is hidden. Putting it back first keeps
    // the page from being stuck on an empty item view.
    kHelpToggle->SetToggle(0, SelectEvent::Code);
    Renewal(true);
  }
  return true;
}

void UIHowToBeStrongPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (_state == eSTATE::MAIN) return;
  const auto find = [](eSTATE group, int index) {
    return Tables::Client().FindHowToBeStrong(
        [=](const Hint& row) { return row.Group == +group && row.Index == index; });
  };
  const Hint* hint = find(_state, _selete);
  // A group or index without a row leaves the page as it was.
  if (!hint) return;
  FLocalizeString::SetLabel(kTitleLabel, hint->Name);
  FLocalizeString::SetLabel(kDetailLabel, hint->Detail);
  FLocalizeString::SetLabel(kDescLabel, hint->Desc);
  kHelpSpr->sprite = hint->Icon;
  kMoveBtn.Show(IsMarked(_selete));

  // From here on a row's place in the result stands for its tab, while the hint above is found by
  // its Index. The rows of a group must therefore come in the order of Index, starting at 0.
  const auto group = Tables::Client().FindAllHowToBeStrong([this](const Hint& row) { return row.Group == +_state; });
  for (int i = 0; i < kHints && i < static_cast<int>(group.size()); ++i)
    kHelpTab->SetTabLabel(i, Text(group[i]->BtnText));
  // Tabs without a row get no mark, even if the computed index would hit a lit notice of the next
  // group.
  for (int i = 0; i < static_cast<int>(kBTabNoticeList.size()); ++i)
    kBTabNoticeList[i].Show(i < static_cast<int>(group.size()) && IsMarked(i));

  const auto showTitle = [&](const Part<TextLabel>& label, int step) {
    const Hint* first = find(Beside(step), 0);
    FLocalizeString::SetLabel(label, first ? Text(first->Name) : "");
  };
  showTitle(kTitleLLabel, -1);
  showTitle(kTitleRLabel, 1);
  kDescLabel.Show(kHelpToggle->kSelect == 0);
  kHelpItem->SwitchOn(kHelpToggle->kSelect == 1);
  ShowItems(*hint);
}

void UIHowToBeStrongPopup::ShowItems(const Hint& hint) {
  std::vector<int> items{hint.ItemID1, hint.ItemID2, hint.ItemID3, hint.ItemID4, hint.ItemID5};
  // -1 fills the unused columns. Removing it closes the gaps: 11, -1, 13, -1, -1 becomes 11, 13
  // and takes the first two slots.
  std::erase(items, -1);
  for (std::size_t i = 0; i < kHelpItemList.size(); ++i) {
    const Part<UIItemListSlot>& slot = kHelpItemList[i];
    // Slots left over are hidden, and items beyond the last slot are not shown.
    slot.Show(i < items.size());
    if (i >= items.size()) continue;
    const int owned = GameInfo::Instance().GetItemIDCount(items[i]);
    slot->UpdateSlot(UIItemListSlot::ePosType::Mat, static_cast<int>(i), Tables::Game().FindItem(items[i]));
    slot->SetCountLabel(Text(+(owned > 0 ? eTEXTID::GOODSTEXT_W : eTEXTID::GOODSTEXT_R), {owned}));
  }
  // With no items there is nothing to switch to. The toggle then already stands at 0, as SetState
  // and a tab click both reset it.
  kHelpToggle.Show(!items.empty());
}

// ---- To where it is done

void UIHowToBeStrongPopup::OnClick_MoveBtn() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // IsMarked is tested again here, so a hint that she cannot follow leads nowhere even if the
  // click arrives.
  if (!_chardata || !lobby || bClose() || !IsMarked(_selete)) return;
  constexpr int kLearnSkills = 2;
  const bool isThere = lobby->PanelType() == LobbyUIManager::ePANELTYPE::CHARINFO;
  // Gems sit in her weapon, so DETAIL_GEM leads to WEAPON as well. Of the heroine's own hints, 2
  // leads to SKILL, and 0 and 1 to STATUS.
  const eCHARINFOTAB tab = _state == eSTATE::DETAIL_CARD   ? eCHARINFOTAB::SUPPORTER
                           : _state != eSTATE::DETAIL_CHAR ? eCHARINFOTAB::WEAPON
                           : _selete == kLearnSkills       ? eCHARINFOTAB::SKILL
                                                           : eCHARINFOTAB::STATUS;
  OnClickClose();
  lobby->HideUI("MenuPopup", true);
  // With her panel already open, closing the popups is enough, and the tab worked out above is not
  // used.
  if (isThere) return;
  GoToHeroine(*_chardata, tab);
  Lobby::Instance().MoveToLobby();
}

void UIHowToBeStrongPopup::OnClick_CloseBtn() {
  // The flag has to be read before OnClickClose, which clears it.
  if (GameInfo::Instance().bStageFailure && GameSupport::IsShowSpecialBuyPopup()) OpenScreen("SpecialBuyPopup");
  OnClickClose();
}

void UIHowToBeStrongPopup::OnClickClose() {
  // Cleared on every close that comes through here, the move button's included, so a later visit
  // does not bring up the offer for an old failure.
  GameInfo::Instance().bStageFailure = false;
  Base::OnClickClose();
}
