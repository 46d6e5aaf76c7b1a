/*
 * Paints a set of interface sprites from formulas and joins them with the game's own sprites into
 * one atlas. A canvas hands out places from left to right and row by row, and asks a painter for
 * the colour of each point; the painters turn distances into coverage and lay colours over one
 * another. Places follow from the order of the calls alone, so a run that paints and one that
 * doesn't get the same ones. The atlas is built on first use and kept in the interface state,
 * while its picture comes from a call given to the texture.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "engine/assets/AssetPackage.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/InterfaceState.h"

// The sprites of screens that nobody drew: dark glass, thin light edges and one accent colour. Everything is painted
// from distances to shapes, at twice the size it is shown in.

namespace {

// Each sprite has kEdge points of its own colour around it, so two neighbours need a gap of twice
// that. The sprites below fill three rows that begin at 8, 208 and 296. The last one ends at 296 +
// 80 + 4 = 380 of 384, so one more row needs a greater kHeight.
constexpr int kWidth = 2048, kHeight = 384, kGap = 8, kEdge = kGap / 2;
constexpr Colour kAccent{0.25f, 0.78f, 0.96f, 1};

struct Canvas {
  bool paints;  // or only lays out the places
  Picture picture{kWidth, kHeight};
  // The next free place. The tallest sprite of the row so far decides where the next row begins.
  int x = kGap, y = kGap, rowHeight = 0;

  // Paints a sprite point by point; the points lie around its centre. Its outermost points are repeated around it, or
  // it would fade there when it is stretched.
  template <class F>
  void Sprite(Atlas& atlas, const char* name, int width, int height, int border, F paint) {
    // "star" would begin at 2004, and 2004 + 48 + 8 is more than 2048, so it opens the second row.
    if (x + width + kGap > kWidth) {
      x = kGap;
      y += rowHeight + kGap;
      rowHeight = 0;
    }
    // Without painting this ends at once, and only the place is handed out.
    for (int row = -kEdge; paints && row < height + kEdge; ++row) {
      for (int column = -kEdge; column < width + kEdge; ++column) {
        const Vec2 inside{static_cast<float>(std::clamp(column, 0, width - 1)),
                          static_cast<float>(std::clamp(row, 0, height - 1))};
        // Half a point is added to hit the middle of each point: in a sprite 96 wide, column 0
        // lies at -47.5 and column 95 at 47.5.
        const Colour colour = paint(
            Vec2{inside.x + 0.5f - static_cast<float>(width) / 2, inside.y + 0.5f - static_cast<float>(height) / 2});
        const std::uint32_t packed = Packed(colour);
        std::uint8_t* pixel = picture.At(x + column, y + row);
        for (int part = 0; part < 4; ++part) pixel[part] = static_cast<std::uint8_t>(packed >> part * 8);
      }
    }
    atlas.Add({name, x, y, width, height, border, border, border, border});
    x += width + kGap;
    rowHeight = std::max(rowHeight, height);
  }
};

// Distances: negative inside.
float Box(Vec2 p, Vec2 half, float radius) {
  // Moves the corner's centre to the origin, so that only points beyond it in both directions are
  // measured to the arc. With half 36 and radius 20, the point (36, 0) gives q = (20, -16) and a
  // distance of 0; the corner (36, 36) gives 28.3 - 20 = 8.3, which is outside.
  const Vec2 q{std::abs(p.x) - half.x + radius, std::abs(p.y) - half.y + radius};
  return Length(Vec2{std::max(q.x, 0.0f), std::max(q.y, 0.0f)}) + std::min(std::max(q.x, q.y), 0.0f) - radius;
}
// Measures to the nearest point of the line, whose share of the way is held between 0 and 1; this
// makes the ends round. The ends must differ, as the share is divided by the squared length.
float Segment(Vec2 p, Vec2 a, Vec2 b, float thickness) {
  const Vec2 way = b - a;
  return Length(p - a - way * Clamp01(Dot(p - a, way) / Dot(way, way))) - thickness / 2;
}
// Turns a distance into a soft edge one point wide: -0.5 is covered fully, 0 by half and 0.5 not
// at all.
float Cover(float distance) {
  return Clamp01(0.5f - distance);
}

// Alpha isn't multiplied into the colours, so the mixture is weighted by the upper one's share of
// the joint alpha. Two halves give 0.5 + 0.5 * 0.5 = 0.75, of which the upper one has two thirds.
// Without any alpha there is nothing to divide by.
Colour Over(Colour below, Colour above) {
  const float alpha = above.a + below.a * (1 - above.a);
  if (alpha <= 0) return {1, 1, 1, 0};
  const float share = above.a / alpha;
  return {below.r + (above.r - below.r) * share, below.g + (above.g - below.g) * share,
          below.b + (above.b - below.b) * share, alpha};
}
Colour Faded(Colour colour, float alpha) {
  colour.a *= alpha;
  return colour;
}

// A plate with a vertical gradient and a thin edge that is brighter at the top.
auto Plate(float half, float radius, Colour bottom, Colour top, Colour edge, float edgeWidth = 2) {
  return [=](Vec2 p) {
    const float distance = Box(p, {half, half}, radius), height = p.y / half / 2 + 0.5f;
    const Colour body = Faded(Lerp(bottom, top, height), Cover(distance));
    // The rim grows from nothing at edgeWidth + 0.5 inside the outline to full strength one point
    // further out; for a width of 2 that is from -2.5 to -1.5. Its strength goes from 0.45 at the
    // bottom to 1 at the top.
    const float rim = Cover(distance) * Clamp01(distance + edgeWidth + 0.5f);
    return Over(body, Faded(edge, rim * (0.45f + 0.55f * height)));
  };
}

auto Stroke(std::initializer_list<std::array<Vec2, 2>> lines, float thickness) {
  // The lines are copied, since an initializer_list doesn't own its elements and the painter may
  // outlive them.
  return [lines = std::vector(lines), thickness](Vec2 p) {
    float distance = 1e9f;
    for (const auto& line : lines) distance = std::min(distance, Segment(p, line[0], line[1], thickness));
    return Faded(Colour(), Cover(distance));
  };
}

// Where a sprite has rounded corners and borders, the borders reach at least as far as the curve,
// as in "window" with a radius of 32 and a border of 40; otherwise the curve would be stretched
// with the middle. A greater y is higher up, so "up" has its tip at y = 7. A new sprite moves the
// places of those after it.
void Paint(Atlas& atlas, Canvas& canvas) {
  const Colour line{0.62f, 0.78f, 1, 0.30f};
  canvas.Sprite(atlas, "window", 96, 96, 40,
                Plate(48, 32, {0.085f, 0.115f, 0.185f, 0.96f}, {0.1f, 0.135f, 0.215f, 0.96f}, line));
  canvas.Sprite(atlas, "panel", 72, 72, 28,
                Plate(36, 22, {0.09f, 0.125f, 0.2f, 0.72f}, {0.12f, 0.16f, 0.25f, 0.72f}, {0.6f, 0.75f, 1, 0.16f}));
  canvas.Sprite(atlas, "cell", 64, 64, 24,
                Plate(32, 18, {0.15f, 0.2f, 0.31f, 0.9f}, {0.19f, 0.25f, 0.38f, 0.9f}, {0.65f, 0.8f, 1, 0.22f}));
  canvas.Sprite(atlas, "button", 72, 72, 28,
                Plate(36, 20, {0.17f, 0.235f, 0.37f, 1}, {0.24f, 0.32f, 0.48f, 1}, {0.7f, 0.84f, 1, 0.42f}));
  canvas.Sprite(atlas, "button-accent", 72, 72, 28,
                Plate(36, 20, {0.06f, 0.45f, 0.72f, 1}, {0.14f, 0.64f, 0.88f, 1}, {0.75f, 0.95f, 1, 0.7f}));
  canvas.Sprite(atlas, "field", 64, 64, 24,
                Plate(32, 16, {0.02f, 0.03f, 0.055f, 0.9f}, {0.015f, 0.022f, 0.04f, 0.9f}, {0.6f, 0.75f, 1, 0.28f}));
  canvas.Sprite(atlas, "selected", 72, 72, 28, [](Vec2 p) {
    const float distance = Box(p, {36, 36}, 20);
    // A strong rim about five points wide, and a tenth of the accent over the whole plate.
    return Faded(kAccent, Cover(distance) * Clamp01(distance + 5.5f) + 0.10f * Cover(distance));
  });
  canvas.Sprite(atlas, "shadow", 192, 192, 94, [](Vec2 p) {
    // Goes from 0 at the outline to 1 at 90 points inside, and is then smoothed so that neither
    // end shows a crease.
    const float far = Clamp01(-Box(p, {96, 96}, 94) / 90);
    return Colour{0, 0, 0, far * far * (3 - 2 * far) * 0.55f};
  });
  canvas.Sprite(atlas, "bar", 32, 32, 15, [](Vec2 p) {
    return Faded({0.015f, 0.022f, 0.04f, 0.85f}, Cover(Box(p, {16, 16}, 14)));
  });
  canvas.Sprite(atlas, "bar-fill", 32, 32, 15, [](Vec2 p) {
    // Two points smaller on each side than "bar", which stays visible around it.
    return Faded(Lerp({0.08f, 0.52f, 0.8f, 1}, kAccent, p.y / 32 + 0.5f), Cover(Box(p, {14, 14}, 12)));
  });
  canvas.Sprite(atlas, "fill", 32, 32, 0, [](Vec2 p) {
    return Lerp({0.1f, 0.56f, 0.84f, 1}, kAccent, p.y / 32 + 0.5f);
  });
  canvas.Sprite(atlas, "image", 64, 64, 0, [](Vec2 p) {
    const float frame = std::abs(Box(p, {28, 24}, 6)) - 2, sun = Length(p - Vec2{10, 9}) - 5;
    // In these shapes the smaller distance joins two and the larger keeps what they share. The
    // hill is a slope with its peak at (-7, 4), cut off below -17 and beyond 22 to each side.
    const float hill = std::max(std::abs(p.x + 7) * 0.75f + p.y - 4, std::max(-p.y - 17, std::abs(p.x) - 22));
    return Faded(Colour(), Cover(std::min({frame, sun, hill})));
  });
  canvas.Sprite(atlas, "knob", 44, 44, 0, [](Vec2 p) {
    const float distance = Length(p) - 20;
    return Over(Faded({0.95f, 0.98f, 1, 1}, Cover(distance)), Faded(kAccent, Cover(Length(p) - 9)));
  });
  canvas.Sprite(atlas, "white", 16, 16, 4, [](Vec2) { return Colour(); });
  canvas.Sprite(atlas, "accent", 16, 16, 4, [](Vec2) { return kAccent; });
  canvas.Sprite(atlas, "fade", 16, 64, 0, [](Vec2 p) { return Colour{1, 1, 1, p.y / 64 + 0.5f}; });
  canvas.Sprite(atlas, "circle", 64, 64, 0, [](Vec2 p) { return Faded(Colour(), Cover(Length(p) - 31)); });
  // A band five points wide around a radius of 28, so it reaches from 25.5 to 30.5 and its soft
  // edge still fits into 32.
  canvas.Sprite(atlas, "ring", 64, 64, 0,
                [](Vec2 p) { return Faded(Colour(), Cover(std::abs(Length(p) - 28) - 2.5f)); });
  canvas.Sprite(atlas, "icon", 96, 96, 0, [](Vec2 p) {  // stands for a sprite that has no name yet
    const Colour plate = Plate(48, 20, {0.13f, 0.19f, 0.3f, 1}, {0.2f, 0.28f, 0.42f, 1}, {0.7f, 0.84f, 1, 0.3f})(p);
    // The factor is one over the root of two; it makes this the distance from the centre measured
    // across the diamond's sides.
    const float diamond = (std::abs(p.x) + std::abs(p.y)) * 0.7071f;
    const Colour rim = Faded(kAccent, 0.8f * Cover(std::abs(diamond - 19) - 1.8f));
    return Over(Over(plate, rim), Faded(kAccent, 0.55f * Cover(diamond - 10)));
  });
  canvas.Sprite(atlas, "picture", 96, 96, 40, [](Vec2 p) {
    return Plate(48, 22, {0.06f, 0.09f, 0.15f, 0.9f}, {0.12f, 0.18f, 0.28f, 0.9f}, {0.6f, 0.75f, 1, 0.2f})(p);
  });
  canvas.Sprite(atlas, "close", 48, 48, 0, Stroke({{Vec2{-12, -12}, Vec2{12, 12}}, {Vec2{-12, 12}, Vec2{12, -12}}}, 5));
  canvas.Sprite(atlas, "back", 48, 48, 0, Stroke({{Vec2{7, 14}, Vec2{-7, 0}}, {Vec2{-7, 0}, Vec2{7, -14}}}, 5));
  canvas.Sprite(atlas, "next", 48, 48, 0, Stroke({{Vec2{-7, 14}, Vec2{7, 0}}, {Vec2{7, 0}, Vec2{-7, -14}}}, 5));
  canvas.Sprite(atlas, "up", 48, 48, 0, Stroke({{Vec2{-14, -7}, Vec2{0, 7}}, {Vec2{0, 7}, Vec2{14, -7}}}, 5));
  canvas.Sprite(atlas, "down", 48, 48, 0, Stroke({{Vec2{-14, 7}, Vec2{0, -7}}, {Vec2{0, -7}, Vec2{14, 7}}}, 5));
  canvas.Sprite(atlas, "check", 48, 48, 0,
                Stroke({{Vec2{-14, 1}, Vec2{-4, -10}}, {Vec2{-4, -10}, Vec2{14, 11}}}, 5.5f));
  canvas.Sprite(atlas, "plus", 48, 48, 0, Stroke({{Vec2{-13, 0}, Vec2{13, 0}}, {Vec2{0, -13}, Vec2{0, 13}}}, 5));
  canvas.Sprite(atlas, "minus", 48, 48, 0, Stroke({{Vec2{-13, 0}, Vec2{13, 0}}}, 5));
  canvas.Sprite(atlas, "sound", 48, 48, 0, [](Vec2 p) {
    const float cone = std::max({std::abs(p.y) - 3 - std::max(p.x + 11, 0.0f), p.x + 1, -p.x - 17});
    // Two arcs with radii of 9 and 17, kept only in the quarter to the right, where x is at least
    // as great as the height above or below the middle.
    const float waves = std::max(std::min(std::abs(Length(p) - 9), std::abs(Length(p) - 17)) - 2, std::abs(p.y) - p.x);
    return Faded(Colour(), Cover(std::min(cone, waves)));
  });
  canvas.Sprite(atlas, "lock", 48, 48, 0, [](Vec2 p) {
    const float body = Box(p + Vec2{0, 6}, {13, 10}, 4);
    const float bow = std::max(std::abs(Length(p - Vec2{0, 4}) - 9) - 2.2f, -p.y + 3);
    return Faded(Colour(), Cover(std::min(body, bow)));
  });
  canvas.Sprite(atlas, "star", 48, 48, 0, [](Vec2 p) {
    constexpr float kFifth = 1.2566371f;
    // The angle is counted from straight up. Folding it by fifths of a turn and mirroring it
    // leaves half a ray, from 0 to 0.628, so one straight side serves for all ten.
    float angle = std::atan2(p.x, p.y);
    angle = std::abs(angle - kFifth * std::round(angle / kFifth));
    const float length = Length(p);
    // The notch lies at the end of that half ray: atan(5.3 / 7.3) is 0.628. If it is moved off
    // that angle, neighbouring sides no longer meet.
    const Vec2 q{length * std::sin(angle), length * std::cos(angle)}, tip{0, 21}, notch{5.3f, 7.3f};
    const Vec2 way = notch - tip, normal = Normalised(Vec2{-way.y, way.x});
    return Faded({1, 0.82f, 0.34f, 1}, Cover(Dot(q - tip, normal)));
  });
}

// Emblems for sprites that only the game's own atlases have: each name always gets the same one.
float Emblem(int shape, Vec2 p) {
  const Vec2 side{std::abs(p.x), p.y};
  const float length = Length(p);
  // The results are negative inside, as for the shapes above, but many are no true distances;
  // their edges are then softer or harder than one point.
  switch (shape) {
    case 0: {  // a cut stone
      const float body =
          std::max(side.x * 0.85f + p.y * 0.6f - 12, std::max(side.x * 0.7f - p.y * 0.62f - 13, p.y - 12));
      // Cuts a groove along the outline, where the body lies between 3.8 and 6.2 deep.
      return std::max(body, -std::abs(body + 5) + 1.2f);
    }
    case 1:  // a blade
      // The thin inner line is taken away from the blade as a groove, and the guard is joined to
      // the rest.
      return std::min(std::max(Segment(p, {-12, -12}, {17, 17}, 7), -Segment(p, {-6, -6}, {13, 13}, 1.6f)),
                      Segment(p, {-12, -3}, {-3, -12}, 4.5f));
    case 2: {  // a shield
      const float body = std::max(side.x - 14, std::max(p.y - 15, (side.x * 0.75f - p.y) * 0.8f - 15));
      return std::max(body, -(std::abs(body + 5) - 1.3f));
    }
    case 3:  // a ring with a core
      return std::min(std::abs(length - 15) - 2.4f, length - 7);
    case 4: {  // a hexagon
      const float body = std::max(side.x * 0.866f + std::abs(p.y) * 0.5f, std::abs(p.y)) - 16;
      return std::min(std::abs(body) - 2, body + 8);
    }
    case 5:  // a drop
      return std::max(std::min(Length(p - Vec2{0, -4}) - 11, std::max(side.x * 0.9f + p.y * 0.45f - 8, -p.y - 3)),
                      -(Length(p - Vec2{-3, -6}) - 3));
    case 6:  // wings of rank
      return std::min({Segment(side, {0, 12}, {15, 3}, 5), Segment(side, {0, 2}, {15, -7}, 5),
                       Segment(side, {0, -8}, {15, -17}, 5)});
    default:  // a spark
      // Four points with hollow sides. On an axis the edge is where the root is 9 / 2.1, so each
      // point is about 18.4 long.
      return std::sqrt(side.x) * 2.1f + std::sqrt(std::abs(p.y)) * 2.1f - 9;
  }
}

// Five tints of eight shapes give 40 sprites. The bounds must agree with the tints listed here and
// with the cases of Emblem, whose default is the eighth.
void PaintEmblems(Atlas& atlas, Canvas& canvas) {
  const Colour tints[] = {
      {0.35f, 0.8f, 1, 1}, {1, 0.78f, 0.36f, 1}, {0.78f, 0.58f, 1, 1}, {1, 0.48f, 0.5f, 1}, {0.48f, 0.9f, 0.62f, 1}};
  for (int tint = 0; tint < 5; ++tint) {
    for (int shape = 0; shape < 8; ++shape) {
      const Colour colour = tints[tint];
      const Colour bottom{colour.r * 0.16f, colour.g * 0.16f, colour.b * 0.2f, 1},
          top{colour.r * 0.3f, colour.g * 0.3f, colour.b * 0.36f, 1};
      // The tint counts in eights: tint 2 with shape 3 is "emblem19".
      const std::string name = "emblem" + std::to_string(tint * 8 + shape);
      atlas.standIns.push_back(name);
      canvas.Sprite(atlas, name.c_str(), 80, 80, 0, [&](Vec2 p) {
        const Colour plate = Plate(40, 16, bottom, top, {colour.r, colour.g, colour.b, 0.55f}, 2.5f)(p);
        // Shrinking the point enlarges the shape: a reach of 18.4 becomes 18.4 / 0.78, about 23.6
        // of the plate's 40.
        return Over(plate, Faded(colour, Cover(Emblem(shape, p * 0.78f))));
      });
    }
  }
}

// Paints in its constructor, in a fixed order that settles the places; both kinds of house must
// keep to it.
struct House {
  Atlas atlas;
  Canvas canvas;
  explicit House(bool paints) : canvas{paints} {
    Paint(atlas, canvas);
    PaintEmblems(atlas, canvas);
  }
};

// Painted once in a run, as engines come and go in tests; and never where no window shows it.
const House& PaintedHouse() {
  if (Engine::Current().settings().window) {
    static const House painted(true);
    return painted;
  }
  static const House unseen(false);
  return unseen;
}

// Lays a picture of the same width above another.
void Append(Picture& picture, const Picture& above) {
  // Rows go from the bottom up, so the rows added at the end lie on top. Whole rows are joined,
  // hence the equal width.
  picture.height += above.height;
  picture.pixels.insert(picture.pixels.end(), above.pixels.begin(), above.pixels.end());
}

// What the game draws for all its screens, as wide.
const Atlas* OwnSprites() {
  const Atlas* own = FindBuiltIn<Atlas>("Screens/Sprites");
  // Sprites of another width are left out altogether, since the rows couldn't be joined.
  return own && own->texture->width() == kWidth ? own : nullptr;
}

}  // namespace

// Builds the atlas once for an interface state and returns the same one from then on. The painted
// places come first, then those of the game's sprites, moved up.
Atlas& Atlas::House() {
  Interface::State& state = Interface::Current().state();
  if (state.house) return *state.house;
  const auto& painted = PaintedHouse();
  const Atlas* own = OwnSprites();
  state.houseTexture = std::make_unique<Texture>();
  // The height given here must be that of the picture the call returns, so both ask OwnSprites.
  // The reference to the painted house may be kept, as it is static.
  state.houseTexture->SetLater(kWidth, kHeight + (own ? own->texture->height() : 0), [&painted] {
    // A copy, as the static picture must stay as it is for the next interface.
    Picture picture = painted.canvas.picture;
    if (const Atlas* above = OwnSprites()) {
      Append(picture, above->texture->picture());
      above->texture->LetGo();
    }
    return picture;
  });
  state.houseTexture->name = "House";
  state.house = std::make_unique<Atlas>();
  state.house->name = "House";
  // A window sprite of 96 pixels thus measures 48 units.
  state.house->pixelSize = 0.5f;
  state.house->texture = state.houseTexture.get();
  state.house->sprites_ = painted.atlas.sprites_;
  state.house->standIns = painted.atlas.standIns;
  if (!own) return *state.house;
  // Each sprite is copied, so the shift doesn't reach the game's own atlas.
  for (Sprite sprite : own->sprites()) {
    // The same shift as in the joined picture: a sprite at row 10 is found at row 394.
    sprite.y += kHeight;
    state.house->Add(std::move(sprite));
  }
  return *state.house;
}
