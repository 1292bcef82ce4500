#pragma once

#include <string>

#include "engine/draw/Words.h"
#include "engine/ui/Widget.h"

namespace ui {

// One line that the player types. A tap opens it, a tap elsewhere closes it.
class TextField : public Widget {
public:
    // What the event listener is told once the text has changed by typing; it may set the text.
    enum EventType { Inserted = 2, Deleted = 3 };

    static RefPtr<TextField> create() { return make<TextField>(); }
    bool init() override;

    const std::string& getString() const { return text; }
    // Without an event. What is longer than the limit is cut.
    void setString(const std::string& newText);
    // Shown, fainter, while there is no text.
    void setPlaceHolder(const std::string& hint) { placeHolder = hint; }
    // In characters, 0 for no limit.
    void setMaxLength(int characters) { limit = characters; }
    // The node's colour is the text's.
    const TextStyle& getStyle() const { return style; }
    void setStyle(const TextStyle& newStyle);

    // With the keyboard, on a device that has none.
    void open();
    void close();
    bool isOpen() const;

    void onExit() override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

protected:
    void onClick() override { open(); }

private:
    void type(const std::string& typed);

    std::string text, placeHolder;
    TextStyle style;
    Words words;  // what is drawn
    int limit = 0;
};

}  // namespace ui
