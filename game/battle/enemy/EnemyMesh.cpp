#include "game/battle/enemy/EnemyMesh.h"

#include "engine/base/Log.h"
#include "game/battle/unit/UnitCollider.h"

REGISTER_CLASS(EnemyMesh)

void EnemyMesh::Init(Unit*) {
  NOT_BUILT;
}
void EnemyMesh::OnFirstFrame() {
  NOT_BUILT;
}
void EnemyMesh::Activate() {
  NOT_BUILT;
}
void EnemyMesh::Deactivate() {
  NOT_BUILT;
}
bool EnemyMesh::IsActivate() const {
  NOT_BUILT;
  return {};
}
