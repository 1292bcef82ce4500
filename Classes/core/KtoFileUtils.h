#pragma once

#include <string>

// Whole files, in the package and in the player's writable folder.
class KtoFileUtils {
public:
    static std::string getWritablePathWithFileName(const std::string& name);
    // Whether there was such a file and it is gone.
    static bool deleteFile_WithFullPath(const std::string& path);
    // False for a missing or empty source, and when the copy can't be written whole; the old file then stays.
    static bool copyFile_WithFullPath(const std::string& source, const std::string& dest);
};
