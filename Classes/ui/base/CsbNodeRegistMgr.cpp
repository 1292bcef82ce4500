/*
 * Collects node classes by name until registCsbNodes() passes them on to the scene loader.
 */
#include "ui/base/CsbNodeRegistMgr.h"

#include <map>

#include "ui/base/CommonUtils.h"

namespace {

// A local static is ready for the first add(), even when that comes from a global NodeClass object
// in another file.
std::map<std::string, SceneFile::Accessor>& registry() {
    static std::map<std::string, SceneFile::Accessor> readers;
    return readers;
}

}  // namespace

void CsbNodeRegistMgr::add(const char* name, SceneFile::Accessor reader) { registry()[name] = reader; }

void CsbNodeRegistMgr::registCsbNodes() {
    for (const auto& [name, reader] : registry()) CommonUtils::registerClassWithName(name, reader);
}
