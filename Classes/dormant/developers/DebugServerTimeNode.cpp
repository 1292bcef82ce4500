#include "ui/base/CsbNode.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

// Placeholder for a display of the server's time in scene files. Not implemented yet.
class DebugServerTimeNode : public CsbNode_autoLoad {
    void initAfterLoadFromCsb() override {}
};

const NodeClass<DebugServerTimeNode> debugServerTimeNode("DebugServerTimeNode");

}  // namespace
