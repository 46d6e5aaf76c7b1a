/*
 * Reads a JSON text into a branch of scene objects and keeps it as an asset to be copied.
 * TemplateReader goes down the text: Make creates an object and hangs it up, and ReadObject fills
 * in its members, components and children, which leads back to Make. References to assets are
 * resolved on the way, those to objects are gathered in links_ and resolved by Lead once the whole
 * tree stands. A failure at any depth puts its reason into error_ and ends the reading, and Read
 * removes what was built so far.
 */
#include "engine/assets/ObjectTemplate.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/object/Class.h"
#include "engine/object/FieldReader.h"
#include "engine/scene/Component.h"
#include "engine/scene/Engine.h"

namespace {

// Makes the objects of a text, and then leads the references between them.
class TemplateReader : public FieldReader {
 public:
  TemplateReader(std::string file, AssetPackage* package, std::string& error)
      : file_(std::move(file)), package_(package), error_(error) {}

  SceneObject* Read(Json json) {
    root_ = Make(json, nullptr, file_);
    if (root_ && ReadObject(json, *root_) && Lead()) return root_;
    RemoveNow(root_);
    return nullptr;
  }

 private:
  // If each template uses the one before it for two children, sizes run 1, 3, 7 and so on, and the
  // fifteenth would bring 32766 objects.
  static constexpr int kMostUsed = 20'000;  // a few lines that use each other could ask for any number

  // A reference to an object of this template, which may come later in the text.
  struct Link {
    // Points into a component's field, so whatever holds that field must not move before Lead has
    // run.
    RefBase* from;
    const FieldType* type;
    SceneObject* object;
    std::string to;
  };

  // Make reports failures with the parent, as the object itself doesn't exist yet; for the root
  // that is null.
  static std::string PathOf(const SceneObject* object) { return object ? object->Path() : "the root"; }

  // Returns false in every case, so that callers can report and give up in one statement.
  bool Fail(const SceneObject* object, const std::string& reason) {
    error_ = PathOf(object) + ": " + reason;
    return false;
  }

  // Creates the object and hangs it under its parent; apart from the name, its members are left to
  // ReadObject. otherName is for objects that give no name.
  SceneObject* Make(Json json, SceneObject* parent, const std::string& otherName) {
    if (json.kind() != Json::Kind::Record) {
      Fail(parent, "an object is no record");
      return nullptr;
    }
    std::string name(json["name"].AsText(otherName));
    SceneObject* object = json["use"] ? MakeOf(json["use"], parent) : Engine::MakeObject(name);
    if (!object) return nullptr;
    // A copy keeps the name of the used template's root unless the text gives another.
    if (json["name"] || !json["use"]) object->name = name;
    if (!parent) return object;
    object->HangUnder(parent, false);
    // Layer 0 counts as not chosen and is taken from the parent: under a parent on layer 8, a copy
    // with objects on 0 and 5 ends up with 8 and 5. The parent's own members have been read by
    // now, and a "layer" of this object is read later and so goes before this.
    object->VisitBranch([&](SceneObject& below) {
      if (below.layer == 0) below.layer = parent->layer;
      return true;
    });
    return object;
  }

  SceneObject* MakeOf(Json use, SceneObject* parent) {
    std::string name(use.AsText());
    if (!name.ends_with(".prefab")) name += ".prefab";
    // An asset of another kind is treated like a missing one.
    auto* used = dynamic_cast<ObjectTemplate*>(FindAsset(name, package_));
    if (!used) return Fail(parent, "there is no template " + name), nullptr;
    // Counts over all uses in this text, and before the copy is made.
    used->root()->VisitBranch([this](SceneObject&) { return ++used_ <= kMostUsed; });
    if (used_ > kMostUsed) return Fail(parent, "it uses more than 20000 objects of others"), nullptr;
    return CopyAsTemplate(*used->root());
  }

  bool ReadObject(Json json, SceneObject& object) {
    for (std::size_t i = 0; i < json.size(); ++i) {
      std::string_view name = json.NameAt(i);
      Json value = json[i];
      bool fine = true;
      Vec3 place;
      // Make has already used these two; only their kind is checked here.
      if (name == "name" || name == "use") {
        fine = value.kind() == Json::Kind::Text;
      } else if (name == "tag") {
        fine = value.kind() == Json::Kind::Text;
        object.tag = value.AsText();
      } else if (name == "layer") {
        fine = value.kind() == Json::Kind::Whole && value.AsWhole() >= 0 && value.AsWhole() < 32;
        object.SetLayer(static_cast<int>(value.AsWhole()));
      } else if (name == "switchedOn") {
        fine = value.kind() == Json::Kind::Bool;
        object.SwitchOn(value.AsBool());
      } else if (name == "position") {
        fine = ReadVec3(value, place);
        object.SetLocalPosition(place);
      } else if (name == "rotation") {
        Quat rotation;
        fine = ReadQuat(value, rotation);
        object.SetLocalRotation(rotation);
      } else if (name == "scale") {
        fine = ReadVec3(value, place);
        object.SetLocalScale(place);
      } else if (name != "components" && name != "children") {
        // An unknown member is an error, so that a misspelt one doesn't go unnoticed.
        return Fail(&object, "an object has no member " + std::string(name));
      }
      // One check for all members above. Read then removes the whole tree, along with what the
      // setters have changed.
      if (!fine) return Fail(&object, std::string(name) + " has a wrong value");
    }
    // Components and children wait until the other members are read, wherever they stand in the
    // text. Children can thus take over the final layer.
    return ReadComponents(json["components"], object) && ReadChildren(json["children"], object);
  }

  bool ReadChildren(Json list, SceneObject& object) {
    if (list && list.kind() != Json::Kind::List) return Fail(&object, "children is no list");
    std::vector<SceneObject*> taken = object.children();  // those of a used template
    for (std::size_t i = 0; i < list.size(); ++i) {
      // An entry with a name and without "use" changes the child of that name which the used
      // template brought. Any other entry makes a new child.
      auto same = std::find_if(taken.begin(), taken.end(), [&](SceneObject* child) {
        return !list[i]["use"] && list[i]["name"] && child->name == list[i]["name"].AsText();
      });
      SceneObject* child = same == taken.end() ? Make(list[i], &object, "Object") : *same;
      // Each child is matched once: two entries named "Bolt" change the first and the second
      // "Bolt" in turn. As taken is a copy, children made in this loop aren't matched either.
      if (same != taken.end()) taken.erase(same);
      if (!child || !ReadObject(list[i], *child)) return false;
    }
    return true;
  }

  bool ReadComponents(Json list, SceneObject& object) {
    if (list && list.kind() != Json::Kind::List) return Fail(&object, "components is no list");
    std::vector<Component*> taken = object.components();
    for (std::size_t i = 0; i < list.size(); ++i) {
      std::string name(list[i]["class"].AsText());
      const ClassInfo* info = name.empty() ? nullptr : FindClass(name);
      if (!info) return Fail(&object, "there is no component class \"" + name + "\"");
      // Compares the exact class, not its bases. If the used template brought one SoundSource and
      // the text lists two, the first entry changes that one and the second attaches another.
      auto same = std::find_if(taken.begin(), taken.end(),
                               [&](Component* component) { return FindClass(typeid(*component)) == info; });
      Component* component = same == taken.end() ? object.Attach(info->make()) : *same;
      if (same != taken.end()) taken.erase(same);
      if (!ReadFields(list[i], *info, *component)) return false;
    }
    return true;
  }

  bool ReadFields(Json json, const ClassInfo& info, Component& component) {
    // ReadReference has no parameter for the object, so it finds it here.
    object_ = &component.object();
    for (std::size_t i = 0; i < json.size(); ++i) {
      std::string name(json.NameAt(i));
      if (name == "class") continue;
      // A value of another kind goes on to the search among the described fields.
      if (name == "switchedOn" && json[i].kind() == Json::Kind::Bool) {
        component.SwitchOn(json[i].AsBool());
        continue;
      }
      const Field* field = info.FindField(name);
      if (!field) return Fail(object_, info.name + " describes no field " + name);
      if (!ReadValue(*field->type, field->In(&component), json[i]))
        return Fail(object_, info.name + "." + name + (reason.empty() ? " has a wrong value" : ": " + reason));
    }
    return true;
  }

  bool ReadReference(const FieldType& type, RefBase& value, Json json) override {
    // Emptied first, so that a copy doesn't keep the used template's reference when the text
    // clears it or its asset is missing.
    value = RefBase();
    if (!json) return true;
    if (json.kind() != Json::Kind::Text) return false;
    std::string to(json.AsText());
    if (!type.toAsset) {
      // The target may not exist yet, so only the wish is noted.
      links_.push_back({&value, &type, object_, to});
      return true;
    }
    // Packages come one by one: a picture that is missing doesn't take its screen along.
    if (Object* asset = FindAssetFor(type, to))
      value = RefBase(asset);
    else
      LogError(file_ + ": " + PathOf(object_) + ": there is no fitting asset " + to);
    return true;
  }

  // "card.png" or, for one of its parts, "card.png:left".
  Object* FindAssetFor(const FieldType& type, const std::string& to) {
    std::size_t colon = to.find(':');
    Asset* asset = FindAsset(to.substr(0, colon), package_);
    if (!asset) return nullptr;
    if (colon == to.npos && type.accepts(asset)) return asset;
    // Without a colon, a field that doesn't accept the asset itself gets its first fitting part.
    for (Asset* part : asset->parts)
      if (type.accepts(part) && (colon == to.npos || part->name == to.substr(colon + 1))) return part;
    return nullptr;
  }

  bool Lead() {
    for (Link& link : links_) {
      Object* target = TargetOf(link);
      // Unlike a missing asset, a missing object fails the whole template.
      if (!target) return Fail(link.object, "nothing fitting lies at \"" + link.to + "\"");
      *link.from = RefBase(target);
    }
    return true;
  }

  Object* TargetOf(const Link& link) {
    // "Panel/Label:SoundSource" is split into path and class. ":SoundSource" has an empty path and
    // so looks at the root.
    std::size_t colon = link.to.find(':');
    std::string path = link.to.substr(0, colon);
    std::string className = colon == link.to.npos ? "" : link.to.substr(colon + 1);
    SceneObject* object = path.empty() ? root_ : root_->Child(path);
    if (!object) return nullptr;
    // The object itself is taken only when no class is named; otherwise its first fitting
    // component is.
    if (className.empty() && link.type->accepts(object)) return object;
    for (Component* component : object->components()) {
      const ClassInfo* info = FindClass(typeid(*component));
      if (link.type->accepts(component) && (className.empty() || (info && info->name == className))) return component;
    }
    return nullptr;
  }

  std::string file_;
  AssetPackage* package_;
  // The caller's string, which must outlive the reader.
  std::string& error_;
  SceneObject* root_ = nullptr;
  SceneObject* object_ = nullptr;  // whose components are read
  std::vector<Link> links_;
  int used_ = 0;  // objects that other templates brought
};

}  // namespace

SceneObject* ObjectTemplate::Read(std::string_view text, const std::string& name, AssetPackage* package,
                                  std::string& error) {
  JsonText json;
  return json.Parse(text, error) ? TemplateReader(name, package, error).Read(json.root()) : nullptr;
}

void ObjectTemplate::OnClosed() {
  RemoveNow(root_);
}

static bool LoadTemplate(ObjectTemplate& objects, AssetFile& file, std::string& error) {
  // Only the last ending goes: "Gate.v2.prefab" gives "Gate.v2".
  std::string name = file.name.substr(0, file.name.rfind('.'));
  objects.root_ = ObjectTemplate::Read(file.content, name, file.package, error);
  return objects.root_;
}
REGISTER_ASSET_KIND(ObjectTemplate, LoadTemplate, ".prefab")

bool BuildSceneFromTemplate(std::string_view name) {
  auto* objects = FindBuiltIn<ObjectTemplate>("Scenes/" + std::string(name));
  if (!objects) return false;
  // The scene gets a copy, so the stored template can build it again. Each child that is hung
  // under nothing leaves the copy's list, which ends the loop; only then is the bare root removed.
  SceneObject* copy = CopyAsTemplate(*objects->root());
  while (!copy->children().empty()) copy->children().front()->HangUnder(nullptr, false);
  RemoveNow(copy);
  return true;
}
