"""Computer opponents: their skill and style, and their names in a tournament."""

from leagues import OPPONENTS_PER_RANK, RANKS
from formats import table

STYLES = table("""
from_rank 0         1         2         3         4         5         6
1         firstGame easy      gradeOne  normal    easy      gradeOne  normal
2         easy      gradeOne  normal    easy      gradeOne  normal    easy
3         easy      normal    gradeOne  shortLong endurance normal    smash
5         easy      normal    original  shortLong endurance normal    smash
7         normal    original  shortLong endurance smash     original  hard
""")


def strategy(rank, id):
    """The row of one opponent. The attributes stay in the range that a player's equipment can reach."""
    style = [row for row in STYLES if row["from_rank"] <= rank][-1][str(id)]
    # An opponent who returns everything has to be slow.
    patient = style == "endurance"
    speed = 10 + 4 * (rank - 1) + id
    return {
        "rank": rank,
        "id": id,
        "endurance": 12 + 4 * (rank - 1) + id,
        "precision": 8 + 4 * (rank - 1) + id,
        "moveSpeed": max(8, speed // 3) if patient else speed,
        "minJumpSmashCnt": (rank - 1) // 3,
        "maxJumpSmashCnt": min(10, rank + 1),
        "minDriveHitCnt": 0,  # unused, like the other zeros
        "maxDriveHitCnt": 0,
        # After more strokes than this in a rally, the opponent misses this many of 30 shuttles on purpose.
        "minSuccessHitCnt": rank // 2,
        "missHitRate": max(1, 13 - rank),
        "highLineRate": 0,
        "getSmashMissRate": 0,
        "reactFrame": max(5, 30 - 2 * (rank - 1) - id) + (10 if patient else 0),
        "strategyName": style,
    }


MOODS = "快乐 勇敢 机灵 飞奔 淡定 闪亮 贪吃 倔强 神秘 无敌 温柔 调皮".split()
ANIMALS = "小熊 飞燕 狐狸 老虎 海豚 松鼠 企鹅".split()
NAMES = [mood + animal for mood in MOODS for animal in ANIMALS]

DATABASE = {
    "AIStrategy": [strategy(row["rank"], id) for row in RANKS for id in range(OPPONENTS_PER_RANK)],
    "AIDress": [{"ID": id, "nickNameCn": name} for id, name in enumerate(NAMES, 1)],
}
