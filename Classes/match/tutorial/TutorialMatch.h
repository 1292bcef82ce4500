#pragma once

#include "match/GameLayer.h"
#include "simulation/control/Lesson.h"

class LoadEffect;
class TutorialBaseLayer;

// The tutorial match: teaches walking and strokes step by step, against an opponent who never returns a shuttle. It has
// no score, and starts over after an interruption.
class TutorialMatch : public GameLayer, private Lesson {
public:
    static RefPtr<TutorialMatch> create(const MatchSettings& settings);
    explicit TutorialMatch(const MatchSettings& settings);
    bool init() override;

    LessonStep getStep() const override { return step; }

private:
    void beginMatch() override { nextStep(); }
    void showFrame() override;
    void BeginContact(bool hard) override;

    // ---- Called by the players
    void nextStep() override;
    std::optional<float> getTargetX() const override;
    void enableTutorialTimeLimit(bool on, float seconds) override;
    void closeTips() override;

    // ---- The steps
    struct Task;
    static const Task tasks[];
    const Task& task() const;
    void welcome();
    void startMoveRTutorial();
    void startMoveLTutorial();
    void teachStroke();
    void startRally();
    void over();

    void setTask();
    void showTips(const std::vector<Node*>& buttons, std::function<void()> closed);
    void showTarget(const std::string& marker, int fromNet);
    void showHand();
    // Saves the progress and opens the menu; calls `failed` if the server refuses.
    void finish(std::function<void()> failed);

    Node* button(const char* name) const;
    Vec2 getButtonPosition(const char* button) const;

    LessonStep step = LessonStep::Begin;
    bool isGoalReached = false;  // of the current rally
    RefPtr<TutorialBaseLayer> overlay;
    RefPtr<LoadEffect> target;  // marks the place to walk to
};
