#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/AtlasSprite.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/ScreenPlan.h"
#include "engine/ui/TextLabel.h"

class Panel;

// Builds the object of a screen from what its class declares: its Part fields, its tap handlers and its plan. The
// template is in no scene and switched off, and the caller's: hang it into one, or copy and remove it. The object is
// named as the class without "UI", or as told. The depth is that of its panel: higher in front.
// None for an unknown class, or one that is no ScreenPart.
SceneObject* MakeScreenTemplate(std::string_view className, std::string name = {}, int depth = 0);

// The button below an object that calls that operation with that argument, or none.
PushButton* ButtonFor(const SceneObject& below, std::string_view operation, int argument = 0);

// What the MakeParts of screens, units, lists and tab bars build with. Boxes lie around their centre; x, y are that
// centre, from their parent's place.
class TemplateMaker {
 public:
  explicit TemplateMaker(ScreenPart& screen, int depth = 0) : screen_(&screen), depth_(depth) {}
  ScreenPart& screen() const { return *screen_; }

  // The game's own care for each label that is made: its language and font. "#12" stands for the text 12.
  static inline void (*dressLabel)(TextLabel&) = nullptr;

  // The field that the part is made for, and the plan of the class that declares it.
  const std::string& field() const { return field_; }
  const ScreenPlan& plan() const { return *plan_; }
  std::string CellClass() const;    // as Cell(...) says for this field
  int Length(int usual = 3) const;  // as Length(...) says for this field

  static SceneObject& Object(SceneObject& parent, std::string name, Vec2 at = {});
  TextLabel& Label(SceneObject& parent, std::string name, Rect box, std::string text, int fontSize = 20);
  AtlasSprite& Sprite(SceneObject& parent, std::string name, Rect box, std::string sprite, int depth = 1);
  PushButton& Button(SceneObject& parent, std::string name, Rect box, std::string caption, bool accent = false);
  SceneObject& Front(SceneObject& parent, std::string name);          // in front of clip panels
  Panel& ClipPanel(SceneObject& parent, std::string name, Rect box);  // with a ScrollArea and a background to drag

  // A unit or cell of that class on an object of its own, with its parts; size becomes the room it takes.
  ScreenPart* Unit(SceneObject& parent, std::string name, std::string_view className, Vec2* size = nullptr);

  // What ScreenPart::MakeParts does: a screen gets its window, a unit its fields and a plate behind them.
  Vec2 MakeScreen(ScreenPart& screen);
  Vec2 MakeUnit(ScreenPart& unit);

 private:
  struct Block;
  struct Filling;
  struct PartField;
  void AddField(Filling& filling, const std::string& name, const FieldType& type, void* value);
  void AddPart(Filling& filling, const std::string& name, const FieldType& type, void* value);
  Component* AddUnit(Filling& filling, const PartField& field);
  Component* AddLabel(Filling& filling, const PartField& field);
  TextLabel* AddLabelOf(const Filling& filling, const PartField& field);
  Component* AddButton(Filling& filling, const PartField& field);
  Component* AddPicture(Filling& filling, const PartField& field);
  Component* AddControl(Filling& filling, const PartField& field);
  void AddButtons(Filling& filling);
  void AddGroups(Filling& filling);
  void AddPlaces(Filling& filling);
  void Fill(Filling& filling);
  Vec2 MakeWindow(const Filling& filling, SceneObject& root);
  void AddTitle(const Filling& filling, SceneObject& root, Vec2 window);
  TextLabel& TitleLabel(SceneObject& parent, std::string name, Rect box, std::string text);
  void AddCorners(const Filling& filling, SceneObject& under, Vec2 size);
  void AddTapButton(Filling& filling, const std::string& operation);
  static void AddPlate(SceneObject& object, Vec2 size);
  static Vec2 ArrangeUnit(std::vector<Block>& blocks);
  static Vec2 Arrange(const std::vector<Block>& blocks, float width);
  static void ArrangeOverScene(const std::vector<Block>& blocks);
  void MakeClips(SceneObject& screen, const ScreenPlan& plan);

  ScreenPart* screen_;
  const ScreenPlan* plan_ = nullptr;
  std::string field_;
  int depth_ = 0;  // of the screen's panel
};
