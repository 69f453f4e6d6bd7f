#include "Flicker.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/effects/Camera.h"
#include "engine/effects/Effects.h"
#include "engine/input/Input.h"
#include "platform/Screen.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>
#include <vector>

namespace {

/// Draws with all cameras' near planes moved a little: depths are rounded in another way, and all else is the same.
Picture draw(float nearPlanes) {
    static Screen screen("Album", glm::ivec2(world().input->screenSize()), true);
    const std::vector<Camera*>& cameras = world().effects->camerasByDepth();
    std::vector<float> usual;
    for (Camera* camera : cameras) usual.push_back(std::exchange(camera->nearest, camera->nearest * nearPlanes));
    screen.draw();
    for (std::size_t i = 0; i < cameras.size(); ++i) cameras[i]->nearest = usual[i];
    return screen.picture();
}

} // namespace

Picture takePicture(const std::string& of) {
    constexpr int Seen = 30;                  // a change of a colour, of 255
    constexpr int Allowed = 1280 * 720 / 100; // one of so many pixels may flicker
    constexpr std::array<std::uint8_t, 4> Mark{255, 0, 255, 255};
    const Picture picture = draw(1), other = draw(1.013F);
    Picture marked = picture;
    const std::size_t row = std::size_t(picture.width) * Mark.size();
    int count = 0;
    for (std::size_t i = row; i < picture.pixels.size(); i += Mark.size()) {
        const auto changes = [&](std::size_t at) { return std::abs(picture.pixels[at] - other.pixels[at]) > Seen; };
        if (!changes(i) && !changes(i + 1) && !changes(i + 2)) continue;
        std::ranges::copy(Mark, &marked.pixels[i]);
        // A line of single pixels is a surface at the height of the eye: that one has no depth to speak of.
        count += std::equal(Mark.begin(), Mark.end(), &marked.pixels[i - row]);
    }
    if (count * Allowed > picture.width * picture.height) {
        const std::string file = "build/pictures/flicker/" + of + ".png";
        savePicture(marked, file);
        Log::fault("{} pixels flicker in {}", count, file);
    }
    return picture;
}
