#pragma once
#include "combat/PetKinds.h"
#include "engine/SceneObject.h"

/// Holds the templates of heroes and companions for the whole run, and starts the template pool.
class PlayerManager : public Component {
public:
    struct FollowPet {
        Ref<SceneObject> followPet;
        int petId = 0;

        FIELDS(FollowPet, followPet, petId)
    };

    static Ref<PlayerManager> Instance;

    std::vector<Ref<SceneObject>> rolePrefabs; ///< heroes, by role
    std::vector<FollowPet> FollowPets;
    std::vector<Ref<SceneObject>> PetSkillPrefabs; ///< pet skill actors, by pet
    std::vector<Ref<SceneObject>> petPrefabs;      ///< those that can be made in advance

    /// Makes some actors of each in advance, for content that wants no first skill to take time.
    void InitPetSkillObj();
    /// A pet's skill actor, at the hero's place and still hidden.
    SceneObject& GetPetSkillObj(int petId) const;
    void ReleasePetSkill(int petId, SceneObject& obj) const; ///< takes one back, whatever it is doing
    /// Brings the current pet's skill actor to the hero's side, and starts a skill unless the pet does that itself.
    void SetWithPetSkill(int skillIndex, PetDir petDir, bool isPetQStart) const;

    void onStart() override;

    FIELDS(PlayerManager, rolePrefabs, FollowPets, PetSkillPrefabs, petPrefabs)
    OPERATIONS(PlayerManager, InitPetSkillObj)
};
