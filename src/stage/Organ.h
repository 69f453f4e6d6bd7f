#pragma once
/// Switches and what they work: doors, zones that hurt, platforms.
#include "engine/animation/Animator.h"
#include "engine/sound/SoundClip.h"

/// A door that a switch opens and closes.
class OrganDoor : public Component {
public:
    Need<Animator> doorAnimator; ///< plays "Open" and "Close"
    Asset<SoundClip> organDoorAudio;
    bool IsPosition = true; ///< its side, for switches that work both ways

    void SetDoorMove(bool isOpen);

    FIELDS(OrganDoor, doorAnimator, organDoorAudio, IsPosition)
};

/// A hazard that a switch turns on and off.
class DamageOrgan : public Component {
public:
    Need<SceneObject> IceZone; ///< hurts while it is shown
    bool isZoneShow = true;

    void SetZoneShow(bool isShow);

    FIELDS(DamageOrgan, IceZone, isZoneShow)
};

/// What a switch works.
enum class OrganType : int {
    SlidingDoor = 0, ///< an `OrganDoor`
    WinDoor = 1,     ///< nothing
    IceOrgan = 2,    ///< a `DamageOrgan`, as the next
    LaserOrgan = 3,
    MoveOrgan = 4, ///< the platforms of a `SetPlaneMove`
};

/// A switch. When the hero walks into it the game stops until the player taps the display's big button. Then the hero
/// throws the lever, and when he is done the target acts.
class Organ : public Component {
public:
    OrganType organType = OrganType::SlidingDoor;
    Ref<SceneObject> OrganTf;      ///< the target; without one the switch is dead
    int OpenType = 0;              ///< how he throws it
    bool isNotDoAnima = false;     ///< acts as soon as he touches it, without button and lever
    bool isNeedCamera = false;     ///< shows the target first; the hero waits
    Ref<SceneObject> CameraLookTF; ///< until this has hidden itself

    bool isCanDouble = false; ///< works again and again
    bool isDoorOpen = false;  ///< it has been used; one that closes a door begins so
    bool IsActive = true;     ///< of a door's switch: opens it, or closes it behind him
    bool isPositive = false;  ///< of one that also works both ways: at which of the door's sides

    // ---- the lever
    bool isHaveAnima = false;               ///< it moves as he throws it:
    std::vector<Ref<Animator>> organAnimas; ///< these play "Open" and "Close"
    Asset<SoundClip> kaiGuanAudio;
    bool isStartAnimaPlayAudio = false; ///< heard as the hero begins; else as the lever moves

    void SetOrganActive(); ///< works the target
    void Abort();          ///< the hero was struck before he was done: he may try again
    void MoveLever(bool isOpen);

    void onFrame() override;
    void onTriggerEnter(SceneObject& other) override { OnOrganTriggle(other); }
    void onTriggerStay(SceneObject& other) override { OnOrganTriggle(other); }
    void onTriggerExit(SceneObject& other) override;

    FIELDS(Organ, organType, OrganTf, OpenType, isNotDoAnima, isNeedCamera, CameraLookTF, isCanDouble, isDoorOpen,
           IsActive, isPositive, isHaveAnima, organAnimas, kaiGuanAudio, isStartAnimaPlayAudio)

private:
    void OnOrganTriggle(SceneObject& other);
    void SetDoorActive();
    void SetChangeOrganState();
    void SetPlaneMove();
    void Offer(std::function<bool()> isOpening);
    void Operate();
    void PlayLever(bool isOpen) const;

    bool isOnTriggle = false; ///< it has answered the hero who stands in it
    bool isCameraLookShow = false;
    std::optional<bool> leverMove; ///< the hero has thrown it this way, and isn't done yet
};

/// Moves the lever of the hero's switch; lies on the step of his clip at which he throws it.
class SetKaiGuanOpen : public Component {
public:
    bool isClose = false;

    void onEnable() override;

    FIELDS(SetKaiGuanOpen, isClose)
};
