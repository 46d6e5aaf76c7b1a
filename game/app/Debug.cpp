/*
 * Draws a line as a thin box that is stretched between two points, for one frame and only when the
 * configuration says debug build. The mesh and the materials live in an engine part and serve all
 * lines.
 */
#include "game/app/Debug.h"

#include <vector>

#include "engine/render/DrawOnce.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"

// What lines are drawn with: a bar of length 1 along z, and a material for each colour.
class DebugLines : public EnginePart {
 public:
  // Centred at z 0.5, the box runs from 0 to 1, so scaling z by the distance makes it end exactly
  // at the line's end.
  DebugLines() { bar.AddBox({0, 0, 0.5f}, {1, 1, 1}); }
  Material& In(Colour colour) {
    for (const auto& material : materials)
      if (material->GetColour("_Color") == colour) return *material;
    // Held by pointer, so references given out earlier survive the vector's growth.
    materials.push_back(std::make_unique<Material>("Plain"));
    materials.back()->Set("_Color", colour);
    return *materials.back();
  }
  Mesh bar;
  std::vector<std::unique_ptr<Material>> materials;
};
REGISTER_ENGINE_PART(DebugLines, Application)

void Debug::DrawLine(Vec3 start, Vec3 end, Colour colour) {
  constexpr float kWidth = 0.01f;
  if (!AppMgr::Configuration().m_debugBuild) return;
  auto& lines = Engine::Current().Part<DebugLines>();
  Matrix place(Place{start, LookRotation(end - start), {kWidth, kWidth, Distance(start, end)}});
  DrawOnce(lines.bar, 0, lines.In(colour), place, 0);
}
