#pragma once
#include "engine/scene/Component.h"

class PushButton;
class TextureView;

// Values that templates give to their screens.

class FCheck : public Component {
  CLASS(FCheck, Component)
 public:
  Part<PushButton> toggle;
};
DESCRIBE(FCheck, toggle)

class FIndex : public Component {
  CLASS(FIndex, Component)
 public:
  int kIndex = 0;  // what the button with it stands for
};
DESCRIBE(FIndex, kIndex)

class FMask : public Component {
  CLASS(FMask, Component)
 public:
  std::vector<Part<TextureView>> kMaskList;
};
DESCRIBE(FMask, kMaskList)

class FMemberVariable : public Component {
  CLASS(FMemberVariable, Component)
 public:
  bool kMember = true;
};
DESCRIBE(FMemberVariable, kMember)
