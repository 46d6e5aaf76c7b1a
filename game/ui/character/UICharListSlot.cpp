/*
 * Draws one character in a list, owned or not, and decides where a tap on it leads. UpdateSlot
 * stores the position, index and table row, clears the old marks and then draws the owned or the
 * missing version. ShowChoice adds the selection and team marks last. OnClick_Slot works from the
 * values stored by UpdateSlot, so it does nothing before that has run.
 */
#include "game/ui/character/UICharListSlot.h"

#include "engine/services/Preferences.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/ePlayerCharType.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UICharListSlot)

using Param = UIValue::EParamType;

void UICharListSlot::UpdateSlot(ePos pos, int index, const GameTable::Character::Param& row) {
  _pos = pos;
  _index = index;
  // The address is kept for later taps, so the row must outlive the slot's use of it.
  _tabledata = &row;
  _chardata = GameInfo::Instance().GetCharDataByTableID(row.ID);
  const bool owned = _chardata != nullptr;
  // A slot may be filled again for another character, so marks are cleared first and the steps
  // below switch on those that apply.
  for (const Part<AtlasSprite>& mark : {kSlotbgSpr, kSelSpr, kMainCharSpr, kNoticeSpr, kBGFriend}) mark.Show(false);
  kBGSpr.Show(owned);
  kBGDisSpr.Show(!owned);
  kGradeSpr.Show(owned);
  kLevelLabel.Show(owned);
  kNameSpr.Show(owned);
  kGet->SwitchOn(false);
  kIconSpr->gradientOn = false;
  if (owned)
    ShowOwned();
  else
    ShowMissing();

  ShowCharGrade(kGradeSpr, owned ? _chardata->Grade : 1);
  kGradeSpr->object().SetLocalScale({0.5f, 0.5f, 1});
  FLocalizeString::SetLabel(kLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {owned ? _chardata->Level : 1});
  // The cast needs the row's ID to equal the enum value of the character.
  kNameSpr->sprite = "Name_Vertical_" + std::string(NameOf(static_cast<ePlayerCharType>(row.ID)));
  ShowChoice();
}

void UICharListSlot::ShowPicture(int costume) {
  // Icon "Abc" and costume 3 give "Char/ListSlot/ListSlot_Abc_3.png".
  kIconSpr->texture = LoadIcon("Char/ListSlot/ListSlot_" + _tabledata->Icon + "_" + std::to_string(costume) + ".png");
  kIconSpr->colour = {};
}

void UICharListSlot::ShowOwned() {
  ShowPicture(_chardata->EquipCostumeID);
  kMainCharSpr.Show(_chardata->CUID == GameInfo::Instance().UserData().MainCharUID);
  kNoticeSpr.Show(HasNews());
}

bool UICharListSlot::HasNews() const {
  // In the book the notice needs both the terms met and a stored key for her, whatever its value.
  // Of the other positions, just Main can show one.
  if (_pos == ePos::BookCharList)
    return GameSupport::IsCharOpenTerms_Favor(*_chardata) &&
           Preferences::Has("NCharBook_Favor_" + std::to_string(_tabledata->ID));
  return _pos == ePos::Main && CanImprove(*_chardata);
}

void UICharListSlot::ShowMissing() {
  constexpr int kGetHer = 1051;
  // She has no equipped costume, so the picture comes from a costume in the table that belongs to
  // her.
  const GameTable::Costume::Param* costume = Tables::Game().FindCostume(
      [this](const GameTable::Costume::Param& each) { return each.CharacterID == _tabledata->ID; });
  if (!costume) return;
  ShowPicture(costume->ID);
  kIconSpr->gradientOn = true;
  kIconSpr->gradientTop = {0.05f, 0.054f, 0.074f, 1};
  kIconSpr->gradientBottom = {0.556f, 0.556f, 0.556f, 0};
  kGet->SwitchOn(true);
  FLocalizeString::SetLabel(kGetLabel, kGetHer, {Text(_tabledata->Name)});
}

void UICharListSlot::ShowChoice() {
  const bool arena = _pos == ePos::SeleteArenaPopup;
  const auto* screen = ParentGO ? ParentGO->Own<CharListOwner>() : nullptr;
  if (screen && (arena || _pos == ePos::SeletePopup)) kSelSpr.Show(_index == screen->SeleteIndex());
  if (!arena || !_chardata) return;
  const auto& team = GameInfo::Instance().TeamcharList();
  for (std::size_t place = 0; place < team.size(); ++place) {
    // A 0 is a vacant place and is passed over. With a team of 0, 77, 0 and CUID 77 the match is
    // at place 1, and the label reads "2".
    if (team[place] == 0 || team[place] != _chardata->CUID) continue;
    kSlotbgSpr.Show(true);
    return FLocalizeString::SetLabel(kSlotLabel, std::to_string(place + 1));
  }
}

void UICharListSlot::OnClick_Slot() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!ParentGO || !_tabledata || !lobby) return;
  UIValue& values = UIValue::Instance();
  // A screen that keeps a selection takes the tap before the position is considered.
  if (auto* screen = ParentGO->Own<CharListOwner>()) return screen->SetSeleteIndex(_index);
  if (_pos == ePos::BookCharList) {
    values.SetValue(Param::BookItemID, _tabledata->ID);
    lobby->ShowUI("BookCharInfoPopup", true);
  } else if (_chardata) {
    // Checked before the values are set, so the selection stays as it was if the panel can't be
    // opened.
    if (!lobby->HasPanel(LobbyUIManager::ePANELTYPE::CHARINFO)) return;
    values.SetValue(Param::CharSelUID, _chardata->CUID);
    values.SetValue(Param::CharSelTableID, _chardata->TableID);
    lobby->SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  } else {
    // A character who isn't owned leads to the store, with its tab set beforehand.
    values.SetValue(Param::StoreTab, 0);
    lobby->SetPanelType(LobbyUIManager::ePANELTYPE::STORE);
  }
}
