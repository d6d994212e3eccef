#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

// The empty store window: its title, and the places for decorations and cells.
class StoreWindowSetup : public Engine::Component {
public:
    Engine::SceneObject& HeaderParent() const { return *headerParent; }
    Engine::SceneObject& BackgroundParent() const { return *backgroundParent; }
    Engine::SceneObject& CellsParent() const { return *cellsParent; }
    Engine::SceneObject& BottomParent() const { return *bottomParent; }

    void SetStoreTitle(const std::string& text);
    void CleanupCells();  // removes only pieces that were added at run time

    void LeagueBadgeSoundTrigger();
    void LeagueWallSoundTrigger();

private:
    Engine::Ref<Engine::SceneObject> headerParent, backgroundParent, cellsParent, bottomParent;
    Engine::Ref<Engine::Label> storeTitle;
    AUTHORED(StoreWindowSetup, headerParent, backgroundParent, cellsParent, bottomParent, storeTitle,
             LeagueBadgeSoundTrigger, LeagueWallSoundTrigger)
};

}  // namespace Slots
