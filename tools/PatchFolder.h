#pragma once
#include <string>

// Lays out the packages as a patch server offers them: version.json, and in "live" server.json, aos/patch.json and the
// packages themselves. The client that came with them takes its updates from there; any web server can serve the folder
// to others.
bool MakePatchFolder(const std::string& content, const std::string& packages, std::string& error);
