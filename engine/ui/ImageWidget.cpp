/*
 * Turns a part of a texture into quads in the manner that the widget's style asks for. Changed
 * tells whether a setting differs from what was seen last, and DrawPicture fills the shape anew.
 * Sliced and tiled pictures and plain ones go through one helper that converts pixels to texture
 * shares and shades the corners; a radial filling makes its own quads.
 */
#include "engine/ui/ImageWidget.h"

#include <array>
#include <cmath>

#include "engine/ui/WidgetShape.h"

REGISTER_CLASS(ImageWidget)

bool ImageWidget::Changed() {
  // The first call finds a difference, as shown_ begins with a fill of -1. The new state is
  // remembered at once, so a caller that gets true must redraw: the next call says false.
  Shown now{style, fill, fillDirection, invertFill, gradientOn, gradientTop, gradientBottom};
  if (now == shown_) return false;
  shown_ = now;
  return true;
}

namespace {

// A stretch of one axis: where it lies in the widget and in the texture.
struct Stretch {
  float from, to, textureFrom, textureTo;
};

// The three stretches of a sliced sprite. Borders that don't fit are squeezed.
std::array<Stretch, 3> Slices(float from, float size, float texture, float textureSize, float first, float last,
                              float pixelSize) {
  // Borders of 40 and 40 pixels at a pixelSize of 0.5 need 40 units. In a box of 30 they are
  // scaled by 0.75 to 15 each, and nothing is left for the middle. The lower bound avoids a
  // division by zero when there are no borders.
  const float squeeze = std::min(1.0f, size / std::max((first + last) * pixelSize, 1e-3f)) * pixelSize;
  const float a = from + first * squeeze, b = from + size - last * squeeze;
  return {{{from, a, texture, texture + first},
           {a, b, texture + first, texture + textureSize - last},
           {b, from + size, texture + textureSize - last, texture + textureSize}}};
}

// A sector of the box that begins at the top and goes clockwise, as quads from the centre to the edge.
void RadialQuads(WidgetShape& shape, Rect box, Rect uv, float fill, bool backward, std::uint32_t colour) {
  constexpr float kTurn = 6.2831853f;
  // Shares of a turn at which the edge passes a corner of the box. A sector must stop there, or
  // its straight outer side would cut the corner off.
  const std::array<float, 6> corners{0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
  auto corner = [&](float turn) {
    const float angle = (backward ? -turn : turn) * kTurn, x = std::sin(angle), y = std::cos(angle);
    // Stretches the direction until it meets the edge of a unit box: an eighth of a turn gives (1,
    // 1), the upper right corner, whatever the proportions of the real box.
    const float reach = 0.5f / std::max(std::abs(x), std::abs(y));
    const Vec2 share{0.5f + x * reach, 0.5f + y * reach};
    return DrawVertex{{box.x + share.x * box.width, box.y + share.y * box.height, 0},
                      {uv.x + share.x * uv.width, uv.y + share.y * uv.height},
                      colour};
  };
  const DrawVertex centre{
      {box.x + box.width / 2, box.y + box.height / 2, 0}, {uv.x + uv.width / 2, uv.y + uv.height / 2}, colour};
  // A fill of 0.5 gives three sectors, up to 0.125, 0.375 and 0.5. The last point is repeated
  // because shapes are made of four vertices each.
  for (std::size_t i = 0; i + 1 < corners.size() && corners[i] < fill; ++i) {
    const DrawVertex a = corner(corners[i]), b = corner(std::min(corners[i + 1], fill));
    shape.vertices.insert(shape.vertices.end(), {centre, a, b, b});
  }
}

}  // namespace

void ImageWidget::DrawPicture(WidgetShape& shape, Texture* texture, Rect pixels, const Atlas::Sprite* borders,
                              float pixelSize) {
  Rect box = LocalBox();
  if (box.width <= 0 || box.height <= 0 || pixels.width <= 0 || pixels.height <= 0) return;
  shape.Use(texture);
  const float across = 1 / static_cast<float>(std::max(texture->width(), 1)),
              up = 1 / static_cast<float>(std::max(texture->height(), 1));
  // Heights are measured in the whole box, so the gradient runs across all slices and tiles
  // instead of beginning again in each.
  auto shade = [&, whole = box](float y) {
    if (!gradientOn) return Packed(colour);
    return Packed(colour * Lerp(gradientBottom, gradientTop, (y - whole.y) / whole.height));
  };
  auto quad = [&](const Stretch& x, const Stretch& y) {
    // Leaves out stretches without size, such as a squeezed middle or a border of 0.
    if (x.to <= x.from || y.to <= y.from) return;
    shape.Quad({x.from, y.from, x.to - x.from, y.to - y.from},
               {x.textureFrom * across, y.textureFrom * up, (x.textureTo - x.textureFrom) * across,
                (y.textureTo - y.textureFrom) * up},
               shade(y.from), shade(y.to));
  };
  Stretch wide{box.x, box.x + box.width, pixels.x, pixels.x + pixels.width};
  Stretch high{box.y, box.y + box.height, pixels.y, pixels.y + pixels.height};

  // Without borders a sliced picture is drawn as one plain quad further down.
  if (style == Style::Sliced && borders) {
    const auto columns = Slices(box.x, box.width, pixels.x, pixels.width, static_cast<float>(borders->borderLeft),
                                static_cast<float>(borders->borderRight), pixelSize);
    const auto rows = Slices(box.y, box.height, pixels.y, pixels.height, static_cast<float>(borders->borderBottom),
                             static_cast<float>(borders->borderTop), pixelSize);
    for (const Stretch& row : rows)
      for (const Stretch& column : columns) quad(column, row);
    return;
  }

  if (style == Style::Tiled) {
    constexpr float kMostTiles = 64;
    // Tiles grow when more than 64 would be needed along an axis, which limits the vertices: a box
    // of 1000 gets tiles of at least 15.625.
    const float width = std::max(pixels.width * pixelSize, box.width / kMostTiles),
                height = std::max(pixels.height * pixelSize, box.height / kMostTiles);
    for (float y = 0; y < box.height; y += height) {
      const float rowShare = std::min(1.0f, (box.height - y) / height);
      for (float x = 0; x < box.width; x += width) {
        // The last tile is cut in the box and in the texture alike: with tiles of 40 in a box of
        // 100, the third shows half of its picture.
        const float share = std::min(1.0f, (box.width - x) / width);
        quad({box.x + x, box.x + x + width * share, pixels.x, pixels.x + pixels.width * share},
             {box.y + y, box.y + y + height * rowShare, pixels.y, pixels.y + pixels.height * rowShare});
      }
    }
    return;
  }

  if (style == Style::Filled && fill < 1) {
    if (fillDirection == Direction::Radial) {
      const Rect uv{pixels.x * across, pixels.y * up, pixels.width * across, pixels.height * up};
      return RadialQuads(shape, box, uv, fill, invertFill, Packed(colour));
    }
    // Cuts box and texture by the same share, so the picture is uncovered and not squeezed. A
    // width of 200 with a fill of 0.25 shows 0 to 50, or 150 to 200 when inverted.
    Stretch& cut = fillDirection == Direction::Horizontal ? wide : high;
    const float size = (cut.to - cut.from) * fill, textureSize = (cut.textureTo - cut.textureFrom) * fill;
    if (invertFill)
      cut.from = cut.to - size, cut.textureFrom = cut.textureTo - textureSize;
    else
      cut.to = cut.from + size, cut.textureTo = cut.textureFrom + textureSize;
  }
  quad(wide, high);
}
