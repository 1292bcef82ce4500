#pragma once

#include <functional>
#include <string>

#include "ui/base/CsbNode.h"
#include "ui/dialogs/PopUpLayerNew.h"

namespace CommonModels {

struct ImageNameWithScale {
    std::string name;
    float scale = 1;
};

}  // namespace CommonModels

// Describes one button of a confirm dialog.
struct PopUpConfirmInfo {
    std::string title;
    EN_POP_UP_BUTTON_STYLE style = EN_POP_UP_BUTTON_STYLE::Default;
    std::function<void(Ref* sender)> clickCallback = {};
    float width = 126;      // of its cell in the row
    float gapRatio = 0.5f;  // the gap beside it, relative to `width`
    bool enabled = true;
    CommonModels::ImageNameWithScale icon = {};  // beside the title; hidden without a name
};

// Interface for the owner of a row of buttons.
class PopUpConfirmButtonProtocol {
public:
    virtual ~PopUpConfirmButtonProtocol() = default;
    virtual void popUpConfirmButtonCallback_buttonClicked(int index) = 0;
};

// A button of a confirm dialog.
class PopUpConfirmButton : public CsbNode_abstract {
public:
    static RefPtr<PopUpConfirmButton> create() { return make<PopUpConfirmButton>(); }
    void initAfterLoadFromCsb(int myIndex, const PopUpConfirmInfo& info, PopUpConfirmButtonProtocol* itsDelegate);
    void buttonClicked(Ref* sender);
    // The delegate must derive from Ref, like the dialog around the button.
    virtual void setMyDelegate(PopUpConfirmButtonProtocol* newDelegate);
    // Null once the delegate is destroyed.
    virtual PopUpConfirmButtonProtocol* getMyDelegate() const;

private:
    void showIcon(const CommonModels::ImageNameWithScale& icon, ui::Text& text);

    std::function<void(Ref*)> clickCallback;
    WeakPtr<Ref> delegate;
    int index = -1;
};
