#pragma once

#include <map>

// The latest unconfirmed write of each key. Writes hold absolute values, not deltas: the next value (a sum, a counter,
// a set bit) has to be computed from here, or it would undo a pending write.
//
//     const int now = sent.get("energyDrink", cache["energyDrink"]);
//     const auto ticket = sent.add("energyDrink", now + 1);
//     … and when the server has replied, even with an error:
//     sent.remove("energyDrink", ticket);
template <class Key, class Value> class PendingWrites {
public:
    using Ticket = int;

    // The pending value, or the confirmed one if no write is pending.
    const Value& get(const Key& key, const Value& confirmed) const {
        const auto found = values.find(key);
        return found == values.end() ? confirmed : found->second.value;
    }

    Ticket add(const Key& key, Value value) {
        values.insert_or_assign(key, Sent{std::move(value), ++lastTicket});
        return lastTicket;
    }

    // Keeps the value of a later write.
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
