/*
 * Turns the style name in an opponent's data into a strategy object, and draws the random numbers
 * that the styles share. resetNewGame() registers one event for each kind of choice, and the
 * getters read from these, so it has to run before the first draw.
 */
#include "simulation/ai/AIStrategyManager.h"

#include <algorithm>
#include <cstdlib>
#include <string_view>

#include "core/RandomCenter.h"
#include "simulation/ai/AIControl.h"
#include "simulation/ai/AIStyles.h"
#include "simulation/control/Match.h"

namespace {

using Strategy = std::unique_ptr<AIStrategy>;

// Gives the constructors of all styles one function type, so that the table can hold them.
template <class Style> Strategy makeStyle(AIControl& computer) { return std::make_unique<Style>(computer); }

struct Style {
    std::string_view name;
    Strategy (*make)(AIControl&);
};
// A name that isn't listed gets AIStrategyNormal, which therefore has no row.
constexpr Style styles[] = {
    {"easy", makeStyle<AIStrategyEasy>},           {"hard", makeStyle<AIStrategyOriginal>},
    {"original", makeStyle<AIStrategyOriginal>},   {"smash", makeStyle<AIStrategySmash>},
    {"gradeOne", makeStyle<AIStrategyGrade>},      {"endurance", makeStyle<AIStrategyEndurance>},
    {"shortLong", makeStyle<AIStrategyShortLong>}, {"firstGame", makeStyle<AIStrategyFirstGame>},
};

}  // namespace

// Each kind of choice reads the match's random table from a random offset of its own.
void AIStrategyManager::resetNewGame() {
    smashEvent = random.addEvent(std::rand() % 5);
    netHitEvent = random.addEvent(std::rand() % 16);
    missEvent = random.addEvent(std::rand() % 20);
    placeEvent = random.addEvent(std::rand() % 28);
}

int AIStrategyManager::getRandOfSmash() const { return random.getRandOfEvent(smashEvent, false); }
int AIStrategyManager::getRandOfNetHit() const { return random.getRandOfEvent(netHitEvent, false); }
int AIStrategyManager::getRandOfMiss() const { return random.getRandOfEvent(missEvent, false); }

float AIStrategyManager::getRandOfPlace() const { return random.getRandO_1(placeEvent); }

void AIStrategyManager::setControl(AIControl* newControl) { control = newControl; }

std::unique_ptr<AIStrategy> AIStrategyManager::createStrategy(AIControl& computer) {
    // Comes before the lookup, so a newcomer's match ignores the name in the data.
    if (computer.getMatch().settings.isForNewcomer()) return makeStyle<AIStrategyFirstGame>(computer);
    const auto style = std::ranges::find(styles, computer.record->strategy.strategyName, &Style::name);
    return style == std::end(styles) ? makeStyle<AIStrategyNormal>(computer) : style->make(computer);
}

void AIStrategyManager::setRetryAIStrategy() {
    // The pointer is weak and is null as long as no computer has registered itself.
    if (!control) return;
    const std::string& name = control->record->strategy.strategyName;
    // The name in the data decides, not the style in use. The old strategy is destroyed here, so
    // no call into it may be running.
    if (name != "gradeOne" && name != "firstGame") control->setStrategy(makeStyle<AIStrategyEasy>(*control));
}
