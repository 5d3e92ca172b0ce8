/*
 * Defines the colours with which the picture tests compare pixels.
 */
#pragma once

#include "engine/render/Image.h"

constexpr engine::Pixel kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255};
constexpr engine::Pixel kHalfBlue{0, 0, 255, 128}, kNothing{};
