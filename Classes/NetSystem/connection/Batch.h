#pragma once

#include <functional>
#include <string>
#include <utility>

#include "NetSystem/connection/WWebSocketUtils.h"

// A transaction: requests made during the lifetime of this object are sent as one message, which the server executes
// completely or not at all. Two exceptions: a chest without a free slot is skipped, and a payment that is the only
// request counts as a success even if the server refuses it, so put payment and goods into one batch.
//
//     const Batch batch("buyPieces", ifAlive(this, [this](bool succeeded) { showPieces(succeeded); }));
//     GameDataBaseManager::getInstance()->addDaimond_network(-price, "buyPieces", nullptr);
//     EquipDataManager::getInstance()->distributeEquipPieces_network(equip, 5, nullptr);
class Batch {
public:
    using Done = std::function<void(bool succeeded)>;

    explicit Batch(const std::string& name, Done done = nullptr) : done(std::move(done)) {
        WWebSocketUtils::getInstance()->startCollect(name);
    }
    ~Batch() { WWebSocketUtils::getInstance()->endCollect(std::move(done)); }
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

private:
    Done done;
};
