#include "engine/ui/ScreenPlan.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ScreenPart)

void ScreenPart::MakeParts(TemplateMaker&) {
  NOT_BUILT;
}
