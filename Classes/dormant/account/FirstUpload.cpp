// Progress from before the server kept it could follow the player there.

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "kit/KeyValueStore.h"

void UserDefaultNetDataCenter::firstLoginUpload(Done done) {
    std::vector<WPair> pairs;
    const auto takeInt = [&](const char* key, int otherwise) {
        const int value = KeyValueStore::getInt(key, otherwise);
        if (value != otherwise) pairs.push_back({key, value});
    };
    for (const char* key : {"totalGameV3X", "winGameV3X", "totalMatchV3X", "highRankNum", "tournamentWinV3X",
                            "tutorialProgress", "SignDay_5"}) {
        takeInt(key, 0);
    }
    takeInt("tournamentPlayRound", -1);
    for (const char* key : {"currentDifficulty", "DailyGiftGetted"}) {
        if (KeyValueStore::getBool(key)) pairs.push_back({key, true});
    }
    const std::string packageTime = KeyValueStore::getText("newStartPackageTime", "0");
    if (packageTime != "0") pairs.push_back({"newStartPackageTime", packageTime});
    setDataForKey(pairs, std::move(done), "");
}
