#include <algorithm>

#include "engine/animation/StatePlayer.h"
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Text.h"
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/SoundTable.h"
#include "game/modes/arena/WorldPVP.h"

using Lines = SoundTable::VoiceArenaType::Param;

static const Lines* FindLines(int heroine, eVOICEARENATYPE type) {
  const SoundTable* table = SoundManager::Instance().SoundTable();
  auto hers = [=](const Lines& row) { return row.CharID == heroine && row.Type == +type; };
  return table ? table->FindVoiceArenaType(hers) : nullptr;
}

// Those for whom she has words of their own.
static std::vector<int> Connected(const Lines& lines) {
  std::vector<int> heroines;
  for (const std::string& part : Split(lines.ConnectChar, ','))
    if (int id = 0; ToNumber(Trimmed(part), id)) heroines.push_back(id);
  return heroines;
}

void WorldPVP::PlayEnterVoice(const ::Player& opponentPlayer) {
  const int speaker = GetCurrentPlayerTeamCharOrNull()->tableId(), other = opponentPlayer.tableId();
  const Lines* lines = FindLines(speaker, eVOICEARENATYPE::ArenaEnter);
  if (!lines) return;

  auto kind = eVOICEARENATYPENAME::ArenaEnterR;
  int number = -1;
  const std::vector<int> connected = Connected(*lines);
  const bool toHerself = speaker == other && !connected.empty() && connected[0] != other;
  if (toHerself) {
    kind = eVOICEARENATYPENAME::ArenaEnterS;
    number = 1;
  } else if (std::ranges::count(connected, other)) {
    kind = eVOICEARENATYPENAME::ArenaEnterC;
    number = other;
  }
  VoiceMgr::Instance().PlayPVPChar(speaker, eVOICEARENATYPE::ArenaEnter, kind, number, lines->RndCnt);
  mbPlayingVoice = true;
}

void WorldPVP::PlayResultVoice() {
  mbPlayingVoice = true;
  if (Result > 0) {
    const ::Player& winner = *PlayerChars[Result - 1];
    VoiceMgr::Instance().PlayChar(eVOICECHAR::ArenaWin, winner.tableId(), winner.PVPWinCount);
    return;
  }
  const auto last =
      std::find_if(PlayerChars.rbegin(), PlayerChars.rend(), [](auto& f) { return static_cast<bool>(f); });
  if (last != PlayerChars.rend()) VoiceMgr::Instance().PlayChar(eVOICECHAR::Giveup, (*last)->tableId());
}

// Her mouth opens as far as the voice is loud.
void WorldPVP::UpdatePlayerMouth() {
  StatePlayer* face = Player && Player->aniEvent() ? Player->aniEvent()->aniFace().get() : nullptr;
  if (!face) return;
  float loudness = 0;
  if (const SoundSource* voice = SoundManager::Instance().GetAudioSource(SoundManager::eSoundType::Voice)) {
    SoundSource::Bins bins{};
    voice->Spectrum(bins);
    loudness = std::ranges::max(bins);
  }
  constexpr int kMouth = 1;
  constexpr float kWide = 10, kFollows = 0.4f;
  face->SetWeight(kMouth, std::lerp(face->Weight(kMouth), std::min(1.0f, loudness * kWide), kFollows));
}
