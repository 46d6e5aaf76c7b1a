#include "engine/effects/Particles.h"
#include "game/battle/world/IObserver.h"
#include "game/battle/world/OtherObject.h"

// The way out that the enemies of some stages run for. It flares up when one of them has got through.
class PassPortal : public OtherObject, public IObserver {
  CLASS(PassPortal, OtherObject)
 public:
  Part<Particles> psPass;

  void OnNotify(eObserverMsg msg) override {
    if (msg == eObserverMsg::PASS_PORTAL) psPass->Play();
  }
};
DESCRIBE(PassPortal, psPass)
REGISTER_CLASS(PassPortal)
