/*
 * Loads the shader for her clones once, in Init, so that her skills can take it from CloneShader
 * later.
 */
#include "game/battle/heroines/Ferrow.h"

#include "engine/render/Material.h"
#include "game/app/ResourceMgr.h"

REGISTER_CLASS(Ferrow)

void Ferrow::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  Base::Init(tableId, type, faceAniControllerPath);
  CloneShader =
      ResourceMgr::Instance().LoadFromAssetBundle<Shader>("shader", "Shader/effect/fx_ferrow_evasion_skill.shader");
}
