#pragma once

#include "game/ui/framework/FManager.h"

class LayerCamera;
class Texture;
class UIBGUnit;
class UIGoodsPopup;
class UIHoldGauge;
class UITopPanel;
struct PktMsgType;

// The lobby's screens: one panel at a time with the top bar and its background, and popups over it.
class LobbyUIManager : public FManager {
  CLASS(LobbyUIManager, FManager)
 public:
  NESTED_ENUM(ePANELTYPE, std::int32_t, NULL_ = -1, MAIN, CHARMAIN, CHARINFO, GACHA, ITEM, STORE, FACILITY,
              FACILITYITEM, FIGUREROOM, FIGUREROOM_FREELOOK, FIGUREROOM_EDITMODE, FIGUREROOM_SAVELOAD, STORYMAIN, STORY,
              DAILY, TIMEATTACK, EVENT_STORY_MAIN, EVENT_STORY_GACHA, EVENT_STORY_STAGE, EVENT_CHANGE_MAIN,
              EVENT_CHANGE_STAGE, EVENT_CHANGE_REWARD, EVENT_MISSION, ARENA, ARENA_TITLE, ARENA_MAIN, CARD_DISPATCH,
              ARENATOWER, ARENATOWER_STAGE)

  Part<UIHoldGauge> kHoldGauge;
  Part<SceneObject> block;        // stops touches while screens move
  Part<SceneObject> kBlackScene;  // covers the lobby until it is ready
  int JoinStageID = -1;           // the stage whose popup led to the character's panel: back goes there
  int JoinCharSeleteIndex = -1;   // and what was chosen in the character popup over it

  static LobbyUIManager* Instance() { return s_instance.get(); }  // none outside the lobby

  // Panels
  void SetPanelType(ePANELTYPE type, bool bImmediately = false);
  bool HasPanel(ePANELTYPE type);                            // otherwise tells the player that it isn't there yet
  static ePANELTYPE GetPanelType(std::string_view subject);  // by the member's name
  void NextShowPanel();
  void BackBtnEvent();  // one panel back
  ePANELTYPE PanelType() const { return _paneltype; }
  ePANELTYPE PrepanelType() const { return _prepaneltype; }
  const std::vector<Ref<FComponent>>& ActivePopupList() const { return _activepopuplist; }
  void ChangeFacility(const std::string& facilityEffectType);

  // Entering the lobby
  void ShowDailyLoginPopup(bool bnotice = true);  // what a login brings, then the notices
  void OnNetLogin(int result, const PktMsgType* reply);
  void OnSuccessLogin(int result, const PktMsgType* reply);
  void OnNetTimeAtkRankingList(int result, const PktMsgType* reply);
  void OnNetArenaRankingList(int result, const PktMsgType* reply);

  void RenewAll();  // open screens with their lists, which stay where they are, and the marks

  // Touches
  LayerCamera* uiCamera() const;
  void EnableBlockUI(bool enable, float autoDisableTime = 0);
  bool IsBlockingUI() const;
  void SetUICameraMultiTouch(bool flag);

  // Backgrounds
  void PanelBGAllHide();
  void PanelBGShow(int index);
  void PanelBGShowAll();
  void BG_Stage(int bgIndex, int chapter, int difficulty = 1);
  void BG_Event(int bgIndex, int eventid, int type, int difficulty = 1);
  void BG_Arena(int bgIndex, const std::string& bgFilePath, int difficulty = 1);

  void OnCreated() override;
  void OnPrepare() override;
  void OnFirstFrame() override;
  void OnEscape() override;
  using FManager::HideAll;
  void HideAll(FComponent::TYPE e, bool bani = true) override;
  void ShowComponent(FComponent* comp) override;
  void HideComponent(FComponent* comp) override;
  void OnUIOpen(FComponent* comp) override;
  void OnUIClose(FComponent* comp) override;

 private:
  static inline Ref<LobbyUIManager> s_instance;

  static const char* ScreenOf(ePANELTYPE type);  // "" for one without
  static ePANELTYPE PanelOfEvent(int event);     // of its stages; NULL for an event that has none
  static ePANELTYPE PanelOfArena();              // by its season
  void BackFromCharInfo();
  void BackToStage();
  void ForgetWayBack();  // from a heroine
  void AskToQuit();
  UITopPanel* TopPanel();
  void SwitchGoodsBar(const FComponent* popup);
  UIBGUnit* Background(int index) const;
  void PanelBGHide(int index);

  void SizeBlock();
  void StartDirectly();
  void ShowLobby();
  void ShowFirstPanel();
  Routine ShowLoginPopups(bool bnotice);

  ePANELTYPE _prepaneltype = ePANELTYPE::NULL_;
  ePANELTYPE _paneltype = ePANELTYPE::NULL_;
  ePANELTYPE _panelTypeRemamberStart = ePANELTYPE::NULL_;  // where the event panels lead back to
  bool _comparesSkills = false;  // back from the training room, until the main panel: each heroine's skills open first
  int _panelbgindex = -1;        // background of the panel that was closed last
  Ref<UITopPanel> _toppanel;
  Ref<UIGoodsPopup> _goodspopup;
  Ref<FComponent> _showCurrentPanel;
  std::vector<Ref<FComponent>> _activepopuplist;  // those with a say in the goods bar, as they were opened
  Ref<LayerCamera> _uiCamera;
};
DESCRIBE(LobbyUIManager, kHoldGauge, block, kBlackScene)
OPERATIONS(LobbyUIManager, NextShowPanel)
