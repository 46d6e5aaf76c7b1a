#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/physics/OutlineList.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Solid.h"
#include "engine/physics/TouchNotices.h"
#include "engine/scene/Engine.h"

class Body;
class Shape;

// All bodies and shapes, and what happens to them in a fixed step: velocities, then push-out, then touch notices.
class PhysicsSpace : public EnginePart {
 public:
  PhysicsSpace();
  ~PhysicsSpace() override;
  static PhysicsSpace& Current();

  void StepPhysics() override;

  void Add(Shape& shape);
  void Remove(Shape& shape);
  void ShowOrHide(Shape& shape);
  void Moved(Shape& shape);
  void Add(Body& body);
  void Remove(Body& body);
  void ForgetTouches(const Body& body) { touches_.Renew(body); }

  RayHit Ray(Vec3 origin, Vec3 direction, float length, std::uint32_t mask);
  std::vector<Shape*> Overlapping(const Solid& solid, std::uint32_t mask);
  std::vector<RayHit> Sweep(const Solid& box, Vec3 direction, float length, std::uint32_t mask);

  Vec3 gravity{0, -9.81f, 0};
  std::array<std::uint32_t, 32> collides;  // by layer: the layers it touches

 private:
  // A dynamic body during one step. Its solids move with it and are written back at the end.
  struct Mover {
    Body* body;
    Vec3 start, shift;  // where it is before the push-out, and how far that moved it
    std::vector<std::uint32_t> solids;
  };
  struct MoverPair {
    std::uint32_t a, b;  // movers
    std::uint32_t solidA, solidB;
    float allowed;  // how deep they may stay in each other for now; below 0 until it is asked for
  };
  // Some of the solids by their index, in order, and their outlines.
  struct Selection {
    std::vector<std::uint32_t> solids;
    OutlineList outlines;
  };
  struct WallPair {
    std::uint32_t own, wall;  // solids
  };

  Shape* Asked(std::size_t index, std::uint32_t mask) const;  // none when it isn't there or on other layers
  template <class F>
  void VisitMeeting(const Bounds& box, std::uint32_t mask, F visit) const;
  void Refresh() {  // what moved since the last time
    if (!moved_.empty()) RefreshMoved();
  }
  void RefreshMoved();
  void RefreshAll();
  void Place(Shape& shape);
  void DropGaps();
  void MoveBodies();
  void FindMovers();
  void CopyOutlines(Selection& selection) const;
  void FindMoverPairs();
  float AllowedDepth(const MoverPair& pair) const;
  bool PushMoversApart();
  void ShareOverlaps();
  bool PushOutOfWalls(Mover& mover);
  void FindWalls(const Mover& mover);
  bool PushOut(Mover& mover, WallPair pair);
  void Deflect(Body& body, Vec3 out, WallPair pair) const;
  void Shift(Mover& mover, Vec3 by);
  void WriteBack();
  void FindTouches();
  void FindTouch(std::uint32_t ownIndex, std::uint32_t otherIndex);
  bool Collide(const Shape& a, const Shape& b) const;

  std::vector<Shape*> shapes_;  // in the order they were made; none where one was removed
  std::vector<Solid> solids_;   // by the same index
  OutlineList outlines_;
  Selection still_, moving_;          // by this step's push-out; the still ones are the walls
  Selection withBody_, withoutBody_;  // for this step's touches
  std::vector<Shape*> moved_;
  std::size_t gaps_ = 0;

  std::vector<Body*> bodies_;  // in the order they were made
  std::vector<Mover> movers_;
  std::size_t moverCount_ = 0;
  std::vector<MoverPair> moverPairs_;
  std::vector<WallPair> walls_;  // near the mover whose turn it is
  TouchNotices touches_;
};
