#pragma once
#include "engine/render/Look.h"
#include "engine/scene/Component.h"
#include "game/battle/world/CameraSettings.h"

class BaseCustomInput;
class Clip;
class ClipPlayer;
class Player;
class SceneCamera;
class SceneLight;
class SeeThrough;
class Texture;

// The camera of a battle: the object that follows the heroine, with the drawing camera and her light below it.
class InGameCamera : public Component {
  CLASS(InGameCamera, Component)
 public:
  using EMode = eCameraMode;

  struct sTurnData {
    bool Turning = false;
    float StartAngle = 0, DestAngle = 0;  // yaws
    float Duration = 0, T = 0;            // T: the share that is done
    float Angle = 0;                      // what the turn adds to the yaw now
    bool PuasePlayerInput = false;
    Ref<Unit> CheckVisibleTarget;  // the turn ends once it is in view
    Vec3 CheckVisiblePos;          // the same for a place, unless zero
  };
  struct sAnimationData {
    Ref<ClipPlayer> Animation;
    Ref<::Clip> Clip;
    bool IsPlaying = false;
    float Time = 0;
    Ref<SceneObject> Parent;  // that the camera hangs on while the clip plays
  };
  struct sShakeData {
    bool Shaking = false;
    float Duration = 0, Power = 0, Speed = 0, Magnitude = 0;
    Vec3 Noise;  // moves the point that the camera looks at
  };

  static constexpr Vec3 DEFAULT_CAMERA_DISTANCE{0, 2.3f, -5};
  static constexpr Vec2 DEFAULT_CAMERA_LOOKAT{0, 1.3f};
  static constexpr float DEFAULT_FOV = 55;

  EMode Mode = EMode::DEFAULT;
  sDefaultSetting DefaultSetting, UserSetting;  // the second one holds while UsingUserSetting
  sSideSetting SideSetting;
  sFocusSetting FocusSetting;
  sFixedSetting FixedSetting;
  sFollowPlayerSetting FollowPlayerSetting;
  sSimpleSetting SimpleSetting;
  sFixedSetting PVPSetting;  // the centre's offset, the camera's rotation, and the least distance
  bool SkipCollisionWall = false;

  bool UsingUserSetting() const { return mUsingUserSetting; }
  const Ref<SceneLight>& PlayerLight() const { return mPlayerLight; }
  const Ref<SceneCamera>& MainCamera() const { return mMainCamera; }

  // Following. Without a player all but SetMode do nothing.
  void SetPlayer(Player* player);
  void EnableCamera(bool enable);
  void SetMode(EMode mode, ISetting* setting, float duration);  // setting: the record of that mode; it is copied
  void SetInitialDefaultMode();
  void SetDefaultMode(Vec3 distance, Vec2 lookAt, bool lookAtPlayerBack, float smoothTimeRatio,
                      float lookAtPlayerBackDuration);
  void SetDefaultMode(const sDefaultSetting& defaultSetting, bool lookAtPlayerBack);
  void SetDefaultMode(bool lookAtPlayerBack, float smoothTimeRatio);
  void SetDefaultMode();
  void SetPlayerBackCamera(float duration);
  void SetUserSetting(Vec3 distance, Vec2 lookAt, bool lookAtPlayerBack, float smoothTimeRatio, Unit* target,
                      float FOV);
  void SetUserSetting(Vec3 distance, Vec2 lookAt, Vec3 targetPos);
  void EndUserSetting();
  void TurnToTarget(Vec3 targetPos, float duration, bool reset);
  void TurnToTarget(Vec3 targetPos, float duration, bool reset, Unit* checkVisibleTarget);
  void TurnToTarget(Vec3 targetPos, float duration, bool reset, Vec3 checkVisiblePos);
  void StopTurnToTarget();
  void SetSideMode(Vec3 distance, Vec2 lookAt, eAxisType lockAxis, float smoothTime);
  void SetSideMode(const sSideSetting& sideSetting);
  void SetFocusMode(SceneObject* target, float FOV, Vec3 position, Vec3 rotation);
  void SetFixedMode(Vec3 position, Vec3 rotation, float fov, bool immediate);
  void SetFixedMode(const sFixedSetting& fixedSetting);
  void SetFollowPlayerMode(Vec3 distance, Vec2 lookAt);
  void SetSimpleMode(Vec3 distance);
  void InitRelativePos(float duration);
  void EndTouch();
  Vec3 CheckCollisionWall(Vec3 startPos) const;
  bool IsLeftAlone() const;  // nobody has turned it for a moment
  void ResumePlayerInput();

  // Effects
  void InitPostProcess();
  void EnablePostEffects(bool enable);
  void ChangePostProcessProfile(Look* postProcessProfile, float duration);
  void EnableLUT(float duration, Texture* texLUT, float maxContribution);
  void ResetPostProcess();
  void EnableMotionBlur(float duration, float gradation);
  void DisableMotionBlur();
  void PlayShake(float duration, float power, float speed, float magnitude);
  void StopShake();
  void PlayAnimation(Clip* clip, SceneObject* parent, bool initTransform);
  void StopAni();
  bool IsAnimationPlayingInPlayer() const;
  void SetCullingMask(int layer);  // all of it
  void AddCullingMask(int layer);  // one layer's number
  void ExcludCullingMask(int layer);
  void RestoreCullingMask();
  void ActivePlayerLight(bool active);
  void SetPlayerLightPositionAndRotation(Vec3 position, Vec3 rotation, bool local);

  void OnCreated() override;
  void OnFrame() override;
  void OnFixedStep() override;
  void OnAfterFrame() override;

 private:
  void TurnByHand();
  void NoteHand(Vec2 degrees);
  void ComeAroundToHerTarget();
  void GoBehindHerAtADoublePress(const BaseCustomInput& input);
  bool FindDrag(BaseCustomInput& input, Vec2& position);
  void StartTurn(Vec3 targetPos, float duration);
  void ContinueTurn(float yaw);
  float LookBehindHer(sDefaultSetting& setting, float yaw);
  void StartUserSetting();
  void FollowBehind();
  void GoAlong();
  void FollowFromSide();
  void GlideToPose();
  void FollowAsSheTurns();
  void FaceTarget();
  void KeepPlace();
  void FrameDuel();
  Routine UpdateFOV(bool ofUserSetting);
  Routine UpdateInitRelativePos(float duration);
  bool IsInView(Vec3 position, float min, float max) const;
  void MoveTo(Vec3 position, float smoothTime);
  void MoveBeforeWall(Vec3 startPos);
  void LookPastWalls();
  void LookAt(Vec3 position);
  Vec3 Right() const { return object().World().rotation * Vec3::Right(); }

  Routine UpdateChangeProfile(float duration);
  Routine UpdateLUT(float duration);
  Routine StopMotionBlur(float duration);
  Routine UpdateGradationMotionBlur(float gradation);
  Routine UpdateShake();
  void UpdateAnimation();

  static constexpr float MIN_ROT_X = -12, MAX_ROT_X = 45;  // of her own turning, up and down
  static constexpr float DEFAULT_SMOOTH_TIME = 0.05f;

  bool mUsingUserSetting = false;
  Ref<SceneLight> mPlayerLight;
  Ref<SceneCamera> mMainCamera;
  std::uint32_t mOriginalCullingMask = 0;
  bool mModeChanging = false;  // the heroine's input waits
  Ref<LookPass> mPostProcessLayer;
  Ref<LookBlend> mPostProcessVolume;
  Ref<Look> mOriginalProfile;
  Ref<Look::Setting> mBloom, mColorGrading, mAmbientOcclusion;
  Ref<Texture> mTexLUT;
  float mMaxContribution = 1;
  Ref<RadialBlur> mRadialBlur;
  Ref<SeeThrough> mSeeThrough;
  Ref<Player> mPlayer;
  sAnimationData mAnimationData;
  sTurnData mTurnData;
  sShakeData mShakeData;
  bool mStartCtrl = false;  // a finger or the mouse drags
  int mFingerId = -1;       // that finger
  Vec2 mRelativeTouchPos;   // x: yaw that the next step adds; y: pitch
  bool mYawTaken = false;   // a step has added it
  Vec2 mBeforeTouchPos;
  Vec3 mVelocity;
  Vec3 mFollowed;             // where she was a step ago
  Vec2 mHandTurned;           // by mouse or stick, lately
  double mLastTurnTime = -1;  // when mouse or stick turned it
  double mCheckBtnTime = -1;  // when Select was pressed first; -1: it wasn't
};
DESCRIBE(InGameCamera, Mode, PVPSetting)
OPERATIONS(InGameCamera, ResumePlayerInput)
