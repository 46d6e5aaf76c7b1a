#pragma once

struct RewardData;
class UICharViewerPopup;

// Opens the full-screen view of a character or weapon.
namespace CharViewer {
UICharViewerPopup* CreateCharPopup(const RewardData& reward);  // the costume that the reward names
}
