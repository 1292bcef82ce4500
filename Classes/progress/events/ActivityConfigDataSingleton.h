#pragma once

#include <string>
#include <vector>

#include "NetSystem/NetModels/StoreKey.h"
#include "kit/Model.h"

// A skin event, as announced in the reply to the address lookup.
struct GiftSkinActivityConfig {
    struct Opponent {
        int rank = 0;
        int aiid = 0;
        int skin = 0;  // resource id of the suit; 0 for none
        JSON_FIELDS(rank, aiid, skin)
    };

    int activeId = 0;
    int skinId = 0;     // resource id of the suit
    int startTime = 0;  // server time in seconds; 0 for no event
    int endTime = 0;
    std::string rewardRid1, rewardRid2, rewardRid3;  // "101x500": resource id and count
    Opponent AI1, AI2, AI3;
    JSON_FIELDS(activeId, skinId, startTime, endTime, rewardRid1, rewardRid2, rewardRid3, AI1, AI2, AI3)
};

// An event in which the player tries a suit in three matches, each with a reward.
struct SkinEvent {
    struct Reward {
        int rid = 0, count = 0;
    };
    int skinId = 0;                      // resource id of the suit; 0 when there is no event
    int racketId = 0;                    // resource id of a racket to try; 0 for the player's own
    StoreKey<int> levelKey, receiveKey;  // matches played and rewards taken, on the server
    std::vector<Reward> rewards;         // in the order of the matches
    bool lastNeedsSkin = false;          // the last reward requires owning the suit
    std::vector<GiftSkinActivityConfig::Opponent> opponents;
};

// Seconds until the end; 0 before the start and after the end.
int getSecondsLeft(int64_t now, int64_t start, int64_t end);

// The skin events: one is announced by the server; the others are packaged, and last for a week after skin events have
// been unlocked.
class ActivityConfigDataSingleton {
public:
    static ActivityConfigDataSingleton* getInstance();

    // ---- Announced by the server
    void initParams(const Json& reply);
    const GiftSkinActivityConfig& getGiftSkinActivityConfigItem() const { return announced; }
    // Seconds left; 0 while the event is closed, or locked for this player.
    int IsOpenGiftSkinActivity() const;
    SkinEvent getAnnouncedEvent() const;
    // Resets the player's progress when a new event has been announced.
    void checkGiftSkinIdActivity() const;

    // ---- Packaged
    // The same for the packaged events. The first call after skin events are unlocked starts the week.
    static int IsOpenGiftSkinActivity2023();
    // Reads an event from the config table. If there is none, skinId is 0.
    static SkinEvent getPackagedEvent(int id);

    // ---- Both kinds
    // The number of the event's matches that were played.
    static int getGiftSkinActivityLevel(const SkinEvent& event);
    static void setGiftSkinActivityLevel(const SkinEvent& event, int level);
    static bool getGiftSkinActivityReceiveStatue(const SkinEvent& event, size_t reward);
    // Gives a reward, once.
    static void setGiftSkinActivityReceive(const SkinEvent& event, size_t reward);
    // Counts a match of the event, won or lost.
    static void UpGradleSkinActivityLevel(const SkinEvent& event);

private:
    GiftSkinActivityConfig announced;
};
