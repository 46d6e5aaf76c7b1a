#pragma once
#include <cstdlib>
#include <string>

// What whoever runs the tests asks for in the environment.
inline std::string Asked(const char* name, const std::string& usual) {
  const char* value = std::getenv(name);
  return value ? value : usual;
}
inline int Asked(const char* name, int usual) {
  return std::stoi(Asked(name, std::to_string(usual)));
}
