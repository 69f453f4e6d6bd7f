#pragma once

/// The pets, by their ids.
enum class PetType : int { DuYuKan = 0, RuiNuoSa = 1, KuituEn = 2, DuoQiangYan = 3, FeiManZhuo = 4, GangTieWuShi = 5 };

/// How a pet stands that comes in for a skill.
enum class PetDir : int { FaceToPlayer = 0, SameDirWithPlayer = 1, FaceToScreen = 2 };
