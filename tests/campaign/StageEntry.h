#pragma once
#include <string>

/// Lets the world go on for so long, at 60 frames a second.
void run(double seconds);

/// The stages as the programs here count them: hard ones from 100, those of the boss mode from 1000, the gold mode's is
/// 2000, and the practice fields follow from 3000.
constexpr int FirstField = 3000, Fields = 13;
bool isField(int stage);
bool isBoss(int stage);
bool isGold(int stage);
bool isHard(int stage);
std::string stageName(int stage); ///< as in "3_2"; a field's is that of its scene

/// The normal stage that a player has before him when he comes to it.
int reachedWith(int stage);

/// Makes the player one who comes to a stage: he has passed those before it, and his hero has so many percent of the
/// power that it recommends. With lessons he has passed just them.
void comeTo(int stage, int hero = 0, int power = 100, bool hasLessons = false);

/// Runs until the chosen stage's fight begins; false when it doesn't.
bool begins(double frame);
