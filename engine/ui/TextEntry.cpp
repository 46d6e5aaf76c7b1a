/*
 * Keeps and shows a text that the player types. Set is the way into value: it cleans the text,
 * shows it and then reports a change, and Type and Backspace go through it. Which entry is edited
 * is held in the shared interface state, so there is one at a time, and OnFrame feeds only that
 * one from Input.
 */
#include "engine/ui/TextEntry.h"

#include <cmath>

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/ui/InterfaceState.h"

REGISTER_CLASS(TextEntry)

void TextEntry::Set(std::string text, bool notify) {
  // An entry of one line drops line breaks without putting a space there: "a\nb" becomes "ab".
  if (!manyLines) text = Replaced(Replaced(std::move(text), "\r", ""), "\n", "");
  if (characterLimit > 0) text = FirstUnits(text, static_cast<std::size_t>(characterLimit));
  const bool changed = text != value;
  // Stored before the handlers are called, so that one of them may call Set again.
  value = std::move(text);
  Show();
  if (changed && notify) onChanged.Call();
}

void TextEntry::Show() {
  if (!label) return;
  std::string shown = masked ? std::string(UnitCount(value), '*') : value;
  const bool empty = value.empty() && !editing();
  if (editing()) shown += Input::Composed() + (std::fmod(blink_, 1.0f) < 0.5f ? "|" : " ");
  // The player's own brackets are shown as typed, not read as colour tags.
  label->markup = false;
  label->colour = empty ? placeholderColour : textColour;
  label->SetText(empty ? placeholder : shown);
}

bool TextEntry::editing() const {
  return Interface::Current().state().edited == this;
}

void TextEntry::StartEditing() {
  if (editing() || !Live()) return;
  // The other entry stops first, while it still counts as edited; its StopTyping would otherwise
  // end the typing begun below.
  if (TextEntry* other = Interface::Current().state().edited.get()) other->StopEditing();
  Interface::Current().state().edited = this;
  blink_ = 0;
  Input::StartTyping();
  Show();
}

void TextEntry::StopEditing() {
  if (!editing()) return;
  Interface::Current().state().edited = nullptr;
  Input::StopTyping();
  Show();
}

void TextEntry::Submit() {
  // Editing ends first, so a handler may start it anew.
  StopEditing();
  onSubmitted.Call();
}

void TextEntry::Type(std::string_view text) {
  Set(value + std::string(text));
}

void TextEntry::Backspace() {
  std::u32string characters = ToCodePoints(value);
  if (characters.empty()) return;
  // A character above 0xFFFF takes two 16-bit units, and removing one would leave half of it.
  const std::size_t last = characters.back() > 0xFFFF ? 2 : 1;
  Set(FirstUnits(value, UnitCount(value) - last));
}

void TextEntry::OnTapped() {
  StartEditing();
}
void TextEntry::OnEnabled() {
  Show();
}
void TextEntry::OnDisabled() {
  StopEditing();
}
void TextEntry::OnFilled() {
  Show();
}

void TextEntry::OnFrame() {
  if (!editing()) return;
  const int blinks = static_cast<int>(blink_ * 2);
  blink_ += Clock::RealFrameTime();
  if (!Input::Typed().empty()) Type(Input::Typed());
  if (Input::Struck(Key::kBackspace)) Backspace();
  if (Input::WentDown(Key::kReturn)) return manyLines ? Type("\n") : Submit();
  if (Input::WentDown(Key::kEscape)) return StopEditing();
  // Shown anew only when the cursor flips, every half second, or while text is being composed.
  if (static_cast<int>(blink_ * 2) != blinks || !Input::Composed().empty()) Show();
}
