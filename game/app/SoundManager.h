#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"
#include "game/data/SoundTable.h"

class SoundClip;
class SoundGroup;
class SoundSource;

// Plays every sound of the game, each kind on a source of its own, as loud as the player's options say.
class SoundManager : public FMonoSingleton<SoundManager> {
  CLASS(SoundManager, FMonoSingleton<SoundManager>)
 public:
  NESTED_ENUM(eSoundType, std::int32_t, Primary, Ambience, FX, Voice, Story, SupporterVoice, Monster, Player,
              PassiveVoice, UI, DirectorBGM, DirectorFX)
  NESTED_ENUM(eType, std::int32_t, BGM = 1, FxSnd, UI, Off)
  NESTED_ENUM(eVoiceType, std::int32_t, None, Character, Supporter, Story, Monster, Passive)

  static constexpr float DEFAULT_BGM_VOLUME = 0.4f;
  static constexpr float DEFAULT_FXSND_VOLUME = 1;
  static constexpr float DEFAULT_UISND_VOLUME = 1;
  static constexpr int MAX_LOAD_FX_SND_COUNT = 1;
  static constexpr int m_fxLoopSndSrcMaxCnt = 3;

  // A sound that was found and may have been played.
  struct sSoundInfo {
    int tableId = 0;
    std::string name;
    eType type = eType::FxSnd;
    float volume = 0;
    Ref<SoundClip> clip;
  };
  using SoundInfo = std::optional<sSoundInfo>;

  // Set-up and options
  void LoadTable();
  const ::SoundTable* SoundTable() const { return table_; }  // none until it is loaded
  void GetMixer();
  void SetMixer();  // leads each source into its group
  void SetDefaultVolumes();
  void SetBgmVolme(float volume);
  void SetFxVolume(float volume);
  void SetVoiceVolume(float volume);
  float GetVolume(eSoundType soundType, float sourceVol) const;
  SoundSource* GetAudioSource(eSoundType soundType) const;
  SoundSource* FxSndSrc() const { return GetAudioSource(eSoundType::FX); }
  SoundSource* DirectorBGMSrc() const { return GetAudioSource(eSoundType::DirectorBGM); }
  SoundSource* DirectorFXSrc() const { return GetAudioSource(eSoundType::DirectorFX); }
  SoundGroup* GetAudioMixer(eSoundType soundType) const;
  void SetMonsterSndMixerdB(float changedB);

  // Clips kept until the scene changes, by names that the callers choose. The first of a name stays.
  void AddAudioClip(const std::string& name, std::string_view path, float volume);
  void AddAudioClip(const std::string& name, int tableId, float volume);
  void AddAudioClip(const std::string& name, const ::SoundTable::Sound::Param* row, float volume);
  void AddAudioClip(const sSoundInfo& soundInfo);
  SoundClip* GetSnd(const std::string& name, int idx = 0) const;
  SoundClip* GetAudioClip(int tableId) const;

  // Once, over what the source plays already. What is missing is silent.
  SoundInfo PlaySnd(eSoundType soundType, int tableID, float volume = 1);
  void PlaySnd(eSoundType soundType, SoundClip* clip, float volume = 1);
  void PlaySnd(eSoundType soundType, const std::string& name);
  void PlaySnd(eSoundType soundType, const std::string& name, float volume);
  SoundInfo PlayDelayedSnd(eSoundType soundType, float delay, int tableID, float volume = 1);
  void PlayDelayedSnd(eSoundType soundType, float delay, SoundClip* clip, float volume = 1);
  void PlayUISnd(int tableID, SceneObject* go = nullptr);
  void PlayFxSnd(SoundClip* clip);

  // Named sounds that go on until they are paused; there are three at most in a run.
  void PlayFxLoopSnd(const std::string& name, float volume, bool pause = false);
  void PlayFxLoopSnd(const std::string& name, SoundClip* clip, float volume);
  void PlayFxLoopSnd(SoundClip* clip, float volume);
  SoundSource* GetFxLoopSndSrc(const std::string& name) const;

  // Music and ambience
  void PlayBgm(SoundClip* clip, float volume, bool isLoop = true);
  void PlayBgm(int tableID, float volume, bool isLoop = true);
  void PlayBgm(int tableID, const std::string& name, bool isLoop = true);
  void StopBgm();
  void PauseBgm();
  void ResumeBgm();
  SoundClip* GetBgm() const;
  int BGMID() const { return musicId_; }  // of the music started by its id; -10 for none
  void PlayAmbienceSnd(SoundClip* clip, float volume, bool isLoop = true);
  void StopAmbienceSnd();

  // Voices
  void PlayVoice(SoundClip* clip, float volume = 1);
  void PlayVoice(int tableID, float volume = 1);
  sSoundInfo PlayVoice(eVoiceType voiceType, const std::string& bundle, std::string_view path, bool playOneShot);
  sSoundInfo PlayVoice(eVoiceType voiceType, const std::string& bundle, std::string_view path, float volume);
  sSoundInfo GetVoice(const std::string& bundle, std::string_view path);
  void StopVoice();

  void Release();  // the kept clips

  void OnCreated() override;

 private:
  void Init();
  sSoundInfo FromRow(const ::SoundTable::Sound::Param* row, float volume, const std::string& name = {}) const;
  const ::SoundTable::Sound::Param* FindRow(int tableID) const;
  SoundSource* SourceOf(eVoiceType voiceType) const;
  SoundSource* MakeLoop(const std::string& name, SoundClip* clip);
  static void PlayOnce(SoundSource* source, SoundClip* clip, float volume);
  Routine PlayLater(eSoundType soundType, float delay, Ref<SoundClip> clip, float volume);

  std::array<Ref<SoundSource>, 12> sources_;
  const ::SoundTable* table_ = nullptr;
  std::unordered_map<std::string, std::vector<sSoundInfo>> clips_;
  std::unordered_map<std::string, Ref<SoundSource>> loops_;
  std::array<Ref<SoundGroup>, 8> groups_;
  int musicId_ = -10;
  float effectVolume_ = 1;  // the option, as last set
};
