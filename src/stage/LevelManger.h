#pragma once
#include "engine/SceneObject.h"

/// The stage controller. It stays for the whole run; `Instance` is there from its start on.
class LevelManger : public Component {
public:
    static constexpr int frameOrder = -1; ///< the stage's rules come before every fighter

    static Ref<LevelManger> Instance;

    /// The highest owned pet; 0 without any.
    int SelectLastPet() const;

    void onStart() override;
};
