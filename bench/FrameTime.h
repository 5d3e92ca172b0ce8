#pragma once

/// The length of one frame at 60 frames a second, in seconds.
constexpr double kFrame = 1 / 60.0;
