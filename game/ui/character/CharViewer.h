#pragma once
#include <string>

struct RewardData;
class SceneObject;
class UICharViewerPopup;

// Opens the full-screen view of a heroine, a monster's figure or a weapon. It borrows the picture that the screen
// prevUI shows below parent.
namespace CharViewer {
UICharViewerPopup* ShowCharPopup(const std::string& prevUI, SceneObject& picture, SceneObject* parent);
UICharViewerPopup* ShowWeaponViewPopup(const std::string& prevUI, SceneObject& picture, SceneObject* parent);
UICharViewerPopup* CreateCharPopup(const RewardData& reward);  // the costume that the reward names
}  // namespace CharViewer
