#pragma once
#include <map>
#include <string>

#include "engine/ui/PictureSprite.h"
#include "engine/ui/TextureView.h"

class PositionTween;

// Which picture of a character a call means.
ENUM(eBookUnitTex, std::int32_t, BODY, FACE, NONE)

// Slots across the screen, 256 units apart.
ENUM(eBookUnitPos, std::int32_t, LeftOut = -5, Left = -2, CenterLeft = -1, Center = 0, CenterRight = 1, Right = 2,
     RightOut = 5)

// A character of a favour scene: the picture of a body, and one of a face over it. Each has a second widget behind it,
// where the old picture fades while the new one comes. Pictures are whole files, or sprites of a file; a character is
// made for one of both, and calls for the other kind do nothing. Calls with an empty image name are for files.
class UIBookCardCinemaUnit : public Component {
  CLASS(UIBookCardCinemaUnit, Component)
 public:
  static constexpr float m_DefailtFadeTime = 1;  // seconds

  void InitBookUnit(const std::string& filePath, int depth, eBookUnitTex target);
  void InitBookSpirteUnit(const std::string& filePath, const std::string& imgName, int depth, eBookUnitTex target);

  void ChangeUnitTexture(const std::string& filePath, eBookUnitTex target);
  void ChangeUnitSprite(const std::string& filePath, const std::string& imgName, eBookUnitTex target);
  void CrossFadeUnitTexture(const std::string& filePath, float fadeTime, eBookUnitTex target);
  void CrossFadeUnitSprite(const std::string& filePath, const std::string& imgName, float fadeTime,
                           eBookUnitTex target);
  void SetBookUnitTexture(const std::string& filePath, bool fade, eBookUnitTex target);
  void SetBookUnitTexture(const std::string& filePath, float fadeTime, eBookUnitTex target);
  void SetBookUnitSprite(const std::string& filePath, const std::string& imgName, bool fade, eBookUnitTex target);
  void SetBookUnitSprite(const std::string& filePath, const std::string& imgName, float fadeTime, eBookUnitTex target);
  void CrossFade(float duration, const std::string& imgName, eBookUnitTex target);

  void SetColor(const std::string& imgName, Colour colour, float duration);
  void SetColor(const std::string& imgName, Colour colour);
  void Talk(const std::string& imgName, float duration);
  void Listen(const std::string& imgName, float duration);
  void Stand(const std::string& imgName, float duration);
  void FadeIn(const std::string& imgName, float duration);
  void FadeOut(const std::string& imgName, float duration);
  void FadeInBlack(const std::string& imgName, float duration);
  void FadeOutBlack(const std::string& imgName, float duration);
  void FadeIn(float duration);
  void FadeOut(float duration);

  void SetPosistion(const std::string& imgName, Vec3 position, eBookUnitTex target);
  void SetUnitPos(float slot);
  static Vec3 GetMovePosition(float slot);
  void MoveTo(float slot, float duration);
  void SetCharLocalScale(float scale);
  void SetBookUnitTextureSize(eBookUnitTex target);  // that of its picture
  void SetBookUnitTextureSize(int width, int height, eBookUnitTex target);
  TextureView* GetCurrentTaeget(eBookUnitTex target) const;
  PictureSprite* GetCurrentTarget(eBookUnitTex target) const;
  bool BookUnitActiveSelf() const;
  void SetBookUnitActive(bool visible);

  void PlayShakeCard(float amount);
  void StopShakeCard();

  Texture* AddTexture(const std::string& filePath, eBookUnitTex target);  // from its cache, or loaded
  static Texture* LoadBookUnitTexture(const std::string& path);
  Sprite* AddSprite(const std::string& filePath, const std::string& imgName, eBookUnitTex target);
  static Sprite* LoadBookUnitSprite(const std::string& path, const std::string& imgName);
  static std::string FilePathToFileName(const std::string& filePath);

 private:
  struct Layers {
    Ref<ImageWidget> front, back;
  };
  const Layers* Find(eBookUnitTex target) const;
  Layers Of(const std::string& imgName, eBookUnitTex target) const;  // empty for the other kind
  void Build(int depth, bool sprites);
  template <class W>
  Layers Build(const char* name, int depth);
  void Fade(const std::string& imgName, const Colour* from, Colour to, float duration);
  Routine Shaking();

  Ref<SceneObject> kUnitObj;  // above the layers
  bool m_sprites = false;
  Layers m_body, m_face;
  std::map<std::string, Ref<Texture>> m_dicBodyTextures, m_dicFaceTextures;
  std::map<std::string, Ref<Sprite>> m_dicBodySprites, m_dicFaceSprites;
  Ref<PositionTween> m_tweenPos;
  float m_shakeAmount = 1;
  RoutineHandle m_crShake;
  Vec3 m_shakeOriginPos;
};

// Makes the characters of favour scenes.
class BookCardUnit {
 public:
  static UIBookCardCinemaUnit* CreateBookCardUnit(const std::string& unitName, const std::string& texPath,
                                                  SceneObject* parent);
  static UIBookCardCinemaUnit* CreateBookCardUnit(const std::string& unitName, const std::string& texPath, int depth,
                                                  SceneObject* parent);
  static UIBookCardCinemaUnit* CreateBookCardUnitWithSprite(const std::string& unitName, const std::string& texPath,
                                                            const std::string& imgName, SceneObject* parent);
};
