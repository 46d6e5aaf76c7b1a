#pragma once
#include <functional>
#include <vector>

#include "game/app/Singletons.h"

// Calls back again and again, for the whole run.
class FGlobalTimer : public FMonoSingleton<FGlobalTimer> {
  CLASS(FGlobalTimer, FMonoSingleton<FGlobalTimer>)

  // Every so many seconds of game time, or of real time; at most once a frame. With ticks, only that often. Gives the
  // timer's id, from 1.
  int AddTimer(float rate, std::function<void()> callBack, bool isRealTime) {
    return AddTimer(rate, 0, std::move(callBack), isRealTime);
  }
  int AddTimer(float rate, int ticks, std::function<void()> callBack, bool isRealTime);
  void RemoveTimer(int timerId);  // it goes with the next frame
  void ResetTimer(int id);        // counts from 0 again
  bool GetIsLiveTimer(int id) const;

  void OnCreated() override { KeepAcrossScenes(); }
  void OnFrame() override;

 private:
  struct Timer {
    int id;
    float rate;
    int ticks;  // after which it ends, 0 for none
    std::function<void()> callBack;
    bool isRealTime;
    bool isActive = true;
    int ticksElapsed = 0;
    float last = 0;  // seconds since it called
  };
  std::vector<Timer>::iterator Find(int id);

  std::vector<Timer> timers;
  std::vector<int> removalPending;
  int idCounter = 0;
};
