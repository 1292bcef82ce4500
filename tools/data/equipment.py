"""Clothes and rackets: their names, their strength, and the costs of upgrades.

A row's name is also the name of its pictures, and of its text in assets/texts/names.tsv: a new row needs both.
Accounts store its index in the list: add rows at the end.
"""

from formats import table

HEAD, BODY, FOOT, RACKET, SUIT = range(5)

WARDROBE = {
    HEAD: table("""
name      quality
Basic     0
Cap       1
Band      1
Visor     2
Beanie    2
Glasses   3
Crown     3
Snowman   4
Halloween 4
Flower    2
"""),
    BODY: table("""
name      quality
Basic     0
Sport     1
Stripe    1
Wave      2
Leaf      2
Bolt      3
Night     3
Flame     4
Star      4
Champion  4
"""),
    RACKET: table("""
name       quality
Basic      0
Bamboo     1
Maple      1
Steel      2
Carbon     2
Storm      3
Falcon     3
Flame      4
Thunder    4
Champion   4
Star       4
Shark      4
Pan        4
9900       4
Lightsaber 4
Violin     4
Unicorn    4
"""),
}
WARDROBE[FOOT] = WARDROBE[BODY]
COSTUMES = """Samurai Dragon England France Denmark Swiss India China Hong-Kong Thailand Malaysia Singapore Australia
    Indonesia Japan Korea Knight Musician Panda Pirate Ninja Student Chef Farmer Pilot Doctor""".split()
WARDROBE[SUIT] = [{"name": "NONE", "quality": 0}] + [{"name": name, "quality": 4} for name in COSTUMES]

FIRST_RESOURCE = {HEAD: 300, BODY: 320, FOOT: 340, RACKET: 372, SUIT: 400}
ALL_PROPERTIES = 4
PROPERTY = {HEAD: ALL_PROPERTIES, BODY: 2, FOOT: 3, RACKET: 1, SUIT: ALL_PROPERTIES}
TYPE_WORD = {HEAD: "Body", BODY: "Shirt", FOOT: "Shoes", RACKET: "Racket", SUIT: "Body"}

# Points that equipment adds to its property, by quality. Heads and suits have no levels.
BONUS = {HEAD: [0, 1, 2, 3, 5], SUIT: [0, 0, 0, 0, 8]}
BONUS_OF_LEVELLED = [0, 2, 6, 10, 15]
BONUS_PER_LEVEL = [0, 1, 2, 3, 4]

# Coins and pieces for the upgrade from this level, by quality.
UPGRADE_COSTS = table("""
iLevel iCoin1 iPiece1 iCoin2 iPiece2 iCoin3 iPiece3 iCoin4 iPiece4
0         100       2    200       2    400       1    500       1
1         200       4    400       4    700       2    900       1
2         400       6    800       6   1000       3   1300       3
3         800      10   1200       8   1400       5   2200       4
4        1200      15   2000      12   2000       6   3000       4
5        2000      20   3500      16   3000       8   4500       4
6        3500      30   6000      20   5000      11   7000       4
7        6000      40  10000      30   9000      15  10000       4
8        9000      50  15000      40  16000      22  14000       4
""")


def model_name(type, name):
    """The names of its pictures. Body and foot rows have two; after a "|" follows the skirt that women wear instead."""
    if type == BODY and name != "Basic":
        return f"{name}_{name}|{name}"
    return f"{name}_{name}" if type in (BODY, FOOT) else str(name)


def equipment():
    for type in range(5):
        for index, row in enumerate(WARDROBE[type]):
            quality = row["quality"]
            yield {
                "EquipType": type,
                "iID": index,
                "sName": model_name(type, row["name"]),
                "iQuality": quality,
                "PropertyType": PROPERTY[type],
                "PropertyValue": BONUS.get(type, BONUS_OF_LEVELLED)[quality],
                "PropertyDelta": 0 if type in BONUS else BONUS_PER_LEVEL[quality],
                "RID": FIRST_RESOURCE[type] + index,
            }


EQUIPMENT = list(equipment())

DATABASE = {
    "EquipInfo": EQUIPMENT,
    "EquipUpgrade": UPGRADE_COSTS,
    "equip": [{"type": TYPE_WORD[type], "name": str(row["name"])} for type in range(5) for row in WARDROBE[type]],
}
# Compensation for the equipment of older versions. No account has any, so the tables are empty.
for name in ("RacketInfo", "HeadInfo", "ShirtInfo", "PantsInfo", "ShoesInfo", "SocksInfo", "SkinInfo", "SkillInfo"):
    DATABASE[name] = {"ID": 0, "CompensateType": "", "CompensateInfo": ""}
