#include "combat/Pet.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "stage/GameManager.h"
#include "stage/LevelManger.h"

static const Registered<Pet> registeredPet;

Ref<Pet> Pet::Instance;

void Pet::onCreate() {
    Instance = this;
    animator = object().inChildren<Animator>(true);
    bodyScale = bodyTF->localScale();
}

void Pet::onEnable() {
    if (Player::Instance) object().setPosition(Player::Instance->PetTF->position());
}

void Pet::onDisable() {
    if (helped) SetSkillEnd();
}

void Pet::onFrame() {
    if (!Player::Instance) return;
    // The finale of taps is the hero's alone.
    const bool isFinale = Player::Instance->CurQTEState != QTEStateType::NONE;
    if (std::exchange(isAway, isFinale) != isFinale) {
        if (helped) SetSkillEnd(); // hidden, it would never come to the end of its skill
        SetBodyTFShow(!isFinale);
    }
    if (stateType == PetStateType::Skill) {
        const StateInfo state = animator->state();
        if (state.is("Skill") && state.time >= 1) SetSkillEnd();
    } else {
        follow();
        if (stateType == PetStateType::Idle && gameTime() - possIntervalTm >= PossStateInterval)
            SetAnimation(PetStateType::Poss);
        else if (stateType == PetStateType::Poss && animator->state().is("Poss") && animator->state().time >= 1)
            SetAnimation(PetStateType::Idle);
    }
    const bool isFight =
        GameManager::Instance->gamestate == GameState::GameRun && !LevelManger::Instance->LevelEnemys.empty();
    if (attack) attack->setActive(isFight);
}

void Pet::follow() {
    const SceneObject& place = *Player::Instance->PetTF;
    const Vec3 gap = place.position() - object().position();
    if (glm::dot(gap, gap) < 1e-10F) {
        if (stateType != PetStateType::Idle && stateType != PetStateType::Poss) SetAnimation(PetStateType::Idle);
    } else if (stateType != PetStateType::Run) {
        SetAnimation(PetStateType::Run);
    }
    const float seconds = frameTime();
    const float speed = std::max(moveSpeed, glm::length(Vec2(gap.y, gap.z)) / CatchUpTime);
    object().setPosition(moveToward(object().position(), place.position(), speed * seconds));
    object().setRotation(blend(object().rotation(), place.rotation(), TurnSpeed * seconds));
}

void Pet::SetAnimation(PetStateType type) {
    stateType = type;
    if (type == PetStateType::Idle) possIntervalTm = gameTime();
    if (type != PetStateType::Escape) animator->replay(nameOf(type));
}

void Pet::SetSkillStart() {
    Player& hero = *Player::Instance;
    helped = hero;
    hero.isInvincible = true;
    hero.SetMove(false);
    LevelManger::Instance->SetStopAnimator(true);
    SetAnimation(PetStateType::Skill);
    hero.SetPetSkill();

    const bool isRight = hero.object().facesRight();
    object().setPose(hero.object().position() + Vec3(Skillpos.x, Skillpos.y, isRight ? Skillpos.z : -Skillpos.z),
                     lookAlong(isRight ? Forward : -Forward));
}

void Pet::SetSkillEnd() {
    if (const Ref<Player> hero = std::exchange(helped, nullptr)) {
        hero->isInvincible = false;
        hero->SetMove(true);
    }
    LevelManger::Instance->SetStopAnimator(false);
    SetAnimation(PetStateType::Poss);
}
