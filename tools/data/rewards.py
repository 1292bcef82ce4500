"""Every reward that a player can get has a resource id. A chest contains several of them.

A list of rewards is written 108x4_109x2: four of resource 108 and two of resource 109.
"""

from equipment import EQUIPMENT, SUIT
from formats import table, without
from leagues import BY_RANK

COINS, EQUIPMENT_PIECE, CHEST = 101, 3, 4

RESOURCES = table("""
RID ResType meaning
101       1 coins
102       2 diamonds
103       7 drinks
104      17 tickets_of_the_cup
105      19 points_of_friends
106      12 coins_by_rank
107      13 diamonds_by_rank
108       8 green_pieces
109       9 blue_pieces
110      10 purple_pieces
111      11 orange_pieces
112       5 trophies
113       6 stars_of_the_pass
114      14 pass
115      15 pass
116      16 pass
""")

# unlockTime is in minutes, gem the price in diamonds to open it at once; coins is a multiple of those by rank.
CHESTS = table("""
RID chestLevel unlockTime gem coins pieces
1            0         10   4     1 108x4
2            1        120  24   1.5 108x6_109x4_110x1
3            2        240  48   2.5 109x6_110x4
4            3        480  96     4 109x8_110x6_111x3
5            4        720 144     6 109x10_110x6_111x6
12           1          0   0     2 108x8_109x4
13           2          0   0     4 108x10_109x6_110x2
14           3          0   0     6 109x12_110x4_111x1
15           4          0   0    10 109x20_110x8_111x3
201          0          5   1     2 108x6
202          0          0   0     2 108x10
203          1          0   0     3 108x10_109x5
204          2          0   0     5 109x10_110x3
205          3          0   0     8 109x15_110x6_111x1
206          5          0   0     2 108x20_109x10
207          6          0   0     4 109x20_110x8
208          7          0   0     6 110x12_111x4
""")


def resources():
    for row in without("meaning", RESOURCES):
        yield {**row, "EquipType": -1, "EquipId": -1}
    for chest in CHESTS:
        yield {"RID": chest["RID"], "ResType": CHEST, "EquipType": -1, "EquipId": -1}
    # The developers' panel grants the student's costume by this id.
    yield {"RID": 22, "ResType": EQUIPMENT_PIECE, "EquipType": SUIT, "EquipId": 22}
    for row in EQUIPMENT:
        yield {"RID": row["RID"], "ResType": EQUIPMENT_PIECE, "EquipType": row["EquipType"], "EquipId": row["iID"]}


def chests():
    for chest in CHESTS:
        for rank in BY_RANK:
            yield {
                "RID": chest["RID"],
                "rankLevel": rank["rankLvl"],
                "chestLevel": chest["chestLevel"],
                "rewards": f"{COINS}x{int(chest['coins'] * rank['coin'])}_{chest['pieces']}",
                "unlockTime": chest["unlockTime"],
                "gem": chest["gem"],
            }


DATABASE = {"ResourceInfo": list(resources()), "ChestInfo": list(chests())}
RESOURCE_TYPE = {row["RID"]: row["ResType"] for row in DATABASE["ResourceInfo"]}
assert len(RESOURCE_TYPE) == len(DATABASE["ResourceInfo"]), "two resources have the same id"
