#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/object/SlotMap.h"
#include "game/app/SoundManager.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/framework/FAniPlay.h"
#include "game/ui/framework/FLabelTextShow.h"
#include "game/ui/framework/Screen.h"

class UIStoryBGUnit;
class UIStorySelectListSlot;
class UIStoryTalkLogSlot;

// Base of the screens that tell a story row by row: how they go on, their talk window, choices, log and glossary, and
// the sounds and effects that their commands have in common.
//
// A row waits as its "Next" says: not at all, for its time, or for the player; the automatic mode goes on by itself. A
// row that can't be told is logged, and the story goes on.
class StoryPlayer : public FComponent {
  CLASS(StoryPlayer, FComponent)
 protected:
  // What the players do in different measure.
  struct Manner {
    SoundManager::eSoundType music;
    float musicFade, effectFade;  // of the volume, a second
    float shake;                  // interface units
    float keys;                   // sounds of the keyboard, in letters apart
  };

 public:
  NESTED_ENUM(eNEXTTYPE, std::int32_t, NEXT, TIMENEXT, WAIT)

  // ---- Set by the template
  Part<FList> _selListInstance;  // of choices
  Part<FToggle> kAutoToggle;
  Part<SceneObject> kControls;  // the buttons of the upper edge, with it
  Part<SceneObject> kTalkNameRoot;
  Part<AtlasSprite> kTalkBGSprite;
  Part<FLabelTextShow> kCharNameLabel, kTalkTextLabel, kCenterTextLabel;
  Part<PushButton> kNextBtn, kLogCloseBtn;
  Part<FAniPlay> kTalkAniPlay;   // the talk window; clip 0 shows it, clip 1 hides it
  Part<SceneObject> kStoryword;  // the glossary's button
  Part<SceneObject> kStorySelectListObj;
  float TakeWaitTime = 1.5f;  // seconds before the automatic mode goes on behind an interruption

  StoryPlayer() : StoryPlayer(Manner{SoundManager::eSoundType::Primary, 0.3f, 0.2f, 1, 0.5f}) {}
  void OnCreated() override;
  void OnFrame() override;

  // ---- The run: StoryPlayer.cpp
  void Next();
  virtual void OnClick_NextBtn();
  void AutoNext();
  void ActiveNextBtn();
  static void SetText(const Part<FLabelTextShow>& label, const std::string& text, bool banim);
  static float GetAutoCharVoice();
  static float GetAutoNarration();
  Routine PlayKeyboard(float ftime);
  void PlayKeyboardSound(float ftime);
  void StopKeyboardSound();

  // ---- Choices, log, glossary and controls: StoryPlayer_Controls.cpp
  void OnClick_SelectSlot(const StorySelectItemValue& item);
  void OnClick_LogBtn();
  void OnClick_HideLog();
  void OnClick_StorywordBtn();
  void OnClick_HideUIBtn();
  void SetSpringScroll(int number);
  std::string GetStoryTream() const;
  void OnStorywordClose();
  bool OnAutoToggleSelect(int nSelect, SelectEvent type);
  void OnClose() override;

  // ---- Sounds and effects: StoryPlayer_Effects.cpp
  void SetAudioSources();
  void PlayBGM(SoundClip* ac, float volume, bool bFadeIn, float duration = 0);
  void StopBGM(float volume, bool bFadeOut, float duration = 0);
  Routine FadeINBGMAudio(float target, float duration);
  Routine FadeOutBGMAudio(float target, float duration);
  SoundSource* GetSEAudiosouce(SoundClip* ac);
  void PlaySE(SoundClip* ac, float volume, bool bFadeIn, bool bLoop);
  void StopSE(SoundClip* ac, float volume, bool bFadeOut);
  Routine FadeInSEAudio(Ref<SoundSource> ao, float target);
  Routine FadeOutSEAudio(Ref<SoundSource> ao, float target);
  SceneObject* AddEffect(const std::string& effName, const std::string& bundlePath);
  static Vec3 GetPosition(const std::string& pos);
  static Quat GetRotation(const std::string& rot);
  void EffListRemove();
  Routine ShakeObject(Ref<SceneObject> target, float duration, float amount);
  void ShakeAll(float duration);
  void SkakeTalkObject(SceneObject* target, float duration, float amount);
  void GameOffPopupHide();

  const std::vector<ScenarioParam>& LogRows() const { return _logScenarioList; }
  bool TalkShown() const { return kTalkAniPlay->kIndex == 0; }

 protected:
  explicit StoryPlayer(Manner manner) : m_manner(manner) {}

  // How a command ends: at once, after the row's time, or in its own way.
  enum class Ends : std::uint8_t { AtOnce, InTime, ByItself };
  virtual Ends Execute();  // the commands that all players know
  virtual FList& LogList();
  virtual UIStoryBGUnit& Background();
  virtual void OnShake(bool /*begins*/) {}
  virtual void LeaveLine();  // it was read, and the next row comes

  // What a CHAR_STATE row makes of a character.
  enum class Role : std::uint8_t { None, Talks, Listens, Stands };
  Role RoleOf(const std::string& name) const;

  void StartRun(int group);  // its rows, and nothing of an earlier story
  void WaitFor(Ends ends);
  void Report(const std::string& what) const;  // of a row that can't be told
  void HideTalk();
  void ShowSpeaker();         // name, frame and colour, the text and its glossary
  float ReadingTime() const;  // seconds until the text is written
  void RetimeCover(float seconds);
  void StopMusicFades();
  SoundClip* LoadSound(const std::string& path) const;
  void TakeOverMusic();
  void GiveBackMusic();

  Manner m_manner;
  int _scenarioGroupID = 0;
  int _storyTalkIndex = 0;  // of the present row
  ScenarioParam m_row;      // the present one, without the spaces that its author left in it
  eScenarioType m_currentType = eScenarioType::NONE;
  float m_delay = 0;  // seconds that its command takes
  bool _bAuto = false, _bRememberValue = false;
  bool _waitAuto = false;  // it goes on by itself soon: taps do nothing
  bool m_uiHideFlag = false;
  std::vector<ScenarioParam> _logScenarioList;
  SlotMap<std::string, Ref<SceneObject>> m_dicEffects;
  SlotMap<std::string, Ref<SoundClip>> m_dicSoundEffects;
  Ref<SoundClip> m_prevBGM;  // the game's own music
  Ref<SoundSource> m_bgmAudioSource;
  std::vector<Ref<SoundSource>> m_seAudioSources;
  RoutineHandle m_crBGMFadeIn, m_crBGMFadeOut;

 private:
  void PlayEffectSound();
  void FadeEffect(const SoundSource* source, Routine fade);
  void PlayEffect();
  Ends ColourBackground();
  void OfferChoices();
  void Interrupt();  // the automatic mode rests
  void GoOnBehindInterruption();
  int SelectCount() { return static_cast<int>(m_selectTalkItemList.size()); }
  void UpdateSelectSlot(int index, UIStorySelectListSlot& slot);
  int LogCount() { return static_cast<int>(_logScenarioList.size()); }
  void UpdateLogSlot(int index, UIStoryTalkLogSlot& slot);

  std::vector<std::string> m_keyboardNamelist;
  RoutineHandle m_keyboardPlayer;
  std::vector<int> m_curStoryWordIdx;
  int m_selectEndMoveIdx = 0;
  std::vector<StorySelectItemValue> m_selectTalkItemList;
  std::optional<StorySelectItemValue> m_slotSelectItem;  // the branch that is being told
};
DESCRIBE(StoryPlayer, _selListInstance, kAutoToggle, kControls, kTalkNameRoot, kTalkBGSprite, kCharNameLabel,
         kTalkTextLabel, kCenterTextLabel, kNextBtn, kLogCloseBtn, kTalkAniPlay, kStoryword, kStorySelectListObj,
         TakeWaitTime)
OPERATIONS(StoryPlayer, OnClick_NextBtn, OnClick_LogBtn, OnClick_HideLog, OnClick_StorywordBtn, OnClick_HideUIBtn)
