#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

class Json;

// What can be tuned without a new version of the game. Members are named as in the answer to the address look-up.
struct OnlineParam {
    std::string rateSwitch = "off";  // "normal" or "noGold" ask for a rating

    // Interstitials: seconds between two, and how many each place may show.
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

    // By match, from the first on; the last one holds for all that follow.
    std::vector<float> birdieSpeed;
    std::vector<int> AIHitNum, AISmashNum, scoreMode;
    std::vector<Vec2> shortHitDis, longHitDis;

    // What a finished match offers to players of the two groups.
    std::string A = "Double", B = "Extra";
};

// The parameters of this run. They outlive sessions.
class OnlineParamCenter {
public:
    static OnlineParamCenter* getInstance();

    // What is missing or of another type keeps its value.
    void initParams(const Json& param);
    const OnlineParam& getOnlineParam() const { return param; }

private:
    void readControl(const Json& control);

    OnlineParam param;
};
