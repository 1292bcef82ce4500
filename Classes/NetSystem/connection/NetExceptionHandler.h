#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/PopUpLayerNew.h"

// What the player is told when the game server refuses something.
class NetExceptionHandler_errorCode {
public:
    // Of a batch that was dropped before it went out. The server's own codes are below 1000.
    static constexpr int spoiltBatch = 1090;

    // With the code of every reply. A notice that is still open does not come a second time.
    static void handleException_withExceptionCode(int code);
    // A notice is open behind which there is only the login screen.
    static bool isSendingBackToLogin();
};

// The notices of everything between game and server. Each is null where no scene runs.
class NetExceptionHandler_common {
public:
    using Action = std::function<void()>;

    // Game and server disagree about the player; signing in again cures that.
    static PopUpLayerNew* dataInconsistent_willExitToLoginScene(int code, const std::string& name);
    static PopUpLayerNew* popUpExceptionTips_thirdPartyAccountHasAlreadyBeenBinded(int code, const std::string& name);
    // Another device has taken over; the way back leads through the login screen.
    static PopUpLayerNew* popUpExceptionTips_getKickedOffByOthers(int code, const std::string& name);
    static PopUpLayerNew* popUpExceptionTips_badNetworkConditionAndDoNothing(int code, const std::string& name);

    // Asks whether to try again. "No" leads to the login screen after its action. There is one such question at a time
    // for one reason.
    static PopUpLayerNew* popUpExceptionTips_badNetworkConditionAndRetry(int code, const std::string& name,
                                                                         Action onYes, Action onClose, Action onNo);
    static bool isAskingForConnection();
};
