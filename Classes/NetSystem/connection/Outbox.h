#pragma once

#include <functional>
#include <limits>
#include <map>
#include <string>
#include <utility>
#include <vector>

// Messages to the game server, kept across reconnects: numbered ones until they are acknowledged, others until they are
// sent.
class Outbox {
public:
    using Send = std::function<void(const std::string& text)>;

    int getLastId() const { return lastId; }
    void setLastId(int id) { lastId = id; }
    int takeNextId() { return lastId = lastId < std::numeric_limits<int>::max() ? lastId + 1 : 1; }

    // Adds a message under the latest number.
    void addNumbered(std::string text) { numbered[lastId] = {std::move(text)}; }
    void addUnnumbered(std::string text) { unnumbered.push_back(std::move(text)); }

    // Sends what this connection hasn't carried yet: the numbered messages in order, then the others.
    void send(const Send& sendText);
    // Retransmits after a timeout: only the latest message, as the connection is probably slow. If that one has been
    // acknowledged, the replies to earlier ones are lost, and all unacknowledged messages are sent again.
    void retransmit(const Send& sendText) const;

    void acknowledge(int id) { numbered.erase(id); }
    std::vector<std::string> getUnacknowledged() const;
    // INT_MAX if all are acknowledged.
    int getFirstUnacknowledged() const;
    void onConnectionLost();

private:
    struct Message {
        std::string text;
        bool sent = false;
    };

    int lastId = 1;
    std::map<int, Message> numbered;
    std::vector<std::string> unnumbered;
};
