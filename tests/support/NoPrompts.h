#pragma once

#include "services/base/SavedData.h"

/// For long tests: keeps the rating panel and the avatar bar's marker from appearing over the room.
inline void SuppressPrompts()
{
    Kivorra::SavedData::SetInt("rate_us_panel_shown", 1);
    Kivorra::SavedData::SetInt("SELECTION_BAR_OPENED", 1);
}
