#include "game/data/TeamData.h"
#include "game/modes/arena/UIArenaBattleListSlot.h"
#include "game/state/GameInfo.h"

// Who won, back in the lobby.
class UIArenaLosePopup : public FComponent {
  CLASS(UIArenaLosePopup, FComponent)
 public:
  Part<UIArenaBattleListSlot> kArenaBattleListSlot;
  Part<PushButton> kCloseBtn;

  void OnClick_CloseBtn() { OnClickClose(); }

  void Renewal(bool bChildren) override {
    Base::Renewal(bChildren);
    kArenaBattleListSlot->UpdateSlot(false, std::make_shared<TeamData>(GameInfo::Instance().MatchTeam()), true);
  }
};
DESCRIBE(UIArenaLosePopup, kArenaBattleListSlot, kCloseBtn)
OPERATIONS(UIArenaLosePopup, OnClick_CloseBtn)
REGISTER_CLASS(UIArenaLosePopup)
