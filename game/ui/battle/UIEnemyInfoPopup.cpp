/*
 * Lists the help entries for the enemies of one stage. InitComponent finds the stage, gathers its
 * rows and calls Renewal, which makes the list ask back for the count and for the content of each
 * slot. Both the button and the back key end in OnClickClose.
 */
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIGameStageInfoSlot.h"

using EnemyInfo = GameClientTable::HelpEnemyInfo::Param;

// The enemies of a stage: of the one that is fought, or of the one chosen in the lobby.
class UIEnemyInfoPopup : public FComponent {
  CLASS(UIEnemyInfoPopup, FComponent)
 public:
  Part<FList> _GameStageInfoListInstance;

  void Plan(ScreenPlan& plan) const override {
    constexpr int kEnemies = 2111;
    // The cell is tied to the list by the member's name as text, so renaming the member means
    // changing it here too.
    plan.Title(kEnemies).NoButton("OnClickClose").Cell("_GameStageInfoListInstance", "UIGameStageInfoSlot");
  }
  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnAfterFrame() override;
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClickClose() override;
  bool IsBackButton() const override { return false; }  // it sees to the back key itself

 private:
  static bool InLobby() { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }
  // The index must lie below the count given by the next method; it isn't tested here.
  void _UpdateGameStageInfoListSlot(int index, UIGameStageInfoSlot& slot) { slot.UpdateSlot(_enemyInfoList[index]); }
  int _GetGameStageInfoElementCount() { return static_cast<int>(_enemyInfoList.size()); }

  // Points into the client table and owns nothing, so the rows must outlive the popup's use of
  // them.
  std::vector<const EnemyInfo*> _enemyInfoList;
};
DESCRIBE(UIEnemyInfoPopup, _GameStageInfoListInstance)
OPERATIONS(UIEnemyInfoPopup, OnClick_BackBtn)
REGISTER_CLASS(UIEnemyInfoPopup)

void UIEnemyInfoPopup::OnCreated() {
  Base::OnCreated();
  // The list is given its two callbacks at creation, before the first UpdateList needs them.
  _GameStageInfoListInstance->Shows(this, &UIEnemyInfoPopup::_GetGameStageInfoElementCount,
                                    &UIEnemyInfoPopup::_UpdateGameStageInfoListSlot);
}

void UIEnemyInfoPopup::InitComponent() {
  const World* world = World::Current();
  // In the lobby the stage is the one chosen there, in a battle the one being fought. If neither
  // is known, the id is -1 and the list stays empty unless a row carries that id.
  const int stage = InLobby()                   ? UIValue::Instance().GetValueOr(UIValue::EParamType::StageID, -1)
                    : world && world->StageData ? world->StageData->ID
                                                : -1;
  // The popup can be set up again for another stage, and without this the old enemies would stay
  // in front of the new ones.
  _enemyInfoList.clear();
  for (const EnemyInfo& row : Tables::Client().HelpEnemyInfos)
    if (row.StageID == stage) _enemyInfoList.push_back(&row);
  // The rows must be complete by now, since the list reads its count from them.
  Renewal(true);
}

void UIEnemyInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  _GameStageInfoListInstance->UpdateList(true);
}

void UIEnemyInfoPopup::OnAfterFrame() {
  if (BaseCustomInput::WentBack()) OnClickClose();
}

void UIEnemyInfoPopup::OnClickClose() {
  // The button and the back key both lead here, so bClose() keeps a popup that is closing from
  // being closed again.
  if (!bClose()) SetUIActive(false, InLobby());
}
