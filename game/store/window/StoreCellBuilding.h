#pragma once

#include <memory>

#include "game/store/window/StandardCellFactory.h"

// Puts the store's cells together: a `StoreCellBuilding` orders the kind of `StoreCell` that suits a product,
// and the cell asks its factory for each decoration. These objects are needed only while the cells are being
// built.
namespace Slots {

class StoreCell {
public:
    explicit StoreCell(std::unique_ptr<IStoreCellFactory> factory) : storeCellFactory(std::move(factory)) {}
    virtual ~StoreCell() = default;

    virtual void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent) const = 0;

protected:
    // The cell is named after the product's short code.
    void CreateProductCell(const StoreProduct& product, const char* defaultName,
                           Engine::SceneObject& cellParent) const;

    const std::unique_ptr<IStoreCellFactory> storeCellFactory;
};

struct StandardStoreCell : StoreCell {
    using StoreCell::StoreCell;
    void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent) const override;
};

struct AnnuityStoreCell : StoreCell {  // has no default template
    using StoreCell::StoreCell;
    void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent) const override;
};

struct BonusCollectCell : StoreCell {  // for a `StoreBonusCollect`
    using StoreCell::StoreCell;
    void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent) const override;
};

class StoreCellBuilding {
public:
    virtual ~StoreCellBuilding() = default;
    std::unique_ptr<StoreCell> OrderStoreCell(const StoreProduct& product,
                                              Engine::SceneObject& cellsParent) const;

private:
    virtual std::unique_ptr<StoreCell> CreateStoreCell(const StoreProduct& product) const = 0;
};

class StandardStoreCellBuilding : public StoreCellBuilding {
    std::unique_ptr<StoreCell> CreateStoreCell(const StoreProduct& product) const override;
};

}  // namespace Slots
