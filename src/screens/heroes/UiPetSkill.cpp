#include "screens/heroes/UiPetSkill.h"

#include "engine/Sequence.h"
#include "engine/effects/Tweens.h"
#include "screens/heroes/UIRole.h"

static const Registered<UiPetSkill, UiPetSkillHideSon> registeredUiPetSkill;

void UiPetSkill::onCreate() {
    animator = petBigAni;
    OriScale = petBigAni->object().localScale();
}

void UiPetSkill::onEnable() { run(Show()); }

void UiPetSkill::onDisable() {
    killTweens(petBigAni->object());
    petBigAni->object().setLocalScale(OriScale);
    ShowEffects(false);
}

void UiPetSkill::ShowEffects(bool isShown) {
    skillEffect->setActive(isShown);
    if (ShowSkill) ShowSkill->object().setActive(isShown);
}

Sequence UiPetSkill::Show() {
    tweenScale(petBigAni->object(), petAnimatorScale, moveTime);
    co_await seconds(moveTime);
    petBigAni->replay("Show");
    ShowEffects(true);
    co_await seconds(moveTime);
    co_await until([this] { return petBigAni->state().is("Idle"); });
    ShowEffects(false);
    tweenScale(petBigAni->object(), OriScale, moveTime);
    co_await seconds(moveTime);
    object().inParents<UIRole>()->SetBigPetShow(false, true);
}

void UiPetSkillHideSon::onDisable() {
    for (const Ref<SceneObject>& one : sonTfs) one->hide();
}
