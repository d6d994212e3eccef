/*
 * Places the background, frame and header of the store window and wires up the objects that do it.
 * `OrderStoreWindow` makes a window, whose `CreateWindow` asks the factory for the three pieces in
 * turn. Each creator ends in `PlaceWindowPiece`, which looks up a piece by the customized bundle
 * and name, with a default name to fall back on, and copies it under the parent.
 */
#include "game/store/window/StoreBuilding.h"

#include "engine/scene/Content.h"
#include "game/state/store/CustomizeStore.h"
#include "game/store/window/StorePieces.h"
#include "game/store/window/StoreWindowSetup.h"

namespace Slots {

using Engine::SceneObject;

// ---- The creators ----

static SceneObject* PlaceWindowPiece(const std::string& bundle, const std::string& name,
                                     const char* defaultName, SceneObject& parent) {
    const auto piece = StorePieces::Find(StandardStoreWindowFactory::DEFAULT_PATH, bundle, name, defaultName);
    // Copies the piece, so the loaded original stays unchanged for the next window. If nothing is
    // found, the result is null and the window simply lacks that piece.
    return piece ? &Engine::Content::Copy(*piece, &parent) : nullptr;
}

void StandardStoreBackground::CreateBackground(const CustomizeStoreWindow& windowCustomizer,
                                               SceneObject& parent) const {
    PlaceWindowPiece(windowCustomizer.assetBundle, windowCustomizer.background, "Store_Window_Background",
                     parent);
}

void StandardStoreFrame::CreateFrame(const CustomizeStoreWindow& windowCustomizer,
                                     SceneObject& parent) const {
    PlaceWindowPiece(windowCustomizer.assetBundle, windowCustomizer.frame, "Store_Window_Frame", parent);
}

void StandardStoreHeader::CreateStoreHeader(const CustomizeStoreWindow& windowCustomizer,
                                            SceneObject& parent) const {
    SceneObject* header = PlaceWindowPiece(windowCustomizer.assetBundle, windowCustomizer.header,
                                           "Store_Window_Header", parent);
    // Moves the header ahead of whatever the parent already holds. The check is needed because the
    // piece may not have been found.
    if (header) header->SetAsFirstSibling();
}

// ---- The factory ----

std::unique_ptr<IStoreBackground> StandardStoreWindowFactory::AddBackground(
    const CustomizeStoreWindow& windowCustomizer, SceneObject& backgroundParent) const {
    // The creator places its piece before it is returned, so the caller has nothing more to call.
    auto creator = std::make_unique<StandardStoreBackground>();
    creator->CreateBackground(windowCustomizer, backgroundParent);
    return creator;
}

std::unique_ptr<IStoreFrame> StandardStoreWindowFactory::AddFrame(
    const CustomizeStoreWindow& windowCustomizer, SceneObject& frameParent) const {
    auto creator = std::make_unique<StandardStoreFrame>();
    creator->CreateFrame(windowCustomizer, frameParent);
    return creator;
}

std::unique_ptr<IStoreHeader> StandardStoreWindowFactory::AddHeader(
    const CustomizeStoreWindow& windowCustomizer, SceneObject& headerParent) const {
    auto creator = std::make_unique<StandardStoreHeader>();
    creator->CreateStoreHeader(windowCustomizer, headerParent);
    return creator;
}

// ---- The window, and the `StoreBuilding` that orders it ----

void StandardStoreWindow::CreateWindow(const CustomizeStoreWindow& windowCustomizer) {
    // The background and the frame share a parent, so the order of these two calls is the order in
    // which their copies are added. A second call of `CreateWindow` would add a second set, since
    // replacing the creators doesn't remove the copies.
    background = storeWindowFactory->AddBackground(windowCustomizer, storeWindowSetup.BackgroundParent());
    frame = storeWindowFactory->AddFrame(windowCustomizer, storeWindowSetup.BackgroundParent());
    header = storeWindowFactory->AddHeader(windowCustomizer, storeWindowSetup.HeaderParent());
}

std::unique_ptr<StoreWindow> StoreBuilding::OrderStoreWindow(
    const CustomizeStoreWindow& windowCustomizer) const {
    // The derived class decides which window is made; this method only makes sure that it is
    // filled before anyone gets it.
    auto window = CreateStoreWindow();
    window->CreateWindow(windowCustomizer);
    return window;
}

std::unique_ptr<StoreWindow> StandardStoreBuilding::CreateStoreWindow() const {
    // Each window owns a factory of its own but shares the setup, which it holds by reference.
    return std::make_unique<StandardStoreWindow>(std::make_unique<StandardStoreWindowFactory>(),
                                                 storeWindowSetup);
}

}  // namespace Slots
