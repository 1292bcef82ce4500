#include "tests/support/Places.h"

// The one source that knows where the project lies: all others are the same in every work tree, and ccache knows them.

std::string packageFile(const std::string& name) { return PACKAGE_DIR "/" + name; }
std::string assetFile(const std::string& name) { return PROJECT_DIR "/assets/" + name; }
std::string pictureFile(const std::string& name) { return PROJECT_DIR "/build/pictures/" + name; }
