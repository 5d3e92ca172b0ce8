/*
 * Turns colours given as bytes into the engine's float colours at compile time, and names a fixed
 * set of them.
 */
#pragma once

#include "engine/core/Color.h"

/// Colours for log lines, so that a topic stands out in the log viewer.
namespace VidorudIvode::Colors {

// Channels run from 0 to 255 and are not clamped: 510 would become 2. Alpha is fixed at 1.
constexpr engine::Color FromBytes(int r, int g, int b)
{
    // The casts come before the division, since in integers 165 / 255 would be 0 instead of about
    // 0.647.
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255, 1};
}

inline constexpr engine::Color red = FromBytes(255, 0, 0);
inline constexpr engine::Color green = FromBytes(0, 255, 0);
inline constexpr engine::Color yellow = FromBytes(255, 235, 4);
inline constexpr engine::Color orange = FromBytes(255, 165, 0);
inline constexpr engine::Color lightOrange = FromBytes(255, 203, 121);
inline constexpr engine::Color darkOrange = FromBytes(201, 114, 0);
inline constexpr engine::Color lightBlue = FromBytes(93, 120, 255);
inline constexpr engine::Color purple = FromBytes(128, 0, 128);
inline constexpr engine::Color lightPurple = FromBytes(175, 94, 255);
inline constexpr engine::Color lightPink = FromBytes(255, 93, 163);
inline constexpr engine::Color lightYellow = FromBytes(255, 255, 82);
inline constexpr engine::Color lightRed = FromBytes(250, 95, 98);
inline constexpr engine::Color lightGreen = FromBytes(136, 255, 112);

} // namespace VidorudIvode::Colors
