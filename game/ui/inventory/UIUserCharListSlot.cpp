/*
 * Draws one character in a list or an arena team and decides what a tap on it does. The UpdateSlot
 * overloads fill in the picture and remember the character in _chardata; the arena methods build
 * on them and then set the flags for the slot's role. OnClick_Slot reads those flags with _index
 * and _chardata, and passes its choice to the next screen through UIValue before opening it.
 */
#include "game/ui/inventory/UIUserCharListSlot.h"

#include <algorithm>

#include "game/data/CharData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/TimeAttackData.h"
#include "game/modes/arena/UIPvpAllRewardSlot.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/TypeAdvantage.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

REGISTER_CLASS(UIUserCharListSlot)

// ---- A character

void UIUserCharListSlot::ShowValues(bool shown) {
  kGradeSpr.Show(shown);
  kLevelLabel.Show(shown);
}

// The advantage mark and the label for an empty place are switched off whatever is asked; a caller
// that wants them turns them on afterwards.
void UIUserCharListSlot::ShowTeamMarks(bool shown) {
  kNumberSpr.Show(shown);
  kNumberLabel.Show(shown);
  kSynastrySpr.Show(false);
  kEmptyLabel.Show(false);
}

void UIUserCharListSlot::ShowIcon(const GameTable::Character::Param& row, int costume) {
  // The file is chosen by icon name and costume number: icon "A" with costume 2 loads
  // MainSlot_A_2.png.
  kIconTex->texture = LoadIcon("Char/MainSlot/MainSlot_" + row.Icon + "_" + std::to_string(costume) + ".png");
}

void UIUserCharListSlot::UpdateSlot(int level, int grade, int tableid, int costumeid) {
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(tableid);
  // An unknown id leaves the slot as it was, picture and flags alike.
  if (!row) return;
  _bRankingUser = false;
  kBG->SwitchOn(true);
  kMyBG->SwitchOn(false);
  ShowValues(true);
  FLocalizeString::SetLabel(kLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {level});
  // Padded to two digits, so grade 3 takes the sprite grade_03.
  kGradeSpr->sprite = FLocalizeString::Filled("grade_{0:D2}", {grade});
  ShowIcon(*row, costumeid);
}

void UIUserCharListSlot::UpdateSlot(const std::shared_ptr<CharData>& chardata) {
  // Stored even when null, as taps judge by it whether the slot is empty.
  _chardata = chardata;
  if (chardata) return UpdateSlot(chardata->Level, chardata->Grade, chardata->TableID, chardata->EquipCostumeID);
  kBG->SwitchOn(true);
  kMyBG->SwitchOn(false);
  ShowValues(false);
  ShowTeamMarks(false);
  kIconTex->texture = nullptr;
}

void UIUserCharListSlot::UpdateSlot(const TimeAttackClearData& record) {
  const auto chardata = GameInfo::Instance().GetCharData(record.CharCUID);
  if (!chardata || !chardata->TableData) return;
  _chardata = chardata;
  kBG->SwitchOn(false);
  kMyBG->SwitchOn(true);
  ShowValues(false);
  // Shows the costume she starts with, not the one she wears now.
  ShowIcon(*chardata->TableData, chardata->TableData->InitCostume);
}

// ---- Teams of the arena

void UIUserCharListSlot::UpdateArenaTeamSlot(int index, const std::shared_ptr<CharData>& chardata, bool charInfo,
                                             bool rankInfo) {
  constexpr int kFirstPlace = 1485;
  // A character with table id 0 stands for an empty place. This call has to come first, since it
  // resets _bRankingUser, which is set below.
  UpdateSlot(chardata && chardata->TableID != 0 ? chardata : nullptr);
  _index = index;
  _bCharInfo = charInfo;
  _bRankingUser = rankInfo;
  _bEnemyDetail = false;
  ShowTeamMarks(!rankInfo);
  FLocalizeString::SetLabel(kNumberLabel, std::to_string(index + 1));
  // Must follow ShowTeamMarks, which hides this label. Its text goes by place: index 2 takes 1485
  // + 2 = 1487.
  kEmptyLabel.Show(!_chardata && charInfo);
  FLocalizeString::SetLabel(kEmptyLabel, kFirstPlace + index);
}

void UIUserCharListSlot::UpdateArenaEnemyDetial(int index, const std::shared_ptr<CharData>& chardata) {
  UpdateArenaTeamSlot(index, chardata, false, false);
  // Set last, because UpdateArenaTeamSlot clears it.
  _bEnemyDetail = true;
}

void UIUserCharListSlot::SetSynastry(std::int64_t targetTableId, const TeamCharData* target) {
  if (!_chardata) return kSynastrySpr.Show(false);
  const GameClientTable::HelpCharInfo::Param* chart = Tables::Client().FindHelpCharInfo(_chardata->TableID);
  // A target given as a team member overrides the id; one without a character counts as 0.
  if (target) targetTableId = target->CharData ? target->CharData->TableID : 0;
  // Leaves the mark as it is, which after UpdateArenaTeamSlot means hidden.
  if (!chart || targetTableId == 0) return;
  const auto names = [targetTableId](const std::string& ids) {
    return std::ranges::any_of(CharactersIn(ids), [=](const auto* row) { return row->ID == targetTableId; });
  };
  const bool strong = names(chart->StrongID);
  kSynastrySpr.Show(strong || names(chart->WeakID));
  // If the target is in both lists, the advantage wins.
  kSynastrySpr->sprite = strong ? "ico_Advantage" : "ico_Disadvantage";
}

// ---- Taps

void UIUserCharListSlot::OnClick_Slot() {
  UIValue& values = UIValue::Instance();
  if (_bCharInfo && !_chardata) {
    // An empty place lets the player choose a heroine for it, but only while choosing for the
    // arena. Elsewhere the tap does nothing.
    if (CharSelectFlag != eCharSelectFlag::ARENA) return;
    values.SetValue(Param::ArenaTeamCharSlot, _index);
    values.SetValue(Param::CharSeletePopupType, CharSelectFlag);
    OpenScreen("CharSeletePopup");
    return;
  }
  if (!_chardata) return;
  if (_bCharInfo) ShowHeroine();
  if (auto* ranker = _bRankingUser && ParentGO ? ParentGO->Own<UIPvpAllRewardSlot>() : nullptr)
    ranker->RankerDetialUUID_Check(_index);
  if (_bEnemyDetail) {
    values.SetValue(Param::RankUserType, eRankUserType::ARENA_ENEMY);
    values.SetValue(Param::ArenaTeamCharSlot, _index);
    OpenScreen("UserCharDetailPopup");
  }
}

// The way back leads to the team, and to what was open before it.
void UIUserCharListSlot::ShowHeroine() const {
  enum { kToArena = 1, kToTeam, kToTeamOnMain };
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || !lobby->HasPanel(LobbyUIManager::ePANELTYPE::CHARINFO)) return;
  int way = kToArena;
  if (lobby->IsActiveUI("ArenaBattleConfirmPopup")) {
    lobby->HideUI("ArenaBattleConfirmPopup", true);
    way = kToTeam;
    // Asked only when the team popup was open. The way is 1 without it, 2 with it, and 3 if the
    // friend popup was open as well; each popup found is hidden.
    if (lobby->IsActiveUI("FriendPopup")) {
      lobby->HideUI("FriendPopup", true);
      way = kToTeamOnMain;
    }
  }
  UIValue& values = UIValue::Instance();
  // All three values are stored before the panel opens, so that it finds them when it starts.
  values.SetValue(Param::ArenaCharInfoFlag, way);
  values.SetValue(Param::CharSelUID, _chardata->CUID);
  values.SetValue(Param::CharSelTableID, _chardata->TableID);
  OpenPanel(LobbyUIManager::ePANELTYPE::CHARINFO);
}

void UIUserCharListSlot::OnBtnShowFriendCharDetail() {
  if (!_chardata || !_chardata->TableData) return;
  UIValue& values = UIValue::Instance();
  values.SetValue(Param::RankUserType, eRankUserType::ARENATOWER_FRIEND);
  values.SetValue(Param::ArenaTeamCharSlot, _index);
  values.SetValue(Param::ArenaTowerFriendCUID, _chardata->CUID);
  OpenScreen("UserCharDetailPopup");
}
