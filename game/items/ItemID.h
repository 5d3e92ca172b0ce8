#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace VidorudIvode {

/// An item's kind: a main id (cup) and a variation id (blue). Both are parsed from the template's name, such as
/// I_12_1_Cup, so the fields need not repeat them.
class ItemID final : public engine::Component {
public:
    const std::string& PrefabName() const { return prefabName; }
    int MainID() const { return mainId; }
    int VariationID() const { return variationId; }

    // An empty name or a missing id matches nothing, not even another empty one.
    bool IsMatchingPrefabName(const ItemID& other) const { return IsMatchingPrefabName(other.prefabName); }
    bool IsMatchingPrefabName(const std::string& name) const { return !name.empty() && prefabName == name; }
    bool IsMatchingFullID(const ItemID& other) const { return IsMatchingFullID(other.mainId, other.variationId); }
    bool IsMatchingFullID(int otherMain, int otherVariation) const
    {
        return IsMatchingMainID(otherMain) && IsMatchingVariationID(otherVariation);
    }
    bool IsMatchingMainID(const ItemID& other) const { return IsMatchingMainID(other.mainId); }
    bool IsMatchingMainID(int other) const { return mainId != kNone && mainId == other; }
    bool IsMatchingVariationID(const ItemID& other) const { return IsMatchingVariationID(other.variationId); }
    bool IsMatchingVariationID(int other) const { return variationId != kNone && variationId == other; }

    /// For a component added at run time: parses the ids from the object's name.
    void InitializeFromOutside();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    static constexpr int kNone = -1;

    bool ReadName();

    std::string prefabName;
    int mainId = kNone;
    int variationId = kNone;
};

} // namespace VidorudIvode
