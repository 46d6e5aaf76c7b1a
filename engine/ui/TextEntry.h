#pragma once
#include "engine/ui/Handlers.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/TextLabel.h"

// Text that the player edits; a tap on its object starts. Its label shows it, or the placeholder while it is empty.
class TextEntry : public Component, public PointerListener {
  CLASS(TextEntry, Component)
 public:
  Part<TextLabel> label;
  std::string value;  // plain, also of a masked one; written by Set
  std::string placeholder;
  bool manyLines = false;
  bool masked = false;
  int characterLimit = 0;  // in 16-bit units; 0: none
  Colour textColour, placeholderColour{0.6f, 0.65f, 0.72f, 1};
  Handlers onChanged;  // may set a shorter value again
  Handlers onSubmitted;

  void Set(std::string text, bool notify = true);
  void Clear() { Set({}); }
  bool editing() const;
  void StartEditing();
  void StopEditing();
  void Submit();
  void Type(std::string_view text);  // at the end, as the keyboard does
  void Backspace();

  void OnTapped() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void OnFilled() override;

 private:
  void Show();
  float blink_ = 0;
};
DESCRIBE(TextEntry, label, value, placeholder, manyLines, masked, characterLimit, textColour, placeholderColour,
         onChanged, onSubmitted)
