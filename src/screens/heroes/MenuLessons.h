#pragma once
#include "stage/TeachStep.h"

class Component;

/// When the menus teach something. Each lesson belongs to the stage that was passed last; it is due until the first
/// hero has done it, and only while he can: one that the player can't follow would hold him for ever.
class MenuLessons {
public:
    static bool IsLevelDue();
    static bool IsStarDue();
    static bool IsSkillDue();
    static bool IsStoneDue();
    static bool IsWeaponStarDue();
    /// Early on the lessons ask for the first hero.
    static bool IsTimeOfFirstHero();
    /// The way into the fight is shown until he has learned to grow.
    static bool IsStartDue();

    /// Ends the lesson that is shown; this one follows if its page is still there then.
    static void GoOn(Component& page, const TeachStep& next);
};
