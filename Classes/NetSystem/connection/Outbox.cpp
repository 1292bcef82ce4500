/*
 * Holds the texts of messages and decides which of them go out; the caller passes in the actual
 * sending.
 */
#include "NetSystem/connection/Outbox.h"

void Outbox::send(const Send& sendText) {
    for (auto& [id, message] : numbered) {
        if (!std::exchange(message.sent, true)) sendText(message.text);
    }
    for (const std::string& text : std::exchange(unnumbered, {})) sendText(text);
}

void Outbox::retransmit(const Send& sendText) const {
    // With 5, 6 and 7 unacknowledged, only 7 goes out. Once 7 is acknowledged, a timeout sends 5
    // and 6.
    const auto latest = numbered.find(lastId);
    if (latest != numbered.end()) return sendText(latest->second.text);
    for (const auto& [id, message] : numbered) sendText(message.text);
}

void Outbox::onConnectionLost() {
    // The next send() then repeats every message that is still unacknowledged.
    for (auto& [id, message] : numbered) message.sent = false;
}

std::vector<std::string> Outbox::getUnacknowledged() const {
    std::vector<std::string> texts;
    for (const auto& [id, message] : numbered) texts.push_back(message.text);
    return texts;
}

int Outbox::getFirstUnacknowledged() const {
    return numbered.empty() ? std::numeric_limits<int>::max() : numbered.begin()->first;
}
