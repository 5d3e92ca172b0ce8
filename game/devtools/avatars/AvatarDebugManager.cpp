/*
 * Copies an avatar's debug overlay from its template on the first request, and later has that same
 * copy reread its settings.
 */
#include "game/devtools/avatars/AvatarDebugManager.h"

#include "engine/platform/Preferences.h"
#include "engine/reflection/Fields.h"
#include "game/people/animation/AnimationController.h"

namespace VidorudIvode {

void AvatarDebugManager::Fields(engine::FieldVisitor& f)
{
    f("avatarDebugPrefab", avatarDebugPrefab);
    f("controller", controller);
}

void AvatarDebugManager::Created()
{
    if (engine::Preferences::Whole(AvatarDebug::kAnimationsKey) == 1)
        EnableAvatarDebugging(true);
}

void AvatarDebugManager::EnableAvatarDebugging(bool enable)
{
    if (enable && !avatarDebug) {
        avatarDebug = engine::Copy(*avatarDebugPrefab, &GetObject());
        avatarDebug->Init(controller.Get());
    }
    // Runs for `enable` false as well, since an existing overlay has to reread the preferences to
    // hide itself.
    if (avatarDebug)
        avatarDebug->RefreshSettings();
}

} // namespace VidorudIvode
