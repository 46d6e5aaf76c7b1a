/*
 * Tests the screen manager and the basic widgets on small screens declared in code rather than in
 * templates. Each sample class names its parts and lays them out in Plan; once registered, the
 * manager makes it at the first request for its name, without the leading UI. The fixture builds a
 * minimal scene by hand and lets time pass frame by frame. The sample popup counts its callbacks,
 * and its list reads its length from a plain number, so a test changes the number, refreshes the
 * list and looks at cells and counters.
 */
#include <gtest/gtest.h>

#include "engine/scene/Clock.h"
#include "tests/support/ScreenStage.h"

namespace {

class UITestCell : public FSlot {
  CLASS(UITestCell, FSlot)
 public:
  Part<TextLabel> kNameLabel;
};

class UISamplePopup : public FComponent {
  CLASS(UISamplePopup, FComponent)
 public:
  Part<TextLabel> kNameLabel;
  Part<FList> kList;
  Part<FTab> kTab;
  Part<FToggle> kLockToggle;
  // count is the length of the list's data; the others count calls. opened and closed go up when
  // the opening or closing has ended, not when it is asked for.
  int count = 0, filled = 0, opened = 0, closed = 0, renewed = 0;

  void Plan(ScreenPlan& plan) const override { plan.Cell("kList", "UITestCell").Size("kList", 600, 400); }
  void OnCreated() override {
    Base::OnCreated();
    // Read anew at each request, so a test may change count at any time, but the list has to be
    // refreshed afterwards.
    kList->EventGetItemCount = [this] { return count; };
    kList->EventUpdate = [this](int index, SceneObject* cell) {
      ++filled;
      // The label shows the index, so the text of a cell tells which entry it was last filled
      // with.
      FLocalizeString::SetLabel(cell->Own<UITestCell>()->kNameLabel, std::to_string(index));
    };
  }
  void Renewal(bool bChildren) override {
    Base::Renewal(bChildren);
    ++renewed;
  }
  void OnUIOpen() override {
    Base::OnUIOpen();
    ++opened;
  }
  void OnUIClose() override {
    Base::OnUIClose();
    ++closed;
  }
};

class UITestPanel : public FComponent {
  // It is no popup to the manager: hiding the screens of type Popup leaves it open.
  CLASS(UITestPanel, FComponent)
};

// By the alphabet it would lie behind the sample.
class UIAnswerPopup : public FComponent {
  CLASS(UIAnswerPopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel, kWeaponLabel, kGemLabel;
  Part<FTab> kTab;
  Part<SceneObject> kWeaponPage, kGemPage;
  Part<FList> kList;

  void Plan(ScreenPlan& plan) const override {
    // Two captions for a tab bar of length two; the second is NO, which the language test looks
    // up.
    plan.Text("kTitleLabel", +eTEXTID::TITLE_NOTICE).Texts("kTab", {+eTEXTID::YES, +eTEXTID::NO}).Length("kTab", 2);
    plan.Group("kWeaponPage", {"kWeaponLabel"}).Group("kGemPage", {"kGemLabel"});
    // Pages are matched to tabs by order: tab 0 shows kWeaponPage and tab 1 kGemPage.
    plan.Pages("kTab", {"kWeaponPage", "kGemPage"}).Cell("kList", "UITestCell");
  }
};

}  // namespace
// Plan refers to parts by their names as strings, and these lists are what ties such a name to a
// member.
DESCRIBE(UITestCell, kNameLabel)
REGISTER_CLASS(UITestCell)
DESCRIBE(UISamplePopup, kNameLabel, kList, kTab, kLockToggle)
REGISTER_CLASS(UISamplePopup)
REGISTER_CLASS(UITestPanel)
DESCRIBE(UIAnswerPopup, kTitleLabel, kWeaponLabel, kGemLabel, kTab, kWeaponPage, kGemPage, kList)
REGISTER_CLASS(UIAnswerPopup)

namespace {

class ScreenTest : public testing::Test {
 protected:
  ScreenTest() {
    // The engine member is built before this body runs, so the objects made here have a scene to
    // live in. The manager belongs to that scene and is not deleted by the fixture.
    SceneObject* root = NewObject("UIRoot");
    root->SetLayer(LayerCamera::kInterface);
    root->Attach<ScreenScaler>();
    NewObject("Camera", root)->Attach<LayerCamera>();
    manager = NewObject("Manager", root)->Attach<FManager>();
    engine.Frame(0.02f);
  }
  UISamplePopup* Popup(int count = 0) {
    auto* popup = static_cast<UISamplePopup*>(manager->ShowUI("SamplePopup", false));
    popup->count = count;
    // The screen was shown while count was still 0, so the list has to be laid out again.
    popup->kList->UpdateList(true);
    return popup;
  }
  void Seconds(float seconds) {
    // Rounds up to whole frames: 0.03 seconds give two frames, and zero gives none.
    for (; seconds > 0; seconds -= 0.02f) engine.Frame(0.02f);
  }
  Engine engine;
  FManager* manager;
};

TEST_F(ScreenTest, AScreenIsMadeAtItsFirstUseAndFoundByName) {
  // The typed form only looks for a screen that was already made; the plain form makes it, but
  // does not show it.
  EXPECT_FALSE(manager->GetUI<UISamplePopup>("SamplePopup"));
  FComponent* popup = manager->GetUI("SamplePopup");
  ASSERT_TRUE(popup);
  EXPECT_FALSE(manager->IsActiveUI("SamplePopup"));
  EXPECT_EQ(manager->GetUI("SamplePopup"), popup);
  EXPECT_EQ(manager->GetUI<UISamplePopup>("SamplePopup"), popup);
  EXPECT_FALSE(manager->GetUI("NoSuchPopup"));
  EXPECT_EQ(popup->Kind(), FComponent::TYPE::Popup);
}

TEST_F(ScreenTest, OpeningAndClosingLastAsLongAsTheirClips) {
  auto* popup = static_cast<UISamplePopup*>(manager->ShowUI("SamplePopup", true));
  EXPECT_TRUE(manager->IsActiveUI("SamplePopup"));
  EXPECT_EQ(popup->renewed, 1);
  // The content is renewed at once, while OnUIOpen waits for the end of the opening clip.
  EXPECT_EQ(popup->opened, 0);
  Seconds(popup->GetOpenAniTime() + 0.1f);
  EXPECT_EQ(popup->opened, 1);

  // An empty string means that the tap reached its button; otherwise it would say why not.
  EXPECT_EQ(Hand::Tap(popup->object(), "OnClickClose"), "");
  EXPECT_TRUE(popup->bClose());
  EXPECT_EQ(popup->closed, 0);
  Seconds(popup->GetCloseAniTime() + 0.1f);
  EXPECT_EQ(popup->closed, 1);
  EXPECT_FALSE(manager->IsActiveUI("SamplePopup"));

  // Opened again before the close has ended: it stays open.
  manager->ShowUI("SamplePopup", false);
  popup->OnClickClose();
  manager->ShowUI("SamplePopup", true);
  Seconds(1);
  EXPECT_TRUE(manager->IsActiveUI("SamplePopup"));
  // Still 1 from the first closing: the second was called off and must not report an end.
  EXPECT_EQ(popup->closed, 1);
}

TEST_F(ScreenTest, APageCalledBackWhileItClosesStays) {
  SceneObject* holder = NewObject("Holder", &manager->object());
  SceneObject* page = MakeScreenTemplate("UISamplePopup", "FirstTab");
  // The page hangs under the holder before the component is attached, so that the component finds
  // it and lists it as a tab.
  page->HangUnder(holder, false);
  auto* screen = holder->Attach<FComponent>();
  ASSERT_EQ(screen->TabList().size(), 1u);
  // Calling the page back must work both with the opening clip and at once.
  for (bool atOnce : {false, true}) {
    screen->SetTabActive("FirstTab", true, false);
    screen->SetTabActive("FirstTab", false, false);
    EXPECT_TRUE(page->Live());
    screen->SetTabActive("FirstTab", true, atOnce);
    Seconds(1);
    EXPECT_TRUE(page->Live());
  }
  // Closed without being called back, the page does go, so the checks above do not pass merely
  // because closing never ends.
  screen->SetTabActive("FirstTab", false, false);
  Seconds(1);
  EXPECT_FALSE(page->Live());
}

TEST_F(ScreenTest, ScreensOpenAndCloseWhileTimeStandsStill) {
  // With a scale of 0 no clip can advance. One frame must then be enough to open or close, with
  // the window at its resting place.
  Clock::SetScale(0);
  auto* popup = static_cast<UISamplePopup*>(manager->ShowUI("SamplePopup", true));
  engine.Frame(0.02f);
  EXPECT_EQ(popup->opened, 1);
  EXPECT_EQ(popup->object().Child("Root")->local().position, Vec3());
  popup->OnClickClose();
  engine.Frame(0.02f);
  EXPECT_FALSE(manager->IsActiveUI("SamplePopup"));
}

TEST_F(ScreenTest, ScreensAreUnseenForAWhileAndComeBackAsTheyWere) {
  UISamplePopup* popup = Popup();
  FComponent* panel = manager->ShowUI("TestPanel", false);
  PushButton* close = ButtonFor(popup->object(), "OnClickClose");
  PushButton* disabled = ButtonFor(popup->object(), "OnClickTab", 1);
  // Switched off beforehand: coming back must restore the earlier state and not simply switch all
  // buttons on.
  disabled->SwitchOn(false);
  // The object passed in is the exception that stays visible.
  manager->HideTemporaryActiveUI(&panel->object());
  EXPECT_FALSE(popup->Own<Panel>()->switchedOn());
  EXPECT_FALSE(close->switchedOn());
  EXPECT_TRUE(panel->Own<Panel>()->switchedOn());
  manager->ShowTemporaryActiveUI();
  EXPECT_TRUE(popup->Own<Panel>()->switchedOn());
  EXPECT_TRUE(close->switchedOn());
  EXPECT_FALSE(disabled->switchedOn());

  manager->HideAll(FComponent::TYPE::Popup, false);
  EXPECT_FALSE(manager->IsActiveUI("SamplePopup"));
  EXPECT_TRUE(manager->IsActiveUI("TestPanel"));
  manager->HideAll();
  EXPECT_FALSE(manager->IsActiveUI("TestPanel"));
}

TEST_F(ScreenTest, APopupOpensInFrontOfThoseThatAreOpen) {
  UISamplePopup* below = Popup();
  const int usual = below->GetPanelDepth();
  FComponent* above = manager->ShowUI("AnswerPopup", false);
  EXPECT_GE(above->GetPanelDepth(), usual + 10);
  // Panels nested in the popup must move along, or parts of it would lie behind the one below.
  for (const Panel* panel : above->object().BelowAll<Panel>(true)) EXPECT_GE(panel->depth, above->GetPanelDepth());

  manager->HideUI("SamplePopup", false);
  manager->ShowUI("SamplePopup", false);
  // What opens last lies in front, even if it was made first.
  EXPECT_GE(below->GetPanelDepth(), above->GetPanelDepth() + 10);
  manager->HideAll();
  manager->ShowUI("SamplePopup", false);
  // With nothing else open it starts at its usual depth again, so depths do not grow with each
  // opening.
  EXPECT_EQ(below->GetPanelDepth(), usual);
}

TEST_F(ScreenTest, ATabBarShowsOnePageAtATimeAtOnePlace) {
  auto* popup = static_cast<UIAnswerPopup*>(manager->ShowUI("AnswerPopup", false));
  EXPECT_TRUE(popup->kWeaponPage->Live());
  EXPECT_FALSE(popup->kGemPage->Live());
  // The pages share one place, so switching between them does not shift the content.
  EXPECT_EQ(popup->kWeaponPage->World().position, popup->kGemPage->World().position);
  EXPECT_EQ(Hand::Tap(popup->object(), "OnClickTab", 1), "");
  EXPECT_FALSE(popup->kWeaponPage->Live());
  EXPECT_TRUE(popup->kGemPage->Live());
}

TEST_F(ScreenTest, AListSaysWhenThereIsNothingInIt) {
  UISamplePopup* popup = Popup();
  EXPECT_TRUE(popup->kList->EmptyNote->ownSwitch());
  popup->count = 3;
  popup->kList->RefreshNotMove();
  EXPECT_FALSE(popup->kList->EmptyNote->ownSwitch());
}

TEST_F(ScreenTest, TabsAndTogglesAskFirst) {
  UISamplePopup* popup = Popup();
  FTab& tab = *popup->kTab;
  EXPECT_EQ(Hand::Tap(popup->object(), "OnClickTab", 2), "");
  EXPECT_EQ(tab.kSelectTab, 2);
  EXPECT_TRUE(tab.GetTabButtonSelectCheck(2));
  EXPECT_FALSE(tab.GetTabButtonSelectCheck(0));
  // Refuses tab 1 for clicks alone: the click below leaves tab 2 selected, while the same tab set
  // by code is accepted.
  tab.EventCallBack = [](int select, SelectEvent type) { return select != 1 || type != SelectEvent::Click; };
  tab.OnClickTab(1);
  EXPECT_EQ(tab.kSelectTab, 2);
  tab.SetTab(1, SelectEvent::Code);
  EXPECT_TRUE(tab.GetTabButtonSelectCheck(1));
  // With several tabs allowed, choosing 0 adds to the selection, and 1 stays selected.
  tab.multiTab = true;
  tab.OnClickTab(0);
  EXPECT_TRUE(tab.GetTabButtonSelectCheck(0));
  EXPECT_TRUE(tab.GetTabButtonSelectCheck(1));

  EXPECT_EQ(Hand::Tap(popup->object(), "OnClickToggle", 0), "");
  // The button stands for the present state, so tapping button 0 leads to state 1 and brings up
  // button 1.
  EXPECT_EQ(popup->kLockToggle->kSelect, 1);
  EXPECT_TRUE(popup->kLockToggle->kBtnList[1]->ownSwitch());
  popup->kLockToggle->EventCallBack = [](int, SelectEvent) { return false; };
  EXPECT_EQ(Hand::Tap(popup->object(), "OnClickToggle", 1), "");
  EXPECT_EQ(popup->kLockToggle->kSelect, 1);
}

// What a list shows, from its top.
std::string TopCell(const FList& list) {
  return list.ListItem().front().mGameObject->Own<UITestCell>()->kNameLabel->text;
}

TEST_F(ScreenTest, AListOfAnyLengthHasFewCells) {
  UISamplePopup* popup = Popup(50);
  FList& list = *popup->kList;
  const std::size_t cells = list.ListItem().size();
  // Cells are made for what the view can show and then reused, so their number stays the same for
  // 50 entries and for 5000.
  EXPECT_LT(cells, 50u);
  EXPECT_TRUE(list.IsScroll());

  popup->count = 5000;
  list.UpdateList(true);
  EXPECT_EQ(list.ListItem().size(), cells);

  // A frame at rest fills nothing; scrolling fills only what comes into view.
  popup->filled = 0;
  Seconds(0.2f);
  EXPECT_EQ(popup->filled, 0);
  list.ScrollView->ScrollBy({0, 1000});
  EXPECT_GT(popup->filled, 0);
  // Far fewer than the entries passed over: a jump must not fill all that lies between.
  EXPECT_LE(popup->filled, static_cast<int>(3 * cells));
  popup->filled = 0;
  list.SetFocus(4000, true);
  EXPECT_LE(popup->filled, static_cast<int>(3 * cells));
  EXPECT_LE(list.ListItem().front().mIndex, 4000);
  EXPECT_GE(list.ListItem().back().mIndex, 4000);
  EXPECT_EQ(TopCell(list), std::to_string(list.ListItem().front().mIndex));

  // It follows data that became shorter.
  popup->count = 3;
  list.Refresh();
  // The list stood near entry 4000, which no longer exists, and gets time to move back to the top.
  Seconds(3);
  EXPECT_EQ(list.ListItem().front().mIndex, 0);
  EXPECT_EQ(TopCell(list), "0");
  // Entries 0 to 2 are left, so the fourth cell has nothing to show and is switched off.
  EXPECT_FALSE(list.ListItem()[3].mGameObject->ownSwitch());
}

TEST_F(ScreenTest, AListIsLaidOutByItsViewAndCells) {
  UISamplePopup* popup = Popup(5);
  FList& list = *popup->kList;
  // A view of 300 by 400 with cells of 100 gives 3 columns and 4 visible rows, to which the list
  // adds 3 in reserve, hence 7. Measured from the middle of the view, the first cell lies at x =
  // -150 + 50 = -100 and y = 200 - 50 = 150.
  list.mPanel->baseClip = {{0, 0}, {300, 400}};
  list.ItemSize = {100, 100};
  list.Padding = {0, 0};
  list.UpdateList(true);
  EXPECT_EQ(list.ColumnCount(), 3);
  EXPECT_EQ(list.RowCount(), 7);
  EXPECT_EQ(list.ListItem().front().mGameObject->local().position, Vec3(-100, 150, 0));
  // Five entries fill two of the four visible rows, so nothing scrolls, and the sixth cell is off.
  EXPECT_FALSE(list.IsScroll());
  EXPECT_FALSE(list.ListItem()[5].mGameObject->ownSwitch());

  // A window turned upright while it is open.
  popup->count = 500;
  list.UpdateList(true);
  list.SetFocus(300, true);
  list.mPanel->baseClip = {{0, 0}, {200, 600}};
  // Nobody tells the list about the new size; it must notice by itself. 200 by 600 gives 2 columns
  // and 6 + 3 = 9 rows, and entry 300 has to stay among the cells.
  Seconds(0.1f);
  EXPECT_EQ(list.ColumnCount(), 2);
  EXPECT_EQ(list.RowCount(), 9);
  EXPECT_LE(list.ListItem().front().mIndex, 300);
  EXPECT_GE(list.ListItem().back().mIndex, 300);
}

TEST_F(SeenScreenStage, AScreenWithoutATemplate) {
  auto* popup = static_cast<UISamplePopup*>(manager->ShowUI("SamplePopup", false));
  popup->count = 50;
  popup->kList->UpdateList(true);
  Shot("declared-screen");
}

TEST_F(ScreenStage, DeclaredCaptionsAreInThePlayersLanguage) {
  FLocalizeString& texts = FLocalizeString::Instance();
  // The language is chosen before the screen is opened, so that its declared captions are looked
  // up in it.
  texts.InitLocalize(eLANGUAGE::KOR);
  auto* popup = Open<UIAnswerPopup>("AnswerPopup");
  EXPECT_EQ(popup->kTitleLabel->text, texts.GetText(eTEXTID::TITLE_NOTICE));
  const PushButton* no = ButtonFor(popup->object(), "OnClickTab", 1);
  EXPECT_EQ(no->Below<TextLabel>(true)->text, texts.GetText(eTEXTID::NO));
}

}  // namespace
