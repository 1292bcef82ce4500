#pragma once

#include "engine/loop/ColorLayer.h"
#include "engine/ui/Text.h"

// A row of texts on a red background. Each keeps the index that it got when it was appended.
class TextContainerNode : public Node {
public:
    static RefPtr<TextContainerNode> create() { return make<TextContainerNode>(); }
    bool init() override;

    void appendText(ui::Text* text);
    // Null for a removed text.
    ui::Text* getTextAtIndex(int index) const;
    // The texts after it close the gap.
    void removeChildTextAtIndex(int index);
    // Includes removed texts.
    int getCurrentTotalCountOfChildText() const { return totalCount; }

private:
    int totalCount = 0;
    RefPtr<ColorLayer> backgroundLayer;
};
