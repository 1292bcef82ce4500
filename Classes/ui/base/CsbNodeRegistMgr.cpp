#include "ui/base/CsbNodeRegistMgr.h"

#include <map>

#include "ui/base/CommonUtils.h"

namespace {

std::map<std::string, SceneFile::Accessor>& known() {
    static std::map<std::string, SceneFile::Accessor> readers;
    return readers;
}

}  // namespace

void CsbNodeRegistMgr::add(const char* name, SceneFile::Accessor reader) { known()[name] = reader; }

void CsbNodeRegistMgr::registCsbNodes() {
    for (const auto& [name, reader] : known()) CommonUtils::registerClassWithName(name, reader);
}
