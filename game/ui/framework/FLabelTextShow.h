#pragma once
#include "engine/scene/Component.h"

class TextLabel;

// Writes a text letter by letter.
class FLabelTextShow : public Component {
  CLASS(FLabelTextShow, Component)
 public:
  Part<TextLabel> kLabel;
  float kCharSpeed = 0.03f;  // seconds of game time a letter

  void SetText(const std::string& text, bool b);               // b false: the whole text at once
  void SetText(const std::string& text, bool b, bool bbCode);  // bbCode: a tag in brackets counts as one letter
  void EndScroll();                                            // the rest at once
  void ResetText();
  bool TextScroll() const { return _textscroll; }  // still writing

  void OnFrame() override;

 private:
  bool _textscroll = false;
  std::string _text;
  int _textshowcount = 0;  // 16-bit units
  float _waittime = 0;
  bool _bbCode = false;
};
DESCRIBE(FLabelTextShow, kLabel, kCharSpeed)
