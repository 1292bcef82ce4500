#pragma once

#include <memory>
#include <string>

#include "core/tables/Records.h"
#include "kit/Model.h"

// The bits of the rewards that have been taken, for the first three levels of an event.
enum class giftSkinReceiveType : int { First = 2, Second = 4, Third = 8 };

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

// Seconds until the end, 0 outside of the time.
int getSecondsLeft(int64_t now, int64_t start, int64_t end);

// The skin events: a suit and its racket can be tried in three matches, and each of them brings a reward. One event is
// announced by the server; the other is packaged with the game and lasts a week, from when the player can first see it.
class ActivityConfigDataSingleton {
public:
    static ActivityConfigDataSingleton* getInstance();

    // ---- Announced by the server
    void initParams(const Json& reply);
    const GiftSkinActivityConfig& getGiftSkinActivityConfigItem() const { return announced; }
    // Seconds left, 0 when it is closed.
    int IsOpenGiftSkinActivity() const;

    // ---- Packaged
    // Seconds left. The first time that somebody asks, the week begins.
    int IsOpenGiftSkinActivity2023();
    // How many matches were played for the suit.
    int getGiftSkinActivityLevel2023(int skinId) const;
    bool getGiftSkinActivityReceiveStatue2023(int skinId, giftSkinReceiveType reward) const;
    // Gives a reward, once.
    void setGiftSkinActivityReceive2023(int skinId, giftSkinReceiveType reward, int rid, int count);

    // ---- The match that is being played
    int configId2023 = 0;      // its event: a row of the table
    bool triesRacket = false;  // or it is a training, for which the event lends a racket
    std::shared_ptr<cfg::MaxGift2023Config> getGiftSkinActivityConfigItem2023() const;
    int GetSkinActivityLevel2023() const;
    // It has ended, whoever won.
    void UpGradleSkinActivityLevel2023();

private:
    GiftSkinActivityConfig announced;
};
