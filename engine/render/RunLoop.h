#pragma once

class Engine;

// Runs frames in real time, at the application's frame rate, until the run ends. While the window is hidden they stand
// still, unless the application goes on then.
void RunFrames(Engine& engine);
