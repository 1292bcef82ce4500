/*
 * Joins two requests: goOn runs after two successes in a row, while a failure clears the count and
 * offers to try again.
 */
#include "dormant/questions/ReloadQuestion.h"

#include <memory>

#include "NetSystem/connection/NetExceptionHandler.h"

void popUpTipsToReload(const std::function<void()>& again) {
    constexpr int nothingCame = 1060;
    NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(nothingCame, "popUpTipsToReload", again,
                                                                               again, nullptr);
}

std::function<void(bool)> whenBothHaveCome(std::function<void()> goOn, std::function<void()> again) {
    // The counter is shared, so that copies of the returned function, one for each request, count
    // together.
    return [goOn = std::move(goOn), again = std::move(again), come = std::make_shared<int>(0)](bool succeeded) {
        *come = succeeded ? *come + 1 : 0;
        if (!succeeded) return popUpTipsToReload(again);
        if (*come < 2) return;
        *come = 0;
        goOn();
    };
}
