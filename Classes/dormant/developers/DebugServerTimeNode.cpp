#include "ui/base/CsbNode.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

// Where a scene file could show developers the server's time. It is empty yet.
class DebugServerTimeNode : public CsbNode_autoLoad {
    void initAfterLoadFromCsb() override {}
};

const NodeClass<DebugServerTimeNode> debugServerTimeNode("DebugServerTimeNode");

}  // namespace
