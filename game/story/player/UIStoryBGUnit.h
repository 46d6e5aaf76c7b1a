#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/ui/PictureSprite.h"
#include "game/ui/framework/Screen.h"

// The background of a story: one picture at a time, perhaps with a second one in front of it, and the ways to change
// them. Every operation returns at once; what it begins goes on by itself.
//
// Pictures are whole files, by their name in the package "story" or by package and file, or sprites cut out of a file.
// Each kind has a pool of widgets, so that one picture can leave while the next one comes.
class UIStoryBGUnit : public FUnit {
  CLASS(UIStoryBGUnit, FUnit)
 public:
  using OnBGChangeEvent = std::function<void()>;

  Colour kBGColor{0, 0, 0, 1};  // that ShowBackColor fades in
  Part<AtlasSprite> kBGSpr;
  Part<AtlasSprite> kBGRotateSpr, kBGSecondRotateSpr, kBGAlphaSpr;
  Part<AtlasSprite> kBGMoveSpr;
  Part<Panel> kRotationPanel, kMovePanel;  // that hold the sprites above
  Part<TextureView> kCircleEyeTex;         // lids over the whole screen
  std::vector<Part<TextureView>> kBGList, kAddList;
  std::vector<Part<PictureSprite>> kBGSpList, kAddSpList;

  void Init();
  void ResetPanelPos();   // puts the two effect panels in front of the figures
  void DisableTexture();  // nothing but what lies behind is seen

  // At once
  void SetTexture(const std::string& bundleName, const std::string& fileName, bool pixelPerfect);
  void SetTexture(const std::string& strbg);
  void SetTexture();  // these without arguments show what the last change named
  void SetSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                 bool pixelPerfect);
  void SetSprite();
  void SetAddSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                    bool pixelPerfect);
  void SetTextureWithAddTex(const std::string& bundleName, const std::string& fileName, Vec3 pos);
  void SetTextureWithAddTex(const std::string& strbg);
  void SetTextureWithAddTex(Vec3 pos);
  void SetSpriteWithAddSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                              Vec3 pos);
  void SetSpriteWithAddSprite(Vec3 pos);

  // Within so many seconds
  void FadeIn(const std::string& strbg, float duration, bool pixelPerfect);
  void FadeIn(const std::string& bundleName, const std::string& fileName, float duration, bool pixelPerfect);
  void FadeInSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                    float duration, bool pixelPerfect);
  void FadeInWithAddTex(const std::string& strbg, float duration);
  void FadeInWithAddTex(const std::string& bundleName, const std::string& fileName, float duration, Vec3 pos);
  void FadeInWithAddSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                           float duration, Vec3 pos);
  void FadeOut(float duration);
  void FadeOutSprite(float duration);
  void FadeOutWithAddTex(float duration);
  void FadeOutWithAddTexSprite(float duration);
  void ChangeBG(const std::string& bundleName, const std::string& fileName, float duration, bool pixelPerfect);
  void ChangeBG(const std::string& bundleName, const std::string& fileName, float duration, Vec3 pos);
  void ChangeBG(int type, const std::string& strbg, float duration, bool pixelPerfect);
  void ChangeBG(int type, const std::string& strbg, float duration, Vec3 pos);
  void ChangeBGSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                      float duration, bool pixelPerfect);
  void ChangeBGSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                      float duration, Vec3 pos);

  void SetBGColor(Colour color, float duration);
  void SetBGColorSprite(Colour color, float duration);
  void ShowBackColor(bool bshow);

  // Through an effect. An empty imgName means the whole file; bgEvent runs when the new picture is in its place.
  // Colours as text are "r,g,b,a" up to 1.
  void RotateChangeBG(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                      Colour color, bool reverse, float duration);
  void RotateChangeBG(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                      const std::string& color, bool reverse, float duration, OnBGChangeEvent bgEvent);
  void MoveChangeBG(const std::string& moveDir, const std::string& color, const std::string& bundleName,
                    const std::string& fileName, const std::string& imgName, float duration, OnBGChangeEvent bgEvent);
  void ColorOutChangeBG(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                        Colour color, float duration);
  void EyeChangeBG(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                   float duration);  // a blink
  void EyeChangeBG(const std::string& bundleName, const std::string& fileName, const std::string& imgName, bool eyeFlag,
                   float duration);  // eyeFlag: the eyes open, else they close
  void DisableRotateSpr();
  void DisableSecondRotateSpr();
  void BGEventDelay();

  void BlurOn(float shaderValue);
  void BlurOff();
  void BlurState(Material& mat) const;  // for each drawing of a picture

 private:
  TextureView* Background() const { return At(kBGList, _index); }
  TextureView* Added() const { return At(kAddList, _addIndex); }
  PictureSprite* BackgroundSprite() const { return At(kBGSpList, _indexSp); }
  PictureSprite* AddedSprite() const { return At(kAddSpList, _addIndexSp); }
  template <class T>
  static T* At(const std::vector<Part<T>>& pool, int index) {
    return index < static_cast<int>(pool.size()) ? pool[index].get() : nullptr;
  }
  template <class F>
  void EachPicture(F visit) const;
  template <class T>
  static void FadeAway(const std::vector<Part<T>>& pool, int& index, float duration);
  void NameNext(const std::string& bundleName, const std::string& fileName, const std::string& imgName);
  void ShowNext();  // what was named
  void EndEffects();
  void HideTextures();
  void HideSprites();
  Routine EyeRoutine(bool eyeFlag, float duration);
  Routine Blink(float duration);
  void SetLids(float hardness, float alpha);

  int _index = 0, _addIndex = 0, _indexSp = 0, _addIndexSp = 0;  // of the present entry of each pool
  std::string m_bundlePath, m_fileName, m_imgName;               // what comes next
  RoutineHandle m_crEye;
  OnBGChangeEvent m_BGEvent;
  bool m_widgetCallback = false;
  bool m_blurState = false;
  float m_blurValue = 0;
};
DESCRIBE(UIStoryBGUnit, kBGColor, kBGSpr, kBGRotateSpr, kBGSecondRotateSpr, kBGAlphaSpr, kBGMoveSpr, kRotationPanel,
         kMovePanel, kCircleEyeTex, kBGList, kAddList, kBGSpList, kAddSpList)
