/*
 * Lays the race track once and then wakes and puts to sleep its pieces as the rider moves. Init
 * places the pieces along z and fills levels, whose order OnFrame relies on; SetPlayer must have
 * named a rider before OnFrame does anything.
 */
#include "game/modes/minigames/RaceGameManager.h"

#include "engine/base/Random.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/world/World.h"
#include "game/modes/minigames/RaceRider.h"

REGISTER_CLASS(RaceGameManager)

constexpr int kAlwaysAwake = 3;  // the first pieces
constexpr float kWakes = 3;      // lengths of a piece ahead of the rider

void RaceGameManager::SetPlayer(RaceRider* rider) {
  _player = rider;
}

void RaceGameManager::Init() {
  // Raised at the first call, so a second one can't lay another track over the first.
  if (std::exchange(bIsInit, true)) return;
  std::erase_if(kLevel_Prefabs, [](const auto& piece) { return !piece; });
  if (kLevel_Prefabs.empty()) return;
  const int kinds = static_cast<int>(kLevel_Prefabs.size());
  float z = kFirstDistance + Random::Real(50, 100);
  int previous = -1;
  for (int i = 0; i < kLevelCnt; ++i) {
    int kind = Random::Whole(0, kinds);
    while (kind == previous && kinds > 1) kind = Random::Whole(0, kinds);
    previous = kind;
    SceneObject* piece = ResourceMgr::Instance().Instantiate(kLevel_Prefabs[static_cast<std::size_t>(kind)].get());
    if (!piece) continue;
    piece->HangUnder(&object(), false);
    piece->SetLocal({{0, 0, z}});
    piece->SwitchOn(levels.size() < kAlwaysAwake);
    levels.push_back(piece);
    // With the default lengths each piece begins 250 after the one before. A piece that couldn't
    // be made is skipped before this line and leaves no hole.
    z += kLevel_Length + kLevel_Interval;
  }
}

void RaceGameManager::OnFrame() {
  const World* world = World::Current();
  if (!_player || !world || world->IsEndGame) return;
  const Vec3 rider = _player->object().World().position;
  for (std::size_t i = kAlwaysAwake; i < levels.size(); ++i) {
    SceneObject* piece = levels[i].get();
    if (!piece) continue;
    const Vec3 place = piece->World().position;
    if (place.z < rider.z - kLevel_Length) {
      if (piece->ownSwitch()) piece->SwitchOn(false);
    } else if (!piece->ownSwitch() && Distance(place, rider) < kWakes * kLevel_Length) {
      piece->SwitchOn(true);
    }
  }
}
