#pragma once
/// What a fighter is, and on whose side.

class SceneObject;

enum class RoleBaseType : int {
    Player = 0,
    Pet = 1,
    SpaceShip = 2, ///< the one to guard
    NormalEnemy = 3,
    Boss = 4,
    FlyShoot = 5, ///< an enemy of the vehicle stages
};

/// The elements: each beats the next one, and the last the first.
enum class RoleBaseProptyType : int { 石头 = 0, 剪刀 = 1, 布 = 2 };

/// Whose an attack is.
enum class SelfType : int { Player = 0, Enemy = 1, Pet = 2 };

// Whose a body is that something has met.
bool IsHero(const SceneObject& body);
bool IsHeroOrPet(const SceneObject& body);
/// In some stages the hero rides his pet, and what is meant for him meets it.
bool IsHeroOrMount(const SceneObject& body);
