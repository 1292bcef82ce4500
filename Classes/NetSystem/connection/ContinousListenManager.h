#pragma once

#include <functional>
#include <string>

#include "kit/Model.h"

// Listeners for the game server's push messages.
class ContinousListenManager {
public:
    // Called for each new connection.
    static void startListening();

    // Registers a listener for a command, as a global object beside the code that handles it:
    //     const ContinousListenManager::Listener<NetRankInfo> places("2021", [](NetRankInfo& place) { … });
    template <class Message> struct Listener {
        Listener(const char* cmd, void (*handler)(Message&)) {
            add(cmd, [handler](const std::string& data) {
                Message message = ajson::read<Message>(data);
                handler(message);
            });
        }
    };

private:
    static void add(const char* cmd, std::function<void(const std::string& data)> handler);
};
