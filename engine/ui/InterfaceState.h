#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/render/Material.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LetterPages.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/TextEntry.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetShape.h"

constexpr int kFirstQueue = 3000;  // of panels without a fixed order

// An object with a widget or a panel, and what it hands down to those below it.
struct Interface::Node {
  Widget* widget = nullptr;
  Panel* panel = nullptr;
  std::uint32_t pass = 0;  // in which the rest was found out
  Panel* shownBy = nullptr;
  float ownAlpha = 1;  // for its own widget
  float alpha = 1;     // for those below
  bool hidden = false;
};

// What a live widget draws, kept as long as it stands still.
struct Interface::WidgetEntry {
  struct Look {
    Colour colour;
    int width = -1, height = -1;
    Pivot pivot = Pivot::Center;
    friend bool operator==(const Look&, const Look&) = default;
  };
  Widget* widget = nullptr;  // none once it left
  Panel* panel = nullptr;
  bool visible = false, hasLetters = false;
  Look look;
  float alpha = -1, letterScale = 0;
  std::uint32_t worldVersion = 0, textureOrder = 0;
  WidgetShape shape;
  std::vector<DrawVertex> corners;  // in the world
  Rect box;

  void Place(const ::Place& world, float pixel);
};

// A pointer that is down, and the scroll area that its drag may move.
struct Interface::Finger {
  std::shared_ptr<PointerTouch> touch;
  Ref<ScrollArea> scrolled;
};

struct Interface::State {
  struct Drawn {
    std::uint64_t key;
    WidgetEntry* entry;
  };
  std::unordered_map<const SceneObject*, Node> nodes;
  std::vector<std::unique_ptr<WidgetEntry>> widgets;
  std::vector<Drawn> drawn;  // in drawing order
  std::vector<Panel*> panels;
  std::vector<TapArea*> areas;
  std::vector<LayerCamera*> cameras;
  std::vector<ScreenScaler*> scalers;
  std::unordered_map<const Texture*, std::uint32_t> textureOrders;
  std::uint32_t pass = 1;
  bool orderKnown = true;
  float pixel = 1;  // in world units
  float unit = 1;   // of the interface, in world units
  float pixelsPerUnit = 1;
  float letterScale = 1;  // pixels for a unit of the widget that is being drawn

  std::map<int, Finger> fingers;
  std::shared_ptr<PointerTouch> current;  // while a notice runs
  Ref<SceneObject> hovered, selected;
  Vec2 mouse;

  LetterPages letters;
  std::unique_ptr<Atlas> house;
  std::unique_ptr<Texture> houseTexture;
  Ref<TextEntry> edited;

  void Compact();
  std::uint32_t OrderOf(const WidgetShape::Part& part);
};
