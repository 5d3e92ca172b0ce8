/*
 * Declares the outfit types by name, so that headers using only pointers or references compile
 * without the definitions.
 */
#pragma once

namespace VidorudIvode {

struct AttachmentData;
class AttachmentsHandler;
class CategoriesSO;
class ColorPalette;
class DressUpCategoriesSettings;
struct DressUpItemData;
class ItemBaseSO;
class SkinData;
class StylingDraggableDataSO;

} // namespace VidorudIvode
