/*
 * Copies a file through memory, as one whole string; an empty read never reaches the write.
 */
#include "core/KtoFileUtils.h"

#include "kit/Files.h"
#include "kit/Log.h"

bool KtoFileUtils::copyFile_WithFullPath(const std::string& source, const std::string& dest) {
    const std::string data = Files::read(source);
    const bool copied = !data.empty() && Files::write(dest, data);
    if (!copied) Log::warning("%s was not copied to %s", source.c_str(), dest.c_str());
    return copied;
}
