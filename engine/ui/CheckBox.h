#pragma once

#include "engine/ui/Button.h"

namespace ui {

// A toggle button: each tap selects or deselects it. It shows its mark while selected.
class CheckBox : public Button {
public:
    // Sent after a tap; the listener may reset the state with setSelected().
    enum EventType { Selected = 0, Unselected = 1 };

    static RefPtr<CheckBox> create() { return make<CheckBox>(); }
    bool init() override;

    bool isSelected() const { return selected; }
    // Sends no event.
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
