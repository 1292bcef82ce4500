#pragma once

#include <string>
#include <vector>

#include "ui/base/BaseLayer.h"

// Lines of the in-game log. Any code can append to them.
inline std::vector<std::string> DebugString;

// Overlay that shows the log and scrolls to new lines.
class LogLayer : public BaseLayer {
public:
    static RefPtr<LogLayer> create() { return make<LogLayer>(); }
    bool init() override;
    void update(float) override { readLine(); }

private:
    void onClick(Node& sender, const std::string& name) override;
    void readLine();
    void clear();

    size_t shown = 0;
    uint8_t backgroundOpacity = 200;  // initially as in the scene file
    bool isFollowing = true;
};

// A small button that opens and closes the log, to be added to any scene.
class LogBtnLayer : public Layer {
public:
    static RefPtr<LogBtnLayer> create() { return make<LogBtnLayer>(); }
    bool init() override;

private:
    void menuCallBack();

    WeakPtr<LogLayer> log;
};
