#pragma once

#include "engine/ui/Button.h"

namespace ui {

// A button that stays chosen until the next tap, and shows its mark meanwhile.
class CheckBox : public Button {
public:
    // What the event listener is told after a tap; it may set the box back.
    enum EventType { Selected = 0, Unselected = 1 };

    static RefPtr<CheckBox> create() { return make<CheckBox>(); }
    bool init() override;

    bool isSelected() const { return selected; }
    // Without an event.
    void setSelected(bool on) { selected = on; }
    void setMarkPicture(const std::string& name);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

protected:
    void onClick() override;

private:
    RefPtr<Picture> mark;
    bool selected = false;
};

}  // namespace ui
