#pragma once

#include <functional>
#include <string>

#include "kit/Model.h"

// What the game server says without being asked.
class ContinousListenManager {
public:
    // Again on every connection.
    static void startListening();

    // Whoever hears a kind of news registers himself, from where it is written:
    //     const ContinousListenManager::Listener<NetRankInfo> places("2021", [](NetRankInfo& place) { … });
    template <class News> struct Listener {
        Listener(const char* cmd, void (*hear)(News&)) {
            add(cmd, [hear](const std::string& data) {
                News news = ajson::read<News>(data);
                hear(news);
            });
        }
    };

private:
    static void add(const char* cmd, std::function<void(const std::string& data)> hear);
};
