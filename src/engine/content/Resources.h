#pragma once
#include "engine/Field.h"

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

/// Everything under `assets/`, by path without an ending ("UI/PanelLoading"). Each file is read once, on first use:
/// what it says, and the assets made of it, serve all worlds that the process runs one after the other.
class Resources {
public:
    explicit Resources(std::filesystem::path root);

    /// An object template to copy; empty when there is none.
    Ref<SceneObject> object(const std::string& path);

    /// A text resource as it stands (".txt" or ".xml"); nothing when there is none.
    std::optional<std::string> text(const std::string& path) const;

    /// A JSON file; null, with a report, when it is broken, and quietly null when there is none. It may have comments.
    /// Anything in braces can be "like" another file, or a list of them: everything of those first, this one's words
    /// over it. Braces are merged key by key; anything else is replaced, and so are braces that are "like": null.
    const Json* json(const std::string& path);

    /// The shared asset of a class at a path, made on first use.
    template <class T>
    Asset<T> shared(const std::string& path, const std::function<Asset<T>()>& make) {
        return find(read_.assets, path, make);
    }
    /// The same for what refers to templates: it ends with their world.
    template <class T>
    Asset<T> sharedInWorld(const std::string& path, const std::function<Asset<T>()>& make) {
        return find(assets_, path, make);
    }

    /// The objects of "scenes/NAME", built but not yet alive; nothing when there is no such scene.
    std::optional<std::vector<SceneObject*>> buildScene(const std::string& name);

    const std::filesystem::path& root() const { return root_; }

private:
    using Assets = std::unordered_map<std::string, std::shared_ptr<const void>>;
    /// What was read of a folder.
    struct Read {
        std::unordered_map<std::string, std::shared_ptr<const Json>> json;
        Assets assets;
    };
    static Read& readOf(const std::filesystem::path& root);

    template <class T>
    static Asset<T> find(Assets& among, const std::string& path, const std::function<Asset<T>()>& make) {
        const std::string key = std::string(detail::typeName<T>()) + ":" + path;
        if (const auto found = among.find(key); found != among.end())
            return std::static_pointer_cast<const T>(found->second);
        const Asset<T> made = make();
        if (made) among[key] = made;
        return made;
    }

    void takeBases(Json& part, ContentReader& reader);
    const Json* base(const std::string& name, ContentReader& reader);

    std::filesystem::path root_;
    std::unordered_map<std::string, Ref<SceneObject>> objects_;
    std::vector<std::string> reading_; ///< the JSON files under way, each "like" the next
    bool hasMarks_ = false;            ///< of the file under way: something in it is "like" null
    Read& read_;
    Assets assets_;
};
