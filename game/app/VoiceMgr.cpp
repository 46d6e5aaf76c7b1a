/*
 * Builds the path of a voice file and hands it to SoundManager with a voice type and a bundle.
 * Heroine, supporter and monster lines first go through DrawVariant, which looks up how many
 * variants exist; without a table row nothing is played and the answer is empty. Arena lines bring
 * their own count, passive skills have no variants, and story lines name their file directly.
 * Supporters are also tied to the battle's play panel.
 */
#include "game/app/VoiceMgr.h"

#include "engine/audio/SoundClip.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/app/AppMgr.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(VoiceMgr)

using eVoiceType = SoundManager::eVoiceType;

// Groups of the table that says how many variants were recorded.
static constexpr int kHeroines = 1, kSupporters = 2, kMonsters = 3;

// False when none was recorded.
bool VoiceMgr::DrawVariant(int group, int kind, int& index) {
  // A chosen index passes without a look at the table, so the caller answers for its file.
  if (index != -1) return true;
  const SoundTable* table = SoundManager::Instance().SoundTable();
  auto fits = [&](const SoundTable::VoiceRndCount::Param& row) { return row.Group == group && row.ID == kind; };
  const auto* row = table ? table->FindVoiceRndCount(fits) : nullptr;
  // The draw counts from 0, the files from 1.
  if (row) index = Random::Whole(0, row->Count) + 1;
  return row;
}

// Id 3, Ultimate and variant 2 fill the heroine pattern as VoiceChar01/C_3_Ultimate_2.ogg.
static std::string FileOf(const char* pattern, int id, std::string_view kind, int index) {
  return Filled(pattern, {std::to_string(id), std::string(kind), std::to_string(index)});
}

VoiceMgr::SoundInfo VoiceMgr::PlayChar(eVOICECHAR kind, int id, int index) {
  if (!DrawVariant(kHeroines, +kind, index)) return std::nullopt;
  std::string path = FileOf("VoiceChar01/C_{0}_{1}_{2}.ogg", id, NameOf(kind), index);
  return SoundManager::Instance().PlayVoice(eVoiceType::Character, "voicechar01", path, false);
}

// The table isn't asked: rndCount sets the range, and only for index -1.
VoiceMgr::SoundInfo VoiceMgr::PlayPVPChar(int tableId, eVOICEARENATYPE, eVOICEARENATYPENAME typeName, int index,
                                          int rndCount) {
  if (index == -1) index = Random::Whole(0, rndCount) + 1;
  std::string path = FileOf("VoiceChar01/C_{0}_{1}_{2}.ogg", tableId, NameOf(typeName), index);
  return SoundManager::Instance().PlayVoice(eVoiceType::Character, "voicechar01", path, true);
}

VoiceMgr::SoundInfo VoiceMgr::PlaySupporter(eVOICESUPPORTER kind, int id, int index) {
  // In a battle the play panel shows who speaks. When it is over, or a cut scene plays, nobody does.
  const AppMgr& app = AppMgr::Instance();
  // HasInstance is asked first so that Instance is called only when a world exists; outside a game
  // scene world stays null, and so does panel.
  World* world = app.IsInGameScene() && World::HasInstance() ? &World::Instance() : nullptr;
  bool staged = world && (app.SceneType == AppMgr::eSceneType::Stage || world->TestScene);
  UIGamePlayPanel* panel = staged ? world->UIPlay.get() : nullptr;
  // This comes before the draw, so a refused line also hides the talking sign of an earlier one.
  if (app.IsInGameScene() && ((world && world->IsEndGame) || Director::IsPlaying)) {
    if (panel) panel->HideSupporterTalking();
    return std::nullopt;
  }
  if (!DrawVariant(kSupporters, +kind, index)) return std::nullopt;
  std::string path = FileOf("VoiceSupporter01/S_{0}_{1}_{2}.ogg", id, NameOf(kind), index);
  SoundInfo info = SoundManager::Instance().PlayVoice(eVoiceType::Supporter, "voicesupporter01", path, false);
  if (info->clip && panel && panel->object().Live()) panel->ShowSupporterTalking(info->clip->length() * 0.7f);
  return info;
}

VoiceMgr::SoundInfo VoiceMgr::PlayMonster(eVOICEMONSTER kind, int, int index) {
  if (!DrawVariant(kMonsters, +kind, index)) return std::nullopt;
  // The pattern's id is fixed at 1, so monsters share their recordings: M_1_Test_2.ogg.
  std::string path = FileOf("VoiceMonster01/M_{0}_{1}_{2}.ogg", 1, NameOf(kind), index);
  return SoundManager::Instance().PlayVoice(eVoiceType::Monster, "voicemonster01", path, false);
}

VoiceMgr::SoundInfo VoiceMgr::PlayPassiveSkill(int charTableId, int id) {
  std::string path = Filled("VoiceChar01/P_{0}_{1}.ogg", {std::to_string(charTableId), std::to_string(id)});
  return SoundManager::Instance().PlayVoice(eVoiceType::Passive, "voicechar01", path, false);
}

VoiceMgr::SoundInfo VoiceMgr::PlayStory(const std::string& bundlePath, std::string_view file) {
  // The bundle's path doubles as the folder of the file.
  std::string path = bundlePath + "/" + std::string(file);
  return SoundManager::Instance().PlayVoice(eVoiceType::Story, bundlePath, path, false);
}
VoiceMgr::SoundInfo VoiceMgr::PlayStory(const std::string& bundlePath, std::string_view file, float volume) {
  std::string path = bundlePath + "/" + std::string(file);
  return SoundManager::Instance().PlayVoice(eVoiceType::Story, bundlePath, path, volume);
}
