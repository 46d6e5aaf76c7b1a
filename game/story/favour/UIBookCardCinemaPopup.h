#pragma once
#include "game/story/player/StoryPlayer.h"

class UIBookCardCinemaUnit;

// Plays a favour scene: a short story about a heroine or a supporter, told with pictures. From the collection book it
// opens with the scene's picture alone, and the story begins when the player wants it to.
class UIBookCardCinemaPopup : public StoryPlayer {
  CLASS(UIBookCardCinemaPopup, StoryPlayer)
 public:
  // ---- Set by the template
  Part<FList> _FavorabilityLogListInstance;
  Part<UIStoryBGUnit> kStoryBGUnit;
  Part<SceneObject> kBtnMenu;
  Part<PushButton> kViewCinemaBtn, kBackBtn;
  float EndCloseTime = 0.2f;  // seconds that the lobby waits behind the last line

  UIBookCardCinemaPopup() : StoryPlayer(Manner{SoundManager::eSoundType::Ambience, 0.1f, 0.1f, 2, 1}) {}

  void OnCreated() override;
  void InitComponent() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnClickClose() override;
  bool IsBackButton() const override;
  void OnClick_NextBtn() override;
  void OnClick_ViewCinemaBtn() { SetStoryTalkMode(); }
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_SkipBtn() { OnClickClose(); }
  void SetPictureMode();
  void SetStoryTalkMode();
  void ShowMenu(bool isOpen) { kBtnMenu->SwitchOn(isOpen); }

  UIBookCardCinemaUnit* FindCharacter(const std::string& name) const;

 protected:
  Ends Execute() override;
  FList& LogList() override { return *_FavorabilityLogListInstance; }
  UIStoryBGUnit& Background() override;

 private:
  template <class F>
  void EachCharacter(F visit) const {
    m_dicBookCardUnits.ForEach([&](const std::string& name, const Ref<UIBookCardCinemaUnit>& character) {
      if (character) visit(name, *character);
    });
  }
  void Speak();
  void LoadCharacter();
  Ends DirectCharacter();
  void SetStates();
  void ChangeBackground();
  void ReleaseStage();

  bool _bStoryStart = false;         // else only the picture is shown
  std::string _spriteName, _bgName;  // the picture's file, and its name there
  SlotMap<std::string, Ref<UIBookCardCinemaUnit>> m_dicBookCardUnits;
};
DESCRIBE(UIBookCardCinemaPopup, _FavorabilityLogListInstance, kStoryBGUnit, kBtnMenu, kViewCinemaBtn, kBackBtn,
         EndCloseTime)
OPERATIONS(UIBookCardCinemaPopup, OnClick_ViewCinemaBtn, OnClick_BackBtn, OnClick_SkipBtn)
