#include "enemies/GetAnimatorInfo.h"

#include "engine/Log.h"
#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/ParameterNames.h"

#include <algorithm>

static const ParameterNames<EnemyStateType> enemyStates;

void GetAnimatorInfo::AddStateTypes(const AnimatorGraph& graph, std::vector<EnemyStateType>& types) {
    for (const AnimatorGraph::State& state : graph.states) {
        if (state.behaviour < 0) continue;
        const std::string& behaviour = graph.behaviours[state.behaviour].type->name;
        EnemyStateType type = GetTypeIndex(behaviour);
        if (type == EnemyStateType::None) type = GetTypeIndex(state.name); // a behaviour for several states
        if (type == EnemyStateType::None)
            Log::error("没找到{}", behaviour);
        else if (std::find(types.begin(), types.end(), type) == types.end())
            types.push_back(type);
    }
}

EnemyStateType GetAnimatorInfo::GetTypeIndex(std::string_view typeName) {
    EnumName best{};
    for (const EnumName& one : enumNames<EnemyStateType>())
        if (typeName.starts_with(one.name) && one.name.size() > best.name.size()) best = one;
    return static_cast<EnemyStateType>(best.value);
}
