#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class HUDVexelGuiBase;

// The developers' readouts on the screen: one at a time, and a tap brings the next. They lie below its
// object.
class HUDManager : public Engine::Component {
public:
    static Engine::Ref<HUDManager> Instance() { return _instance; }  // none before they have been switched on

    void ShowOne();              // it starts with all of them hidden
    HUDVexelGuiBase* NextHUD();  // none: it has no readouts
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
