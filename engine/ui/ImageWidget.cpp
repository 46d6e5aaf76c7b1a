#include "engine/ui/ImageWidget.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ImageWidget)
