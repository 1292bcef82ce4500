#pragma once

#include <map>

// The newest value of each key that is on its way to the server. Values are sent whole, not as changes: what computes
// the next one (a sum, a counter, a set bit) has to start from here, or it would undo what has not been confirmed yet.
//
//     const int now = sent.get("energyDrink", cache["energyDrink"]);
//     const auto ticket = sent.add("energyDrink", now + 1);
//     … and when the answer comes, whatever it says:
//     sent.remove("energyDrink", ticket);
template <class Key, class Value> class SentValues {
public:
    using Ticket = int;

    // Without one on its way, the confirmed value.
    const Value& get(const Key& key, const Value& confirmed) const {
        const auto found = values.find(key);
        return found == values.end() ? confirmed : found->second.value;
    }

    Ticket add(const Key& key, Value value) {
        values.insert_or_assign(key, Sent{std::move(value), ++lastTicket});
        return lastTicket;
    }

    // A newer value of the key stays.
    void remove(const Key& key, Ticket ticket) {
        const auto found = values.find(key);
        if (found != values.end() && found->second.ticket == ticket) values.erase(found);
    }

private:
    struct Sent {
        Value value;
        Ticket ticket;
    };
    std::map<Key, Sent> values;
    Ticket lastTicket = 0;
};
