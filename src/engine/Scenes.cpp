#include "engine/Scenes.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Resources.h"

SceneLoad Scenes::load(const std::string& name) {
    if (pending_) {
        Log::fault("scene \"{}\" gives way to \"{}\" before it came", next_, name);
        load_.state_->done = load_.state_->failed = true;
    }
    load_ = {};
    next_ = name;
    pending_ = true;
    return load_;
}

void Scenes::change() {
    if (!pending_) return;
    pending_ = false;
    const SceneLoad load = load_;
    Objects& objects = world().objects;

    const std::vector<SceneObject*> made = world().resources->buildScene(next_);
    if (made.empty()) {
        Log::fault("there is no scene \"{}\"", next_);
        load.state_->done = load.state_->failed = true;
        return;
    }
    std::vector<SceneObject*> old;
    for (SceneObject* root : objects.roots())
        if (!root->isKept()) old.push_back(root);
    objects.remove(old);
    current_ = next_;
    objects.enter(made);
    load.state_->done = true;
}
