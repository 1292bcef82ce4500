/*
 * Joins requests into one message and later hands each part of the reply to the request it
 * answers. While the batch is open, each envelope is appended to the text and its callback is
 * stored under the same cmd and numbered event name. At the end, dispatchReply() or fail() empties
 * the lists of callbacks, so each runs at most once.
 */
#include "NetSystem/connection/MutilMsgCollect.h"

#include <algorithm>
#include <utility>

#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "kit/Json.h"

namespace {

// Appends the request's number to its event name, which makes it unique within the batch.
void addToEventName(std::string& envelope, const std::string& eventName, const std::string& number) {
    const std::string quoted = JsonWriter().text(eventName).result();
    const std::string member = "\"event_name\"";
    // Starts behind the member's name, so that equal text before it isn't matched. The number goes
    // in front of the closing quote: "open" as the third request becomes "open2".
    const size_t start = envelope.find(quoted, envelope.find(member) + member.size());
    if (start != std::string::npos) envelope.insert(start + quoted.size() - 1, number);
}

}  // namespace

// ---- While it is open

bool MutilMsgCollect::endCollect(OnDone onDone) {
    if (onDone) completions.push_back(std::move(onDone));
    // Each call needs its startCollect(): with two of them the depth is 2, the first end returns
    // false and the second true.
    return --depth == 0;
}

void MutilMsgCollect::makeMutilMsg(std::string envelope, const std::string& cmd, const std::string& eventName,
                                   OnReply callback, RequestAnim anim) {
    // Requests without an event name get no number. Those with the same cmd are then answered in
    // the order in which they were added.
    const std::string number = eventName.empty() ? "" : std::to_string(elements.size());
    addToEventName(envelope, eventName, number);
    data += (data.empty() ? "" : ",") + envelope;
    elements.push_back({cmd, eventName + number, std::move(callback), std::move(anim)});
}

// ---- When it is sent

std::string MutilMsgCollect::getEnvelope() const {
    return SocketSendMsgUtils_abstract::getEnvelope("801", name, "[" + data + "]");
}

// ---- When it is over

void MutilMsgCollect::dispatchReply(const std::string& reply) {
    const Json batch = Json::parse(reply);
    for (const Json& part : batch["data"].elements()) {
        const std::string cmd = part["header"]["cmd"].toText(), eventName = part["header"]["event_name"].toText();
        const auto element = std::find_if(elements.begin(), elements.end(), [&](const Element& each) {
            return each.cmd == cmd && each.eventName == eventName;
        });
        if (element == elements.end()) continue;
        // Taken out before its callback runs, so a second part with the same names finds no match,
        // and failRemaining() doesn't call it again.
        const Element answered = std::move(*element);
        elements.erase(element);
        // Guarded one by one: a parse error in one callback doesn't keep the others from running.
        catchParseErrors([&] {
            if (answered.callback) answered.callback(part.write());
        });
    }
    failRemaining();  // requests that the reply lacks

    const int code = batch["code"].toInt();
    NetExceptionHandler_errorCode::handleException_withExceptionCode(code);
    complete([code] { return code == 0; });
}

void MutilMsgCollect::fail() {
    failRemaining();
    complete([] { return false; });
}

// Passes an error to the remaining callbacks, as if the server had refused their requests.
void MutilMsgCollect::failRemaining() {
    // This code has the reaction None in the table of error codes, so handling it opens no pop-up.
    const std::string refusal = "{\"code\":" + std::to_string(NetExceptionHandler_errorCode::cancelledBatch) + "}";
    for (const Element& element : std::exchange(elements, {})) {
        catchParseErrors([&] {
            if (element.callback) element.callback(refusal);
        });
    }
}

void MutilMsgCollect::complete(const std::function<bool()>& hasSucceeded) {
    // The list is emptied first, so a callback that adds to it can't disturb the loop.
    for (const OnDone& done : std::exchange(completions, {})) {
        catchParseErrors([&] { done(hasSucceeded()); });
    }
}
