/*
 * Builds skeletons and the meshes that hang on them from descriptions in JSON. A Skeleton is
 * filled parent first, then FindPlaces turns the offsets between bones into places in the model.
 * BuildMesh needs those places: it sorts the shapes by look into pieces and gives each shape to a
 * Shaper, which appends balls, boxes and tubes to the mesh, a second time for the other side if
 * the shape is mirrored. Vertices name their bones by index, so bind poses are written in the
 * order of the skeleton's bones.
 */
#include "tools/ModelMaker.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Text.h"

// A list that is too short leaves the value as it was, so callers keep their default.
bool ToVec3(Json json, Vec3& value) {
  if (json.size() < 3) return false;
  value = {static_cast<float>(json[0].AsReal()), static_cast<float>(json[1].AsReal()),
           static_cast<float>(json[2].AsReal())};
  return true;
}

// Bones.

std::string OtherSide(const std::string& alias) {
  // A name without a side comes back unchanged: "armL" gives "armR", but "head" stays "head".
  std::string other = alias;
  if (!other.empty() && (other.back() == 'L' || other.back() == 'R')) other.back() = other.back() == 'L' ? 'R' : 'L';
  return other;
}

// Each offset is from the bone above: the head ends up at 0.86 + 0.08 + 0.14 + 0.2 + 0.07 = 1.35.
Skeleton Skeleton::Biped() {
  Skeleton biped;
  biped.Add("root", "root", "", {});
  biped.Add("pelvis", "Bip001 Pelvis", "root", {0, 0.86f, 0});
  biped.Add("spine", "Bip001 Spine", "pelvis", {0, 0.08f, 0});
  biped.Add("chest", "Bip001 Spine1", "spine", {0, 0.14f, 0});
  biped.Add("neck", "Bip001 Neck", "chest", {0, 0.2f, 0});
  biped.Add("head", "Bip001 Head", "neck", {0, 0.07f, 0});
  biped.AddPair("arm", "UpperArm", "chest", {0.145f, 0.15f, 0});
  biped.AddPair("elbow", "Forearm", "arm", {0.03f, -0.25f, 0});
  biped.AddPair("hand", "Hand", "elbow", {0.02f, -0.23f, 0});
  biped.AddPair("thigh", "Thigh", "pelvis", {0.085f, -0.03f, 0});
  biped.AddPair("knee", "Calf", "thigh", {0.005f, -0.39f, 0});
  biped.AddPair("foot", "Foot", "knee", {0, -0.37f, 0});
  biped.Add("hit", "HitPos", "chest", {0, 0.05f, 0});
  biped.Add("bar", "hpbar", "root", {0, 1.9f, 0});
  biped.FindPlaces();
  return biped;
}

// The single bone lies at the origin, so its place is right without FindPlaces.
Skeleton Skeleton::Stiff(std::string alias) {
  Skeleton stiff;
  stiff.Add(std::move(alias), {}, {}, {});
  return stiff;
}

// The bone above must have been added already, since it is looked up here and now; if it isn't
// found, the new bone is a root.
void Skeleton::Add(std::string alias, std::string name, std::string_view under, Vec3 rest) {
  bones_.push_back({std::move(alias), std::move(name), Find(under), rest, {}});
}

// Right is where x grows.
void Skeleton::AddPair(const std::string& alias, const std::string& name, std::string_view under, Vec3 rest) {
  // A pair hangs under the same side if there is one: "elbow" under "arm" goes to "armL" and
  // "armR", while "arm" under "chest" finds no "chestL" and takes the chest.
  for (const char* side : {"L", "R"}) {
    std::string sided = std::string(under) + side;
    Vec3 place = *side == 'L' ? Vec3{-rest.x, rest.y, rest.z} : rest;
    Add(alias + side, "Bip001 " + std::string(side) + " " + name, Find(sided) >= 0 ? sided : under, place);
  }
}

int Skeleton::Find(std::string_view alias) const {
  for (std::size_t i = 0; i < bones_.size(); ++i)
    if (bones_[i].alias == alias) return static_cast<int>(i);
  return -1;
}

// One pass is enough because a bone always stands behind the one it hangs under.
void Skeleton::FindPlaces() {
  for (BoneMade& bone : bones_) bone.place = bone.rest + (bone.under >= 0 ? bones_[bone.under].place : Vec3());
}

// Moves known bones and adds new ones. A bone with a side brings its partner along with x
// reversed, unless the list names that one itself: "kneeL" at [-0.01, -0.4, 0] also puts "kneeR"
// at [0.01, -0.4, 0]. A known bone keeps the parent it has.
bool Skeleton::Change(Json list, std::string& error) {
  for (std::size_t i = 0; i < list.size(); ++i) {
    std::string alias(list.NameAt(i));
    Json value = list[i];
    Vec3 rest;
    if (!ToVec3(value["at"] ? value["at"] : value, rest)) {
      error = "the bone " + alias + " needs a place";
      return false;
    }
    for (bool other : {false, true}) {
      std::string name = other ? OtherSide(alias) : alias;
      if (other && (name == alias || list[name])) continue;
      if (other) rest.x = -rest.x;
      int known = Find(name);
      if (known >= 0) {
        bones_[known].rest = rest;
        continue;
      }
      std::string under(value["under"].AsText());
      // A new partner hangs under the other side too: below "armL" becomes below "armR".
      if (other) under = OtherSide(under);
      if (Find(under) < 0) {
        error = "the bone " + name + " hangs under none";
        return false;
      }
      Add(name, name, under, rest);
    }
  }
  // Offsets have changed, and with them the places of all that hangs below.
  FindPlaces();
  return true;
}

// Joins names, not aliases, from the root down: the spine gives "root/Bip001 Pelvis/Bip001 Spine".
std::string Skeleton::PathOf(int bone) const {
  const BoneMade& made = bones_[bone];
  return made.under < 0 ? made.name : PathOf(made.under) + "/" + made.name;
}

// Shapes.

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// A cross-section of a tube. Its vertices follow "other" by the share, from 0 to 1, and "bone" by
// the rest.
struct Ring {
  Vec3 centre;
  Vec2 radii;
  Colour colour;
  int bone = 0, other = 0;
  float share = 0;  // of the other bone
};

// Appends shapes to a mesh that it doesn't own; skeleton, mesh and error must outlive it. What
// holds for the present shape (side, colour, shift, swing) is kept in members, set before the
// geometry that reads them.
class Shaper {
 public:
  Shaper(Json colours, const Skeleton& skeleton, Mesh& mesh, std::string& error)
      : colours_(colours), skeleton_(skeleton), mesh_(mesh), error_(error) {}

  bool Add(Json shape, bool mirrored) {
    Json repeat = shape["repeat"];
    Vec3 times{1, 1, 1}, step;
    // Without a repeat the shape is made once, with no shift. Times of [3, 1, 2] give six copies,
    // and a 0 among them gives none.
    if (repeat && (!ToVec3(repeat["times"], times) || !ToVec3(repeat["step"], step))) return Fail("a wrong repeat");
    for (float x = 0; x < times.x; ++x)
      for (float y = 0; y < times.y; ++y)
        for (float z = 0; z < times.z; ++z) {
          shift_ = Scaled(step, {x, y, z});
          if (!AddOne(shape, mirrored)) return false;
        }
    return true;
  }

 private:
  bool AddOne(Json shape, bool mirrored) {
    mirrored_ = mirrored;
    colour_ = {};
    if (shape["colour"] && !FindColour(shape["colour"], colour_)) return false;
    if (shape["tube"]) return AddTube(shape);
    if (shape["ball"]) return AddSolid(shape, shape["ball"], true);
    if (shape["box"]) return AddSolid(shape, shape["box"], false);
    return Fail("a shape is neither tube, ball nor box");
  }

  bool Fail(const std::string& reason) {
    error_ = reason;
    return false;
  }

  bool FindColour(Json value, Colour& colour) {
    std::string_view text = value.AsText();
    // A colour may be named after another one. The limit of four steps ends a circle of names,
    // whose last name then fails as a colour.
    for (int names = 0; names < 4 && colours_[text]; ++names) text = colours_[text].AsText();
    return ToColour(text, colour) || Fail("there is no colour " + std::string(text));
  }

  // The bone and the place that an entry begins with.
  bool Locate(Json entry, int& bone, Vec3& place) {
    std::string alias(entry[0].AsText());
    if (mirrored_) alias = OtherSide(alias);
    bone = skeleton_.Find(alias);
    // An entry is the bone, three numbers for the place and at least one for the size.
    if (bone < 0 || entry.size() < 5) return Fail("a shape on the bone \"" + alias + "\" can't be placed");
    place = Vec3{Number(entry, 1), Number(entry, 2), Number(entry, 3)} + shift_;
    // Reversed after the shift, so that repeats on the other side run the opposite way, but before
    // the bone's place, which already belongs to that side.
    if (mirrored_) place.x = -place.x;
    place += skeleton_.bones()[bone].place;
    return true;
  }

  static float Number(Json list, std::size_t index) { return static_cast<float>(list[index].AsReal()); }

  bool AddSolid(Json shape, Json entry, bool round) {
    int bone = 0;
    Vec3 place, turn;
    if (!Locate(entry, bone, place)) return false;
    Vec3 size{Number(entry, 4), Number(entry, 5), Number(entry, 6)};
    if (shape["turn"] && !ToVec3(shape["turn"], turn)) return Fail("a turn needs three numbers");
    // A mirror across x keeps the turn about x and reverses the others: [10, 20, 30] becomes [10,
    // -20, -30].
    if (mirrored_) turn = {turn.x, -turn.y, -turn.z};
    Paint paint{colour_, static_cast<std::uint8_t>(bone)};
    if (round)
      mesh_.AddBall(place, size, Euler(turn), paint);
    else
      mesh_.AddBox(place, size, Euler(turn), paint);
    return true;
  }

  // With the usual 4 parts and 16 sides, three given rings become 2 * 4 + 1 = 9, and 15 with the
  // ends, which makes 240 vertices.
  bool AddTube(Json shape) {
    std::vector<Ring> rings;
    Json entries = shape["tube"];
    for (std::size_t i = 0; i < entries.size(); ++i) {
      Ring ring;
      if (!Locate(entries[i], ring.bone, ring.centre)) return false;
      ring.other = ring.bone;
      ring.radii = {Number(entries[i], 4), Number(entries[i], entries[i].size() > 5 ? 5 : 4)};
      ring.colour = colour_;
      // The colour comes seventh, so a ring that has one must state both radii.
      if (entries[i].size() > 6 && !FindColour(entries[i][6], ring.colour)) return false;
      rings.push_back(ring);
    }
    if (rings.size() < 2) return Fail("a tube needs two rings");
    rings = Smoothed(rings, static_cast<int>(shape["smooth"].AsWhole(4)));
    bool open = shape["open"].AsBool();
    if (!open) AddEnds(rings);
    swing_ = static_cast<float>(shape["swing"].AsReal());
    float twist = static_cast<float>(shape["twist"].AsReal()) * (mirrored_ ? -1.0f : 1.0f);
    auto sides = static_cast<int>(shape["sides"].AsWhole(16));
    auto corners = static_cast<float>(shape["square"].AsReal(2));
    Sweep(rings, sides, corners, twist, false);
    if (!open) return true;
    // An open tube shows its inside: a second skin, slightly narrower and darker, faces inwards.
    // The rings are changed in place, so the outer skin has to be swept first.
    for (Ring& ring : rings) {
      ring.radii = {ring.radii.x * 0.96f, ring.radii.y * 0.96f};
      ring.colour = ring.colour * Colour{0.55f, 0.5f, 0.55f, 1};
    }
    Sweep(rings, sides, corners, twist, true);
    return true;
  }

  // A Catmull-Rom curve: it is at b when t is 0 and at c when t is 1, with a and d bending it.
  static float Through(float a, float b, float c, float d, float t) {
    return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
  }

  // More rings between the given ones, on a curve through them.
  static std::vector<Ring> Smoothed(const std::vector<Ring>& rings, int parts) {
    std::vector<Ring> all;
    for (std::size_t i = 0; i + 1 < rings.size(); ++i) {
      // At both ends the missing neighbour is replaced by the end ring itself.
      const Ring &a = rings[i > 0 ? i - 1 : 0], &b = rings[i], &c = rings[i + 1];
      const Ring& d = rings[std::min(i + 2, rings.size() - 1)];
      for (int part = 0; part < parts; ++part) {
        float t = static_cast<float>(part) / static_cast<float>(parts);
        Ring ring = b;
        auto on = [&](auto get) { return Through(get(a), get(b), get(c), get(d), t); };
        ring.centre = {on([](const Ring& r) { return r.centre.x; }), on([](const Ring& r) { return r.centre.y; }),
                       on([](const Ring& r) { return r.centre.z; })};
        // The curve can swing past its points: radii of 0.2, 0, 0, 0.2 give -0.025 halfway, which
        // would turn the ring inside out.
        ring.radii = {std::max(on([](const Ring& r) { return r.radii.x; }), 0.001f),
                      std::max(on([](const Ring& r) { return r.radii.y; }), 0.001f)};
        // Colours change halfway instead of blending, while the weight passes smoothly from one
        // bone to the next.
        ring.colour = t < 0.5f ? b.colour : c.colour;
        ring.other = c.bone;
        ring.share = SmoothStep(0, 1, t);
        all.push_back(ring);
      }
    }
    // Each stretch stops short of its second ring, so the last one is still to be added.
    all.push_back(rings.back());
    return all;
  }

  // Closes both ends with domes of three rings: at 30 degrees a radius of 0.1 moves out by 0.05
  // and shrinks to 0.087. Stopping at 89 degrees keeps the last ring from becoming a point.
  static void AddEnds(std::vector<Ring>& rings) {
    auto cap = [](const Ring& end, Vec3 way) {
      std::vector<Ring> closing;
      float deep = std::min(end.radii.x, end.radii.y);
      for (float angle : {30.0f, 60.0f, 89.0f}) {
        Ring ring = end;
        ring.centre = end.centre + way * (deep * std::sin(angle / 180 * kPi));
        ring.radii = end.radii * std::cos(angle / 180 * kPi);
        closing.push_back(ring);
      }
      return closing;
    };
    auto first = cap(rings[0], Normalised(rings[0].centre - rings[1].centre));
    auto last = cap(rings.back(), Normalised(rings.back().centre - rings[rings.size() - 2].centre));
    // Both domes were made before this, as inserting moves the rings they start from. The first
    // goes in reversed, narrowest ring foremost.
    rings.insert(rings.begin(), first.rbegin(), first.rend());
    rings.insert(rings.end(), last.begin(), last.end());
  }

  // Two corners give a circle, and larger numbers push the outline towards a square: with 4, the
  // point at 45 degrees moves from 0.71 to 0.84 on both axes. The power is taken without the sign
  // because a negative base has no fractional power.
  static Vec2 OnOutline(float angle, float corners) {
    float c = std::cos(angle), s = std::sin(angle), power = 2 / corners;
    return {std::copysign(std::pow(std::abs(c), power), c), std::copysign(std::pow(std::abs(s), power), s)};
  }

  // Cloth over the legs goes with them, the more the lower it hangs, and in its middle with both.
  void Swing(MeshVertex& vertex, float down) const {
    constexpr float kBetween = 0.1f;
    // "down" goes from 0 at the first ring to 1 at the last, so such a tube is listed from the
    // top. A swing of 0.8 gives the thighs 0.2 halfway down and 0.8 at the hem.
    float share = swing_ * down * down;
    // Left of -0.05 all of the share is the left thigh's, right of 0.05 the right one's, and at 0
    // each has half.
    float right = share * SmoothStep(0, 1, vertex.position.x / kBetween + 0.5f);
    auto byte = [](float part) { return static_cast<std::uint8_t>(std::lround(part * 255)); };
    auto bone = [&](const char* alias) { return static_cast<std::uint8_t>(std::max(skeleton_.Find(alias), 0)); };
    vertex.bones = {vertex.bones[0], bone("thighL"), bone("thighR"), 0};
    vertex.weights = {0, byte(share - right), byte(right), 0};
    vertex.weights[0] = static_cast<std::uint8_t>(255 - vertex.weights[1] - vertex.weights[2]);
  }

  // Lays one row of vertices per ring and joins neighbouring rows with two triangles per side.
  // Swing, if there is any, replaces the second bone that the ring had.
  void Sweep(const std::vector<Ring>& rings, int sides, float corners, float twist, bool inward) {
    const auto first = static_cast<std::uint32_t>(mesh_.vertices.size());
    const auto columns = static_cast<std::uint32_t>(sides);
    for (std::size_t i = 0; i < rings.size(); ++i) {
      const Ring& ring = rings[i];
      Vec3 way = Normalised(rings[std::min(i + 1, rings.size() - 1)].centre - rings[i > 0 ? i - 1 : 0].centre);
      if (way == Vec3()) way = Vec3::Up();
      // The axis to start from must not run along the tube, or nothing would be left of it once
      // the part along the way is taken off.
      Vec3 side = std::abs(way.x) > 0.9f ? Vec3::Forward() : Vec3::Right();
      side = AxisAngle(way, twist) * Normalised(side - way * Dot(side, way));
      Vec3 front = Cross(way, side);
      // The two weights add up to 255 whatever the rounding: a share of 0.5 gives 128 and 127.
      auto weight = static_cast<std::uint8_t>(std::lround(ring.share * 255));
      for (int column = 0; column < sides; ++column) {
        Vec2 out = OnOutline(2 * kPi * static_cast<float>(column) / static_cast<float>(sides), corners);
        MeshVertex vertex;
        vertex.position = ring.centre + side * (out.x * ring.radii.x) + front * (out.y * ring.radii.y);
        vertex.colour = Packed(ring.colour);
        vertex.bones = {static_cast<std::uint8_t>(ring.bone), static_cast<std::uint8_t>(ring.other), 0, 0};
        vertex.weights = {static_cast<std::uint8_t>(255 - weight), weight, 0, 0};
        if (swing_ > 0) Swing(vertex, static_cast<float>(i) / static_cast<float>(rings.size() - 1));
        mesh_.vertices.push_back(vertex);
      }
    }
    const std::size_t firstIndex = mesh_.indices.size();
    for (std::uint32_t row = 0; row + 1 < rings.size(); ++row)
      for (std::uint32_t column = 0; column < columns; ++column) {
        // The last column joins the first again, so the seam shares its vertices and its normals
        // stay smooth.
        std::uint32_t a = first + row * columns + column, b = first + row * columns + (column + 1) % columns;
        mesh_.indices.insert(mesh_.indices.end(), {a, a + columns, b + columns, a, b + columns, b});
      }
    FindNormals(first, firstIndex, rings, columns, inward);
    // The indices were appended directly, so the open piece has to be told its new length.
    if (!mesh_.pieces.empty())
      mesh_.pieces.back().indices = static_cast<std::uint32_t>(mesh_.indices.size()) - mesh_.pieces.back().firstIndex;
  }

  // Smooth ones that point away from the middle of their ring; triangles that face the other way are turned.
  void FindNormals(std::uint32_t first, std::size_t firstIndex, const std::vector<Ring>& rings, std::uint32_t columns,
                   bool inward) {
    // Sums over the whole tube whether its triangles face away from their rings' centres, so that
    // single odd ones in a sharp bend don't decide. The cross products grow with the area, which
    // gives large triangles more say in the normals.
    float outward = 0;
    for (std::size_t i = firstIndex; i < mesh_.indices.size(); i += 3) {
      MeshVertex* corners[3];
      for (std::size_t j = 0; j < 3; ++j) corners[j] = &mesh_.vertices[mesh_.indices[i + j]];
      Vec3 across = Cross(corners[1]->position - corners[0]->position, corners[2]->position - corners[0]->position);
      // The row of a vertex is its ring: with 16 columns, the 37th after the first lies in ring 37
      // / 16 = 2.
      outward += Dot(across, corners[0]->position - rings[(mesh_.indices[i] - first) / columns].centre);
      for (MeshVertex* corner : corners) corner->normal += across;
    }
    bool turned = (outward < 0) != inward;
    // Small triangles leave tiny sums, about 0.0001 for sides of a centimetre, so they are scaled
    // up before their length is taken. The loop runs to the end of the mesh, where this tube must
    // be the latest shape.
    for (std::size_t i = first; i < mesh_.vertices.size(); ++i)
      mesh_.vertices[i].normal = Normalised(mesh_.vertices[i].normal * 1e4f) * (turned ? -1.0f : 1.0f);
    for (std::size_t i = firstIndex; turned && i < mesh_.indices.size(); i += 3)
      std::swap(mesh_.indices[i + 1], mesh_.indices[i + 2]);
  }

  Json colours_;
  const Skeleton& skeleton_;
  Mesh& mesh_;
  std::string& error_;
  Colour colour_;
  Vec3 shift_;  // of this one among its repeats
  float swing_ = 0;
  bool mirrored_ = false;
};

}  // namespace

// No shadow lies across a face: from the nose to the ears, all of it turns to the light as one.
static void CalmFace(Mesh& mesh, std::size_t first) {
  constexpr float kUpright = 0.2f;
  for (std::size_t i = first; i < mesh.vertices.size(); ++i) {
    Vec3& normal = mesh.vertices[i].normal;
    // A normal of (0, 0.6, 0.8) becomes about (0, 0.15, 0.99): it keeps its side but hardly looks
    // up or down.
    normal = Normalised(Vec3{normal.x, normal.y * kUpright, normal.z});
  }
}

bool BuildMesh(const std::vector<Json>& lists, Json colours, const Skeleton& skeleton, Mesh& mesh,
               std::vector<std::string>& looks, std::string& error) {
  Shaper shaper(colours, skeleton, mesh, error);
  // Each look that occurs gets one piece, filled from all lists, and looks[i] names piece i. A new
  // look has to be entered here, or its shapes are passed over.
  for (const char* look : {"", "face", "fine", "glow", "ground"}) {
    bool begun = false;
    const std::size_t first = mesh.vertices.size();
    for (Json shapes : lists)
      for (std::size_t i = 0; i < shapes.size(); ++i) {
        if (shapes[i]["look"].AsText() != look) continue;
        if (!begun) {
          mesh.BeginPiece();
          looks.emplace_back(look);
          begun = true;
        }
        // The mirrored copy is tried only after the first has succeeded; if either fails, the
        // reason left by the Shaper gets the shape's number within its list.
        if (shaper.Add(shapes[i], false) && (!shapes[i]["mirror"].AsBool() || shaper.Add(shapes[i], true))) continue;
        error = "shape " + std::to_string(i + 1) + ": " + error;
        return false;
      }
    // Must follow the face's shapes at once, while they are the last vertices in the mesh.
    if (look == std::string_view("face")) CalmFace(mesh, first);
  }
  // Bones have no turn at rest, so the way back into a bone's own space is just its place
  // reversed: -1.35 in height for the head of the biped.
  for (const BoneMade& bone : skeleton.bones()) {
    Matrix back;
    back.m[12] = -bone.place.x;
    back.m[13] = -bone.place.y;
    back.m[14] = -bone.place.z;
    mesh.bindPoses.push_back(back);
  }
  mesh.Changed();
  return true;
}
