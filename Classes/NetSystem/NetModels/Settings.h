#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// What the game and its server must agree on, and where the game finds it: settings.json in the package.
// Salts and tokens are never logged or sent.
struct Settings {
    // The ones in the package, read once. A test may lead the game to a server of its own.
    static Settings& In();

    std::string checksumSalt1, checksumSalt2;  // of requests
    std::string recordSalt1, recordSalt2;      // of the sign-in that the device remembers

    // "host" or "host:port". The first is asked in the China edition.
    std::string lookupHost, cloudLookupHost, cdnLookupHost;
    std::string errorLogAddress;  // with its scheme: abroad it is "https"
    // What the local server listens on, and what the look-up answers.
    int httpPort = 0, gamePort = 0, matchPort = 0;

    // The web interface of the social platform, and what the game is there.
    std::string socialAddress, socialAppId, socialAppSecret;

    std::string signSHA1;     // of the app's own signature, for the login
    std::string leaderboard;  // its name at the host
    std::string newVersionLink, shareLink;
    // What the attribution service calls the offer of another try, and the two ways to take it.
    std::string retryOfferEvent, retryVideoEvent, retryDiamondEvent;
    std::string worldCupOfferEvent, worldCupVideoEvent;  // the entry to a country, and one for a video
    std::string chestVideoEvent;                         // a chest that is ready sooner
    std::string onlineMatchEvent;
    std::string friendEvent, friendMatchEvent;  // a new friend, and a friend's challenge that was taken
    std::string lotteryVideoEvent, giftVideoEvent;
    std::string privacyLink, termsLink;
    // The game's community: of the four buttons abroad the first one leads nowhere.
    std::string communityEvent, microblogPage;
    std::vector<std::string> followPages, followEvents;
    std::string freeCoinEvent;                // coins for a video in the menu
    std::vector<std::string> dayOfferEvents;  // the shop's offers for a video, from the second one on
    std::string headwearOfferEvent, headwearVideoEvent, headwearDiamondEvent;
    std::vector<std::string> levelPassEvents;  // the three ways to get the level pass
    std::vector<std::string> equipEvents;      // and the six kinds of equipment
    JSON_FIELDS(checksumSalt1, checksumSalt2, recordSalt1, recordSalt2, lookupHost, cloudLookupHost, cdnLookupHost,
                errorLogAddress, httpPort, gamePort, matchPort, socialAddress, socialAppId, socialAppSecret, signSHA1,
                leaderboard, newVersionLink, shareLink, retryOfferEvent, retryVideoEvent, retryDiamondEvent,
                worldCupOfferEvent, worldCupVideoEvent, chestVideoEvent, onlineMatchEvent, friendEvent,
                friendMatchEvent, lotteryVideoEvent, giftVideoEvent, freeCoinEvent, dayOfferEvents, levelPassEvents,
                privacyLink, termsLink, communityEvent, microblogPage, followPages, followEvents, equipEvents,
                headwearOfferEvent, headwearVideoEvent, headwearDiamondEvent)
};

// What proves that a request comes from the game; header and data are written compactly.
std::string requestChecksum(const Settings& settings, const std::string& header, int userId, const std::string& data);
// Of the text that the device keeps about a sign-in.
std::string recordSignature(const Settings& settings, const std::string& record);
