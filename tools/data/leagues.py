"""The ladder: leagues, what "by rank" pays in each, and the ranks of computer opponents."""

from formats import table, without

LEAGUES = table("""
league title enterCoin trophyWin trophyLose endTrophyCnt unLockTrophyCnt starWin starLose baseChest randChest
0      1101         50        20          0          150               0       3        1         1 2x70_3x30
1      1102        100        20        -10          200             100       3        1         1 2x70_3x30
2      1103        250        25        -12          250             250       4        1         1 2x70_3x30
3      1104        500        25        -12          300             450       4        1         2 3x70_4x30
4      1105       1000        30        -15          350             700       5        1         2 3x70_4x30
5      1106       2500        30        -15          450            1000       5        1         2 3x70_4x30
6      1107       5000        35        -18          550            1400       6        1         3 4x70_5x30
7      1108      10000        35        -18          650            1900       6        1         3 4x70_5x30
8      1109      50000        40        -20          750            2500       7        1         3 4x70_5x30
9      1110     100000        40        -20          900            3200       8        1         3 4x70_5x30
""")

# Free coins, offline rewards, chests and the gold pig all grow with these.
BY_RANK = table("""
rankLvl  coin diamond
0         100       5
1         200       6
2         300       7
3         500       8
4         800      10
5        1200      12
6        2000      14
7        3500      16
8        6000      18
9       10000      20
""")

# From how many trophies a computer opponent of this rank comes, and what trophies are divided by to find it.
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
    """With the ids of the opponents who play at each rank; the upper end is no longer one of them."""
    for row in RANKS:
        first = row["rank"] * OPPONENTS_PER_RANK + 1
        yield {"AIRangeMin": first, "AIRangeMax": first + OPPONENTS_PER_RANK, "cupNum": row["cupNum"],
               "winRank": row["winRank"]}


DATABASE = {"RandCoinDiamond": BY_RANK}
JSON = {"Riruvudur/league2021.json": {"list": without("league", LEAGUES)}}
