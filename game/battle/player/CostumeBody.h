#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/data/GameTable.h"

class Material;
class ModelPart;
struct CharData;
struct FigureData;

// A mesh of a costume whose material changes with the colour.
struct CostumeResMaterial {
  Ref<ModelPart> kMesh;
  int kMaterialIndex = 0;                    // negative for none
  std::vector<Ref<Material>> kMaterialList;  // by colour
};

// Stands on the root of a costume's model and applies what the player chose for it: colour, hair, accessories and other
// parts.
class CostumeBody : public Component {
  CLASS(CostumeBody, Component)
 public:
  std::vector<CostumeResMaterial> kCostumeResMaterialList;
  std::vector<Ref<SceneObject>> kAttachList;
  Ref<SceneObject> kBaseHair;
  std::vector<Ref<SceneObject>> kColliderList;  // for the hair's own motion
  Ref<Material> MtrlEyeNormal, MtrlEyeSurprise;
  Ref<SceneObject> BaseOtherParts, AttachOtherParts;
  const GameTable::Costume::Param* TableData = nullptr;  // the costume applied last

  SceneObject* CostumeHair() const { return _costumehair.get(); }

  void InitCostumeBody(const CharData& chardata);
  void InitCostumeBody(const FigureData& data);
  void SetCostumeBody(int costumeid, int costumecolor, int costumestateflag);
  SceneObject* AttachHair(const std::string& strmodel);
  void SetNormalEye();
  void SetSurpriseEye();
  bool HasHair() const { return static_cast<bool>(_costumehair); }
  bool HasAccessory() const { return !kAttachList.empty(); }
  bool HasOtherParts() const { return static_cast<bool>(AttachOtherParts); }
  static bool HasColor(int tableId, int& colorCount);
  // A body or its hair, in the form for this platform if it has one of its own.
  static SceneObject* MakeModel(const std::string& strmodel);

  void OnDestroyed() override;

 private:
  void SetColour(std::size_t colour);
  void ShowHair(const std::string& strmodel, bool ofCostume);
  void FindFace();
  void SetEye(Material* eye);

  Ref<SceneObject> _costumehair;
  Ref<ModelPart> mFaceMesh;
  std::vector<Ref<Material>> mFaceMtrls, mNewFaceMtrls;
  int mEyeMtrlIndex = 0;
};
DESCRIBE(CostumeResMaterial, kMesh, kMaterialIndex, kMaterialList)
DESCRIBE(CostumeBody, kCostumeResMaterialList, kAttachList, kBaseHair, kColliderList, MtrlEyeNormal, MtrlEyeSurprise,
         BaseOtherParts, AttachOtherParts)
