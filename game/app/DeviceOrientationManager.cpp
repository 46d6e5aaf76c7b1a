/*
 * Fits panels and their anchors to a rectangle for the current landscape orientation. A change
 * goes from CheckDeviceOrientation through SetDeviceOrientation to ResizePanel, which asks GetRect
 * for the rectangle. SetUp comes before all this and removes the object as soon as it is made.
 * Nothing is checked in the title scene.
 */
#include "game/app/DeviceOrientationManager.h"

#include "engine/render/Screen.h"
#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/AppMgr.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"

REGISTER_CLASS(DeviceOrientationManager)

void DeviceOrientationManager::SetUp() {
  // OnCreated and OnFirstFrame both come here and only the first call acts. The flag is set before
  // the removal, because this component goes with its object.
  if (std::exchange(isSetUp_, true)) return;
  RemoveNow(&object());
}

static bool InTitle() {
  return AppMgr::Instance().SceneType == AppMgr::eSceneType::Title;
}

void DeviceOrientationManager::OnFrame() {
  if (isSetUp_ && !InTitle()) CheckDeviceOrientation();
}
void DeviceOrientationManager::OnFocus(bool focus) {
  if (focus) CheckDeviceOrientation();
}

DeviceOrientation DeviceOrientationManager::GetDeviceOrientation() {
  DeviceOrientation now = Device::Current().orientation;
  bool landscape = now == DeviceOrientation::LandscapeLeft || now == DeviceOrientation::LandscapeRight;
  // Portrait and the rest become Unknown, which CheckDeviceOrientation ignores, so the last
  // landscape orientation stays in force.
  return landscape ? now : DeviceOrientation::Unknown;
}

bool DeviceOrientationManager::CheckDeviceOrientation() {
  if (InTitle()) return false;
  DeviceOrientation now = GetDeviceOrientation();
  // True is returned only for a real change, so the panels aren't laid out again in every frame.
  if (now == DeviceOrientation::Unknown || now == currentOrientation_) return false;
  SetDeviceOrientation(now);
  return true;
}

void DeviceOrientationManager::SetDeviceOrientation(DeviceOrientation orientation) {
  currentOrientation_ = orientation;
  if (!uiRoot_) GetUIRoot();
  if (uiRoot_) ResizePanel(&uiRoot_->object());
}

void DeviceOrientationManager::GetUIRoot() {
  SceneObject* root = Scenes::ObjectNamed("UIRoot");
  // When there is no root or it has no scaler, the earlier reference stays.
  if (ScreenScaler* scaler = root ? root->Own<ScreenScaler>() : nullptr) uiRoot_ = scaler;
}

const DeviceOrientationManager::cRect* DeviceOrientationManager::GetRect() const {
  if (!leftRect_ || !rightRect_) return nullptr;
  // LandscapeLeft and Unknown share the left rectangle. Both rectangles must be there, even though
  // one is returned.
  return currentOrientation_ == DeviceOrientation::LandscapeRight ? &*rightRect_ : &*leftRect_;
}

void DeviceOrientationManager::ResizePanel(SceneObject* root, bool) {
  const cRect* rect = GetRect();
  if (!root || !rect) return;
  for (Panel* panel : root->BelowAll<Panel>(true)) {
    const std::string& name = panel->object().name;
    // Backgrounds and the root keep the whole screen; they are told by a part of their name, so
    // renaming such an object changes its layout.
    if (name.find("BGUnit") != name.npos || name.find("UIRoot") != name.npos) continue;
    // A panel with soft clipping keeps its own clip region, but its anchors are tied to it like
    // the others.
    if (panel->clipping != Clipping::SoftClip) {
      panel->clipping = Clipping::ConstrainOnly;
      panel->baseClip = {{rect->X, rect->Y}, {rect->Width, rect->Height}};
    }
    for (EdgeAnchor* anchor : panel->object().BelowAll<EdgeAnchor>(true)) {
      anchor->container = &panel->object();
      anchor->SwitchOn(true);
    }
    // Only after the loop, when each anchor has its new container.
    panel->RefreshAnchors();
  }
}

const DeviceOrientationManager::cEdgeInset* DeviceOrientationManager::GetPhoneEdgeInset() const {
  auto found = edgeInsets_.find(CurrentPhoneState);
  return found == edgeInsets_.end() ? nullptr : &found->second;
}

std::optional<DeviceOrientationManager::cRect> DeviceOrientationManager::CalculateUIRect() {
  const cEdgeInset* inset = GetPhoneEdgeInset();
  // Without insets for CurrentPhoneState or without a scaler there is no rectangle, rather than an
  // empty one.
  if (!inset || !uiRoot_) return std::nullopt;
  float k = uiRoot_->UnitsPerPixel();
  auto scaled = [k](int pixels) { return k * static_cast<float>(pixels); };
  int across = inset->Left - inset->Right, up = inset->Top - inset->Bottom;
  cRect rect;
  rect.X = scaled(across) * 0.5f;
  rect.Y = scaled(-up) * 0.5f;
  rect.Width = scaled(Screen::Width() - across);
  rect.Height = scaled(Screen::Height() - up);
  rect.Left = scaled(inset->Left);
  rect.Bottom = scaled(inset->Bottom);
  rect.Right = scaled(inset->Right);
  rect.Top = scaled(inset->Top);
  rect.ScreenWidth = scaled(inset->Width);
  rect.ScreenHeight = scaled(inset->Height);
  return rect;
}

void DeviceOrientationManager::OnLevelFinishedLoading() {
  if (InTitle() || Tables::Config().NotchTake)
    GetUIRoot();
  else
    Remove(this);
}
