#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/PopUpLayerNew.h"

// Reacts to error codes of the game server: most open a pop-up, the others are only logged.
class NetExceptionHandler_errorCode {
public:
    // Error code of requests whose batch was dropped, or that the reply to their batch lacks. The server's own codes
    // are below 1000.
    static constexpr int cancelledBatch = 1090;

    // Called with the code of each reply, unless the request has switched off `autoHandleError`. Does nothing for 0, or
    // while the pop-up for the same code is open.
    static void handleException_withExceptionCode(int code);
    // True while the pop-up for an error code is open and leads to the login screen.
    static bool isReturningToLogin();
};

// Pop-ups for network errors; null if no scene is running.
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
    // Also true while the notice about another device is open.
    static bool isAskingToReconnect();
};
