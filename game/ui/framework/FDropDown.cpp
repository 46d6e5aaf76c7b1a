/*
 * Opens the list as its base does, then shifts it by as much as it sticks out of the screen.
 */
#include "game/ui/framework/FDropDown.h"

#include <cmath>

#include "engine/ui/Panel.h"
#include "engine/ui/ScreenScaler.h"

REGISTER_CLASS(FDropDown)

void FDropDown::Show() {
  Base::Show();
  const ScreenScaler* scaler = ScreenScaler::Above(object());
  if (!list_ || !scaler) return;

  // A list that reaches over the screen's edge is moved back onto it.
  const SceneObject& screen = scaler->object();
  const WidgetBox box = BoundsOf(*list_, screen);
  // Edges are measured from the screen's centre. With half 640, a high edge at 700 gives -60 and a
  // low edge at -700 gives 60. If both stick out, the high edge is the one aligned.
  auto inside = [](float low, float high, float half) {
    return high > half ? half - high : low < -half ? -half - low : 0;
  };
  const Vec3 way{inside(box.min.x, box.max.x, static_cast<float>(scaler->ActiveWidth()) / 2),
                 inside(box.min.y, box.max.y, static_cast<float>(scaler->ActiveHeight()) / 2), 0};
  // Taking the difference of two converted points leaves the screen's scale and turn in the shift,
  // but not its position.
  list_->SetPosition(list_->World().position + screen.ToWorld(way) - screen.ToWorld({}));
  const Vec3 place = list_->local().position;
  list_->SetLocalPosition({std::nearbyint(place.x), std::nearbyint(place.y), place.z});
}
