#pragma once
#include "engine/SceneObject.h"

#include <functional>
#include <vector>

/// The copies that a pool has made of one template. A copy is free while it is hidden. Free ones are handed out in
/// turn, one that was destroyed is replaced in its place, and when all are in use another is made.
class CopyRing {
public:
    /// Makes the copy for a place in the ring, switched off.
    using Make = std::function<SceneObject&(std::size_t index)>;

    /// A free copy, switched off: place it, then show it.
    SceneObject& take(const Make& make);
    /// Makes a copy in advance.
    void stock(const Make& make) { copies_.push_back(make(copies_.size())); }
    /// Frees all copies and forgets the destroyed ones.
    void hideAll();

    std::size_t size() const { return copies_.size(); }

private:
    std::vector<Ref<SceneObject>> copies_;
    std::size_t next_ = 0; ///< where the search goes on
};
