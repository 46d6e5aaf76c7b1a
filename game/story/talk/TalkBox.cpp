/*
 * Shows one spoken line of a conversation: its text, the portraits or the name of who speaks, and
 * the voices with a moving volume display. The box clears both sides in TalkSetting and then hands
 * the line to the side that speaks. That side fills its solo frame or its multiple frames and
 * starts its voice players. While a voice clip is set, OnFrame redraws the volume bars from the
 * sound of the first player.
 */
#include "game/story/talk/TalkBox.h"

#include <algorithm>

#include "engine/audio/SoundClip.h"
#include "engine/base/Text.h"
#include "game/app/SoundManager.h"
#include "game/data/FSaveData.h"

REGISTER_CLASS(UIStoryCommunicationTalkFrameUnit)
REGISTER_CLASS(UIStoryCommunicationTalkUnit)
REGISTER_CLASS(UIStoryCommunicationUnit)

// ---- One portrait

void UIStoryCommunicationTalkFrameUnit::Init() {
  // Portrait and voice-only name exclude each other; each Show method below switches one on and
  // the other off.
  kCharTex.Show(false);
  kVoiceOnlyObj->SwitchOn(false);
  SetActive(false);
}
void UIStoryCommunicationTalkFrameUnit::ShowPortrait(Texture* texture) {
  SetActive(true);
  kVoiceOnlyObj->SwitchOn(false);
  kCharTex.Show(true);
  kCharTex->texture = texture;
}
void UIStoryCommunicationTalkFrameUnit::ShowName(const std::string& name) {
  SetActive(true);
  kCharTex.Show(false);
  kVoiceOnlyObj->SwitchOn(true);
  kVoiceOnlyNameLb->SetText(name, false, false);
}

// ---- One side

void UIStoryCommunicationTalkUnit::Init() {
  kSoloTalk->Init();
  for (const auto& frame : kMultiTalks) frame->Init();
  kVolumes->SwitchOn(false);
  // Init runs again for each new line, so the list is emptied first; otherwise the bars would be
  // added once more every time.
  m_VolumeList.clear();
  for (AtlasSprite* bar : kVolumes->BelowAll<AtlasSprite>(true)) m_VolumeList.emplace_back(bar);
  for (const auto& player : kVoicePlayers) player->playOnLive = false;
}

static void Play(SoundSource& player, const std::string& voiceBundleName, const std::string& voiceFileName) {
  SoundManager& sounds = SoundManager::Instance();
  // The package name is in lower case, but the path keeps the case as given: "Abc" and "x" ask
  // package "abc" for "Abc/x".
  player.clip = sounds.GetVoice(LowerCase(voiceBundleName), voiceBundleName + "/" + voiceFileName).clip;
  player.volume = sounds.GetVolume(SoundManager::eSoundType::Voice, FSaveData::Instance().GetVoiceVolume());
  player.Play();
}

void UIStoryCommunicationTalkUnit::PlayVoice(const std::string& voiceBundleName, const std::string& voiceFileName) {
  // Takes the spaces out of a single name and goes the same way as a list of one.
  PlayVoice(voiceBundleName, std::vector{Replaced(voiceFileName, " ", "")});
}
void UIStoryCommunicationTalkUnit::PlayVoice(const std::string& voiceBundleName,
                                             const std::vector<std::string>& voiceFileNames) {
  kVolumes->SwitchOn(true);
  // Names and players are paired by position; names beyond the last player are dropped, and an
  // empty name leaves its player as it is.
  for (std::size_t i = 0; i < std::min(voiceFileNames.size(), kVoicePlayers.size()); ++i)
    if (!voiceFileNames[i].empty()) Play(*kVoicePlayers[i], voiceBundleName, voiceFileNames[i]);
}
void UIStoryCommunicationTalkUnit::StopVoice() {
  for (const auto& player : kVoicePlayers) player->Stop();
}

void UIStoryCommunicationTalkUnit::SoloSetTalk(Texture* tex, const std::string& name,
                                               const std::string& voiceBundleName, const std::string& voiceFileName,
                                               bool playVoice) {
  // Frames of an earlier line with several speakers would otherwise stay beside the single one.
  for (const auto& frame : kMultiTalks) frame->SetActive(false);
  if (tex)
    kSoloTalk->ShowPortrait(tex);
  else
    kSoloTalk->ShowName(name);
  if (playVoice) PlayVoice(voiceBundleName, voiceFileName);
}
void UIStoryCommunicationTalkUnit::MultiSetTalk(const Textures& texs, const std::string&,
                                                const std::string& voiceBundleName,
                                                const std::vector<std::string>& voiceFileNames, bool playVoice) {
  // Pictures beyond the last frame are dropped. Frames beyond the last picture aren't hidden here:
  // that relies on TalkSetting having cleared the side before.
  kSoloTalk->Init();
  for (std::size_t i = 0; i < std::min(texs.size(), kMultiTalks.size()); ++i)
    kMultiTalks[i]->ShowPortrait(texs[i].get());
  if (playVoice) PlayVoice(voiceBundleName, voiceFileNames);
}

void UIStoryCommunicationTalkUnit::OnFrame() {
  // Only the first player is measured, so with several voices the bars follow the first.
  if (!kVoicePlayers.empty() && kVoicePlayers[0]->clip) AudioSpectrumData();
}

// The bars of the other side mirror those of the player's: low notes are always in the middle.
float UIStoryCommunicationTalkUnit::AudioSpectrumData() {
  constexpr int kBarWidth = 4, kLeastHeight = 4;
  if (m_VolumeList.empty() || kVoicePlayers.empty()) return 0;
  SoundSource::Bins samples{};
  kVoicePlayers[0]->Spectrum(samples);
  // One bar fewer than there are samples, because the mirrored side reads samples[bars]. With 3
  // bars the player's side reads 0, 1, 2 and the other 3, 2, 1.
  const std::size_t bars = std::min(m_VolumeList.size(), samples.size() - 1);
  for (std::size_t i = 0; i < bars && kType != CommunicationType::NONE; ++i) {
    const float heard = samples[kType == CommunicationType::Player ? i : bars - i];
    // The least height is added on top, so a silent bar is still 4 high.
    if (m_VolumeList[i]) m_VolumeList[i]->SetSize(kBarWidth, static_cast<int>(heard * maxHeight) + kLeastHeight);
  }
  // The loudest sample, not a mean; without bars or players the result is 0.
  return *std::max_element(samples.begin(), samples.end());
}

// ---- The box

void UIStoryCommunicationUnit::Init() {
  // Only the first call does anything, which is why Off and TalkSetting call Init on the sides
  // directly. A LOG box stays hidden until it gets a text.
  if (std::exchange(bisInit, true)) return;
  kTextLabel->SetText("", false);
  kPlayerTalk->Init();
  kNPCTalk->Init();
  if (kType == CommunicationUnitType::LOG) kRoot->SwitchOn(false);
}

void UIStoryCommunicationUnit::Off() {
  kTextLabel->SetText("", false);
  // Init of a side doesn't stop its players, so the voices have to be stopped separately.
  for (const auto* side : {&kPlayerTalk, &kNPCTalk}) {
    (*side)->StopVoice();
    (*side)->Init();
  }
  kRoot->SwitchOn(false);  // until the next text: an empty box says nothing
}

void UIStoryCommunicationUnit::SetText(const std::string& text, bool b) {
  // Changes the text alone; portraits and voices stay as they were.
  kRoot->SwitchOn(true);
  kTextLabel->SetText(text, b);
}
void UIStoryCommunicationUnit::SetText(const std::string& name, const std::string& talkText,
                                       const std::string& voiceBundleName, const std::string& voiceFileName,
                                       bool mainPlayer, bool playVoice) {
  TalkSetting(talkText, mainPlayer);
  // Without a picture the side shows the name in its voice-only frame.
  Side(mainPlayer).SoloSetTalk(nullptr, name, voiceBundleName, voiceFileName, playVoice);
}
void UIStoryCommunicationUnit::SetText(Texture* charTex, const std::string& talkText,
                                       const std::string& voiceBundleName, const std::string& voiceFileName,
                                       bool mainPlayer, bool playVoice) {
  TalkSetting(talkText, mainPlayer);
  Side(mainPlayer).SoloSetTalk(charTex, "", voiceBundleName, voiceFileName, playVoice);
}
void UIStoryCommunicationUnit::SetText(const Textures& charTexs, const std::string& talkText,
                                       const std::string& voiceBundleName,
                                       const std::vector<std::string>& voiceFileNames, bool mainPlayer,
                                       bool playVoice) {
  TalkSetting(talkText, mainPlayer);
  Side(mainPlayer).MultiSetTalk(charTexs, "", voiceBundleName, voiceFileNames, playVoice);
}

void UIStoryCommunicationUnit::TalkSetting(const std::string& talkText, bool mainPlayer) {
  constexpr float kPlayersText = -200, kOthersText = -274;
  kRoot->SwitchOn(true);
  // Both sides are cleared, not just the speaking one, so that the previous speaker disappears
  // when the side changes.
  kPlayerTalk->Init();
  kNPCTalk->Init();
  // A box of kind NONE gets no text, but the caller still sets up the speaking side.
  if (kType == CommunicationUnitType::NONE) return;
  kTextLabel->SetText(talkText, kType == CommunicationUnitType::TALK);
  // In the log the text shifts with the side: x is -200 for the player and -274 for others.
  if (kType == CommunicationUnitType::LOG)
    kTextLabel->object().SetLocalPosition({mainPlayer ? kPlayersText : kOthersText, 0, 0});
}
