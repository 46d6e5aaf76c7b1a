/*
 * Reveals a text in the label over time. SetText stores it and empties the label, then OnFrame
 * adds letters as time passes until EndScroll writes the whole.
 */
#include "game/ui/framework/FLabelTextShow.h"

#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/TextLabel.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(FLabelTextShow)

void FLabelTextShow::SetText(const std::string& text, bool b) {
  _textshowcount = 0;
  _waittime = 0;
  _textscroll = b;
  if (b) _text = text;
  textlocalize(kLabel, b ? "" : text);
}

void FLabelTextShow::SetText(const std::string& text, bool b, bool bbCode) {
  // Stays set for later calls that don't name it.
  _bbCode = bbCode;
  SetText(text, b);
}

void FLabelTextShow::EndScroll() {
  // Stops the writing first, so OnFrame doesn't shorten the label again.
  _textscroll = false;
  textlocalize(kLabel, _text);
}

void FLabelTextShow::ResetText() {
  _textscroll = false;
  textlocalize(kLabel, "");
}

void FLabelTextShow::OnFrame() {
  if (!_textscroll || _text.empty()) return;
  const std::u16string units = ToUnits(_text);
  const int count = static_cast<int>(units.size());
  if (count < _textshowcount) return;
  _waittime += Clock::FrameTime();
  if (_waittime < kCharSpeed) return;

  do {  // a long frame brings several letters
    // Jumps to the closing bracket, and the step below goes past it: "[b]A" shows "[b]" first,
    // then all. A bracket that is never closed counts as a letter.
    if (_bbCode && units[_textshowcount] == u'[') {
      const std::size_t end = units.find(u']', static_cast<std::size_t>(_textshowcount));
      if (end != units.npos) _textshowcount = static_cast<int>(end);
    }
    ++_textshowcount;
    _waittime -= kCharSpeed;
  } while (kCharSpeed > 0 && _waittime >= kCharSpeed && _textshowcount < count);
  if (_textshowcount >= count) return EndScroll();
  textlocalize(kLabel, FirstUnits(_text, static_cast<std::size_t>(_textshowcount)));
}
