#include "tests/support/Paths.h"

// The only source compiled with the project's path: all others are the same in every work tree, which helps ccache.

std::string packageFile(const std::string& name) { return PACKAGE_DIR "/" + name; }
std::string assetFile(const std::string& name) { return PROJECT_DIR "/assets/" + name; }
std::string pictureFile(const std::string& name) { return PROJECT_DIR "/build/pictures/" + name; }
