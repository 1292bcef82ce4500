#include "economy/rewards/IapNewSystemUtil.h"

#include "kit/Log.h"

void IapNewSystemUtil::popUpTipsWhenNotEnoughCoins() { Log::warning("too few coins"); }
void IapNewSystemUtil::popUpTipsWhenNotEnoughDiamonds() { Log::warning("too few diamonds"); }
