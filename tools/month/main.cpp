// month [MATCHES [SEED]]: simulates thirty days of a weak, an average and a strong player, each with this many matches
// a day (by default with 5, with 10 and with 25), and prints their progress for each day.

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include "kit/Log.h"
#include "tools/month/Career.h"

namespace {

constexpr int days = 30;
constexpr int maxWait = 4;  // days without an upgrade or a new league

struct Strength {
    const char* name;
    ScriptedPlayer::Odds odds;
};
constexpr Strength strengths[] = {{"weak", {0.8f, 0.1f}}, {"average", {0.9f, 0.3f}}, {"strong", {0.98f, 0.6f}}};

// False if the player had to wait too long for an upgrade, couldn't pay a match, or owns everything in the end.
bool simulate(const Strength& strength, int matches, int seed) {
    Career career(strength.odds);
    std::srand(unsigned(seed));
    std::printf("\n%s, %d matches a day\nday  won  league     coins  diamonds  chests  improved  levels  strength\n",
                strength.name, matches);
    int waited = 0, longest = 0, league = 0, skipped = 0;
    for (int day = 1; day <= days; ++day) {
        career.playDay(matches);
        const Career::Summary& today = career.today;
        std::printf("%3d  %3d  %6d  %8d  %8d  %6d  %8d  %6d  %8d\n", day, today.won, today.league, today.coins,
                    today.diamonds, today.chests, today.improvements, today.levels, today.strength);
        const bool isBetter = today.improvements > 0 || today.league > league;
        league = today.league;
        waited = isBetter ? 0 : waited + 1;
        longest = std::max(longest, waited);
        skipped += today.skipped;
    }
    std::printf("longest time without an upgrade or a new league: %d days; matches without coins for the fee: %d%s\n",
                longest, skipped, career.ownsEverything() ? "; owns everything" : "");
    return longest <= maxWait && skipped == 0 && !career.ownsEverything();
}

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    Log::setSink([](Log::Level level, std::string_view text) {
        if (level == Log::Level::Error) std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
    });
    const std::vector<int> matches = count > 1 ? std::vector{std::atoi(arguments[1])} : std::vector{5, 10, 25};
    const int seed = count > 2 ? std::atoi(arguments[2]) : 1;
    int failures = 0;
    for (const int perDay : matches) {
        for (const Strength& strength : strengths) failures += !simulate(strength, perDay, seed);
    }
    return failures;
}
