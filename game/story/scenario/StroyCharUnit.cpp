/*
 * Shows a portrait made of a body and a face, each picked by number from its list, and tweens the
 * colour of both together. Fades and tints go through one helper, which skips a missing widget.
 */
#include "game/story/scenario/StroyCharUnit.h"

#include "game/ui/framework/TweenExtensions.h"

REGISTER_CLASS(StroyCharUnit)

constexpr Colour kUnseen{0, 0, 0, 0}, kSeen{1, 1, 1, 1};

void StroyCharUnit::Init() {
  _bodyindex = _faceindex = -1;
  kBodyTex->texture = kFaceTex->texture = nullptr;
}

// Picture and stored index change together or not at all.
static bool Show(const Part<TextureView>& widget, const std::vector<Ref<Texture>>& pictures, int index, int& shown) {
  if (!widget || index < 0 || index >= static_cast<int>(pictures.size())) return false;
  widget->texture = pictures[index];
  shown = index;
  return true;
}
bool StroyCharUnit::SetBody(int index) {
  return Show(kBodyTex, BodyList, index, _bodyindex);
}
bool StroyCharUnit::SetFace(int index) {
  return Show(kFaceTex, FaceList, index, _faceindex);
}
bool StroyCharUnit::Set(int body, int face) {
  // The body comes first: if its number is wrong, the face isn't touched.
  return (body == -1 || SetBody(body)) && (face == -1 || SetFace(face));
}

// ---- Colours. Without a first one they go on from the present one.

static void Tween(const Part<TextureView>& widget, const Colour* from, Colour to, float duration) {
  if (widget) SetTweenColor(TweenOf<ColourTween>(*widget), from ? *from : widget->colour, to, duration, 0);
}
void StroyCharUnit::FadeIn(float duration) {
  // Starts from transparent whatever the present colour, whereas FadeOut begins with the present
  // one.
  Tween(kBodyTex, &kUnseen, kSeen, duration);
  Tween(kFaceTex, &kUnseen, kSeen, duration);
}
void StroyCharUnit::FadeOut(float duration) {
  SetColor(kUnseen, duration);
}
void StroyCharUnit::SetColor(Colour color, float duration) {
  Tween(kBodyTex, nullptr, color, duration);
  Tween(kFaceTex, nullptr, color, duration);
}
