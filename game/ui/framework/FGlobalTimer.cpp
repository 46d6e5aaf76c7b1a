/*
 * Keeps a list of timers and advances it once a frame. Adding works at once, while removing is put
 * off to the start of the next OnFrame, so callbacks may do both while the list is being walked.
 */
#include "game/ui/framework/FGlobalTimer.h"

#include <algorithm>

#include "engine/scene/Clock.h"

REGISTER_CLASS(FGlobalTimer)

int FGlobalTimer::AddTimer(float rate, int ticks, std::function<void()> callBack, bool isRealTime) {
  // A rate below 0 becomes 0, which calls in each frame; ticks below 0 become 0, which never ends.
  timers.push_back({++idCounter, std::max(rate, 0.0f), std::max(ticks, 0), std::move(callBack), isRealTime});
  return idCounter;
}

void FGlobalTimer::RemoveTimer(int timerId) {
  // Until the next frame the timer is still found by GetIsLiveTimer, and it may call once more.
  removalPending.push_back(timerId);
}

void FGlobalTimer::ResetTimer(int id) {
  if (auto timer = Find(id); timer != timers.end()) timer->last = 0;
}

bool FGlobalTimer::GetIsLiveTimer(int id) const {
  return std::any_of(timers.begin(), timers.end(), [id](const Timer& timer) { return timer.id == id; });
}

std::vector<FGlobalTimer::Timer>::iterator FGlobalTimer::Find(int id) {
  return std::find_if(timers.begin(), timers.end(), [id](const Timer& timer) { return timer.id == id; });
}

void FGlobalTimer::OnFrame() {
  for (int id : std::exchange(removalPending, {}))
    if (auto timer = Find(id); timer != timers.end()) timers.erase(timer);

  // Callbacks may add timers, which then count in this frame too.
  for (std::size_t i = 0; i < timers.size(); ++i) {
    Timer& timer = timers[i];
    timer.last += timer.isRealTime ? Clock::RealFrameTime() : Clock::FrameTime();
    if (!timer.isActive || timer.last < timer.rate) continue;
    // Time over the rate is dropped: at a rate of 1 and frames of 0.4 seconds it calls every 1.2
    // seconds.
    timer.last = 0;
    if (++timer.ticksElapsed == timer.ticks) {
      timer.isActive = false;
      RemoveTimer(timer.id);
    }
    // A copy, because a callback that adds a timer can move the whole vector, and with it the
    // function being run.
    std::function<void()> callBack = timer.callBack;
    if (callBack) callBack();
  }
}
