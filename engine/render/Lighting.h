#pragma once
#include <cstdint>

class Program;
class SceneLight;
struct CameraView;
struct DrawnItem;

// What the lights and surroundings of the scene mean for what is drawn.

// The live sun that shines on one of these layers. One that is made for few layers goes before one for all.
const SceneLight* SunOn(std::uint32_t layers);
bool LampsOn(int layer);

void SetSurroundings(Program& program, const CameraView& view);                  // light from all around, and fog
void SetLight(Program& program, const DrawnItem& item, const CameraView& view);  // the sun and the nearest lamps
void SetSky(Program& program, const CameraView& view);                           // its colours and its sun
