#pragma once

/// The axis along which the camera shakes.
enum class CameraShakeType : int {
    DepthShark = 0,      ///< toward the road and back
    HorizontalShark = 1, ///< along it
    VerticalShark = 2,
};
