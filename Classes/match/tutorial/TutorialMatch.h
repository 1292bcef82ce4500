#pragma once

#include "match/GameLayer.h"
#include "simulation/control/Lesson.h"

class LoadEffect;
class TutorialBaseLayer;

// The very first match: the player learns one thing after the other, against somebody who never returns a shuttle.
// Nobody counts, and a lesson that was broken off begins anew.
class TutorialMatch : public GameLayer, private Lesson {
public:
    static RefPtr<TutorialMatch> create(const MatchSettings& settings);
    explicit TutorialMatch(const MatchSettings& settings);
    bool init() override;

    LessonStep getStep() const override { return step; }

private:
    void begin() override { nextStep(); }
    void showFrame() override;
    void BeginContact(bool hard) override;

    // ---- What the players tell and ask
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
    void leadTo(const std::string& marker, int fromNet);
    void showHand();
    // To the menu, once the server knows.
    void finish(std::function<void()> failed);

    Node* button(const char* name) const;
    Vec2 placeOf(const char* button) const;

    LessonStep step = LessonStep::Begin;
    bool learnt = false;  // what this rally was for
    RefPtr<TutorialBaseLayer> overlay;
    RefPtr<LoadEffect> target;  // marks the place to walk to
};
