#pragma once

#include <functional>
#include <limits>
#include <map>
#include <string>
#include <utility>
#include <vector>

// What is to reach the game server even if connections break. Numbered messages stay until they are answered; others
// only until they are sent.
class Outbox {
public:
    using Send = std::function<void(const std::string& text)>;

    int getLastId() const { return lastId; }
    void setLastId(int id) { lastId = id; }
    int getNextId() { return lastId = lastId < std::numeric_limits<int>::max() ? lastId + 1 : 1; }

    // Under the latest number.
    void addNumbered(std::string text) { numbered[lastId] = {std::move(text)}; }
    void addOther(std::string text) { others.push_back(std::move(text)); }

    // All that this connection has not carried yet, in order.
    void send(const Send& sendText);
    // When an answer is late: the latest message again, for the line is slow. Where that has its answer already, those
    // of earlier ones have got lost.
    void sendAgain(const Send& sendText) const;

    void answered(int id) { numbered.erase(id); }
    std::vector<std::string> getUnanswered() const;
    // Above all numbers when there is none.
    int getFirstUnanswered() const;
    void connectionLost();

private:
    struct Message {
        std::string text;
        bool sent = false;
    };

    int lastId = 1;
    std::map<int, Message> numbered;
    std::vector<std::string> others;
};
