#pragma once
#include "engine/SceneObject.h"

/// Sets a stage's scene up, with hero and pet.
class GameSceneManager : public Component {
public:
    static Ref<GameSceneManager> Instance;

    Ref<SceneObject> birthPoint; ///< where the hero comes in
    bool teachPetSkill = false;

    /// Brings the current pet to the hero's birth point, unless one is there.
    void InstatiatePet();

    void onCreate() override { Instance = this; }

    FIELDS(GameSceneManager, birthPoint)

private:
    Ref<SceneObject> followPet;
};
