#pragma once
#include "engine/SceneObject.h"

#include <deque>

/// The toasts: short texts that rise and fade over whatever is on the screen, one after the other.
class PanelShowTips : public Component {
public:
    Ref<SceneObject> showWordTips; ///< the template of one toast
    float showWordCD = 0.2F;       ///< game seconds between two toasts

    /// Queues a toast.
    void ShowWordTips(const std::string& word);
    void HideShown(); ///< another page covers theirs; what is queued belongs to the new one
    void HideAll();

    void onFrame() override;
    void onDisable() override;

    FIELDS(PanelShowTips, showWordTips, showWordCD)

private:
    void Spawn(const std::string& word);
    void Place(SceneObject& toast) const; ///< where it hides least of the page, and of other toasts
    void HideWhenEmpty();

    std::vector<Ref<SceneObject>> specialAniList; ///< the toasts now shown
    std::deque<std::string> words;
    double showWordTm = 0; ///< game time from which the next one may come
};
