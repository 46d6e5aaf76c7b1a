/*
 * Draws eyes, brows and mouth as a list of balls and tubes on the bone "head", in the JSON form
 * that other shapes have. The places are written for a usual face, with the eye and brow on the
 * side where x is negative; "mirror" asks for the other side. InEye and OnSkin shift them as the
 * description says and keep them at their distance from the curved head. PutBall and PutLine then
 * write them out. FaceShapes parses the result, so that a caller can pass it on with its other
 * shapes.
 */
#include "tools/FaceMaker.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/base/Maths.h"

namespace {

// The middle of a ball or of a tube's ring, measured from the head's bone.
struct Spot {
  Vec3 at;
  float wide, high;  // half of it
};

// How far the skin of the head lies before its bone.
float Skin(Vec3 at) {
  // A level slice of the head, half an ellipse: its middle lies at ahead, and wide and deep are
  // its half axes.
  struct Ring {
    float height, ahead, wide, deep;
  };
  // From the chin upwards; the search below needs the heights to rise.
  constexpr Ring kHead[] = {{0.012f, 0.04f, 0.012f, 0.01f},  {0.026f, 0.026f, 0.046f, 0.05f},
                            {0.06f, 0.012f, 0.084f, 0.083f}, {0.11f, 0.004f, 0.096f, 0.095f},
                            {0.16f, -0.004f, 0.086f, 0.09f}, {0.19f, -0.01f, 0.045f, 0.05f}};
  // Begins at 1 and stops at the last ring, so there is always one below. Clamp01 holds heights
  // beyond either end to the nearest ring.
  std::size_t i = 1;
  while (i + 1 < std::size(kHead) && kHead[i].height < at.y) ++i;
  const Ring &low = kHead[i - 1], &high = kHead[i];
  // At a height of 0.085 the share is 0.5 between the rings at 0.06 and 0.11. That makes 0.09
  // wide, 0.089 deep and 0.008 ahead, so the skin lies at 0.097 where x is 0.
  const float share = Clamp01((at.y - low.height) / (high.height - low.height));
  auto between = [share](float a, float b) { return a + (b - a) * share; };
  // Held to 1, or the root below would be of a negative number for points beside the head.
  const float aside = std::min(std::abs(at.x) / between(low.wide, high.wide), 1.0f);
  return between(low.ahead, high.ahead) + between(low.deep, high.deep) * std::sqrt(1 - aside * aside);
}

// Moves a point to x and y, and forward or back by as much as the skin does, so it neither sinks
// in nor floats off.
Vec3 OnSkin(Vec3 from, float x, float y) {
  const Vec3 to{x, y, from.z};
  return {x, y, from.z + Skin(to) - Skin(from)};
}

class Face {
 public:
  explicit Face(Json face) : eyes_(face["eyes"]), brows_(face["brows"]), mouth_(face["mouth"]) {
    writer_.BeginList();
    PutEyes();
    PutBrows();
    PutMouth();
    writer_.End();
  }
  const std::string& text() const { return writer_.text(); }

 private:
  static float Part(Json of, const char* name, float usual) { return static_cast<float>(of[name].AsReal(usual)); }

  // The eye grows and turns about the middle of its upper edge.
  Vec3 InEye(Vec3 at) const {
    constexpr float kMiddle = -0.038f, kTop = 0.1075f;
    const float x = (at.x - kMiddle) * wide_, y = (at.y - kTop) * high_;
    // A positive tilt lifts the outer corner: at 10 degrees a point 0.02 outside the middle rises
    // by about 0.0035.
    const float turn = -tilt_ / 180 * std::numbers::pi_v<float>;
    return OnSkin(at, kMiddle + x * std::cos(turn) - y * std::sin(turn),
                  kTop + x * std::sin(turn) + y * std::cos(turn));
  }

  void PutEyes() {
    // From here on each ball lies a little further ahead than the one before, so that it shows in
    // front of it.
    PutBall({{-0.038f, 0.083f, 0.0845f}, 0.0215f, 0.0245f}, 0.0105f, "#FFFFFF");
    PutBall({{-0.0375f, 0.0815f, 0.0858f}, 0.0175f, 0.0235f}, 0.0112f, "eye2");
    PutBall({{-0.0375f, 0.0745f, 0.0866f}, 0.0135f, 0.0145f}, 0.0112f, "eye");
    PutBall({{-0.0375f, 0.084f, 0.087f}, 0.0072f, 0.0105f}, 0.0115f, "dark");
    // How far the lid comes down: 0.0245 for a "lid" of 0.5.
    const float closed = Part(eyes_, "lid", 0) * 0.049f;
    // The lights sink with the lid instead of showing on it: at a "lid" of 0.5 they lie at 0.0755.
    const float spark = std::min(0.0925f, 0.1f - closed);
    // Light falls into both from the same side.
    PutBall({{-0.043f, spark, 0.0883f}, 0.0055f, 0.0065f}, 0.0108f, "#FFFFFF", Side::Left);
    // Mirrored, -0.032 becomes 0.032, which is 0.0055 less than the pupil's 0.0375, just as -0.043
    // is 0.0055 less than -0.0375.
    PutBall({{-0.032f, spark, 0.0893f}, 0.0055f, 0.0065f}, 0.0108f, "#FFFFFF", Side::Right);
    const float ahead = closed > 0 ? 0.003f : 0;
    // The outer end stays where it is while the middle falls by all of closed, so the lashes bend
    // down over the eye. They also move ahead a little, to stay in front of the lid.
    PutLine({{{-0.066f, 0.087f, 0.0765f}, 0.0022f, 0.0022f},
             {{-0.054f, 0.1045f - closed * 0.75f, 0.087f + ahead}, 0.0046f, 0.0036f},
             {{-0.038f, 0.1095f - closed, 0.0938f + ahead}, 0.0048f, 0.0036f},
             {{-0.021f, 0.103f - closed * 0.7f, 0.098f + ahead}, 0.0028f, 0.002f}},
            "dark", true);
    if (closed > 0) PutLid(closed);
  }

  // A piece of skin between the lashes and where the eye would begin.
  void PutLid(float closed) {
    writer_.BeginRecord();
    writer_.Name("tube");
    writer_.BeginList();
    constexpr float kAhead = 0.0865f;
    // InEye moves only the middle of a ring, so its width is scaled here.
    PutRing({InEye({-0.038f, 0.111f, kAhead}), 0.02f * wide_, 0.0075f});
    PutRing({InEye({-0.038f, 0.107f, kAhead}), 0.0232f * wide_, 0.0118f});
    // The same height as the middle of the lashes, so the lid ends where they are.
    PutRing({InEye({-0.038f, 0.1095f - closed, kAhead}), 0.0236f * wide_, 0.0128f});
    writer_.End();
    Say("colour", "skin");
    // The same 22 degrees by which PutBall turns the eye, so the lid follows its curve.
    Say("twist", -22);
    Say("open", true);
    Finish(true, "face");
  }

  void PutBrows() {
    const float thick = Part(brows_, "thick", 1), up = Part(brows_, "up", 0) * 0.01f;
    const float slope = std::tan(Part(brows_, "stern", 0) / 180 * std::numbers::pi_v<float>);
    std::vector<Spot> line = {{{-0.058f, 0.129f, 0.081f}, 0.0016f, 0.0016f},
                              {{-0.04f, 0.135f, 0.0895f}, 0.0026f, 0.002f},
                              {{-0.02f, 0.131f, 0.0945f}, 0.0016f, 0.0016f}};
    for (Spot& spot : line) {
      // The slope turns about x = -0.04. With a "stern" of 20 the inner end, at -0.02, sinks by
      // about 0.007 and the outer one rises by nearly as much.
      spot.at = OnSkin(spot.at, spot.at.x, spot.at.y + up - (spot.at.x + 0.04f) * slope);
      spot.wide *= thick;
      // The height grows more slowly than the width: a "thick" of 1.44 makes it 1.2 times as high.
      spot.high *= std::sqrt(thick);
    }
    PutLine(line, "hair2", false);
  }

  void PutMouth() {
    const float wide = Part(mouth_, "wide", 1), smile = Part(mouth_, "smile", 1), open = Part(mouth_, "open", 0);
    const float aside = Part(mouth_, "aside", 0);  // only one corner goes up
    auto place = [&](float x, float up) { return OnSkin({0, 0.0305f, 0.0812f}, x * wide, 0.0305f + up); };
    // With a "smile" and an "aside" of 1, the left corner rises by 0.004 and the right one by
    // none. Without "aside" both rise by 0.002.
    const float left = 0.002f * smile * (1 + aside), right = 0.002f * smile * (1 - aside);
    PutLine({{place(-0.011f, left), 0.0013f, 0.0013f},
             {place(0, 0), 0.002f, 0.002f},
             {place(0.011f, right), 0.0013f, 0.0013f}},
            "#C25B5B", false, Side::Middle);
    // A closed mouth is the line alone; a fang needs an open one.
    if (open <= 0) return;
    PutBall({place(0, -0.0035f * open), 0.0085f * wide, 0.0065f * open}, 0.0045f, "#8C2F3C", Side::Middle);
    if (mouth_["fang"].AsBool())
      PutBall({place(-0.0045f, -0.0015f), 0.0014f, 0.0028f}, 0.0062f, "#FFFFFF", Side::Middle);
  }

  // Both leaves the second eye to "mirror". Left and Right stand for one eye alone, and Right is
  // mirrored by PutBall itself. Middle is outside the eyes, so their size and tilt don't touch it.
  enum class Side { Both, Left, Right, Middle };

  void PutBall(Spot ball, float deep, const char* colour, Side side = Side::Both) {
    const bool inEye = side != Side::Middle;
    if (inEye) ball = {InEye(ball.at), ball.wide * wide_, ball.high * high_};
    const float mirror = side == Side::Right ? -1.0f : 1.0f;
    writer_.BeginRecord();
    writer_.Name("ball");
    writer_.BeginList();
    writer_.Value("head");
    for (float value : {ball.at.x * mirror, ball.at.y, ball.at.z, ball.wide, ball.high, deep}) writer_.Value(value);
    writer_.End();
    if (inEye) {
      writer_.Name("turn");
      writer_.BeginList();
      // The turns to the side and along the tilt change their sign with the side.
      for (float value : {0.0f, -22 * mirror, -tilt_ * mirror}) writer_.Value(value);
      writer_.End();
    }
    Say("colour", colour);
    Finish(side == Side::Both);
  }

  void PutLine(const std::vector<Spot>& line, const char* colour, bool inEye, Side side = Side::Both) {
    writer_.BeginRecord();
    writer_.Name("tube");
    writer_.BeginList();
    // Unlike balls, the rings keep their own size, so lashes don't thicken in a larger eye.
    for (const Spot& spot : line) PutRing({inEye ? InEye(spot.at) : spot.at, spot.wide, spot.high});
    writer_.End();
    Say("colour", colour);
    Say("sides", 8);
    Finish(side == Side::Both);
  }

  void PutRing(const Spot& ring) {
    writer_.BeginList();
    writer_.Value("head");
    for (float value : {ring.at.x, ring.at.y, ring.at.z, ring.wide, ring.high}) writer_.Value(value);
    writer_.End();
  }
  template <class T>
  void Say(const char* name, T value) {
    writer_.Name(name);
    writer_.Value(value);
  }
  // Closes the record that its caller has opened, so it has to come last.
  void Finish(bool mirrored, const char* look = "fine") {
    Say("look", look);
    Say("mirror", mirrored);
    writer_.End();
  }

  Json eyes_, brows_, mouth_;
  // Read from eyes_, which must therefore be declared before them; the constructor's body then
  // finds them ready.
  float wide_ = Part(eyes_, "wide", 1), high_ = Part(eyes_, "high", 1), tilt_ = Part(eyes_, "tilt", 0);
  JsonWriter writer_;
};

}  // namespace

JsonText FaceShapes(Json face) {
  JsonText shapes;
  std::string error;
  // The Face writes everything while it is constructed, and lives until Parse has read its text.
  // Without a face the shapes stay empty.
  if (face) shapes.Parse(Face(face).text(), error);
  return shapes;
}
