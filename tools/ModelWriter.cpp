#include "tools/ModelWriter.h"

#include <filesystem>

#include "engine/render/MeshFile.h"
#include "tools/FaceMaker.h"

std::string Stem(const PackSource& source) {
  return std::filesystem::path(source.path).stem().string();
}

void CopyEntries(Json list, JsonWriter& writer) {
  for (std::size_t i = 0; i < list.size(); ++i) CopyValue(list[i], writer);
}

void PutVec3(JsonWriter& writer, const char* name, Vec3 value) {
  writer.Name(name);
  writer.BeginList();
  for (float part : {value.x, value.y, value.z}) writer.Value(part);
  writer.End();
}

bool AddMesh(const PackSource& source, const Description& thing, const Skeleton& skeleton,
             std::vector<std::string>& looks, PackageWriter& package, std::string& error) {
  Mesh mesh;
  const JsonText face = FaceShapes(thing["face"]);
  if (!BuildMesh({thing["shapes"], face.root(), thing["limbs"], thing["hair"], thing["gear"]}, thing["colours"],
                 skeleton, mesh, looks, error)) {
    error = source.file + ": " + error;
    return false;
  }
  if (skeleton.bones().size() == 1) mesh.bindPoses.clear();
  return package.Add(source.PathAs(".mesh"), ToMeshFile(mesh));
}

std::vector<std::string> MaterialsFor(const std::vector<std::string>& looks, Json materials, const std::string& kind) {
  std::vector<std::string> found;
  for (const std::string& look : looks)
    found.emplace_back(
        materials[look.empty() ? "plain" : look].AsText(kind + (look.empty() ? "" : "_" + look) + ".mat"));
  return found;
}

void PutModelPart(JsonWriter& writer, const std::string& mesh, const std::vector<std::string>& materials,
                  const Skeleton* skeleton, const std::string& above) {
  writer.BeginRecord();
  writer.Name("class");
  writer.Value("ModelPart");
  writer.Name("mesh");
  writer.Value(mesh);
  writer.Name("materials");
  writer.BeginList();
  for (const std::string& material : materials) writer.Value(material);
  writer.End();
  if (skeleton) {
    writer.Name("bones");
    writer.BeginList();
    for (std::size_t i = 0; i < skeleton->bones().size(); ++i)
      writer.Value(above + skeleton->PathOf(static_cast<int>(i)));
    writer.End();
  }
  writer.End();
}

void PutBones(JsonWriter& writer, const Skeleton& skeleton, Json hung, int under) {
  for (std::size_t i = 0; i < skeleton.bones().size(); ++i) {
    const BoneMade& bone = skeleton.bones()[i];
    if (bone.under != under) continue;
    writer.BeginRecord();
    writer.Name("name");
    writer.Value(bone.name);
    PutVec3(writer, "position", bone.rest);
    writer.Name("children");
    writer.BeginList();
    PutBones(writer, skeleton, hung, static_cast<int>(i));
    CopyEntries(hung[bone.alias], writer);
    writer.End();
    writer.End();
  }
}
