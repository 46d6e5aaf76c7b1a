#pragma once
#include <string>
#include <vector>

#include "engine/assets/Packer.h"
#include "tools/Description.h"
#include "tools/ModelMaker.h"
#include "tools/RecordWriter.h"

// What templates with a model have in common.

std::string Stem(const PackSource& source);

// Adds the mesh of all shapes that a description lists. Without a skeleton it doesn't bend.
bool AddMesh(const PackSource& source, const Description& thing, const Skeleton& skeleton,
             std::vector<std::string>& looks, PackageWriter& package, std::string& error);

// The materials of a mesh that was built in these looks. Kind is "unit" or "thing": how it takes the light.
std::vector<std::string> MaterialsFor(const std::vector<std::string>& looks, Json materials, const std::string& kind);

// Above is the way to the skeleton in the template: "model/".
void PutModelPart(RecordWriter& writer, const std::string& mesh, const std::vector<std::string>& materials,
                  const Skeleton* skeleton = nullptr, const std::string& above = {});
// Entries of a list of children. What else hangs on a bone stands in hung: {"chest": [{"use": "Wing"}]}
void PutBones(RecordWriter& writer, const Skeleton& skeleton, Json hung = {}, int under = -1);
