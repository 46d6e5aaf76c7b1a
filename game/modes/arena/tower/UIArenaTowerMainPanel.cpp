/*
 * Shows the arena's tower as a ladder that is fixed at its bottom, and opens the screen of the
 * chosen floor. The panel's list asks for the number of steps and fills each through UpdateSlot,
 * which picks the left or right place by the floor's number and leaves the drawing to TowerFloor.
 * How a floor looks depends on one number, the last cleared floor in GameInfo. The choice of a
 * floor travels to the next screen through UIValue, so it must be written there before that screen
 * opens.
 */
#include <array>

#include "game/data/CommunityData.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/modes/arena/UIArenaBattleListSlot.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

using Floor = GameTable::ArenaTower::Param;
using Key = UIValue::EParamType;

// Exactly one state holds for a floor, and only the floor right after the last cleared one is
// UNLOCK.
ENUM(eTowerFloorState, std::int32_t, LOCK, UNLOCK, CLEAR)

// One of the two places for a floor on a step of the ladder.
class TowerFloor : public FUnit {
  CLASS(TowerFloor, FUnit)
 public:
  Part<SceneObject> kSelectObj, kLockObj, kFirendObj;
  Part<AtlasSprite> kBossSpr;
  Part<SceneObject> kCompleteObj;
  Part<UIItemListSlot> kItemSlot;
  Part<TextLabel> kFloorNameLbl;
  Part<AtlasSprite> kFloorNameEnableSpr, kFloorNameDisableSpr, kFloorLockBGSpr, kFloorUnLockBGSpr;

  void Init();
  void Update(const Floor* floor, eTowerFloorState state, SceneObject& parent);
};
DESCRIBE(TowerFloor, kSelectObj, kLockObj, kFirendObj, kBossSpr, kCompleteObj, kItemSlot, kFloorNameLbl,
         kFloorNameEnableSpr, kFloorNameDisableSpr, kFloorLockBGSpr, kFloorUnLockBGSpr)
REGISTER_CLASS(TowerFloor)

// A step of the ladder: odd floors are on its left, even ones on its right.
class UIArenaTowerListSlot : public FSlot {
  CLASS(UIArenaTowerListSlot, FSlot)
 public:
  // The values are the places in kStairSprs, so their order must match the order in which the
  // scene fills that array; MAX is its size.
  enum eStair { LEFT_LOCK, LEFT_UNLOCK, RIGHT_LOCK, RIGHT_UNLOCK, MAX };

  Part<TowerFloor> kTowerLeft, kTowerRight;
  std::array<Part<AtlasSprite>, MAX> kStairSprs;  // from the floor before

  void Init();
  void UpdateSlot(int index, int ID);
  void OnClick_Floor() {}
  void OnClick_FriendInfo();

 private:
  // Kept from UpdateSlot so that a later click knows which floor this step stands for; steps are
  // filled anew, so it changes with them.
  int ArenaTowerID = 0;
};
DESCRIBE(UIArenaTowerListSlot, kTowerLeft, kTowerRight, kStairSprs)
OPERATIONS(UIArenaTowerListSlot, OnClick_Floor, OnClick_FriendInfo)
REGISTER_CLASS(UIArenaTowerListSlot)

// The floors of the arena's tower.
class UIArenaTowerMainPanel : public FComponent {
  CLASS(UIArenaTowerMainPanel, FComponent)
 public:
  Part<UIArenaBattleListSlot> kUserSlot;
  Part<FList> kArenaTowerList;
  // The number of steps comes from the scene, not from the table. A step beyond the table's last
  // floor stays blank.
  int ArenaTowerListCount = 0;
  Part<ScrollArea> kArenaTowerScrollView;
  int CurrentFloor = 5;  // that the button enters

  void InitComponent() override;
  void OnUIOpen() override;
  void OnBtnEnter();

 private:
  // Called back by the list, as is UpdateListSlot. Places count from 0 and floors from 1, so place
  // 4 shows floor 5.
  int FloorCount() { return ArenaTowerListCount; }
  void UpdateListSlot(int index, UIArenaTowerListSlot& slot) { slot.UpdateSlot(index, index + 1); }
};
DESCRIBE(UIArenaTowerMainPanel, kUserSlot, kArenaTowerList, ArenaTowerListCount, kArenaTowerScrollView, CurrentFloor)
OPERATIONS(UIArenaTowerMainPanel, OnBtnEnter)
REGISTER_CLASS(UIArenaTowerMainPanel)

void UIArenaTowerMainPanel::InitComponent() {
  constexpr float kWheelFactor = 0.25f;
  kArenaTowerScrollView->wheelFactor = kWheelFactor;
  // The list must know where its count and its steps come from before UpdateList asks for them.
  kArenaTowerList->Shows(this, &UIArenaTowerMainPanel::FloorCount, &UIArenaTowerMainPanel::UpdateListSlot);
  kArenaTowerList->InitBottomFixing();
  kArenaTowerList->UpdateList(true);
}

void UIArenaTowerMainPanel::OnUIOpen() {
  Base::OnUIOpen();
  // The panel can be opened where no lobby exists, hence the test.
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kBlackScene->SwitchOn(false);
}

void UIArenaTowerMainPanel::OnBtnEnter() {
  constexpr int kNoFloors = 101033, kAllCleared = 3235;
  const std::vector<Floor>& floors = Tables::Game().ArenaTowers;
  if (floors.empty()) return MessagePopup::OK(eTEXTID::OK, kNoFloors);
  // Takes the last row as the top floor, so the table must be sorted by ID. With 50 as the last
  // ID, a player who has cleared 50 is told that nothing is left.
  if (GameInfo::Instance().TowerClearID() >= floors.back().ID) return MessagePopup::OK(eTEXTID::OK, kAllCleared);
  const Floor* floor = Tables::Game().FindArenaTower(CurrentFloor);
  if (!floor) return MessagePopup::OK(eTEXTID::OK, kNoFloors);
  UIValue::Instance().SetValue(Key::ArenaTowerChoiceStage, floor->ID);
  OpenPanel(LobbyUIManager::ePANELTYPE::ARENATOWER_STAGE);
}

// ---- A step

void UIArenaTowerListSlot::Init() {
  // Steps are used for other floors again, so whatever the former floor showed must be hidden
  // first.
  ArenaTowerID = 0;
  kTowerLeft->Init();
  kTowerRight->Init();
  for (const auto& stair : kStairSprs) stair.Show(false);
}

static eTowerFloorState StateOf(int floor) {
  // With 4 floors cleared, floor 4 is CLEAR, 5 is UNLOCK and 6 is LOCK. With none cleared, where
  // the number is 0, floor 1 is open. This holds only while floor IDs follow each other without
  // gaps.
  const int cleared = GameInfo::Instance().TowerClearID();
  if (floor == cleared + 1) return eTowerFloorState::UNLOCK;
  return floor <= cleared ? eTowerFloorState::CLEAR : eTowerFloorState::LOCK;
}

void UIArenaTowerListSlot::UpdateSlot(int index, int ID) {
  Init();
  ArenaTowerID = ID;
  const Floor* floor = ID < 1 ? nullptr : Tables::Game().FindArenaTower(ID);
  if (!floor) return;
  const bool left = ID % 2 == 1;
  const eTowerFloorState state = StateOf(ID);
  (left ? kTowerLeft : kTowerRight)->Update(floor, state, object());
  // The lowest step has no floor before it, so it shows no stair.
  if (index < 1) return;
  const bool cleared = state == eTowerFloorState::CLEAR;
  // The stair counts as unlocked only when its floor is cleared. With 4 cleared, floor 4 shows
  // RIGHT_UNLOCK and floor 5, though open to fight, shows LEFT_LOCK.
  kStairSprs[left ? (cleared ? LEFT_UNLOCK : LEFT_LOCK) : (cleared ? RIGHT_UNLOCK : RIGHT_LOCK)].Show(true);
}

void UIArenaTowerListSlot::OnClick_FriendInfo() {
  constexpr int kNoFriends = 1536;
  // Without friends the popup would have nothing to list, so a short message takes its place and
  // the chosen floor stays unchanged.
  if (GameInfo::Instance().CommunityData().FriendList.empty()) return Toast(kNoFriends);
  UIValue::Instance().SetValue(Key::ArenaTowerChoiceStage, ArenaTowerID);
  OpenScreen("FriendTooltipPopup");
}

// ---- A floor

void TowerFloor::Init() {
  for (const auto& part : {kSelectObj, kLockObj, kFirendObj, kCompleteObj}) part.Show(false);
  for (const auto& sprite : {kBossSpr, kFloorNameEnableSpr, kFloorNameDisableSpr, kFloorLockBGSpr, kFloorUnLockBGSpr})
    sprite.Show(false);
  kItemSlot.Show(false);
  kFloorNameLbl.Show(false);
}

void TowerFloor::Update(const Floor* floor, eTowerFloorState state, SceneObject& parent) {
  constexpr int kBoss = 1;
  // Everything is hidden first, so the lines below need only care about what this floor shows, and
  // a missing floor leaves the place blank.
  Init();
  if (!floor) return;
  kFirendObj.Show(true);
  kFloorNameLbl.Show(true);
  FLocalizeString::SetLabel(kFloorNameLbl, "F{0}", {floor->ID});
  kBossSpr.Show(floor->Type == kBoss);
  kItemSlot.Show(true);
  kItemSlot->ParentGO = &parent;
  kItemSlot->UpdateSlot(UIItemListSlot::ePosType::ArenaTower_RewardItem, 0,
                        RewardData(floor->RewardType, floor->RewardIndex, floor->RewardValue), false);

  // The two backgrounds aren't opposites: a cleared floor shows both, an open one only the
  // unlocked one and a locked one only the locked one. The name sprites are stricter, and a
  // cleared floor shows neither of them.
  kFloorLockBGSpr.Show(state != eTowerFloorState::UNLOCK);
  kFloorUnLockBGSpr.Show(state != eTowerFloorState::LOCK);
  kFloorNameDisableSpr.Show(state == eTowerFloorState::LOCK);
  kLockObj.Show(state == eTowerFloorState::LOCK);
  kFloorNameEnableSpr.Show(state == eTowerFloorState::UNLOCK);
  kSelectObj.Show(state == eTowerFloorState::UNLOCK);
  kCompleteObj.Show(state == eTowerFloorState::CLEAR);
}
