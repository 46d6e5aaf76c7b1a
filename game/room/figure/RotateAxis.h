#pragma once
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

// A handle of three axes, by which the player turns a body, a bone or a light. It sits on the root of its template.
class RotateAxis : public Component {
  CLASS(RotateAxis, Component)
 public:
  NESTED_ENUM(eType, std::int32_t, None, X, Y, Z)

  Ref<SceneObject> X, Y, Z;  // set by the template

  eType CurrentType{};             // the selected axis
  Ref<SceneObject> CurrentObject;  // its object

  void Init();                         // no axis stands out
  void Show(bool show);                // with none selected
  void SelectAxis(SceneObject* axis);  // none of the three: nothing is selected
  static Vec3 AxisOf(eType type);      // about which it turns, in the turned object's own frame; zero for none
};
DESCRIBE(RotateAxis, X, Y, Z)
