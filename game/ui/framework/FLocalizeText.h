#pragma once
#include "game/ui/framework/FLocalizeString.h"

class TextLabel;

// Gives the label on its object the language's font whenever its text is set.
class FLocalizeText : public Component {
  CLASS(FLocalizeText, Component)
 public:
  bool kFixedFont = false;  // the label keeps its own
  int FontSize = 0;         // the label's own; 0 until it was seen

  void SetLabel(int id);
  void SetLabel(const std::string& text);
  void SetLabel(int formatID, const TextArguments& arguments);
  void SetLabel(const std::string& format, const TextArguments& arguments);
  int GetTextLength() const;  // in 16-bit units; -1 without a label
};
DESCRIBE(FLocalizeText, kFixedFont, FontSize)

// Gives the label on its object a fixed text in the player's language.
class FLocalizeLabel : public Component {
  CLASS(FLocalizeLabel, Component)
 public:
  int Key = -1;  // of the text; -1: the label keeps its own
  int FontSize = 0;

  void OnFirstFrame() override { OnLocalize(); }
  void OnLocalize();
};
DESCRIBE(FLocalizeLabel, Key, FontSize)
