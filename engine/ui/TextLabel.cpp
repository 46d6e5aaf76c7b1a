/*
 * Lays out a text in a box and draws it letter by letter. LaidOut compares the label with what its
 * last layout was made from and renews what differs: Shape turns text into letters, and Fit
 * chooses size and lines by way of Break. Letters are measured in shares of the font size, so Fit
 * can try sizes without shaping again. Measuring and drawing ask LaidOut first, so the label's
 * fields may be set directly in between.
 */
#include "engine/ui/TextLabel.h"

#include <cmath>

#include "engine/base/Text.h"
#include "engine/ui/InterfaceState.h"

REGISTER_CLASS(TextLabel)

namespace {

constexpr float kLinePitch = 1.25f;  // of the font size, from line to line
constexpr float kBaseline = 0.13f;   // above the lower end of a line

struct Letter : Font::Letter {
  const Font* font = nullptr;
  Colour colour;
  bool coloured = false;  // by markup
  // A "\n" becomes a letter too: one with endsLine in a label of many lines, a mere space in
  // others.
  bool space = false, breaksBefore = false, endsLine = false;
};

// The letters from first up to, but without, end. Spaces before a break lie in that range but
// don't count in width.
struct Line {
  std::size_t first = 0, end = 0;  // letters
  float width = 0;
};

// Text without its markup, and the colour that holds at each character.
struct Marked {
  std::u32string text;
  std::vector<Colour> colours;
  std::vector<bool> coloured;
};

// Reads "[RRGGBB]", "[RRGGBBAA]" or "[-]" at a place; gives its length, or 0 when it is none.
std::size_t ReadTag(std::u32string_view text, Colour& colour, bool& closes) {
  if (text.starts_with(U"[-]")) {
    closes = true;
    return 3;
  }
  // A tag is 8 or 10 characters long, so its bracket can only close at 7 or 9, and looking ten
  // characters ahead is enough.
  const std::size_t end = text.substr(0, 10).find(U']');
  if (end != 7 && end != 9) return 0;
  std::string code = "#";
  for (char32_t digit : text.substr(1, end - 1)) code += digit < 0x80 ? static_cast<char>(digit) : '?';
  if (!ToColour(code, colour)) return 0;
  closes = false;
  return end + 1;
}

// Colours nest: in "[FF0000]a[00FF00]b[-]c" the a is red, the b green and the c red again. A "[-]"
// with none open just vanishes. The three lists keep one entry for each character that stays.
Marked ReadMarkup(std::u32string_view text, bool markup) {
  Marked result;
  std::vector<Colour> open;
  for (std::size_t i = 0; i < text.size();) {
    Colour colour;
    bool closes = false;
    const std::size_t tag = markup && text[i] == U'[' ? ReadTag(text.substr(i), colour, closes) : 0;
    if (tag) {
      if (!closes)
        open.push_back(colour);
      else if (!open.empty())
        open.pop_back();
      i += tag;
      continue;
    }
    if (text[i] != U'\r') {
      result.text += text[i];
      result.colours.push_back(open.empty() ? Colour() : open.back());
      result.coloured.push_back(!open.empty());
    }
    ++i;
  }
  return result;
}

// Lines may break before and after the characters of scripts that write without spaces.
bool StandsAlone(char32_t c) {
  return (c >= 0x2E80 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFF61) || c >= 0x20000;
}
// Closing brackets, stops, small kana and the like stay on the line of the character before them.
bool NeverFirst(char32_t c) {
  constexpr std::u32string_view kMarks =
      U"、。，．・：；？！）」』】〉》〕ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ)!?.,:;%]}";
  return kMarks.find(c) != kMarks.npos;
}

}  // namespace

struct TextLabel::Layout {
  // What it was made from.
  std::string text;
  // LaidOut never puts in a null font, so its first call finds a difference and shapes the text.
  const Font* font = nullptr;
  int fontSize = -1, width = -1, height = -1;
  bool bold = false, manyLines = false, markup = false;
  Vec2 spacing;
  Overflow overflow = Overflow::Shrink;
  int firstLine = 0;

  int hiddenLines = 0;
  std::vector<Letter> letters;
  std::vector<Line> lines;
  // The font size in use, which Shrink may have made smaller than fontSize.
  float size = 0;
  Vec2 printed;
  std::uint32_t version = 0;

  void Shape();
  bool Break(float fontSize, float width);
  void Fit(float width, float height);
  float Advance(const Letter& letter) const { return letter.advance * size + spacing.x; }
  // The first line counts its size, each further one the pitch and the spacing: three lines at 20
  // without spacing take 20 + 2 * 25 = 70.
  float Height() const {
    return lines.empty() ? 0 : size + static_cast<float>(lines.size() - 1) * (size * kLinePitch + spacing.y);
  }
};

// Cuts the text into runs of one font, since the fallback steps in where the label's font lacks a
// character. Runs also end at "\n".
void TextLabel::Layout::Shape() {
  letters.clear();
  const Marked marked = ReadMarkup(ToCodePoints(text), markup);
  const Font& fallback = bold ? Font::DefaultBold() : Font::Default();
  const std::u32string_view all = marked.text;
  std::vector<Font::Letter> run;
  for (std::size_t from = 0; from < all.size();) {
    if (all[from] == U'\n') {
      Letter end;
      end.font = font;
      end.space = true;
      end.endsLine = manyLines;
      // In a label of one line the break shows as a gap of 0.3 of the font size.
      end.advance = manyLines ? 0 : 0.3f;
      letters.push_back(end);
      ++from;
      continue;
    }
    auto fontOf = [&](char32_t c) { return font == &fallback || font->Has(c) ? font : &fallback; };
    const Font* used = fontOf(all[from]);
    std::size_t end = from + 1;
    while (end < all.size() && all[end] != U'\n' && fontOf(all[end]) == used) ++end;
    run.clear();
    used->Shape(all.substr(from, end - from), run);
    for (const Font::Letter& shaped : run) {
      Letter letter;
      static_cast<Font::Letter&>(letter) = shaped;
      // The font counts characters from the start of the run, while the colours are kept for the
      // whole text.
      const std::size_t at = from + shaped.character;
      const char32_t character = all[at];
      letter.font = used;
      letter.colour = marked.colours[at];
      letter.coloured = marked.coloured[at];
      letter.space = character == U' ' || character == U'\t' || character == 0x3000;
      const char32_t before = at > 0 ? all[at - 1] : U' ';
      const bool digit = character >= U'0' && character <= U'9';  // "-5" stays whole
      letter.breaksBefore = before == U' ' || before == U'\t' || (before == U'-' && !digit) ||
                            ((StandsAlone(character) || StandsAlone(before)) && !NeverFirst(character));
      letters.push_back(letter);
    }
    from = end;
  }
}

// Breaks the text into lines of that width; says whether no word had to be broken. No width: lines end at "\n" only.
bool TextLabel::Layout::Break(float fontSize, float width) {
  // For example, with letters 10 wide, no spacing and a width of 35, the c of "ab cde" would reach
  // 40. The line closes before it with a width of 20, the space left out, and "cde" makes the next
  // line.
  size = fontSize;
  lines.clear();
  bool whole = true;
  Line line;
  std::size_t breakAt = 0;  // the last place of this line where it may end
  float beforeBreak = 0, x = 0, spaces = 0;
  auto close = [&](std::size_t end, std::size_t next, float lineWidth) {
    line.end = end;
    line.width = std::max(lineWidth, 0.0f);
    lines.push_back(line);
    line = {next, next, 0};
    breakAt = next;
  };
  for (std::size_t i = 0; i < letters.size(); ++i) {
    const Letter& letter = letters[i];
    if (letter.endsLine) {
      close(i, i + 1, x - spaces - spacing.x);
      x = spaces = 0;
      continue;
    }
    if (letter.breaksBefore && i > line.first) {
      breakAt = i;
      beforeBreak = x - spaces;
    }
    const float advance = Advance(letter);
    // A line takes its first letter even if that is too wide, or the loop would never move on.
    // Spaces may stick out, and the spacing behind the last letter isn't counted.
    if (width > 0 && !letter.space && x + advance - spacing.x > width + 0.01f && i > line.first) {
      if (breakAt > line.first) {
        // Goes back to where the line may end; the letters from there on are measured again in the
        // next line.
        i = breakAt;
        close(i, i, beforeBreak - spacing.x);
      } else {
        whole = false;
        close(i, i, x - spacing.x);
      }
      x = spaces = 0;
      --i;  // this letter begins the next line
      continue;
    }
    if (width > 0 && letter.space && i == line.first && !lines.empty()) {  // a broken line doesn't begin with a space
      ++line.first;
      breakAt = line.first;
      continue;
    }
    x += advance;
    spaces = letter.space ? spaces + advance : 0;
  }
  // Reached for an empty text as well, so there is at least one line.
  close(letters.size(), letters.size(), x - spacing.x);
  float widest = 0;
  for (const Line& each : lines) widest = std::max(widest, each.width);
  printed = {widest, Height()};
  return whole;
}

void TextLabel::Layout::Fit(float width, float height) {
  const auto full = static_cast<float>(fontSize);
  const float lineWidth = manyLines ? width : 0;
  // A size at which a word has to be broken doesn't fit, even if the box could hold the lines.
  // Half a unit too much still fits.
  auto fits = [&](float tried) {
    bool whole = Break(tried, lineWidth);
    return whole && printed.x <= width + 0.5f && printed.y <= height + 0.5f;
  };
  switch (overflow) {
    case Overflow::ResizeFreely:
      Break(full, 0);
      return;
    case Overflow::GrowDown:
      // Breaks at the width even without manyLines, unlike Clamp and Shrink; LaidOut then takes
      // the height from the result.
      Break(full, width);
      return;
    case Overflow::Clamp: {
      Break(full, lineWidth);
      std::size_t fitting = lines.size();
      while (fitting > 1 && full + static_cast<float>(fitting - 1) * (full * kLinePitch + spacing.y) > height + 0.5f)
        --fitting;
      hiddenLines = static_cast<int>(lines.size() - fitting);
      const std::ptrdiff_t first = std::clamp(firstLine, 0, hiddenLines);
      lines = {lines.begin() + first, lines.begin() + first + static_cast<std::ptrdiff_t>(fitting)};
      printed.y = Height();
      // A line that is still too wide loses letters at its end.
      for (Line& line : lines)
        while (line.width > width + 0.5f && line.end > line.first) line.width -= Advance(letters[--line.end]);
      printed.x = std::min(printed.x, width);
      return;
    }
    case Overflow::Shrink: {
      if (fits(full)) return;
      int low = 1, high = fontSize;  // low counts as fitting
      // Halves the range between a size that fits and one that doesn't. If 13 is the largest that
      // fits and fontSize is 20, it tries 10, 15, 12, 13 and 14.
      while (high - low > 1) {
        const int middle = (low + high) / 2;
        (fits(static_cast<float>(middle)) ? low : high) = middle;
      }
      // The last try may have been one that didn't fit, like 14 above, and has left its lines
      // behind.
      Break(static_cast<float>(low), lineWidth);
    }
  }
}

TextLabel::TextLabel() : layout_(std::make_unique<Layout>()) {}
TextLabel::~TextLabel() = default;

void TextLabel::SetText(std::string newText) {
  text = std::move(newText);
  // These two change width and height, so the text is laid out at once and a caller can read the
  // new size.
  if (overflow == Overflow::ResizeFreely || overflow == Overflow::GrowDown) LaidOut();
}

const TextLabel::Layout& TextLabel::LaidOut() {
  Layout& layout = *layout_;
  const Font* used = font && font->usable() ? font.get() : bold ? &Font::DefaultBold() : &Font::Default();
  const bool sameLetters = layout.text == text && layout.font == used && layout.bold == bold &&
                           layout.manyLines == manyLines && layout.markup == markup;
  const bool resizes = overflow == Overflow::ResizeFreely || overflow == Overflow::GrowDown;
  // When the label resizes, height is a result, so a change of it alone calls for no new layout.
  if (sameLetters && layout.fontSize == fontSize && layout.spacing == spacing && layout.overflow == overflow &&
      layout.firstLine == firstLine && layout.width == width && (resizes || layout.height == height))
    return layout;
  layout.text = text;
  layout.font = used;
  layout.bold = bold;
  layout.manyLines = manyLines;
  layout.markup = markup;
  layout.fontSize = fontSize;
  layout.spacing = spacing;
  layout.overflow = overflow;
  layout.firstLine = firstLine;
  // A new size or box keeps the letters and only breaks them anew.
  if (!sameLetters) layout.Shape();
  layout.Fit(static_cast<float>(width), static_cast<float>(height));
  if (overflow == Overflow::ResizeFreely) width = std::max(2, static_cast<int>(std::ceil(layout.printed.x)));
  if (resizes) height = std::max(fontSize, static_cast<int>(std::ceil(layout.printed.y)));
  // Stored after the resizing; the earlier width would differ from the label's at the next call
  // and cause another layout.
  layout.width = width;
  layout.height = height;
  ++layout.version;
  return layout;
}

Vec2 TextLabel::TextSize() {
  // An empty text still has one line in the layout, but counts as no size here.
  return LaidOut().letters.empty() ? Vec2() : layout_->printed;
}
float TextLabel::ShownFontSize() {
  return LaidOut().size;
}

int TextLabel::HiddenLines() {
  return overflow == Overflow::Clamp ? LaidOut().hiddenLines : 0;
}

void TextLabel::TakeNativeSize() {
  const Overflow before = overflow;
  // Borrowed so that LaidOut sets width and height. With the old overflow back, the next call fits
  // the text again, now into the new box.
  overflow = Overflow::ResizeFreely;
  LaidOut();
  overflow = before;
}

// Reports a change once: the version stands for the layout, the other values for what affects the
// drawing beyond it.
bool TextLabel::Changed() {
  const std::uint32_t version = LaidOut().version;
  const Shown now{version,        alignment,   effect,         effectColour,
                  effectDistance, gradientTop, gradientBottom, Interface::Current().state().pixelsPerUnit};
  if (now == shown_) return false;
  shown_ = now;
  return true;
}

void TextLabel::Draw(WidgetShape& shape) {
  const Layout& layout = LaidOut();
  if (layout.letters.empty()) return;
  Interface::State& state = Interface::Current().state();
  const float scale = std::max(state.letterScale, 0.01f);
  const int pixels = std::clamp(static_cast<int>(std::lround(layout.size * scale)), 1, 400);
  const Rect box = LocalBox();
  const Vec2 side = ShareOf(pivot);
  const float across = alignment == Alignment::Automatic ? side.x
                       : alignment == Alignment::Left    ? 0
                       : alignment == Alignment::Center  ? 0.5f
                                                         : 1;
  // y grows upwards, and the pivot's share divides the room left over: a box from 0 to 100, 40
  // printed and a share of 0.5 give 0 + 40 + 30 = 70.
  const float top = box.y + layout.printed.y + (box.height - layout.printed.y) * side.y;
  // Only the drawn place is rounded to whole pixels; the pen stays exact, so the error doesn't add
  // up along a line.
  auto snapped = [&](float units) { return std::round(units * scale) / scale; };

  auto drawAll = [&](Vec2 shift, const Colour* only) {
    // At size 20 the first baseline lies 17.4 below the top.
    float baseline = top - layout.size + layout.size * kBaseline;
    for (const Line& line : layout.lines) {
      float pen = box.x + (box.width - line.width) * across;
      const float y = snapped(baseline);
      for (std::size_t i = line.first; i < line.end; ++i) {
        const Letter& letter = layout.letters[i];
        const DrawnLetter& drawn = state.letters.Find(*letter.font, letter.glyph, pixels);
        // Without a page there is nothing to draw, but the pen still moves on.
        if (drawn.page) {
          Colour bottomColour, topColour;
          if (only) {
            bottomColour = topColour = *only;
          } else if (letter.coloured) {
            // A letter coloured by markup takes no gradient, only the label's alpha, so it fades
            // with the rest.
            bottomColour = topColour = {letter.colour.r, letter.colour.g, letter.colour.b, letter.colour.a * colour.a};
          } else {
            bottomColour = colour * gradientBottom;
            topColour = colour * gradientTop;
          }
          shape.Use(drawn.page, DrawCall::Look::Letters);
          shape.Quad({snapped(pen + letter.shift.x * layout.size) + drawn.box.x / scale + shift.x,
                      y + letter.shift.y * layout.size + drawn.box.y / scale + shift.y, drawn.box.width / scale,
                      drawn.box.height / scale},
                     drawn.uv, Packed(bottomColour), Packed(topColour));
        }
        pen += layout.Advance(letter);
      }
      baseline -= layout.size * kLinePitch + layout.spacing.y;
    }
  };

  // The effect is drawn before the letters, so that it lies behind them. Shadow is one copy,
  // Outline8 has eight, and another outline has the four corners.
  if (effect != Effect::None) {
    Colour shade = effectColour;
    shade.a *= colour.a;
    const Vec2 d = effectDistance;
    drawAll({d.x, -d.y}, &shade);
    if (effect != Effect::Shadow)
      for (Vec2 shift : {Vec2{-d.x, d.y}, Vec2{d.x, d.y}, Vec2{-d.x, -d.y}}) drawAll(shift, &shade);
    if (effect == Effect::Outline8)
      for (Vec2 shift : {Vec2{-d.x, 0}, Vec2{d.x, 0}, Vec2{0, d.y}, Vec2{0, -d.y}}) drawAll(shift, &shade);
  }
  drawAll({}, nullptr);
}

// Works on bytes: a tag is plain ASCII, so it is as long in bytes as in characters, and other
// bytes are copied as they are. "[FF0000]Hi[-]" gives "Hi".
std::string WithoutMarkup(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size();) {
    if (text[i] == '[') {
      const std::size_t length = std::min<std::size_t>(10, text.size() - i);
      std::u32string ahead;
      for (std::size_t j = 0; j < length; ++j) ahead += static_cast<unsigned char>(text[i + j]);
      Colour colour;
      bool closes = false;
      if (const std::size_t tag = ReadTag(ahead, colour, closes)) {
        i += tag;
        continue;
      }
    }
    plain += text[i++];
  }
  return plain;
}
