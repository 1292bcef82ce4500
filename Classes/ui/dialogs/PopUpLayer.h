#pragma once

#include "ui/dialogs/Dialog.h"

// Number of a prepared dialog in the table `contents`.
using popUpType = int;

struct PopUpContent;

// A question dialog with the buttons yes, no and close.
class PopUpLayer : public Dialog {
public:
    static RefPtr<PopUpLayer> create(popUpType type) { return make<PopUpLayer>(type); }
    // Takes ids of texts; a negative one keeps the scene file's text.
    static RefPtr<PopUpLayer> create(int messageId, int titleId, int yesTextId, int noTextId) {
        return make<PopUpLayer>(messageId, titleId, yesTextId, noTextId);
    }
    bool init(popUpType type);
    bool init(int messageId, int titleId, int yesTextId, int noTextId);

    // ---- Set by higher-level code: whether a rating is rewarded with coins, and the number of matches won
    static inline bool ratingPays = false;
    static inline std::function<int()> countWonMatches = [] { return 0; };

    void diamondBtnCallBack(Ref* sender);

private:
    bool open(const std::string& sceneFile);
    void show(const PopUpContent& content);
    void setCaption(const std::string& button, int textId);
    void showTwoOffers();
};
