/*
 * Defines the concrete readouts, which supply a name and a Read that formats one value for
 * Display. Those for the device rate their value against authored limits. Those for the machine
 * share MachineReadout, which finds the current machine at each reading, listens to its reels and
 * leaves only the text to TextOf.
 */
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/text/Format.h"
#include "game/debug/readouts/HUDVexelGuiBase.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/MathModel.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

// ---- The device ----

class HUDCPUVexelGui : public HUDVexelGuiBase {
    std::string GetHUDName() const override { return "CPU"; }
    void Read() override {
        // Rounded to tenths before the comparison, so the colour agrees with the text: 10.04
        // becomes 10 and is still Good, 10.06 becomes 10.1 and is Fair.
        const float load = std::nearbyint(DeviceManager::CPUUsage() * 10) / 10;
        Display(Format("CPU:{0}%", load), load <= GreenMax    ? Verdict::Good
                                          : load <= YellowMax ? Verdict::Fair
                                                              : Verdict::Bad);
    }

    float GreenMax = 10, YellowMax = 20;

    AUTHORED(HUDCPUVexelGui, GreenMax, YellowMax)
};
DESCRIBED(HUDCPUVexelGui, HUDVexelGuiBase);

class HUDFPSVexelGui : public HUDVexelGuiBase {
public:
    void OnFrame() override {
        // The base must still run, since it adapts the window to the screen size.
        HUDVexelGuiBase::OnFrame();
        ++frames;
        // The check avoids a division by zero when no time has passed.
        if (Engine::Time().delta > 0) accum += Engine::Time().scale / Engine::Time().delta;
    }

private:
    std::string GetHUDName() const override { return "FPS"; }
    void Read() override {
        // The mean of the rates since the last reading: at time scale 1, frames of 0.02 s and 0.04
        // s give (50 + 25) / 2 = 37.5. A reading before any counted frame gives 0.
        const float rate = frames > 0 ? accum / float(frames) : 0;
        // Only the text is rounded, not the compared value: 44.8 is shown as 45 but is Fair with a
        // GreenMin of 45.
        Display(Format("{0} fps", int(std::nearbyint(rate))), rate >= GreenMin    ? Verdict::Good
                                                              : rate >= YellowMin ? Verdict::Fair
                                                                                  : Verdict::Bad);
        // Both are cleared together, so each reading covers just the frames since the one before.
        accum = 0;
        frames = 0;
    }

    float GreenMin = 45, YellowMin = 25, accum = 0;
    int frames = 0;

    AUTHORED(HUDFPSVexelGui, GreenMin, YellowMin)
};
DESCRIBED(HUDFPSVexelGui, HUDVexelGuiBase);

class HUDMemVexelGui : public HUDVexelGuiBase {
    std::string GetHUDName() const override { return "MEM"; }
    void Read() override {
        const float used = DeviceManager::MemoryUsedMegabytes();
        Display(Format("Mem {0:n2}/{1:n2}", used, DeviceManager::MemoryTotalMegabytes()),
                used >= GreenMinMem    ? Verdict::Good
                : used >= YellowMinMem ? Verdict::Fair
                                       : Verdict::Bad);
    }

    float GreenMinMem = 100, YellowMinMem = 50;

    AUTHORED(HUDMemVexelGui, GreenMinMem, YellowMinMem)
};
DESCRIBED(HUDMemVexelGui, HUDVexelGuiBase);

// ---- This build ----

class HUDVerVexelGui : public HUDVexelGuiBase {
    std::string GetHUDName() const override { return "VER"; }
    void Read() override {
        // No verdict is passed, so the text stays white.
        Display(Format("V{0}{1}", DeviceManager::BundleVersionLong().ToString(),
                       SlotsUtils::GetEnvironmentName()));
    }
};
DESCRIBED(HUDVerVexelGui, HUDVexelGuiBase);

class HUDBundleIDVexelGui : public HUDVexelGuiBase {
    std::string GetHUDName() const override { return "BID"; }
    void Read() override { Display(DeviceManager::BundleIdentifier()); }
};
DESCRIBED(HUDBundleIDVexelGui, HUDVexelGuiBase);

// ---- The machine ----

// This readout is also updated whenever the reels get their stops. It follows the player from one machine to
// the next.
class MachineReadout : public HUDVexelGuiBase {
public:
    // Following nothing removes the listener, so a hidden readout is no longer updated by the
    // reels. The first reading after it is shown again subscribes anew.
    void OnDisabled() override { Follow({}); }

private:
    virtual std::string TextOf(const SlotGame&) const { return {}; }

    void Read() override {
        const auto machine = SlotsEngineGetCurrentGame();
        // Follow must run before the text is chosen: afterwards _reels is set only if there is a
        // machine with a reel manager, which makes it valid to dereference machine below.
        Follow(machine ? machine->ReelManager() : Engine::Ref<IReelManager>());
        Display(_reels ? TextOf(*machine) : "Not in GameView scene");
    }

    void Follow(const Engine::Ref<IReelManager>& reels) {
        // Read is itself the listener and calls Follow every time. Returning early for the same
        // reels leaves the subscription alone, also while the event is being raised.
        if (reels.Get() == _reels.Get()) return;
        // The listener must be removed before _reels is overwritten, because the old reels can't
        // be reached afterwards.
        if (_reels) _reels->ReelsAllowedToStop.RemoveListenersOf(this);
        _reels = reels;
        if (_reels) _reels->ReelsAllowedToStop.Add(this, &MachineReadout::Read);
    }

    Engine::Ref<IReelManager> _reels;
};
DESCRIBED(MachineReadout, HUDVexelGuiBase);

class HUDMathModel : public MachineReadout {
    std::string GetHUDName() const override { return "MathModel"; }
    std::string TextOf(const SlotGame& machine) const override {
        // A machine without a model and a model without an Id both give an empty text.
        return machine.MathModel() ? machine.MathModel()->Id.value_or("") : "";
    }
};
DESCRIBED(HUDMathModel, MachineReadout);

class HUDReelSet : public MachineReadout {
    std::string GetHUDName() const override { return "ReelSet"; }
    std::string TextOf(const SlotGame& machine) const override {
        const auto& reelSet = machine.ReelManager()->CurrentReelSet();
        // The prefix stays when the reel set or its name is missing, so the line is not blank.
        return "Reel Set: " + (reelSet ? reelSet->Name.value_or("") : "");
    }
};
DESCRIBED(HUDReelSet, MachineReadout);

}  // namespace Slots
