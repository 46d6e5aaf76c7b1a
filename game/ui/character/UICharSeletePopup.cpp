/*
 * One popup serves several kinds of choice, and _flag, read from UIValue at enabling, tells which.
 * Enabling sets the buttons and fills _charlist; SetSeleteIndex then moves the choice and brings
 * the labels up to date. The confirming tap takes the heroine from Selected() and passes her on by
 * _flag: to the stage popup, the profile, the facility panel or, as a request, to the arena team.
 */
#include "game/app/VoiceMgr.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Rooms.h"
#include "game/room/facility/UIFacilityPanel.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/UICharListSlot.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/UIUserCharListSlot.h"
#include "game/ui/inventory/UIUserInfoPopup.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

// The player's heroines, of whom she chooses one.
class UICharSeletePopup : public FComponent, public CharListOwner {
  CLASS(UICharSeletePopup, FComponent)
 public:
  Part<FList> _CharListInstance;
  Part<PushButton> kHPFacilityBtn, kHPItemBtn;  // never shown
  Part<PushButton> kCharInfoBtn, kArenaSelectBtn;
  Part<TextLabel> kArenaSelectLb, kFacilitySelectDescLb;
  Part<SceneObject> kSeleteBtn, kCombatPowerObj;
  Part<TextLabel> kCombatPowerLb;

  int SeleteIndex() const override { return _seleteindex; }
  void SetSeleteIndex(int index) override;
  void OnClick_SeleteBtn();
  void OnClick_ArenaCharSelectBtn();
  void OnClick_CharInfoBtn();
  void OnClick_CloseBtn() { OnClickClose(); }
  void OnClick_HPFacilityBtn() {}
  void OnClick_HPItemBtn() {}

  void OnCreated() override;
  void OnEnabled() override;
  void Renewal(bool bChildren) override;

 private:
  void FillList();
  static void SendToFacility(const CharData& character);
  std::shared_ptr<CharData> Selected() const;
  std::int64_t InEditedSlot() const;
  void OnNet_AckSetArenaTeam(int result, const PktMsgType* reply);
  int _GetCharElementCount() { return static_cast<int>(_charlist.size()); }
  void _UpdateCharListSlot(int index, UICharListSlot& slot);

  RecordList<CharData> _charlist;
  eCharSelectFlag _flag = eCharSelectFlag::STAGE;
  // A position in _charlist, not an id, so it means something only together with the list that
  // FillList last built.
  int _seleteindex = 0;
  int _arenaslot = 0;  // of the team, when it is chosen for the arena
};
DESCRIBE(UICharSeletePopup, _CharListInstance, kHPFacilityBtn, kHPItemBtn, kCharInfoBtn, kArenaSelectBtn,
         kArenaSelectLb, kFacilitySelectDescLb, kSeleteBtn, kCombatPowerObj, kCombatPowerLb)
OPERATIONS(UICharSeletePopup, OnClick_SeleteBtn, OnClick_ArenaCharSelectBtn, OnClick_CharInfoBtn, OnClick_CloseBtn,
           OnClick_HPFacilityBtn, OnClick_HPItemBtn)
REGISTER_CLASS(UICharSeletePopup)

void UICharSeletePopup::OnCreated() {
  Base::OnCreated();
  _CharListInstance->Shows(this, &UICharSeletePopup::_GetCharElementCount, &UICharSeletePopup::_UpdateCharListSlot);
}

void UICharSeletePopup::_UpdateCharListSlot(int index, UICharListSlot& slot) {
  const bool arena = _flag == eCharSelectFlag::ARENA;
  const auto& character = _charlist[index];
  if (character->TableData)
    slot.UpdateSlot(arena ? UICharListSlot::ePos::SeleteArenaPopup : UICharListSlot::ePos::SeletePopup, index,
                    *character->TableData);
}

// ---- Whom there is to choose

void UICharSeletePopup::OnEnabled() {
  const UIValue& values = UIValue::Instance();
  // Without this key the flag, buttons and list of the last opening stay as they are.
  if (values.ContainsKey(Param::CharSeletePopupType)) {
    _flag = static_cast<eCharSelectFlag>(UIValue::Instance().GetValueOr(Param::CharSeletePopupType, 0));
    const bool arena = _flag == eCharSelectFlag::ARENA, facility = _flag == eCharSelectFlag::FACILITY;
    kHPFacilityBtn.Show(false);
    kHPItemBtn.Show(false);
    kCharInfoBtn.Show(_flag == eCharSelectFlag::STAGE);
    kSeleteBtn->SwitchOn(!arena);
    kArenaSelectBtn.Show(arena);
    kFacilitySelectDescLb.Show(facility);
    // This comparison relies on the order of eCharSelectFlag. A value placed after ARENA gets no
    // combat power here and an empty list in FillList.
    kCombatPowerObj->SwitchOn(!facility && _flag <= eCharSelectFlag::ARENA);
    // _flag must be set by now, as FillList chooses by it; the list view is updated afterwards
    // because it counts _charlist.
    FillList();
    _CharListInstance->UpdateList(true);
  }
  Base::OnEnabled();
}

void UICharSeletePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The index stays the same; the call is for its side effects, which rewrite the combat power and
  // the arena button.
  if (!_charlist.empty()) SetSeleteIndex(_seleteindex);
}

// Only the two training effects count as work. A heroine in a facility of another kind, or in
// none, gives false and can still be chosen.
static bool IsAtWork(std::int64_t uid) {
  const auto facility = GameInfo::Instance().GetEquipCharFacilityData(uid);
  const std::string type = facility && facility->TableData ? facility->TableData->EffectType : "";
  return type == "FAC_CHAR_EXP" || type == "FAC_CHAR_SP";
}

// Builds the list and picks the first choice. It is cleared before anything else, so each early
// return without heroines leaves it empty; Selected() then gives null and the buttons do nothing.
void UICharSeletePopup::FillList() {
  GameInfo& info = GameInfo::Instance();
  _charlist.clear();
  if (_flag > eCharSelectFlag::ARENA) return;
  if (_flag == eCharSelectFlag::FACILITY) {
    if (!info.GetFacilityData(UIValue::Instance().GetValueOr(Param::FacilityID, -1))) return;
    for (const auto& character : info.CharList())
      if (!IsAtWork(character->CUID)) _charlist.push_back(character);
    _seleteindex = 0;
    return;
  }
  info.GetCharList(_charlist);
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  // OnClick_CharInfoBtn left this index behind before it went to the heroine's panel. It is
  // checked against the new list, as that may be shorter: 3 of five heroines stays 3, while 7
  // falls back to 0.
  const int before = lobby ? lobby->JoinCharSeleteIndex : -1;
  _seleteindex = before >= 0 && before < _GetCharElementCount() ? before : 0;
  if (_flag != eCharSelectFlag::ARENA) return;
  _arenaslot = UIValue::Instance().GetValueOr(Param::ArenaTeamCharSlot, 0);
  // In the arena, the heroine who already stands in the edited place takes precedence over the
  // remembered index. If nobody matches, the index from above stays.
  for (int i = 0; i < _GetCharElementCount(); ++i)
    if (_charlist[i]->CUID == InEditedSlot()) _seleteindex = i;
}

// Gives the CUID in the edited place of the team, or 0 if the team has no such place. The cast
// makes a negative place a huge number, so the one comparison refuses both -1 and a place past the
// end.
std::int64_t UICharSeletePopup::InEditedSlot() const {
  const auto& team = GameInfo::Instance().TeamcharList();
  const auto slot = static_cast<std::size_t>(_arenaslot);
  return slot < team.size() ? team[slot] : 0;
}

// Null when the index lies outside the list, which includes an empty list; callers have to test
// for it.
std::shared_ptr<CharData> UICharSeletePopup::Selected() const {
  const auto index = static_cast<std::size_t>(_seleteindex);
  return index < _charlist.size() ? _charlist[index] : nullptr;
}

// Takes any index, since the range is checked in Selected(). The index is stored before the
// refresh, so that a slot asking SeleteIndex() while it is redrawn gets the new choice.
void UICharSeletePopup::SetSeleteIndex(int index) {
  constexpr int kAssign = 1095, kTakeOut = 1121;
  _seleteindex = index;
  _CharListInstance->RefreshNotMove();
  const auto character = Selected();
  if (_flag == eCharSelectFlag::FACILITY || !character) return;
  FLocalizeString::SetLabel(kCombatPowerLb, GameSupport::GetCombatPowerString(*character, eWeaponSlot::MAIN));
  if (_flag != eCharSelectFlag::ARENA) return;
  // One button has two meanings. If the edited place holds CUID 501, choosing 501 shows the text
  // for taking her out, in red, and choosing 502 the text for assigning, in yellow.
  const bool inSlot = character->CUID == InEditedSlot();
  FLocalizeString::SetLabel(kArenaSelectLb, inSlot ? kTakeOut : kAssign);
  kArenaSelectBtn->SetButtonSpriteName(inSlot ? "btn_Default_R_Red" : "btn_Default_R_Yellow");
}

// ---- The choice

void UICharSeletePopup::OnClick_SeleteBtn() {
  const auto character = Selected();
  if (!character || bClose() || !_manager) return;
  switch (_flag) {
    case eCharSelectFlag::STAGE:
      // Stored before StageDetailPopup is initialised and renewed, so that both calls can already
      // find the new heroine.
      UIValue::Instance().SetValue(Param::StageCharCUID, character->CUID);
      OnClickClose();
      VoiceMgr::Instance().PlayChar(eVOICECHAR::PlayStageSel, character->TableID);
      _manager->InitComponent("StageDetailPopup");
      return _manager->Renewal("StageDetailPopup");
    case eCharSelectFlag::USER_INFO:
      // If the profile isn't shown, nothing happens and this popup stays open. Choosing the
      // present main heroine just closes it.
      if (auto* profile = ShownScreen<UIUserInfoPopup>("UserInfoPopup")) {
        if (character->CUID != GameInfo::Instance().GetMainCharUID()) profile->SeleteMainChar(character->CUID);
        OnClickClose();
      }
      return;
    case eCharSelectFlag::FACILITY:
      return SendToFacility(*character);
    // Flags after ARENA arrive here too, but the arena handler drops whatever isn't ARENA.
    default:
      OnClick_ArenaCharSelectBtn();
  }
}

// Sends her at once, unless the facility trains experience and she is already at the highest level
// for her grade; then the player is asked first.
void UICharSeletePopup::SendToFacility(const CharData& character) {
  constexpr int kGainsNothing = 6513;
  const auto facility = GameInfo::Instance().GetFacilityData(UIValue::Instance().GetValueOr(Param::FacilityID, -1));
  // This may run long after the method has returned, once the question is answered. So it holds
  // the uid by value, not the reference to the heroine, and looks up the panel anew; if that is no
  // longer shown, nothing is sent.
  const auto send = [uid = character.CUID] {
    if (auto* panel = ShownScreen<UIFacilityPanel>("FacilityPanel")) panel->SendFacilityUse(uid);
  };
  const bool trains = facility && facility->TableData && facility->TableData->EffectType == "FAC_CHAR_EXP";
  if (!trains || !GameSupport::IsMaxCharLevel(character.Level, character.Grade)) return send();
  MessagePopup::OKCANCEL(eTEXTID::OK, kGainsNothing, send);
}

void UICharSeletePopup::OnClick_ArenaCharSelectBtn() {
  const auto character = Selected();
  if (!character || _flag != eCharSelectFlag::ARENA) return;
  // Assigning and taking out are the same call: ArenaCharChange gets the heroine and the place,
  // and its result is sent as the team. The popup stays open until the answer comes.
  GameInfo::Instance().Send_ReqSetArenaTeam(GameSupport::ArenaCharChange(character->CUID, _arenaslot), 0,
                                            Bound(this, &UICharSeletePopup::OnNet_AckSetArenaTeam));
}

// After a failure the popup stays open with its choice, so the player can try again.
void UICharSeletePopup::OnNet_AckSetArenaTeam(int result, const PktMsgType*) {
  if (result != 0 || !_manager) return;
  _manager->Renewal("ArenaMainPanel");
  _manager->Renewal("ArenaBattleConfirmPopup");
  OnClickClose();
}

// The way back leads to the stage, and to this popup.
void UICharSeletePopup::OnClick_CharInfoBtn() {
  const auto character = Selected();
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // All is checked before anything is stored, so a tap that can't lead anywhere leaves the shared
  // values alone.
  if (!character || !lobby || !lobby->HasPanel(LobbyUIManager::ePANELTYPE::CHARINFO)) return;
  UIValue& values = UIValue::Instance();
  lobby->JoinStageID = values.GetValueOr(Param::StageID, -1);
  lobby->JoinCharSeleteIndex = _seleteindex;
  // The panel is opened by SetPanelType, so the values that say whom it is about go in first.
  values.SetValue(Param::CharSelUID, character->CUID);
  values.SetValue(Param::CharSelTableID, character->TableID);
  lobby->SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  OnClickClose();
  lobby->HideUI("StageDetailPopup", true);
}
