/*
 * Gathers what one camera draws in a frame and puts it in drawing order. Collect takes the model
 * parts that SeenSides finds in the picture, then what is drawn once, then the triangle calls, and
 * sorts them by queue and distance. The items point into models and the triangle list, so both
 * must outlive them, and the list must not change while they are used.
 */
#include "engine/render/CameraView.h"

#include <algorithm>

#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SeeThrough.h"
#include "engine/render/ShaderCode.h"
#include "engine/render/Shown.h"
#include "engine/render/TriangleSource.h"
#include "engine/services/Application.h"

// The box is worked out from the pose, so pose must stay declared before box.
DrawnModel::DrawnModel(const ModelPart& from) : part(from), pose(from.Pose()), box(from.WorldBounds(pose)) {}

int DrawnModel::traits() const {
  return pose.empty() ? 0 : Program::Skinned;
}

int DrawnItem::traits() const {
  return (model ? model->traits() : 0) | (hasGaps ? Program::Gaps : 0);
}

static std::uint64_t views = 0;  // so far

CameraView::CameraView(const SceneCamera& from)
    : number(++views),
      camera(from),
      view(from.ViewMatrix()),
      projection(from.ProjectionMatrix()),
      eye(from.object().World().position),
      forward(from.object().Forward()),
      aspect(from.Aspect()),
      through(from.Own<SeeThrough>()) {}

SeenSides::SeenSides(const Matrix& toClip) {
  // A point is in the picture where -w <= x <= w, and likewise for y and z, so each plane is the
  // row of w plus or minus another row. The planes aren't scaled to length 1: only the sign of a
  // result counts.
  const auto& m = toClip.m;
  for (std::size_t i = 0; i < 3; ++i)
    for (std::size_t j = 0; j < 4; ++j) {
      planes[i * 2][j] = m[j * 4 + 3] + m[j * 4 + i];
      planes[i * 2 + 1][j] = m[j * 4 + 3] - m[j * 4 + i];
    }
}

bool SeenSides::Touch(const Bounds& box) const {
  for (const auto& plane : planes) {
    // The corner furthest inward: if even that is outside one plane, the whole box is. A box near
    // a corner of the view may pass though it is outside, which only costs drawing.
    const Vec3 inmost{plane[0] > 0 ? box.high.x : box.low.x, plane[1] > 0 ? box.high.y : box.low.y,
                      plane[2] > 0 ? box.high.z : box.low.z};
    if (plane[0] * inmost.x + plane[1] * inmost.y + plane[2] * inmost.z + plane[3] < 0) return false;
  }
  return true;
}

static const Material& UsualMaterial() {
  // Never freed, as items keep pointers to it.
  static const Material* usual = new Material("Level/Lit");
  return *usual;
}

void CameraView::AddItem(DrawnItem item, Vec3 centre, std::vector<DrawnItem>& items) const {
  // Must come first: the queue and IsMixed need a material with a shader.
  if (!item.material || !item.material->shader()) item.material = &UsualMaterial();
  // Depth along the view, not the straight way from the eye; below 0 for what lies behind it.
  item.distance = Dot(centre - eye, forward);
  item.queue = item.material->queue();
  // A colour with alpha 0.5 in queue 2000 moves to 2500, so it is drawn after the solid things
  // behind it.
  if (item.queue < kFirstMixed && item.IsMixed()) item.queue = kFirstMixed;
  items.push_back(std::move(item));
}

// At the lowest level, figures are drawn in fewer triangles where that moves their surface by no more pixels.
const Mesh& CameraView::MeshFor(const DrawnModel& model, float pixels) const {
  const Mesh& mesh = *model.part.mesh;
  if (Application::Quality() > 0 || camera.orthographic || model.pose.empty()) return mesh;
  // Up to the ball about the box, so the part of the figure that may be nearest sets how coarse it
  // gets.
  const float distance = Distance(model.box.Centre(), eye) - Length(model.box.HalfSize());
  const float height = camera.TargetSize().y * (camera.target ? 1 : kLowShare);
  return mesh.Within(pixels * distance * camera.HalfAtOneMetre() * 2 / height);
}

void CameraView::AddModels(std::vector<DrawnItem>& items) {
  const SeenSides sides(projection * view);
  for (const ModelPart* part : Shown::Of<ModelPart>().all()) {
    if (!part->mesh || part->mesh->indices.empty() || !camera.Sees(part->object())) continue;
    // Added before the test of the sides, as shadows need it too. A deque doesn't move its
    // elements when it grows at the end, so item.model stays valid.
    const DrawnModel& model = models.emplace_back(*part);
    if (!sides.Touch(model.box)) continue;
    const Mesh &mesh = MeshFor(model, 1), &outline = MeshFor(model, 2);
    const bool hasGaps = through && through->Covers(model.box, part->object().layer);
    for (std::size_t i = 0; i < std::max<std::size_t>(mesh.pieces.size(), 1); ++i) {
      DrawnItem item;
      item.mesh = &mesh;
      item.outline = &outline;
      item.piece = i;
      // Pieces beyond the last material share it: 3 pieces with 2 materials use 0, 1, 1.
      if (!part->materials.empty()) item.material = part->materials[std::min(i, part->materials.size() - 1)].get();
      item.model = &model;
      item.hasGaps = hasGaps;
      item.layer = part->object().layer;
      item.takesShadow = part->takesShadow;
      AddItem(std::move(item), model.box.Centre(), items);
    }
  }
}

void CameraView::AddOnce(const std::vector<DrawnOnce>& all, std::vector<DrawnItem>& items) const {
  for (const DrawnOnce& once : all) {
    if (!once.mesh || !once.material || !(camera.layers >> once.layer & 1)) continue;
    if (once.forOne && once.camera != &camera) continue;
    DrawnItem item;
    item.mesh = item.outline = once.mesh.get();
    item.piece = once.piece;
    item.material = once.material.get();
    item.place = once.place;
    item.layer = once.layer;
    AddItem(std::move(item), once.place.Point(once.mesh->bounds().Centre()), items);
  }
}

// At the lowest level, in place of shadows: figures darken the ground below them.
void CameraView::AddFootShadows(DrawList& triangles) const {
  constexpr float kGround = 0.03f, kRadius = 0.62f, kHighest = 3;
  constexpr int kCorners = 12;
  std::vector<Vec3> places;
  for (const DrawnModel& model : models) {
    Vec3 centre = model.box.Centre();
    const float height = model.box.low.y;
    centre.y = kGround;
    // Parts of one figure stand close together and get one shadow between them.
    const bool known = std::any_of(places.begin(), places.end(), [&](Vec3 at) { return Distance(at, centre) < 0.4f; });
    if (model.pose.empty() || known || height < -0.5f || height > kHighest) continue;
    places.push_back(centre);
    const auto first = static_cast<std::uint32_t>(triangles.vertices.size());
    // 0.5 on the ground, 0.25 at a height of 1.5 and nothing at 3.
    const float dark = 0.5f * (1 - std::max(height, 0.0f) / kHighest);
    triangles.vertices.push_back({centre, {}, Packed({0.05f, 0.03f, 0.12f, dark})});
    for (std::uint32_t i = 0; i < kCorners; ++i) {
      const Vec3 out = Euler({0, 360.0f / kCorners * static_cast<float>(i), 0}) * Vec3{0, 0, kRadius};
      triangles.vertices.push_back({centre + out, {}, Packed({0.05f, 0.03f, 0.12f, 0})});
      // Triangles around the centre; the remainder leads the last one back to the first corner.
      triangles.indices.insert(triangles.indices.end(), {first, first + 1 + i, first + 1 + (i + 1) % kCorners});
    }
  }
  if (triangles.indices.empty()) return;
  DrawCall call;
  call.queue = kFirstMixed;
  // Counts the whole list, so this has to run right after Clear, before a source adds its own.
  call.indices = static_cast<std::uint32_t>(triangles.indices.size());
  triangles.calls.push_back(call);
}

std::vector<DrawnItem> CameraView::Collect(const std::vector<DrawnOnce>& once, DrawList& triangles) {
  std::vector<DrawnItem> items;
  AddModels(items);
  AddOnce(once, items);
  triangles.Clear();
  if (Application::Quality() == 0 && !camera.orthographic) AddFootShadows(triangles);
  for (TriangleSource* source : Shown::Of<TriangleSource>().all()) source->AddTriangles(camera, triangles);
  // Pointers are taken only once all sources have added their calls, since a list that grows may
  // move them.
  for (const DrawCall& call : triangles.calls) {
    DrawnItem item;
    item.call = &call;
    item.queue = call.queue;
    if (call.indices) items.push_back(std::move(item));
  }

  // Near things first hide what lies behind them; mixed ones need what lies behind them to be there.
  std::stable_sort(items.begin(), items.end(), [](const DrawnItem& a, const DrawnItem& b) {
    if (a.queue != b.queue) return a.queue < b.queue;
    // In one queue the meshes come before the calls, and the calls keep the order in which they
    // were added.
    if (!a.call != !b.call) return !a.call;
    if (a.call) return false;
    return a.queue < kFirstMixed ? a.distance < b.distance : a.distance > b.distance;
  });
  return items;
}
