#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/ObjectTemplate.h"
#include "engine/object/SlotMap.h"
#include "game/ui/framework/FComponent.h"
#include "game/ui/framework/FSequenceController.h"

// All screens of one scene, by the names of their objects. A screen that isn't there yet is made at its first use: from
// the template of its name in the scene's own list, in the package "ui" or among the built-in ones below "Screens/".
// Without a template it is built from what its class declares: "MessagePopup" from UIMessagePopup.
class FManager : public FSequenceController {
  CLASS(FManager, FSequenceController)
 public:
  static FManager* Current();  // of the scene that is shown, or none

  std::vector<Ref<ObjectTemplate>> PrefabLoadList;
  std::vector<std::string> kStartList;  // screens that are there from the start, for those who look without making them
  std::vector<Ref<SceneObject>> PanelBGList;  // backgrounds, by a screen's kBGIndex
  Ref<ObjectTemplate> kTouchObj;              // the effect shown at every touch

  void OnFirstFrame() override;  // registers all screens below its object
  virtual void OnEscape() {}     // the back key
  void OnFrame() override;
  void OnAfterFrame() override;
  virtual FComponent* ShowUI(std::string_view name, bool bani);
  virtual void HideAll(FComponent::TYPE e, bool bani);
  virtual void Renewal();  // of all open screens
  virtual void ShowComponent(FComponent*) {}
  virtual void HideComponent(FComponent*) {}
  virtual void OnUIOpen(FComponent*) {}
  virtual void OnUIClose(FComponent*) {}

  void HideUI(std::string_view name, bool bani = true);
  void HideUI(FComponent* ui);
  void HideAll();                            // at once, without any notice
  FComponent* GetUI(std::string_view name);  // made at its first use; none for an unknown name
  template <class T>
  T* GetUI(std::string_view name) const;  // never made
  template <class T>
  T* GetUI() const;  // the first one
  bool IsActiveUI(std::string_view name) const { return GetActiveUI(name); }
  FComponent* GetActiveUI(std::string_view name) const;
  template <class T>
  T* GetActiveUI(std::string_view name) const {
    return IsActiveUI(name) ? GetUI<T>(name) : nullptr;
  }
  void InitComponent(std::string_view name);  // these three: of an open screen only
  void Renewal(std::string_view name);
  void Tick(std::string_view name);

  // The depth at which a popup opens: in front of all other open ones.
  int DepthInFront(const FComponent& popup) const;
  SceneObject* GetPanelBG(int index) const;
  void HideTemporaryActiveUI(SceneObject* go);  // all screens but this one stay open, unseen and untouchable
  void ShowTemporaryActiveUI();

 protected:
  FComponent* CreateUI(std::string_view name);

  SlotMap<std::string, Ref<SceneObject>> UIComponentDic;
  std::vector<Ref<SceneObject>> TemporaryHideList, TemporaryHideBGList;

 private:
  SceneObject* Find(std::string_view name) const;
  SceneObject* MakeScreen(std::string_view name);
  void ShowTouch();
  template <class F>
  void VisitOpen(F visit);
  std::vector<Ref<Component>> _hidden;  // panels and buttons of the screens that are unseen for a while
};
DESCRIBE(FManager, PrefabLoadList, kStartList, PanelBGList, kTouchObj)

template <class T>
T* FManager::GetUI(std::string_view name) const {
  SceneObject* screen = Find(name);
  return screen ? screen->Own<T>() : nullptr;
}

template <class T>
T* FManager::GetUI() const {
  T* found = nullptr;
  UIComponentDic.ForEach([&](const std::string&, const Ref<SceneObject>& screen) {
    if (!found && screen) found = screen->Own<T>();
  });
  return found;
}
