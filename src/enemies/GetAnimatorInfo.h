#pragma once
#include "enemies/EnemyStateType.h"

#include <string_view>
#include <vector>

class AnimatorGraph;

/// Finds out which states an enemy can be in: those its animator has behaviours for.
class GetAnimatorInfo {
public:
    /// Adds the states of a graph that the list lacks.
    static void AddStateTypes(const AnimatorGraph& graph, std::vector<EnemyStateType>& types);

    /// The state with whose name this begins, the longest if there are several: "ComeIdleNormalEnemy" is `ComeIdle`.
    static EnemyStateType GetTypeIndex(std::string_view typeName);
};
