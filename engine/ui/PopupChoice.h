#pragma once
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Handlers.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/TextLabel.h"

// A drop-down list: a tap on its object opens it below or above.
class PopupChoice : public Component, public PointerListener {
  CLASS(PopupChoice, Component)
 public:
  struct Item {
    std::string text;
    int data = 0;
    friend bool operator==(const Item&, const Item&) = default;
  };
  NESTED_ENUM(Position, std::uint8_t, Auto, Above, Below)

  std::vector<Item> items;
  Part<TextLabel> label;  // shows the chosen text
  Ref<Font> font;
  int fontSize = 20;
  float fontScale = 1;
  Colour textColour, backgroundColour{0.1f, 0.13f, 0.2f, 1}, highlightColour{0.24f, 0.62f, 0.95f, 1};
  Ref<Atlas> atlas;  // none: the house atlas
  std::string backgroundSprite = "panel", highlightSprite = "cell";
  Vec2 padding{8, 6};
  int overlap = 0;
  Position position = Position::Auto;
  bool separatePanel = true;
  Handlers onChanged;

  void Clear();
  void Add(std::string text, int data = 0) { items.push_back({std::move(text), data}); }
  void Choose(int index, bool notify = true);
  int chosen() const { return chosen_; }  // -1: none
  const std::string& CurrentText() const;
  int CurrentData() const;

  virtual void Show();  // one list at most is open anywhere
  virtual void Close();
  static PopupChoice* Open();
  bool Owns(const SceneObject& other) const;  // its own object or one of its open list

  void Highlight(int index);

  void OnTapped() override;
  void OnDisabled() override;

 protected:
  Ref<SceneObject> list_;
  std::vector<Ref<TextLabel>> rows_;
  Ref<AtlasSprite> highlight_;

 private:
  void HangList(const Widget& widget, SceneObject& panel, float height);
  float AddRows(float border, float row, int depth);
  int chosen_ = -1;
};
DESCRIBE(PopupChoice::Item, text, data)
DESCRIBE(PopupChoice, items, label, font, fontSize, fontScale, textColour, backgroundColour, highlightColour, atlas,
         backgroundSprite, highlightSprite, padding, overlap, position, separatePanel, onChanged)
