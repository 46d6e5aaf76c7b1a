/*
 * Runs a row of tab buttons and shows the page with the same index as the selected one. Taps come
 * in through OnClickTab and switching on through OnEnabled; both lead to SetTab, unless each tab
 * goes on and off by itself or the row starts without a selection. The owner's callback is asked
 * before anything on the screen changes, and a refusal leaves it as it was. Which parts are seen
 * is held in the switches of the buttons' named children, and children that a button lacks are
 * passed over.
 */
#include "game/ui/framework/FTab.h"

#include "engine/base/Text.h"
#include "engine/ui/TemplateMaker.h"
#include "game/ui/framework/FComponent.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(FTab)

static void ShowChild(const SceneObject& button, std::string_view name, bool shown) {
  if (SceneObject* child = button.Child(name)) child->SwitchOn(shown);
}

// Null for an index outside the list, so that callers cover a wrong index and an empty entry with
// one check.
template <class T>
static auto* At(const std::vector<T>& list, int index) {
  return index >= 0 && index < static_cast<int>(list.size()) ? list[index].get() : nullptr;
}

SceneObject* FTab::Button(int index) const {
  return At(kBtnList, index);
}

void FTab::OnCreated() {
  mListSprCheck.clear();
  for (const Part<SceneObject>& button : kBtnList) {
    SceneObject* child = button ? button->Child("CheckSpr") : nullptr;
    AtlasSprite* check = child ? child->Own<AtlasSprite>() : nullptr;
    if (!check) continue;
    child->SwitchOn(false);
    mListSprCheck.push_back(check);
  }
}

void FTab::OnEnabled() {
  if (disableOnStart)
    DisableTab();
  else
    SetTab(kSelectTab, SelectEvent::Enable);
}

void FTab::SetTab(int select, SelectEvent type) {
  // The new selection is stored before the callback runs, so a callback that reads kSelectTab
  // finds the new tab; the old one is kept for a refusal.
  const int before = std::exchange(kSelectTab, select);
  if (EventCallBack && !EventCallBack(select, type)) {
    kSelectTab = before;
    return;
  }
  // Goes over all tabs, not just the old and the new one. A selection that matches no button, such
  // as -1, therefore switches all of them off.
  for (int i = 0; i < static_cast<int>(kBtnList.size()); ++i) {
    ShowButton(i, i == select);
    ShowPage(i, i == select);
  }
}

void FTab::OnClickTab(int select) {
  if (!multiTab) return SetTab(select, SelectEvent::Click);
  if (EventCallBack && !EventCallBack(select, SelectEvent::Click)) return;
  // With multiTab, kSelectTab stays untouched and the state is read back from the button's
  // "SelSpr": if that is on, this tap switches the tab and its page off. The callback isn't told
  // which way it goes.
  const bool selected = !GetTabButtonSelectCheck(select);
  ShowButton(select, selected);
  ShowPage(select, selected);
}

void FTab::DisableTab() {
  // No button has the index -1, so none is spared.
  DisableTabAnotherIndex(-1);
}

void FTab::DisableTab(int index) {
  ShowButton(index, false);
  ShowPage(index, false);
}

void FTab::DisableTabAnotherIndex(int selectIdx) {
  for (int i = 0; i < static_cast<int>(kBtnList.size()); ++i)
    if (i != selectIdx) DisableTab(i);
}

void FTab::ShowButton(int index, bool selected) {
  SceneObject* button = Button(index);
  if (!button) return;
  ShowChild(*button, "SelSpr", selected);
  ShowChild(*button, "SelLabel", selected);
  ShowChild(*button, "Spr", !selected);
  ShowChild(*button, "Label", !selected);
  const PushButton* push = button->Own<PushButton>();
  const AtlasSprite* check = At(mListSprCheck, index);
  // The lock shows on a button that can't be pushed, unless its check sign is on, which takes the
  // lock's place. Without a PushButton the lock is left as it is.
  if (push) ShowChild(*button, "LockSpr", !(check && check->object().ownSwitch()) && !push->switchedOn());
}

void FTab::ShowPage(int index, bool shown) {
  FComponent* page = At(kTabList, index);
  if (!page) return;
  page->object().SwitchOn(shown);
  // Renewed after it is switched on, and at each selection, even if the page was already open.
  // Hidden pages aren't renewed.
  if (shown) page->Renewal(false);
}

void FTab::ShowCheck(int index, bool show) {
  if (AtlasSprite* check = At(mListSprCheck, index)) check->object().SwitchOn(show);
}

void FTab::SetEnabled(int index, bool b, bool showCheck) {
  SceneObject* button = Button(index);
  if (!button) return;
  if (PushButton* push = button->Own<PushButton>()) push->SwitchOn(b);
  // Goes by the argument and not by the check sign, which is switched only in the next step.
  ShowChild(*button, "LockSpr", !showCheck && !b);
  ShowCheck(index, showCheck);
}

template <class F>
static void VisitLabels(const SceneObject* button, F visit) {
  for (const char* name : {"SelLabel", "Label"}) {
    SceneObject* child = button ? button->Child(name) : nullptr;
    if (TextLabel* label = child ? child->Own<TextLabel>() : nullptr) visit(label);
  }
}

void FTab::SetTabLabel(int index, const std::string& text) {
  VisitLabels(Button(index), [&](TextLabel* label) { textlocalize(label, text); });
}

void FTab::SetTabLabelAlpha(int index, float alpha) {
  VisitLabels(Button(index), [&](TextLabel* label) { label->colour.a = alpha; });
}

bool FTab::GetTabButtonSelectCheck(int index) const {
  return GetTabButtonSelectCheck(Button(index));
}

bool FTab::GetTabButtonSelectCheck(const SceneObject* button) {
  const SceneObject* selected = button ? button->Child("SelSpr") : nullptr;
  return selected && selected->ownSwitch();
}

void FTab::TakePages(const std::vector<SceneObject*>& pages) {
  for (SceneObject* object : pages) {
    FComponent* page = object ? object->Own<FComponent>() : nullptr;
    // A page object without an FComponent gets a plain one, so that it can be switched and renewed
    // like the others. A missing object still adds an empty entry, which keeps the later pages at
    // the index of their button.
    if (object && !page) page = object->Attach<FComponent>();
    if (page) page->Type = FComponent::TYPE::Tab;
    kTabList.emplace_back(page);
  }
}

Vec2 FTab::MakeParts(TemplateMaker& maker) {
  constexpr float kWidth = 150, kHeight = 46, kGap = 6;
  const int count = maker.Length();
  auto planned = maker.plan().texts.find(maker.field());
  std::vector<std::string> captions;
  if (planned != maker.plan().texts.end()) captions = Split(planned->second, '|');
  const Vec2 size{static_cast<float>(count) * (kWidth + kGap), kHeight};
  const Rect box{0, 0, kWidth, kHeight};
  for (int i = 0; i < count; ++i) {
    const auto index = static_cast<std::size_t>(i);
    // Tabs without a planned caption show their number, counted from 1.
    const std::string caption = index < captions.size() ? captions[index] : std::to_string(i + 1);
    // The middle of each button, with the row centred on 0. Two tabs give a width of 2 * 156 = 312
    // and middles at 78 - 156 = -78 and 234 - 156 = 78.
    const float x = (static_cast<float>(i) + 0.5f) * (kWidth + kGap) - size.x / 2;
    PushButton& button = maker.Button(object(), "Tab" + std::to_string(i), {x, 0, kWidth, kHeight}, caption);
    button.onTap.Add(*this, "OnClickTab", i);
    SceneObject& parts = button.object();
    maker.Sprite(parts, "SelSpr", box, "button-accent", 4).object().SwitchOn(false);
    maker.Label(parts, "SelLabel", {0, 0, kWidth - 20, kHeight - 10}, caption).object().SwitchOn(false);
    kBtnList.emplace_back(&parts);
  }
  return size;
}
