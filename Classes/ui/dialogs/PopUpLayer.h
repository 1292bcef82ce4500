#pragma once

#include "ui/dialogs/Dialog.h"

// The prepared contents, as the screens that open them number them.
using popUpType = int;

struct PopUpContent;

// A question with yes, no and close.
class PopUpLayer : public Dialog {
public:
    static RefPtr<PopUpLayer> create(popUpType type) { return make<PopUpLayer>(type); }
    // A negative number leaves the text that the scene file has.
    static RefPtr<PopUpLayer> create(int messageId, int titleId, int yesTextId, int noTextId) {
        return make<PopUpLayer>(messageId, titleId, yesTextId, noTextId);
    }
    bool init(popUpType type);
    bool init(int messageId, int titleId, int yesTextId, int noTextId);

    // ---- Told by those who know: whether the question for a rating promises coins, and the matches won so far
    static inline bool ratingPays = false;
    static inline std::function<int()> countWonMatches = [] { return 0; };

    void diamondBtnCallBack(Ref* sender);

private:
    bool open(const std::string& sceneFile);
    void show(const PopUpContent& content);
    void setCaption(const std::string& button, int textId);
    void showTwoOffers();
};
