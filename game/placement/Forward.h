/*
 * Names placement types without defining them, for headers that need only references or pointers
 * to them.
 */
#pragma once

namespace VidorudIvode {

class InteractionInfo;
class InteractionsController;
class ItemsContainer;
class OverlapInteraction;
class OverlapPriorityController;
class PlacementBase;
class PlacementBounceSO;
class PlacementCurveSO;
class PlacementSelf;
struct PlacementReactionData;

} // namespace VidorudIvode
