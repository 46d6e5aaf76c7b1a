#pragma once
#include <cstddef>

class Material;
class Mesh;
class SceneCamera;
struct Matrix;

// Draws a piece of a mesh in this frame only, without a scene object. Mesh and material must last until it is drawn.
// Without a camera, all that see the layer draw it.
void DrawOnce(Mesh& mesh, std::size_t piece, Material& material, const Matrix& place, int layer,
              SceneCamera* camera = nullptr);
