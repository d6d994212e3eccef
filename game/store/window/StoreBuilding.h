#pragma once

#include <string>

namespace Engine {
class SceneObject;
}

// Puts the store window together. The backend's layout names each piece and the bundle that has it, so the
// store can change its looks without a new game; for a piece that is missing there, the bundle "store" has a
// default.
namespace Slots {

class StoreWindowSetup;
struct CustomizeStoreWindow;
struct StoreBonusCollect;
struct StoreProduct;

// A piece's template, or none.
const Engine::SceneObject* FindStorePiece(const std::string& folder, const std::string& bundle,
                                          const std::string& name, const std::string& defaultName);

class StandardStoreBuilding {
public:
    explicit StandardStoreBuilding(const StoreWindowSetup& setup) : storeWindowSetup(setup) {}

    void OrderStoreWindow(
        const CustomizeStoreWindow& windowCustomizer) const;  // background, frame and header

private:
    const StoreWindowSetup& storeWindowSetup;
};

namespace StandardStoreCellBuilding {

// A product's cell is called like its short code.
void OrderStoreCell(const StoreProduct& product, Engine::SceneObject& cellsParent);

}  // namespace StandardStoreCellBuilding

// The kinds of cell.
struct StandardStoreCell {
    static void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent);
};
struct AnnuityStoreCell {  // has no default
    static void CreateCell(const StoreProduct& product, Engine::SceneObject& cellParent);
};
struct BonusCollectCell {
    static void CreateCell(const StoreBonusCollect& product, Engine::SceneObject& cellParent);
};

}  // namespace Slots
