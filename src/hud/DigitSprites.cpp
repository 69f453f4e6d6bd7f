#include "hud/DigitSprites.h"

#include "engine/SceneObject.h"
#include "engine/canvas/Layouts.h"
#include "engine/content/ContentReader.h"

void DigitSprites::Show(const std::vector<Ref<Image>>& images, int number, Order order) const {
    std::string digits = number > 0 ? std::to_string(number) : "";
    if (digits.size() > images.size()) digits.assign(images.size(), '9');
    if (order == Order::UnitsFirst) std::ranges::reverse(digits);
    for (std::size_t i = 0; i < images.size(); ++i) {
        images[i]->object().setActive(i < digits.size());
        if (i < digits.size()) images[i]->sprite = sprites[digits[i] - '0'];
    }
    // They may be asked for so late that the row wouldn't notice before the next picture.
    SceneObject* const parent = images.empty() ? nullptr : images[0]->object().parent();
    if (const Ref<RowLayout> row = parent ? parent->get<RowLayout>() : nullptr) row->arrange();
}

void readValue(const Json& from, DigitSprites& value, ContentReader& reader) {
    std::string family;
    reader.read(from, family);
    for (std::size_t i = 0; i < value.sprites.size(); ++i) {
        const std::string path = family + "/" + std::to_string(i);
        value.sprites[i] = Sprite::load(path);
        if (!value.sprites[i]) reader.fault("there is no sprite \"" + path + "\"");
    }
}
