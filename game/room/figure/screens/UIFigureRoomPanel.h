#pragma once
#include <memory>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

class UIFigureRoomEnvMenuListSlot;
class UIFigureRoomIconListSlot;
class UIFigureRoomSetIconListSlot;
enum class eContentsPosKind : std::uint8_t;
struct FigureData;
struct PktMsgType;
struct RoomThemeSlotData;

// The figure room's main menu: its theme and what can be switched there, and the figures that stand in it.
class UIFigureRoomPanel : public FComponent {
  CLASS(UIFigureRoomPanel, FComponent)
 public:
  NESTED_ENUM(eEnvMenuType, std::int32_t, Theme, Effect)

  Part<FTab> tabBasic;  // the room, figures, weapons; each has tabs of its own
  Part<FTab> tabEnv, tabFigure, tabEquipment;
  Part<FList> listEnvSlot, listIconSlot;
  Part<TextLabel> kNoneLabel;
  Part<FList> listSetting;  // of those that stand
  Part<TextLabel> lbSettingCount;
  Part<AtlasSprite> sprMenuOpen, sprMenuClose;
  Part<PushButton> btnOpenSaveLoad;

  bool PossibleToSet() const;  // there is room for one more
  void SelectFigureMoveToEditMode(const FigureData& data);
  void AllRoomThemeFuncOff();
  void ChangeTheme(int theme);  // asks whether to save what stands
  void SwitchFunction(int function, bool on);

  void OnBtnMenu();
  void OnBtnOpenSaveLoad();
  void OnBtnFreeLook();
  void OnBtnAlbum();
  void OnBtnHideUI();
  void OnBtnShowUI();
  void OnBtnBackToLobby();  // asks whether to save
  void StepBack();          // to the hidden buttons, out of an open list, or to the lobby

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnFrame() override;

 private:
  using FigureRow = const GameTable::RoomFigure::Param*;
  bool OnTabBaisc(int nSelect);
  bool OnTabEnv(int nSelect);
  bool OnTabFigure(int nSelect);
  bool OnTabEquipment(int nSelect);
  bool HasOpenList() const;
  void HideLists();
  void CloseMenus();
  void DisableMenuBtn();
  void ListFigures(eContentsPosKind kind);
  void MakeLists();
  int EnvCount();
  void FillEnv(int index, UIFigureRoomEnvMenuListSlot& slot);
  int IconCount();
  void FillIcon(int index, UIFigureRoomIconListSlot& slot);
  int SettingCount();
  void FillSetting(int index, UIFigureRoomSetIconListSlot& slot);
  void AskToSave();
  bool AskBeforeTheEnd();
  void SaveRoom();
  void OnNetSave(int result, const PktMsgType* reply);
  void Leave();  // to the next theme, or to the lobby

  std::shared_ptr<RoomThemeSlotData> Data;  // the room that is shown
  eEnvMenuType mEnvMenuType{};
  eContentsPosKind mIconSlotType{};
  int mSelectedWeaponCharId = 0;
  bool mMenuOn = false;
  int mNextTheme = 0;                  // 0: the way out leads to the lobby
  bool mEndsProgram = false;           // it leads out of the game
  std::vector<FigureRow> mListFigure;  // of the kind that is shown
  std::vector<std::shared_ptr<FigureData>> mListSettingFigure;
};
DESCRIBE(UIFigureRoomPanel, tabBasic, tabEnv, tabFigure, tabEquipment, listEnvSlot, listIconSlot, kNoneLabel,
         listSetting, lbSettingCount, sprMenuOpen, sprMenuClose, btnOpenSaveLoad)
OPERATIONS(UIFigureRoomPanel, OnBtnMenu, OnBtnOpenSaveLoad, OnBtnFreeLook, OnBtnAlbum, OnBtnHideUI, OnBtnShowUI,
           OnBtnBackToLobby, StepBack)
