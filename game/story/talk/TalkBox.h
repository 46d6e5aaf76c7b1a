#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/audio/SoundSource.h"
#include "game/ui/framework/FLabelTextShow.h"
#include "game/ui/framework/Screen.h"

// A portrait in a talk box, or in its place a badge with the name of who is only heard.
class UIStoryCommunicationTalkFrameUnit : public FUnit {
  CLASS(UIStoryCommunicationTalkFrameUnit, FUnit)
 public:
  Part<TextureView> kCharTex;
  Part<SceneObject> kVoiceOnlyObj;
  Part<FLabelTextShow> kVoiceOnlyNameLb;

  void Init();
  void ShowPortrait(Texture* texture);
  void ShowName(const std::string& name);
};
DESCRIBE(UIStoryCommunicationTalkFrameUnit, kCharTex, kVoiceOnlyObj, kVoiceOnlyNameLb)

// One side of a talk box: who speaks there, the voices, and bars that dance with them.
class UIStoryCommunicationTalkUnit : public FUnit {
  CLASS(UIStoryCommunicationTalkUnit, FUnit)
 public:
  NESTED_ENUM(CommunicationType, std::int32_t, Player, NPC, NONE)
  using Textures = std::vector<Ref<Texture>>;

  CommunicationType kType = CommunicationType::NONE;
  Part<UIStoryCommunicationTalkFrameUnit> kSoloTalk;
  std::vector<Part<UIStoryCommunicationTalkFrameUnit>> kMultiTalks;
  Part<SceneObject> kVolumes;                    // above the bars
  std::vector<Part<SoundSource>> kVoicePlayers;  // one for each speaker
  float maxHeight = 180;                         // of a bar

  void Init();
  void PlayVoice(const std::string& voiceBundleName, const std::string& voiceFileName);
  void PlayVoice(const std::string& voiceBundleName, const std::vector<std::string>& voiceFileNames);
  void StopVoice();
  void SoloSetTalk(Texture* tex, const std::string& name, const std::string& voiceBundleName,
                   const std::string& voiceFileName, bool playVoice);
  void MultiSetTalk(const Textures& texs, const std::string& name, const std::string& voiceBundleName,
                    const std::vector<std::string>& voiceFileNames, bool playVoice);
  float AudioSpectrumData();  // how loud the first voice is; redraws the bars

  void OnFrame() override;

 private:
  std::vector<Ref<AtlasSprite>> m_VolumeList;  // the bars
};
DESCRIBE(UIStoryCommunicationTalkUnit, kType, kSoloTalk, kMultiTalks, kVolumes, kVoicePlayers, maxHeight)

// A line with those who speak it, on the player's side or on the other one. The main box types its text and has voices;
// the boxes of the log have neither.
class UIStoryCommunicationUnit : public FUnit {
  CLASS(UIStoryCommunicationUnit, FUnit)
 public:
  NESTED_ENUM(CommunicationUnitType, std::int32_t, TALK, LOG, NONE)
  using Textures = UIStoryCommunicationTalkUnit::Textures;

  CommunicationUnitType kType = CommunicationUnitType::LOG;
  Part<SceneObject> kRoot;
  Part<UIStoryCommunicationTalkUnit> kPlayerTalk, kNPCTalk;
  Part<FLabelTextShow> kTextLabel;

  bool IsInit() const { return bisInit; }
  void Init();
  void Off();
  void SetText(const std::string& text, bool b);
  void SetText(const std::string& name, const std::string& talkText, const std::string& voiceBundleName,
               const std::string& voiceFileName, bool mainPlayer, bool playVoice);
  void SetText(Texture* charTex, const std::string& talkText, const std::string& voiceBundleName,
               const std::string& voiceFileName, bool mainPlayer, bool playVoice);
  void SetText(const Textures& charTexs, const std::string& talkText, const std::string& voiceBundleName,
               const std::vector<std::string>& voiceFileNames, bool mainPlayer, bool playVoice);
  void TalkSetting(const std::string& talkText, bool mainPlayer);
  void OnClick_Slot() {}

 private:
  UIStoryCommunicationTalkUnit& Side(bool mainPlayer) const { return mainPlayer ? *kPlayerTalk : *kNPCTalk; }
  bool bisInit = false;
};
DESCRIBE(UIStoryCommunicationUnit, kType, kRoot, kPlayerTalk, kNPCTalk, kTextLabel)
OPERATIONS(UIStoryCommunicationUnit, OnClick_Slot)
