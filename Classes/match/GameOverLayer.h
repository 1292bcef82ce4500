#pragma once

#include "economy/rewards/ResourceDisplayLayer.h"
#include "simulation/control/MatchRules.h"

class LoadEffect;

// What a match has brought, and the way on. The settlement fills it; the player sees it once the server has confirmed
// everything.
class GameOverLayer : public ResourceDisplayLayer {
public:
    static RefPtr<GameOverLayer> create(bool win) { return make<GameOverLayer>(win); }
    using ResourceDisplayLayer::init;
    bool init(bool win);
    void keyBackCallBack() override;

    // ---- For the settlement
    Score sets = {};
    int setsPerMatch = 3;  // of a friend's room
    bool quit = false;     // the player has given up
    std::vector<ResourceItemData> rewards;
    // How far the skill of the cup's chapter has come with this match, in percent.
    void setSkillData(const std::string& ground, const std::string& filling, int from, int to);
    // For a video the match goes on. In place of the doubling.
    std::function<void()> onRetry;

    // ---- When it is over
    // Whatever the function changes for the player is one message. It is kept on the device as well: a game that is
    // killed from here on sends it when he is back.
    void settle(const std::string& name, const std::function<void()>& change);
    void showBtns() override;
    // Back to where the match came from.
    void closeFunc() override;

private:
    void onSettled(bool succeeded);
    void startShowReward();
    void fillSkill(const std::string& ground, const std::string& filling, float from, float to);
    void makeRoomForSkill();
    void showButtons(const char* file);
    // The second button does this for a video.
    void offerForVideo(const std::string& words, const char* statisticsLabel, std::function<void()> watched);
    void doubleRewards();
    void retry();
    void setButtonsEnabled(bool on);

    bool won = false;
    std::function<void()> showSkill;
    RefPtr<LoadEffect> buttons;
};
