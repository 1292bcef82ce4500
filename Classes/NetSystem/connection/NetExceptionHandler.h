#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/PopUpLayerNew.h"

// Shows the pop-up for an error code of the game server.
class NetExceptionHandler_errorCode {
public:
    // Error code of a batch that was dropped before it was sent. The server's own codes are below 1000.
    static constexpr int cancelledBatch = 1090;

    // Called with the code of every reply. Does nothing while the pop-up for the same code is open.
    static void handleException_withExceptionCode(int code);
    // True while the pop-up for an error code is open and leads to the login screen.
    static bool isReturningToLogin();
};

// Pop-ups for network errors. Each function returns null if no scene is running.
class NetExceptionHandler_common {
public:
    using Action = std::function<void()>;

    // The player's data is out of sync with the server. Leads to the login screen, as a new sign-in fixes it.
    static PopUpLayerNew* dataInconsistent_willExitToLoginScene(int code, const std::string& name);
    static PopUpLayerNew* popUpExceptionTips_thirdPartyAccountHasAlreadyBeenBinded(int code, const std::string& name);
    // Another device has signed in to the account. Leads to the login screen.
    static PopUpLayerNew* popUpExceptionTips_getKickedOffByOthers(int code, const std::string& name);
    static PopUpLayerNew* popUpExceptionTips_badNetworkConditionAndDoNothing(int code, const std::string& name);

    // Asks whether to retry. "No" runs its action and opens the login screen. Null if the question is already open for
    // this code.
    static PopUpLayerNew* popUpExceptionTips_badNetworkConditionAndRetry(int code, const std::string& name,
                                                                         Action onYes, Action onClose, Action onNo);
    static bool isAskingToReconnect();
};
