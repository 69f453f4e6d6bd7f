#pragma once
#include "progress/TeachStep.h"

#include <functional>

class Component;

/// When the menus teach something. Each lesson belongs to the stage that was passed last; it is due until the first
/// hero has done it, and only while he can: one that the player can't follow would hold him for ever.
class MenuLessons {
public:
    static bool IsLevelDue(); ///< after any of the first stages, as soon as he can pay for it
    static bool IsStarDue();
    static bool IsSkillDue();
    static bool IsStoneDue();
    static bool IsWeaponStarDue();
    /// Early on the lessons ask for the first hero.
    static bool IsTimeOfFirstHero();
    /// A sign at the heroes tells that there are others, once he knows the first one.
    static bool IsChoiceDue();
    /// The way into the fight is shown after the first stages, once he has grown as far as he can pay for it.
    static bool IsStartDue();
    static bool IsJourneyDue(); ///< shown on the journey, too, and before the stage, a little longer
    static bool IsVictoryDue(); ///< the way back from a stage is shown after the first victories
    static bool IsOfferDue();   ///< the day's video is offered to who knows his way about

    /// Begins a lesson, but only when the player can reach what it teaches: it shows, and no other page lies over it.
    static void Begin(const TeachStep& lesson);
    /// Ends the lesson that is shown. A moment later this one follows, if it can begin and is still due then.
    static void GoOn(Component& page, const TeachStep& next, std::function<bool()> isDue = {});
};
