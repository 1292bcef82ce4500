#pragma once

#include <string>

class KtoFileUtils {
public:
    // False for a missing or empty source, and when the copy can't be written whole; the old file then stays.
    static bool copyFile_WithFullPath(const std::string& source, const std::string& dest);
};
