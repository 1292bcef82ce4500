#pragma once

#include "ui/base/BaseLayer.h"
#include "ui/base/BaseNode.h"

// The bases of the game's own kinds of nodes, which scene files name by their class. Their widgets may report under
// three names only; all others are bound in code.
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

// A node that a scene file places, with its children. Whoever loads the file tells it when to look for them.
class CsbNode_abstract : public CustomCallbacks<BaseNode> {
public:
    using BaseNode::find, BaseNode::onTap, BaseNode::play;
    template <class T> T* find(const std::string& name) { return find<T>(this, name); }
    void onTap(const std::string& name, std::function<void()> action, const char* sound = "button") {
        onTap(this, name, std::move(action), sound);
    }
    void play(const std::string& animation, bool loop = false) { play(this, animation, loop); }
};

// Finds its children by itself, each time when it enters the scene.
class CsbNode_autoLoad : public CsbNode_abstract {
public:
    void onEnter() override {
        CsbNode_abstract::onEnter();
        initAfterLoadFromCsb();
    }
    virtual void initAfterLoadFromCsb() = 0;
};

// The same for panels and lists that load a scene file of their own. They are parts of a screen, which has the back
// key.
class CsbLayer_abstract : public CustomCallbacks<BaseLayer> {
public:
    CsbLayer_abstract() { setBackEnabled(false); }
};
