#pragma once

/// On a practice field, presses each control a little before a hero is through with what he does, and reports where
/// that leads to nothing.
void tryPresses();
