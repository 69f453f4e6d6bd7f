#pragma once
#include "engine/SceneObject.h"

class GamePanel;

/// Knows every button of the battle display. What a click calls is said in content; here is what else the fingers do:
/// holding the attack button goes on attacking.
class BtnControlGame : public Component {
public:
    Need<GamePanel> gamePanel;

    Need<SceneObject> btnJump, btnAttack, btnRoll, btnKO;
    std::array<Need<SceneObject>, 3> btnSkill; ///< the last is the pet's
    std::vector<Ref<SceneObject>> btnSwitch;   ///< hero and partner
    std::vector<Ref<SceneObject>> btnBuff;     ///< what strengthens the hero
    Need<SceneObject> btnAutomatic;            ///< the other kind of control
    Need<SceneObject> btnPause, btnPauseContinue, btnPauseClose, btnPauseExit, btnExitGiveUp, btnExitSure;
    Need<SceneObject> btnRevive, btnUpgrade;
    Need<SceneObject> btnSky;
    std::vector<Ref<SceneObject>> btnEnlarge; ///< can be made larger to point them out

    void OnClickButtonEnter(); ///< the attack button is pressed
    void OnClickButtonUp();    ///< the attack button is released
    void Enlarge(int i);
    void ReturnSizeAll();

    void onStart() override;
    void onFrame() override;

    FIELDS(BtnControlGame, gamePanel, btnJump, btnAttack, btnRoll, btnKO, btnSkill, btnSwitch, btnBuff, btnAutomatic,
           btnPause, btnPauseContinue, btnPauseClose, btnPauseExit, btnExitGiveUp, btnExitSure, btnRevive, btnUpgrade,
           btnSky, btnEnlarge)
    OPERATIONS(BtnControlGame, Enlarge, ReturnSizeAll)

private:
    bool IsHeldLong() const; ///< so long that it is no single blow

    double time = 0; ///< real time of the last press
    bool isEnterAttack = false;
};
