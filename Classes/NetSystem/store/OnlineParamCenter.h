#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

class Json;

// Remote parameters, which tune the game without an update. Members are named as in the address lookup's reply.
struct OnlineParam {
    std::string rateSwitch = "off";  // "normal" or "noGold": the game asks for a rating

    // Interstitials: minimum seconds between two, and the daily limit of each placement.
    int interval = 60;
    int pause = 0, profile = 1, achievement = 1, setting = 1, success = 2, fail = 2, home = 1;
    bool turnOnInterstitial = true;
    int interstitialEnableFromMatchWinCnt = 7;

    // Rewarded videos.
    int openChest = 5, summaryChest = 2;
    std::array<int, 5> shopChest = {0, 5, 30, 120, 240};
    int RetryVideoMax = 1;

    int showRateMatchWinCnt = 7;
    bool displayNameAndAvatar = false;
    int jumpWaitFrameMin = 7, jumpWaitFrameMax = 7;
    int aiLogicType = 0;
    bool isTestAccountEnable = false;

    // By number of the match; the last value holds for all later matches.
    std::vector<float> birdieSpeed;
    std::vector<int> AIHitNum, AISmashNum, scoreMode;
    std::vector<Vec2> shortHitDis, longHitDis;

    // Reward after a match, for the A/B test groups.
    std::string A = "Double", B = "Extra";
};

// Holds the remote parameters, across sessions.
class OnlineParamCenter {
public:
    static OnlineParamCenter* getInstance();

    // Most members that are missing or of another type keep their value.
    void initParams(const Json& param);
    const OnlineParam& getOnlineParam() const { return param; }

private:
    void readControl(const Json& control);

    OnlineParam param;
};
