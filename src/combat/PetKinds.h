#pragma once

/// The pets, by their ids.
enum class PetType : int { DuYuKan = 0, RuiNuoSa = 1, KuituEn = 2, DuoQiangYan = 3, FeiManZhuo = 4, GangTieWuShi = 5 };

/// How a pet stands that comes in for a skill.
enum class PetDir : int { FaceToPlayer = 0, SameDirWithPlayer = 1, FaceToScreen = 2 };

/// What the pet at the hero's side is doing.
enum class PetStateType : int {
    ComeIn = 0,
    Idle = 1,
    Run = 2, ///< follows
    Jump = 3,
    Down = 4,
    Attack = 5,
    Escape = 6,
    Show = 7,
    Poss = 8, ///< strikes a pose
    Skill = 9,
};

/// What a pet does that has come in for a skill.
enum class PetSkillType : int { Idle = 0, Skill = 1, SpecialSkill = 2, BackFly = 3, Come = 4 };
