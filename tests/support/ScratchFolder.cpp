/*
 * Lets mkdtemp() complete a unique name in the system's temporary directory, and ignores errors
 * when deleting the folder.
 */
#include "tests/support/ScratchFolder.h"

#include <cstdlib>
#include <filesystem>

ScratchFolder::ScratchFolder()
    : path([] {
          std::string name = std::filesystem::temp_directory_path() / "test-XXXXXX";
          return std::string(mkdtemp(name.data())) + "/";
      }()) {}

ScratchFolder::~ScratchFolder() {
    std::error_code error;
    std::filesystem::remove_all(path, error);
}
