#pragma once
#include "engine/SceneObject.h"
#include "stage/EnvirmentEffectConfig.h"

class Sequence;

/// Changes time and scenery of a stage for a moment.
class EnvirmentManager : public Component {
public:
    /// The one of the loaded scene; empty without one.
    static Ref<EnvirmentManager> Instance();

    /// Another pace of game time for some real seconds.
    void StartTimeScale(float timeScale, float duration);
    /// Another light and fog for some real seconds. So far the scenery stays as it is.
    void SetColor(Color color, const SceneFogConfig& fogData, float speed, float duration);

private:
    static Sequence TimeEffect(float timeScale, float duration);
};
