#pragma once

#include "game/core/MonoSingleton.h"
#include "game/seasons/DecorationSetupDataBase.h"

#include <vector>

namespace VidorudIvode {

/// What a scene does for one event.
struct SeasonalDecorations {
    engine::Ref<SeasonalEventSO> seasonalEvent; // only its type counts
    DecorationSetupDataBase decorations;

    bool IsActive() const;
    /// Whatever the date. The template's load ends with `owner`.
    void EnableAllDecorations(engine::Component& owner) const { decorations.SetupDecorations(owner); }

    void Fields(engine::FieldVisitor& f);
};

/// Decorates a freshly loaded scene. Nothing takes decorations away but a reload.
class SeasonalDecorationsController final : public MonoSingleton<SeasonalDecorationsController> {
public:
    /// Applies the sets of all active events, in list order.
    void TryToEnableCurrentEventDecorations();
    bool AreAnyDecorationsAvailable() const;
    bool AreDecorationsActive() const { return areDecorationsActive; }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<SeasonalDecorations> seasonalDecorations;
    bool areDecorationsActive = false;
};

} // namespace VidorudIvode
