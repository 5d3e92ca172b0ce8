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

/// An object's savable components, by the key under which each is stored in its record.
using SavableComponents = engine::Dictionary<std::string, engine::Ref<ISavableComponent>>;

} // namespace VidorudIvode
