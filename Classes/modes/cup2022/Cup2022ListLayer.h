#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"
#include "ui/lists/TableViewExt.h"

// The chapters of the cup side by side. A tap on one opens its map.
class Cup2022ListLayer : public BaseLayer, private ITableView {
public:
    // `fullWindow` is false in the main menu, where the screen stays 1136 wide.
    static RefPtr<Cup2022ListLayer> create(bool fullWindow) { return make<Cup2022ListLayer>(fullWindow); }
    using BaseLayer::init;
    bool init(bool fullWindow);

    // The open one, or null.
    static inline WeakPtr<Cup2022ListLayer> Inst;

    // The chapter that the player tapped last.
    static int GetClickIndex();
    // Opens the map of a chapter. For a passed one it opens the congratulation instead, once.
    void openDetailUI(int itemId);

    void SetCloseCallBack(std::function<void()> callback) { closeCallback = std::move(callback); }

private:
    Size sizeSource(int row) override;
    RefPtr<Node> loadSource(int row) override;
    void unloadSource(int) override {}

    void bindJumpButton(const char* button, int row);
    void closeBtnCallBack();

    RefPtr<TableViewExt> chapters = TableViewExt::create();
    std::function<void()> closeCallback;
};
