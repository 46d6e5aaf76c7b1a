#pragma once
#include <map>
#include <memory>
#include <utility>

#include "engine/render/ShaderCode.h"

struct CameraView;

// The programs on the graphics card, each made when it is first needed.
class Programs {
 public:
  Program& For(const char* pixelCode, int traits = 0);                      // in use
  Program& For(const char* pixelCode, int traits, const CameraView& view);  // with the values of that view

 private:
  std::map<std::pair<const char*, int>, std::unique_ptr<Program>> programs_;  // by pixel code and traits
};
