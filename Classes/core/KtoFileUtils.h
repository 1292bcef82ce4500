#pragma once

#include <string>

class KtoFileUtils {
public:
    // On failure, which includes an empty source, returns false and keeps the old file.
    static bool copyFile_WithFullPath(const std::string& source, const std::string& dest);
};
