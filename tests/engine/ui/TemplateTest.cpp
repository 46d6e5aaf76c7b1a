/*
 * Declares a few small screens and checks what MakeScreenTemplate builds from their fields,
 * handlers and Plan. The fixture's Open makes a template, copies it, drops the template and
 * switches the copy on under an interface root, so the tests work on a copy as a game would.
 * Handlers are then tapped by name through Hand, and Shot keeps pictures for the eye.
 */
#include <gtest/gtest.h>

#include "engine/render/Screen.h"
#include "engine/ui/Hand.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenClips.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/TemplateMaker.h"
#include "engine/ui/TextEntry.h"
#include "engine/ui/TextureView.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// The cell that UISwordInfoPopup's Plan names for its list.
class ItemCell : public ScreenPart {
  CLASS(ItemCell, ScreenPart)
 public:
  Part<AtlasSprite> kIcon;
  Part<TextLabel> kNameLabel, kLevelLabel;
  Ref<SceneObject> ParentGO;
  void OnClick_Slot() {}
  Vec2 MakeParts(TemplateMaker& maker) override {
    // Set on the template's cell, so copying the screen has to turn it to the copy. The first test
    // checks that.
    ParentGO = &maker.screen().object();
    return Base::MakeParts(maker);
  }
};

// A list makes its view and a few cells.
class CellList : public ScreenPart {
  CLASS(CellList, ScreenPart)
 public:
  Ref<SceneObject> mTargetItem;
  Vec2 MakeParts(TemplateMaker& maker) override {
    Panel& panel = maker.ClipPanel(object(), "View", {0, 0, 560, 380});
    for (int i = 0; i < 8; ++i) {
      Vec2 size;
      ScreenPart* cell = maker.Unit(panel.object(), std::to_string(i), maker.CellClass(), &size);
      // Two columns around the middle, rows downwards from 130: cell 5 stands in the right column,
      // two rows of size.y + 8 below the first.
      cell->object().SetLocalPosition(
          {(static_cast<float>(i % 2) - 0.5f) * (size.x + 8), 130 - static_cast<float>(i / 2) * (size.y + 8), 0});
    }
    // The same size as the clipped view, so cells below its edge don't make the list larger.
    return {560, 380};
  }
};

// One element of kGems. It is a plain struct, described by itself so that its parts can be filled
// as well.
struct GemLine {
  Part<AtlasSprite> kGemSprite;
  Part<TextLabel> kGemLabel;
};

// The large example: single parts, a list with cells, repeated lines and a handler that takes an
// index.
class UISwordInfoPopup : public ScreenPart {
  CLASS(UISwordInfoPopup, ScreenPart)
 public:
  Part<TextLabel> kNameLabel, kLevelLabel, kAttackLabel, kCriticalLabel, kDescLabel;
  Part<AtlasSprite> kGradeSprite, kTypeSprite, kExpGaugeSpr;
  Part<TextureView> kWeaponTex;
  Part<SceneObject> kLockObj;
  Part<CellList> kList;
  std::vector<GemLine> kGems;
  Part<PushButton> kLevelUpBtn;
  // -1 until a gem button is tapped, which can't be mistaken for an index from 0 to 3.
  int gem = -1;
  bool closed = false;
  void Plan(ScreenPlan& plan) const override {
    // Tells what the fields can't: how many elements the vector gets, how many buttons share the
    // indexed handler, the list's cell class and the number of clips. The first test counts on 4
    // and 3.
    plan.Length("kGems", 4).Taps("OnClick_GemChangeBtn", 4).Cell("kList", "ItemCell").Clips(3);
  }
  void OnClick_GemChangeBtn(int index) { gem = index; }
  void OnClick_LevelUpBtn() { kLevelLabel->SetText("Lv. 46"); }
  void OnClick_EquipBtn() {}
  void OnClickClose() { closed = true; }
};

// Adds nothing to PushButton. Only its being another class matters, as the maker then leaves its
// onTap empty.
class HoldButton : public PushButton {
  CLASS(HoldButton, PushButton)
};

// Its handler is named after the field, BtnAttack and OnBtnAttack, without the k and the
// underscore of the other screens.
class UIFightPanel : public ScreenPart {
  CLASS(UIFightPanel, ScreenPart)
 public:
  Part<HoldButton> BtnAttack;
  int attacks = 0;
  void OnBtnAttack() { ++attacks; }
};

class UIAskPopup : public ScreenPart {
  CLASS(UIAskPopup, ScreenPart)
 public:
  Part<TextLabel> kTitleLabel, kTextLabel;
  Part<PushButton> kYesBtn, kNoBtn;
  void OnClick_YesBtn() {}
  void OnClick_NoBtn() {}
};

class UITypePopup : public ScreenPart {
  CLASS(UITypePopup, ScreenPart)
 public:
  Part<TextLabel> kDescLabel;
  Part<TextEntry> kInput;
  void OnClick_OkBtn() {}
  void OnClickClose() {}
};

}  // namespace
// These stand outside the unnamed namespace. Fields that only the tests read, such as gem, closed
// and attacks, aren't described.
DESCRIBE(ItemCell, kIcon, kNameLabel, kLevelLabel, ParentGO)
OPERATIONS(ItemCell, OnClick_Slot)
REGISTER_CLASS(ItemCell)
DESCRIBE(CellList, mTargetItem)
REGISTER_CLASS(CellList)
DESCRIBE(GemLine, kGemSprite, kGemLabel)
DESCRIBE(UISwordInfoPopup, kNameLabel, kLevelLabel, kAttackLabel, kCriticalLabel, kDescLabel, kGradeSprite, kTypeSprite,
         kExpGaugeSpr, kWeaponTex, kLockObj, kList, kGems, kLevelUpBtn)
OPERATIONS(UISwordInfoPopup, OnClick_GemChangeBtn, OnClick_LevelUpBtn, OnClick_EquipBtn, OnClickClose)
REGISTER_CLASS(UISwordInfoPopup)
REGISTER_CLASS(HoldButton)
DESCRIBE(UIFightPanel, BtnAttack)
OPERATIONS(UIFightPanel, OnBtnAttack)
REGISTER_CLASS(UIFightPanel)
DESCRIBE(UIAskPopup, kTitleLabel, kTextLabel, kYesBtn, kNoBtn)
OPERATIONS(UIAskPopup, OnClick_YesBtn, OnClick_NoBtn)
REGISTER_CLASS(UIAskPopup)
DESCRIBE(UITypePopup, kDescLabel, kInput)
OPERATIONS(UITypePopup, OnClick_OkBtn, OnClickClose)
REGISTER_CLASS(UITypePopup)

namespace {

class TemplateTest : public testing::Test {
 protected:
  // The default settings give pictures to read. UndrawnTemplateTest passes plain ones.
  explicit TemplateTest(EngineSettings settings = OffscreenWindow()) : engine(std::move(settings)) {
    root = NewObject("UIRoot");
    root->SetLayer(LayerCamera::kInterface);
    root->Attach<ScreenScaler>();
    auto* camera = NewObject("Camera", root)->Attach<LayerCamera>();
    camera->clear = SceneCamera::Clear::Colour;
    camera->background = {0.16f, 0.24f, 0.36f, 1};
  }
  // Gives the T on the opened copy. The template is removed before the copy goes live, so anything
  // in the copy that still pointed to it would show up in the tests. The copy hangs under the root
  // before it is switched on, so that its hooks already find their place in the interface.
  template <class T>
  T* Open(const char* name) {
    SceneObject* made = MakeScreenTemplate(name);
    EXPECT_TRUE(made && !made->ownSwitch());  // its hooks must not run before somebody opens it
    SceneObject* screen = Copy(*made);
    RemoveNow(made);
    screen->HangUnder(root, false);
    screen->SwitchOn(true);
    return screen->Own<T>();
  }
  // The frame comes first, as changes made since the last one aren't in the picture yet.
  void Shot(const std::string& name) {
    engine.Frame(0.02f);
    KeepPicture(Screen::Read(), name);
  }
  Engine engine;
  SceneObject* root;
};

TEST_F(TemplateTest, AScreenIsMadeFromItsDeclarationAndWorksByName) {
  auto* popup = Open<UISwordInfoPopup>("UISwordInfoPopup");
  ASSERT_TRUE(popup);
  EXPECT_TRUE(popup->kNameLabel && popup->kWeaponTex && popup->kLockObj && popup->kLevelUpBtn && popup->kList);
  ASSERT_EQ(popup->kGems.size(), 4u);
  EXPECT_TRUE(popup->kGems[3].kGemSprite);
  EXPECT_EQ(popup->Own<ScreenClips>()->clips.size(), 3u);
  popup->kNameLabel->SetText("Crimson Edge 진홍의 검");
  // The index picks one of the four buttons and arrives as the handler's argument.
  EXPECT_EQ(Hand::Tap(popup->object(), "OnClick_GemChangeBtn", 2), "");
  EXPECT_EQ(popup->gem, 2);
  // No handler is named here: the maker has joined kLevelUpBtn to OnClick_LevelUpBtn, which writes
  // the new level.
  EXPECT_EQ(Hand::Tap(popup->kLevelUpBtn.get()), "");
  EXPECT_EQ(popup->kLevelLabel->text, "Lv. 46");
  EXPECT_EQ(Hand::Tap(popup->object(), "OnClickClose"), "");
  EXPECT_TRUE(popup->closed);
  EXPECT_EQ(popup->Below<ItemCell>()->ParentGO, &popup->object());
  Shot("screen-info");
}

// For tests that look at the scene alone and keep no picture.
class UndrawnTemplateTest : public TemplateTest {
 protected:
  UndrawnTemplateTest() : TemplateTest(EngineSettings()) {}
};

TEST_F(UndrawnTemplateTest, AClosedScreenIsSeenAgainWithoutItsOpeningClip) {
  auto* popup = Open<UIAskPopup>("UIAskPopup");
  SceneObject& screen = popup->object();
  // Opens the screen, lets one frame pass and gives what a player would see: the text's alpha and
  // the bounds within the root.
  auto seen = [&] {
    screen.SwitchOn(true);
    screen.Child("Root")->SetLocalPosition({});  // all that code puts back
    engine.Frame(0.02f);
    const WidgetBox box = BoundsOf(screen, *root);
    return std::tuple(popup->kTextLabel->ShownAlpha(), box.min, box.max);
  };
  const auto before = seen();
  // Only 0.02 s have passed, so the text has to be visible without waiting for a clip.
  EXPECT_GT(std::get<0>(before), 0.9f);
  screen.Own<ScreenClips>()->Play(1);
  // 0.6 s, after which the closing clip has left Root away from its place. Without that the
  // comparison below would prove nothing.
  for (int i = 0; i < 30; ++i) engine.Frame(0.02f);
  EXPECT_NE(screen.Child("Root")->local().position, Vec3());
  screen.SwitchOn(false);
  EXPECT_EQ(seen(), before);
}

// The tap by name reaches OnBtnAttack all the same, and just once.
TEST_F(UndrawnTemplateTest, AButtonClassOfItsOwnIsLeftWithoutTheUsualHandler) {
  auto* panel = Open<UIFightPanel>("UIFightPanel");
  ASSERT_TRUE(panel->BtnAttack);
  EXPECT_TRUE(panel->BtnAttack->onTap.empty());
  EXPECT_EQ(Hand::Tap(panel->object(), "OnBtnAttack"), "");
  EXPECT_EQ(panel->attacks, 1);
}

TEST_F(TemplateTest, SmallPopupsAreSmall) {
  auto* popup = Open<UIAskPopup>("UIAskPopup");
  popup->kTitleLabel->SetText("Notice");
  popup->kTextLabel->SetText(
      "Do you want to leave the stage? Rewards of this run are lost.\n스테이지를 나가시겠습니까?");
  Shot("screen-question");
}

TEST_F(TemplateTest, AnEntryFieldTakesText) {
  auto* popup = Open<UITypePopup>("UITypePopup");
  Shot("screen-input");
  popup->kInput->characterLimit = 4;
  // Three letters and the emoji would make 5. The x alone would fit into 4, but the text is cut at
  // the first character without room, not picked over.
  popup->kInput->Set("한국어😀x");
  EXPECT_EQ(popup->kInput->value, "한국어");  // the emoji counts two
}

}  // namespace
