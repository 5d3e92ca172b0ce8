#pragma once

// For headers that need only the type: a new scene or sound then recompiles no more than the sources that name one.

namespace VidorudIvode {
enum class SceneNames : int;
}

namespace SoundSystem {
enum class AudioClipName : int;
}
