/*
 * Moves the bodies in fixed steps, keeps them out of walls and each other, finds touches and
 * answers queries. shapes_, solids_ and outlines_ share one index. A step first takes all solids
 * from the scene, then shifts only these copies while it pushes, and writes the result to the
 * objects once at the end; touches are measured after that. Queries first refresh the shapes that
 * have moved since, then use the outlines to choose candidates and the solids to decide.
 */
#include "engine/physics/PhysicsSpace.h"

#include <algorithm>

#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Surface.h"
#include "engine/scene/Clock.h"

REGISTER_ENGINE_PART(PhysicsSpace, Physics)

static constexpr float kRest = 0.002f;          // what push-out leaves between a body and a wall
// Must stay above kRest, or a body resting 0.002 above its floor would not count as touching it.
static constexpr float kTouch = 0.01f;          // nearer than that is a touch
static constexpr float kNoMove = 1e-5f;         // less isn't written back, so that what rests stays where it is
static constexpr float kDeep = 0.1f;            // from here on the way in tells the way out
static constexpr float kLongestMove = 3;        // what went farther in a step was put there
static constexpr float kWallSearch = 0.3f;      // push-out asks for new walls after that much
static constexpr float kPairSearch = 0.05f;     // two that are nearer may still be pushed into each other
static constexpr float kOldOverlapKept = 0.8f;  // per step, so that nobody jumps when layers are switched on again

static PhysicsSpace* current = nullptr;

PhysicsSpace::PhysicsSpace() {
  // All bits set: every pair of layers collides until it is switched off.
  collides.fill(~0u);
  current = this;
}

PhysicsSpace::~PhysicsSpace() {
  current = nullptr;
}

PhysicsSpace& PhysicsSpace::Current() {
  return *current;
}

// Shapes for which this is false are walls to the push-out: those without a body, and those whose
// body is kinematic or not live.
static bool Moves(const Body* body) {
  return body && !body->kinematic && body->Live();
}

// Who is in it.

void PhysicsSpace::Add(Shape& shape) {
  // The number stays for life and is never given twice, while the index changes in DropGaps. Order
  // and touch keys therefore rest on the number.
  static std::uint32_t made = 0;
  shape.number_ = ++made;
  shape.index_ = static_cast<std::uint32_t>(shapes_.size());
  shapes_.push_back(&shape);
  solids_.emplace_back();
  outlines_.Resize(shapes_.size());
  outlines_.SetNowhere(shape.index_);
}

// Leaves a gap instead of closing up, so that the indices of the other shapes stay valid. The
// shape must also leave moved_, or the next refresh would follow a dead pointer.
void PhysicsSpace::Remove(Shape& shape) {
  shape.inSpace_ = false;
  shapes_[shape.index_] = nullptr;
  outlines_.SetNowhere(shape.index_);
  if (shape.moved_) std::erase(moved_, &shape);
  ++gaps_;
  touches_.Forget(shape);
}

// Hiding works at once. Showing only queues the shape, and the next query or step places it.
// inSpace_ has to be set first, because Moved ignores shapes that are out of the space.
void PhysicsSpace::ShowOrHide(Shape& shape) {
  shape.inSpace_ = shape.Live();
  if (shape.inSpace_)
    Moved(shape);
  else
    outlines_.SetNowhere(shape.index_);
}

void PhysicsSpace::Moved(Shape& shape) {
  // The flag keeps a shape in the list once, however often it moves before the next refresh.
  if (shape.moved_ || !shape.inSpace_) return;
  shape.moved_ = true;
  moved_.push_back(&shape);
}

void PhysicsSpace::Add(Body& body) {
  bodies_.push_back(&body);
}

void PhysicsSpace::Remove(Body& body) {
  std::erase(bodies_, &body);
}

void PhysicsSpace::Place(Shape& shape) {
  solids_[shape.index_] = shape.WorldSolid();
  outlines_.Set(shape.index_, solids_[shape.index_].Outline());
}

void PhysicsSpace::RefreshMoved() {
  for (Shape* shape : moved_) {
    shape->moved_ = false;
    // It may have been switched off while it waited; placing it would bring its outline back.
    if (shape->inSpace_) Place(*shape);
  }
  moved_.clear();
}

// Sizes are plain fields: once a step all are looked at.
void PhysicsSpace::RefreshAll() {
  for (Shape* shape : moved_) shape->moved_ = false;
  moved_.clear();
  for (Shape* shape : shapes_)
    if (shape && shape->inSpace_) Place(*shape);
}

void PhysicsSpace::DropGaps() {
  // Waits for 64 gaps that make up at least a quarter: of 500 places, 100 gaps stay and 125 are
  // dropped.
  if (gaps_ < 64 || gaps_ * 4 < shapes_.size()) return;
  // Keeps the order of the rest, on which the order of query results depends. The solids no longer
  // fit their indices after this and the outlines are all far away, so RefreshAll must follow
  // before anything reads them.
  std::erase(shapes_, nullptr);
  gaps_ = 0;
  solids_.resize(shapes_.size());
  outlines_ = {};
  outlines_.Resize(shapes_.size());
  for (std::size_t i = 0; i < shapes_.size(); ++i) shapes_[i]->index_ = static_cast<std::uint32_t>(i);
}

bool PhysicsSpace::Collide(const Shape& a, const Shape& b) const {
  return Physics::LayersCollide(a.object().layer, b.object().layer);
}

// A fixed step.

void PhysicsSpace::StepPhysics() {
  DropGaps();
  RefreshAll();
  MoveBodies();
  FindMovers();
  FindMoverPairs();
  for (std::size_t i = 0; i < moverCount_; ++i) PushOutOfWalls(movers_[i]);
  // Who was pushed into a wall is held by it from then on: now the others must give way.
  if (PushMoversApart()) PushMoversApart();
  WriteBack();
  // Moved objects have queued their shapes again; the touches need the solids at the places
  // written back.
  RefreshMoved();
  FindTouches();
  touches_.Tell();
}

// Works along the world's axes and doesn't stretch the rest back to full length, so the result can
// be short or zero. The Turn bits play no part.
static Vec3 Unfrozen(const Body& body, Vec3 way) {
  if (body.constraints & Body::X) way.x = 0;
  if (body.constraints & Body::Y) way.y = 0;
  if (body.constraints & Body::Z) way.z = 0;
  return way;
}

// First the velocity, then the place, and no damping: who sets the right velocity each step stands still in the air.
void PhysicsSpace::MoveBodies() {
  moverCount_ = 0;
  for (Body* body : bodies_) {
    if (!body->Live()) continue;
    if (body->kinematic) {
      // Whatever was added to the velocity of a kinematic body is dropped here and never saved up.
      body->velocity = {};
      body->settled_ = body->position();
      continue;
    }
    if (body->gravityOn) body->velocity += gravity * Clock::kStepTime;
    body->velocity = Unfrozen(*body, body->velocity);
    // movers_ only grows, so that the index lists inside keep their memory. Just the first
    // moverCount_ entries belong to this step.
    if (moverCount_ == movers_.size()) movers_.emplace_back();
    Mover& mover = movers_[moverCount_];
    mover.body = body;
    mover.start = body->position();
    mover.shift = body->velocity * Clock::kStepTime;
    mover.solids.clear();
    // Holds for this step only. The tests above must agree with Moves, since FindMovers uses this
    // number for each body that Moves accepts.
    body->mover_ = static_cast<std::uint32_t>(moverCount_++);
  }
}

void PhysicsSpace::FindMovers() {
  still_.solids.clear();
  moving_.solids.clear();
  for (Shape* shape : shapes_) {
    if (!shape || !shape->inSpace_ || shape->trigger) continue;
    if (!Moves(shape->body_)) {
      still_.solids.push_back(shape->index_);
      continue;
    }
    Mover& mover = movers_[shape->body_->mover_];
    mover.solids.push_back(shape->index_);
    moving_.solids.push_back(shape->index_);
    Solid& solid = solids_[shape->index_];
    // From here on the solid is where the velocity would take it, ahead of its object. The outline
    // has to follow before the copies are made below.
    solid.centre += mover.shift;
    outlines_.Set(shape->index_, solid.Outline());
  }
  CopyOutlines(still_);
  CopyOutlines(moving_);
}

// Packs the chosen outlines closely and in index order. The copies aren't updated by later pushes;
// the search margins make up for that.
void PhysicsSpace::CopyOutlines(Selection& selection) const {
  selection.outlines = {};
  selection.outlines.Resize(selection.solids.size());
  for (std::size_t i = 0; i < selection.solids.size(); ++i)
    selection.outlines.Set(i, outlines_.At(selection.solids[i]));
}

// Keeps the shift and the solids in step; AllowedDepth and PushOut count back from the shift to
// find earlier places. Outlines stay behind.
void PhysicsSpace::Shift(Mover& mover, Vec3 by) {
  mover.shift += by;
  for (std::uint32_t index : mover.solids) solids_[index].centre += by;
}

static bool SameBranch(const Body& a, const Body& b) {
  return a.object().IsBelow(b.object()) || b.object().IsBelow(a.object());
}

void PhysicsSpace::FindMoverPairs() {
  moverPairs_.clear();
  for (std::size_t i = 0; i < moverCount_; ++i) {
    const Mover& mover = movers_[i];
    for (std::uint32_t index : mover.solids) {
      const Shape& own = *shapes_[index];
      const Bounds nearby = solids_[index].Outline().Grown(kPairSearch);
      moving_.outlines.Meeting(nearby, [&](std::size_t place) {
        const std::uint32_t otherIndex = moving_.solids[place];
        const Shape& other = *shapes_[otherIndex];
        // Takes each pair once, from the mover with the lower number: 2 finds 5, but 5 passes over
        // 2. This also keeps a body from meeting itself.
        if (other.body_->mover_ <= i || !Collide(own, other) || SameBranch(*mover.body, *other.body_)) return;
        moverPairs_.push_back({static_cast<std::uint32_t>(i), other.body_->mover_, index, otherIndex, -1});
      });
    }
  }
}

// What they were in each other before this step's moves goes slowly; what the moves added goes at once.
float PhysicsSpace::AllowedDepth(const MoverPair& pair) const {
  auto before = [&](std::uint32_t index, const Mover& mover) {
    Solid solid = solids_[index];
    // The solid stands at start plus shift, so this takes it to where the last step left it. It
    // holds however often the mover was pushed already. An overlap that came from a move by code
    // since then isn't old and goes at once.
    solid.centre += mover.body->settled_ - mover.start - mover.shift;
    return solid;
  };
  float old = -GapBetween(before(pair.solidA, movers_[pair.a]), before(pair.solidB, movers_[pair.b])).distance;
  // An old overlap of 0.1 may stay 0.08 deep in this step.
  return std::max(old, 0.0f) * kOldOverlapKept;
}

// True when that pushed somebody into a wall, out of which he came again.
bool PhysicsSpace::PushMoversApart() {
  std::vector<Vec3> before;
  // Only those whose shift changes have to be checked against walls again; that check also gathers
  // their holds anew.
  for (std::size_t i = 0; i < moverCount_; ++i) before.push_back(movers_[i].shift);
  ShareOverlaps();
  bool walls = false;
  for (std::size_t i = 0; i < moverCount_; ++i)
    if (movers_[i].shift != before[i] && PushOutOfWalls(movers_[i])) walls = true;
  return walls;
}

// Shared by mass: the heavier one gives way less.
void PhysicsSpace::ShareOverlaps() {
  constexpr int kRounds = 4;
  // Pushing one pair apart may press another together, so all are gone through up to four times,
  // or until a round pushes nobody.
  for (int round = 0; round < kRounds; ++round) {
    bool pushed = false;
    for (MoverPair& pair : moverPairs_) {
      Gap gap = GapBetween(solids_[pair.solidA], solids_[pair.solidB]);
      if (gap.distance >= kRest) continue;
      // Asked once and kept for the later rounds and the second call, since it depends on the last
      // step alone.
      if (pair.allowed < 0) pair.allowed = AllowedDepth(pair);
      // At a gap of -0.05 with 0.04 allowed, 0.012 is left to push.
      float depth = kRest - gap.distance - pair.allowed;
      if (depth <= 1e-4f) continue;
      pushed = true;
      Mover &a = movers_[pair.a], &b = movers_[pair.b];
      float all = a.body->mass + b.body->mass;
      // With masses 1 and 10 the light one takes 10/11 of the way. Two masses of 0 share evenly.
      float shareA = all > 0 ? b.body->mass / all : 0.5f;
      Vec3 wayA = Unfrozen(*a.body, gap.normal), wayB = Unfrozen(*b.body, gap.normal);
      // One that is frozen along the whole normal leaves all of the way to the other. If both are,
      // both ways are zero and nothing moves.
      if (wayA == Vec3()) shareA = 0;
      if (wayB == Vec3()) shareA = 1;
      // The normal points from b to a, so a is pushed along it and b against it. Being held by a
      // wall on that side counts for more than mass; if both or neither are held, the share stays.
      bool heldA = a.body->HeldAgainst(gap.normal), heldB = b.body->HeldAgainst(-gap.normal);
      if (heldA != heldB) shareA = heldA ? 0 : 1;
      // Who leans on one that is held is held as well.
      if (heldA && !heldB) b.body->HoldBack(-gap.normal);
      // In a row of wall, A, B and C, first B becomes held by A, then C by B, so that the
      // outermost gives way.
      if (heldB && !heldA) a.body->HoldBack(gap.normal);
      Shift(a, wayA * (depth * shareA));
      Shift(b, wayB * (-depth * (1 - shareA)));
      // Below 0 they approach. Only that part of the velocity is taken out, without a bounce: one
      // at 3 m/s that meets an equal one at rest leaves both at 1.5.
      float closing = Dot(a.body->velocity - b.body->velocity, gap.normal);
      if (closing >= 0) continue;
      a.body->velocity -= wayA * (closing * shareA);
      b.body->velocity += wayB * (closing * (1 - shareA));
    }
    if (!pushed) return;
  }
}

// Fills the one list that all movers share, so it holds for the mover asked last. The pairs are
// indices, so gaps are measured at the current places.
void PhysicsSpace::FindWalls(const Mover& mover) {
  walls_.clear();
  for (std::uint32_t index : mover.solids) {
    const Shape& own = *shapes_[index];
    const Bounds nearby = solids_[index].Outline().Grown(kWallSearch + kRest);
    still_.outlines.Meeting(nearby, [&](std::size_t place) {
      const Shape& other = *shapes_[still_.solids[place]];
      if (!Collide(own, other) || (other.body_ && SameBranch(*mover.body, *other.body_))) return;
      walls_.push_back({index, still_.solids[place]});
    });
  }
}

// False when it was clear of them.
bool PhysicsSpace::PushOutOfWalls(Mover& mover) {
  constexpr int kMostPushes = 12;
  FindWalls(mover);
  // The holds of the last step end here; each push below adds its own.
  mover.body->holds_ = 0;
  Vec3 searchedAt = mover.shift;
  for (int i = 0; i < kMostPushes; ++i) {
    // The deepest first: it often settles the others.
    float nearest = kRest - 1e-5f;
    const WallPair* deepest = nullptr;
    for (const WallPair& pair : walls_) {
      float distance = GapBetween(solids_[pair.own], solids_[pair.wall]).distance;
      // The limit starts a little below kRest, so that rounding doesn't push again what already
      // rests.
      if (distance >= nearest) continue;
      nearest = distance;
      deepest = &pair;
    }
    // Clear of all walls, or frozen against the deepest one. Either way the result tells whether
    // an earlier round pushed.
    if (!deepest || !PushOut(mover, *deepest)) return i > 0;
    // The list covers walls within kWallSearch of where it was made; after a longer way others may
    // be in reach.
    if (Distance(mover.shift, searchedAt) <= kWallSearch) continue;
    FindWalls(mover);
    searchedAt = mover.shift;
  }
  // Between walls that are too close together the pushes would go on forever; what overlap is left
  // waits for the next step.
  return true;
}

// False when the body is frozen that way.
bool PhysicsSpace::PushOut(Mover& mover, WallPair pair) {
  const Solid &solid = solids_[pair.own], &wall = solids_[pair.wall];
  Gap gap = GapBetween(solid, wall);
  // 0.03 deep in the wall gives a push of 0.032, which leaves the resting gap.
  float push = kRest - gap.distance;
  Vec3 normal = gap.normal;
  // The shortest way out of a thick wall may lead through it: who came in from outside goes back there.
  Vec3 way = mover.body->settled_ - mover.start - mover.shift;
  // A small ball with its centre 0.3 deep in a wall 0.4 thick is nearer to the far side, yet it
  // must return to where it came from. After a jump of 3 or more the old place says nothing about
  // the way in.
  if (-gap.distance > kDeep && SquaredLength(way) < kLongestMove * kLongestMove) {
    Solid before = solid;
    before.centre += way;
    Gap gapBefore = GapBetween(before, wall);
    // It was outside then, or in by less than a touch, so the normal of that moment shows the side
    // it came from. Otherwise the shortest way stays.
    if (gapBefore.distance > -kTouch) {
      normal = gapBefore.normal;
      push = DepthAlong(normal, solid, wall) + kRest;
    }
  }
  Vec3 out = Unfrozen(*mover.body, normal);
  // Hardly anything of the way out is left after freezing. PushOutOfWalls stops then, as the same
  // wall would be the deepest again.
  if (SquaredLength(out) < 1e-6f) return false;
  // PastHolds is asked before the new hold is added, so it can meet only those of earlier pushes.
  Shift(mover, mover.body->PastHolds(out) * push);
  mover.body->HoldBack(out);
  Deflect(*mover.body, out, pair);
  return true;
}

// The velocity into the wall ends or bounces off; the surfaces brake what slides along it.
void PhysicsSpace::Deflect(Body& body, Vec3 out, WallPair pair) const {
  Vec3& velocity = body.velocity;
  float closing = Dot(velocity, out);
  // Already on its way out: changing the velocity again would add speed.
  if (closing >= 0) return;
  const Surface* own = shapes_[pair.own]->surface.get();
  const Surface* other = shapes_[pair.wall]->surface.get();
  // The mean of both sides, where a missing surface counts as 0. A bounce of 0.6 against none
  // gives 0.3, so hitting at 5 m/s leaves at 1.5.
  float bounce = ((own ? own->bounce : 0) + (other ? other->bounce : 0)) / 2;
  float friction = ((own ? own->friction : 0) + (other ? other->friction : 0)) / 2;
  velocity -= out * (closing * (1 + bounce));
  if (friction <= 0) return;
  Vec3 sliding = velocity - out * Dot(velocity, out);
  // The harder it hits, the more it brakes: at 5 m/s with friction 0.4, sliding at 3 drops to 1,
  // and sliding at 1 ends without turning round. For a body lying on the floor the hit is the
  // speed that gravity has just added.
  velocity -= sliding - MoveTowards(sliding, Vec3(), -closing * friction);
}

void PhysicsSpace::WriteBack() {
  for (std::size_t i = 0; i < moverCount_; ++i) {
    Mover& mover = movers_[i];
    if (SquaredLength(mover.shift) > kNoMove * kNoMove) mover.body->MoveTo(mover.start + mover.shift);
    // Read back from the object, so that it also holds for one whose tiny shift wasn't written.
    mover.body->settled_ = mover.body->position();
  }
}

void PhysicsSpace::FindTouches() {
  // Two shapes without bodies never touch, so they are kept apart and only asked about from the
  // side of those with one.
  withBody_.solids.clear();
  withoutBody_.solids.clear();
  for (const Shape* shape : shapes_)
    if (shape && shape->inSpace_) (shape->body_ ? withBody_ : withoutBody_).solids.push_back(shape->index_);
  CopyOutlines(withBody_);
  CopyOutlines(withoutBody_);

  for (std::size_t i = 0; i < withBody_.solids.size(); ++i) {
    const std::uint32_t own = withBody_.solids[i];
    const Bounds nearby = solids_[own].Outline().Grown(kTouch);
    // Two with bodies meet once, and a body never meets itself.
    auto meet = [&](std::size_t place) {
      const std::uint32_t other = withBody_.solids[place];
      if (place > i && shapes_[other]->body_ != shapes_[own]->body_) FindTouch(own, other);
    };
    withBody_.outlines.Meeting(nearby, meet, i);
    withoutBody_.outlines.Meeting(nearby, [&](std::size_t place) { FindTouch(own, withoutBody_.solids[place]); });
  }
}

void PhysicsSpace::FindTouch(std::uint32_t ownIndex, std::uint32_t otherIndex) {
  Shape &own = *shapes_[ownIndex], &other = *shapes_[otherIndex];
  // One trigger is enough to make it a trigger touch.
  bool solid = !own.trigger && !other.trigger;
  // A kinematic body against a wall or another kinematic one tells nothing, but triggers notice
  // them.
  if (solid && !Moves(own.body_) && !Moves(other.body_)) return;
  if (!Collide(own, other)) return;
  Gap gap = GapBetween(solids_[ownIndex], solids_[otherIndex]);
  // Solids rest slightly apart and need the margin; a trigger must really be reached.
  if (gap.distance > (solid ? kTouch : 0)) return;
  // Only solids of one branch are left out; a trigger does notice a body above or below its own.
  if (solid && other.body_ && SameBranch(*own.body_, *other.body_)) return;
  bool ownFirst = own.number_ < other.number_;
  Shape *first = ownFirst ? &own : &other, *second = ownFirst ? &other : &own;
  // The lower number goes in the upper half, so shapes 7 and 3 give the same key whichever of them
  // is found first.
  std::uint64_t key = static_cast<std::uint64_t>(first->number_) << 32 | second->number_;
  // The normal is turned along with the order, so that it points from the second to the first.
  touches_.Add({key, first, second, solid, gap.point, ownFirst ? gap.normal : -gap.normal});
}

// Queries.

Shape* PhysicsSpace::Asked(std::size_t index, std::uint32_t mask) const {
  // Outlines come in fours, so an index past the last shape can arrive here, and a gap holds null.
  Shape* shape = index < shapes_.size() ? shapes_[index] : nullptr;
  // Layers count modulo 32 here as in the collision table: layer 33 is asked for by bit 1.
  return shape && shape->inSpace_ && mask >> (shape->object().layer & 31) & 1 ? shape : nullptr;
}

template <class F>
void PhysicsSpace::VisitMeeting(const Bounds& box, std::uint32_t mask, F visit) const {
  outlines_.Meeting(box, [&](std::size_t index) {
    if (Shape* shape = Asked(index, mask)) visit(*shape, static_cast<std::uint32_t>(index));
  });
}

SceneObject& RayHit::object() const {
  return shape->object();
}

Vec3 Physics::Gravity() {
  return PhysicsSpace::Current().gravity;
}

void Physics::SetGravity(Vec3 gravity) {
  PhysicsSpace::Current().gravity = gravity;
}

void Physics::SetLayersCollide(int a, int b, bool collide) {
  auto& collides = PhysicsSpace::Current().collides;
  auto set = [&](int row, int column) {
    // Both directions are written, so LayersCollide gives the same answer whichever layer comes
    // first.
    std::uint32_t& layers = collides[row & 31];
    std::uint32_t bit = 1u << (column & 31);
    layers = collide ? layers | bit : layers & ~bit;
  };
  set(a, b);
  set(b, a);
}

bool Physics::LayersCollide(int a, int b) {
  return PhysicsSpace::Current().collides[a & 31] >> (b & 31) & 1;
}

RayHit Physics::Ray(Vec3 origin, Vec3 direction, float length, std::uint32_t mask) {
  return PhysicsSpace::Current().Ray(origin, direction, length, mask);
}

RayHit PhysicsSpace::Ray(Vec3 origin, Vec3 direction, float length, std::uint32_t mask) {
  // Objects may have moved since the step; without this the ray would meet their old places.
  Refresh();
  RayHit best;
  direction = Normalised(direction);
  if (direction == Vec3()) return best;
  // Until something is hit this is the limit of the search, which is why a miss returns a fresh
  // RayHit below.
  best.distance = length;
  outlines_.Along(origin, direction, length, [&](std::size_t index) {
    Shape* shape = Asked(index, mask);
    if (!shape) return best.distance;
    float distance = RayDistance(solids_[index], origin, direction, best.distance);
    // Below 0 is a miss. Of two at the same distance the one visited first stays, and a hit right
    // at the full length still counts.
    if (distance < 0 || (best.shape && distance >= best.distance)) return best.distance;
    best.shape = shape;
    best.distance = distance;
    return distance;
  });
  if (!best.shape) return {};
  best.point = origin + direction * best.distance;
  return best;
}

RayHit Physics::Line(Vec3 from, Vec3 to, std::uint32_t mask) {
  // With both ends at one point there is no direction, and Ray finds nothing.
  return Ray(from, to - from, Distance(from, to), mask);
}

std::vector<Shape*> PhysicsSpace::Overlapping(const Solid& solid, std::uint32_t mask) {
  Refresh();
  std::vector<Shape*> found;
  VisitMeeting(solid.Outline(), mask, [&](Shape& shape, std::uint32_t index) {
    // Forms that just touch count as well.
    if (GapBetween(solid, solids_[index]).distance <= 0) found.push_back(&shape);
  });
  return found;
}

std::vector<Shape*> Physics::InBox(Vec3 centre, Vec3 halfSize, Quat rotation, std::uint32_t mask) {
  return PhysicsSpace::Current().Overlapping(Solid::Box(centre, halfSize, Normalised(rotation)), mask);
}

std::vector<Shape*> Physics::InSphere(Vec3 centre, float radius, std::uint32_t mask) {
  return PhysicsSpace::Current().Overlapping(Solid::Sphere(centre, radius), mask);
}

std::vector<RayHit> Physics::SweepBoxAll(Vec3 centre, Vec3 halfSize, Vec3 direction, Quat rotation, float length,
                                         std::uint32_t mask) {
  return PhysicsSpace::Current().Sweep(Solid::Box(centre, halfSize, Normalised(rotation)), Normalised(direction),
                                       length, mask);
}

std::vector<RayHit> PhysicsSpace::Sweep(const Solid& box, Vec3 direction, float length, std::uint32_t mask) {
  Refresh();
  constexpr float kLongest = 1e4f;
  // The default length is infinite and would give NaN along an axis where the direction is 0.
  length = std::min(length, kLongest);
  Bounds way = box.Outline();
  // This box only has to cover the whole way; SweepDistance then decides for each shape.
  way.Include(way.low + direction * length);
  way.Include(way.high + direction * length);
  std::vector<RayHit> found;
  VisitMeeting(way, mask, [&](Shape& shape, std::uint32_t index) {
    float distance = SweepDistance(solids_[index], box, direction, length);
    // The point is the centre of the swept box at the moment of contact, not the spot where it
    // touches. Results keep the order of the shapes, not of distance.
    if (distance >= 0) found.push_back({&shape, box.centre + direction * distance, distance});
  });
  return found;
}
