/*
 * Adds one to the SavedStats integer named statName at each click of the SpriteButton beside it,
 * and keeps no count of its own.
 */
#include "game/widgets/buttons/ClickCounter.h"

#include "engine/reflection/Fields.h"
#include "game/core/records/SavedStats.h"
#include "game/widgets/buttons/SpriteButton.h"

namespace VidorudIvode {

void ClickCounter::Fields(engine::FieldVisitor& f)
{
    f("statName", statName);
    f.Getter("Count", this, &ClickCounter::Count);
}

void ClickCounter::Created()
{
    // Without a SpriteButton nothing is counted, but Count still reads the stat.
    if (auto* button = Get<SpriteButton>())
        button->OnClick.Add(this, &ClickCounter::OnClick);
}

int ClickCounter::Count() const { return SavedStats::GetInt(statName); }

void ClickCounter::OnClick() { SavedStats::SetInt(statName, Count() + 1); }

} // namespace VidorudIvode
