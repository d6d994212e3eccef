#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class HUDVexelGuiBase;

// Manages the readouts for developers, which are its child objects. One of them is visible at a time, and a
// tap shows the next.
class HUDManager : public Engine::Component {
public:
    // Null until the readouts have been enabled.
    static Engine::Ref<HUDManager> Instance() { return _instance; }

    void ShowOne();              // shows a readout; all are hidden at the start
    HUDVexelGuiBase* NextHUD();  // null if there are no readouts
    HUDVexelGuiBase* GetHUD(std::string_view hudname) const;
    void RemoveHUD(const HUDVexelGuiBase* hud);

    void OnCreated() override;
    void OnStarted() override;

private:
    static inline Engine::Ref<HUDManager> _instance;
    std::vector<Engine::Ref<HUDVexelGuiBase>> AllHuds;
    std::size_t CurHUDIdx = 0;
    bool _hasStarted = false, _showsOneAtStart = false;
};

}  // namespace Slots
