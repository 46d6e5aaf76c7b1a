/*
 * Steers the room's camera while the player looks round freely, by mouse on Steam and by joystick
 * and buttons elsewhere. InitComponent sets up the controls and the camera type, and OnDisabled
 * gives the camera back in its normal state, because the camera belongs to the scene and not to
 * this panel. The up and down buttons just set flags, which OnFrame turns into movement. The
 * camera and the scene are looked up anew at each use and may be null.
 */
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/VirtualJoystick.h"
#include "game/data/CommunityData.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/screens/FigureRoomScreens.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyScreens.h"

// The player flies about the figure room and takes pictures. Who visits a friend sees nothing else of it.
class UIFigureRoomFreeLookPanel : public FComponent {
  CLASS(UIFigureRoomFreeLookPanel, FComponent)
 public:
  Part<AtlasSprite> sprSpeedUp;
  Part<PushButton> BtnUp, BtnDown, BtnSpeedUp;
  Part<SceneObject> kFriendObj;
  Part<TextLabel> kFriendUserDesc, kHint;

  void OnBtnBack();
  void OnBtnStartMoveUp() { StartMove(true); }
  void OnBtnStartMoveDown() { StartMove(false); }
  void OnBtnEndMove() { m_startVerticalMove = false; }
  void OnBtnSpeedUp();
  void OnBtnHideUI() { ShowButtons(false); }
  void OnBtnShowUI() { ShowButtons(true); }
  void OnBtnVR() { Toast(Refusal::kNotThereYet); }
  void OnBtnMovie() { Toast(Refusal::kNotThereYet); }
  void OnClickARModeLeftRotBtn() { TurnFigure(kTurn); }
  void OnClickARModeRightRotBtn() { TurnFigure(-kTurn); }
  void OnBtnScreenShot();

  void InitComponent() override;
  void OnDisabled() override;
  void OnFrame() override;

 private:
  static constexpr float kTurn = 10;  // degrees
  static LobbyCamera* Camera();
  // Records the state before the clip plays, so OnBtnBack can tell at once whether the buttons are
  // out of sight.
  void ShowButtons(bool shown) {
    m_hidden = !shown;
    PlayRoomClip(*this, shown ? "RoomThemeUI_Show" : "RoomThemeUI_Hide");
  }
  void StartMove(bool up);
  void ShowFriend();
  static void TurnFigure(float angle);

  bool m_startVerticalMove = false, m_movingUp = false, m_speedUp = false, m_hidden = false;
};
DESCRIBE(UIFigureRoomFreeLookPanel, sprSpeedUp, BtnUp, BtnDown, BtnSpeedUp, kFriendObj, kFriendUserDesc, kHint)
OPERATIONS(UIFigureRoomFreeLookPanel, OnBtnBack, OnBtnStartMoveUp, OnBtnStartMoveDown, OnBtnEndMove, OnBtnSpeedUp,
           OnBtnHideUI, OnBtnShowUI, OnBtnVR, OnBtnMovie, OnClickARModeLeftRotBtn, OnClickARModeRightRotBtn,
           OnBtnScreenShot)

REGISTER_CLASS(UIFigureRoomFreeLookPanel)

LobbyCamera* UIFigureRoomFreeLookPanel::Camera() {
  const FigureRoomScene* room = FigureRoomScene::Current();
  return room ? room->RoomCamera.get() : nullptr;
}

void UIFigureRoomFreeLookPanel::InitComponent() {
  // m_movingUp needs no reset: OnFrame reads it only after StartMove has set both flags.
  m_startVerticalMove = m_speedUp = m_hidden = false;
  sprSpeedUp->object().SetLocalScale({1, 1, 1});
  // Goes to the start of the hiding clip, which matches m_hidden being false: the buttons are in
  // view.
  if (ScreenClips* clips = UIAni()) clips->ToStart("RoomThemeUI_Hide");
  ShowFriend();

  const bool byMouse = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam;
  auto* joystick = Below<VirtualJoystick>(true);
  if (joystick) joystick->object().SwitchOn(!byMouse);
  BtnUp.Show(!byMouse);
  BtnDown.Show(!byMouse);
  BtnSpeedUp.Show(!byMouse);
  constexpr int kByMouse = 8740, kByTouch = 8755;
  FLocalizeString::SetLabel(kHint, byMouse ? kByMouse : kByTouch);
  LobbyCamera* camera = Camera();
  // Buttons and hint are already right by now; without a camera just the steering is left out.
  if (!camera) return;
  // The joystick is handed over before the camera type that depends on it is chosen.
  if (!byMouse) camera->SetJoystick(joystick);
  camera->SetCameraType(byMouse ? LobbyCamera::eType::Normal : LobbyCamera::eType::Joystick, nullptr, true);
}

void UIFigureRoomFreeLookPanel::ShowFriend() {
  constexpr int kRoomOf = 1535;
  GameInfo& info = GameInfo::Instance();
  kFriendObj.Show(GameSupport::IsFriendRoom());
  if (!GameSupport::IsFriendRoom()) return;
  // A friend who is no longer in the list leaves the label's text as it was.
  for (const auto& each : info.CommunityData().FriendList)
    if (each->UUID == info.FriendRoomUserUUID)
      return FLocalizeString::SetLabel(kFriendUserDesc, kRoomOf, {each->NickName});
}

void UIFigureRoomFreeLookPanel::OnDisabled() {
  Base::OnDisabled();
  LobbyCamera* camera = Camera();
  if (!camera) return;
  // Undoes what InitComponent and the speed button did, so the next screen doesn't inherit doubled
  // speed or a joystick that is gone from view.
  camera->ResetSpeed();
  camera->SetJoystick(nullptr);
  camera->SetCameraType(LobbyCamera::eType::Normal, nullptr, true);
}

void UIFigureRoomFreeLookPanel::StartMove(bool up) {
  m_startVerticalMove = true;
  m_movingUp = up;
}

void UIFigureRoomFreeLookPanel::OnFrame() {
  Base::OnFrame();
  LobbyCamera* camera = Camera();
  // Moves once a frame from the press until OnBtnEndMove clears the flag.
  if (m_startVerticalMove && camera) camera->MoveVertical(m_movingUp);
}

void UIFigureRoomFreeLookPanel::OnBtnSpeedUp() {
  constexpr float kFaster = 2;
  m_speedUp = !m_speedUp;
  // A scale of -1 along x mirrors the sprite, so one picture serves both states.
  sprSpeedUp->object().SetLocalScale({m_speedUp ? -1.0f : 1.0f, 1, 1});
  if (LobbyCamera* camera = Camera()) m_speedUp ? camera->SpeedUp(kFaster) : camera->ResetSpeed();
}

void UIFigureRoomFreeLookPanel::TurnFigure(float angle) {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (room) room->RotateBody(Vec3::Up(), angle);
}

void UIFigureRoomFreeLookPanel::OnBtnScreenShot() {
  if (FigureRoomScene* room = FigureRoomScene::Current()) room->ScreenShot();
}

void UIFigureRoomFreeLookPanel::OnBtnBack() {
  if (bClose()) return;
  // The first step back restores the buttons; leaving takes a second one.
  if (m_hidden) return OnBtnShowUI();  // by the back key
  SetUIActive(false, false);
  if (!GameSupport::IsFriendRoom()) return OpenPanel(LobbyUIManager::ePANELTYPE::FIGUREROOM);
  // The friend is forgotten on this path alone, before the way out of the room.
  GameInfo::Instance().FriendRoomUserUUID = 0;
  LeaveFigureRoom();
}
