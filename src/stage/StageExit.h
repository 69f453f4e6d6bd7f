#pragma once
#include "engine/Sequence.h"
#include "foundation/EnumUIType.h"

/// What every way out of a stage has in common.
namespace StageExit {

/// Hero and pet on trial leave the team, and so does a pet whom the stage has lent.
void EndTrial();

/// A hero who was lent, or raised for this stage, gets his own level back.
void RestoreHero();

/// Restores him, too, and lets the menus go on with a hero of the player's own, the leader if need be, or one who is
/// still on trial.
void ChooseOwnHero();

/// Back to the hero page, behind the loading panel; the result's own panel closes on the way.
Sequence StartGoBackCapter(EnumUIType result);

} // namespace StageExit
