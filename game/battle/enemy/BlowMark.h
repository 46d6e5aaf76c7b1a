#pragma once
#include <memory>

#include "engine/scene/Component.h"

class Unit;
struct sEvent;

// Shows on the ground what an enemy's next blow will reach, until it falls, and a red star before its eyes when it
// begins. All of it follows from the blow itself: whoever stands outside isn't hit. Each enemy gets one.
class BlowMark : public Component {
  CLASS(BlowMark, Component)
 public:
  struct Area {
    Vec3 centre;  // on the ground
    Quat rotation;
    float across = 0, along = 0;  // metres
    bool round = false;
  };
  bool isShown() const { return m_shown; }
  const Area& area() const { return m_area; }  // what is shown, or was last

  void Announce(const std::shared_ptr<sEvent>& landing);  // in each step of a leap: the blow with which it comes down

  void OnCreated() override;
  void OnFixedStep() override;
  void OnDisabled() override;

 private:
  bool Reaches(const sEvent& blow, bool lands);
  void ShowArea(float share);
  void ShowGlint();
  void Hide();

  Ref<Unit> m_owner;
  std::shared_ptr<sEvent> m_landing;  // as long as it is announced
  Ref<SceneObject> m_round, m_box, m_glint;
  Area m_area;
  bool m_shown = false;
  const sEvent* m_blow = nullptr;  // only compared: the one that comes next
  float m_begin = 0;               // the frame from which its light grows
};
