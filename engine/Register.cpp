#include "engine/Register.h"

#include "engine/assets/Assets.h"

void RegisterEngine(engine::Types&) { engine::Assets::AddCoreKinds(); }
