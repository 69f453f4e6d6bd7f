#pragma once

/// What the first stages teach and forgive, by how far the player has come; `MenuLessons` tells it for the menus. In
/// the opening, while he `HasPassedNothing`, he learns to strike and his first skill.
class FightLessons {
public:
    /// The stage after the opening: to roll, to climb, the pet and the partner.
    static bool IsAfterOpening();
    /// In both, signs show how to run and to strike; to do it ends the sign.
    static bool AreControlsTaught();
    /// Hits alone don't bring him near death, one stage longer.
    static bool IsHeroSpared();
    /// He plays this stage of the journey, and has come no farther yet.
    static bool IsNewStage(int stage);
};
