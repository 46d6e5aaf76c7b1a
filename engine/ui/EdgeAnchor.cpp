#include "engine/ui/EdgeAnchor.h"

#include "engine/base/Log.h"

REGISTER_CLASS(EdgeAnchor)

void EdgeAnchor::Refresh() {
  NOT_BUILT;
}
