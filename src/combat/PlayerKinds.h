#pragma once

/// The heroes, by their place in the progress record.
enum class RolesId : int { SuoWei = 0, KeLing = 1, X = 2, AnYingX = 3, GoldSuoWei = 4, BaoYan = 5 };

enum class MoveState : int { Walk = 0, Idle = 1, Run = 2 };

enum class PlayerMoveMode : int { RunMode = 0, WalkMode = 1 };

/// How the story moves him.
enum class PlotMoveType : int { PlotRun = 0, PlotWalk = 1, PlotRollLoop = 2, PlotClimbH = 3, PlotClimbL = 4 };

/// The stages of a quick-time event.
enum class QTEStateType : int { NONE = 0, QTEStart = 1, QTERun = 2, QTEEnd = 3 };
