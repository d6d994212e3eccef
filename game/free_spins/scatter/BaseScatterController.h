#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class AnticipationController;
class IReel;
class SlotGame;
class Symbol;
enum class SlotGameEventType;

// The base of what sits on a scatter symbol and makes more of its landing, the more of them land in a spin.
class BaseScatterController : public Engine::Component {
public:
    virtual void Initialize(SlotGame* slotGame);  // once; it also does so by itself when it starts
    void OnStarted() override;
    Slots::Symbol* Symbol() const { return _symbol; }

    // The machine tells of it later, also when the symbol has left the reels by then.
    static void DelaySoundEffect(Engine::Ref<SlotGame> machine, float delayTime, SlotGameEventType type,
                                 std::uint32_t argScatterCount, std::function<void()> callback = {});

protected:
    virtual void SymbolOnLanding(Slots::Symbol* argSymbol) = 0;  // its reel begins to bounce
    virtual void OnReelStopped(IReel* argReel) = 0;
    virtual void OnReelsStarted() = 0;

    // Whether the running spin can still bring `triggerValue` of them, when so many have landed.
    bool CanTriggerSymbolLand(const IReel& stoppedReel, const std::string& symbolNameTrigger,
                              std::uint32_t triggerValue, std::uint32_t countTrigger) const;

    // The suspense that this symbol creates with a math model, or none; and whether a symbol counts for it:
    // on some machines only those on one line do.
    AnticipationController* FindAnticipation(const std::string& mathModelId) const;
    static bool Counts(const Slots::Symbol& symbol, const AnticipationController* anticipation);

    Engine::Ref<SlotGame> _slotGame;
    bool FindAllSymbolsOnReel = false;  // a reel may bring several
    std::string ScatterSymbolName = "SCATTER";
    std::uint32_t SymbolTriggerCount = 3;
    Engine::Ref<Slots::Symbol> _symbol;

private:
    std::uint32_t GetReplacingScatterCount() const;  // that replace others in the running spin

    AUTHORED(BaseScatterController, ScatterSymbolName, SymbolTriggerCount, FindAllSymbolsOnReel)
};

}  // namespace Slots
