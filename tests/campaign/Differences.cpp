/// Lays the pictures that differ between two folders side by side on a sheet, the most different first:
///
///     differences BEFORE AFTER SHEET.png
///
/// A third column marks where they differ. `tools/differences` takes the pictures.
#include "SmallPicture.h"
#include "platform/Sheet.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <set>
#include <stdexcept>
#include <string>

#include <fmt/core.h>
#include <png.h>

namespace fs = std::filesystem;

namespace {

constexpr int Bytes = 4;

Picture readSmall(const fs::path& file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&image, file.c_str())) throw std::runtime_error("can't read " + file.string());
    image.format = PNG_FORMAT_RGBA;
    Picture picture{static_cast<int>(image.width), static_cast<int>(image.height), {}};
    picture.pixels.resize(PNG_IMAGE_SIZE(image));
    png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr);
    return smallPicture(picture);
}

struct Difference {
    std::string name;
    Picture before, after;
    double weight;
};

/// That of the colour of a pixel which has changed most, of 255.
int changeAt(std::size_t pixel, const Picture& before, const Picture& after) {
    int change = 0;
    for (std::size_t i = pixel; i < pixel + 3; ++i)
        change = std::max(change, std::abs(after.pixels[i] - before.pixels[i]));
    return change;
}

/// Squares: a digit that is another one weighs more than edges that have moved by a part of a pixel.
double weigh(const Picture& before, const Picture& after) {
    if (before.width != after.width || before.height != after.height) throw std::runtime_error("the sizes differ");
    double weight = 0;
    for (std::size_t i = 0; i < after.pixels.size(); i += Bytes) weight += std::pow(changeAt(i, before, after), 2);
    return weight;
}

/// A pale copy with marks where something has changed, large enough to be seen.
Picture mark(const Picture& before, const Picture& after) {
    constexpr int Seen = 8;
    constexpr std::uint8_t Mark[]{230, 0, 120, 255};
    Picture marked = after;
    for (std::uint8_t& color : marked.pixels) color = 192 + color / 4;
    const std::size_t row = std::size_t(after.width) * Bytes;
    for (std::size_t i = row; i + row < after.pixels.size(); i += Bytes)
        if (changeAt(i, before, after) > Seen)
            for (const std::size_t at : {i, i - Bytes, i + Bytes, i - row, i + row})
                std::copy_n(Mark, Bytes, &marked.pixels[at]);
    return marked;
}

/// A white page that pictures and names are put on.
class Page {
public:
    Page(int width, int height) : picture_{width, height, std::vector<std::uint8_t>(width * height * Bytes, 255)} {}

    void put(const Picture& part, int left, int top) {
        for (int y = 0; y < part.height; ++y)
            std::copy_n(&part.pixels[std::size_t(y) * part.width * Bytes], part.width * Bytes, &at(left, top + y));
    }

    void write(const std::string& text, int left, int base, int size) {
        float pen = left;
        for (const char character : text) {
            const Sheet::Letter letter = letters_.letter(character, size);
            const glm::ivec2 from(letter.piece.from), extent = glm::ivec2(letter.piece.to) - from;
            for (int y = 0; y < extent.y; ++y)
                for (int x = 0; x < extent.x; ++x) {
                    const int ink = letters_.pixels()[std::size_t(from.y + y) * Sheet::Side + from.x + x].ink;
                    std::uint8_t* const pixel =
                        &at(std::lround(pen + letter.from.x) + x, base - std::lround(letter.to.y) + y);
                    for (int i = 0; i < 3; ++i) pixel[i] = pixel[i] * (255 - ink) / 255;
                }
            pen += letters_.width(character) * size;
        }
    }

    void save(const fs::path& file) const { savePicture(picture_, file); }

private:
    std::uint8_t& at(int x, int y) { return picture_.pixels[(std::size_t(y) * picture_.width + x) * Bytes]; }

    Picture picture_;
    Sheet letters_;
};

constexpr std::size_t Most = 60; ///< of them a sheet shows: not every viewer opens a larger one

void layOut(const std::vector<Difference>& found, const fs::path& file) {
    constexpr std::size_t FewRows = 6;
    constexpr int Gap = 6, NameHeight = 26, LetterSize = 18;
    const int shown = std::min(found.size(), Most), columns = found.size() > FewRows ? 2 : 1;
    const int width = found[0].after.width + Gap, height = found[0].after.height + NameHeight;
    Page page(columns * (3 * width + 2 * Gap), (shown + columns - 1) / columns * height + Gap);
    for (int i = 0; i < shown; ++i) {
        const int left = i % columns * (3 * width + 2 * Gap) + Gap, top = i / columns * height + NameHeight;
        page.write(found[i].name + ": before, after, where", left, top - NameHeight / 4, LetterSize);
        page.put(found[i].before, left, top);
        page.put(found[i].after, left + width, top);
        page.put(mark(found[i].before, found[i].after), left + 2 * width, top);
    }
    page.save(file);
}

/// The pictures in the folders of an album, by folder and name.
std::set<std::string> picturesIn(const fs::path& album) {
    std::set<std::string> names;
    if (!fs::exists(album)) return names;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(album))
        if (entry.is_regular_file() && entry.path().parent_path() != album)
            names.insert(fs::relative(entry.path(), album).replace_extension());
    return names;
}

} // namespace

int main(int count, char** words) try {
    if (count != 4) throw std::runtime_error("differences BEFORE AFTER SHEET.png");
    const fs::path before = words[1], after = words[2], sheet = words[3];
    constexpr double Seen = 20000; // a digit or two, or a small mark
    const std::set<std::string> old = picturesIn(before);
    std::vector<Difference> found;
    int compared = 0;
    for (const std::string& name : picturesIn(after)) {
        if (!old.contains(name)) continue;
        ++compared;
        Difference one{name, readSmall(before / (name + ".png")), readSmall(after / (name + ".png"))};
        one.weight = weigh(one.before, one.after);
        if (one.weight > Seen) found.push_back(std::move(one));
    }
    std::ranges::sort(found, std::greater(), &Difference::weight);
    if (compared == 0) throw std::runtime_error("There are no pictures to compare.");
    if (found.empty()) {
        fmt::print("None of {} pictures differs.\n", compared);
        return 0;
    }
    layOut(found, sheet);
    fmt::print("{} of {} pictures differ{}: {}\n", found.size(), compared,
               found.size() > Most ? fmt::format("; the first {}", Most) : "", sheet.string());
} catch (const std::exception& failure) {
    fmt::print(stderr, "{}\n", failure.what());
    return 2;
}
