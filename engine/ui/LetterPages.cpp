/*
 * Draws a letter once for each font, glyph and size and keeps it on a texture page. Pages fill in
 * rows from the left, and just the last one takes new letters.
 */
#include "engine/ui/LetterPages.h"

#include "engine/ui/Font.h"

static constexpr int kPageSize = 1024, kGap = 1;

const DrawnLetter& LetterPages::Find(const Font& font, std::uint32_t glyph, int pixels) {
  // The size has the lowest 16 bits, so it must stay below 65536 or it would run into the glyph.
  const std::uint64_t key = static_cast<std::uint64_t>(font.number()) << 48 | static_cast<std::uint64_t>(glyph) << 16 |
                            static_cast<std::uint64_t>(pixels);
  auto [place, added] = letters_.try_emplace(key);
  DrawnLetter& letter = place->second;
  if (!added) return letter;
  int left = 0, bottom = 0, x = 0, y = 0;
  const Picture picture = font.Draw(glyph, pixels, left, bottom);
  // A letter without a picture, or too big for a page, stays stored without one and isn't drawn
  // again.
  if (picture.empty() || !Place(picture.width, picture.height, x, y)) return letter;
  letter.page = pages_.back().get();
  letter.page->SetPart(x, y, picture);
  const auto size = static_cast<float>(kPageSize), width = static_cast<float>(picture.width),
             height = static_cast<float>(picture.height);
  letter.uv = {static_cast<float>(x) / size, static_cast<float>(y) / size, width / size, height / size};
  letter.box = {static_cast<float>(left), static_cast<float>(bottom), width, height};
  return letter;
}

bool LetterPages::Place(int width, int height, int& x, int& y) {
  if (width + kGap > kPageSize || height + kGap > kPageSize) return false;
  if (x_ + width + kGap > kPageSize) {
    x_ = 0;
    y_ += rowHeight_;
    rowHeight_ = 0;
  }
  // Checked after the row change, which raises y_ and may itself run past the page.
  if (pages_.empty() || y_ + height + kGap > kPageSize) {
    pages_.push_back(std::make_unique<Texture>(Picture(kPageSize, kPageSize)));
    pages_.back()->name = "letters";
    x_ = y_ = rowHeight_ = 0;
  }
  x = x_;
  y = y_;
  x_ += width + kGap;
  rowHeight_ = std::max(rowHeight_, height + kGap);
  return true;
}
