/*
 * Makes, finds, shows and hides the screens of one scene by name. The first frame makes the start
 * screens, prepares all that hang below the manager and enters them, except tabs, in
 * UIComponentDic; other screens are made and entered when GetUI first asks for them. Opening and
 * closing go through each screen's SetUIActive, while operations on many screens walk the
 * dictionary. A second set of lists remembers what HideTemporaryActiveUI switched off, so that
 * ShowTemporaryActiveUI brings back just that.
 */
#include "game/ui/framework/FManager.h"

#include <algorithm>

#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/framework/FList.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/TitleUIManager.h"

REGISTER_CLASS(FManager)

void FManager::OnFirstFrame() {
  // Screens already placed under the manager are kept, so a name in kStartList makes no second
  // copy of them.
  for (const std::string& name : kStartList)
    if (!object().Child(name)) MakeScreen(name);
  for (FComponent* screen : object().BelowAll<FComponent>(true)) {
    screen->InitUI(this);
    // Tabs are prepared but not entered, so Find doesn't know them and their switch stays as it
    // was. Of the others only the Fixed ones start switched on.
    if (screen->Kind() == FComponent::TYPE::Tab) continue;
    UIComponentDic[screen->object().name] = &screen->object();
    screen->object().SwitchOn(screen->Kind() == FComponent::TYPE::Fixed);
  }
  if (AppMgr::Instance().CustomInput) AppMgr::Instance().CustomInput->OnStart();
}

void FManager::OnFrame() {
  // While time stands still clips stand still too, and what waits for their end would never come.
  if (Clock::Scale() == 0) {
    UIComponentDic.ForEach([](const std::string&, const Ref<SceneObject>& screen) {
      // The dereference relies on each entry owning an FComponent, which both places here that
      // fill the dictionary see to.
      if (screen && screen->Live()) screen->Own<FComponent>()->FinishAnimation();
    });
  }
  ShowTouch();
}

void FManager::ShowTouch() {
  BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!kTouchObj || !input || !input->GetButtonDown(eKeyKind::Select)) return;
  const SceneCamera* main = SceneCamera::Main();
  const LayerCamera* camera = LayerCamera::ForLayer(object().layer);
  if (!main || !camera) return;
  // The effect is copied only after the touch and both cameras are known, so an early return
  // leaves no copy behind.
  SceneObject* effect = ResourceMgr::Instance().Instantiate(kTouchObj.get());
  if (!effect) return;
  const Vec3 touch = input->GetTouchPos();
  effect->HangUnder(&object());
  effect->SetPosition(camera->PointAt({touch.x, touch.y}));
  effect->SetLocalScale(Vec3::One());
  Remove(effect, 1);
}

void FManager::OnAfterFrame() {
  if (BaseCustomInput::WentBack()) OnEscape();
}

// Screens by name

FManager* FManager::Current() {
  // Gives null in any other scene, so callers must check the result.
  switch (AppMgr::Instance().SceneType) {
    case AppMgr::eSceneType::Title:
      return TitleUIManager::Instance();
    case AppMgr::eSceneType::Lobby:
      return LobbyUIManager::Instance();
    case AppMgr::eSceneType::Stage:
    case AppMgr::eSceneType::Training:
      return GameUIManager::Instance();
    default:
      return nullptr;
  }
}

SceneObject* FManager::Find(std::string_view name) const {
  const Ref<SceneObject>* screen = UIComponentDic.Find(std::string(name));
  return screen ? screen->get() : nullptr;
}

FComponent* FManager::GetUI(std::string_view name) {
  SceneObject* screen = Find(name);
  // An entry whose object is gone counts as not made: Find gives null for it, and CreateUI makes
  // the screen anew and replaces the entry.
  return screen ? screen->Own<FComponent>() : CreateUI(name);
}

FComponent* FManager::CreateUI(std::string_view name) {
  SceneObject* made = MakeScreen(name);
  FComponent* screen = made ? made->Own<FComponent>() : nullptr;
  if (!screen) return nullptr;
  for (FComponent* part : made->BelowAll<FComponent>(true)) part->InitUI(this);
  // Entered only after its parts are prepared, under the name that MakeScreen gave it, which is
  // the one asked for.
  UIComponentDic[made->name] = made;
  return screen;
}

// Screens without a template lie in this order, the last one in front; one that isn't listed lies before them.
static int DepthOfPlain(std::string_view name) {
  static constexpr std::string_view kInOrder[] = {"ArenaCharSelectPopup",
                                                  "ArmoryPopup",
                                                  "AwakenSkillLevelUpPopup",
                                                  "CardFormationPopup",
                                                  "CardTeamTooltipPopup",
                                                  "CharAwakenSkillPopup",
                                                  "CharAwakenSkillResetPopup",
                                                  "CharInfoTabCostumePanel",
                                                  "CharInfoTabSkillPanel",
                                                  "CharInfoTabStatusPanel",
                                                  "CharInfoTabSupporterPanel",
                                                  "CharInfoTabWeaponPanel",
                                                  "EnemyInfoPopup",
                                                  "GameBuffDebuffinfoPopup",
                                                  "GameContinuePanel",
                                                  "GameDialogPanel",
                                                  "TestPopup",
                                                  "WeaponDepotSetPopup"};
  constexpr int kPanels = 6000, kPopups = 106000, kApart = 10;
  const auto place = std::ranges::find(kInOrder, name) - std::begin(kInOrder);
  // The place in the list counts in tens: ArmoryPopup, at place 1, gets 106010 and
  // GameDialogPanel, at place 15, gets 6150. For an unlisted name find gives the end, place 18, so
  // such a popup gets 106180, and two unlisted ones share a depth. A new name belongs where it
  // should lie, since it moves all that follow.
  return (name.ends_with("Popup") ? kPopups : kPanels) + static_cast<int>(place) * kApart;
}

SceneObject* FManager::MakeScreen(std::string_view name) {
  const ObjectTemplate* found = nullptr;
  // Sources are tried in turn: the manager's own list, where the first match wins, then the "ui"
  // bundle, then the built-in templates. Only when none of them yields an object is the screen
  // made from the class "UI" plus its name.
  for (const Ref<ObjectTemplate>& prefab : PrefabLoadList)
    if (!found && prefab && prefab->root()->name == name) found = prefab.get();
  ResourceMgr& assets = ResourceMgr::Instance();
  const std::string file = std::string(name) + ".prefab";
  if (!found && assets.Has("ui", file)) found = assets.LoadFromAssetBundle<ObjectTemplate>("ui", file);
  if (!found) found = FindBuiltIn<ObjectTemplate>("Screens/" + std::string(name));
  SceneObject* made = found ? CopyAsTemplate(*found->root()) : nullptr;
  if (!made) made = MakeScreenTemplate("UI" + std::string(name), std::string(name), DepthOfPlain(name));
  if (!made) return nullptr;
  // The object must bear the plain name, because CreateUI and OnFirstFrame use it as the key in
  // the dictionary.
  made->name = name;
  made->VisitBranch([&](SceneObject& part) {
    // Only parts on layer 0 take the manager's layer; one that has a layer of its own keeps it.
    if (part.layer == 0) part.layer = object().layer;
    return true;
  });
  // Switched off before it is hung up, so the screen doesn't show until SetUIActive or
  // OnFirstFrame switches it on.
  made->SwitchOn(false);
  made->HangUnder(&object(), false);
  made->SetLocal({});
  return made;
}

FComponent* FManager::GetActiveUI(std::string_view name) const {
  SceneObject* screen = Find(name);
  // Unlike GetUI this makes nothing, so InitComponent, Renewal and Tick by name pass over screens
  // that are closed or were never made.
  return screen && screen->Live() ? screen->Own<FComponent>() : nullptr;
}

// Opening and closing

FComponent* FManager::ShowUI(std::string_view name, bool bani) {
  FComponent* screen = GetUI(name);
  if (screen)
    screen->SetUIActive(true, bani);
  else
    MessageToastPopup::ShowNotThere();
  return screen;
}

void FManager::HideUI(std::string_view name, bool bani) {
  // GetUI makes a screen that doesn't exist yet, so hiding an unknown name can load it.
  if (FComponent* screen = GetUI(name)) screen->SetUIActive(false, bani);
}

void FManager::HideUI(FComponent* ui) {
  if (ui) ui->SetUIActive(false, false);
}

void FManager::HideAll() {
  UIComponentDic.ForEach([](const std::string&, const Ref<SceneObject>& screen) {
    // Switches the objects directly, without SetUIActive, so nothing that a screen does there on
    // closing takes place; the overload by type does go through it.
    if (screen) screen->SwitchOn(false);
  });
}

void FManager::HideAll(FComponent::TYPE e, bool bani) {
  VisitOpen([&](FComponent& screen) {
    if (screen.Kind() == e) screen.SetUIActive(false, bani);
  });
}

template <class F>
void FManager::VisitOpen(F visit) {
  UIComponentDic.ForEach([&](const std::string&, const Ref<SceneObject>& object) {
    // Goes by the object's own switch, whereas GetActiveUI asks whether the object is live.
    FComponent* screen = object && object->ownSwitch() ? object->Own<FComponent>() : nullptr;
    if (screen) visit(*screen);
  });
}

int FManager::DepthInFront(const FComponent& popup) const {
  // Notices, questions and waits lie in front of everything, by their templates. The goods bar goes with its popup.
  constexpr int kApart = 10, kNotices = 700'000;
  auto joins = [](const FComponent& screen, int depth) {
    return screen.Kind() == FComponent::TYPE::Popup && depth < kNotices && screen.object().name != "GoodsPopup";
  };
  // Starts from the template's depth and not the current one, so a popup doesn't climb each time
  // it opens. With 106010 of its own and another open popup at 106170 it gets 106180; with the
  // other at 106000 it stays at 106010.
  int depth = popup.OriginalPanelDepth();
  // A screen that doesn't take part keeps its current depth. The same test below leaves such
  // screens out of the comparison, or an open notice would lift ordinary popups to its own height.
  if (!joins(popup, depth)) return popup.GetPanelDepth();
  UIComponentDic.ForEach([&](const std::string&, const Ref<SceneObject>& object) {
    const FComponent* other = object && object->ownSwitch() ? object->Own<FComponent>() : nullptr;
    if (other && other != &popup && joins(*other, other->GetPanelDepth()))
      depth = std::max(depth, other->GetPanelDepth() + kApart);
  });
  return depth;
}

void FManager::InitComponent(std::string_view name) {
  if (FComponent* screen = GetActiveUI(name)) screen->InitComponent();
}

void FManager::Renewal(std::string_view name) {
  if (FComponent* screen = GetActiveUI(name)) screen->Renewal(true);
}

void FManager::Tick(std::string_view name) {
  if (FComponent* screen = GetActiveUI(name)) screen->Tick(true);
}

void FManager::Renewal() {
  VisitOpen([](FComponent& screen) { screen.Renewal(true); });
}

// Backgrounds, and screens that are unseen for a while

SceneObject* FManager::GetPanelBG(int index) const {
  if (index < 0 || index >= static_cast<int>(PanelBGList.size())) return nullptr;
  return PanelBGList[index].get();
}

void FManager::HideTemporaryActiveUI(SceneObject* go) {
  // Lists go on copying their cells meanwhile, so these must stay as they are.
  const auto isTemplate = [](const SceneObject& part) {
    // A part counts as belonging to a template when it lies below the TargetItem of the list above
    // it.
    const FList* list = part.Above<FList>(true);
    return list && list->TargetItem && part.IsBelow(*list->TargetItem);
  };
  const auto hide = [&](auto* component) {
    // What is already off is not noted, so it stays off afterwards, and a second call doesn't note
    // the same component twice.
    if (!component->switchedOn() || isTemplate(component->object())) return;
    component->SwitchOn(false);
    _hidden.push_back(component);
  };
  VisitOpen([&](FComponent& screen) {
    // The screen that is to remain, loading screens and those already closing are left alone. For
    // the others only panels and buttons go off, not the object, so they still count as open for
    // VisitOpen.
    if (&screen.object() == go || screen.Kind() == FComponent::TYPE::Loading || screen.bClose()) return;
    for (Panel* panel : screen.object().BelowAll<Panel>(true)) hide(panel);
    for (PushButton* button : screen.object().BelowAll<PushButton>(true)) hide(button);
    TemporaryHideList.push_back(&screen.object());
  });
  // Without any screens entered the backgrounds stay on.
  if (UIComponentDic.empty()) return;
  for (const Ref<SceneObject>& background : PanelBGList) {
    if (!background || !background->ownSwitch()) continue;
    background->SwitchOn(false);
    TemporaryHideBGList.push_back(background);
  }
}

void FManager::ShowTemporaryActiveUI() {
  // The list is emptied before the first component goes on, so anything hidden during the loop
  // lands in a fresh list and doesn't disturb this one. Components may have gone in the meantime,
  // hence the check.
  for (const Ref<Component>& component : std::exchange(_hidden, {}))
    if (component) component->SwitchOn(true);
  for (const Ref<SceneObject>& background : TemporaryHideBGList)
    if (background) background->SwitchOn(true);
  TemporaryHideList.clear();
  TemporaryHideBGList.clear();
}
