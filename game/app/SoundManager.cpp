/*
 * Turns table rows, paths and clips into sounds on twelve fixed sources, one for each eSoundType,
 * which Init attaches to the singleton's own object. A row or a path first becomes an sSoundInfo
 * with its clip; the play methods then work out the loudness from the player's options and hand
 * both to a source. Clips registered under a name wait in clips_, and named loops get extra
 * sources, kept in loops_. OnCreated has to run before the rest, because the volume, music and
 * ambience methods use their sources directly. Ids of sounds find nothing until LoadTable has
 * succeeded.
 */
#include "game/app/SoundManager.h"

#include <algorithm>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataAsset.h"
#include "engine/audio/SoundMixer.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Log.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/data/FSaveData.h"

// MonoSingleton::Make looks the class up by its type and asserts when this registration is absent.
REGISTER_CLASS(SoundManager)

namespace {
// The values from 0 on index both kGroupNames and groups_, so the three must keep one order and
// length. kNoGroup is -1 and must be ruled out before any indexing. The two director groups have
// to stay last, since GetMixer checks only those before kDirectorBGM.
enum Group : std::int8_t { kNoGroup = -1, kPlayer, kEnemy, kBgm, kUI, kVoice, kFX, kDirectorBGM, kDirectorFX };
constexpr const char* kGroupNames[] = {"Player", "Enemy", "BGM", "UI", "Voice", "FX", "DirectorBGM", "DirectorFX"};

// Tells GetVolume which option scales a sound. Effects reads the saved option at each call, while
// LastEffects takes effectVolume_, the value last given to SetFxVolume.
enum class Option : std::uint8_t { None, Music, Effects, LastEffects, Voices };

// The fixed set-up of one source. Init copies volume and loops only when it attaches the source;
// later calls, such as PlayFromStart, may replace both.
struct Channel {
  float volume;
  bool loops;
  Group group;
  Option option;  // that its sounds follow
};
// One entry for each eSoundType, in the order of that enum, because the enum's value is the index.
// Entry 6, for instance, is Monster: full volume, no loop, the Enemy group and the effects option.
// A new kind needs an entry here, a member in the enum and a larger sources_ array, all at the
// same position.
constexpr Channel kChannels[] = {{0.4f, true, kBgm, Option::Music},      {0.4f, true, kNoGroup, Option::Music},
                                 {1, false, kFX, Option::LastEffects},   {1, false, kVoice, Option::Voices},
                                 {1, false, kVoice, Option::None},       {1, false, kNoGroup, Option::None},
                                 {1, false, kEnemy, Option::Effects},    {0.4f, false, kPlayer, Option::Effects},
                                 {1, false, kNoGroup, Option::None},     {1, false, kUI, Option::None},
                                 {1, true, kDirectorBGM, Option::Music}, {1, false, kDirectorFX, Option::Effects}};
}  // namespace

// Callers take a null clip as silence: PlayOnce and AddAudioClip both skip it.
static SoundClip* FindClip(const std::string& package, std::string_view path) {
  return ResourceMgr::Instance().LoadFromAssetBundle<SoundClip>(package, path);
}
// Read from the saved data at every call, so a changed option counts from the next sound on
// without being passed along.
static float MusicOption() {
  return FSaveData::Instance().GetBGVolume();
}
static float EffectOption() {
  return FSaveData::Instance().GetSEVolume();
}
static float VoiceOption() {
  return FSaveData::Instance().GetVoiceVolume();
}

// KeepAcrossScenes also sets keepOnDestroy, after which OnDestroyed no longer clears the
// singleton's instance; quitting still does.
void SoundManager::OnCreated() {
  KeepAcrossScenes();
  Init();
}

void SoundManager::Init() {
  LoadTable();
  for (std::size_t i = 0; i < sources_.size(); ++i) {
    // A source that is there already is left as it is, so a second run attaches no duplicates.
    if (sources_[i]) continue;
    auto* source = object().Attach<SoundSource>();
    source->playOnLive = false;
    source->volume = kChannels[i].volume;
    source->loops = kChannels[i].loops;
    sources_[i] = source;
  }
  // Comes after the loop, because SetMixer gives groups only to sources that exist.
  SetMixer();
  // Replaces the 0.4 from kChannels on the Primary and DirectorBGM sources with the music option.
  SetDefaultVolumes();
}

void SoundManager::LoadTable() {
  // An early return leaves table_ as it was. While that is null, every id finds no row, so
  // LoadTable has to be called again once the package is there.
  if (!AssetBundleMgr::Instance().IsLoadedAssetBundle("system")) return;  // the title loads it
  std::string error;
  auto* data = ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>("system", "System/Table/Sound.asset");
  // The leading :: is needed because the class has a method named SoundTable, which hides the type
  // of that name.
  const ::SoundTable* loaded = data ? ::SoundTable::Load(data->content, data->name, error) : nullptr;
  if (!error.empty()) LogError(error);
  // A failed load keeps the table that was in use before.
  if (loaded) table_ = loaded;
}

void SoundManager::GetMixer() {
  // kDirectorBGM is 6, so this looks at groups 0 to 5, Player to FX. Once these are found the
  // mixer isn't loaded again, even if a director group is still empty.
  if (std::all_of(groups_.begin(), groups_.begin() + kDirectorBGM, [](const auto& group) { return bool(group); }))
    return;
  auto* mixer = ResourceMgr::Instance().LoadFromAssetBundle<SoundMixer>("sound", "Sound/Mixer/Master.mixer");
  // Without a mixer the loop ends at once and the groups keep their values.
  for (std::size_t i = 0; mixer && i < groups_.size(); ++i) {
    std::vector<SoundGroup*> found = mixer->Groups(kGroupNames[i]);
    // The first match counts; a name that the mixer doesn't have leaves its group null.
    groups_[i] = found.empty() ? nullptr : found[0];
  }
}

// Can be called again at any time: groups found since the last call are then passed on to the
// sources.
void SoundManager::SetMixer() {
  GetMixer();
  for (std::size_t i = 0; i < sources_.size(); ++i) {
    Group group = kChannels[i].group;
    // The test for kNoGroup must stand before groups_[group], as it would index with -1 otherwise.
    // A source whose group wasn't found keeps the one it has.
    if (sources_[i] && group != kNoGroup && groups_[group]) sources_[i]->group = groups_[group];
  }
}

void SoundManager::SetDefaultVolumes() {
  SetBgmVolme(MusicOption());
  SetFxVolume(EffectOption());
  SetVoiceVolume(VoiceOption());
}
void SoundManager::SetBgmVolme(float volume) {
  GetAudioSource(eSoundType::Primary)->volume = volume;
  GetAudioSource(eSoundType::DirectorBGM)->volume = volume;
}
void SoundManager::SetFxVolume(float volume) {
  // Kept for sounds on the FX source and for named loops. A loop that is already sounding gets the
  // new value only at its next PlayFxLoopSnd.
  effectVolume_ = volume;
  GetAudioSource(eSoundType::DirectorFX)->volume = volume;
}
void SoundManager::SetVoiceVolume(float volume) {
  GetAudioSource(eSoundType::Voice)->volume = volume;
}

// Guards every index into kChannels and sources_ against values outside the enum, such as a number
// cast to it.
static bool Exists(SoundManager::eSoundType soundType) {
  return +soundType >= 0 && +soundType < static_cast<int>(std::size(kChannels));
}

float SoundManager::GetVolume(eSoundType soundType, float sourceVol) const {
  // A kind outside the table counts as None and gets sourceVol back unchanged, without a read past
  // the array.
  switch (Exists(soundType) ? kChannels[+soundType].option : Option::None) {
    case Option::Music:
      return MusicOption() * sourceVol;
    case Option::Effects:
      return EffectOption() * sourceVol;
    case Option::LastEffects:
      return effectVolume_ * sourceVol;
    case Option::Voices:
      return VoiceOption() * sourceVol;
    case Option::None:
      break;
  }
  return sourceVol;
}

// Null for a kind outside the table, and for the others as long as Init hasn't attached their
// sources.
SoundSource* SoundManager::GetAudioSource(eSoundType soundType) const {
  return Exists(soundType) ? sources_[+soundType].get() : nullptr;
}
SoundGroup* SoundManager::GetAudioMixer(eSoundType soundType) const {
  const SoundSource* source = GetAudioSource(soundType);
  return source ? source->group.get() : nullptr;
}
void SoundManager::SetMonsterSndMixerdB(float changedB) {
  // The mixer is reached through the Enemy group, so without that group the call does nothing.
  SoundMixer* mixer = groups_[kEnemy] ? groups_[kEnemy]->mixer() : nullptr;
  if (mixer) mixer->SetParameter("EnemyVol", changedB);
}

// Null means no sound, and the callers pass it on as silence. Without a table nothing is logged,
// as ids can't be checked yet.
const ::SoundTable::Sound::Param* SoundManager::FindRow(int tableID) const {
  const auto* row = table_ ? table_->FindSound(tableID) : nullptr;
  // Ids of 0 or less can stand for no sound: they aren't reported when the table lacks them.
  if (table_ && !row && tableID > 0) LogErrorOnce("there is no sound " + std::to_string(tableID));
  return row;
}

SoundManager::sSoundInfo SoundManager::FromRow(const ::SoundTable::Sound::Param* row, float volume,
                                               const std::string& name) const {
  // The empty info has a null clip and volume 0, so it can go on to PlayOnce, which ignores it.
  if (!row) return {};
  // A row volume of 0.8 and a caller's volume of 0.5 give 0.4; the player's option isn't in it
  // yet. Without a name the id serves as one, so row 12 is called "12".
  return {row->ID, name.empty() ? std::to_string(row->ID) : name, static_cast<eType>(row->Type), row->Volume * volume,
          FindClip("sound", "Sound/" + row->Path)};
}

void SoundManager::AddAudioClip(const std::string& name, std::string_view path, float volume) {
  if (GetSnd(name)) return;
  const ResourceMgr& resources = ResourceMgr::Instance();
  // The voice package is tried only if the sound package lacks the path. If neither has it, the
  // request goes to the sound package.
  const bool spoken = !resources.Has("sound", path) && resources.Has("voicechar01", path);
  AddAudioClip({0, name, eType::FxSnd, volume, FindClip(spoken ? "voicechar01" : "sound", path)});
}
void SoundManager::AddAudioClip(const std::string& name, int tableId, float volume) {
  AddAudioClip(name, FindRow(tableId), volume);
}
void SoundManager::AddAudioClip(const std::string& name, const ::SoundTable::Sound::Param* row, float volume) {
  // The name is checked before FromRow, which spares loading a clip that wouldn't be kept.
  if (row && !GetSnd(name)) AddAudioClip(FromRow(row, volume, name));
}
// Unlike the other overloads this one doesn't ask whether the name is taken, so one name can
// collect several clips, which GetSnd tells apart by idx.
void SoundManager::AddAudioClip(const sSoundInfo& soundInfo) {
  // Leaving before clips_[...] matters: that access creates an entry, and an empty list would
  // break the front() calls in PlaySnd and PlayBgm.
  if (!soundInfo.clip) return;
  std::vector<sSoundInfo>& list = clips_[soundInfo.name];
  // Dropping dead entries first moves the new clip to the front if no live one is left.
  std::erase_if(list, [](const sSoundInfo& info) { return !info.clip; });  // their package was closed
  list.push_back(soundInfo);
}

SoundClip* SoundManager::GetSnd(const std::string& name, int idx) const {
  auto found = clips_.find(name);
  // A negative idx turns into a huge unsigned number and fails the range check below, so it gives
  // null as any index past the end does.
  auto index = static_cast<std::size_t>(idx);
  return found == clips_.end() || index >= found->second.size() ? nullptr : found->second[index].clip.get();
}
SoundClip* SoundManager::GetAudioClip(int tableId) const {
  return FromRow(FindRow(tableId), 1).clip.get();
}

// The place where missing sources and clips turn into silence, so callers needn't check either.
void SoundManager::PlayOnce(SoundSource* source, SoundClip* clip, float volume) {
  if (source && clip) source->Layer(clip, volume);
}

SoundManager::SoundInfo SoundManager::PlaySnd(eSoundType soundType, int tableID, float volume) {
  const auto* row = FindRow(tableID);
  // Nullopt means an unknown id or kind. A known row whose clip is missing still gives an info,
  // with a null clip.
  if (!row || !Exists(soundType)) return std::nullopt;
  sSoundInfo info = FromRow(row, volume);
  // info.volume holds the row's volume times the caller's; the overload for clips applies the
  // option. On Player, a row of 0.5, a volume of 1 and an option of 0.6 end as 0.3.
  PlaySnd(soundType, info.clip.get(), info.volume);
  return info;
}
void SoundManager::PlaySnd(eSoundType soundType, SoundClip* clip, float volume) {
  PlayOnce(GetAudioSource(soundType), clip, GetVolume(soundType, volume));
}
void SoundManager::PlaySnd(eSoundType soundType, const std::string& name) {
  PlaySnd(soundType, name, EffectOption());
}
void SoundManager::PlaySnd(eSoundType soundType, const std::string& name, float volume) {
  auto found = clips_.find(name);
  if (found == clips_.end()) return;
  // front() is valid because AddAudioClip never leaves an empty list behind; the clip in it may be
  // null by now, which PlayOnce ignores.
  sSoundInfo& info = found->second.front();
  info.volume = EffectOption();
  PlaySnd(soundType, info.clip.get(), volume);
}

SoundManager::SoundInfo SoundManager::PlayDelayedSnd(eSoundType soundType, float delay, int tableID, float volume) {
  const auto* row = FindRow(tableID);
  if (!row || !Exists(soundType)) return std::nullopt;
  sSoundInfo info = FromRow(row, volume);
  PlayDelayedSnd(soundType, delay, info.clip.get(), info.volume);
  return info;
}
void SoundManager::PlayDelayedSnd(eSoundType soundType, float delay, SoundClip* clip, float volume) {
  // The volume is worked out now, so a change of the options during the delay doesn't affect this
  // sound.
  if (clip) Run(PlayLater(soundType, delay, clip, GetVolume(soundType, volume)));
}
// The clip comes as a Ref and by value, since the routine goes on after its caller has returned.
// If the clip is gone when the wait ends, PlayOnce gets null and stays silent.
Routine SoundManager::PlayLater(eSoundType soundType, float delay, Ref<SoundClip> clip, float volume) {
  co_yield Seconds(delay);
  PlayOnce(GetAudioSource(soundType), clip.get(), volume);
}

void SoundManager::PlayUISnd(int tableID, SceneObject*) {
  // The UI channel follows no option in kChannels, so the effects option is multiplied in here.
  sSoundInfo info = FromRow(FindRow(tableID), EffectOption());
  PlayOnce(GetAudioSource(eSoundType::UI), info.clip.get(), info.volume);
}
void SoundManager::PlayFxSnd(SoundClip* clip) {
  PlayOnce(GetAudioSource(eSoundType::FX), clip, 1);
}

SoundSource* SoundManager::GetFxLoopSndSrc(const std::string& name) const {
  auto found = loops_.find(name);
  return found == loops_.end() ? nullptr : found->second.get();
}

// Takes one of the three places for good: nothing here removes a source from loops_, so a paused
// loop still counts. Null when all places are taken.
SoundSource* SoundManager::MakeLoop(const std::string& name, SoundClip* clip) {
  if (loops_.size() >= m_fxLoopSndSrcMaxCnt) return nullptr;
  auto* source = object().Attach<SoundSource>();
  source->playOnLive = false;
  source->loops = true;
  source->group = groups_[kPlayer];
  source->clip = clip;
  loops_[name] = source;
  return source;
}

void SoundManager::PlayFxLoopSnd(const std::string& name, float volume, bool pause) {
  SoundSource* source = GetFxLoopSndSrc(name);
  // Pausing needs no clip and makes no source; a name that never played is ignored.
  if (pause) {
    if (source) source->Pause();
    return;
  }
  // The clip must have been registered under this name through AddAudioClip, or nothing starts.
  SoundClip* clip = GetSnd(name);
  if (clip && !source) source = MakeLoop(name, clip);
  if (!clip || !source) return;
  if (!source->clip) source->clip = clip;  // the old one went with its package
  source->volume = effectVolume_ * volume;
  // A loop that is sounding only gets its new volume, so repeated calls don't start it over.
  if (!source->Sounding()) source->Play();
}
void SoundManager::PlayFxLoopSnd(const std::string& name, SoundClip* clip, float volume) {
  if (loops_.size() >= m_fxLoopSndSrcMaxCnt) return;
  if (!GetFxLoopSndSrc(name)) MakeLoop(name, clip);
  PlayFxLoopSnd(name, effectVolume_ * volume);
}
void SoundManager::PlayFxLoopSnd(SoundClip* clip, float volume) {
  if (clip) PlayFxLoopSnd(clip->name, clip, volume);
}

// Stops first, so that even the clip that is playing now begins anew. The volume is final: callers
// have already applied the option.
static void PlayFromStart(SoundSource* source, SoundClip* clip, float volume, bool isLoop) {
  source->Stop();
  source->clip = clip;
  source->volume = volume;
  source->loops = isLoop;
  source->Play();
}

// Leaves musicId_ alone, so BGMID still tells the last music started by its id.
void SoundManager::PlayBgm(SoundClip* clip, float volume, bool isLoop) {
  if (clip) PlayFromStart(GetAudioSource(eSoundType::Primary), clip, GetVolume(eSoundType::Primary, volume), isLoop);
}
void SoundManager::PlayBgm(int tableID, float volume, bool isLoop) {
  const auto* row = FindRow(tableID);
  if (!row) return;
  // FromRow serves only to find the clip here; the row's own volume doesn't count, just the
  // caller's and the music option.
  PlayFromStart(GetAudioSource(eSoundType::Primary), FromRow(row, 1).clip.get(), MusicOption() * volume, isLoop);
  musicId_ = tableID;
}
void SoundManager::PlayBgm(int tableID, const std::string& name, bool isLoop) {
  const auto* row = FindRow(tableID);
  if (!row) return;
  AddAudioClip(name, row, row->Volume);
  // If the name already had a live clip, that one plays, whatever row the id points to.
  auto cached = clips_.find(name);
  // Without a cached clip the empty info still goes to PlayFromStart, so the music of before stops
  // in any case.
  sSoundInfo info = cached == clips_.end() ? sSoundInfo() : cached->second.front();
  GetAudioSource(eSoundType::Primary)->SwitchOn(true);
  PlayFromStart(GetAudioSource(eSoundType::Primary), info.clip.get(), MusicOption() * info.volume, isLoop);
  musicId_ = tableID;
}
void SoundManager::StopBgm() {
  // The same value that musicId_ starts with, so BGMID reports none again. PauseBgm keeps the id
  // instead.
  musicId_ = -10;
  GetAudioSource(eSoundType::Primary)->Stop();
}
void SoundManager::PauseBgm() {
  GetAudioSource(eSoundType::Primary)->Pause();
}
void SoundManager::ResumeBgm() {
  GetAudioSource(eSoundType::Primary)->Resume();
}
SoundClip* SoundManager::GetBgm() const {
  return GetAudioSource(eSoundType::Primary)->clip.get();
}
void SoundManager::PlayAmbienceSnd(SoundClip* clip, float volume, bool isLoop) {
  // GetVolume scales ambience by the music option, not by the one for effects.
  if (clip) PlayFromStart(GetAudioSource(eSoundType::Ambience), clip, GetVolume(eSoundType::Ambience, volume), isLoop);
}
void SoundManager::StopAmbienceSnd() {
  GetAudioSource(eSoundType::Ambience)->Stop();
}

void SoundManager::PlayVoice(SoundClip* clip, float volume) {
  PlaySnd(eSoundType::Voice, clip, volume);
}
void SoundManager::PlayVoice(int tableID, float volume) {
  PlaySnd(eSoundType::Voice, tableID, volume);
}

// Story and Monster share one source, so a new line of either can cut off the other. None gives
// null, which the callers take as nothing to play on.
SoundSource* SoundManager::SourceOf(eVoiceType voiceType) const {
  switch (voiceType) {
    case eVoiceType::Character:
      return GetAudioSource(eSoundType::Voice);
    case eVoiceType::Supporter:
      return GetAudioSource(eSoundType::SupporterVoice);
    case eVoiceType::Story:
    case eVoiceType::Monster:
      return GetAudioSource(eSoundType::Story);
    case eVoiceType::Passive:
      return GetAudioSource(eSoundType::PassiveVoice);
    case eVoiceType::None:
      break;
  }
  return nullptr;
}

// Voices come in packages of their own: without one, nobody speaks.
SoundManager::sSoundInfo SoundManager::GetVoice(const std::string& bundle, std::string_view path) {
  // The package is checked first, so a package that isn't loaded is never asked for a clip.
  SoundClip* clip = AssetBundleMgr::Instance().IsLoadedAssetBundle(bundle) ? FindClip(bundle, path) : nullptr;
  // Voices have no row in the table, so the id is 0 and the path serves as the name.
  return {0, std::string(path), eType::FxSnd, VoiceOption(), clip};
}

SoundManager::sSoundInfo SoundManager::PlayVoice(eVoiceType voiceType, const std::string& bundle, std::string_view path,
                                                 bool playOneShot) {
  sSoundInfo info = GetVoice(bundle, path);
  SoundSource* source = SourceOf(voiceType);
  // The info goes back even when there is no source to play it.
  if (!source) return info;
  // If the same clip is still sounding it isn't stopped or started again; it just gets the volume
  // set below.
  if (!playOneShot && source->clip != info.clip) source->Stop();  // a new line interrupts the old one
  source->clip = info.clip;
  source->volume = GetVolume(eSoundType::Voice, info.volume);
  if (playOneShot)
    PlayOnce(source, info.clip.get(), source->volume);
  else if (!source->Sounding())
    source->Play();
  return info;
}

// Never interrupts, unlike the overload with playOneShot. The last argument must be a true float
// or bool: an int or a double converts to both equally well, and the call doesn't compile.
SoundManager::sSoundInfo SoundManager::PlayVoice(eVoiceType voiceType, const std::string& bundle, std::string_view path,
                                                 float volume) {
  sSoundInfo info = GetVoice(bundle, path);
  SoundSource* source = SourceOf(voiceType);
  // While the source sounds the new line is dropped. The returned info looks the same either way,
  // so it doesn't tell whether the line was played.
  if (!source || source->Sounding()) return info;
  source->clip = info.clip;
  source->volume = VoiceOption() * volume;
  source->Play();
  return info;
}

void SoundManager::StopVoice() {
  // Stopping Story silences monsters as well, as they share its source. PassiveVoice isn't in the
  // list and plays on.
  for (eSoundType spoken : {eSoundType::Voice, eSoundType::SupporterVoice, eSoundType::Story})
    GetAudioSource(spoken)->Stop();
}

// The clips' data goes with them, unless a source still holds them.
void SoundManager::Release() {
  // Only the named clips go. loops_ keeps its sources, so the limit of three isn't reset.
  clips_.clear();
  DropUnusedAssets();
}
