#pragma once

#include <string>
#include <vector>

#include "NetSystem/NetModels/KeptKey.h"
#include "kit/Model.h"

// A skin event as the answer to the address look-up announces it.
struct GiftSkinActivityConfig {
    struct Opponent {
        int rank = 0;
        int aiid = 0;
        int skin = 0;  // resource id of his suit
        JSON_FIELDS(rank, aiid, skin)
    };

    int activeId = 0;
    int skinId = 0;     // resource id of the suit
    int startTime = 0;  // by the server's clock; 0 for none
    int endTime = 0;
    std::string rewardRid1, rewardRid2, rewardRid3;  // "101x500"
    Opponent AI1, AI2, AI3;
    JSON_FIELDS(activeId, skinId, startTime, endTime, rewardRid1, rewardRid2, rewardRid3, AI1, AI2, AI3)
};

// A suit to be tried in three matches, each of which brings a reward. What differs between events are these data.
struct SkinEvent {
    struct Reward {
        int rid = 0, count = 0;
    };
    int skinId = 0, racketId = 0;       // resource ids; 0 for the player's own
    KeptKey<int> levelKey, receiveKey;  // what the server keeps of it
    std::vector<Reward> rewards;        // in the order of the matches
    bool lastNeedsSkin = false;         // only who owns the suit gets the last one
    std::vector<GiftSkinActivityConfig::Opponent> opponents;
};

// Seconds until the end, 0 outside of the time.
int getSecondsLeft(int64_t now, int64_t start, int64_t end);

// The skin events: one is announced by the server; the others are packaged with the game and last a week, from when the
// player can first see them.
class ActivityConfigDataSingleton {
public:
    static ActivityConfigDataSingleton* getInstance();

    // ---- Announced by the server
    void initParams(const Json& reply);
    const GiftSkinActivityConfig& getGiftSkinActivityConfigItem() const { return announced; }
    // Seconds left, 0 when it is closed.
    int IsOpenGiftSkinActivity() const;
    SkinEvent getAnnouncedEvent() const;
    // A new one begins with its first match.
    void checkGiftSkinIdActivity() const;

    // ---- Packaged
    // Seconds left. The first time that somebody asks, the week begins.
    static int IsOpenGiftSkinActivity2023();
    // A row of the table; without a suit when there is none.
    static SkinEvent getPackagedEvent(int id);

    // ---- Any of them
    // How many matches were played for it.
    static int getGiftSkinActivityLevel(const SkinEvent& event);
    static void setGiftSkinActivityLevel(const SkinEvent& event, int level);
    static bool getGiftSkinActivityReceiveStatue(const SkinEvent& event, size_t reward);
    // Gives a reward, once.
    static void setGiftSkinActivityReceive(const SkinEvent& event, size_t reward);
    // One of its matches has ended, whoever won.
    static void UpGradleSkinActivityLevel(const SkinEvent& event);

private:
    GiftSkinActivityConfig announced;
};
