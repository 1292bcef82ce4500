#include "tests/support/Paths.h"

// The project's path is compiled into this source only, so that ccache can share the tests between work trees.

std::string packageFile(const std::string& name) { return PACKAGE_DIR "/" + name; }
std::string assetFile(const std::string& name) { return PROJECT_DIR "/assets/" + name; }
std::string pictureFile(const std::string& name) { return PROJECT_DIR "/build/pictures/" + name; }
