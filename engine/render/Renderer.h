#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/render/CardMemory.h"
#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Matrix.h"
#include "engine/scene/Engine.h"

class ModelPart;
class Program;
class SceneCamera;
class SceneLight;
class Surroundings;

// Draws what the cameras see: first into textures, then to the screen. Without a window it draws nothing.
class Renderer : public EnginePart {
 public:
  Renderer();
  ~Renderer() override;
  static Renderer& Current() { return Engine::Current().Part<Renderer>(); }

  void Draw() override;
  void EndFrame() override;  // shows the frame, when all who wanted to read it have
  void DrawNow(const SceneCamera& camera);
  Picture ReadScreen(int x, int y, int width, int height);

  struct Once {
    Ref<Mesh> mesh;
    Ref<Material> material;
    Matrix place;
    std::size_t piece = 0;
    int layer = 0;
    Ref<SceneCamera> camera;
    bool forOne = false;  // that camera only
  };
  void Add(Once once) { once_.push_back(std::move(once)); }

 private:
  struct Model;  // a part of the scene, and what is found out of it once for all that is drawn of it
  struct Item;   // one thing to draw: a piece of a mesh, or a call of the draw list
  struct View;   // what is the same for all that a camera draws

  bool Ready();
  void MakeFlatArray();
  void MakeShadowMap();
  TargetBuffers& ScreenBuffers();
  void DrawScene(const std::vector<SceneCamera*>& cameras);
  void DrawCamera(const SceneCamera& camera, TargetBuffers& buffers);
  std::vector<Item> Collect(View& view);
  static const Mesh& MeshFor(const Model& model, const View& view);
  static void AddModels(View& view, std::vector<Item>& items);
  void AddOnce(const View& view, std::vector<Item>& items) const;
  void AddFootShadows(const View& view);
  static void AddItem(const View& view, Item item, Vec3 centre, std::vector<Item>& items);
  void DrawShadows(View& view);
  void DrawMirror(const View& view, const std::vector<Item>& items, const TargetBuffers& buffers);
  void DrawSky(const View& view);
  void DrawModel(const Item& item, const View& view);
  void DrawOutline(const Item& item, const View& view);
  void DrawFlat(const DrawCall& call, const View& view);
  void FillFlat();
  static void SetLight(Program& program, const Item& item, const View& view);
  void SetMesh(Program& program, const Mesh& mesh, const Model* model, const Matrix& place);
  void ApplyLooks(const SceneCamera& camera, TargetBuffers& buffers);
  bool BindTexture(const Texture* texture, bool repeats);
  Program& ProgramFor(const char* pixelCode, int traits = 0);                // in use
  Program& ProgramFor(const char* pixelCode, int traits, const View& view);  // with the values of that view

  std::unique_ptr<CardMemory> memory_;
  std::map<std::pair<const char*, int>, std::unique_ptr<Program>> programs_;  // by pixel code and traits
  TargetBuffers screen_;
  TargetBuffers scene_;   // at the lowest level: smaller, without the interface
  TargetBuffers mirror_;  // what wet ground shows
  std::uint32_t emptyArray_ = 0, flatArray_ = 0, flatVertices_ = 0, flatIndices_ = 0;
  std::uint32_t shadowMap_ = 0, shadowBuffer_ = 0;
  std::uint32_t repeating_ = 0, clamped_ = 0, plain_ = 0;  // samplers
  DrawList flat_;
  std::vector<Once> once_;
  std::uint64_t views_ = 0;  // so far
};

Picture ReadBack(const TargetBuffers& buffers, int x, int y, int width, int height);
