#pragma once

// The times of the run. Components read them; only the frame loop and the scale's writers change them.
namespace Clock {
constexpr float kStepTime = 0.02f;  // length of a fixed step; the scale changes how many there are, not their length
constexpr float kLongestFrame = 0.1f;

float FrameTime();      // seconds of this frame times scale; inside a fixed step, the step's length
float RealFrameTime();  // the same, not scaled
double GameTime();      // sum of the scaled frame times
double StepClock();     // sum of the fixed steps
double RealTime();      // since the start
int FrameNumber();
float Scale();
void SetScale(float scale);  // one value for all, the last writer wins; 0 stops the fixed steps

// For the frame loop alone.
void Restart();
void BeginFrame(float realSeconds);
bool BeginStep();  // false when the fixed steps have caught up with the game time
void EndStep();
}  // namespace Clock
