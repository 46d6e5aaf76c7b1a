#pragma once
#include "engine/ui/ScreenPlan.h"

class FManager;
class Panel;
class ScreenClips;

// Base of every screen, and of the pages of a screen. The scene's FManager finds it by the name of its object and opens
// and closes it. Every opening runs InitComponent, which takes its parameters, and then Renewal, which fills the
// screen. Screen.h shows how one is written.
class FComponent : public ScreenPart {
  CLASS(FComponent, ScreenPart)
 public:
  NESTED_ENUM(TYPE, std::int32_t, Fixed, Panel, Popup, Tab, Loading, Tutorial, Count)
  NESTED_ENUM(ePOPUPGOODSTYPE, std::int32_t, EXCEPT = -1, NONE, BASE, SKILLPOINT, ROOMPOINT, MPOINT, BASEBP,
              BASE_NONE_BTN, SKILLPOINT_NONE_BTN, ROOMPOINT_NONE_BTN, MPOINT_NONE_BTN, BASEBP_NONE_BTN, ARENAPOINT,
              ARENAPOINT_NONE_BTN, FRIENDPOINT, FRIENDPOINT_NONE_BTN, DESIREPOINT, DESIREPOINT_NONE_BTN,
              AWAKEN_SKILL_POINT, EVENTSTORE_POINT)

  TYPE Type = TYPE::Count;                                    // Count: as the name of its object tells
  ePOPUPGOODSTYPE kPopupGoodsType = ePOPUPGOODSTYPE::EXCEPT;  // the goods bar shown above a popup
  int kBGIndex = -1;                                          // of the manager's backgrounds
  int kOpenSoundID = -1, kCloseSoundID = -1;                  // played with the clips

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override {}
  virtual void InitComponent() {}
  virtual void InitUI(FManager* manager);
  virtual void SetUIActive(bool bActive, bool bAnimation);
  virtual void OnUIOpen();   // the open clip ended
  virtual void OnUIClose();  // the close clip ended; the object goes off behind it
  virtual void Renewal(bool bChildren);
  virtual void Tick(bool bChildren);
  virtual void OnClickClose() { SetUIActive(false, true); }
  virtual void OnClose();
  virtual bool IsBackButton() const { return true; }  // may the back key close it

  // Clip 0 opens, clip 1 closes, the others are the screen's own.
  bool IsPlayAnimtion() const;
  bool IsPlayAnimtion(int i) const;
  float PlayAnimtion(int i);  // gives its length in seconds
  void RewindAnimation(int i);
  float GetOpenAniTime() const;
  float GetCloseAniTime() const;
  ScreenClips* UIAni() const;
  const std::vector<std::string>& AniNameList() const { return _aninamelist; }
  bool bAniOpen() const { return _baniopen; }
  bool bAniClose() const { return _baniclose; }

  TYPE Kind() const;
  bool bClose() const { return _bclose; }  // closing or closed
  const std::vector<Ref<FComponent>>& TabList() const { return _tablist; }
  void SetTabActive(std::string_view strname, bool bactive, bool bgo);  // bgo: at once, without its opening and closing
  int GetPanelDepth() const;
  int OriginalPanelDepth() const { return _originalpaneldepth; }               // of its template
  void SetPanelDepth(int depth);                                               // its inner panels move along
  static int CompareFuncPanelDepth(const FComponent& a, const FComponent& b);  // highest depth first
  void FinishAnimation();                                                      // a pending open or close ends now

 protected:
  Ref<ScreenClips> _uiani;
  std::vector<std::string> _aninamelist;
  bool _baniopen = false, _baniclose = false;
  bool _bclose = false;
  std::vector<Ref<FComponent>> _tablist;
  int _originalpaneldepth = 0;
  Ref<FManager> _manager;

 private:
  enum class Pending : std::uint8_t { None, Open, Close };
  void Open(bool bAnimation);
  void Close(bool bAnimation);
  float PlaySounding(int clip, int soundID);
  void EndClipAt(int clip);
  template <class F>
  void VisitActivePages(F visit);
  Pending _pending = Pending::None;  // what ends with the clip
};
DESCRIBE(FComponent, Type, kPopupGoodsType, kBGIndex, kOpenSoundID, kCloseSoundID)
OPERATIONS(FComponent, OnClickClose)
