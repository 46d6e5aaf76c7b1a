#pragma once
#include "engine/render/Material.h"

class Mesh;
class Program;
class Programs;
class ShadowMap;
struct CameraView;
struct DrawnItem;
struct DrawnModel;
struct Matrix;

// Draws a piece of a mesh in its material, and a figure with its outline, but for its mirror image.
void DrawModel(const DrawnItem& item, const CameraView& view, Programs& programs, const ShadowMap& shadows);

// Binds the mesh and says where it stands: as its model does, or without one at a place.
void SetMesh(Program& program, const Mesh& mesh, const DrawnModel* model, const Matrix& place);

void SetMix(Shader::Mix mix);  // with what lies below
