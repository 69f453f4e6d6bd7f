#pragma once
#include "engine/SceneObject.h"

#include <cstdint>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

/// The components whose callback of one kind is due each time: by order number, then parents before children, then in
/// creation order. Who joins or moves after `settle` has its new place the next time.
class CallList {
public:
    explicit CallList(int kind) : kind_(kind) {}

    void join(Component& component);
    void leave(Component& component);
    void moved(const Component& component); ///< it has another depth in the tree now
    void settle() {
        if (anyMoved_ || !joining_.empty()) arrange();
    }

    template <class Call>
    void each(Call&& call) {
        for (std::size_t i = 0; i < entries_.size(); ++i)
            if (Component* component = entries_[i].component) call(*component);
    }

private:
    struct Entry {
        int order;
        int depth;
        std::uint64_t birth;
        Component* component;
        bool moved = false;
        bool operator<(const Entry& other) const;
    };
    static Entry entryOf(Component& component);
    void arrange();

    int kind_;
    std::vector<Entry> entries_; ///< who has left stands there as null until the next change
    std::vector<Component*> joining_;
    bool anyMoved_ = false;
};

/// Everything that exists in the world, and its life: creation, activation, starts, frame callbacks, destruction.
class Objects {
public:
    SceneObject& create(std::string name, SceneObject* parent, bool asTemplate = false);
    SceneObject& copy(const SceneObject& original, SceneObject* parent, bool asTemplate = false);

    /// The first active object of that name, or at that path ("UI/Canvas").
    Ref<SceneObject> find(std::string_view path) const;
    Ref<SceneObject> findTagged(std::string_view tag) const;

    /// The first component of a class among the active objects, also while its `onCreate` is still to come.
    template <class T>
    Ref<T> first(bool inactiveToo = false) const {
        for (SceneObject* root : roots_)
            if (Ref<T> found = root->inChildren<T>(inactiveToo)) return found;
        return {};
    }
    template <class T>
    std::vector<Ref<T>> all(bool inactiveToo = false) const {
        std::vector<Ref<T>> found;
        for (SceneObject* root : roots_) root->collect(found, inactiveToo);
        return found;
    }
    const std::vector<SceneObject*>& roots() const { return roots_; }

private:
    friend class Component;
    friend class Scenes;
    friend class SceneObject;
    friend class World;

    Component& add(SceneObject& object, const ComponentType& type);
    std::vector<SceneObject*>& siblings(const SceneObject& object); ///< the list it stands in, itself included

    using Copied = std::vector<std::pair<Component*, Component*>>; ///< each original with its copy
    void cloneInto(const SceneObject& from, SceneObject& to, Copier& copier, Copied& copied);

    void activate(std::span<SceneObject* const> roots);
    void mark(SceneObject& object);
    void changeDepth(const SceneObject& object); ///< it got another place in the tree
    void createComponent(Component& component);
    void enableComponent(Component& component);
    void disableComponent(Component& component);
    void deactivate(SceneObject& object);
    /// Brings an object's activity in line with its own flag and its parent.
    void refreshActivity(SceneObject& object);

    void doom(SceneObject& object);
    void doom(Component& component);
    void removeDoomed();
    void remove(const std::vector<SceneObject*>& roots);
    void enter(const std::vector<SceneObject*>& built); ///< lets objects that were built as templates live
    void clear();                                       ///< everything, templates too
    bool lastCallbacks(SceneObject& object);            ///< of the whole tree, each once; whether there were any
    void erase(SceneObject& object, bool erasingParent);
    void erase(Component& component);

    void runStarts();
    void runFrames();
    void runLateFrames();
    void runPhysicsSteps();
    void tellPause(bool paused);
    void tellQuit();

    std::vector<SceneObject*> roots_;
    std::vector<SceneObject*> templates_;
    std::vector<SceneObject*> marked_; ///< of the activations under way, one after the other
    std::vector<Ref<Component>> toStart_, starting_;
    std::vector<Ref<SceneObject>> doomedObjects_;
    std::vector<Ref<Component>> doomedComponents_;
    CallList frames_{0}, lateFrames_{1}, physicsSteps_{2};
    std::uint64_t births_ = 0;
    std::uint64_t copies_ = 0;
};
