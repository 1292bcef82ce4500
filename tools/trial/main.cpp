// trial [RALLIES] [RANK...]: lets a scripted player play rallies against the computer opponents, and prints statistics.

#include <cstdio>
#include <cstdlib>

#include "core/JsonConfig.h"
#include "economy/GameDataBaseManager.h"
#include "kit/Files.h"
#include "tests/game/Trial.h"

// The package root and the search paths are set before the database is looked up by its short
// name.
int main(int count, char** arguments) {
    Files::setPackageRoot(PACKAGE_DIR);
    Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
    GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
    JsonConfig::initParams();

    // Without arguments, this plays 1000 rallies against each of the ranks 1, 6 and 11. Arguments
    // 200 4 play 200 against rank 4 only.
    const int rallies = count > 1 ? std::atoi(arguments[1]) : 1000;
    std::vector<int> ranks;
    for (int i = 2; i < count; ++i) ranks.push_back(std::atoi(arguments[i]));
    if (ranks.empty()) ranks = {1, 6, 11};

    std::vector<TrialResult> results;
    for (const int rank : ranks) results.push_back(playTrial(rank, rallies));
    std::fputs(describe(results).c_str(), stdout);
    // The statistics of all ranks are out by now. The first unsound result is explained and makes
    // the exit code 1; later ones aren't listed.
    for (const TrialResult& result : results) {
        if (result.isSound()) continue;
        std::printf("rank %d: %d endless rallies, %d endless flights, %d steps off the court\n", result.rank,
                    result.endlessRallies, result.endlessFlights, result.offCourt);
        return 1;
    }
    return 0;
}
