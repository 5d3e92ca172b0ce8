/*
 * Declares the hand classes so that headers can name them without their definitions.
 */
#pragma once

namespace VidorudIvode {

class AvatarPlaceholder;
class BothHandsPlacement;
class HandPlacement;
class HandPlacementBase;
class HandPlacementSortingOrderController;
class SeekItemController;
class SeekItemsManager;

} // namespace VidorudIvode
