#pragma once
#include <memory>

class Mesh;

// The same shape of fewer triangles, for where it is seen from afar: its surface moves by about the tolerance at most.
// What is coloured keeps its borders, and what bends keeps corners to bend at.
std::unique_ptr<Mesh> CoarseMesh(const Mesh& fine, float tolerance);
