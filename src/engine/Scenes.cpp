#include "engine/Scenes.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Resources.h"

SceneLoad Scenes::load(const std::string& name) {
    if (pending_) {
        Log::fault("scene \"{}\" gives way to \"{}\" before it came", next_, name);
        load_.finish(false);
    }
    load_ = {};
    next_ = name;
    pending_ = true;
    return load_;
}

void Scenes::change() {
    if (!pending_) return;
    pending_ = false;
    // The last and first callbacks may ask for the next change already.
    SceneLoad load = load_;
    const std::string name = next_;
    Objects& objects = world().objects;

    const auto made = world().resources->buildScene(name);
    if (!made) {
        Log::fault("there is no scene \"{}\"", name);
        load.finish(false);
        return;
    }
    // What the old scene's last callbacks leave behind goes with it.
    for (std::vector<SceneObject*> old;; old.clear()) {
        for (SceneObject* root : objects.roots())
            if (!root->isKept()) old.push_back(root);
        if (old.empty()) break;
        objects.remove(old);
    }
    current_ = name;
    world().clock.letRun();
    objects.enter(*made);
    load.finish(true);
}
