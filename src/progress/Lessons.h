#pragma once
#include "engine/SceneObject.h"

struct TeachStep;
struct TipInfo;

/// Begins and ends the lessons' overlay, and shows the pointing finger.
class Lessons {
public:
    static Ref<Lessons> Instance;

    Ref<SceneObject> teachFinger;

    void SetStartTeach(const TeachStep& teachStep);
    void SetEndTeach();
    void ShowFinger(const TipInfo& tipInfo);
    void HideFinger();

private:
    Ref<SceneObject> fingerClone;
};
