#include "platform/Sheet.h"

#include "engine/Log.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

namespace {

constexpr int MarkSide = 96;
constexpr int MarksInRow = Sheet::Side / MarkSide;
constexpr int RulerSize = 200; // of the letters whose widths are taken
constexpr int MarkRows = (static_cast<int>(Mark::Count) + MarksInRow - 1) / MarksInRow;

// ---------------------------------------------------------------- figures
// Each tells how far a place is from the outline, below 0 inside. The figure reaches from -1 to 1, y is up.

float line(Vec2 at, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    const float along = glm::clamp(glm::dot(at - from, way) / glm::dot(way, way), 0.0F, 1.0F);
    return glm::distance(at, from + way * along);
}

float polygon(Vec2 at, const std::vector<Vec2>& corners) {
    float nearest = 1e9F;
    bool inside = false;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        nearest = std::min(nearest, line(at, a, b));
        if ((a.y > at.y) != (b.y > at.y) && at.x < a.x + (at.y - a.y) / (b.y - a.y) * (b.x - a.x)) inside = !inside;
    }
    return inside ? -nearest : nearest;
}

/// Points at even angles, the first at the top; every second one at the inner distance.
std::vector<Vec2> wheel(int count, float inner) {
    std::vector<Vec2> corners;
    for (int i = 0; i < count; ++i) {
        const float angle = glm::radians(360.0F * static_cast<float>(i) / static_cast<float>(count));
        corners.push_back(Vec2(std::sin(angle), std::cos(angle)) * (i % 2 ? inner : 1));
    }
    return corners;
}

float distanceTo(Mark figure, Vec2 at) {
    static const std::vector<Vec2> arrow{{-1, 0.35F},   {0.1F, 0.35F},  {0.1F, 0.9F}, {1, 0},
                                         {0.1F, -0.9F}, {0.1F, -0.35F}, {-1, -0.35F}};
    static const std::vector<Vec2> bolt{{0.25F, 1},   {-0.6F, -0.15F}, {-0.05F, -0.15F},
                                        {-0.25F, -1}, {0.6F, 0.2F},    {0.05F, 0.2F}};
    static const std::vector<Vec2> star = wheel(10, 0.45F), hexagon = wheel(6, 1);
    static const std::vector<Vec2> triangle{{0, 0.9F}, {1, -0.85F}, {-1, -0.85F}};
    static const std::vector<Vec2> diamond{{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    static const std::vector<Vec2> wedge{{-0.86F, 0}, {-0.4F, 0.5F}, {0, 0.6F}, {0.4F, 0.5F}, {0.86F, 0}, {0, -0.95F}};
    static const std::vector<Vec2> tip{{0, 1}, {0.57F, -0.05F}, {0, -0.35F}, {-0.57F, -0.05F}};
    constexpr float Stroke = 0.24F; // half the width of a line
    const Vec2 side(std::abs(at.x), at.y);
    switch (figure) {
    case Mark::Disc: return glm::length(at) - 1;
    case Mark::Ring: return std::abs(glm::length(at) - 0.84F) - 0.16F;
    case Mark::Triangle: return polygon(at, triangle);
    case Mark::Arrow: return polygon(at, arrow);
    case Mark::Diamond: return polygon(at, diamond);
    case Mark::Hexagon: return polygon(at, hexagon);
    case Mark::Star: return polygon(at, star);
    case Mark::Heart: // two discs over a wedge
        return std::min(glm::distance(side, Vec2(0.46F, 0.35F)) - 0.52F, polygon(at, wedge));
    case Mark::Drop: return std::min(glm::distance(at, Vec2(0, -0.35F)) - 0.65F, polygon(at, tip));
    case Mark::Bolt: return polygon(at, bolt);
    case Mark::Cross:
        return std::min(line(at, Vec2(-0.7F), Vec2(0.7F)), line(at, Vec2(-0.7F, 0.7F), Vec2(0.7F, -0.7F))) - Stroke;
    case Mark::Plus:
        return std::min(line(at, Vec2(-0.75F, 0), Vec2(0.75F, 0)), line(at, Vec2(0, -0.75F), Vec2(0, 0.75F))) - Stroke;
    case Mark::Tick:
        return std::min(line(at, Vec2(-0.75F, 0), Vec2(-0.2F, -0.6F)),
                        line(at, Vec2(-0.2F, -0.6F), Vec2(0.75F, 0.6F))) -
               Stroke;
    case Mark::Square: return std::max(side.x, std::abs(at.y)) - 0.9F;
    default: return 1;
    }
}

/// How much of a soft mark there is at a place.
float softness(Mark mark, Vec2 at) {
    const float edge = std::max(0.0F, 1 - glm::length(at));
    switch (mark) {
    case Mark::Spark:
        return std::pow(std::max(0.0F, 1 - std::abs(at.x)), 1.5F) * std::max(0.0F, 1 - std::abs(at.y) * 4);
    case Mark::Smoke: return std::min(1.0F, edge * 1.6F) * (0.8F + 0.2F * std::sin(at.x * 7) * std::cos(at.y * 6 + 1));
    default: return edge * edge * (3 - 2 * edge);
    }
}

} // namespace

Sheet::Sheet() : pixels_(Side * Side) {
    drawMarks();
    if (TTF_Init() != 0 || !findFont()) Log::fault("no font with Chinese letters was found: texts stay empty");
}

Sheet::~Sheet() {
    closeFont();
    TTF_Quit();
}

/// The Chinese font with a bold cut, for thin strokes get lost on a phone; else any that has the letters.
bool Sheet::findFont() {
    constexpr int Simplified = 2; // of the file's faces
    std::vector<std::filesystem::path> others;
    std::error_code none;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(
             "/usr/share/fonts", std::filesystem::directory_options::skip_permission_denied, none)) {
        const std::filesystem::path& path = entry.path();
        if (path.filename() == "NotoSansCJK-Bold.ttc" && openFont(path, Simplified)) return true;
        const std::string ending = path.extension();
        if (ending == ".ttc" || ending == ".ttf" || ending == ".otf") others.push_back(path);
    }
    return std::ranges::any_of(others, [this](const auto& path) { return openFont(path); });
}

bool Sheet::openFont(const std::filesystem::path& path, int face) {
    // Each letter reads here and there in the file, which takes longer than to draw it, unless it lies in memory. To
    // read all of it first would take longer still.
    const int file = ::open(path.c_str(), O_RDONLY);
    if (file < 0) return false;
    std::error_code none;
    fontBytes_ = std::filesystem::file_size(path, none);
    void* const memory = mmap(nullptr, fontBytes_, PROT_READ, MAP_PRIVATE, file, 0);
    ::close(file);
    if (memory == MAP_FAILED) return false;
    fontFile_ = memory;
    const auto open = [&](int size) {
        return TTF_OpenFontIndexRW(SDL_RWFromConstMem(fontFile_, static_cast<int>(fontBytes_)), 1, size, face);
    };
    font_ = open(32);
    ruler_ = open(RulerSize);
    if (font_ && ruler_ && TTF_GlyphIsProvided32(font_, U'中')) {
        TTF_SetFontHinting(font_, TTF_HINTING_LIGHT);
        return true;
    }
    closeFont();
    return false;
}

void Sheet::closeFont() {
    for (TTF_Font** font : {&font_, &ruler_})
        if (*font) TTF_CloseFont(std::exchange(*font, nullptr));
    if (fontFile_) munmap(std::exchange(fontFile_, nullptr), fontBytes_);
}

Sheet::Piece Sheet::piece(Mark mark) {
    const int number = static_cast<int>(mark);
    const Vec2 from = Vec2(number % MarksInRow, number / MarksInRow) * static_cast<float>(MarkSide);
    return {from + 1.0F, from + static_cast<float>(MarkSide - 1)};
}

void Sheet::drawMarks() {
    for (int number = 0; number < static_cast<int>(Mark::Count); ++number) {
        const Mark mark = static_cast<Mark>(number);
        const Piece place = piece(mark);
        const Vec2 middle = (place.from + place.to) / 2.0F, half = (place.to - place.from) / 2.0F;
        for (int y = 0; y < MarkSide; ++y)
            for (int x = 0; x < MarkSide; ++x) {
                const glm::ivec2 pixel = glm::ivec2(place.from) - 1 + glm::ivec2(x, y);
                const Vec2 at = (Vec2(pixel) + 0.5F - middle) / half * Vec2(1, -1);
                const float ink = mark <= Mark::LastFigure ? 0.5F - distanceTo(mark, at / FigureSize) / FigureReach / 2
                                                           : softness(mark, at);
                pixels_[static_cast<std::size_t>(pixel.y * Side + pixel.x)].ink =
                    static_cast<std::uint8_t>(glm::clamp(ink, 0.0F, 1.0F) * 255 + 0.5F);
            }
    }
    pen_ = {0, MarkRows * MarkSide};
}

int Sheet::letterSize(float pixels) {
    const int exact = std::clamp(static_cast<int>(std::lround(pixels)), 6, 256);
    const int step = exact <= 64 ? 1 : exact <= 128 ? 4 : 16;
    return (exact + step - 1) / step * step;
}

float Sheet::width(char32_t letter) {
    const auto [entry, isNew] = widths_.try_emplace(letter, 0.0F);
    if (isNew && ruler_) {
        int advance = 0;
        TTF_GlyphMetrics32(ruler_, letter, nullptr, nullptr, nullptr, nullptr, &advance);
        entry->second = static_cast<float>(advance) / RulerSize;
    }
    return entry->second;
}

const Sheet::Letter& Sheet::letter(char32_t letter, int size) {
    const auto [entry, isNew] = letters_.try_emplace(std::uint64_t{letter} << 32 | static_cast<unsigned>(size));
    if (isNew && font_) entry->second = draw(letter, size);
    return entry->second;
}

void Sheet::tidy() {
    constexpr int Reserve = Side / 4; // rows for what the next picture may bring: letters without room don't show
    if (!full_ && pen_.y < Side - Reserve) return;
    letters_.clear();
    pen_ = {0, MarkRows * MarkSide};
    std::ranges::fill(pixels_.begin() + pen_.y * Side, pixels_.end(), Pixel{});
    changed_ = {pen_.y, Side};
    rowHeight_ = 0;
    full_ = false;
}

bool Sheet::makeRoom(glm::ivec2 extent) {
    if (pen_.x + extent.x > Side) {
        pen_ = {0, pen_.y + rowHeight_};
        rowHeight_ = 0;
    }
    full_ = full_ || pen_.y + extent.y > Side;
    return !full_;
}

Sheet::Letter Sheet::draw(char32_t letter, int size) {
    if (fontSize_ != size) {
        fontSize_ = size;
        TTF_SetFontSize(font_, size);
    }
    Letter drawn;
    int left = 0;
    if (TTF_GlyphMetrics32(font_, letter, &left, nullptr, nullptr, nullptr, nullptr) != 0) return drawn;
    SDL_Surface* const picture = TTF_RenderGlyph32_Blended(font_, letter, {255, 255, 255, 255});
    if (!picture) return drawn; // a space

    // Only what has ink goes on the sheet, with the edge around it.
    const int edge = std::clamp(size / 16, 1, 3), margin = 2 * edge + 1, width = picture->w + 2 * margin;
    std::vector<std::uint8_t> inks(static_cast<std::size_t>(width * (picture->h + 2 * margin)));
    glm::ivec2 from(picture->w, picture->h), to(0);
    for (int y = 0; y < picture->h; ++y) {
        const auto* row = static_cast<const std::uint8_t*>(picture->pixels) + y * picture->pitch;
        std::uint8_t* const ink = &inks[static_cast<std::size_t>((y + margin) * width + margin)];
        for (int x = 0; x < picture->w; ++x) {
            ink[x] = reinterpret_cast<const std::uint32_t*>(row)[x] >> 24;
            if (ink[x] == 0) continue;
            from = glm::min(from, {x, y});
            to = glm::max(to, {x + 1, y + 1});
        }
    }
    from -= edge + 1;
    to += edge + 1;
    const glm::ivec2 extent = to - from;

    if (extent.x > 2 * (edge + 1) && makeRoom(extent)) {
        std::vector<std::uint8_t> most;
        for (int y = 0; y < extent.y; ++y) {
            const std::uint8_t* const ink =
                &inks[static_cast<std::size_t>((from.y + y + margin) * width)] + from.x + margin;
            most.assign(static_cast<std::size_t>(extent.x), 0);
            for (int dy = -edge; dy <= edge; ++dy)
                for (int dx = -edge; dx <= edge; ++dx) {
                    if (dx * dx + dy * dy > edge * edge + 1) continue;
                    const std::uint8_t* const near = ink + dy * width + dx;
                    for (int x = 0; x < extent.x; ++x) most[x] = std::max(most[x], near[x]);
                }
            Pixel* const row = &pixels_[static_cast<std::size_t>((pen_.y + y) * Side + pen_.x)];
            for (int x = 0; x < extent.x; ++x) row[x] = {ink[x], most[x]};
        }
        const int base = TTF_FontAscent(font_), origin = std::max(0, -left);
        drawn = {
            {Vec2(pen_), Vec2(pen_ + extent)}, Vec2(from.x - origin, base - to.y), Vec2(to.x - origin, base - from.y)};
        changed_ = {std::min(changed_.from, pen_.y), std::max(changed_.to, pen_.y + extent.y)};
        pen_.x += extent.x;
        rowHeight_ = std::max(rowHeight_, extent.y);
    }
    SDL_FreeSurface(picture);
    return drawn;
}
