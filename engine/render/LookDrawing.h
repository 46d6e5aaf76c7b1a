#pragma once
class Programs;
class SceneCamera;
struct TargetBuffers;

// Does to a camera's finished picture what the looks of the scene, and its own blur, ask for.
void ApplyLooks(const SceneCamera& camera, TargetBuffers& buffers, Programs& programs);
