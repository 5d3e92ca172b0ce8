/*
 * Keeps one reference per run to the open screen, which Current() reads back as a pointer and
 * SetCurrent() overwrites.
 */
#include "game/people/outfits/DressUpScreen.h"

#include "engine/core/PerRun.h"
#include "engine/core/Ref.h"

namespace VidorudIvode {

namespace {
engine::PerRun<engine::Ref<DressUpScreen>> current;
} // namespace

DressUpScreen* DressUpScreen::Current() { return current->Get(); }
void DressUpScreen::SetCurrent(DressUpScreen* screen) { *current = screen; }

} // namespace VidorudIvode
