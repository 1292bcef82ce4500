#pragma once

#include "engine/loop/ColorLayer.h"
#include "engine/ui/Text.h"

// Texts in one row on a red ground. Each keeps the number that it got when it was appended.
class TextContainerNode : public Node {
public:
    static RefPtr<TextContainerNode> create() { return make<TextContainerNode>(); }
    bool init() override;

    void appendText(ui::Text* text);
    // Null for one that isn't there, or no longer.
    ui::Text* getTextAtIndex(int index) const;
    // Those behind it close the gap.
    void removeChildTextAtIndex(int index);
    // With those that have been removed.
    int getCurrentTotalCountOfChildText() const { return totalCount; }

private:
    int totalCount = 0;
    RefPtr<ColorLayer> backgroundLayer;
};
