#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/DateTime.h"

// Files in the application's folder for lasting data. Names are paths inside it, such as "banner/event01.png"; its full
// path may stand before them. A name that leads out of the folder is refused. Without a folder nothing exists or is
// kept.
namespace DataFiles {
std::string Folder();                         // without a last "/"; empty when the run has none
std::string FullPath(std::string_view name);  // empty when it is refused
bool Exists(std::string_view name);           // a file or a folder
bool MakeFolder(std::string_view name);       // with those above it; true when it is there already
std::vector<std::string> List(std::string_view folder, std::string_view ending = {});  // its files' names, sorted
bool Read(std::string_view name, std::string& content);
bool Write(std::string_view name, std::string_view content);  // whole or not at all
bool Delete(std::string_view name);                           // a file, or a folder with all that is in it
DateTime CreationTime(std::string_view name);                 // on the device's clock; zero when it doesn't exist
}  // namespace DataFiles

// Any file, by the system's path. Reading that fails leaves content alone; a file is written whole or not at all.
bool ReadFileAt(const std::string& path, std::string& content);
bool WriteFileAt(const std::string& path, std::string_view content);  // with the folders above it

// What ships with the application lies here: packages and built-in assets.
std::string PackageFolder();
