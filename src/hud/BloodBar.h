#pragma once
#include "enemies/EnemyType.h"
#include "engine/SceneObject.h"
#include "hud/DigitSprites.h"

class GamePanel;

/// A boss's life as layers of 1000 that lie over one another, each in its colour, with their number beside them. What a
/// hit takes stays in sight for a moment and drains behind the bar.
class BloodBar : public Component {
public:
    /// How much there is, and how it is laid out.
    struct Blood {
        float monsterHp = 0;
        int barNum = 0;       ///< layers left, with the present one
        int lastBarNum = 0;   ///< layers of the whole
        float firstBarHp = 0; ///< what the bottom layer holds: the last to empty
        float lastBarHp = 0;  ///< what the top one holds; all others hold 1000
        EnemyType enemyType{};

        static Blood Of(float hp, EnemyType type);
        void Take(float hurt); ///< or heals, below 0
        float Fill() const;    ///< of the present layer
    };

    Need<GamePanel> gamePanel; ///< knows the colours and heads
    Need<Image> imgButtom;     ///< the next layer
    Need<Image> imgMiddle;     ///< what drains
    Need<Image> imgTop;        ///< the present layer
    std::vector<Ref<Image>> imgBloodNum;
    DigitSprites spBlood;

    const Blood& GetBlood() const { return blood; }

    void onFrame() override;

    FIELDS(BloodBar, gamePanel, imgButtom, imgMiddle, imgTop, imgBloodNum, spBlood)

protected:
    /// Seconds in which a whole layer drains, and fills.
    BloodBar(float drain, float fill) : drainTime(drain), fillTime(fill) {}

    void Start(const Blood& whole);
    /// `keepsTrail`: what still drains goes on from where it is.
    void Change(float hurt, bool keepsTrail);

private:
    void DisplayBar();

    const float drainTime, fillTime;
    Blood blood;
};
