#pragma once
#include <functional>

// How the program runs on its machine. Each run starts with the defaults.
namespace Application {
void SetFrameRate(int framesPerSecond);
int FrameRate();               // at least 1; 60 until it is set
void SetQuality(int quality);  // 0 to 2, 2 is the finest
int Quality();
void SetGoOnWhenHidden(bool goOn);  // frames go on while the window is hidden
bool GoesOnWhenHidden();
void SetNeverSleep(bool never);  // the screen stays on
bool NeverSleeps();
void SetFocus(bool focus);                          // by the engine: components hear of it, too
bool HasFocus();                                    // for what begins when they have heard it already
void CloseWindow();                                 // as the player does: ends the run, unless somebody objects
void ObjectToClosing(std::function<bool()> stays);  // true: the window stays, as there is something to ask first
}  // namespace Application
