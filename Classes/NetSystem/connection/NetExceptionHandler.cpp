/*
 * Turns the server's error codes into reactions: a code is looked up in a table, and then ignored,
 * logged, or logged and shown in a pop-up. Two shared slots remember the latest pop-up and its
 * code, one for error codes and one for connection trouble. They prevent a second pop-up for the
 * same code, and let other code ask whether the player is about to return to the login or is being
 * asked to reconnect.
 */
#include "NetSystem/connection/NetExceptionHandler.h"

#include <algorithm>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/connection/NetSessionManager.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Director.h"
#include "ui/base/CommonUtils.h"

namespace {

// How the game reacts to an error code.
enum class Reaction { None, LogOnly, LeaveToLogin, AccountTaken, BadNetwork };

// The meaning goes to the log only; the pop-ups use translated texts.
struct ResultCode {
    int code;
    Reaction reaction;
    const char* meaning;
};

// find() takes the first row that matches, so a code should appear once. A code without a row
// sends the player to the login: even a harmless new one needs a row, with None or LogOnly.
constexpr ResultCode resultCodes[] = {
    {-2, Reaction::LogOnly, "Web socket is not connected!"},
    {-1, Reaction::LogOnly, "Exception undefined!"},
    {0, Reaction::None, "Succeed with no exception!"},
    {98, Reaction::LeaveToLogin, "Check sum error!"},
    {99, Reaction::AccountTaken, "Account has already been binded!"},
    {100, Reaction::LogOnly, "Protocol error!"},
    {101, Reaction::LogOnly, "Missing parameters!"},
    {102, Reaction::LeaveToLogin, "Basic player info is not exist!"},
    {103, Reaction::LeaveToLogin, "Connect server failed!"},
    {104, Reaction::LeaveToLogin, "Account error!"},
    {105, Reaction::LeaveToLogin, "Register failed!"},
    {201, Reaction::LeaveToLogin, "Not enough diamonds!"},
    {202, Reaction::LeaveToLogin, "Not enough tickets!"},
    {203, Reaction::LeaveToLogin, "Need higher user level!"},
    {204, Reaction::LeaveToLogin, "Not enough coins!"},
    {205, Reaction::LeaveToLogin, "Not enough blocks!"},
    {301, Reaction::LeaveToLogin, "Chest slot is locked!"},
    {302, Reaction::LeaveToLogin, "Chest slot already has chest!"},
    {303, Reaction::LeaveToLogin, "Chest slot has no chest!"},
    {304, Reaction::LeaveToLogin, "Chest slot has already been unlocked!"},
    {305, Reaction::LogOnly, "Has no empty chest slot!"},
    {306, Reaction::LeaveToLogin, "Wrong chest id!"},
    {401, Reaction::LeaveToLogin, "Not enough skill points!"},
    {402, Reaction::BadNetwork, "Network update failed!"},
    {NetExceptionHandler_errorCode::cancelledBatch, Reaction::None, "The player can't pay for it!"},
};
// Its 0 isn't used as a code: the pop-up and the log show the number that was received.
constexpr ResultCode unknownCode = {0, Reaction::LeaveToLogin,
                                    "(Please notify the programmer!) Warning! Exception code is not exist!"};

const ResultCode& find(int code) {
    const auto found = std::find_if(std::begin(resultCodes), std::end(resultCodes),
                                    [code](const ResultCode& each) { return each.code == code; });
    return found == std::end(resultCodes) ? unknownCode : *found;
}

// An open pop-up, with its error code.
struct OpenPopUp {
    // Weak, so that the slot doesn't keep a closed pop-up alive and counts as free once the pop-up
    // is gone.
    WeakPtr<PopUpLayerNew> popUp;
    int code = 0;
    bool isOpenFor(int other) const { return popUp && code == other; }
};
// The first is set for error codes, the second by the notice about another device and by the
// question whether to retry. Separate slots let one of each be tracked at the same time.
OpenPopUp errorPopUp, retryPopUp;

using Action = NetExceptionHandler_common::Action;
using Tag = EN_POP_UP_LAYER_BUTTON_TAG;

void leaveToLogin() { CommonUtils::transToLoginScene(false); }

// Runs the action whichever button is pressed, as the tag is ignored. With a null action the
// notice only informs. The returned pointer doesn't own the pop-up.
PopUpLayerNew* showNotice(const std::string& message, const Action& onAnyButton) {
    const RefPtr<PopUpLayerNew> popUp = PopUpLayerNew::create("", message);
    popUp->showOnlyYesBtnWithInfo(getStringWithId(text::gotIt), EN_POP_UP_BUTTON_STYLE::Default);
    popUp->setButtonClickCallBackFunc([onAnyButton](int) {
        if (onAnyButton) onAnyButton();
    });
    return openPopUp(popUp);
}

// Puts the code on a line of its own: for 402, the message is followed by the translated label and
// ":402".
std::string withCode(const std::string& message, int code) {
    return message + "\n" + getStringWithId(text::errorCode) + ":" + std::to_string(code);
}

}  // namespace

// ---- Error codes

void NetExceptionHandler_errorCode::handleException_withExceptionCode(int code) {
    // A repeated code is dropped while its pop-up is open, and isn't logged again either. A
    // different code gets through and takes over the slot.
    if (code == 0 || errorPopUp.isOpenFor(code)) return;
    const ResultCode& result = find(code);
    PopUpLayerNew* popUp = nullptr;
    switch (result.reaction) {
        case Reaction::None: return;
        case Reaction::LogOnly: return NetErrorAnalyticUtils::sendEvent(code, result.meaning);
        case Reaction::LeaveToLogin:
            popUp = NetExceptionHandler_common::dataInconsistent_willExitToLoginScene(code, result.meaning);
            break;
        case Reaction::AccountTaken:
            popUp = NetExceptionHandler_common::popUpExceptionTips_thirdPartyAccountHasAlreadyBeenBinded(
                code, result.meaning);
            break;
        case Reaction::BadNetwork:
            popUp =
                NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndDoNothing(code, result.meaning);
            break;
    }
    // None and LogOnly have returned by now, so the slot only changes for a code that has opened a
    // pop-up.
    if (popUp) errorPopUp = {popUp, code};
}

bool NetExceptionHandler_errorCode::isReturningToLogin() {
    // Finds the reaction again from the stored code: while its notice is open, 102 gives true and
    // 99 gives false. An unknown code also gives true.
    return errorPopUp.popUp && find(errorPopUp.code).reaction == Reaction::LeaveToLogin;
}

// ---- Pop-ups

PopUpLayerNew* NetExceptionHandler_common::dataInconsistent_willExitToLoginScene(int code, const std::string& name) {
    NetErrorAnalyticUtils::sendEvent(code, name);
    return showNotice(withCode(getStringWithId(text::outOfSync) + "," + getStringWithId(text::logInAgain), code),
                      leaveToLogin);
}

PopUpLayerNew* NetExceptionHandler_common::popUpExceptionTips_thirdPartyAccountHasAlreadyBeenBinded(
    int code, const std::string& name) {
    NetErrorAnalyticUtils::sendEvent(code, name);
    const int platform = HttpDataManager::isCountryCodeChina() ? text::weChat : text::facebook;
    return showNotice(fillText(getStringWithId(text::accountIsTaken), {getStringWithId(platform)}), nullptr);
}

PopUpLayerNew* NetExceptionHandler_common::popUpExceptionTips_getKickedOffByOthers(int code, const std::string& name) {
    NetErrorAnalyticUtils::sendEvent(code, name);
    // Uses the slot of the retry question, so isAskingToReconnect() judges by this notice's code
    // from now on.
    retryPopUp = {showNotice(getStringWithId(text::otherDevice) + getStringWithId(text::logInHere), leaveToLogin),
                  code};
    return retryPopUp.popUp.get();
}

PopUpLayerNew* NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndDoNothing(int code,
                                                                                              const std::string& name) {
    NetErrorAnalyticUtils::sendEvent(code, name);
    return showNotice(withCode(getStringWithId(text::weakNetwork) + "!", code), nullptr);
}

PopUpLayerNew* NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(int code,
                                                                                          const std::string& name,
                                                                                          Action onYes, Action onClose,
                                                                                          Action onNo) {
    NetErrorAnalyticUtils::sendEvent(code, name);
    // Comes after the logging, so repeats are logged although no second pop-up opens. The caller
    // then gets null, and its new actions are discarded: the open pop-up keeps those it was
    // created with.
    if (retryPopUp.isOpenFor(code)) return nullptr;

    const std::string message =
        withCode(getStringWithId(text::weakNetwork) + "," + getStringWithId(text::tryAgain), code);
    const RefPtr<PopUpLayerNew> popUp = PopUpLayerNew::create("", message);
    popUp->showYesAndNoBtnsWithInfos(getStringWithId(text::retry), EN_POP_UP_BUTTON_STYLE::Default,
                                     getStringWithId(text::exit), EN_POP_UP_BUTTON_STYLE::Red);
    // Captures copies of the actions, since the button is pressed long after this function has
    // returned.
    popUp->setButtonClickCallBackFunc([=](int tag) {
        // A tag that is neither Yes nor No counts as closing the pop-up.
        const Action& action = Tag(tag) == Tag::Yes ? onYes : Tag(tag) == Tag::No ? onNo : onClose;
        if (action) action();
        // Comes after onNo, which can thus finish its work before the change to the login starts.
        // Yes and closing don't lead there.
        if (Tag(tag) == Tag::No) leaveToLogin();
    });
    // Set before the pop-up opens, so a call for the same code finds it from then on.
    retryPopUp = {popUp, code};
    return openPopUp(popUp);
}

bool NetExceptionHandler_common::isAskingToReconnect() {
    // Compares the codes because the slot is shared: an open notice with a different code doesn't
    // count as a question.
    return retryPopUp.isOpenFor(NetSessionManager::SomethingToSend) ||
           retryPopUp.isOpenFor(NetSessionManager::NoAnswer);
}
