/*
 * Shows one place on a mission, with its card or with the type of card it asks for, and opens the
 * selection popup on a tap. The row calls Init(), then SetData() and Refresh(), in that order.
 */
#include <array>

#include "game/data/CardData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/room/dispatch/DispatchCardSelectPopup.h"
#include "game/room/dispatch/UICardDispatchListSlot.h"
#include "game/ui/framework/Icons.h"

REGISTER_CLASS(UICardDispatchUnit)

static int SocketType(const GameTable::CardDispatchMission::Param& mission, int place) {
  const std::array types{mission.SocketType1, mission.SocketType2, mission.SocketType3, mission.SocketType4,
                         mission.SocketType5};
  // Places count from 0: place 2 reads SocketType3. Outside the five the answer is 0, which the
  // row takes as no place.
  return place >= 0 && place < static_cast<int>(types.size()) ? types[place] : 0;
}

void UICardDispatchUnit::Init() {
  SetData(nullptr, nullptr, true);
  // SetData() leaves the type alone when there is no Dispatch, so it is cleared here; otherwise
  // the type of an earlier mission would remain.
  _cardType = 0;
  SetActive(false);
}

void UICardDispatchUnit::SetData(const std::shared_ptr<CardData>& card, const std::shared_ptr<Dispatch>& dispatch,
                                 bool isChange) {
  _SupportData = card;
  _DispatchData = dispatch;
  IsChange = isChange;
  if (dispatch && dispatch->TableData) _cardType = SocketType(*dispatch->TableData, Index);
}

void UICardDispatchUnit::Refresh() {
  const GameTable::Card::Param* card = _SupportData ? _SupportData->TableData : nullptr;
  // A placed card shows its own type, an empty place the one it asks for. ALL is drawn with
  // "SupporterType_0".
  const int type = card ? _SupportData->Type : _cardType == +eCARDTYPE::ALL ? 0 : _cardType;
  SetActive(true);
  sprCardType->sprite = "SupporterType_" + std::to_string(type);
  texSupport.Show(card != nullptr);
  sprSupportBG.Show(card != nullptr);
  sprEmptyIcon.Show(!card);
  sprEmptyBG.Show(!card);
  goChange->SwitchOn(IsChange);
  if (!card) return;
  texSupport->texture = LoadIcon("Item/" + card->Icon + ".png");
  sprSupportBG->sprite = "itembgSlot_weapon_" + std::to_string(card->Grade);
}

void UICardDispatchUnit::OnClick_ChangeSupporter() {
  if (IsChange) DispatchCardSelectPopup::Show(*this);
}
