#pragma once
#include "engine/Ref.h"

#include <memory>
#include <typeinfo>

/// One state of an owner that a `StateMachine` runs.
template <class T>
class IStateAction {
public:
    virtual ~IStateAction() = default;
    virtual void Enter() = 0;
    virtual void Execute() = 0;
    virtual void Exit() = 0;

    Ref<T> Target; ///< the owner
};

/// A plain state machine for things without an animator: a current state, and a global one that always runs along.
template <class T>
class StateMachine {
public:
    using State = std::shared_ptr<IStateAction<T>>;

    explicit StateMachine(Ref<T> owner) : m_pOwner(owner) {}

    State CurrentState, PreviousState, GlobalState;

    void SetCurrentState(State state) {
        CurrentState = std::move(state);
        CurrentState->Target = m_pOwner;
        CurrentState->Enter();
    }
    void SetGlobalState(State state) {
        GlobalState = std::move(state);
        GlobalState->Enter();
    }

    void SMUpdate() {
        if (const State running = CurrentState) running->Execute();
        if (const State running = GlobalState) running->Execute();
        isChanged = false;
    }

    /// At most one change between two updates; later ones are ignored.
    void ChangeState(State newState) {
        if (isChanged) return;
        isChanged = true;
        PreviousState = CurrentState;
        if (PreviousState) PreviousState->Exit();
        SetCurrentState(std::move(newState));
    }
    void RevertToPreviousState() {
        if (PreviousState) ChangeState(PreviousState);
    }

    /// Whether the machine is in a state of the same class.
    bool IsCurrentState(const IStateAction<T>& state) const {
        const IStateAction<T>* current = CurrentState.get();
        return current && typeid(*current) == typeid(state);
    }

private:
    Ref<T> m_pOwner;
    bool isChanged = false;
};
