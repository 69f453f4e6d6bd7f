#pragma once
#include "engine/animation/Clip.h"
#include "engine/animation/StateBehaviour.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// The states a body can be in and the ways between them, from a file of "graphs/":
///
///     { "parameters": { "StateI": 0, "Forward": 0.5, "BeAngry": false, "PlayDead": "trigger" },
///       "start": "Come",                                       unless it is the first one listed
///       "ease": 0.1,                                           seconds in which the pose follows a change of state
///       "states": {
///         "Come":   { "length": 0.8, "behaviour": "ComeDog", "next": { "Move": { "time": 1 } } },
///         "Move":   { "clip": "Walk", "loop": true, "speed": 1.2, "when": { "StateI": 2 } },
///         "Skills": { "behaviour": { "SkillDog": { "range": 4 } },
///                     "states": {                              a group: its states share one behaviour object
///                       "SkillPre0": { "when": { "StateI": 9, "Forward": "<0.9" },
///                                      "next": { "Skill0": { "time": 1, "blend": 0.1 } } },
///                       "Skill0": { "length": 1.4 } } } },
///       "clips": { "Walk": { … } } }
///
/// A state can look different by its parameters and still be one: "looks": { "Run": { "WalkSpeed": 1 } } shows the clip
/// "Run" instead of its own as long as the rule holds.
///
/// "next" leads from a state, or from every state of a group, to those it names; "when" leads to its own state from any
/// other. Both hold a rule or a list of rules: all its parameters must match and the clip time be reached. The first
/// that is due is taken: "when" in the order of the states, then the state's own "next", then its group's.
class AnimatorGraph {
public:
    struct Parameter {
        std::string name;
        float start = 0;
        bool isTrigger = false; ///< goes back to 0 when a transition used it
    };
    struct Condition {
        int parameter;
        enum Test { Is, IsNot, Below, Above, AtMost, AtLeast } test;
        float value;
        bool matches(float parameterValue) const;
    };
    struct Transition {
        int to = 0;
        double time = 0; ///< the clip time it waits for
        double blend = 0;
        std::vector<Condition> conditions;
    };
    struct State;
    struct Look {
        std::vector<Condition> conditions;
        std::shared_ptr<const State> shown;
    };
    struct State {
        std::string_view name;
        double length = 1;
        bool loops = false;
        int behaviour = -1;
        Asset<Clip> clip;
        std::vector<int> parts; ///< for each track of the clip, the part it moves
        std::vector<Transition> next;
        std::vector<Look> looks; ///< the first whose conditions hold is shown instead
    };
    struct Behaviour {
        const BehaviourType* type;
        std::unique_ptr<StateBehaviour> object;
    };

    std::vector<Parameter> parameters;
    std::vector<State> states;
    std::vector<Behaviour> behaviours; ///< in the order of the file, with the fields it sets; animators copy them
    std::vector<Transition> fromAny;
    std::vector<std::string> parts; ///< what the clips move
    int start = 0;
    double ease = 0;

    const State* state(std::string_view name) const;
    int parameter(std::string_view name) const; ///< -1 when there is none

    static Asset<AnimatorGraph> load(const std::string& name);
    /// From words that stand elsewhere; `file` is what reports call them. Null when no state can be read.
    static Asset<AnimatorGraph> read(const std::string& file, const Json& from);

private:
    std::unordered_map<std::string_view, int> stateNumbers_, parameterNumbers_;
    friend class GraphReader;
};
