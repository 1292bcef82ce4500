#include "ui/base/CsbNode.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

// A scene file can contain this node for the server's time. It shows nothing.
class DebugServerTimeNode : public CsbNode_autoLoad {
    void initAfterLoadFromCsb() override {}
};

const NodeClass<DebugServerTimeNode> debugServerTimeNode("DebugServerTimeNode");

}  // namespace
