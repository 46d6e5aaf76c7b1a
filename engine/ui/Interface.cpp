/*
 * Keeps track of the widgets, panels and other parts of the interface and turns the visible
 * widgets of a layer into draw calls. A pass orders the panels first; then alpha, visibility and
 * clipping are handed down the object tree, worked out only for nodes that are asked for. Each
 * widget keeps its shape and its placed corners until something about it changes. Build sorts the
 * entries by one number and appends them, joining neighbours that can share a call.
 */
#include "engine/ui/Interface.h"

#include <algorithm>
#include <unordered_map>

#include "engine/render/Screen.h"
#include "engine/ui/EdgeFade.h"
#include "engine/ui/InterfaceState.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/ScreenScaler.h"

REGISTER_ENGINE_PART(Interface, Interface)

Interface::Interface() : state_(std::make_unique<State>()) {}
Interface::~Interface() = default;

Vec2 Interface::ScreenSize() const {
  return {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
}

void Interface::ScreenResized() {
  // Goes through a copy, so scalers may come or go while they refresh.
  for (ScreenScaler* scaler : std::vector(state_->scalers)) scaler->Refresh();
}

// Who is there.

void Interface::Enter(Widget& widget) {
  // One node serves the panel and the first widget of an object. Only that widget's alpha is
  // handed down to the objects below.
  Node& node = state_->nodes[&widget.object()];
  if (!node.widget) node.widget = &widget;
  if (state_->widgets.size() == state_->widgets.capacity()) state_->Compact();  // drawing does, but not every run draws
  // Entries are allocated one by one, as State::drawn points to them and the list may move when it
  // grows.
  auto entry = std::make_unique<WidgetEntry>();
  entry->widget = &widget;
  state_->widgets.push_back(std::move(entry));
  // The place is the index plus one; 0 stands for a widget that hasn't entered.
  widget.place_ = static_cast<std::uint32_t>(state_->widgets.size());
  state_->orderKnown = false;
}

void Interface::Leave(Widget& widget) {
  if (!widget.place_) return;
  // The entry is only emptied, so the places of the others stay right until Compact removes it.
  state_->widgets[widget.place_ - 1]->widget = nullptr;
  widget.place_ = 0;
  state_->orderKnown = false;
  auto node = state_->nodes.find(&widget.object());
  if (node == state_->nodes.end() || node->second.widget != &widget) return;
  node->second.widget = nullptr;
  // The node stays as long as a panel of the same object needs it; leaving panels do the same for
  // widgets.
  if (!node->second.panel) state_->nodes.erase(node);
}

void Interface::Enter(Panel& panel) {
  state_->nodes[&panel.object()].panel = &panel;
  state_->panels.push_back(&panel);
}

void Interface::Leave(Panel& panel) {
  std::erase(state_->panels, &panel);
  auto node = state_->nodes.find(&panel.object());
  if (node == state_->nodes.end()) return;
  node->second.panel = nullptr;
  if (!node->second.widget) state_->nodes.erase(node);
}

void Interface::Enter(TapArea& area) {
  state_->areas.push_back(&area);
}
void Interface::Leave(TapArea& area) {
  std::erase(state_->areas, &area);
}
void Interface::Enter(ScreenScaler& scaler) {
  state_->scalers.push_back(&scaler);
}
void Interface::Leave(ScreenScaler& scaler) {
  std::erase(state_->scalers, &scaler);
}
const std::vector<ScreenScaler*>& Interface::scalers() const {
  return state_->scalers;
}
void Interface::Enter(LayerCamera& camera) {
  state_->cameras.push_back(&camera);
}
void Interface::Leave(LayerCamera& camera) {
  std::erase(state_->cameras, &camera);
}

// The camera that entered first wins; null when none draws the layer.
LayerCamera* Interface::CameraOf(int layer) const {
  for (LayerCamera* camera : state_->cameras)
    if (camera->drawnLayer == layer) return camera;
  return nullptr;
}

// The order of panels, and what objects hand down to those below them.

void Interface::BeginPass() {
  // Makes every node out of date at once without touching it; Above settles a node when it is
  // first asked for in the pass.
  ++state_->pass;
  auto& panels = state_->panels;
  auto before = [](const Panel* a, const Panel* b) { return a->depth < b->depth; };
  // Panels of equal depth keep the order in which they stood. Mostly nothing has moved, and the
  // check is cheaper than sorting.
  if (!std::is_sorted(panels.begin(), panels.end(), before)) std::stable_sort(panels.begin(), panels.end(), before);
  // What lies behind a panel of fixed order is drawn before it, what lies in front behind it.
  int rank = 0, queue = kFirstQueue;
  // Finds a first queue low enough for the panels behind a fixed one. If kFirstQueue were 3000 and
  // the second of three panels fixed at 2950, this gives 2949, and the panels get 2949, 2950 and
  // 2951. Fixed at 3100 instead, they get 3000, 3100 and 3101.
  for (const Panel* panel : panels) {
    if (!panel->Live()) continue;
    if (panel->fixedOrder >= 0) queue = std::min(queue, panel->fixedOrder - rank);
    ++rank;
  }
  rank = 0;
  for (Panel* panel : panels) {
    if (!panel->Live()) continue;
    // Ranks begin at 1, as 0 belongs to widgets without a panel, which are sorted before all
    // others.
    panel->rank_ = ++rank;
    if (panel->fixedOrder >= 0) queue = std::max(queue, panel->fixedOrder);
    panel->queue_ = panel->fixedOrder >= 0 ? panel->fixedOrder : queue;
    ++queue;
  }
}

// Begins a pass of its own, so that changed depths and fixed orders count at once.
int Interface::RenderQueueOf(const Panel& panel) {
  BeginPass();
  return panel.queue_;
}

// Raises the queue to that of the panel above and tells whether the object is shown. It relies on
// the latest pass and doesn't begin one.
bool Interface::FindPlace(const SceneObject& object, int& queue) {
  const Node& node = Above(&object);
  if (node.shownBy) queue = std::max(queue, node.shownBy->queue_);
  return !node.hidden;
}

// Both rectangles overlap; the result is none when they don't.
static bool Narrow(Rect& clip, const Rect& by) {
  // Where they don't meet, a size turns negative: 0 to 10 and 20 to 30 give a left of 20, a right
  // of 10 and a width of -10.
  const float left = std::max(clip.x, by.x), bottom = std::max(clip.y, by.y);
  const float right = std::min(clip.x + clip.width, by.x + by.width),
              top = std::min(clip.y + clip.height, by.y + by.height);
  clip = {left, bottom, right - left, top - bottom};
  return clip.width > 0 && clip.height > 0;
}

// Climbs to the nearest object that has a node, so objects without widget or panel cost only a
// lookup. Above the root stands an empty node that hides and clips nothing.
const Interface::Node& Interface::Above(const SceneObject* object) {
  static const Node top;
  for (; object; object = object->parent()) {
    auto found = state_->nodes.find(object);
    if (found == state_->nodes.end()) continue;
    Node& node = found->second;
    if (node.pass != state_->pass) Settle(node, *object);
    return node;
  }
  return top;
}

// Takes over what the node above hands down, settling that one first, and then adds what this
// object contributes.
void Interface::Settle(Node& node, const SceneObject& object) {
  node.pass = state_->pass;
  const Node& above = Above(object.parent());
  node.shownBy = above.shownBy;
  node.hidden = above.hidden;
  node.ownAlpha = above.alpha;
  if (Panel* panel = node.panel) {
    node.shownBy = panel;
    node.ownAlpha *= panel->alpha;
    node.hidden |= !panel->switchedOn();
    SettleClip(node, above.shownBy);
  }
  // A widget's vertices already contain its own alpha, so it uses ownAlpha, and only those below
  // get the product. Under a panel of 0.5, a widget of 0.8 keeps 0.5 for itself and hands down
  // 0.4.
  node.alpha = node.widget ? node.ownAlpha * node.widget->colour.a : node.ownAlpha;
}

void Interface::SettleClip(Node& node, const Panel* above) {
  Panel& panel = *node.panel;
  // A panel that doesn't clip passes on the clip from above; a width of 0 means that there is
  // none.
  panel.worldClip_ = above ? above->worldClip_ : Rect();
  panel.worldSoftness_ = above ? above->worldSoftness_ : Vec2();
  if (panel.clipping != Clipping::SoftClip) return;
  ClipBox clip = panel.ShownClip();
  Vec2 softness = panel.softness;
  if (const auto* fade = panel.Own<EdgeFade>()) fade->Apply(clip, softness);
  const SceneObject& object = panel.object();
  const Vec3 a = object.ToWorld({clip.centre.x - clip.size.x / 2, clip.centre.y - clip.size.y / 2, 0});
  const Vec3 b = object.ToWorld({clip.centre.x + clip.size.x / 2, clip.centre.y + clip.size.y / 2, 0});
  // Spanned by two opposite corners, so a negative scale, which swaps them, does no harm.
  Rect own{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
  const Vec3 scale = object.World().scale;
  panel.worldSoftness_ = {softness.x * std::abs(scale.x), softness.y * std::abs(scale.y)};
  const bool seen = panel.worldClip_.width > 0 ? Narrow(own, panel.worldClip_) : own.width > 0 && own.height > 0;
  panel.worldClip_ = own;
  // An empty clip would be taken for no clip at all, so the node must be hidden when nothing is
  // left. That is handed down to the panels below as well.
  node.hidden |= !seen;
}

// Drawing.

// Brings an entry's corners in line with its widget. Most widgets stand still: these cost a few comparisons.
void Interface::Update(WidgetEntry& entry) {
  Widget& widget = *entry.widget;
  const SceneObject& object = widget.object();
  const Node& node = Above(&object);
  entry.panel = node.shownBy;
  const float alpha = node.ownAlpha;
  // Below about half a step of an 8-bit alpha nothing would be seen. A hidden widget keeps its old
  // state, and what changed meanwhile is noticed once it is shown again.
  entry.visible = !node.hidden && alpha * widget.colour.a > 0.002f;
  if (!entry.visible) return;

  const std::uint32_t version = object.worldVersion();
  const bool still = version == entry.worldVersion;
  const WidgetEntry::Look look{widget.colour, widget.width, widget.height, widget.pivot};
  // Called before the conditions below, since it also remembers the state and mustn't be skipped.
  bool fresh = widget.Changed();
  // Letters are drawn in the size they appear in, once their label stands still.
  const float scale = std::abs(object.World().scale.y) / state_->unit;
  // A label that grows is drawn anew once, when it has stopped and its size differs by more than a
  // hundredth. A scale of 0 marks an entry that was never measured.
  if (entry.letterScale == 0 || (still && std::abs(scale - entry.letterScale) > 0.01f * scale)) {
    entry.letterScale = scale;
    fresh |= entry.hasLetters;
  }
  if (fresh || !(look == entry.look)) {
    entry.look = look;
    entry.shape.Clear();
    // Must be set before Draw, as it belongs to the one widget that is drawn next.
    state_->letterScale = state_->pixelsPerUnit * entry.letterScale;
    widget.Draw(entry.shape);
    for (const WidgetShape::Part& part : entry.shape.parts)
      if (part.look == DrawCall::Look::Letters) entry.hasLetters = true;
    entry.textureOrder = entry.shape.parts.empty() ? 0 : state_->OrderOf(entry.shape.parts[0]);
    fresh = true;
  }
  // Alpha is part of the placed corners, so a fading widget is placed again but not drawn again.
  if (!fresh && still && alpha == entry.alpha) return;
  entry.worldVersion = version;
  entry.alpha = alpha;
  entry.Place(object.World(), state_->pixel);
}

void Interface::WidgetEntry::Place(const ::Place& world, float pixel) {
  // Without a rotation the axes are only scaled, which spares the two turns below.
  const bool turned = !(world.rotation.x == 0 && world.rotation.y == 0 && world.rotation.z == 0);
  Vec3 right{world.scale.x, 0, 0}, up{0, world.scale.y, 0}, origin = world.position;
  if (turned) {
    right = world.rotation * right;
    up = world.rotation * up;
  } else if (hasLetters) {  // letters are sharp on whole pixels only
    origin.x = std::round(origin.x / pixel) * pixel;
    origin.y = std::round(origin.y / pixel) * pixel;
  }
  // Counted in 256ths so that full alpha changes nothing: 255 * 256 >> 8 is 255, while an alpha of
  // 0.5 gives 255 * 128 >> 8 = 127. The alpha is the top byte; the colour below it stays.
  const auto share = static_cast<std::uint32_t>(Clamp01(alpha) * 256 + 0.5f);
  corners.resize(shape.vertices.size());
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const DrawVertex& from = shape.vertices[i];
    DrawVertex& to = corners[i];
    to.position = origin + right * from.position.x + up * from.position.y;
    to.uv = from.uv;
    to.colour = (from.colour & 0xFFFFFF) | ((from.colour >> 24) * share >> 8) << 24;
    low = {std::min(low.x, to.position.x), std::min(low.y, to.position.y)};
    high = {std::max(high.x, to.position.x), std::max(high.y, to.position.y)};
  }
  box = {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Removes the entries of widgets that left, numbers the others anew in order of age and lists them
// for drawing. The keys are filled in by Build.
void Interface::State::Compact() {
  if (orderKnown) return;
  std::erase_if(widgets, [](auto& entry) { return !entry->widget; });
  for (std::size_t i = 0; i < widgets.size(); ++i) widgets[i]->widget->place_ = static_cast<std::uint32_t>(i + 1);
  drawn.resize(widgets.size());
  for (std::size_t i = 0; i < widgets.size(); ++i) drawn[i] = {0, widgets[i].get()};
  orderKnown = true;
}

// Small numbers for textures, pictures below letters: widgets of one depth are drawn texture by texture.
std::uint32_t Interface::State::OrderOf(const WidgetShape::Part& part) {
  // A new texture gets the count of those known before it; a known one keeps its number. From 2047
  // on textures share a number, and letters add 2048, so the result fits into 12 bits.
  auto [place, added] = textureOrders.emplace(part.texture, static_cast<std::uint32_t>(textureOrders.size()));
  constexpr std::uint32_t kPictures = 2047;
  return std::min(place->second, kPictures) + (part.look == DrawCall::Look::Letters ? kPictures + 1 : 0);
}

// The order matters: ranks and queues come from the pass, Compact removes entries without a widget
// before they are read, and the scales are needed by Update. Every widget is updated, whichever
// layer is asked for.
void Interface::Build(int layer, DrawList& list) {
  State& state = *state_;
  BeginPass();
  state.Compact();
  // The height of the screen is 2 units, so at 1000 pixels one pixel is 0.002.
  state.pixel = 2 / ScreenSize().y;
  const ScreenScaler* scaler = ScreenScaler::Find();
  state.pixelsPerUnit = scaler ? 1 / scaler->UnitsPerPixel() : 1;
  state.unit = scaler ? scaler->object().World().scale.y : 1;
  for (auto& [key, entry] : state.drawn) {
    Update(*entry);
    key = SortKey(*entry);
  }
  // The order seldom changes between two pictures, so it is checked before it is sorted.
  auto before = [](const State::Drawn& a, const State::Drawn& b) { return a.key < b.key; };
  if (!std::is_sorted(state.drawn.begin(), state.drawn.end(), before))
    std::sort(state.drawn.begin(), state.drawn.end(), before);
  for (const State::Drawn& drawn : state.drawn)
    if (drawn.entry->visible && drawn.entry->widget->object().layer == layer) Append(*drawn.entry, list);
}

// Panel, depth in it, texture, age.
std::uint64_t Interface::SortKey(const WidgetEntry& entry) const {
  // The key has 12 bits for the rank, 20 for the depth, 12 for the texture and 20 for the place.
  // Depth is shifted to be never negative: 0 becomes 524287 and -1 becomes 524286. Greater depths
  // are clamped, or they would spill into the rank.
  constexpr int kMostDepth = (1 << 19) - 1;
  const auto rank = static_cast<std::uint64_t>(entry.panel ? entry.panel->rank_ : 0);
  const auto depth = static_cast<std::uint64_t>(std::clamp(entry.widget->depth, -kMostDepth, kMostDepth) + kMostDepth);
  return rank << 52 | depth << 32 | static_cast<std::uint64_t>(entry.textureOrder) << 20 |
         (entry.widget->place_ & 0xFFFFF);
}

void Interface::Append(const WidgetEntry& entry, DrawList& list) {
  const Panel* panel = entry.panel;
  const Rect clip = panel ? panel->worldClip_ : Rect();
  const Rect& box = entry.box;
  if (entry.corners.empty()) return;
  // Skips a widget whose bounding box lies wholly outside the clip.
  if (clip.width > 0 && (box.x > clip.x + clip.width || box.x + box.width < clip.x || box.y > clip.y + clip.height ||
                         box.y + box.height < clip.y))
    return;
  Material* material = entry.widget->material.get();
  if (material && entry.widget->onDraw) entry.widget->onDraw(*material);

  const auto first = static_cast<std::uint32_t>(list.vertices.size());
  list.vertices.insert(list.vertices.end(), entry.corners.begin(), entry.corners.end());
  for (std::size_t i = 0; i < entry.shape.parts.size(); ++i) {
    const WidgetShape::Part& part = entry.shape.parts[i];
    // A part reaches to the first vertex of the next one, and the last part to the end.
    const std::size_t end =
        i + 1 < entry.shape.parts.size() ? entry.shape.parts[i + 1].firstVertex : entry.corners.size();
    const auto quads = static_cast<std::uint32_t>((end - part.firstVertex) / 4);
    if (!quads) continue;
    DrawCall* call = list.calls.empty() ? nullptr : &list.calls.back();
    const int queue = panel ? panel->queue_ : kFirstQueue;
    // Only the latest call can be extended; joining an earlier one would change what covers what.
    if (!call || call->texture.get() != part.texture || call->material != material || call->look != part.look ||
        call->queue != queue || !(call->clip == clip)) {
      call = &list.calls.emplace_back();
      call->texture = part.texture;
      call->material = material;
      call->look = part.look;
      call->clip = clip;
      if (panel) call->softness = panel->worldSoftness_;
      call->queue = queue;
      // Taken before the indices below are added, as it marks where the call begins.
      call->firstIndex = static_cast<std::uint32_t>(list.indices.size());
    }
    call->indices += quads * 6;
    std::uint32_t at = first + part.firstVertex;
    std::size_t index = list.indices.size();
    list.indices.resize(index + quads * 6);
    // Two triangles for each quad, sharing the diagonal from corner 0 to corner 2. Vertices are
    // counted from the start of the whole list.
    for (std::uint32_t quad = 0; quad < quads; ++quad, at += 4)
      for (std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) list.indices[index++] = at + corner;
  }
}
