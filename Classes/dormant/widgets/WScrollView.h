#pragma once

#include "engine/ui/ScrollView.h"

// A scroll view for an existing container node, with the interface of the game's own lists.
class WScrollView : public ui::ScrollView {
public:
    static RefPtr<WScrollView> create(Size viewSize, Node* container = nullptr);

    // The content. The scroll range follows its size.
    Node* getContainer() const { return container; }
    Size getViewSize() const { return getContentSize(); }

    Vec2 getContentOffset() { return getInnerContainerPosition(); }
    Vec2 minContainerOffset();
    void setContentOffset(Vec2 offset, bool animated = false);

    void setBounceable(bool on) { setBounceEnabled(on); }
    void setClippingToBounds(bool on) { setClippingEnabled(on); }

protected:
    bool initWithViewSize(Size size, Node* newContainer);
    Size layOutChildren() override;

private:
    RefPtr<Node> container;
};
