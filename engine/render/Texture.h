#pragma once
#include <cstdint>
#include <functional>

#include "engine/assets/Asset.h"
#include "engine/render/Picture.h"

// A picture that widgets and models can show. It reaches the graphics card when it is first drawn, and again after a
// change; without a window it is only its picture. One that makes its picture later does so when it is asked for it:
// few of those that a screen names are ever drawn.
class Texture : public Asset {
 public:
  Texture() = default;
  explicit Texture(Picture picture) : picture_(std::move(picture)) {}
  ~Texture() override;

  int width() const { return picture_.width; }
  int height() const { return picture_.height; }
  const Picture& picture() const;
  void LetGo() const;  // of pixels that can be made again, once they have been used
  void Set(Picture picture);
  void SetLater(int width, int height, std::function<Picture()> make);
  void SetPart(int x, int y, const Picture& part);  // the lower left corner; for pages of letters

  std::uint32_t version() const { return version_; }  // changes with the picture

 protected:
  mutable Picture picture_;  // its size alone until what makes it is asked
  std::function<Picture()> make_;
  std::uint32_t version_ = 1;
};
