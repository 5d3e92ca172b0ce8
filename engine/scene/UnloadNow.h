#pragma once

namespace engine {

/// Unloads every scene inside the call and cancels the loads that wait. Kept objects stay, beside an empty active
/// scene. The objects are freed at once, so no code of theirs may be on the call stack.
void UnloadScenesNow();

} // namespace engine
