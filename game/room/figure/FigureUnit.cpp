/*
 * Sets a figure up for display: its table row, layers, face and, where withoutAniEvent is set, the
 * joints that can be turned. Init drives the rest. A weapon gets only its row and layer, while a
 * body first goes through the base class, is made kinematic and has its face prepared before
 * MakeBonesEditable runs.
 */
#include "game/room/figure/FigureUnit.h"

#include "engine/animation/StatePlayer.h"
#include "engine/physics/Body.h"
#include "engine/render/ModelPart.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"

REGISTER_CLASS(FigureUnit)

void FigureUnit::SetData(int tableId) {
  if (tableId < 1) return;
  m_tableId = tableId;
  Data = Tables::Game().FindRoomFigure(tableId);
  m_folder = Data ? Data->Model.substr(0, Data->Model.find('/')) : "Character";  // those of stories have no row
}

void FigureUnit::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  if (Type == eFigureType::Weapon) {
    SetData(tableId);
    return TakeFigureLayer();
  }
  Base::Init(tableId, type, faceAniControllerPath);
  if (m_rigidBody) m_rigidBody->kinematic = true;
  // This must precede MakeBonesEditable: markers and handles hung on the bones later keep the
  // layers of their templates, and LowestPart counts only parts on the Figure layer.
  TakeFigureLayer();
  if (!withoutAniEvent) return;
  mAniFace = Below<StatePlayer>(true);
  if (mAniFace) PrepareFace();
  MakeBonesEditable();
}

void FigureUnit::PrepareFace() {
  constexpr int kMouth = 1, kOverTheFace = 3001;
  mAniFace->SetWeight(kMouth, 0);
  mShyObject = object().FindBelow("emotion_shy");
  if (!mShyObject) return;
  mShyObject->SwitchOn(false);
  for (ModelPart* part : mShyObject->BelowAll<ModelPart>(true))
    for (const Ref<Material>& material : part->OwnMaterials())
      if (material) material->SetQueue(kOverTheFace);
}

void FigureUnit::TakeFigureLayer() {
  object().VisitBranch([](SceneObject& part) {
    if (part.layer != +eLayer::Pick && part.layer != +eLayer::TransparentFX) part.layer = +eLayer::Figure;
    return true;
  });
}

void FigureUnit::SetFaceAnimatorController() {
  // The name up to the first underscore picks the file: "abc_H" loads
  // "Unit/Character/abc_L/abc_H.controller".
  const std::string name = object().name.substr(0, object().name.find('_'));
  auto* states = ResourceMgr::Instance().LoadFromAssetBundle<StateSet>(
      "unit", "Unit/Character/" + name + "_L/" + name + "_H.controller");
  if (mAniFace && states) mAniFace->states = states;
}
