#include "game/story/Director.h"

#include "engine/base/Log.h"

REGISTER_CLASS(Director)

// Until it plays, a cut scene ends in the frame in which it starts.
void Director::Play() {
  NOT_BUILT;
  End();
}

void Director::ForceQuit(bool) {
  End();
}

void Director::End() {
  if (OnEnd2) OnEnd2();
}
