#include "engine/assets/ObjectTemplate.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Class.h"
#include "engine/scene/Component.h"
#include "engine/scene/Engine.h"

namespace {

using Kind = FieldType::Kind;

// Makes the objects of a text, and then leads the references between them.
class TemplateReader {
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
  // A reference to an object of this template, which may come later in the text.
  struct Link {
    RefBase* from;
    const FieldType* type;
    SceneObject* object;
    std::string to;
  };

  static std::string PathOf(const SceneObject* object) {
    if (!object) return "the root";
    return object->parent() ? PathOf(object->parent()) + "/" + object->name : object->name;
  }

  bool Fail(const SceneObject* object, const std::string& reason) {
    error_ = PathOf(object) + ": " + reason;
    return false;
  }

  SceneObject* Make(Json json, SceneObject* parent, const std::string& otherName) {
    if (json.kind() != Json::Kind::Record) {
      Fail(parent, "an object is no record");
      return nullptr;
    }
    std::string name(json["name"].AsText(otherName));
    SceneObject* object = json["use"] ? MakeOf(json["use"], parent) : Engine::MakeObject(name);
    if (!object) return nullptr;
    if (json["name"] || !json["use"]) object->name = name;
    if (!parent) return object;
    object->HangUnder(parent, false);
    object->VisitBranch([&](SceneObject& below) {
      if (below.layer == 0) below.layer = parent->layer;
      return true;
    });
    return object;
  }

  SceneObject* MakeOf(Json use, SceneObject* parent) {
    std::string name(use.AsText());
    if (!name.ends_with(".prefab")) name += ".prefab";
    auto* used = dynamic_cast<ObjectTemplate*>(FindAsset(name, package_));
    if (used) return CopyAsTemplate(*used->root());
    Fail(parent, "there is no template " + name);
    return nullptr;
  }

  bool ReadObject(Json json, SceneObject& object) {
    for (std::size_t i = 0; i < json.size(); ++i) {
      std::string_view name = json.NameAt(i);
      Json value = json[i];
      bool fine = true;
      Vec3 place;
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
        return Fail(&object, "an object has no member " + std::string(name));
      }
      if (!fine) return Fail(&object, std::string(name) + " has a wrong value");
    }
    return ReadComponents(json["components"], object) && ReadChildren(json["children"], object);
  }

  bool ReadChildren(Json list, SceneObject& object) {
    if (list && list.kind() != Json::Kind::List) return Fail(&object, "children is no list");
    std::vector<SceneObject*> taken = object.children();  // those of a used template
    for (std::size_t i = 0; i < list.size(); ++i) {
      auto same = std::find_if(taken.begin(), taken.end(), [&](SceneObject* child) {
        return !list[i]["use"] && list[i]["name"] && child->name == list[i]["name"].AsText();
      });
      SceneObject* child = same == taken.end() ? Make(list[i], &object, "Object") : *same;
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
      auto same = std::find_if(taken.begin(), taken.end(),
                               [&](Component* component) { return FindClass(typeid(*component)) == info; });
      Component* component = same == taken.end() ? object.Attach(info->make()) : *same;
      if (same != taken.end()) taken.erase(same);
      if (!ReadFields(list[i], *info, *component)) return false;
    }
    return true;
  }

  bool ReadFields(Json json, const ClassInfo& info, Component& component) {
    object_ = &component.object();
    for (std::size_t i = 0; i < json.size(); ++i) {
      std::string name(json.NameAt(i));
      if (name == "class") continue;
      if (name == "switchedOn" && json[i].kind() == Json::Kind::Bool) {
        component.SwitchOn(json[i].AsBool());
        continue;
      }
      const Field* field = info.FindField(name);
      if (!field) return Fail(object_, info.name + " has no field " + name);
      if (!ReadValue(*field->type, field->In(&component), json[i]))
        return Fail(object_, info.name + "." + name + (reason_.empty() ? " has a wrong value" : ": " + reason_));
    }
    return true;
  }

  // Says false for a wrong value; reason_ tells more where there is more to tell.
  bool ReadValue(const FieldType& type, void* value, Json json) {
    switch (type.kind) {
      case Kind::Bool:
        *static_cast<bool*>(value) = json.AsBool();
        return json.kind() == Json::Kind::Bool;
      case Kind::Whole:
        return ReadWhole(type, value, json);
      case Kind::Real:
        return ReadReal(json, *static_cast<float*>(value));
      case Kind::Text:
        *static_cast<std::string*>(value) = json.AsText();
        return json.kind() == Json::Kind::Text;
      case Kind::Vec2: {
        auto& vector = *static_cast<Vec2*>(value);
        return json.size() == 2 && ReadReal(json[0], vector.x) && ReadReal(json[1], vector.y);
      }
      case Kind::Vec3:
        return ReadVec3(json, *static_cast<Vec3*>(value));
      case Kind::Quat:
        return ReadQuat(json, *static_cast<Quat*>(value));
      case Kind::Colour:
        return ReadColour(json, *static_cast<Colour*>(value));
      case Kind::Reference:
        return ReadReference(type, *static_cast<RefBase*>(value), json);
      case Kind::List:
        if (json.kind() != Json::Kind::List || !type.resize(value, json.size())) return false;
        for (std::size_t i = 0; i < json.size(); ++i)
          if (!ReadValue(*type.element, type.at(value, i), json[i])) return false;
        return true;
      case Kind::Record:
        return ReadRecord(type, value, json);
      case Kind::Other:
        reason_ = "templates can't hold it";
        return false;
    }
    return false;
  }

  bool ReadRecord(const FieldType& type, void* value, Json json) {
    if (json.kind() != Json::Kind::Record) return false;
    for (std::size_t i = 0; i < json.size(); ++i) {
      auto field = std::find_if(type.fields->begin(), type.fields->end(),
                                [&](const Field& known) { return known.name == json.NameAt(i); });
      if (field == type.fields->end()) {
        reason_ = "it has no member " + std::string(json.NameAt(i));
        return false;
      }
      if (!ReadValue(*field->type, field->In(value), json[i])) return false;
    }
    return true;
  }

  static bool ReadWhole(const FieldType& type, void* value, Json json) {
    if (json.kind() == Json::Kind::Whole) {
      type.setWhole(value, json.AsWhole());
      return type.getWhole(value) == json.AsWhole();
    }
    if (!type.members || json.kind() != Json::Kind::Text) return false;
    for (const EnumMember& member : *type.members()) {
      if (member.name != json.AsText()) continue;
      type.setWhole(value, member.value);
      return true;
    }
    return false;
  }

  static bool ReadReal(Json json, float& value) {
    value = static_cast<float>(json.AsReal());
    return json.kind() == Json::Kind::Real || json.kind() == Json::Kind::Whole;
  }

  static bool ReadVec3(Json json, Vec3& value) {
    return json.size() == 3 && ReadReal(json[0], value.x) && ReadReal(json[1], value.y) && ReadReal(json[2], value.z);
  }

  static bool ReadQuat(Json json, Quat& value) {
    if (Vec3 degrees; ReadVec3(json, degrees)) {
      value = Euler(degrees);
      return true;
    }
    return json.size() == 4 && ReadReal(json[0], value.x) && ReadReal(json[1], value.y) && ReadReal(json[2], value.z) &&
           ReadReal(json[3], value.w);
  }

  static bool ReadColour(Json json, Colour& value) {
    float* channels[] = {&value.r, &value.g, &value.b, &value.a};
    std::string_view text = json.AsText();
    if (text.empty()) {
      if (json.size() != 3 && json.size() != 4) return false;
      for (std::size_t i = 0; i < json.size(); ++i)
        if (!ReadReal(json[i], *channels[i])) return false;
      return true;
    }
    return ToColour(text, value);
  }

  bool ReadReference(const FieldType& type, RefBase& value, Json json) {
    value = RefBase();
    if (!json) return true;
    if (json.kind() != Json::Kind::Text) return false;
    std::string to(json.AsText());
    if (!type.toAsset) {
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
    for (Asset* part : asset->parts)
      if (type.accepts(part) && (colon == to.npos || part->name == to.substr(colon + 1))) return part;
    return nullptr;
  }

  bool Lead() {
    for (Link& link : links_) {
      Object* target = TargetOf(link);
      if (!target) return Fail(link.object, "nothing fitting lies at \"" + link.to + "\"");
      *link.from = RefBase(target);
    }
    return true;
  }

  Object* TargetOf(const Link& link) {
    std::size_t colon = link.to.find(':');
    std::string path = link.to.substr(0, colon);
    std::string className = colon == link.to.npos ? "" : link.to.substr(colon + 1);
    SceneObject* object = path.empty() ? root_ : root_->Child(path);
    if (!object) return nullptr;
    if (className.empty() && link.type->accepts(object)) return object;
    for (Component* component : object->components()) {
      const ClassInfo* info = FindClass(typeid(*component));
      if (link.type->accepts(component) && (className.empty() || (info && info->name == className))) return component;
    }
    return nullptr;
  }

  std::string file_;
  AssetPackage* package_;
  std::string& error_;
  std::string reason_;
  SceneObject* root_ = nullptr;
  SceneObject* object_ = nullptr;  // whose components are read
  std::vector<Link> links_;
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
  std::string name = file.name.substr(0, file.name.rfind('.'));
  objects.root_ = ObjectTemplate::Read(file.content, name, file.package, error);
  return objects.root_;
}
REGISTER_ASSET_KIND(ObjectTemplate, LoadTemplate, ".prefab")

bool BuildSceneFromTemplate(std::string_view name) {
  auto* objects = FindBuiltIn<ObjectTemplate>("Scenes/" + std::string(name));
  if (!objects) return false;
  SceneObject* copy = CopyAsTemplate(*objects->root());
  while (!copy->children().empty()) copy->children().front()->HangUnder(nullptr, false);
  RemoveNow(copy);
  return true;
}
