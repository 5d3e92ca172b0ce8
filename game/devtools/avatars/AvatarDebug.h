#pragma once

#include "services/devtools/console/DevOverlay.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationController;

/// Lists, at its object's place, the animations that an avatar plays (green) and the skins that it shows (yellow).
class AvatarDebug final : public Kivorra::DevOverlay {
public:
    using Names = std::vector<std::string>;

    // The preferences that switch the lists: 1 is on.
    static constexpr const char* kAnimationsKey = "animation_debugging";
    static constexpr const char* kSkinsKey = "skins_debugging";

    void Init(AnimationController* newController);
    /// Reads the preferences. The object is shown while either list is on.
    void RefreshSettings();

    void ClearSkinInfo();
    void AddActiveSkin(const std::string& name); // of a worn item or an emotion
    void AddItemSkin(const std::string& name);   // of an item animation

    // Empty while the list is off.
    Names ShownAnimations() const;
    Names ShownSkins() const { return isSkinsDebuggingEnabled ? AllSkins : Names(); }

    void Fields(engine::FieldVisitor& f) override;

private:
    void Draw() override;

    engine::Ref<AnimationController> controller;
    Names ActiveSkins;
    Names ItemSkins;
    Names AllSkins; // in the order in which they were merged
    bool isAnimationsDebuggingEnabled = false;
    bool isSkinsDebuggingEnabled = false;
};

} // namespace VidorudIvode
