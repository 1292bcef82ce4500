#pragma once

#include "ui/dialogs/Dialog.h"

// Number of a prepared dialog in the table `contents`.
using popUpType = int;

struct PopUpContent;

// A question dialog. Its answers are 2 for yes, 1 for no, and 0 for the close button.
class PopUpLayer : public Dialog {
public:
    static RefPtr<PopUpLayer> create(popUpType type) { return make<PopUpLayer>(type); }
    // Takes ids of texts. Negative ones, except for the message, keep the scene file's text.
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
