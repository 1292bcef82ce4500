"""Matches: hit areas, the tutorial, the daily modes and their rewards; and offline rewards."""

from formats import table
from leagues import rank_rows

# Relative to the feet of a player who faces right; y 0 is the floor.
HIT_AREAS = table("""
use                      x   y   w   h
ordinary              -105  25 230 100
ordinary_high         -105 125 230 125
drive                 -135  25 290 225
low_smash              -30 210  70  30
jump_smash            -120 250 220 125
perfect                -15  25  35 225
""")
WIDER_FOR_NEWCOMERS = 15  # on each side, in the first two leagues


def hit_rects(wider=0):
    return [{"x": r["x"] - wider, "y": r["y"], "w": r["w"] + 2 * wider, "h": r["h"]} for r in HIT_AREAS]


EASY_CONFIG = {
    "rankData": list(rank_rows()),
    "shortHitDistance": [50, 180],
    "longHitDistance": [200, 450],
    # Distances from the net: the marks of the tutorial, and where its shots land.
    "moveTutorialRight": 100,
    "moveTutorialLeft": 400,
    "hitTutorialShort": 400,
    "hitTutorialLong": 100,
    # Ranks of the opponents in a tournament, by difficulty.
    "tmAIRankOtherGroup": [[1, 2, 2, 3], [2, 3, 3, 4], [3, 4, 5, 6], [4, 5, 6, 7], [5, 6, 8, 9], [7, 8, 9, 10]],
    "tmAIRankselfGroup": [[1, 1, 2], [2, 2, 3], [3, 4, 5], [4, 5, 6], [6, 7, 8], [8, 9, 10]],
    "reward": [{"rankMax": 10000, "mainCard": {"quality": 1, "amount": 1}, "extraCard": {"quality": 1, "amount": 1},
                "normalCard": {"quality": 1, "amount": 1}, "skillCard": {"typeCnt": 1, "amount": 1}}],
    "hitRects": hit_rects(),
    "hitRectsNewPlayer": hit_rects(WIDER_FOR_NEWCOMERS),
    "hitRectsAI": hit_rects(),
}

# Offline rewards. Groups take turns; within a group, a random number below 100 selects the item with the nearest rate.
# The first row is the income: a twentieth of the coins by rank every ten minutes.
OFFLINE_ITEMS = table("""
itemType quality rate min max costSeconds group
12             0   50   1  20         590     0
3              2    0   1   1          10     1
3              1    6   1   2          10     1
2              0   12   1   1          10     1
1              0   16   1   1          10     1
""")


def offline_item(row):
    return (row["itemType"], row["quality"], row["rate"], (row["min"], row["max"]), row["costSeconds"], row["group"])


COMMON = {
    "bombDailyCount": 3,
    "bombPointsPerSet": 5,
    "bombEnduranceFactor": 0.1,
    "bombPkScoreWon": 5,
    "bombPkScoreLost": 1,
    "pkScoreOneGame": 5,
    "pkScoreThreeGames": 10,
    "pkDailyMax": 5,
    "offlineMaxSeconds": 12 * 3600,
    "offlineMaxKinds": 15,
    "offlineQuickDailyMax": 3,
    "offlineQuickSeconds": 2 * 3600,
    "offlineItems": [offline_item(row) for row in OFFLINE_ITEMS],
    "turntableFreeDailyMax": 1,
    "turntableAdDailyMax": 5,
    "turntableWaitSeconds": 600,
    "turntableOneSpinGems": 30,
    "turntableFiveSpinGems": 120,
    "worldCupPkScoreWon": 5,
    "worldCupPkScoreLost": 1,
}

BINARY = {"tbcommconfig": [tuple(COMMON.values())]}
JSON = {"ResourcesV300/easyConfigData.json": EASY_CONFIG}
