/*
 * Checks screen descriptions in two ways. Small faulty texts are given to the packer, whose error
 * must name file, line and reason. Then the built-in prefab templates are walked, and each handler
 * of each button must lead to something that can be called.
 */
#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/PushButton.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/PackingError.h"
#include "tests/support/ScreenStage.h"

namespace {

TEST(ScreenFileTest, WhatNobodyWouldSeeIsRefusedWithFileAndLine) {
  const struct {
    const char *widget, *reason;
  } cases[] = {{R"({"buton": 1})", "\"buton\" is no widget"},
               {R"({"text": 1, "stile": "big"})", "\"stile\" means nothing here"},
               {R"({"text": 1, "style": "loud"})", "no such text style"},
               {R"({"text": "", "field": "kText"})", "UIMessageEventPopup describes no field kText"},
               {R"({"button": 1, "tap": "OnClick_Nothing"})", "UIMessageEventPopup has no operation OnClick_Nothing"},
               {R"({"sprite": "bar", "size": [800, 40]})", "88 larger than its room"},
               {R"({"row": [{"button": 1}, {"button": 2}, {"button": 3}, {"button": 4}]})", "larger than its room"},
               {R"({"button": 1, "tap": ["OnClickClose", "#"]})", "no repeated widget has this number"},
               {R"({"use": "Nowhere"})", "there is no template Nowhere"}};
  // The sizes follow from the window: its 760 leave 712 for a row, so a sprite of 800 is 88 too
  // wide.
  for (const auto& [widget, reason] : cases) {
    const std::string text = "// A comment: [1, {\n{\"window\": [760, 380], \"title\": \"{\", \"rows\": [\n" +
                             std::string(R"({"text": "", "field": "kTextLabel"},)") + "\n" + widget + "]}";
    const std::string told = PackingErrorOf("builtin/Screens/MessageEventPopup.screen", text);
    EXPECT_NE(told.find("MessageEventPopup.screen: line 4: "), std::string::npos) << told;
    EXPECT_NE(told.find(reason), std::string::npos) << told;
  }
  // Here the tabs ask for 560 where 548 are left.
  const std::string told = PackingErrorOf("builtin/Screens/MessageEventPopup.screen", R"(
{"window": [1120, 600], "upright": [740, 900], "title": 1, "head": [{"tabs": [1, 2, 3], "size": [560, 50]}], "rows": []})");
  EXPECT_NE(told.find("only 548 are left for it beside the title"), std::string::npos) << told;
}

// Templates written by hand name a component by its object alone, which may carry several.
TEST_F(ScreenStage, EveryButtonOfATemplateRunsAnOperationOfItsTarget) {
  int buttons = 0;
  for (const auto& file : std::filesystem::directory_iterator(ContentFolder() / "builtin/Screens")) {
    if (file.path().extension() != ".prefab") continue;
    const std::string name = file.path().stem().string();
    const auto* screen = FindBuiltIn<ObjectTemplate>("Screens/" + name);
    ASSERT_TRUE(screen) << name;
    for (const PushButton* button : screen->root()->BelowAll<PushButton>(true)) {
      for (const Handler& handler : button->onTap.list) {
        ++buttons;
        // A handler is good if it holds a call of its own, or if its target knows the named
        // operation.
        EXPECT_TRUE(handler.call || (handler.target && handler.target->CanCall(handler.operation)))
            << name << ": " << button->object().name << " runs " << handler.operation;
      }
    }
  }
  // Without a lower bound the test would also pass if the loop found no buttons.
  EXPECT_GT(buttons, 100);
}

}  // namespace
