#pragma once

#include "game/devtools/avatars/AvatarDebug.h"

namespace VidorudIvode {

/// On each avatar. Makes its debug overlay when that is first wanted.
class AvatarDebugManager final : public engine::Component {
public:
    /// Never destroys the overlay: the preferences decide what it shows.
    void EnableAvatarDebugging(bool enable);
    bool IsAvatarDebuggingEnabled() const { return avatarDebug && avatarDebug->GetObject().IsActiveItself(); }
    /// The overlay, for the outfit engine to list its skins in. Null unless it is shown.
    AvatarDebug* ShownOverlay() const { return IsAvatarDebuggingEnabled() ? avatarDebug.Get() : nullptr; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<AvatarDebug> avatarDebugPrefab;
    engine::Ref<AnimationController> controller;
    engine::Ref<AvatarDebug> avatarDebug;
};

} // namespace VidorudIvode
