/*
 * Lets the player pick a tournament's difficulty and pay for it. A tap on a difficulty goes to
 * choose, which marks it; the start button goes to start, which sends the fee, the difficulty and
 * round 0 in one batch. The groups are drawn and the tournament screen opens once that batch has
 * succeeded.
 */
#include "dormant/tournament/TournamentDifficutyLayer.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "dormant/tournament/Tournament.h"
#include "dormant/tournament/TournamentLayer.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Button.h"
#include "ui/base/Loading.h"

namespace {

// Entry fee by difficulty. The length of the array also sets how many Difficulty_ buttons init
// binds, so it must match the scene.
constexpr int tournamentCostCoin[] = {0, 50, 100, 150, 200, 200};
constexpr int difficulties = int(std::size(tournamentCostCoin));

}  // namespace

bool TournamentDifficutyLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("Riruvudur/Tournament/Pop-up_Difficulty.csb", true);
    for (int i = 0; i < difficulties; ++i) {
        onTap("Difficulty_" + std::to_string(i), [this, i] { choose(i); });
    }
    onTap("StartBtn", [this] { start(); });
    choose(0);
    return true;
}

void TournamentDifficutyLayer::choose(int newDifficulty) {
    difficulty = newDifficulty;
    for (int i = 0; i < difficulties; ++i) {
        find<Node>(find<Node>("Difficulty_" + std::to_string(i)), "Chosen")->setVisible(i == difficulty);
    }
}

void TournamentDifficutyLayer::start() {
    const int price = tournamentCostCoin[difficulty];
    if (!IapNewSystemUtil::canPayCoins(price)) return;
    // Disabled until the batch is answered, so that a second tap can't charge the fee twice; a
    // failure enables it again.
    find<ui::Button>("StartBtn")->setEnabled(false);
    const Batch batch("TournamentDifficutyLayer", ifAlive(this, [this](bool succeeded) {
                          find<ui::Button>("StartBtn")->setEnabled(!succeeded);
                          if (!succeeded) return;
                          Tournament::In().draw();
                          Director::In().replaceScene(createScene(TournamentLayer::create()), Transition::Fade, 0.5f);
                      }));
    // Difficulty 0 is free and sends no coin change.
    if (price) GameDataBaseManager::getInstance()->addCoin_network(-price, "tournement", nullptr);
    store().setDataForKey({{key::tournamentDifficulty, difficulty}, {key::tournamentRound, 0}}, nullptr,
                          "TournamentDifficutyLayer");
}
