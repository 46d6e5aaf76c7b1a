#pragma once
#include <string>

class Mesh;

// The content of a ".mesh" file; the packer writes them.
std::string ToMeshFile(const Mesh& mesh);
bool ReadMeshFile(Mesh& mesh, const std::string& content, std::string& error);
