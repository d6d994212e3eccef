#pragma once

#include <cstdint>
#include <functional>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class BottomBarController;

// Stands between a machine and the bars around it.
class GameViewUIController : public Engine::Component {
public:
    static GameViewUIController* Instance() { return nullptr; }  // none outside of a machine's scene
    static void ClearSlotGame() {}  // the developers' switches of the last machine

    Slots::BottomBarController* BottomBarController() const { return nullptr; }
    void SetAutoSpin(bool /*isAutoSpin*/) {}

    std::int64_t PreviousReelsWin() const { return 0; }  // of the last spin, in coins
    void PayoutCoins(std::function<void()> /*finished*/) {
    }  // that win: it is counted and flies to the balance

    bool MusicPaused() const { return false; }
    void SetMusicPaused(bool /*paused*/) {}
    void PauseThemeMusic() {}

    Engine::Event<bool> ShowFreeSpinUI;
    Engine::Event<int, int, float> FreeSpinsUpdated;  // spins left, all of them, the multiplier
};

}  // namespace Slots
