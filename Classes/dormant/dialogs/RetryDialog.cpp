/*
 * Handles the results of network requests that can be retried. A failure leads to the retry
 * dialog, and afterBothSucceed counts successes across its calls to know when to go on.
 */
#include "dormant/dialogs/RetryDialog.h"

#include <memory>

#include "NetSystem/connection/NetExceptionHandler.h"

void popUpTipsToReload(const std::function<void()>& retry) {
    constexpr int noReplyCode = 1060;
    NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(noReplyCode, "popUpTipsToReload", retry,
                                                                               retry, nullptr);
}

std::function<void(bool)> afterBothSucceed(std::function<void()> onSuccess, std::function<void()> retry) {
    // std::function can be copied, and each copy must see the same count, so the count lives
    // behind a shared pointer.
    return [onSuccess = std::move(onSuccess), retry = std::move(retry),
            succeededCount = std::make_shared<int>(0)](bool succeeded) {
        *succeededCount = succeeded ? *succeededCount + 1 : 0;
        if (!succeeded) return popUpTipsToReload(retry);
        if (*succeededCount < 2) return;
        *succeededCount = 0;
        // The count is back at zero by now, so `onSuccess` may use the same callback for a new
        // pair of requests.
        onSuccess();
    };
}
