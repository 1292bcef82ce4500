#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// Configuration that game and server share, from settings.json in the package: salts, addresses, ports, event names.
// Salts are never logged or sent.
struct Settings {
    // Read from the package once. Launcher and tests may change the addresses.
    static Settings& In();

    std::string checksumSalt1, checksumSalt2;  // for checksums of requests
    std::string recordSalt1, recordSalt2;      // for account ids stored on the device

    // Address lookup, "host" or "host:port". The China edition uses the first one.
    std::string lookupHost, cloudLookupHost, cdnLookupHost;
    std::string errorLogAddress;  // with its scheme
    // Ports of the local server. The game gets the last two from the address lookup.
    int httpPort = 0, gamePort = 0, matchPort = 0;

    // Web API of the social platform, and the game's credentials there.
    std::string socialAddress, socialAppId, socialAppSecret;

    std::string signSHA1;     // fingerprint of the app's signature, sent at sign-in
    std::string leaderboard;  // the host's id for it
    std::string newVersionLink, shareLink;
    // Events of the attribution service: retry offered, retry taken for a video, retry taken for diamonds.
    std::string retryOfferEvent, retryVideoEvent, retryDiamondEvent;
    std::string worldCupOfferEvent, worldCupVideoEvent;  // entry offered; taken for a video
    std::string chestVideoEvent;                         // a video has sped up a chest
    std::string onlineMatchEvent;
    std::string friendEvent, friendMatchEvent;  // new friend; challenge accepted
    std::string lotteryVideoEvent, giftVideoEvent;
    std::string privacyLink, termsLink;
    // Community links. The lists have an entry for each of the four buttons outside China; the first page is empty.
    std::string communityEvent, microblogPage;
    std::vector<std::string> followPages, followEvents;
    std::string freeCoinEvent;                // video watched for coins in the menu
    std::vector<std::string> dayOfferEvents;  // shop offer taken for a video, from the second one on
    std::string headwearOfferEvent, headwearVideoEvent, headwearDiamondEvent;
    std::vector<std::string> levelPassEvents;  // by tier of the monthly pass
    std::vector<std::string> equipEvents;      // by kind of equipment
    JSON_FIELDS(checksumSalt1, checksumSalt2, recordSalt1, recordSalt2, lookupHost, cloudLookupHost, cdnLookupHost,
                errorLogAddress, httpPort, gamePort, matchPort, socialAddress, socialAppId, socialAppSecret, signSHA1,
                leaderboard, newVersionLink, shareLink, retryOfferEvent, retryVideoEvent, retryDiamondEvent,
                worldCupOfferEvent, worldCupVideoEvent, chestVideoEvent, onlineMatchEvent, friendEvent,
                friendMatchEvent, lotteryVideoEvent, giftVideoEvent, freeCoinEvent, dayOfferEvents, levelPassEvents,
                privacyLink, termsLink, communityEvent, microblogPage, followPages, followEvents, equipEvents,
                headwearOfferEvent, headwearVideoEvent, headwearDiamondEvent)
};

// Checksum that proves that a request comes from the game. Header and data are compact JSON.
std::string requestChecksum(const Settings& settings, const std::string& header, int userId, const std::string& data);
// Salted hash of a platform's account id, which is stored only in this form.
std::string hashAccountId(const Settings& settings, const std::string& accountId);
