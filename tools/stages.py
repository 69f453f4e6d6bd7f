#!/usr/bin/env python3
"""Writes the tables of all stages, assets/Start/LevelManger.json, from the list below.

Change the list, run `python3 tools/stages.py` and commit the file with it.

A win goal is a letter with its number: W waves, K kills of a kind, C kills in all, B bosses,
G waves for which the ship must live, E the end of the road. Beside it, T holds the seconds
there are, H the least share of life in percent, and N forbids to die.
"""
import json
from pathlib import Path

from tables import expected_attack, expected_life

OUTPUT = Path(__file__).resolve().parent.parent / "assets/Start/LevelManger.json"

# scene and music, then win goals, first troop, waves and (R) pieces of a ride for each stage
PLANETS = [
    ("Grass", [("W5", "ChuShou", 5), ("B JiWoJiBoss", "ChuShou", 2), ("W4", "NuMing", 4),
               ("W5", "LandCloseEnemy", 5), ("B NuoKanWei", "SmallChuShou", 2)]),
    ("Lava", [("W5", "TifuLanKui", 5), ("W5 T180", "NuMing", 5), ("E", "HuoShanBird", "R4"),
              ("W6", "LandCloseEnemy", 6), ("B MoJiaEn", "TifuLanKui", 2)]),
    ("Mist", [("K Spider:8", "Spider", 6), ("W5", "Spider", 5), ("W5", "SaBoSaWoNi", 5),
              ("G5", "LandCloseEnemy", 5), ("B LandCloseEnemyBoss", "Spider", 2)]),
    ("Rust", [("W5", "PoWoQi", 5), ("E", "JiWoJi", 4), ("C24", "YangQ", 7),
              ("W6", "NuMing", 6), ("B PoWoQiBoss JiWoJiBoss", "PoWoQi", 2)]),
    ("Frost", [("W6", "HuoMiQinEn", 6), ("E", "HuoShanBird", "R5"), ("W6", "YangQ", 6),
               ("G6", "PoWoQi", 6), ("B IceDragon", "TifuLanKui", 3)]),
    ("Storm", [("W6", "FlyEnemy", 6), ("W6 H30", "FlyEnemy", 6), ("E", "JiWoJi", "R3"),
               ("W7", "FlyEnemy", 7), ("B SaKunLong", "FlyEnemy", 3)]),
    ("Shade", [("W7 N", "SaBoSaWoNi", 7), ("W7 T240", "YangQ", 7), ("C30", "PoWoQi", 8),
               ("G7", "FlyEnemy", 7), ("B WoFuKan", "YangQ", 3)]),
    ("Core", [("W8", "ChuShou", 8), ("E H40", "HuoShanBird", "R6"), ("W8", "HuoShanBird", 8),
              ("B LandCloseEnemyBoss SaKunLong", "SaKunLong", 0), ("B MoJiaEn SpeicalMoJiaEn_New", "PoWoQi", 2)]),
]
# The boss mode's, each a scene of its own.
BOSSES = ["NuoKanWei", "MoJiaEn", "LandCloseEnemyBoss", "PoWoQiBoss", "IceDragon", "SaKunLong", "WoFuKan", "JiWoJiBoss"]
GOLD_SECONDS = 60

HARD_LEVELS = 5  # that monsters have more in the hard mode
NEAR_VIEW = dict(distance=7, height=2, width=0, speed=4, timeScale=0.35, waitTm=0.7)  # of every win


def power(level):
    """What a hero should have who meets monsters of this level."""
    return round(4.5 * expected_attack(level) + 0.6 * expected_life(level))


def monsters(planet, waves):
    """Waves grow from two monsters to six."""
    return sum(min(6, 2 + wave + planet // 3) for wave in range(waves))


def quotas(*kinds):
    return [{"enmeyType": kind, "enemyMount": mount} for kind, mount in kinds]


def goal(kind, **fields):
    return {"chapterGoalType": kind, **fields}


def win_goal(letter, number, names):
    if letter == "B":
        return goal("BossMutiple", enemyGoal=quotas(*((name, 1) for name in names)))
    if letter == "K":
        name, mount = names[0].split(":")
        return goal("EnemyMutiple", enemyGoal=quotas((name, int(mount))))
    kind, field = {"W": ("EnemyWaveMutiple", "waveMutiple"), "G": ("Guard", "waveMutiple"),
                   "C": ("EnemyKillCnt", "enemyKillCnt"), "T": ("TimeLimit", "limitTm"),
                   "E": ("Rechive", None), "N": ("NoDead", None), "H": ("HpHave", "hpSurplus")}[letter]
    if not field:
        return goal(kind)
    return goal(kind, **{field: number / 100 if letter == "H" else number})


def win_goals(text):
    letter, *names = text.split()
    if letter in "BK":
        return [win_goal(letter, 0, names)]
    return [win_goal(one[0], int(one[1:] or 0), []) for one in text.split()]


def star_goals(planet, place, wins, troop, waves):
    bosses = [one for one in wins if one["chapterGoalType"] == "BossMutiple"]
    ride = int(waves[1:]) if isinstance(waves, str) else 0
    fights = 0 if ride else waves

    seconds = 30 + 15 * fights + 60 * sum(len(one["enemyGoal"]) for one in bosses) + 25 * ride
    second = goal("TimeLimit", limitTm=seconds) if place % 2 == 0 else goal("HpHave", hpSurplus=round(0.4 + 0.05 * planet, 2))

    if any(one["chapterGoalType"] == "Rechive" for one in wins):
        third = goal("Rechive")
    elif place == 4 or not fights:
        third = bosses[0]
    elif place == 1:
        third = goal("EnemyKillCnt", enemyKillCnt=max(3, monsters(planet, fights) - 3))
    elif place == 3:
        third = goal("EnemyMutiple", enemyGoal=quotas((troop, 6)))
    else:
        third = goal("Combo", comboCount=15 + 5 * planet)
    return [goal("NoDead"), second, third]


def stage(index, scene, goals, waves=0, hard=True):
    level, bosses = index + 1, any(one["chapterGoalType"] == "BossMutiple" for one in goals)
    made = {"chapterName": scene, "chapterType": "BossChapter" if bosses else "NormalChapter", "levelGoals": goals,
            "ChapterLevel": level, "enemyLevel": level, "buffLevel": index // 5 + 1, "RecommendPower": power(level)}
    if hard:
        made |= {"enemyHardLevel": level + HARD_LEVELS, "buffHardLevel": index // 5 + 2,
                 "RecommendHardPower": power(level + HARD_LEVELS)}
    if isinstance(waves, str):
        made["IsRacingMode"] = True
    if bosses:
        made["level_bgfightBoss"] = ["music_boss", "music_last"] if index == 39 else ["music_boss"]
    if not scene.startswith("Boss"):
        made["level_bgfight"] = "music_" + scene.lower()
    return made | {"isHaveCameraProperty": True, "cameraProperty": NEAR_VIEW}


def tables():
    stages, stars = [], []
    for planet, (scene, rows) in enumerate(PLANETS):
        for place, (text, troop, waves) in enumerate(rows):
            wins = win_goals(text)
            stages.append(stage(planet * 5 + place, scene, wins, waves))
            stars.append({"levelGoals": star_goals(planet, place, wins, troop, waves)})
    bosses = [stage(5 * i + 4, "Boss" + name, win_goals("B " + name), hard=False) for i, name in enumerate(BOSSES)]
    gold = [stage(7, "Gold", [goal("TimeLimit", limitTm=GOLD_SECONDS)])]
    return {"levelInfors": stages, "levelStarsInfors": stars, "levelBossInfors": bosses, "levelGoldInfors": gold}


if __name__ == "__main__":
    lines = ["{", "    // Written by tools/stages.py: change the list there.", '    "LevelManger": {']
    for name, rows in tables().items():
        rows = [" " * 12 + json.dumps(row, ensure_ascii=False) for row in rows]
        lines += [f'        "{name}": [', ",\n".join(rows), "        ],"]
    lines[-1] = "        ]"
    OUTPUT.write_text("\n".join([*lines, "    }", "}", ""]), encoding="utf-8")
