#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"

// A type face from the bytes of a font file. Letters that it lacks come from the default font.
class Font : public Asset {
 public:
  explicit Font(std::vector<std::uint8_t> file, int face = 0);
  ~Font() override;
  bool usable() const;

  static Font& Default();  // of this system: Latin, Korean, Japanese and Chinese
  static Font& DefaultBold();

  struct Letters;
  Letters& letters() const { return *letters_; }

 private:
  std::unique_ptr<Letters> letters_;
};
