/*
 * Chooses and plays what the heroines say when a battle begins, when a teammate cheers and when
 * the result is shown, and moves the fighter's mouth to the voice. Entering and cheering look up a
 * row of the voice table by heroine and occasion, and the row's list of connected heroines decides
 * between general words and words meant for one of them. StartCheer also applies a random cheer
 * effect to the fighter before the bench speaks. The result voice needs Result to be settled
 * first.
 */
#include <algorithm>

#include "engine/animation/StatePlayer.h"
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/BattleConfig.h"
#include "game/data/SoundTable.h"
#include "game/data/Tables.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/modes/arena/WorldPVP.h"

using Lines = SoundTable::VoiceArenaType::Param;

// Null means that the table isn't loaded or that she has no row for this occasion; callers must
// check for it.
static const Lines* FindLines(int heroine, eVOICEARENATYPE type) {
  const SoundTable* table = SoundManager::Instance().SoundTable();
  auto hers = [=](const Lines& row) { return row.CharID == heroine && row.Type == +type; };
  return table ? table->FindVoiceArenaType(hers) : nullptr;
}

// Those for whom she has words of their own.
static std::vector<int> Connected(const Lines& lines) {
  std::vector<int> heroines;
  // Parts that aren't numbers are skipped, and blanks around a number do no harm: "3, 7, x" gives
  // 3 and 7.
  for (const std::string& part : Split(lines.ConnectChar, ','))
    if (int id = 0; ToNumber(Trimmed(part), id)) heroines.push_back(id);
  return heroines;
}

void WorldPVP::PlayEnterVoice(const ::Player& opponentPlayer) {
  // Both fighters must be in place by now, since the current one is used without a test.
  const int speaker = GetCurrentPlayerTeamCharOrNull()->tableId(), other = opponentPlayer.tableId();
  const Lines* lines = FindLines(speaker, eVOICEARENATYPE::ArenaEnter);
  if (!lines) return;

  auto kind = eVOICEARENATYPENAME::ArenaEnterR;
  int number = -1;
  const std::vector<int> connected = Connected(*lines);
  // Meeting her own double has its own line, unless her list begins with herself; then the search
  // below treats her like any other connected heroine. With a list of 3 and 7, opponent 7 gets the
  // line numbered 7, and opponent 5 a general one with number -1.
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

// ---- The player cheers: chance says what it does for her fighter

bool WorldPVP::StartCheer(sUITeamInfo& uiTeamInfo, const Part<TextLabel>& lbCheerBuff) {
  // Both fighters must be alive and not in the middle of dying, otherwise nothing is drawn and the
  // caller learns by false that no cheer took place.
  for (const ::Player* fighter : {GetCurrentPlayerTeamCharOrNull(), GetCurrentOpponentTeamCharOrNull()})
    if (!fighter || fighter->curHp() <= 0 || fighter->actionSystem()->IsCurrentAction(eActionCommand::Die))
      return false;
  const std::vector<int>& texts = Tables::Battle().CheerEffDescList;
  if (mBOCheers.empty()) return false;
  const int drawn = Random::Whole(0, static_cast<int>(mBOCheers.size()));
  BOItem& cheer = *mBOCheers[drawn];
  if (UIPVP->AddCheerValueUpRate > 0) cheer.AddBattleOptionValue1(UIPVP->AddCheerValueUpRate);

  ::Player* fighter = GetCurrentPlayerTeamCharOrNull();
  // The effects are kept and used again, so each use must name the fighter of the moment; the one
  // from an earlier cheer may have been replaced.
  cheer.SetOwner(fighter);
  cheer.ChangeSender(fighter);
  cheer.Execute(eBOTimingType::Use, 0, false, false);
  const float value = cheer.ListBattleOptionData.empty() ? 0 : cheer.ListBattleOptionData[0]->value;
  // Texts and effects share their numbering, so both lists must have the same order. A value of
  // 0.15 is shown as 15; an effect without a text leaves the label as it was.
  if (drawn < static_cast<int>(texts.size())) FLocalizeString::SetLabel(lbCheerBuff, texts[drawn], {value * 100});
  PlayCheerVoice(uiTeamInfo);
  return true;
}

// Somebody on the bench joins in: a friend with words for her, if there is one.
void WorldPVP::PlayCheerVoice(sUITeamInfo& uiTeamInfo) {
  const int fighter = GetCurrentPlayerTeamCharOrNull()->tableId();
  std::vector<int> teammates, friends;
  const Lines* lines = nullptr;
  for (int slot = 0; slot < kFighters; ++slot) {
    // The lists hold slots, not heroine ids: with the fighter in slot 1 they can contain 0 and 2.
    // The same slot later picks the speaker's picture in CharInfos.
    if (slot == CurPlayerCharIndex || !PlayerChars[slot]) continue;
    teammates.push_back(slot);
    lines = FindLines(PlayerChars[slot]->tableId(), eVOICEARENATYPE::ArenaCheer);
    if (lines && std::ranges::count(Connected(*lines), fighter)) friends.push_back(slot);
  }
  if (!lines) return;

  const std::vector<int>& speakers = friends.empty() ? teammates : friends;
  const int speaker = speakers[Random::Whole(0, static_cast<int>(speakers.size()))];
  if (speaker >= static_cast<int>(uiTeamInfo.CharInfos.size())) return;
  const auto kind = friends.empty() ? eVOICEARENATYPENAME::ArenaCheerR : eVOICEARENATYPENAME::ArenaCheerC;
  const SoundManager::SoundInfo sound =
      VoiceMgr::Instance().PlayPVPChar(PlayerChars[speaker]->tableId(), eVOICEARENATYPE::ArenaCheer, kind,
                                       friends.empty() ? -1 : fighter, lines->RndCnt);
  // An earlier speaker's bubble may still be open, so all are closed before the new one opens.
  // Without a clip there is no length to wait for, and none opens.
  for (const Part<sCharInfo>& info : uiTeamInfo.CharInfos) info->ShowSpeak(false);
  if (sound && sound->clip) Run(ShowSpeakUI(uiTeamInfo.CharInfos[speaker].get(), sound->clip->length()), "ShowSpeakUI");
}

// The parameters are taken by value because the routine outlives the call that starts it.
Routine WorldPVP::ShowSpeakUI(Ref<sCharInfo> uiCharInfo, float delay) {
  uiCharInfo->ShowSpeak(true);
  co_yield Seconds(delay);
  // Tested again because the picture may have gone with its screen during the wait.
  if (uiCharInfo) uiCharInfo->ShowSpeak(false);
}

// ----

void WorldPVP::PlayResultVoice() {
  mbPlayingVoice = true;
  if (Result > 0) {
    // Result counts from one, so 2 means the fighter in slot 1. Without a winner the last filled
    // slot speaks instead.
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
  // The loudest bin, times ten and at most 1, is the goal, and each call covers 0.4 of the way to
  // it. A bin of 0.05 asks for 0.5: from a closed mouth the weight becomes 0.2, then 0.32. Without
  // a voice the goal is 0 and the mouth closes just as gradually.
  face->SetWeight(kMouth, std::lerp(face->Weight(kMouth), std::min(1.0f, loudness * kWide), kFollows));
}
