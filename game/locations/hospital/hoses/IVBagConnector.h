#pragma once

#include "game/core/records/ISavableComponent.h"
#include "game/locations/hospital/hoses/Tether.h"

#include <string>

namespace VidorudIvode {

/// The end of an IV line. It remembers the stand that it belongs to.
class IVBagConnector final : public HoseEnd, public ISavableComponent {
public:
    std::string BagID; // empty while unpaired

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }
};

} // namespace VidorudIvode
