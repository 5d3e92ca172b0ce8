#pragma once

#include "engine/frame/Frame.h"

/// Steps the bare engine. Tests that play the whole game step it through `Play`.
inline void Frames(int count, double seconds = 1 / 60.0)
{
    for (int i = 0; i < count; ++i)
        engine::Frame::Step(seconds);
}
