#pragma once

#include <string>

// Full paths of files in the built package and in its sources; "" for the folders themselves.
std::string packageFile(const std::string& name = {});
std::string assetFile(const std::string& name = {});
// Where tests save pictures for people to look at.
std::string pictureFile(const std::string& name);
