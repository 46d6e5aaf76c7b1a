/*
 * Visits the figure room by way of the lobby and checks what a visit leaves behind. The visits
 * write the account's records in run.info(), enter a theme, change figures, lights or things, and
 * for the long round trip copy the room back into those records, leave and enter again. The
 * records are what carries state from one visit to the next, so they must be set before entering.
 * A separate test sends figure lists through their text and byte forms, and a gallery fixture
 * takes pictures of both themes.
 */
#include <numeric>

#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/TransSerialize.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/LobbyVisit.h"

namespace {

using Joint = FigureUnit::eEditableBoneType;

// Room references come from Enter and last until Leave, because the room is no longer current once
// the lobby is back. Changes that should outlive a visit have to go through Keep before that.
class FigureRoomTest : public LobbyVisit {
 protected:
  // The change of scene takes time, so six seconds pass before the current room is dereferenced.
  // The pointer is not checked here; a theme that fails to open would end in a null dereference.
  FigureRoomScene& Enter(int theme) {
    Lobby::Instance().ForceToRoom(theme);
    Seconds(6);
    return *FigureRoomScene::Current();
  }
  void Leave() {
    Lobby::Instance().MoveToLobby();
    Seconds(0.5f);
  }
  // As the room's panel does it.
  void Keep(FigureRoomScene& room) {
    // The account's list is replaced as a whole, so a second Keep does not add the same figures
    // twice.
    auto& figures = run.info().UseRoomThemeFigureList();
    figures.clear();
    for (const auto& info : room.ListFigureInfo) {
      // A figure that was taken away still has its entry in the room's list, with placement off,
      // and must not reach the record.
      if (!info->data.placement) continue;
      // SaveFigureData takes no argument and works on the selection, so each figure is selected
      // first. Its saveData is then fresh for ToBytes below.
      room.SelectFigureInfo(info->data);
      room.SaveFigureData();
      auto slot = std::make_shared<RoomThemeFigureSlotData>(info->data.tableId);
      slot->SlotNum = static_cast<int>(figures.size());
      slot->detailarry = info->data.saveData->ToBytes();
      figures.push_back(slot);
    }
    // The lights go into the room's slot data first, since the copy on the next line is what the
    // account keeps.
    room.RoomSlotData->ArrLightInfo = room.SaveLights();
    run.info().UseRoomThemeData() = room.RoomSlotData->DeepCopy();
  }
  // The index counts entries of ListFigureInfo, those taken away included. The figure must have a
  // left knee: the lookup returns null for a joint it lacks, and that is dereferenced here.
  static SceneObject& Knee(FigureRoomScene& room, std::size_t figure) {
    return *room.ListFigureInfo[figure]->figure->GetSelectedBoneDataOrNull(Joint::KneeLeft)->Bone;
  }
  // False means either that no such object is below the room or that it is there but not live.
  static bool IsSeen(const char* object) {
    const SceneObject* found = FigureRoomScene::Current()->object().FindBelow(object);
    return found && found->Live();
  }
};

TEST_F(FigureRoomTest, FiguresAndLightsStandAsTheyWereKept) {
  run.info().UseRoomThemeData() = RoomThemeSlotData(0, 1);
  run.info().UseRoomThemeFigureList().clear();
  FigureRoomScene* room = &Enter(1);
  EXPECT_EQ(SceneCamera::Main(), room->RoomCamera->camera());
  EXPECT_EQ(room->SaveLights().size(), 48u) << "one light, as the room shines by itself";

  // The order of placing gives the indices used below: 2101 at 0, 1 at 1 and 21003 at 2. Taking
  // 2101 away afterwards leaves its entry, so index 1 is still figure 1.
  for (const int figure : {2101, 1, 21003}) room->PlacementFigure(figure, true);
  room->PlacementFigure(2101, false);
  room->ListFigureInfo[1]->figure->object().SetPosition({0.5f, 0, 0.25f});
  Knee(*room, 1).SetLocalRotation(Euler({60, 0, 0}));
  // The rotation is compared in world space, so it covers the joints above the knee and the body
  // as well.
  const Quat knee = Knee(*room, 1).World().rotation;
  auto* light = room->object().Below<SceneLight>();
  ASSERT_TRUE(light);
  light->object().SetPosition({1, 2, 0});
  // The alpha of 0.5 is there to show that it is not kept: the light comes back with alpha 1.
  light->colour = {1, 0.5f, 0.25f, 0.5f};
  Keep(*room);
  Leave();
  EXPECT_FALSE(FigureRoomScene::Current());
  EXPECT_EQ(SceneCamera::Main(), Lobby::Instance().lobbyCamera->camera());

  // Figure 1 was kept first and the sword second, so after the reversal figure 1 is at index 1,
  // where the checks below look for it.
  std::ranges::reverse(run.info().UseRoomThemeFigureList());  // a server may answer so
  room = &Enter(1);
  ASSERT_EQ(room->ListFigureInfo.size(), 2u) << "the hound was taken away";
  EXPECT_LT(Length(room->ListFigureInfo[1]->figure->object().World().position - Vec3{0.5f, 0, 0.25f}), 0.001f);
  const Quat now = Knee(*room, 1).World().rotation;
  // A quaternion and its negative are the same rotation, hence the absolute value. A dot product
  // of 0.9999 allows about 1.6 degrees between the two.
  EXPECT_GT(std::abs(now.x * knee.x + now.y * knee.y + now.z * knee.z + now.w * knee.w), 0.9999f);
  light = room->object().Below<SceneLight>();
  EXPECT_EQ(light->object().World().position, (Vec3{1, 2, 0}));
  EXPECT_EQ(light->colour.g, 0.5f);
  EXPECT_EQ(light->colour.a, 1);
  // The same light object is read before and after, so the reset has to move it back and not
  // replace it.
  room->ResetAllLights();
  EXPECT_EQ(light->object().World().position, room->RoomDefaultLight->object().World().position);
}

TEST_F(FigureRoomTest, DamagedLightsLeaveTheRoomItsOwn) {
  // Whatever the bytes, the room must open and save 48 bytes again, the size that one light of its
  // own gives in the test above.
  for (const std::vector<std::uint8_t>& bytes :
       {std::vector<std::uint8_t>{1, 0, 0, 0, 0, 0, 0, 0}, {1, 0, 0, 0, 255, 255, 255, 127}, {1, 0}, {0, 0}}) {
    run.info().UseRoomThemeData() = RoomThemeSlotData(0, 1);
    run.info().UseRoomThemeData().ArrLightInfo = bytes;
    EXPECT_EQ(Enter(1).SaveLights().size(), 48u);
    Leave();
  }
}

TEST_F(FigureRoomTest, ThingsOfTheRoomAreSwitched) {
  run.info().UseRoomThemeData() = RoomThemeSlotData(0, 2);
  run.info().UseRoomThemeData().RoomThemeFuncList.emplace_back(22).On = true;  // the only one that the account has
  FigureRoomScene& room = Enter(2);
  // The room fills the account's single entry up to three. This is an assertion because index 2 is
  // used next.
  ASSERT_EQ(room.RoomSlotData->RoomThemeFuncList.size(), 3u);
  EXPECT_TRUE(IsSeen("Window"));
  EXPECT_FALSE(IsSeen("Firework"));
  RoomThemeFuncData& firework = room.RoomSlotData->RoomThemeFuncList[2];
  firework.On = true;
  // The call takes its direction from the On flag, so the flag is set before it, both for showing
  // and for hiding.
  room.ActiveRoomFunc(firework);
  EXPECT_TRUE(IsSeen("Firework"));
  EXPECT_TRUE(IsSeen("Window"));
  firework.On = false;
  room.ActiveRoomFunc(firework);
  EXPECT_FALSE(IsSeen("Firework"));
  Leave();
}

TEST_F(FigureRoomTest, WhoIsTakenAwayBeginsAnew) {
  run.info().UseRoomThemeData() = RoomThemeSlotData(0, 1);
  FigureRoomScene& room = Enter(1);
  room.PlacementFigure(1, true);
  // An unknown id adds no entry, so the list holds one figure after both calls.
  room.PlacementFigure(-5, true);  // there is none
  ASSERT_EQ(room.ListFigureInfo.size(), 1u);
  // Holding the entry itself lets the checks below prove that the same figure object goes dark and
  // comes back, not a new one.
  const auto info = room.ListFigureInfo[0];
  const Quat rest = Knee(room, 0).World().rotation;
  Knee(room, 0).SetLocalRotation(Euler({60, 0, 0}));
  info->figure->object().SetPosition({1, 0, 0});
  EXPECT_TRUE(room.SetEditMode(info->data));
  // The bent pose is even saved before she is taken away, and still she returns at the origin with
  // her knee at rest.
  room.SaveFigureData();
  room.PlacementFigure(1, false);
  EXPECT_FALSE(info->figure->object().Live());
  room.PlacementFigure(1, true);
  EXPECT_EQ(room.ListFigureInfo.size(), 1u);
  EXPECT_TRUE(info->figure->object().Live());
  EXPECT_EQ(info->figure->object().World().position, Vec3());
  EXPECT_LT(std::abs(Knee(room, 0).World().rotation.x - rest.x), 0.001f);
  Leave();
}

TEST(RoomText, KeepsFiguresAndRefusesWhatIsDamaged) {
  std::vector<std::uint8_t> pose(306);
  // The values wrap after 255, so the 306 bytes run from 0 to 255 and then from 0 to 49, zero
  // bytes included.
  std::iota(pose.begin(), pose.end(), std::uint8_t{0});
  // The same list receives each result in turn, so a read that appended instead of replacing would
  // fail the size check.
  std::vector<LocalSaveInfo> read;
  for (const std::vector<LocalSaveInfo>& figures : {std::vector<LocalSaveInfo>{},
                                                    {{1, 101, 0, pose}},
                                                    {{1, 101, -7, pose}, {2101, 0, 0, {}}, {21003, 1, 2, {9}}}}) {
    const std::string text = TransSerialize::ObjectToStringSerialize(figures);
    ASSERT_TRUE(TransSerialize::Deserialize(text, read));
    ASSERT_EQ(read.size(), figures.size());
    for (std::size_t i = 0; i < read.size(); ++i) {
      EXPECT_EQ(read[i].figureTableId, figures[i].figureTableId);
      EXPECT_EQ(read[i].action2, figures[i].action2);
      EXPECT_EQ(read[i].detailArray, figures[i].detailArray);
    }
  }
  // The list still holds the three figures of the last case, and the check for three further down
  // relies on that.
  const std::string bytes = TransSerialize::ObjectToByteArraySerialize(read);
  // Each shorter beginning is refused, the empty one too, whereas the text form accepts an empty
  // string as an empty list.
  for (std::size_t length = 0; length < bytes.size(); ++length)
    EXPECT_FALSE(TransSerialize::DeserializeBytes(bytes.substr(0, length), read)) << length;
  for (std::size_t at = 0; at < bytes.size(); ++at) {  // nothing worse than other numbers
    std::string wrong = bytes;
    wrong[at] = '\xFF';
    // The outcome may be either, so it is not checked; a separate list keeps the three figures out
    // of reach.
    std::vector<LocalSaveInfo> other;
    TransSerialize::DeserializeBytes(wrong, other);
  }
  EXPECT_FALSE(TransSerialize::Deserialize("abc", read));
  // Refused input leaves the earlier result in place.
  EXPECT_EQ(read.size(), 3u);
  EXPECT_TRUE(TransSerialize::Deserialize("", read));
  EXPECT_TRUE(read.empty());
}

// GALLERY=1 ./tests --gtest_filter=FigureRoomPictures.*
struct FigureRoomPictures : LobbyGallery {
  void Enter(int theme, const std::vector<int>& figures) {
    GameInfo& info = GameInfo::Instance();
    info.UseRoomThemeData() = RoomThemeSlotData(0, theme);
    info.UseRoomThemeFigureList().clear();
    Lobby::Instance().ForceToRoom(theme);
    // When the second theme is entered, the current room may still be the first one, so the
    // theme's id is compared too.
    const auto stands = [theme] {
      const FigureRoomScene* room = FigureRoomScene::Current();
      return room && room->RoomSlotData && room->RoomSlotData->TableID == theme;
    };
    for (int i = 0; i < 100 && !stands(); ++i) Pass(2);
    FigureRoomScene& room = *FigureRoomScene::Current();
    // Centres the row on the origin with a step of 1: three figures stand at -1, 0 and 1.
    float x = -0.5f * static_cast<float>(figures.size() - 1);
    for (const int figure : figures) {
      room.PlacementFigure(figure, true);
      // The last entry is the figure just placed, which holds as long as the ids exist and none is
      // repeated.
      room.ListFigureInfo.back()->figure->object().SetPosition({x++, 0, 0});
    }
    Pass(30);
    LobbyUIManager::Instance()->HideAll();
    Frames(2);
  }
};

TEST_F(FigureRoomPictures, EachTheme) {
  for (const int theme : {1, 2}) {
    Enter(theme, {1, 2002, 2101});
    FigureRoomScene& room = *FigureRoomScene::Current();
    Shot("room-" + std::to_string(theme));
    // Taken by reference, so that the flag stays set in the room's own list.
    for (RoomThemeFuncData& function : room.RoomSlotData->RoomThemeFuncList) {
      function.On = true;
      room.ActiveRoomFunc(function);
    }
    Pass(33);
    Shot("room-" + std::to_string(theme) + "-all");
    // Four more pictures at intervals catch the moving effects at different moments.
    for (int i = 0; i < 4; ++i) {
      Pass(6);
      Shot("room-fire-" + std::to_string(theme) + "-" + std::to_string(i));
    }
  }
}

}  // namespace
