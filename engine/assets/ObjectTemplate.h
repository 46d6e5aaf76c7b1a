#pragma once
#include <string>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

class AssetPackage;

// A stored branch of objects that lies in no scene: Copy(*objects->root()) brings it to life.
//
// Its file is a text:
//   {"name": "Gate", "layer": 8, "tag": "Wall", "switchedOn": false,
//    "position": [0, 1, 0], "rotation": [0, 90, 0], "scale": [1, 1, 1],
//    "components": [{"class": "SoundSource", "clip": "gate.ogg", "volume": 0.5}],
//    "children": [{"use": "Hinge"}, ...]}
// All may be left out; the root's name is the file's then. A component's other members are its described fields, and
// "switchedOn". "use" takes over another template by its name, from the same package or the built-in assets: what else
// the object says changes that copy, components by their class and children by their name.
//
// Enumerations are written by name, rotations as degrees or as four numbers, colours as "#RRGGBB", "#RRGGBBAA" or
// numbers up to 1. References name an asset's file, or an object by its path from the template's root ("" is the
// root): "Panel/Label", and "Panel/Label:SoundSource" when the object's first fitting component isn't the one meant.
class ObjectTemplate : public Asset {
 public:
  SceneObject* root() const { return root_; }
  void OnClosed() override;

  // None, with the reason and the path of the object it lies in. Of a wrong text nothing stays.
  static SceneObject* Read(std::string_view text, const std::string& name, AssetPackage* package, std::string& error);

  SceneObject* root_ = nullptr;
};

// Builds a scene from the built-in template "Scenes/" and its name, whose children become the scene's root objects.
// False when there is none.
bool BuildSceneFromTemplate(std::string_view name);
