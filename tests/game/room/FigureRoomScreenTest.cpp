/*
 * Plays the figure room from the lobby's menu to the way out, for the most part with clicks and
 * drags at points worked out from where things are seen. Enter, Place and Pose lead one after the
 * other into the room, put a figure there and open the editing screen; Leave answers the question
 * about saving. Look holds what can be changed, so that a room can be compared before and after a
 * save, a restart or a load. A gallery at the end takes pictures of the same screens.
 */
#include "engine/animation/StatePlayer.h"
#include "engine/input/Input.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/services/Application.h"
#include "engine/services/Preferences.h"
#include "engine/ui/LayerCamera.h"
#include "game/data/CommunityData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/RoomLight.h"
#include "game/room/figure/RotateAxis.h"
#include "game/room/figure/screens/UIFigureRoomEditModePanel.h"
#include "game/room/figure/screens/UIFigureRoomPanel.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/LobbyVisit.h"

namespace {

using Joint = FigureUnit::eEditableBoneType;

// A player in her figure room. All that she does there she does with the mouse.
class FigureRoomScreenTest : public LobbyVisit {
 protected:
  static constexpr int kCostume = 1002, kSmile = 101;  // it comes in three colours

  // The player owns one figure, its costume and one smile, so each of them is in the first cell of
  // its list. The points are for the tests that buy.
  FigureRoomScreenTest() {
    OpenPackages({"room"});
    run.Goods(eGOODSTYPE::ROOMPOINT) = 1000;
    run.info().CostumeList() = {kCostume};
    run.info().RoomFigureList().push_back(kCostume);
    run.info().RoomActionList().push_back(kSmile);
  }
  void Enter() {
    Tap("MainPanel", "OnClick_MenuBtn");
    Seconds(0.5f);
    Tap("MainPanel", "OnClick_FacilityMoveRoomBtn");
    // Watches the way in for eight seconds in steps of a tenth. As soon as the lobby's camera is
    // off, the lobby's heroine has to be gone too, at every step and not just at the end.
    for (int step = 0; step < 80; ++step) {
      Seconds(0.1f);
      const Lobby& lobby = Lobby::Instance();
      const bool seesLobby = lobby.lobbyCamera->camera()->switchedOn();
      ASSERT_TRUE(seesLobby || !lobby.LobbyPlayer->object().Live()) << "she stands behind the door";
    }
    ASSERT_TRUE(Screens().IsActiveUI("FigureRoomPanel"));
  }
  // Counts on being asked, whether or not anything was changed: without the popup the tap on it
  // would fail. Five seconds later the room's scene has to be gone.
  void Leave(bool saves) {
    Tap("TopPanel", "OnClick_BackBtn");
    Seconds(0.5f);
    Tap("MessagePopup", saves ? "OnClickYes" : "OnClickNo");
    Seconds(5);
    ASSERT_TRUE(Screens().IsActiveUI("MainPanel"));
    EXPECT_FALSE(FigureRoomScene::Current());
  }
  void TapTab(const Part<FTab>& tabs, int index) {
    ASSERT_EQ(Hand::Tap(tabs->kBtnList[index]->Own<PushButton>()), "");
    Seconds(0.3f);
  }
  void TapInCell(const Part<FList>& list, int index, const char* operation) {
    // The list may be shorter than the test thinks. The check comes first because the next line
    // indexes without one.
    ASSERT_LT(index, static_cast<int>(list->ListItem().size()));
    ASSERT_EQ(Hand::Tap(*list->ListItem()[index].mGameObject, operation), "");
    Seconds(0.5f);
  }
  // Room, Edit and Scene look their object up at each call, so nothing is held across a change of
  // screens. They may be called only while the screen or the scene is there.
  UIFigureRoomPanel& Room() { return *Screens().GetActiveUI<UIFigureRoomPanel>("FigureRoomPanel"); }
  UIFigureRoomEditModePanel& Edit() {
    return *Screens().GetActiveUI<UIFigureRoomEditModePanel>("FigureRoomEditModePanel");
  }
  static FigureRoomScene& Scene() { return *FigureRoomScene::Current(); }
  // Bones are taken from the first figure in the room; a second one has to be reached through
  // ListFigureInfo.
  static SceneObject& Bone(Joint joint) {
    return *Scene().ListFigureInfo.front()->figure->GetSelectedBoneDataOrNull(joint)->Bone;
  }
  static Vec2 Seen(Vec3 point) {
    const Vec3 pixels = Scene().RoomCamera->camera()->ToScreen(point);
    return {pixels.x, pixels.y};
  }
  static Vec2 Seen(const SceneObject& object) { return Seen(object.World().position); }
  // Moves in four steps, as a hand would: a way of {60, 40} goes by {15, 10} every twentieth of a
  // second. The pointer rests at the start before the button goes down, so the press meets what
  // lies there. An empty way makes a plain click.
  void Drag(Vec2 from, Vec2 way) {
    Input::InjectMouse(from);
    Seconds(0.1f);
    Input::InjectKey(Key::kMouse, true);
    Seconds(0.1f);
    for (int step = 1; step <= 4; ++step) {
      Input::InjectMouse(from + way * (static_cast<float>(step) / 4));
      Seconds(0.05f);
    }
    Input::InjectKey(Key::kMouse, false);
    Seconds(0.1f);
  }
  void Place() {
    TapTab(Room().tabBasic, 1);
    TapInCell(Room().listIconSlot, 0, "OnBtnClick");
    ASSERT_EQ(Room().lbSettingCount->text, "1/4");
  }
  void Pose() {
    // A click on her back selects her, which opens the editing screen.
    Drag(Seen(Bone(Joint::Spine)), {});
    Seconds(0.5f);
    ASSERT_TRUE(Screens().IsActiveUI("FigureRoomEditModePanel"));
  }
};

// All that she can change in her room.
struct Look {
  Quat thigh, arm;
  int face, colour;
  Vec3 place, light;
  Quat lightRotation;

  // Reads the first figure and the room's light as they stand now. A figure without an action
  // gives a face of 0, which is what a reset leads to.
  static Look Now() {
    const auto& info = *FigureRoomScene::Current()->ListFigureInfo.front();
    const auto bone = [&](Joint joint) {
      return info.figure->GetSelectedBoneDataOrNull(joint)->Bone->World().rotation;
    };
    const SceneObject& light = FigureRoomScene::Current()->object().Below<SceneLight>()->object();
    return {bone(Joint::ThighLeft),
            bone(Joint::ShoulderLeft),
            info.data.actionData ? info.data.actionData->tableId : 0,
            info.data.CostumeColor,
            info.figure->object().World().position,
            light.World().position,
            light.World().rotation};
  }
};
void ExpectSame(const Look& now, const Look& before) {
  constexpr float kAngle = 0.005f, kWay = 0.001f;  // angles are kept in tenths of a degree
  // One minus the size of the dot product is 0 for equal rotations. The sign is dropped because q
  // and -q turn the same way. A limit of 0.005 lets a difference of about 11 degrees pass.
  const auto apart = [](Quat a, Quat b) { return 1 - std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w); };
  EXPECT_LT(apart(now.thigh, before.thigh), kAngle);
  EXPECT_LT(apart(now.arm, before.arm), kAngle);
  EXPECT_LT(apart(now.lightRotation, before.lightRotation), kAngle);
  EXPECT_LT(Length(now.place - before.place), kWay);
  EXPECT_LT(Length(now.light - before.light), kWay);
  EXPECT_EQ(now.face, before.face);
  EXPECT_EQ(now.colour, before.colour);
}

TEST_F(FigureRoomScreenTest, APoseLasts) {
  Enter();
  Place();
  Pose();
  const Look rest = Look::Now();
  // The knee is pulled, but it is the thigh that turns, and the figure stays where it is.
  Drag(Seen(Bone(Joint::KneeLeft)), {60, 40});
  EXPECT_NE(Look::Now().thigh, rest.thigh);
  EXPECT_EQ(Look::Now().place, rest.place);

  Drag(Seen(Bone(Joint::ShoulderLeft)), {});
  Tap("FigureRoomEditModePanel", "OnBtnOpenSlider");
  const SceneObject& axis = *Scene().SelectedBoneData->RotAxis->Z;
  // The handle is gripped 0.3 along its own z axis, away from the joint, and that point is carried
  // into the world and then to the screen.
  Drag(Seen(axis.ToWorld({0, 0, 0.3f})), {80, 60});
  const Quat turned = Look::Now().arm;
  EXPECT_NE(turned, rest.arm) << "by its handle";
  Tap("FigureRoomEditModePanel", "OnBtnOpenSlider");
  Tap("FigureRoomEditModePanel", "OnBtnXRotateRight");
  EXPECT_NE(Look::Now().arm, turned) << "by a button beside a slider";
  const Quat stepped = Look::Now().arm;
  const SceneObject& knob = *Edit().SliderYRotate->marker;
  // The knob belongs to the screens and is seen by the camera of its layer, so Seen, which asks
  // the room's camera, would give the wrong pixels.
  const Vec3 grip = LayerCamera::ForLayer(knob.layer)->ToScreen(knob.World().position);
  Drag({grip.x, grip.y}, {40, 0});
  EXPECT_NE(Look::Now().arm, stepped) << "by the slider itself";

  const SceneObject& light = Scene().object().Below<SceneLight>()->object();
  Drag(Seen(light), {30, -30});
  // The drag has selected the light, so this button turns the light and no longer the arm.
  Tap("FigureRoomEditModePanel", "OnBtnYRotateLeft");
  TapTab(Edit().tabAni, 0);
  TapInCell(Edit().listAni, 0, "OnBtnClick");
  // The face plays on 0 and the mouth on 1, and the smile has to reach both.
  EXPECT_EQ(Scene().SelectedFigureInfo->figure->Below<StatePlayer>(true)->Current(1).state, "MouthSmile");
  Tap("FigureRoomEditModePanel", "OnBtnColor");
  const Look posed = Look::Now();
  EXPECT_EQ(posed.face, kSmile);
  EXPECT_EQ(posed.colour, 1);
  EXPECT_NE(posed.light, rest.light);
  EXPECT_NE(posed.lightRotation, rest.lightRotation);
  Tap("FigureRoomEditModePanel", "OnBtnBack");
  Seconds(0.5f);
  Leave(true);

  Restart();
  Enter();
  // The pose has gone through its saved form and a restart, hence a comparison with some play and
  // not an exact one.
  ExpectSame(Look::Now(), posed);
  Pose();
  Drag(Seen(Bone(Joint::KneeLeft)), {-90, 30});
  Tap("FigureRoomEditModePanel", "OnBtnReset");
  Tap("FigureRoomEditModePanel", "OnBtnBack");
  Seconds(0.5f);
  EXPECT_EQ(Look::Now().face, 0);
  // The reset is left unsaved, so the next visit has to show the saved pose again.
  Leave(false);
  Enter();
  ExpectSame(Look::Now(), posed);
  Leave(false);
}

TEST_F(FigureRoomScreenTest, WhatIsPosedNextIsWhatTurns) {
  run.info().RoomFigureList().push_back(1);
  run.info().CostumeList().push_back(1);
  Enter();
  // The figures are placed through the scene, so the panel has to be renewed to learn of them.
  // Their order gives their index: kCostume is 0 and the other is 1.
  for (const int figure : {kCostume, 1}) Scene().PlacementFigure(figure, true);
  Room().Renewal(true);
  Pose();
  const SceneObject& light = Scene().object().Below<SceneLight>()->object();
  Drag(Seen(light), {30, -30});
  Tap("FigureRoomEditModePanel", "OnBtnOpenSlider");
  const SceneObject& handle = Scene().SelectedLightObjInfo->RotAxis->object();
  EXPECT_TRUE(handle.Live());
  Edit().OnBtnScreenShot();
  // The handle goes at once, within the call, and is back before a second has passed.
  EXPECT_FALSE(handle.Live()) << "not in the picture";
  Seconds(1);
  EXPECT_TRUE(handle.Live());
  Tap("FigureRoomEditModePanel", "OnBtnBack");
  Seconds(0.5f);

  Pose();
  const Quat rotation = light.World().rotation;
  Tap("FigureRoomEditModePanel", "OnBtnYRotateRight");
  // The light was selected before the editing screen closed. That choice mustn't last into the
  // next pose, or this button would still turn the light.
  EXPECT_EQ(light.World().rotation, rotation);

  const SceneObject& other = Scene().ListFigureInfo[1]->figure->object();
  // Her origin is at her feet, so the click goes one unit higher, where her body is.
  Drag(Seen(other.World().position + Vec3{0, 1, 0}), {});
  ASSERT_EQ(Scene().SelectedFigureInfo, Scene().ListFigureInfo[1]);
  // The way from the camera to a point half a unit above her feet. A view that turns about this
  // point keeps it the same.
  const auto apart = [&] {
    return Length(Scene().RoomCamera->object().World().position - other.World().position - Vec3{0, 0.5f, 0});
  };
  const float before = apart();
  Drag({300, 500}, {80, 0});
  EXPECT_NEAR(apart(), before, 0.01f) << "the view goes about her";
  Tap("FigureRoomEditModePanel", "OnBtnReset");
  // The reset gives back her pose and mustn't put her on top of the other figure.
  EXPECT_GT(Length(other.World().position - Scene().ListFigureInfo[0]->figure->object().World().position), 0.5f);
  Tap("FigureRoomEditModePanel", "OnBtnBack");
  Seconds(0.5f);
  Leave(false);
}

TEST_F(FigureRoomScreenTest, WhoClosesTheWindowIsAskedWhetherToSave) {
  Enter();
  Place();
  // Closing only opens the question. Escape takes the question away, and the next attempt has to
  // ask again, as if for the first time; only Yes saves and ends the run.
  Application::CloseWindow();
  EXPECT_FALSE(Engine::Current().runEnded());
  Seconds(0.5f);
  // A key counts as pressed and then let go, with frames between the two.
  for (bool down : {true, false}) {
    Input::InjectKey(Key::kEscape, down);
    Seconds(0.5f);
  }
  Application::CloseWindow();
  EXPECT_FALSE(Engine::Current().runEnded()) << "she had stayed";
  Seconds(0.5f);
  Tap("MessagePopup", "OnClickYes");
  EXPECT_TRUE(Engine::Current().runEnded());
  // Yes has saved as well as closed: the one placed figure is in the account's list.
  EXPECT_EQ(run.info().RoomThemeFigureSlotList().size(), 1u);
}

TEST_F(FigureRoomScreenTest, TheDeviceKeepsArrangementsAndRefusesDamagedOnes) {
  constexpr const char* kSlots = "FigureRoomSaveLoadPanel";
  // Runs one operation on the first slot from start to end. Its first tap has to select the slot,
  // so no slot may be selected when it is called.
  const auto choose = [&](const char* operation) {
    Tap(kSlots, "OnBtnClick");  // the first one
    Seconds(0.5f);
    Tap(kSlots, operation);
    Seconds(0.5f);
    Tap("MessagePopup", "OnClickYes");
    Seconds(0.5f);
  };
  const auto open = [&] {
    Tap("FigureRoomPanel", "OnBtnMenu");
    Tap("FigureRoomPanel", "OnBtnOpenSaveLoad");
    Seconds(0.5f);
  };
  Enter();
  Place();
  Pose();
  Drag(Seen(Bone(Joint::KneeLeft)), {60, 40});
  Tap("FigureRoomEditModePanel", "OnBtnBack");
  Seconds(0.5f);
  const Look kept = Look::Now();
  open();
  EXPECT_FALSE(Offers(kSlots, "OnBtnLoad"));
  Tap(kSlots, "OnBtnClick");
  // Renewing the screens mustn't lose the selected slot, so saving is still offered.
  Screens().RenewAll();  // an hour has passed
  Seconds(0.5f);
  EXPECT_TRUE(Offers(kSlots, "OnBtnSave"));
  // A second tap lets the slot go again, as choose needs it.
  Tap(kSlots, "OnBtnClick");
  Seconds(0.5f);
  choose("OnBtnSave");
  Tap(kSlots, "OnBtnBack");
  Seconds(0.5f);

  TapTab(Room().tabBasic, 1);
  TapInCell(Room().listIconSlot, 0, "OnBtnSub");
  EXPECT_EQ(Room().lbSettingCount->text, "0/4");
  open();
  // A UUID of 5 would give a key that ends in Local500.
  const std::string key = "RoomThemeSlotData_Local" + std::to_string(run.info().UserData().UUID) + "00";
  const std::string sound = Preferences::GetText(key);
  // One text is cut in half, the other pushed along by a letter in front. Both have to be refused
  // with a message, with the slots still open.
  for (const std::string& damaged : {sound.substr(0, sound.size() / 2), "A" + sound}) {
    Preferences::SetText(key, damaged);
    choose("OnBtnLoad");
    ASSERT_TRUE(Screens().IsActiveUI("MessagePopup"));
    Tap("MessagePopup", "OnClickOK");
    Seconds(0.5f);
    EXPECT_TRUE(Screens().IsActiveUI(kSlots));
    // The label has read 0/4 since the figure was taken out, but the list still holds its entry.
    EXPECT_EQ(Scene().ListFigureInfo.size(), 1u) << "the room is as it was";
    // The refused load left the slot selected, and this tap lets it go for the next round.
    Tap(kSlots, "OnBtnClick");
    Seconds(0.5f);
  }
  Preferences::SetText(key, sound);
  choose("OnBtnLoad");
  Seconds(8);
  ASSERT_TRUE(Screens().IsActiveUI("FigureRoomPanel"));
  EXPECT_EQ(Room().lbSettingCount->text, "1/4");
  ExpectSame(Look::Now(), kept);
  open();
  choose("OnBtnClearSlot");
  // Clearing removes the entry itself and doesn't leave an empty text behind.
  EXPECT_FALSE(Preferences::Has(key));
  Tap(kSlots, "OnBtnBack");
  Seconds(0.5f);
  Leave(false);
}

TEST_F(FigureRoomScreenTest, WaresOfTheRoomAreBoughtWhereTheyAreSeen) {
  Enter();
  TapTab(Room().tabBasic, 2);
  TapInCell(Room().listIconSlot, 0, "OnBtnBuy");
  Tap("BuyRoomPopup", "OnBtnBuy");
  Seconds(0.5f);
  EXPECT_LT(run.Goods(eGOODSTYPE::ROOMPOINT), 1000);
  TapInCell(Room().listIconSlot, 0, "OnBtnClick");
  // What is bought here counts toward the same limit as the figure from the other tab: 1/4 now,
  // 2/4 after that one.
  EXPECT_EQ(Room().lbSettingCount->text, "1/4");
  TapTab(Room().tabBasic, 1);
  TapInCell(Room().listIconSlot, 0, "OnBtnClick");
  EXPECT_EQ(Room().lbSettingCount->text, "2/4");
  const auto place = [](std::size_t figure) {
    return Scene().ListFigureInfo[figure]->figure->object().World().position;
  };
  // Neither figure was moved by hand, so the room itself has to find a free spot for the second.
  EXPECT_GT(Length(place(0) - place(1)), 0.5f) << "side by side";

  TapTab(Room().tabBasic, 0);
  TapInCell(Room().listEnvSlot, 1, "OnBtnBuy");
  Tap("BuyRoomPopup", "OnBtnBuy");
  Seconds(0.5f);
  TapInCell(Room().listEnvSlot, 1, "OnBtnClick");
  Tap("MessagePopup", "OnClickNo");  // nothing is to be saved
  Seconds(8);
  // Cells count from 0 and themes from 1, so the second cell brings theme 2, which has room for
  // five.
  EXPECT_EQ(Scene().RoomSlotData->TableID, 2);
  EXPECT_EQ(Room().lbSettingCount->text, "0/5") << "what wasn't saved stays behind";
  Leave(false);
}

TEST_F(FigureRoomScreenTest, WhatWasSavedStandsAgainWhenItsThemeComesBack) {
  run.info().RoomThemaList().push_back(2);
  // Changes the theme and saves if asked. The question comes only when there is something to save,
  // so its popup is looked for and not taken for granted.
  const auto choose = [this](int theme) {
    TapTab(Room().tabBasic, 0);
    TapInCell(Room().listEnvSlot, theme, "OnBtnClick");
    if (Screens().IsActiveUI("MessagePopup")) Tap("MessagePopup", "OnClickYes");
    Seconds(8);
  };
  // Tells whether the question on the way out ends with the warning about another arrangement. It
  // is closed without an answer, so the player stays in the room and nothing is saved.
  const auto warns = [this] {
    Tap("TopPanel", "OnClick_BackBtn");
    Seconds(0.5f);
    const std::string question = Screens().GetActiveUI<UIMessagePopup>("MessagePopup")->kText->text;
    Tap("MessagePopup", "OnClickClose");
    Seconds(0.5f);
    return question.ends_with(Says(8756, {Says(58601)}));
  };
  Enter();
  Place();
  choose(1);
  EXPECT_EQ(Room().lbSettingCount->text, "0/5");
  EXPECT_TRUE(warns()) << "the account keeps one arrangement";
  // Back in the theme that was saved, the figure stands again and there is nothing to warn of.
  choose(0);
  EXPECT_EQ(Room().lbSettingCount->text, "1/4");
  EXPECT_FALSE(warns());
  Leave(true);
  Enter();
  EXPECT_EQ(Room().lbSettingCount->text, "1/4");
  Leave(false);
}

TEST_F(FigureRoomScreenTest, AFigureIsSeenFromAboveTheFloor) {
  Enter();
  Place();
  Pose();
  // Starts 200 pixels beside her back, so that the drag turns the view and doesn't take hold of
  // her.
  const Vec2 beside = Seen(Bone(Joint::Spine)) + Vec2{-200, 0};
  const auto height = [] { return Scene().RoomCamera->object().World().position.y; };
  // Eight drags make 2000 pixels, enough to bring the camera to its lowest point, which has to lie
  // between 0 and 0.5.
  for (int times = 0; times < 8; ++times) Drag(beside, {0, 250});
  const float lowest = height();
  EXPECT_GT(lowest, 0);
  EXPECT_LT(lowest, 0.5f) << "near the ground";
  Drag(beside, {0, -100});
  EXPECT_GT(height(), lowest) << "there is a way up again";
  const float standing = Bone(Joint::Neck).World().position.y;
  // Half a turn about her feet alone would put her neck below the floor, so she has to be lifted
  // too. The second half turn makes a full one, and her neck is back at its first height.
  Scene().RotateBody(Vec3::Right(), 180);
  EXPECT_GT(Bone(Joint::Neck).World().position.y, 0.1f) << "who stands on her head does so on the floor";
  Scene().RotateBody(Vec3::Right(), 180);
  EXPECT_NEAR(Bone(Joint::Neck).World().position.y, standing, 0.05f);
  Tap("FigureRoomEditModePanel", "OnBtnBack");
  Seconds(0.5f);
  Leave(false);
}

TEST_F(FigureRoomScreenTest, WhoLooksAroundFliesAndComesBack) {
  constexpr const char* kLook = "FigureRoomFreeLookPanel";
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Japan;  // fingers have buttons for it
  Enter();
  Tap("FigureRoomPanel", "OnBtnFreeLook");
  Seconds(0.5f);
  const auto height = [] { return Scene().RoomCamera->object().World().position.y; };
  const float before = height();
  Tap(kLook, "OnBtnEndMove");  // the button that leads up
  const float after = height();
  EXPECT_GT(after, before);
  Seconds(0.5f);
  EXPECT_EQ(height(), after) << "it was let go";

  LobbyCamera& camera = *Scene().RoomCamera;
  const float speed = camera.moveSpeed;
  Tap(kLook, "OnBtnSpeedUp");
  // One tap doubles the speed. It is the camera's own value, so leaving the panel has to put the
  // old one back.
  EXPECT_EQ(camera.moveSpeed, 2 * speed);
  Tap(kLook, "OnBtnBack");
  Seconds(0.5f);
  EXPECT_TRUE(Screens().IsActiveUI("FigureRoomPanel"));
  EXPECT_EQ(camera.moveSpeed, speed);
  EXPECT_EQ(camera.type(), LobbyCamera::eType::Normal);
  Leave(false);
}

TEST_F(FigureRoomScreenTest, TheBackKeyShowsHiddenButtonsAgain) {
  Enter();
  for (const char* panel : {"FigureRoomPanel", "FigureRoomFreeLookPanel"}) {
    Tap(panel, "OnBtnHideUI");
    Seconds(0.5f);
    // While the buttons are hidden, the key only brings them back. It must not also go on to the
    // question about leaving.
    Screens().OnEscape();
    Seconds(0.5f);
    ASSERT_FALSE(Screens().IsActiveUI("MessagePopup")) << "she didn't want to leave";
    EXPECT_TRUE(Offers(panel, "OnBtnHideUI"));
    // Made a std::string because two bare pointers would compare by address. Only the first panel
    // leads on, to the second one.
    if (panel == std::string("FigureRoomPanel")) Tap(panel, "OnBtnFreeLook");
    Seconds(0.5f);
  }
}

TEST_F(FigureRoomScreenTest, AVisitorOnlyLooks) {
  GameInfo& info = run.info();
  auto other = std::make_shared<FriendUserData>();
  // The friend's entry and FriendRoomUserUUID get the same number, which ties the room to the name
  // in its title. All of this has to be in place before MoveToRoom.
  other->UUID = info.FriendRoomUserUUID = 77;
  other->NickName = "Oriel";
  info.CommunityData().FriendList.push_back(other);
  info.FriendRoomSlotData() = RoomThemeSlotData(0, 2);
  info.FriendRoomFigureSlotList() = {std::make_shared<RoomThemeFigureSlotData>(2101)};
  Lobby::Instance().MoveToRoom(2);
  Seconds(8);
  ASSERT_TRUE(Screens().IsActiveUI("FigureRoomFreeLookPanel"));
  EXPECT_FALSE(Screens().IsActiveUI("FigureRoomPanel"));
  // The friend's one figure slot gives one figure, and the visitor gets the panel for looking and
  // not the one for arranging.
  EXPECT_EQ(Scene().ListFigureInfo.size(), 1u);
  const auto* name = Screens().GetActiveUI("FigureRoomFreeLookPanel")->object().FindBelow("kFriendUserDesc");
  EXPECT_EQ(name->Own<TextLabel>()->text, "Oriel's Room");
  Tap("FigureRoomFreeLookPanel", "OnBtnBack");
  Seconds(5);
  EXPECT_TRUE(Screens().IsActiveUI("MainPanel"));
  EXPECT_FALSE(FigureRoomScene::Current());
  // The way out clears the visited user, so that the next room isn't taken for a friend's.
  EXPECT_EQ(info.FriendRoomUserUUID, 0);
}

// GALLERY=1 ./tests --gtest_filter=FigureRoomScreens.*
struct FigureRoomScreens : LobbyGallery {
  // Ten passes let a screen settle before its picture is taken.
  void Show(const char* name) {
    Pass(10);
    Shot(name);
  }
  template <class T = FComponent>
  T& Screen(const char* name) {
    // The screen has to be active, since the pointer is used unchecked.
    return *Lobby()->GetActiveUI<T>(name);
  }
};

TEST_F(FigureRoomScreens, All) {
  GameInfo& info = GameInfo::Instance();
  for (const int figure : {1, 2, 2101}) info.RoomFigureList().push_back(figure);
  info.RoomActionList().push_back(101);
  Lobby()->GetActiveUI("MainPanel")->Call("OnClick_FacilityMoveRoomBtn");
  // Waits for at most 200 rounds and goes on as soon as the panel is there.
  for (int i = 0; i < 200 && !Lobby()->IsActiveUI("FigureRoomPanel"); ++i) Pass(2);
  Pass(20);
  for (const int figure : {1, 2101}) FigureRoomScene::Current()->PlacementFigure(figure, true);
  // The second figure is moved one unit aside, so that both are seen in the pictures.
  FigureRoomScene::Current()->ListFigureInfo[1]->figure->object().SetPosition({-1, 0, 0});
  auto& room = Screen<UIFigureRoomPanel>("FigureRoomPanel");
  room.Renewal(true);
  for (int tab = 0; tab < 3; ++tab) {
    room.tabBasic->OnClickTab(tab);
    Show(("figure-room-" + std::to_string(tab)).c_str());
  }
  room.OnBtnMenu();
  Show("figure-room-menu");
  room.OnBtnOpenSaveLoad();
  Show("figure-room-slots");
  // Taps the slot for real, so that the next picture shows it selected with its buttons.
  EXPECT_EQ(Hand::Tap(Lobby()->GetUI("FigureRoomSaveLoadPanel")->object(), "OnBtnClick"), "");
  Show("figure-room-slots-chosen");
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Japan;  // with buttons for fingers
  OpenPanel(LobbyUIManager::ePANELTYPE::FIGUREROOM_FREELOOK);
  Show("figure-room-free");
  OpenPanel(LobbyUIManager::ePANELTYPE::FIGUREROOM);
  Pass(10);
  // Opens the editing screen for the first figure directly, without a click on her in the room.
  room.SelectFigureMoveToEditMode(FigureRoomScene::Current()->ListFigureInfo[0]->data);
  Pass(10);
  Screen<UIFigureRoomEditModePanel>("FigureRoomEditModePanel").tabAni->OnClickTab(0);
  Show("figure-room-edit");
}

}  // namespace
