/*
 * Registers the class under the name that scene files use, and ties its visibility to
 * SystemOpenConditionMgr.
 */
#include "dormant/widgets/DailySignInNode.h"

#include "economy/league/SystemOpenConditionMgr.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<DailySignInNode> dailySignInNode("DailySignInNode");

}  // namespace

bool DailySignInNode::shouldShow() { return SystemOpenConditionMgr::isOpenedByGameCnt_SignInSystem(); }
