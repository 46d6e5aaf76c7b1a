/*
 * Runs frames with the real time that has passed since the last one, and only looks for input,
 * about twenty times a second, while the window is hidden and the application rests.
 */
#include "engine/render/RunLoop.h"

#include <chrono>
#include <thread>

#include "engine/input/InputPart.h"
#include "engine/render/Window.h"
#include "engine/services/Application.h"

void RunFrames(Engine& engine) {
  using Time = std::chrono::steady_clock;
  auto last = Time::now();
  while (!engine.runEnded()) {
    const auto now = Time::now();
    if (Window::Current().hidden() && !Application::GoesOnWhenHidden()) {
      InputPart::Current().ReadInput();  // tells when the window is back
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
    } else {
      engine.Frame(std::chrono::duration<float>(now - last).count());
      const std::chrono::duration<double> frame(1.0 / Application::FrameRate());
      // The wait counts from the frame's start, so its work is included: at 50 frames a second, 5
      // ms of work leave 15 ms of sleep.
      std::this_thread::sleep_until(now + std::chrono::duration_cast<Time::duration>(frame));
    }
    // This moves on while hidden too, so the first frame afterwards gets a short step and not the
    // whole pause.
    last = now;
  }
}
