/*
 * Makes a second branch from a scene object and, for all but templates, puts it into the running
 * scene. Make creates the whole branch first, while each source's copy_ points at its counterpart;
 * with those marks it redirects the references, then clears them and calls OnFilled. The free
 * functions name and place the result before Adopt, so that the hooks which Adopt sets off see it
 * finished.
 */
#include <typeinfo>
#include <vector>

#include "engine/base/Log.h"
#include "engine/object/Class.h"
#include "engine/scene/Component.h"
#include "engine/scene/Engine.h"
#include "engine/scene/SceneObject.h"

// Copies a branch: first the objects with their components' fields, then the references between them.
class TemplateCopy {
 public:
  SceneObject* Make(SceneObject& source) {
    SceneObject* copy = CopyObject(source);
    // Only now, since a field may refer to an object that comes later in the branch.
    for (auto [from, to] : components_) Redirect(*to);
    // Left set, the marks would draw the next copy's outward references into this one.
    for (Object* from : sources_) from->copy_ = nullptr;
    for (auto [from, to] : components_) to->OnFilled();
    return copy;
  }

  Component* CopyOf(const Component& source) const {
    for (auto [from, to] : components_)
      if (from == &source) return to;
    return nullptr;
  }

 private:
  void Pair(Object& source, Object& copy) {
    source.copy_ = &copy;
    sources_.push_back(&source);
  }

  SceneObject* CopyObject(SceneObject& source) {
    SceneObject* copy = Engine::MakeObject(source.name);
    copy->tag = source.tag;
    copy->layer = source.layer;
    copy->ownSwitch_ = source.ownSwitch_;
    copy->local_ = source.local_;
    copy->worldKnown_ = false;
    Pair(source, *copy);
    for (Component* component : source.components_) CopyComponent(*component, *copy);
    copy->children_.reserve(source.children_.size());
    for (SceneObject* child : source.children_) {
      SceneObject* below = CopyObject(*child);
      below->above_ = copy;
      copy->children_.push_back(below);
    }
    return copy;
  }

  void CopyComponent(Component& source, SceneObject& carrier) {
    const ClassInfo* info = FindClass(typeid(source));
    if (!info) {
      LogErrorOnce(std::string("a class without a registration can't be copied: ") + typeid(source).name());
      // The copy then lacks this component, and references to it still lead to the source.
      return;
    }
    Component* copy = info->make();
    copy->above_ = &carrier;
    copy->switchedOn_ = source.switchedOn_;
    // Types without a copy function keep the value that make gave them.
    for (const Field& field : info->fields)
      if (field.type->copy) field.type->copy(field.In(copy), field.In(&source));
    carrier.components_.push_back(copy);
    Pair(source, *copy);
    components_.push_back({&source, copy});
  }

  void Redirect(Component& copy) {
    // FindClass finds each of these: CopyComponent has listed only registered classes.
    for (const Field& field : FindClass(typeid(copy))->fields) Redirect(*field.type, field.In(&copy));
  }

  // References inside the branch point into the copy, references outward stay.
  void Redirect(const FieldType& type, void* value) {
    if (!type.holdsReferences) return;
    if (type.kind == FieldType::Kind::Reference) {
      auto& reference = *static_cast<RefBase*>(value);
      Object* target = reference.object();
      if (target && target->copy_) reference = RefBase(target->copy_);
    } else if (type.kind == FieldType::Kind::List) {
      for (std::size_t i = 0, size = type.size(value); i < size; ++i) Redirect(*type.element, type.at(value, i));
    } else {
      for (const Field& field : *type.fields) Redirect(*field.type, field.In(value));
    }
  }

  std::vector<Object*> sources_;
  std::vector<std::pair<Component*, Component*>> components_;
};

SceneObject* Copy(SceneObject& source) {
  // The copy becomes a root, so the source's local place is then measured from no parent.
  return Copy(source, source.local().position, source.local().rotation);
}

SceneObject* Copy(SceneObject& source, Vec3 position, Quat rotation) {
  SceneObject* copy = TemplateCopy().Make(source);
  copy->name += "(Clone)";
  copy->SetLocalPosition(position);
  copy->SetLocalRotation(rotation);
  Engine::Current().Adopt(*copy);
  return copy;
}

SceneObject* CopyAsTemplate(SceneObject& source) {
  // Not adopted: it belongs to no scene and its OnCreated doesn't run.
  return TemplateCopy().Make(source);
}

Component* CopyComponent(Component& source) {
  TemplateCopy maker;
  // The whole object is copied with what is below it; the result is null if the component's class
  // isn't registered.
  SceneObject* copy = maker.Make(source.object());
  Component* result = maker.CopyOf(source);
  copy->name += "(Clone)";
  Engine::Current().Adopt(*copy);
  return result;
}
