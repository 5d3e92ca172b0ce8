/*
 * Declares the item classes so that headers can hold pointers and references to them; using their
 * members takes the full header.
 */
#pragma once

namespace VidorudIvode {

class ActionBase;
class BoundsCollider;
class BoxColliderBase;
class ClickActionBase;
class ClickHandler;
class ClickPointerEvents;
class DragController;
class DragControllerBase;
class GroundCollider;
class InputHandler;
class ItemBase;
class ItemDraggable;
class ItemDraggableBase;
class ItemID;
class ItemIDMapperContainer;
class ObstacleColliderBase;
class OrderController;
class OverlapCollider;
class TriggerEnterComponent;

} // namespace VidorudIvode
