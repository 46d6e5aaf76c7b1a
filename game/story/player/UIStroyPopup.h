#pragma once
#include "engine/render/Look.h"
#include "game/story/player/StoryPlayer.h"

class ActiveVisualNovel;
class UIStoryCharUnit;

// Plays a story with figures that speak in front of a background. ScenarioMgr opens it.
class UIStroyPopup : public StoryPlayer {
  CLASS(UIStroyPopup, StoryPlayer)
 public:
  // ---- Set by the template
  Part<FList> _logListInstance;
  Part<UIStoryBGUnit> kCharBG;
  Part<SceneObject> kCharRoot;                  // above the characters
  std::vector<Part<SceneObject>> kCharPosList;  // anchors of the characters
  Part<LookBlend> kPostProcessVolume;

  Ref<ActiveVisualNovel> activevn;  // the marker of a cut scene that opened the story, or none

  // ---- Set-up and end: UIStroyPopup.cpp
  void InitComponent() override;
  void OnEnabled() override;
  void OnDisabled() override;
  bool IsBackButton() const override { return false; }
  void OnClick_SkipBtn();
  void InitPos();

  // ---- Characters and background: UIStroyPopup_Stage.cpp
  void RePosition();
  void SetInGameCameraPos(const std::string& posValue);
  void CharListRemove();
  void CharListHide();

  // ---- Lines and the look of the screen: UIStroyPopup_Talk.cpp
  Routine TweenPostProcessColorGrading(float ftime, int loopIdx);

  UIStoryCharUnit* FindCharacter(const std::string& name) const;  // none for one that isn't in the story

 protected:
  Ends Execute() override;
  FList& LogList() override { return *_logListInstance; }
  UIStoryBGUnit& Background() override;
  void LeaveLine() override;
  void OnShake(bool begins) override;

 private:
  template <class F>
  void EachCharacter(F visit) const {
    m_dicStoryUnits.ForEach([&](const std::string&, const Ref<UIStoryCharUnit>& character) {
      if (character) visit(*character);
    });
  }
  void PreloadCharacters();
  void CoverStage();
  void EndStory();

  void Speak();
  float SpeakVoices();  // gives their mean length
  void MoveMouths();
  void PlayMusic();
  void LevelMusic(bool voiced);
  void PulseColour();
  Look::Setting* FindSetting(Look::Kind kind) const;

  Ends DirectCharacter();
  void PoseCharacter(UIStoryCharUnit& character);
  void SetStates();
  void ResetCharacters();
  void ChangeBackground();
  Ends ShowStage();
  void BlurStage(bool on);

  SlotMap<std::string, Ref<UIStoryCharUnit>> m_dicStoryUnits;  // in the order they were loaded
  bool m_FastKeyboardSnd = false, m_NoneKeyboardSnd = false;
  float m_originBGMVolume = 1, m_talkBGMVolume = 0.5f;  // of the music, behind unvoiced and voiced lines
};
DESCRIBE(UIStroyPopup, _logListInstance, kCharBG, kCharRoot, kCharPosList, kPostProcessVolume)
OPERATIONS(UIStroyPopup, OnClick_SkipBtn)
