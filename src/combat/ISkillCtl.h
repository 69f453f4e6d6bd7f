#pragma once
#include "engine/Ref.h"

class NormalSkill;

/// Something that a skill has started and that ends with it when the skill is cut short.
class ISkillCtl {
public:
    /// Binds it to a skill, which has shown it (open) or hidden it.
    virtual void Init(Ref<NormalSkill> skill, bool open) = 0;
    virtual void Interrupt() = 0;

protected:
    ~ISkillCtl() = default;
};
