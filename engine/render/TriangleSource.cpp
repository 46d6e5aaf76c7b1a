/*
 * Keeps every triangle source listed in Shown while it exists.
 */
#include "engine/render/TriangleSource.h"

#include "engine/render/Shown.h"

TriangleSource::TriangleSource() {
  Shown::Of<TriangleSource>().Add(*this);
}

TriangleSource::~TriangleSource() {
  Shown::Of<TriangleSource>().Drop(*this);
}
