/*
 * Takes its arguments unnamed and unused; the body is NOT_BUILT alone.
 */
#include "engine/render/DrawOnce.h"

#include "engine/base/Log.h"
#include "engine/render/Matrix.h"

void DrawOnce(Mesh&, std::size_t, Material&, const Matrix&, int, SceneCamera*) {
  NOT_BUILT;
}
