#pragma once
#include "engine/Field.h"

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

/// Everything under `assets/`, by path without an ending ("UI/PanelLoading"). Each file is read once, on first use.
class Resources {
public:
    explicit Resources(std::filesystem::path root) : root_(std::move(root)) {}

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
        std::shared_ptr<const void>& kept = assets_[std::string(detail::typeName<T>()) + ":" + path];
        if (!kept) kept = make();
        return std::static_pointer_cast<const T>(kept);
    }

    /// The objects of "scenes/NAME", built but not yet alive; nothing when there is no such scene.
    std::optional<std::vector<SceneObject*>> buildScene(const std::string& name);

    const std::filesystem::path& root() const { return root_; }

private:
    void takeBases(Json& part, ContentReader& reader);
    const Json* base(const std::string& name, ContentReader& reader);

    std::filesystem::path root_;
    std::unordered_map<std::string, Ref<SceneObject>> objects_;
    std::unordered_map<std::string, std::shared_ptr<const Json>> json_;
    std::vector<std::string> reading_; ///< the JSON files under way, each "like" the next
    std::unordered_map<std::string, std::shared_ptr<const void>> assets_;
};
