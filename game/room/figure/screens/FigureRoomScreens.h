#pragma once
#include <string>
#include <string_view>

#include "game/data/GameTable.h"

class FComponent;
class Texture;
enum class eREWARDTYPE : std::int32_t;

// What the screens of the figure room have in common.

void PlayRoomClip(const FComponent& screen, std::string_view clip);  // no button answers meanwhile
void LeaveFigureRoom();                                              // nothing is saved; through the door to the lobby

std::string FigureIconPath(const GameTable::RoomFigure::Param& figure);  // below "Icon/"; "" for an unknown kind
Texture* FigureIcon(const GameTable::RoomFigure::Param& figure);

// Asks whether to buy it; the screen is renewed afterwards. None is what isn't sold: nothing opens.
void OfferRoomWare(FComponent& screen, const GameTable::StoreRoom::Param* ware, const std::string& icon = {});
const GameTable::StoreRoom::Param* RoomWare(eREWARDTYPE type, int id);
