#pragma once

#include "ui/base/BaseLayer.h"
#include "ui/base/BaseNode.h"

// Base of the game's own node classes, which scene files refer to by name. A scene file can bind its widgets to these
// three callbacks only; all others are bound in code.
template <class Base> class CustomCallbacks : public Base {
public:
    ui::TouchCallback onLocateTouchCallback(const std::string& name) override {
        if (name != "myCustomTouch") return {};
        return [this](Node& sender, TouchPhase phase) { onTouchCustom(sender, phase); };
    }
    ui::ClickCallback onLocateClickCallback(const std::string& name) override {
        if (name != "myCustomClick") return {};
        return [this](Node& sender) { onClickCustom(sender); };
    }
    ui::EventCallback onLocateEventCallback(const std::string& name) override {
        if (name != "myCustomEvent") return {};
        return [this](Node& sender, int event) { onEventCustom(sender, event); };
    }
    virtual void onTouchCustom(Node& /*sender*/, TouchPhase) {}
    virtual void onClickCustom(Node& /*sender*/) {}
    virtual void onEventCustom(Node& /*sender*/, int /*event*/) {}
};

// Base of nodes that a scene file can create, together with their children. The code that loads the file initialises
// them afterwards.
class CsbNode_abstract : public CustomCallbacks<BaseNode> {
public:
    using BaseNode::find, BaseNode::onTap, BaseNode::play;
    template <class T> T* find(const std::string& name) { return find<T>(this, name); }
    void onTap(const std::string& name, std::function<void()> action, const char* sound = "button") {
        onTap(this, name, std::move(action), sound);
    }
    void play(const std::string& animation, bool loop = false) { play(this, animation, loop); }
};

// Initialises itself each time it enters the scene.
class CsbNode_autoLoad : public CsbNode_abstract {
public:
    void onEnter() override {
        CsbNode_abstract::onEnter();
        initAfterLoadFromCsb();
    }
    virtual void initAfterLoadFromCsb() = 0;
};

// Base of panels and lists that load their own scene file. The screen that they are part of handles the back key.
class CsbLayer_abstract : public CustomCallbacks<BaseLayer> {
public:
    CsbLayer_abstract() { setBackEnabled(false); }
};
