#include "engine/assets/DataFiles.h"

#include "engine/base/Log.h"

std::string DataFiles::Folder() {
  NOT_BUILT;
  return {};
}
std::string DataFiles::FullPath(std::string_view) {
  NOT_BUILT;
  return {};
}
bool DataFiles::Exists(std::string_view) {
  NOT_BUILT;
  return false;
}
bool DataFiles::MakeFolder(std::string_view) {
  NOT_BUILT;
  return false;
}
std::vector<std::string> DataFiles::List(std::string_view, std::string_view) {
  NOT_BUILT;
  return {};
}
bool DataFiles::Read(std::string_view, std::string&) {
  NOT_BUILT;
  return false;
}
bool DataFiles::Write(std::string_view, std::string_view) {
  NOT_BUILT;
  return false;
}
bool DataFiles::Delete(std::string_view) {
  NOT_BUILT;
  return false;
}
DateTime DataFiles::CreationTime(std::string_view) {
  NOT_BUILT;
  return {};
}
std::string PackageFolder() {
  NOT_BUILT;
  return {};
}
