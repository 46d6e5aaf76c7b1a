#pragma once
#include "game/story/scenario/ScenarioMgr.h"
#include "game/story/talk/TalkBox.h"

class ActiveVisualNovel;
class Player;
class SoundClip;
class Unit;

// A short talk over the running game: the camera goes close to the heroine, whose mouth follows the voice, and the
// lines come one by one, with a portrait of who speaks. Without a heroine, as in the lobby, a figure stands in for her.
class UIStoryCommunicationPopup : public FComponent {
  CLASS(UIStoryCommunicationPopup, FComponent)
 public:
  NESTED_ENUM(eNEXTTYPE, std::int32_t, NEXT, TIMENEXT, WAIT)

  Part<PushButton> kNextBtn;
  Part<UIStoryCommunicationUnit> kMainTalk;
  Part<SceneObject> kCharRoot;  // above the figure
  Part<FList> kStoryCommunicationLogList;
  Ref<ActiveVisualNovel> activevn;  // the marker of a cut scene that opened the talk, or none

  void InitComponent() override;
  void OnDisabled() override;
  void OnFrame() override { AudioSpectrumData(); }
  void Next();
  void OnClick_NextBtn();
  void AutoNext() { OnClick_NextBtn(); }
  void ActiveNextBtn();
  void OnClick_SkipBtn();
  void CloseAfterEndAni();
  int GetSlotCount();
  void UpdateSlot(int index, SceneObject* slotObj);
  void AudioSpectrumData();

 private:
  void PlaceHeroine();
  void MakeFigure();
  void ReleaseHeroine();
  void Speak(const ScenarioParam& row, UIStoryCommunicationUnit& box, bool now);
  void AddToLog();
  void PlaySound(const ScenarioParam& row);
  float PlayEnd();  // of her part; gives its length in seconds
  void Pose(const ScenarioParam& row);
  Texture* Portrait(const std::string& name);
  Routine Skip();

  int _index = 0;  // of the present row
  Ref<Unit> m_MainUnit;
  Ref<Player> m_MainPlayer;
  std::map<std::string, Ref<Texture>> m_dicCharTextures;
  std::map<std::string, Ref<SoundClip>> m_dicSoundEffects;
  int m_MainCharPos = 0;  // rows with this number are hers
  int mId = 0;            // the story
  std::vector<int> m_LogIndexList;
};
DESCRIBE(UIStoryCommunicationPopup, kNextBtn, kMainTalk, kCharRoot, kStoryCommunicationLogList)
OPERATIONS(UIStoryCommunicationPopup, OnClick_NextBtn, OnClick_SkipBtn)
