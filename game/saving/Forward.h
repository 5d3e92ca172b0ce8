#pragma once

#include "engine/core/Ref.h"
#include "engine/reflection/Dictionary.h"

#include <string>

namespace VidorudIvode {

class ISavableComponent;
class SavableAvatar;
class SavableItem;
class SavableStaticContainer;
class SavableStaticItem;
struct SavableItemData;
struct SavableStaticContainerData;

/// What on an object keeps a state of its own, each under a key that is the same in all records.
using SavableComponents = engine::Dictionary<std::string, engine::Ref<ISavableComponent>>;

} // namespace VidorudIvode
