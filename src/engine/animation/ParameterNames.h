#pragma once
#include "engine/EnumNames.h"
#include "engine/Ref.h"

/// Lets graphs name the values of a parameter, when they are those of an enumeration. That registers itself in a source
/// file of the game:
///
///     static const ParameterNames<EnemyStateType> enemyStates;
///
/// A graph's parameter then says which it is, and begins at 0:
///
///     { "parameters": { "StateI": "EnemyStateType" },
///       "states": { "Dizziness": { "when": { "StateI": "Dizziness" } } } }
struct NamedParameter {
    std::string_view enumeration;
    const std::vector<EnumName>* values;

    static std::vector<NamedParameter>& all();
    static const NamedParameter* of(std::string_view enumeration); ///< null when there is none
};

template <class E>
struct ParameterNames {
    ParameterNames() {
        const std::string_view type = detail::typeName<E>();
        NamedParameter::all().push_back({type.substr(type.rfind(':') + 1), &enumNames<E>()});
    }
};
