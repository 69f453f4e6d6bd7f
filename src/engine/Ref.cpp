#include "engine/Ref.h"

#include <vector>

namespace {
/// The table lives as long as the process, so that references in statics may outlive every world.
struct Slots {
    std::vector<std::uint32_t> generations = std::vector<std::uint32_t>(1);
    std::vector<std::uint32_t> free;
};
Slots& slots() {
    static Slots* all = new Slots;
    return *all;
}
} // namespace

std::uint32_t* ObjectHandle::generations = slots().generations.data();

ObjectHandle ObjectHandle::take() {
    Slots& all = slots();
    if (all.free.empty()) {
        all.generations.push_back(1);
        generations = all.generations.data();
        return {static_cast<std::uint32_t>(all.generations.size() - 1), 1};
    }
    const std::uint32_t slot = all.free.back();
    all.free.pop_back();
    return {slot, all.generations[slot]};
}

void ObjectHandle::release() {
    if (!alive()) return;
    Slots& all = slots();
    if (++all.generations[slot] == 0) all.generations[slot] = 1;
    all.free.push_back(slot);
}

void detail::throwEmptyRef(std::string_view type) { throw EmptyRef("used an empty reference to " + std::string(type)); }
