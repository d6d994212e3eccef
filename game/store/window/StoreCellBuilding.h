#pragma once

#include <memory>

#include "game/store/window/StandardCellFactory.h"

// Puts the store's cells together: a building orders a cell of the kind that suits a product, and the cell
// asks its factory for each decoration. What they place outlives them all.
namespace Slots {

class StoreCell {
public:
    explicit StoreCell(std::unique_ptr<IStoreCellFactory> factory) : storeCellFactory(std::move(factory)) {}
    virtual ~StoreCell() = default;

    virtual void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent) const = 0;

protected:
    // It is called like the product's short code.
    void CreateProductCell(const StoreProduct& product, const char* defaultName,
                           Engine::SceneObject& cellParent) const;

    const std::unique_ptr<IStoreCellFactory> storeCellFactory;
};

struct StandardStoreCell : StoreCell {
    using StoreCell::StoreCell;
    void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent) const override;
};

struct AnnuityStoreCell : StoreCell {  // has no default
    using StoreCell::StoreCell;
    void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent) const override;
};

struct BonusCollectCell : StoreCell {  // of a `StoreBonusCollect`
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
