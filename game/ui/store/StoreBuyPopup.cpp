#include "game/ui/store/StoreBuyPopup.h"

#include "engine/base/Log.h"

void StoreBuyPopup::Show(const GameClientTable::StoreDisplayGoods::Param&, FComponent::ePOPUPGOODSTYPE,
                         OnClickOKCallBack, OnClickOKCallBack) {
  NOT_BUILT;
}
