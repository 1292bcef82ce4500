#pragma once

#include <string>

#include "engine/draw/TextLayout.h"
#include "engine/ui/Widget.h"

namespace ui {

// A single-line text input. A tap gives it the focus, a tap elsewhere takes it away.
class TextField : public Widget {
public:
    // Sent after the player has changed the text; the listener may set another one.
    enum EventType { Inserted = 2, Deleted = 3 };

    static RefPtr<TextField> create() { return make<TextField>(); }
    bool init() override;

    const std::string& getString() const { return text; }
    // Sends no event. Cuts the text at the maximum length.
    void setString(const std::string& newText);
    // Shown fainter while the field is empty.
    void setPlaceHolder(const std::string& hint) { placeHolder = hint; }
    // In characters, 0 for no limit.
    void setMaxLength(int characters) { limit = characters; }
    // The text has the node's colour.
    const TextStyle& getStyle() const { return style; }
    void setStyle(const TextStyle& newStyle);

    // Takes the focus; a device without a keyboard shows one on the screen.
    void open();
    void close();
    bool isOpen() const;

    void onExit() override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

protected:
    void onClick() override { open(); }

private:
    void insertTyped(const std::string& typed);

    std::string text, placeHolder;
    TextStyle style;
    TextLayout layout;  // the text or its placeholder, as drawn
    int limit = 0;
};

}  // namespace ui
