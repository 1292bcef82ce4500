"""The ladder: leagues, the rewards that grow with them, and the ranks of computer opponents."""

from formats import table, without

LEAGUES = table("""
league title enterCoin trophyWin trophyLose endTrophyCnt unLockTrophyCnt starWin starLose baseChest randChest
0      1101         50        20          0          200               0       3        1         1 2x70_3x30
1      1102        100        20         -5          300             100       3        1         1 2x70_3x30
2      1103        200        20         -5          400             250       3        1         1 2x70_3x30
3      1104        400        20         -5          450             450       3        1         2 3x70_4x30
4      1105        700        20         -8          500             700       4        1         2 3x70_4x30
5      1106       1200        20         -8          550            1000       4        1         2 3x70_4x30
6      1107       2000        20         -8          650            1400       4        1         3 4x70_5x30
7      1108       3500        20        -10          750            1900       5        1         3 4x70_5x30
8      1109       6000        20        -10          900            2500       5        1         3 4x70_5x30
9      1110      10000        20        -10         1000            3200       5        1         3 4x70_5x30
""")

# The rewards "by rank": free coins, offline rewards, chests and the gold pig are based on them.
BY_RANK = table("""
rankLvl  coin diamond
0         100       5
1         150       6
2         250       7
3         400       8
4         600      10
5         900      12
6        1300      14
7        1800      16
8        2500      18
9        3500      20
""")

# cupNum: trophies from which on opponents of this rank appear. winRank: trophies divided by this select the opponent.
RANKS = table("""
rank cupNum winRank
1         0      15
2       100      22
3       250      29
4       450      36
5       700      43
6      1000      58
7      1400      72
8      1900      86
9      2500     100
10     3200     115
11     4000     143
""")

OPPONENTS_PER_RANK = 7


def rank_rows():
    """Adds the ids of the opponents of each rank, from AIRangeMin to below AIRangeMax."""
    for row in RANKS:
        first = row["rank"] * OPPONENTS_PER_RANK + 1
        yield {"AIRangeMin": first, "AIRangeMax": first + OPPONENTS_PER_RANK, "cupNum": row["cupNum"],
               "winRank": row["winRank"]}


DATABASE = {"RandCoinDiamond": BY_RANK}
JSON = {"Riruvudur/league2021.json": {"list": without("league", LEAGUES)}}
