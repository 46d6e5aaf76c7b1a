#pragma once
#include <vector>

#include "game/ui/framework/Screen.h"

class UIFigureRoomSaveListSlot;

// Arrangements of the player's own figure room that the device keeps: their theme, and the figures with their poses and
// faces. No server knows them.
class UIFigureRoomSaveLoadPanel : public FComponent {
  CLASS(UIFigureRoomSaveLoadPanel, FComponent)
 public:
  std::vector<Part<UIFigureRoomSaveListSlot>> m_arrSavedSlot;
  Part<SceneObject> goSaveBtn, goLoadBtn, goDeleteBtn;

  void SelectSlot(UIFigureRoomSaveListSlot& slot);  // once more: none
  static bool HasSaveSlotData(int slot);

  void OnBtnSave();  // these three ask first
  void OnBtnLoad();
  void OnBtnClearSlot();
  void OnBtnCancel();
  void OnBtnBack();
  void StepBack();  // out of the slot's buttons, or to the room

  void OnDisabled() override;
  void Renewal(bool bChildren) override;

 private:
  void Ask(void (UIFigureRoomSaveLoadPanel::*then)(int slot), const std::string& question);
  void SelectNone();
  void ShowBar(bool show);
  void Save(int slot);
  void Load(int slot);
  void Delete(int slot);

  Ref<UIFigureRoomSaveListSlot> m_curSlot;
  bool m_isBottomUI = false;
};
DESCRIBE(UIFigureRoomSaveLoadPanel, m_arrSavedSlot, goSaveBtn, goLoadBtn, goDeleteBtn)
OPERATIONS(UIFigureRoomSaveLoadPanel, OnBtnSave, OnBtnLoad, OnBtnClearSlot, OnBtnCancel, OnBtnBack, StepBack)
