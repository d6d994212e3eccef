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

// The base of components on scatter symbols that emphasise their landing, more strongly with each further
// scatter of a spin.
class BaseScatterController : public Engine::Component {
public:
    virtual void Initialize(SlotGame* slotGame);  // called once, at the latest when the object starts
    void OnStarted() override;
    Slots::Symbol* Symbol() const { return _symbol; }

    // All scatters of a bonus have landed: an alarm, and then the machine's fanfare together with the bonus's
    // dialog. Without a scatter on the last reel, the alarm answers that reel at once. Both wait for dialogs
    // that come before the bonus, such as that of a new level.
    static void AnnounceBonus(Engine::Ref<SlotGame> machine, bool isOnLastReel);

    // The routine runs on the machine, because the symbol may have left the reels before the delay is over.
    static void DelaySoundEffect(Engine::Ref<SlotGame> machine, float delayTime, SlotGameEventType type,
                                 std::uint32_t argScatterCount, std::function<void()> callback = {});

protected:
    virtual void SymbolOnLanding(Slots::Symbol* argSymbol) = 0;  // its reel begins to bounce
    virtual void OnReelStopped(IReel* argReel) = 0;
    virtual void OnReelsStarted() = 0;

    // Returns whether the current spin can still bring `triggerValue` symbols, if `countTrigger` have landed
    // so far.
    bool CanTriggerSymbolLand(const IReel& stoppedReel, const std::string& symbolNameTrigger,
                              std::uint32_t triggerValue, std::uint32_t countTrigger) const;

    // The controller of the suspense that this symbol creates with a math model, or null. `Counts` returns
    // whether a symbol counts for it: on some machines only the symbols on one line do.
    AnticipationController* FindAnticipation(const std::string& mathModelId) const;
    static bool Counts(const Slots::Symbol& symbol, const AnticipationController* anticipation);

    Engine::Ref<SlotGame> _slotGame;
    bool FindAllSymbolsOnReel = false;  // whether a reel may show more than one
    std::string ScatterSymbolName = "SCATTER";
    std::uint32_t SymbolTriggerCount = 3;
    Engine::Ref<Slots::Symbol> _symbol;

private:
    // The number of symbols that the current result replaces by scatters.
    std::uint32_t GetReplacingScatterCount() const;

    AUTHORED(BaseScatterController, ScatterSymbolName, SymbolTriggerCount, FindAllSymbolsOnReel)
};

}  // namespace Slots
