/*
 * Wraps a content node in a scroll view that moves both ways. The container's position is the
 * scroll offset, so its anchor has to stay at the bottom left corner.
 */
#include "dormant/widgets/WScrollView.h"

#include <algorithm>

RefPtr<WScrollView> WScrollView::create(Size viewSize, Node* container) {
    const RefPtr<WScrollView> view = new WScrollView;
    return view->initWithViewSize(viewSize, container) ? view : nullptr;
}

bool WScrollView::initWithViewSize(Size size, Node* newContainer) {
    if (!ScrollView::init()) return false;
    // A passed container is adopted; null gets an empty node instead.
    container = newContainer ? RefPtr<Node>(newContainer) : Node::create();
    container->ignoreAnchorPointForPosition(false);
    container->setAnchorPoint({});
    addChild(container, 0);
    setDirection(Both);
    setContentSize(size);
    return true;
}

// Content that is smaller than the view is aligned to its top.
Size WScrollView::layOutChildren() {
    const Size size = container->getContentSize();
    // A view 400 high puts content of 300 at y = 100 and content of 900 at 0.
    container->setPosition({0, std::max(0.0f, getViewSize().height - size.height)});
    return size;
}

Vec2 WScrollView::minContainerOffset() {
    const Size view = getViewSize(), content = getInnerContainerSize();
    // Content 900 high in a view of 400 gives -500, the offset that shows its top.
    return {view.width - content.width, view.height - content.height};
}

void WScrollView::setContentOffset(Vec2 offset, bool animated) {
    animated ? scrollTo(offset, 0.15f) : setInnerContainerPosition(offset);
}
