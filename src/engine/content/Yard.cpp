#include "engine/World.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Slider.h"
#include "engine/input/Input.h"
#include "engine/physics/Mover.h"
#include "engine/sound/SoundSource.h"

/// The body in the yard, the small scene that shows what the engine does. It goes by the arrow keys or the controls on
/// the screen, and is thrown back by every zone that it gets into or that opens over it.
class Walker final : public Component {
public:
    Ref<SceneObject> left, right, jump; ///< the controls
    Ref<Slider> life, pace;
    Asset<SoundClip> hop, ouch;

    float jumpSpeed = 10; ///< units a second
    float gravity = 26;
    float throwSpeed = 9;
    float grip = 24; ///< how fast it comes to a stop after a throw

    void onFrame() override {
        const float time = frameStep();
        const float way = isHeld(Key::Right, right) - isHeld(Key::Left, left);
        const bool isHurt = animator().state().is("Hurt");
        if (!isHurt) object().lookAlong({0, 0, way});

        Mover& mover = *object().get<Mover>();
        if (mover.isGrounded()) {
            rise_ = 0;
            if (isHeld(Key::Space, jump) && !isHurt) {
                rise_ = jumpSpeed;
                object().get<SoundSource>()->playOnce(hop);
            }
        }
        rise_ -= gravity * time;
        thrown_ = moveToward(thrown_, 0, grip * time);
        mover.move({0, rise_ * time, ((isHurt ? 0 : way * pace->value()) + thrown_) * time});

        animator().set("Walking", way != 0);
        animator().set("Grounded", mover.isGrounded());
    }

    void onTriggerEnter(SceneObject& zone) override {
        thrown_ = object().position().z < zone.position().z ? -throwSpeed : throwSpeed;
        animator().replay("Hurt");
        object().get<SoundSource>()->playOnce(ouch);
        life->setValue(life->value() > life->min() ? life->value() - 1 : life->max());
    }

private:
    Animator& animator() const { return *object().get<Animator>(); }
    static bool isHeld(Key key, const Ref<SceneObject>& control) {
        return world().input->isHeld(key) || (control && world().interface->isPressed(*control));
    }

    float rise_ = 0, thrown_ = 0;

    FIELDS(Walker, left, right, jump, life, pace, hop, ouch, jumpSpeed, gravity, throwSpeed, grip)
};

static const Registered<Walker> registeredWalker;
