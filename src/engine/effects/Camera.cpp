#include "engine/effects/Camera.h"

#include "engine/World.h"
#include "engine/content/ContentReader.h"
#include "engine/effects/Effects.h"
#include "engine/input/Input.h"

#include <glm/gtc/matrix_transform.hpp>

static const Registered<Camera> registeredCamera;

void Camera::onEnable() { world().effects->cameras.push_back(this); }
void Camera::onDisable() { std::erase(world().effects->cameras, this); }

static Vec2 screenSize() { return world().input->screenSize(); }

float Camera::aspect() const { return screenSize().x / screenSize().y; }

float Camera::span() const {
    if (height > 0) return height;
    return 2 * std::tan(glm::radians(fieldOfView) / 2) * std::max(1.0F, narrowest / aspect());
}

Mat4 Camera::view() const {
    const Mat4 turned = glm::mat4_cast(glm::conjugate(object().rotation()));
    return glm::translate(turned, -object().position());
}

Mat4 Camera::projection() const {
    if (height <= 0) return glm::perspectiveLH_NO(2 * std::atan(span() / 2), aspect(), nearest, farthest);
    const Vec2 half = Vec2(aspect(), 1) * (height / 2);
    return glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, nearest, farthest);
}

/// Half of the world's width and height that is seen at a distance.
static Vec2 halfSeen(const Camera& camera, float ahead) {
    const float half = camera.span() / 2 * (camera.height > 0 ? 1 : ahead);
    return {half * camera.aspect(), half};
}

Vec3 Camera::toScreen(Vec3 world) const {
    const Vec3 seen(view() * Vec4(world, 1));
    const Vec2 part = Vec2(seen) / halfSeen(*this, seen.z);
    return {(part + 1.0F) / 2.0F * screenSize(), seen.z};
}

Vec3 Camera::toWorld(Vec3 screen) const {
    const Vec2 part = Vec2(screen) / screenSize() * 2.0F - 1.0F;
    return object().position() + object().rotation() * Vec3(part * halfSeen(*this, screen.z), screen.z);
}

void readValue(const Json& from, Camera::Seen& seen, ContentReader& reader) {
    std::vector<std::string> names;
    reader.read(from, names);
    seen.layers = 0;
    for (const std::string& name : names)
        if (Layers::number(name) < 0)
            reader.fault("there is no layer \"" + name + "\"");
        else
            seen.layers |= Layers::mask(name);
}
