#pragma once
#include "engine/Field.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// Builds objects from a content file. An object is written as
///
///     { "tag": "Enemy", "layer": "Enemy", "active": false, "position": [0, 1, 0], "angles": [0, 90, 0], "scale": 2,
///       "like": "UI/Parts/Button",                      everything of that template first, this file's words over it
///       "Image": { "sprite": "plate" },                 a component with its fields; two of a class stand in a list
///       "children": { "Label": { … }, "Icon": { … } } }
///
/// A reference names an object below its own ("Body/Head"), one from the file's top ("/Canvas/Top"), a template
/// ("@Prefab/Coin") or nothing (null). One that the file leaves out takes the object below that has the field's name.
/// What can't be read is reported with file and place and left as it was.
class ContentReader {
public:
    explicit ContentReader(std::string file) : file_(std::move(file)) {}

    /// Builds a tree as a template.
    SceneObject& build(const std::string& name, const Json& from, SceneObject* parent = nullptr);
    /// Sets all references; called once, when everything of the file stands.
    void finish(const std::vector<SceneObject*>& tops);

    void fault(const std::string& what);

    /// Reads something below a key of the file; reports name the place.
    template <class Read>
    void at(std::string_view key, Read&& read) {
        const std::size_t length = place_.size();
        (place_ += place_.empty() ? "" : "/") += key;
        read();
        place_.resize(length);
    }

    /// Something to do when the whole tree stands, with the reports' place as it is now.
    void later(std::function<void()> call);

    /// What a path in a reference means, seen from the object being read.
    std::function<SceneObject*()> finder(const std::string& path);

private:
    void readComponent(SceneObject& object, const std::string& name, const Json& from);

    std::string file_, place_;
    SceneObject* object_ = nullptr;
    std::vector<SceneObject*> tops_;
    std::vector<std::function<void()>> later_;
};

/// Lays the words of one file over another's: objects are merged key by key, anything else is replaced.
void layOver(Json& base, const Json& over);
