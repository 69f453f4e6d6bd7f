#pragma once
#include "engine/ComponentType.h"
#include "progress/ItemIdEnum.h"

/// For trying things out: grants a hero, pet, weapon or relic each time it is switched on.
class Test : public Component {
public:
    ItemIdEnum a{};
    int num = 0;

    void onEnable() override;

    FIELDS(Test, a, num)
};
