#pragma once

#include <vector>

#include "tools/package/Package.h"
#include "tools/package/Sources.h"

// The steps of the builder. Each takes its kind of sources and returns the tasks for them. A new file type needs one
// more function here, and in the list of main.cpp.

std::vector<Task> fonts(Sources& sources);         // fonts.txt
std::vector<Task> dictionaries(Sources& sources);  // texts/*.tsv
std::vector<Task> skeletons(Sources& sources);     // rig.json and clips.json
std::vector<Task> scenes(Sources& sources);        // *.json
std::vector<Task> pictures(Sources& sources);      // *.svg
std::vector<Task> emitters(Sources& sources);      // *.plist
std::vector<Task> plainFiles(Sources& sources);    // the rest, except notes in *.md; copied unchanged

// Merges the indices made by the tasks of pictures().
Task pictureIndex(const std::vector<Task>& pictures);
