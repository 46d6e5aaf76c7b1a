/*
 * Fills a list with the ranking held in GameInfo and brings the player's own row into view.
 * OnCreated binds the list to the callbacks for the count and for a row; InitComponent then
 * updates it and searches the same ranking for the player's UUID. The popup keeps no copy: both
 * callbacks read GameInfo's list anew at each call.
 */
#include <algorithm>

#include "game/data/ArenaRankingListData.h"
#include "game/data/TeamData.h"
#include "game/data/UserData.h"
#include "game/modes/arena/UIPvpAllRewardSlot.h"
#include "game/state/GameInfo.h"

// The season's best players, as the server told them last.
class UIArenaRankingListPopup : public FComponent {
  CLASS(UIArenaRankingListPopup, FComponent)
 public:
  Part<FList> _pvpRankingList;

  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;

 private:
  static const RecordList<TeamData>& Ranking() { return GameInfo::Instance().ArenaRankingList().RankingSimpleList; }
  int _GetPvpRankingElementCount() { return static_cast<int>(Ranking().size()); }
  void _UpdatePvpRankingListSlot(int index, UIPvpAllRewardSlot& slot) { slot.UpdateSlot(index, Ranking()[index]); }
};
DESCRIBE(UIArenaRankingListPopup, _pvpRankingList)
OPERATIONS(UIArenaRankingListPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIArenaRankingListPopup)

void UIArenaRankingListPopup::OnCreated() {
  Base::OnCreated();
  _pvpRankingList->InitBottomFixing();
  _pvpRankingList->Shows(this, &UIArenaRankingListPopup::_GetPvpRankingElementCount,
                         &UIArenaRankingListPopup::_UpdatePvpRankingListSlot);
}

// It begins with the best, and moves on to the player.
void UIArenaRankingListPopup::InitComponent() {
  _pvpRankingList->UpdateList(true);
  const auto own = std::ranges::find_if(
      Ranking(), [](const auto& team) { return team->UUID == GameInfo::Instance().UserData().UUID; });
  // The distance between iterators is the row's index, and -1 stands for a player outside the
  // ranking, for whom no focus is set.
  const int place = own == Ranking().end() ? -1 : static_cast<int>(own - Ranking().begin());
  // With a RowCount of 5, places 0 to 5 leave the list where it is; place 6 is the first to be
  // focused.
  if (_pvpRankingList->IsScroll() && place > _pvpRankingList->RowCount()) _pvpRankingList->SetFocus(place, false);
}
