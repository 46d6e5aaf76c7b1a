#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/render/Picture.h"
#include "game/app/Singletons.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/room/figure/FigureUnit.h"

class FigureRoomFunc;
class GameScreenShot;
class LobbyCamera;
class RotateAxis;
class SceneLight;
enum class eLayer : std::int32_t;
struct RayHit;
struct sLightObjInfo;

// The room that the player decorates with figures: a scene of its own over the lobby's. It works on copies of the
// room's slot and of its figures.
class FigureRoomScene : public MonoSingleton<FigureRoomScene> {
  CLASS(FigureRoomScene, MonoSingleton<FigureRoomScene>)
 public:
  NESTED_ENUM(eEditType, std::int32_t, None, EditWaiting, FigurePosition, FigureRotation, FigureBonePosition,
              FigureBoneRotation, LightPosition, LightRotation)
  NESTED_ENUM(eFigureRoomMode, std::int32_t, EditMode, ARMode)
  struct sFigureInfo {
    FigureData data;
    Ref<FigureUnit> figure;
  };
  using FigureInfo = std::shared_ptr<sFigureInfo>;
  using LightInfo = std::shared_ptr<sLightObjInfo>;

  static constexpr int VERSION = 1;  // of the lights' bytes
  static constexpr const char* LOCAL_SCREENSHOT_PATH = "/FigureRoom/LocalSave/{0}/{1}/";
  static constexpr const char* TEMP_SCREENSHOT_PATH = "/FigureRoom/Temp/{0}/{1}/";

  // Screens ask for the room that stands: Instance() would make an empty one beside a room that closes.
  static FigureRoomScene* Current() { return HasInstance() ? &Instance() : nullptr; }

  // Set by the scene
  Ref<LobbyCamera> RoomCamera;
  Ref<SceneLight> RoomDefaultLight;  // as it shines, so do new lights
  Vec3 LightRotate;                  // in degrees, for the figures' shadows; zero for none

  // What is shown and worked on
  eEditType EditType{};
  eFigureRoomMode FigureRoomMode{};
  std::vector<FigureInfo> ListFigureInfo;  // all that were made during this visit, also those that don't stand
  FigureInfo SelectedFigureInfo;
  std::shared_ptr<FigureUnit::sEditableBoneData> SelectedBoneData;
  FigureUnit::eEditableBoneType SelectedBoneType{};
  std::shared_ptr<RoomThemeSlotData> RoomSlotData;
  std::vector<RoomThemeFigureSlotData> RoomFigureSlotList;
  LightInfo SelectedLightObjInfo;

  // ---- The room and its figures: FigureRoomScene.cpp
  void Init();
  Routine LoadFigures();  // one a frame
  void DestroyFigureListInfo();
  void LoadThemeFigureListByLocalData();  // before one of the device's own rooms is shown
  void ResetRoomCamera();
  void LoadRoomFunctions();
  void ActiveRoomFunc(const RoomThemeFuncData& data);

  void PlacementFigure(int tableId, bool placement);
  void SetFigureUnit(const FigureInfo& info);
  void PlayFaceAni(const std::string& ani, FigureUnit* unit, int layer, float weight);
  void ResetFigureJoints(const FigureInfo& info);
  void ResetSelectedFigureJoints(bool resetRoom);
  bool SelectFigureInfo(const FigureData& figureData);
  bool SetEditMode(const FigureData& selectedFigureData);
  void EndEditMode();
  void ShowAllPlacedSelectObject(bool show);
  void ShowAllPlacedFigure(bool show);
  void ShowPlacedUnselectFigure(bool show);  // or make them half seen through
  void SaveFigureData();
  void SaveSelectedFigureJoints();
  void LoadSelectedFigureJoints();
  FigureInfo GetPickingFigureInfo();  // under the touch
  RayHit Touched(eLayer layer) const;
  void ResetSelectedFigureInfo();
  void SetARMode(eFigureRoomMode mode);
  Vec3 ARModeSelectFigurePos() const;

  // ---- Lights: FigureRoomScene_Lights.cpp
  void CreateLight();
  void LoadLights();
  std::vector<std::uint8_t> SaveLights() const;
  void ShowLights(bool show, bool withRotAxis);
  void ResetAllLights();

  // ---- Pictures: FigureRoomScene_Pictures.cpp
  void ScreenShot();
  Routine StartScreenShot();
  void OnPostScreenShot();
  void OpenAlbumPopup();
  std::string ScreenShotPath() const;
  Picture TakeScreenShot();
  void SaveScreenShotToFile(const std::string& path, const Picture& tex);
  void SaveScreenShot(const std::string& p_Path, const std::string& p_FileName, bool p_Local);
  Picture LoadScreenShotTexture(const std::string& p_Path, const std::string& p_FileName, DateTime& p_DateTime,
                                bool p_Local);
  void DeleteScreenShotFile(const std::string& p_Path, const std::string& p_FileName, bool p_Local);

  // ---- Editing: FigureRoomScene_Edit.cpp
  void SetEditType(eEditType type);
  void SelectFigure();
  void SelectFigureRotAxis(RotateAxis* selectedRotAxis, SceneObject* selectedAxis);
  bool SelectBone(FigureUnit::eEditableBoneType boneType);
  void SelectRotAxis(RotateAxis* selectedRotAxis, SceneObject* selectedAxis);
  void SelectLightObj(SceneObject* lightObj);
  void UnselectLightObj();
  void SelectLightRotAxis(RotateAxis* selectedRotAxis, SceneObject* selectedAxis);
  void EditingPosition();  // each: one step of a drag
  void EditingRotation();
  void EditingBonePosition();
  void EditingBoneRotation();
  void EditingLightPosition();
  void EditingLightRotation();
  void RotateBody(Vec3 axis, float angle);  // degrees, about an axis of the object itself
  void RotateSelectedBone(Vec3 axis, float angle);
  void RotateLightObj(Vec3 axis, float angle);
  Vec3 Get3DPosFromMousePosition(SceneObject* bone);  // under the touch, as deep as that one
  Vec3 GetTouchPos(Vec3& beforeTouchPos, bool updateBeforeTouchPos);

  void OnFrame() override;
  void OnDestroyed() override;

 private:
  Vec3 FreePlace(const sFigureInfo& figure) const;
  void SelectAxis(eEditType type, RotateAxis* handle, SceneObject* axis);
  Vec3 TouchAt(float depth) const;
  void MoveWithTouch(SceneObject* object);
  void LookThroughWalls() const;
  float AngleOfTouch();                    // degrees, since the last step
  void PlayFace(const sFigureInfo& info);  // as its record says
  bool AddLight();

  std::vector<LightInfo> mListLightObj;
  Vec3 mCurTouchPos, mBeforeTouchPos;  // world points of a move, pixels of a turn
  std::map<std::string, Ref<FigureRoomFunc>> mDicRoomEffect;
  Ref<GameScreenShot> mScreenShot;
  bool mMakingScreenShot = false;
  bool mShowPlacedUnselectFigure = false;
  DateTime mStartDateTime, mEndDateTime;  // of the visit
};
DESCRIBE(FigureRoomScene, RoomCamera, RoomDefaultLight, LightRotate)
