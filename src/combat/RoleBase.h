#pragma once
#include "engine/SceneObject.h"

/// The base of every fighting body.
class RoleBase : public Component {
public:
    std::vector<Ref<SceneObject>> bodyObjs; ///< the visible parts

    void SetBody(bool isShow) {
        for (const Ref<SceneObject>& part : bodyObjs) part->setActive(isShow);
    }

    FIELDS(RoleBase, bodyObjs)
};
