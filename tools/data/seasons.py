"""Seasonal content: the monthly pass, the cup with its skills, and the skin event."""

from equipment import FIRST_RESOURCE, SUIT
from formats import table
from leagues import LEAGUES, OPPONENTS_PER_RANK

COINS, DIAMONDS, SKILL_POINTS = 1, 2, 5  # kinds of rewards along a path of the cup
COIN, DIAMOND, DRINK = 101, 102, 103  # resource ids

# ---- levels pass

RACKETS_OF_THE_PASS = {11: 380, 22: 382, 33: 383}


def pass_rewards(level):
    """(resource, amount) for everybody, and for owners of the pass. The rarest reward that fits the level is chosen."""
    if level % 7 == 0:
        chest = 2 if level < 28 else 3
        return (chest, 1), (chest + 2, 1)
    if level % 5 == 0:
        return (DIAMOND, 5 + level // 5), (DIAMOND, 20 + level)
    free, higher = ((DRINK, 2), (DRINK, 5)) if level % 3 == 0 else ((COIN, 100 * level), (COIN, 300 * level))
    return free, (RACKETS_OF_THE_PASS[level], 5) if level in RACKETS_OF_THE_PASS else higher


def pass_levels():
    for level in range(1, 36):
        (fid, fcnt), (pid, pcnt) = pass_rewards(level)
        large = level % 7 == 0 or level in RACKETS_OF_THE_PASS
        yield {"iID": level, "exp": 7 + 3 * level // 5, "fid": fid, "fCnt": fcnt, "pid": pid, "pCnt": pcnt, "gems": 30,
               "st": int(large)}


def pass_preview():
    """The preview beside the track, for each range of scroll positions in percent: the next chest, and for owners of
    the pass the next chest or racket. It stays until half of that level is in view, beside four others."""
    chests = list(range(7, 36, 7))
    treasures = sorted({*chests, *RACKETS_OF_THE_PASS})
    seen = [(level - 5.5) * 100 / 31 for level in treasures[:-1]]
    for row, (treasure, start, end) in enumerate(zip(treasures, [0.0] + seen, seen + [100.0])):
        yield row, start, end, min(level for level in chests if level >= treasure), treasure


# ---- cup

CUP_CONFIG = table("""
id value meaning
0      5 most_free_tickets
1     30 minutes_for_a_free_ticket
2      1 tickets_for_a_match
3      5 tickets_in_a_purchase
4     50 diamonds_for_a_purchase
5      0 unused
6      1 tickets_for_a_video
7    600 seconds_between_videos
""")

# Chapters that are still closed have a court and a map, because the skin event uses them.
CHAPTERS = table("""
id city    skillId open
0  Beijing 1001    1
1  Paris   1002    1
2  Cairo   1003    1
3  Rio     1004    1
4  Tokyo   1001    0
5  London  1002    0
6  Delhi   1003    0
7  Sydney  1004    0
8  Rome    1001    0
""")

SKILLS = table("""
id   picture     needPoints
1000 Agility              0
1001 StrongSmash        100
1002 Endurance          100
1003 Multi              100
1004 Technic            100
""")

PATH_LENGTH = 10  # nine opponents and the goal
GOAL, ELITES, BOSS = 9, (2, 5), 8


def chapter_row(row):
    """A chapter. It opens at the same number of trophies as the league after it."""
    id, city = row["id"], row["city"]
    cards = "Riruvudur/2022Cup/res1"
    trophies = LEAGUES[id + 1]["unLockTrophyCnt"]
    open_card = f"{cards}/unlock-{city}.png" if row["open"] else ""
    return (id, 1111 + id, row["skillId"], trophies, f"{cards}/flag-{city}.png", open_card, f"{cards}/lock-{city}.png",
            f"2022Cup/map/Route-{city}.png", f"2022Cup/map/Map-{city}.png", f"2022Cup/bgInMatch/Bg-{city}.png")


def path(chapter):
    return [100 * (chapter + 1) + place for place in range(PATH_LENGTH)]


def opponent_row(chapter, place):
    """An opponent on the path, which zigzags over the route picture. The strongest ones are near its end."""
    x, y = 60.0 + 95 * place, 110.0 if place % 2 == 0 else 200.0
    kind = 3 if place == BOSS else 2 if place in ELITES else 1
    suit = FIRST_RESOURCE[SUIT] + 3 + (PATH_LENGTH * chapter + place) % 14
    wins, losses = [], []
    if place != GOAL:
        wins = [(COINS, 0, 50 * (chapter + 1)), (SKILL_POINTS, 0, 20 if place == BOSS else 10)]
        losses = [(COINS, 0, 10 * (chapter + 1))]
    if place in ELITES or place == BOSS:
        wins.append((DIAMONDS, 0, 10 if place == BOSS else 2))
    rank, index = 2 + 2 * chapter + place // 5, place % OPPONENTS_PER_RANK
    head = place
    return (path(chapter)[place], kind, "", x, y, rank, index, suit, head, 0, 0, wins, losses)


def skill_row(slot, row):
    picture = f"Riruvudur/2022Skill/Skill-{row['picture']}"
    opponents = path(slot - 1) if slot else []
    return (row["id"], 1121 + slot, 1131 + slot, row["needPoints"], f"{picture}.png", f"{picture}-gray.png", opponents)


# ---- skin event

# A suit and a racket to try; rewards of the three levels; rank, place in the rank and suit of the three opponents.
SKIN_EVENT = [
    (0, 1141, 0, 417, 386, [(COIN, 1000), (DIAMOND, 50), (4, 1)], [(2, 0, 422), (4, 2, 423), (6, 4, 424)], "", ""),
    (1, 1142, 0, 418, 387, [(COIN, 2000), (DIAMOND, 80), (4, 1)], [(3, 1, 425), (5, 3, 426), (7, 5, 419)], "", ""),
    (2, 1143, 0, 0, 385, [(COIN, 1000), (DIAMOND, 50), (4, 1)], [(2, 0, 422), (4, 2, 423), (6, 4, 424)], "", ""),
]

DATABASE = {"LevelPass": list(pass_levels())}
BINARY = {
    "tblevelpass2022config": list(pass_preview()),
    "tbcup2022config": [(row["id"], row["value"]) for row in CUP_CONFIG],
    "tbcup2022item": [chapter_row(row) for row in CHAPTERS],
    "tbcup2022oppo": [opponent_row(r["id"], place) for r in CHAPTERS if r["open"] for place in range(PATH_LENGTH)],
    "tbskill2022item": [skill_row(slot, row) for slot, row in enumerate(SKILLS)],
    "tbmaxgift2023config": SKIN_EVENT,
}
