#include "engine/ui/LayoutGrid.h"

#include "engine/base/Log.h"

REGISTER_CLASS(LayoutGrid)

void LayoutGrid::Arrange() {
  NOT_BUILT;
}
