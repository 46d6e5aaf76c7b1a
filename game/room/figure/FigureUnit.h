#pragma once
#include <map>
#include <memory>

#include "game/battle/unit/Unit.h"
#include "game/data/GameTable.h"
#include "game/room/figure/FigureData.h"

class BoxShape;
class CostumeBody;
class RotateAxis;
class StatePlayer;

// A body that is shown and doesn't fight: in the figure room, in stories, in the collection book.
class FigureUnit : public Unit {
  CLASS(FigureUnit, Unit)
 public:
  NESTED_ENUM(eFigureType, std::int32_t, Human, Animal, Weapon)
  using sBoneSaveData = FigureBoneSaveData;
  using sSaveData = FigureSaveData;
  static constexpr int VERSION = 20;  // of the bytes of a pose

  // The joints that a player turns in the figure room, in the order in which poses keep them.
  NESTED_ENUM(eEditableBoneType, std::int32_t, None, Pelvis, ThighLeft, KneeLeft, AnkleLeft, ThighRight, KneeRight,
              AnkleRight, Spine, Neck, ShoulderLeft, ElbowLeft, WristLeft, ShoulderRight, ElbowRight, WristRight,
              R_ThumbUpper, R_Thumb, R_IndexFingerUpper, R_IndexFinger, R_MiddleFingerUpper, R_MiddleFinger,
              R_RingFingerUpper, R_RingFinger, R_LittleFingerUpper, R_LittleFinger, L_ThumbUpper, L_Thumb,
              L_IndexFingerUpper, L_IndexFinger, L_MiddleFingerUpper, L_MiddleFinger, L_RingFingerUpper, L_RingFinger,
              L_LittleFingerUpper, L_LittleFinger, Count)

  // One such joint, with the marker that is touched, the handle that turns it and the point that is pulled.
  struct sEditableBoneData {
    std::shared_ptr<sEditableBoneData> Parent;  // the joint that follows when this one is pulled
    Ref<SceneObject> Bone, SelectObj, Target;
    Ref<RotateAxis> RotAxis;
    sBoneSaveData BoneSaveData;
    Quat mqOriginalRot;  // in the world, at rest
    Ref<BoxShape> mBoxCol;
    float mScale = 0.7f;  // of marker and handle
    float mDefaultAlpha = 0.3f;

    void Select();
    void Unselect();
    void SelectRotAxis();  // the handle in place of the marker
    void UnselectRotAxis();
    void HideSelectObjects();
    void UpdateSelectObj();  // turns the marker to the camera
    void Reset();
  };
  using BoneData = std::shared_ptr<sEditableBoneData>;

  // Set by the template
  eFigureType Type{};
  float ColliderScale = 1;  // of the boxes on its bones

  const GameTable::RoomFigure::Param* Data = nullptr;
  std::shared_ptr<sSaveData> SaveData;  // its pose, as last captured
  Ref<RotateAxis> BodyRotateAxis;       // turns the whole figure; weapons have none

  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void Activate() override { object().SwitchOn(true); }
  void Deactivate() override { object().SwitchOn(false); }
  void LoadHUDUI() override {}
  void OnFixedStep() override {}  // it neither falls nor walks
  void OnFrame() override;
  void SetFaceAnimatorController();

  // ---- In the figure room: FigureUnit_Room.cpp
  void InitCostume(const FigureData& data);
  void SetCostumeBody(int colorIndex, int flag);
  void GetAttachObjectsInfo(bool& hasHair, bool& hasAccessory, bool& hasOtherParts, bool& hasColor, int& colorCount);
  void PlayFigureFaceAni(eFaceAnimation faceAni, int layer, float weight);  // and holds it
  void SetAlpha(float alpha);
  void ResetFigure();
  float LowestPart() const;  // its height in the room
  void ShowAllSelectObject(bool show);
  void UnselectAll();
  void SelectBodyRotateAxis();
  void UnselectBodyRotateAxis();
  SceneObject* GetBoneByNameOrNull(const std::string& name);
  BoneData GetSelectedBoneDataOrNull(eEditableBoneType type);
  eEditableBoneType FindBoneTypeByName(const std::string& name);
  bool Save();                           // captures the pose
  bool Load(const sSaveData* saveData);  // takes it; false for none
  bool SaveToFile(const std::string& path);
  bool LoadFromFile(const std::string& path);

 private:
  void TakeFigureLayer();
  void PrepareFace();
  void MakeBonesEditable();
  void MakeHandles(sEditableBoneData& data);
  void FindMaterials();

  Ref<StatePlayer> mAniFace;
  Ref<CostumeBody> mCostumeBody;
  std::vector<Ref<Material>> mListMtrl;  // that SetAlpha changes
  Ref<SceneObject> mShyObject, mPelvis;
  std::map<eEditableBoneType, BoneData> mDicEditableBone;
};
DESCRIBE(FigureUnit, Type, ColliderScale)
