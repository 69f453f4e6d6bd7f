#include "foundation/CopyRing.h"

SceneObject& CopyRing::take(const Make& make) {
    const std::size_t count = copies_.size();
    for (std::size_t step = 0; step < count; ++step) {
        const std::size_t i = (next_ + step) % count;
        Ref<SceneObject>& copy = copies_[i];
        if (!copy || copy->isDestroyed())
            copy = make(i);
        else if (copy->isActive())
            continue;
        next_ = i + 1;
        // It may be switched on below something hidden; then its next parent would show it before its time.
        copy->hide();
        return *copy;
    }
    next_ = 0;
    SceneObject& made = make(count);
    copies_.push_back(made);
    return made;
}

void CopyRing::hideAll() {
    std::erase_if(copies_, [](const Ref<SceneObject>& copy) { return !copy || copy->isDestroyed(); });
    if (next_ > copies_.size()) next_ = 0;
    // What is hidden may take further copies.
    for (std::size_t i = 0; i < copies_.size(); ++i)
        if (copies_[i]) copies_[i]->hide();
}
