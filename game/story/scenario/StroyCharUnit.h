#pragma once
#include <vector>

#include "engine/ui/TextureView.h"

// The portrait of a speaker: one of its bodies, with one of its faces over it.
class StroyCharUnit : public Component {
  CLASS(StroyCharUnit, Component)
 public:
  Part<TextureView> kBodyTex, kFaceTex;
  std::vector<Ref<Texture>> BodyList, FaceList;  // to choose from

  void Init();                   // shows nothing
  bool Set(int body, int face);  // -1: that one stays. False, and the rest stays, when there is none of that number
  bool SetBody(int index);
  bool SetFace(int index);
  void FadeIn(float duration);
  void FadeOut(float duration);
  void SetColor(Colour color, float duration);

 private:
  int _bodyindex = -1, _faceindex = -1;  // that are shown
};
DESCRIBE(StroyCharUnit, kBodyTex, kFaceTex, BodyList, FaceList)
OPERATIONS(StroyCharUnit, Init, SetBody, SetFace, FadeIn, FadeOut)
