#include "enemies/BossSpecialState.h"

static const RegisteredBehaviour<BossSpecialState> registeredBossSpecialState;

static constexpr int EndOfStagger = 3;

void BossSpecialState::Frame(const StateInfo& playing) {
    if (playing.time >= 1) AfterDizziness();
}

void BossSpecialState::AfterDizziness() {
    if (num == EndOfStagger)
        enemy().ChangeState(boss()->isWeak ? State::Weak : State::Back);
    else
        animator().set("BossSpecialHurt", static_cast<float>(num));
}
