/*
 * Declares the layers that build the store window, each as an interface with one standard
 * implementation, so that a layer can be replaced without touching the others. Ownership runs
 * downwards: the caller owns the window, and the window owns its factory and the creators it gets
 * back. The setup is the exception, as it is only referenced and must outlive both the building
 * and the window.
 */
#pragma once

#include <memory>

namespace Engine {
class SceneObject;
}

// Puts the store window together: a `StoreBuilding` orders a `StoreWindow`, the window asks its factory for
// each decoration, and the factory lets a creator place it. These objects are needed only while the window is
// being built.
namespace Slots {

// Declarations suffice here, because the header uses these types only by reference.
class StoreWindowSetup;
struct CustomizeStoreWindow;

// ---- The creators ----

struct IStoreBackground {
    // The window deletes its creators through the interfaces, so each interface needs a virtual
    // destructor.
    virtual ~IStoreBackground() = default;
    virtual void CreateBackground(const CustomizeStoreWindow& windowCustomizer,
                                  Engine::SceneObject& parent) const = 0;
};

// Has no state: all it needs comes in as arguments, and the placed piece doesn't depend on it
// afterwards.
struct StandardStoreBackground : IStoreBackground {
    void CreateBackground(const CustomizeStoreWindow& windowCustomizer,
                          Engine::SceneObject& parent) const override;
};

struct IStoreFrame {
    virtual ~IStoreFrame() = default;
    virtual void CreateFrame(const CustomizeStoreWindow& windowCustomizer,
                             Engine::SceneObject& parent) const = 0;
};

struct StandardStoreFrame : IStoreFrame {
    void CreateFrame(const CustomizeStoreWindow& windowCustomizer,
                     Engine::SceneObject& parent) const override;
};

struct IStoreHeader {
    virtual ~IStoreHeader() = default;
    virtual void CreateStoreHeader(const CustomizeStoreWindow& windowCustomizer,
                                   Engine::SceneObject& parent) const = 0;
};

// Unlike the other two, it also moves its piece to the front of the parent's children.
struct StandardStoreHeader : IStoreHeader {
    void CreateStoreHeader(const CustomizeStoreWindow& windowCustomizer,
                           Engine::SceneObject& parent) const override;
};

// ---- The factory ----

class IStoreWindowFactory {
public:
    virtual ~IStoreWindowFactory() = default;

    // The result is the creator, not the placed piece, and is returned even if no piece was found.
    virtual std::unique_ptr<IStoreBackground> AddBackground(const CustomizeStoreWindow& windowCustomizer,
                                                            Engine::SceneObject& backgroundParent) const = 0;
    virtual std::unique_ptr<IStoreFrame> AddFrame(const CustomizeStoreWindow& windowCustomizer,
                                                  Engine::SceneObject& frameParent) const = 0;
    virtual std::unique_ptr<IStoreHeader> AddHeader(const CustomizeStoreWindow& windowCustomizer,
                                                    Engine::SceneObject& headerParent) const = 0;
};

class StandardStoreWindowFactory : public IStoreWindowFactory {
public:
    // The folder in which the standard creators look for pieces. It is public because they are
    // separate types.
    static constexpr const char* DEFAULT_PATH = "Store/Standard_Asset_Bundle/Window/";

    std::unique_ptr<IStoreBackground> AddBackground(const CustomizeStoreWindow& windowCustomizer,
                                                    Engine::SceneObject& backgroundParent) const override;
    std::unique_ptr<IStoreFrame> AddFrame(const CustomizeStoreWindow& windowCustomizer,
                                          Engine::SceneObject& frameParent) const override;
    std::unique_ptr<IStoreHeader> AddHeader(const CustomizeStoreWindow& windowCustomizer,
                                            Engine::SceneObject& headerParent) const override;
};

// ---- The window, and the `StoreBuilding` that orders it ----

class StoreWindow {
public:
    virtual ~StoreWindow() = default;
    virtual void CreateWindow(const CustomizeStoreWindow& windowCustomizer) = 0;

protected:
    // Empty until `CreateWindow` has run. They are protected, so that each kind of window can fill
    // them itself.
    std::unique_ptr<IStoreBackground> background;
    std::unique_ptr<IStoreFrame> frame;
    std::unique_ptr<IStoreHeader> header;
};

class StandardStoreWindow : public StoreWindow {
public:
    // Takes over the factory, which must not be null, as `CreateWindow` uses it unchecked.
    StandardStoreWindow(std::unique_ptr<IStoreWindowFactory> factory, const StoreWindowSetup& setup)
        : storeWindowFactory(std::move(factory)), storeWindowSetup(setup) {}

    void CreateWindow(const CustomizeStoreWindow& windowCustomizer) override;

private:
    // Being const, the pointer can't be replaced or moved out, so the window can't be copied or
    // moved; pass it on by `unique_ptr`.
    const std::unique_ptr<IStoreWindowFactory> storeWindowFactory;
    const StoreWindowSetup& storeWindowSetup;
};

class StoreBuilding {
public:
    virtual ~StoreBuilding() = default;
    // Not virtual, so the order of steps, first make and then fill, is the same for all buildings.
    std::unique_ptr<StoreWindow> OrderStoreWindow(const CustomizeStoreWindow& windowCustomizer) const;

private:
    // Private, yet derived classes can override it. Only `OrderStoreWindow` calls it, so an
    // unfilled window doesn't get out.
    virtual std::unique_ptr<StoreWindow> CreateStoreWindow() const = 0;
};

class StandardStoreBuilding : public StoreBuilding {
public:
    explicit StandardStoreBuilding(const StoreWindowSetup& setup) : storeWindowSetup(setup) {}

private:
    std::unique_ptr<StoreWindow> CreateStoreWindow() const override;

    // Passed on to each window that is made, so it must outlive the windows as well as this
    // object.
    const StoreWindowSetup& storeWindowSetup;
};

}  // namespace Slots
