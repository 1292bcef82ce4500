#include "NetSystem/connection/Outbox.h"

#include <utility>

void Outbox::addNumbered(std::string text) {
    latest = text;
    numbered[lastId] = {std::move(text)};
}

void Outbox::send(const Send& sendText) {
    for (auto& [id, message] : numbered) {
        if (!std::exchange(message.sent, true)) sendText(message.text);
    }
    for (const std::string& text : std::exchange(others, {})) sendText(text);
}

void Outbox::sendLatestAgain(const Send& sendText) {
    if (latest.empty()) return;
    if (!numbered.contains(lastId)) {
        for (const auto& [id, message] : numbered) sendText(message.text);
    }
    sendText(latest);
}

void Outbox::connectionLost() {
    for (auto& [id, message] : numbered) message.sent = false;
}

std::vector<std::string> Outbox::getUnanswered() const {
    std::vector<std::string> texts;
    for (const auto& [id, message] : numbered) texts.push_back(message.text);
    return texts;
}
