#pragma once

#include "tools/content/Picture.h"
#include "tools/content/wardrobe/Cut.h"
#include "tools/content/wardrobe/Garments.h"
#include "tools/content/wardrobe/Palettes.h"
#include "tools/content/wardrobe/WardrobeItem.h"

#include <list>
#include <map>

namespace content {

/// Everything that avatars can wear, read from the tables and drawings in content/wardrobe.
class Catalogue {
public:
    Catalogue(const std::vector<Source>& sources, Faults& faults);

    const Palettes& GetPalettes() const { return palettes; }
    const WardrobeItem* Find(const std::string& id) const;
    /// By their paths in the Clothes bundle.
    const std::map<std::string, Picture>& Pictures() const { return pictures; }

    /// The item assets, categories, palettes and template skins. `sprites` holds the drawn pictures.
    std::vector<Product> Write(const std::vector<Product>& sprites);

private:
    struct CutFile {
        const Source* source;
        Cut cut;
    };

    void ReadSlots(const Source& part);
    void ReadCut(const Source& source);
    void ReadItems(const Source& table);
    void ReadItem(WardrobeItem& item);
    void AddCut(WardrobeItem& item, const TablePlace& name);
    void AddLayer(WardrobeItem& item, const CutFile& file, const std::string& cutName, const CutLayer& layer);
    void AddPrint(WardrobeItem& item, const CutLayer& layer);
    void AddPiecesOfExtras(WardrobeItem& item);
    void Check(const WardrobeItem& item) const;
    ItemPiece MakePiece(std::string imageName, const std::string& key, const std::string& slot,
                        const CutLayer& layer) const;
    const Source* FindDrawing(const TablePlace& name, std::string_view folder) const;
    int SlotOrder(const std::string& slot) const;

    Faults& faults;
    std::vector<std::string> slots;                // of the skeleton, back to front
    std::map<std::string, const Source*> drawings; // "patterns/Dots"
    std::map<std::string, CutFile> cuts;
    Palettes palettes;
    Garments garments;
    std::list<engine::Document> tables; // the items point into them
    std::vector<WardrobeItem> items;
    std::map<std::string, Picture> pictures;
};

} // namespace content
