#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"

class RoleBase;

/// The small life bar over an enemy.
class BiontHp : public Component {
public:
    Need<SceneObject> HpShowTF, Hp;
    Need<Image> HpIma;

    /// Follows a fighter; `heigh` is where its head ends.
    void setFatherTF(RoleBase& roleBase, float heigh, float warning);

    FIELDS(BiontHp, HpShowTF, Hp, HpIma)
};
