#include "engine/ui/ValueTween.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ValueTween)
REGISTER_CLASS(Vec3Tween)
REGISTER_CLASS(FloatTween)
REGISTER_CLASS(PositionTween)
REGISTER_CLASS(RotationTween)
REGISTER_CLASS(ScaleTween)
REGISTER_CLASS(AlphaTween)
REGISTER_CLASS(FillTween)
REGISTER_CLASS(ColourTween)

void ValueTween::Restart() {
  NOT_BUILT;
}
void ValueTween::Run() {
  NOT_BUILT;
}
void ValueTween::RunBack() {
  NOT_BUILT;
}
void ValueTween::ToStart() {
  NOT_BUILT;
}
void ValueTween::OnEnabled() {
  NOT_BUILT;
}
void ValueTween::OnFrame() {
  NOT_BUILT;
}
void ValueTween::Begin(float, const Curve*) {
  NOT_BUILT;
}
void ValueTween::Step(float) {
  NOT_BUILT;
}
void PositionTween::Write(float) {
  NOT_BUILT;
}
void RotationTween::Write(float) {
  NOT_BUILT;
}
void ScaleTween::Write(float) {
  NOT_BUILT;
}
void AlphaTween::Write(float) {
  NOT_BUILT;
}
void FillTween::Write(float) {
  NOT_BUILT;
}
void ColourTween::Write(float) {
  NOT_BUILT;
}
