#pragma once
#include <string>
#include <string_view>

#include "engine/ui/PushButton.h"

// Buttons are pressed as players press them: with the mouse, at the place where they are seen. A list is scrolled to
// its cell first. The answer is empty, or says what kept the hand from it; then nothing was pressed.
//   EXPECT_EQ(Hand::Tap(popup->object(), "OnClick_BuyBtn"), "");
namespace Hand {
std::string Tap(const SceneObject& below, std::string_view operation, int argument = 0);  // the button that runs it
std::string Tap(const PushButton* button);
std::string Hindrance(const PushButton& button);  // where it stands now
void TapAt(Vec2 pixels);                          // passes two short frames
}  // namespace Hand
