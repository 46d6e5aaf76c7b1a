/*
 * Runs a screen from creation through opening and closing to its end. SetUIActive drops what was
 * still pending and goes to Open or Close, which tell the manager, play clip 0 or 1 and leave a
 * delayed call to FinishAnimation. That call, or an earlier one by hand, ends the clip and reaches
 * OnUIOpen or OnClose. Switching the object on runs OnEnabled, so InitComponent and Renewal come
 * before the open clip starts. _bclose and _pending hold the state between these steps.
 */
#include "game/ui/framework/FComponent.h"

#include "engine/ui/Panel.h"
#include "engine/ui/ScreenClips.h"
#include "engine/ui/UprightPlace.h"
#include "engine/ui/WidthFit.h"
#include "game/app/AppMgr.h"
#include "game/app/SoundManager.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(FComponent)

FComponent::TYPE FComponent::Kind() const {
  // A set Type wins over the name. The order of the tests matters: "LoadingPopup" also ends with
  // "Popup", and a name with "Tab" anywhere is a page even if it ends with "Popup".
  if (Type != TYPE::Count) return Type;
  const std::string& name = object().name;
  if (name == "LoadingPopup") return TYPE::Loading;
  if (name == "TutorialPopup") return TYPE::Tutorial;
  if (name.find("Tab") != std::string::npos) return TYPE::Tab;
  return name.ends_with("Popup") ? TYPE::Popup : TYPE::Panel;
}

void FComponent::OnCreated() {
  _uiani = Own<ScreenClips>();
  if (_uiani) _aninamelist = _uiani->Names();
  // A single clip is the opening one, so closing needs at least two. Both flags also guarantee
  // that _uiani is set, which later code relies on.
  _baniopen = !_aninamelist.empty();
  _baniclose = _aninamelist.size() > 1;

  // Pages collect no pages of their own. The screen takes all that lie below it and switches them
  // off until SetTabActive shows one.
  if (Kind() != TYPE::Tab) {
    if (!Own<WidthFit>() && !Own<UprightPlace>()) object().Attach<WidthFit>();
    for (FComponent* page : object().BelowAll<FComponent>(true)) {
      if (page == this || page->Kind() != TYPE::Tab) continue;
      _tablist.push_back(page);
      page->object().SwitchOn(false);
    }
  }
}

void FComponent::OnEnabled() {
  if (auto* fit = Own<WidthFit>()) fit->Refresh();  // lists ask for the room that they have
  InitComponent();
  _bclose = false;
  // Its close clip may have left it faded or shrunk.
  if (_baniopen && !_uiani->Playing()) _uiani->ToEnd(0);
  Renewal(false);
}

void FComponent::OnDisabled() {
  _bclose = true;
}

void FComponent::InitUI(FManager* manager) {
  _manager = manager;
  _originalpaneldepth = GetPanelDepth();
}

void FComponent::SetUIActive(bool bActive, bool bAnimation) {
  // The latest request wins. Without this, a screen opened again during its close clip would be
  // switched off by the older delayed call.
  DropCalls("OnClose");
  DropCalls("OnUIOpen");
  _pending = Pending::None;
  if (bActive)
    Open(bAnimation);
  else
    Close(bAnimation);
}

void FComponent::Open(bool bAnimation) {
  // Both values are read before the object goes on, because OnEnabled clears _bclose and may start
  // clips. A screen that is already open keeps its depth; one that was closed or closing goes in
  // front.
  const bool opens = !object().ownSwitch() || _bclose;
  const bool closing = IsPlayAnimtion(1);  // what it plays as it goes on is its own affair
  if (_manager && opens) SetPanelDepth(_manager->DepthInFront(*this));
  object().SwitchOn(true);
  _bclose = false;
  if (_manager) _manager->ShowComponent(this);
  if (!bAnimation) {
    // The close clip was cut short, so the screen must be put back to its opened look.
    if (closing) EndClipAt(0);
    if (SceneObject* root = object().Child("Root")) root->SetLocalPosition({});
    return;
  }
  // With no clip there is no end to wait for, and OnUIOpen isn't called from here.
  if (!_baniopen) return;
  const float length = PlaySounding(0, kOpenSoundID);
  _pending = Pending::Open;
  Later("OnUIOpen", length, &FComponent::FinishAnimation);
}

void FComponent::Close(bool bAnimation) {
  // Set before the manager hears of it, so bClose() already tells the truth while the object is
  // still on for its clip.
  _bclose = true;
  if (_manager) _manager->HideComponent(this);
  // Without a clip to play, the object goes off within this call.
  if (!bAnimation || !_baniclose) return OnClose();
  const float length = PlaySounding(1, kCloseSoundID);
  _pending = Pending::Close;
  Later("OnClose", length, &FComponent::FinishAnimation);
}

// Gives the clip's length, which Open and Close use as their delay. In the lobby, input is blocked
// for just as long, so no tap lands on a screen in motion.
float FComponent::PlaySounding(int clip, int soundID) {
  if (soundID != -1) SoundManager::Instance().PlayUISnd(soundID);
  const float length = PlayAnimtion(clip);
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (lobby && length > 0 && AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby)
    lobby->EnableBlockUI(true, length);
  return length;
}

// Stops what plays, and looks as at the end of that clip.
void FComponent::EndClipAt(int clip) {
  _uiani->Stop();
  _uiani->ToEnd(clip);
}

void FComponent::FinishAnimation() {
  // Pages end first, so they are settled before the screen's own OnUIOpen or OnClose runs.
  for (const Ref<FComponent>& page : _tablist)
    if (page) page->FinishAnimation();
  // Cleared before the callbacks, so a second call does nothing and a callback may start a new
  // opening or closing.
  const Pending ended = std::exchange(_pending, Pending::None);
  if (ended == Pending::None) return;
  // When called early, the delayed call is still waiting and would come again later.
  DropCalls("OnClose");
  DropCalls("OnUIOpen");
  const int clip = ended == Pending::Open ? 0 : 1;
  if (IsPlayAnimtion(clip)) _uiani->Finish();
  if (ended == Pending::Close) return OnClose();
  if (!_bclose) OnUIOpen();  // some go again by the end of their clip
}

void FComponent::OnUIOpen() {
  if (_manager) _manager->OnUIOpen(this);
}

void FComponent::OnUIClose() {
  if (_manager) _manager->OnUIClose(this);
}

void FComponent::OnClose() {
  // The hook runs while the object is still on.
  OnUIClose();
  object().SwitchOn(false);
}

template <class F>
void FComponent::VisitActivePages(F visit) {
  // Leaves itself out by name, and with it any page of the same name. Pages that are off are
  // skipped, as they fill themselves when they are switched on.
  for (FComponent* page : object().BelowAll<FComponent>(true))
    if (page->object().name != object().name && page->Kind() == TYPE::Tab && page->object().Live()) visit(*page);
}

void FComponent::Renewal(bool bChildren) {
  if (bChildren) VisitActivePages([](FComponent& page) { page.Renewal(true); });
}

void FComponent::Tick(bool bChildren) {
  if (bChildren) VisitActivePages([](FComponent& page) { page.Tick(true); });
}

ScreenClips* FComponent::UIAni() const {
  return _uiani.get();
}

bool FComponent::IsPlayAnimtion() const {
  return _uiani && _uiani->Playing();
}

bool FComponent::IsPlayAnimtion(int i) const {
  return _uiani && _uiani->Playing(i);
}

float FComponent::PlayAnimtion(int i) {
  if (!_uiani) return 0;
  _uiani->Play(i);
  return _uiani->Length(i);
}

void FComponent::RewindAnimation(int i) {
  if (_uiani) _uiani->ToStart(i);
}

float FComponent::GetOpenAniTime() const {
  return _baniopen ? _uiani->Length(0) : 0;
}

float FComponent::GetCloseAniTime() const {
  return _baniclose ? _uiani->Length(1) : 0;
}

void FComponent::SetTabActive(std::string_view strname, bool bactive, bool bgo) {
  // Walks a copy, so the page stays valid if its handlers change _tablist. The first page of that
  // name is the one that counts.
  for (const Ref<FComponent>& page : std::vector(_tablist)) {
    if (!page || page->object().name != strname) continue;
    const bool shown = page->object().Live();
    if (bactive && shown && page->bClose()) return page->SetUIActive(true, !bgo);  // it was about to go
    if (bactive && shown) return page->Renewal(true);
    // Goes past SetUIActive, so neither the clips nor the manager take part.
    if (bgo) return page->object().SwitchOn(bactive);
    return page->SetUIActive(bactive, true);
  }
}

int FComponent::GetPanelDepth() const {
  const Panel* panel = Own<Panel>();
  return panel ? panel->depth : 0;
}

void FComponent::SetPanelDepth(int depth) {
  // Panels move by the same step and so keep their order: with the own panel at 10 and an inner
  // one at 12, a depth of 50 puts the inner one at 52.
  const int step = depth - GetPanelDepth();
  if (!Own<Panel>() || step == 0) return;
  for (Panel* panel : object().BelowAll<Panel>(true)) panel->depth += step;
}

// Depths 30 and 10 give -1, which sorts the 30 first.
int FComponent::CompareFuncPanelDepth(const FComponent& a, const FComponent& b) {
  const int first = a.GetPanelDepth(), second = b.GetPanelDepth();
  return first < second ? 1 : first > second ? -1 : 0;
}
