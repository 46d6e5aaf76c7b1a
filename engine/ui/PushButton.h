#pragma once
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Handlers.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/TextLabel.h"

// Makes its object a button: tints and changes a widget's look, and calls its handlers when tapped. Switched off
// (SwitchOn) it looks disabled and calls none, but still blocks what lies below it.
class PushButton : public Component, public PointerListener {
  CLASS(PushButton, Component)
 public:
  Handlers onTap;
  Part<Widget> target;  // what it tints; none: the widget on its object
  Colour hoverColour{0.9f, 0.95f, 1, 1}, pressedColour{0.7f, 0.75f, 0.85f, 1},  // tints: times the target's own colour
      disabledColour{0.5f, 0.5f, 0.55f, 0.7f};
  float tintTime = 0.1f;
  std::string normalSprite, hoverSprite, pressedSprite, disabledSprite;  // empty: the normal one, or unchanged

  // The hint which key works it; without one of the three parts there is none.
  Part<AtlasSprite> SprKeyLabel;  // frame behind the key's name
  Part<TextLabel> LbKey;
  Part<AtlasSprite> SprKey;     // picture of a mouse or gamepad button
  Part<SceneObject> psOnClick;  // its particles when tapped

  void SwitchOn(bool on);                             // its look follows, seen or not
  void SetButtonSpriteName(const std::string& name);  // for all states
  void ShowKeyMapping(int key);
  void HideKeyMapping();

  void OnPressed(bool down) override;
  void OnTapped() override;
  void OnHovered(bool over) override;
  void OnDraggedOut(SceneObject* under) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

 protected:
  enum class State : std::uint8_t { Normal, Hover, Pressed, Disabled };
  virtual void SetState(State state, bool atOnce);

 private:
  Widget* Target() const;
  void Tint(float share);
  State state_ = State::Normal;
  Colour own_, tint_, from_, to_;  // the target's colour without a tint; the present tint and its change
  float changed_ = 1;              // share of the change that is done
  bool tinted_ = false, created_ = false;
};
DESCRIBE(PushButton, onTap, target, hoverColour, pressedColour, disabledColour, tintTime, normalSprite, hoverSprite,
         pressedSprite, disabledSprite, SprKeyLabel, LbKey, SprKey, psOnClick)
