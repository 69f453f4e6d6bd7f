#pragma once
/// Scripts that do one thing when their object is switched on. They lie on the steps of attacks, in clips and on the
/// stage's props.
#include "engine/SceneObject.h"

class RoleBase;

/// Freezes the animation of the fighter it belongs to.
class SetEnemyInterrupt : public Component {
public:
    float interruptTm = 0; ///< seconds

    void onCreate() override;
    void onEnable() override;

    FIELDS(SetEnemyInterrupt, interruptTm)

private:
    Ref<RoleBase> roleBase;
};
