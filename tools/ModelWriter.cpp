/*
 * Puts a described model into a package and a template. AddMesh builds the mesh and fills the list
 * of looks, which MaterialsFor then turns into materials in the same order, so the mesh comes
 * first. PutModelPart names the bones by their paths, and PutBones writes the tree of records that
 * these paths lead through.
 */
#include "tools/ModelWriter.h"

#include <filesystem>

#include "engine/render/MeshFile.h"
#include "tools/FaceMaker.h"

std::string Stem(const PackSource& source) {
  return std::filesystem::path(source.path).stem().string();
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
  // A single bone can't bend anything, so such a mesh goes without bind poses.
  if (skeleton.bones().size() == 1) mesh.bindPoses.clear();
  return package.Add(source.PathAs(".mesh"), ToMeshFile(mesh));
}

// Without an entry in materials, the look "glow" of kind "unit" becomes "unit_glow.mat", and the
// empty look "unit.mat".
std::vector<std::string> MaterialsFor(const std::vector<std::string>& looks, Json materials, const std::string& kind) {
  std::vector<std::string> found;
  for (const std::string& look : looks)
    found.emplace_back(
        materials[look.empty() ? "plain" : look].AsText(kind + (look.empty() ? "" : "_" + look) + ".mat"));
  return found;
}

void PutModelPart(RecordWriter& writer, const std::string& mesh, const std::vector<std::string>& materials,
                  const Skeleton* skeleton, const std::string& above) {
  writer.Component("ModelPart", [&] {
    writer.Member("mesh", mesh);
    writer.Member("materials", materials);
    if (!skeleton) return;
    writer.List("bones", [&] {
      for (std::size_t i = 0; i < skeleton->bones().size(); ++i)
        writer.Entry(above + skeleton->PathOf(static_cast<int>(i)));
    });
  });
}

// Each call looks through the whole list for the children of one bone, from -1 for the topmost.
// What hangs on a bone follows its own child bones.
void PutBones(RecordWriter& writer, const Skeleton& skeleton, Json hung, int under) {
  for (std::size_t i = 0; i < skeleton.bones().size(); ++i) {
    const BoneMade& bone = skeleton.bones()[i];
    if (bone.under != under) continue;
    writer.Record([&] {
      writer.Member("name", bone.name);
      writer.Member("position", bone.rest);
      writer.List("children", [&] {
        PutBones(writer, skeleton, hung, static_cast<int>(i));
        writer.CopyAll(hung[bone.alias]);
      });
    });
  }
}
