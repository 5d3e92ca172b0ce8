#pragma once

#include "game/core/MonoSingleton.h"

#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The analytics of the dress-up screen.
class AvatarCustomizationEventsTracker final : public MonoSingleton<AvatarCustomizationEventsTracker> {
public:
    static void AddSelectedItem(std::string_view itemName);
    /// Only for an item that was chosen during this visit.
    static void TryTrackSelectedCloth(std::string_view itemName);
    static void TrackAvatarHeight(float sliderValue);
    static void TrackAvatarHeightModifiedFirstTime();

private:
    bool IsSelected(std::string_view itemName) const;

    std::vector<std::string> selectedItems;
};

} // namespace VidorudIvode
