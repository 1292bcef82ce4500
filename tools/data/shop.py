"""The goods of the shop, the packs, the daily gifts and the lucky wheels."""

from equipment import BODY, FIRST_RESOURCE, FOOT, RACKET, WARDROBE
from formats import table
from rewards import RESOURCE_TYPE

# buytype: coins (0), diamonds (1), a video (3) or free (4). The price rises by priceDelta with each purchase.
# A daily piece of the champions' shirt (329), shoes (349) and racket (381) guarantees progress without luck. The
# expensive piece of random orange equipment (111) gives strong players something to spend their coins on.
OFFERS_OF_THE_DAY = table("""
rid buytype buyTimes amount price priceDelta
106       4        1      1     0          0
107       3        2      1     0          0
329       0        1      1   700          0
103       0        2      5   100        100
349       0        1      1   700          0
111       0        2      1 40000      40000
381       0        1      1   700          0
3         1        2      1    50         25
""")
assert len(OFFERS_OF_THE_DAY) <= 8, "accounts store only eight offers of the day"

DAILY_GIFTS = table("""
RID Amount
101    200
102     10
322      5
101    500
102     20
2        1
377      4
""")

LOTTERY = table("""
RID count rate
101   100   40
101   300   25
102     5   20
102    10   10
3       1    5
""")

RANK_PACKS = table("""
packName  packCompare items                           extraRate limitTime
rankPack1 ""          101x2000_102x50_103x10                100        48
rankPack2 ""          101x5000_102x80_2x1_103x15            100        48
rankPack3 ""          101x10000_102x120_3x1_103x20          100        48
rankPack4 ""          101x20000_102x200_4x1_103x30_104x5    100        48
""")

# Offered after a lost league match.
COIN_PACKS = table("""
rankID diamondPrice item
1                30 101x4000
2                50 101x8000
3                80 101x15000
4               100 101x20000
5               150 101x35000
6               200 101x50000
7               300 101x90000
8               500 101x200000
9               800 101x400000
""")

FRIENDS_SHOP = table("""
id dailyLimit price rid count
1           5    10 101   500
2           1    30 102    10
3           5    10 103     3
4           2    40   3     1
5           1    60 381     2
6           1   100 388     2
""")

# Slots 3 to 5 may show any orange racket that the player owns instead, with the same count.
RACKET_WHEEL = table("""
id rid count
0  379     2
1  380     2
2  381     2
3  382     2
4  377     2
5  378     2
6  375     4
7  376     4
8  373     6
9  374     6
""")

# The main prize of each pool of the other wheel: a racket, clothes or shoes for everybody, and each of the best rackets
# for players who own it.
MAIN_PRIZES = [(RACKET, 6, 3, 0), (BODY, 6, 3, 0), (FOOT, 6, 3, 0)] + [
    (RACKET, index, 1, 1) for index, row in enumerate(WARDROBE[RACKET]) if row["quality"] == 4
]


def prize_wheel():
    for pool, (type, index, count, owner_only) in enumerate(MAIN_PRIZES, 1):
        piece = FIRST_RESOURCE[type]
        green, blue, purple = (piece + 1, 4), (piece + 3, 2), (piece + 5, 1)
        others = [(101, 300), (102, 5), blue, (103, 2), (106, 1), purple, (102, 10), green, (101, 600)]
        for place, (rid, count) in enumerate([(piece + index, count)] + others):
            yield {
                "id": 10 * (pool - 1) + place + 1,
                "pool": pool,
                "prizeType": 0 if place else 2,
                "ownerOnly": owner_only,
                "rid": rid,
                "count": count,
            }


def slot_of_pool(row):
    return (row["id"], row["pool"], 0, row["prizeType"], row["ownerOnly"], 0, [goods(row)])


def goods(row, icon_scale=1.0):
    return (RESOURCE_TYPE[row["rid"]], 0, row["rid"], row["count"], icon_scale)


DATABASE = {"SignIn": DAILY_GIFTS, "LotterySys": LOTTERY, "IAPPackInfo": RANK_PACKS, "GoldPackInfo": COIN_PACKS}
BINARY = {
    "tbshoppkscore2023": [(r["id"], 0, r["dailyLimit"], r["price"], goods(r, 0.7)) for r in FRIENDS_SHOP],
    "tbracketturntable2023": [(r["id"], 0, goods(r)) for r in RACKET_WHEEL],
    "tbluckturntable2023": [slot_of_pool(r) for r in prize_wheel()],
}
JSON = {"Riruvudur/shopday.json": {"list": OFFERS_OF_THE_DAY}}
