#include <benchmark/benchmark.h>

#include "engine/render/Screen.h"
#include "engine/services/Application.h"
#include "game/app/AppMgr.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/Lobby.h"
#include "tests/support/GameRun.h"

// A figure room with eight figures and all that can be switched on, drawn in software at the lowest level with
// 1280 x 720 pixels: at most 50 ms a frame.
static void DrawnFigureRoom(benchmark::State& state) {
  constexpr int kTheme = 1;
  GameRun run(1, true);
  Application::SetQuality(0);
  Screen::SetResolution(64, 36, false);  // until it stands
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  run.WaitFor([&] { return run.ScreenIsOpen("MainPanel"); });
  GameInfo::Instance().UseRoomThemeData() = RoomThemeSlotData(0, kTheme);
  Lobby::Instance().ForceToRoom(kTheme);
  run.WaitFor([] { return FigureRoomScene::Current() && FigureRoomScene::Current()->RoomSlotData; });

  FigureRoomScene& room = *FigureRoomScene::Current();
  for (int figure = 1; figure <= 8; ++figure) room.PlacementFigure(figure, true);
  for (RoomThemeFuncData& function : room.RoomSlotData->RoomThemeFuncList) {
    function.On = true;
    room.ActiveRoomFunc(function);
  }
  run.Seconds(3);
  Screen::SetResolution(1280, 720, false);
  for (auto _ : state) run.Seconds(GameRun::kFrame);
  state.counters["figures"] = static_cast<double>(room.ListFigureInfo.size());
}
BENCHMARK(DrawnFigureRoom)->UseRealTime()->Unit(benchmark::kMillisecond);
