#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class EdgeAnchor;

// Keeps anchored widgets clear of the notch of two phone models, and shows black panels at the sides there.
class AnchorCtrlForNotch : public Component {
  CLASS(AnchorCtrlForNotch, Component)
 public:
  NESTED_ENUM(RatioMode, std::int32_t, Lock, FitToNotch)
  static constexpr const char* iPhoneX_Identifier_A = "iPhone10,3";
  static constexpr const char* iPhoneX_Identifier_B = "iPhone10,6";
  static constexpr float moveAmount = 90;

  RatioMode mode = RatioMode::Lock;
  Part<SceneObject> blackPanel_L;
  Part<SceneObject> blackPanel_R;
  std::vector<Ref<EdgeAnchor>> anchorList;

  static bool IsiPhoneX();

  void OnCreated() override;
  void OnFirstFrame() override;

 private:
  Routine Reposition();
};
DESCRIBE(AnchorCtrlForNotch, mode, blackPanel_L, blackPanel_R, anchorList)
