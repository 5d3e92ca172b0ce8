#pragma once

namespace VidorudIvode {

class InteractionInfo;
class InteractionsController;
class ItemsContainer;
class OverlapInteraction;
class PlacementBase;
class PlacementBounceSO;
class PlacementCurveSO;
struct PlacementReactionData;

} // namespace VidorudIvode
