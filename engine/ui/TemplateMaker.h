#pragma once
#include <string>
#include <string_view>

#include "engine/ui/AtlasSprite.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/ScreenPlan.h"
#include "engine/ui/TextLabel.h"

class Panel;

// Builds the object of a screen from what its class declares: its fields, its operations and its plan. The template is
// in no scene and switched off; copies of it are used. None for an unknown class.
SceneObject* MakeScreenTemplate(std::string_view className);

// What the MakeParts of lists, tab bars and the like build with. All it makes is in no scene: no hook runs.
class TemplateMaker {
 public:
  explicit TemplateMaker(ScreenPart& screen);
  ScreenPart& screen() const { return *screen_; }
  const ScreenPlan& plan() const { return plan_; }  // of the part that is being filled

  // Objects and widgets, below a parent and centred at a place in its space.
  SceneObject& Object(SceneObject& parent, std::string name, Vec2 at = {});
  TextLabel& Label(SceneObject& parent, std::string name, Rect box, std::string text = {}, int fontSize = 22);
  AtlasSprite& Sprite(SceneObject& parent, std::string name, Rect box, std::string sprite);
  PushButton& Button(SceneObject& parent, std::string name, Rect box, std::string caption);
  Panel& ClipPanel(SceneObject& parent, std::string name, Rect box);  // with a ScrollArea

  // A unit or cell of that class, its parts made. None for an unknown class.
  ScreenPart* Unit(SceneObject& parent, std::string name, std::string_view className, Vec2 at = {});

  // Lays out all declared fields of a part below its object, in a box around the object's centre.
  void FillFields(ScreenPart& part, Vec2 size);

 private:
  ScreenPart* screen_;
  ScreenPlan plan_;
};
