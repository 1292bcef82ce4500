#pragma once

#include "economy/rewards/ResourceDisplayLayer.h"
#include "simulation/control/MatchRules.h"

class LoadEffect;

// The result screen: shows the rewards and can double them. The settlement fills it; the rewards appear once the server
// has confirmed them.
class GameOverLayer : public ResourceDisplayLayer {
public:
    static RefPtr<GameOverLayer> create(bool win) { return make<GameOverLayer>(win); }
    using ResourceDisplayLayer::init;
    bool init(bool win);
    void keyBackCallBack() override;

    // ---- Filled in by the settlement
    Score sets = {};
    int setsPerMatch = 3;  // in matches with friends
    bool quit = false;     // the player has given up
    std::vector<ResourceItemData> rewards;
    // Progress of the cup chapter's skill before and after this match, in percent.
    void setSkillData(const std::string& emptyIcon, const std::string& fullIcon, int from, int to);
    // If set, a video continues the match instead of doubling the rewards.
    std::function<void()> onRetry;

    // ---- After the match
    // Runs `change` and sends its changes as one batch, which is also stored on the device: if the game is killed, it
    // goes out at the next sign-in.
    void settle(const std::string& name, const std::function<void()>& change);
    void showBtns() override;
    // Returns to the menu, or to the game mode's own screen.
    void closeFunc() override;

private:
    void onSettled(bool succeeded);
    void startShowReward();
    void fillSkill(const std::string& emptyIcon, const std::string& fullIcon, float from, float to);
    void makeRoomForSkill();
    void showButtons(const char* file);
    // Sets up the second button, which plays a video and then calls `watched`.
    void offerForVideo(const std::string& label, const char* statisticsLabel, std::function<void()> watched);
    void doubleRewards();
    void retry();
    void setButtonsEnabled(bool on);

    bool won = false;
    std::function<void()> showSkill;
    RefPtr<LoadEffect> buttons;
};
