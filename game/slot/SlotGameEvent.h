#pragma once

#include <cstdint>
#include <string>
#include <variant>

namespace Slots {

// A moment of a bonus, feature or dialog for which the machine's view plays a sound.
enum class SlotGameEventType {
    None = -1,
    ButtonPress,
    PickemGameTriggered,
    WinningPickemOptionSelected,
    LosingPickemOptionSelected,
    PickemLostTriggered,
    PickemFinishedDialogShown,
    FreeSpinPickReset,
    FreeSpinPickChosen,
    FreeSpinPickRevealed,
    FreeSpinBeginDialogShow,
    FreeSpinOutroShow,
    FreeSpinOutroHide,
    FreeSpinsOverlayClosed,
    FreeSpinsIntroOverlayClosed,
    PickemGameClosed,
    ScatterSymbolLand,
    ScatterAllSymbolsLandShared,
    ScatterAllSymbolsLandUnique,
    ScatterBonusLand,
    ScatterBonusStart,
    BonusFreeSpinsSpin,
    BonusBeginDialogShow,
    BonusEndDialogShow,
    ExpandingWildsTallExpand,
    ExpandingWildsMegaExpand,
    BonusZandrelOverlayClosed,
    BonusZandrelStart,
    BonusZandrelUnlockedMachine,
    BonusZandrelBackgroundMusicStart,
    BonusZandrelMachineUnlockProgress,
    BonusZandrelReelStopped,
    BonusZandrelEndOverlayOpened,
    ProgressiveJackpotOutroOverlayShow,
    FreeSpinBonusRetrigger,
    FreeSpinBonusIntroAnim,
    ProgressiveJackpotOutroOverlayHide,
    SymbolTriggeredJackpotWinAll,
    SymbolTriggeredJackpotWinPic2,
    SymbolTriggeredJackpotWinPic3,
    SymbolTriggeredJackpotWinPic4,
    SymbolTriggeredJackpotRefill,
    SymbolTriggeredJackpotAwarded,
    JackpotSelectedBetIndex
};

struct SlotGameEvent {
    using Parameters = std::variant<std::monostate, std::int32_t, std::uint32_t, std::string>;

    explicit SlotGameEvent(Slots::SlotGameEventType type, Parameters parameters = {})
        : SlotGameEventType(type), Params(std::move(parameters)) {}

    Slots::SlotGameEventType SlotGameEventType;
    bool OverrideAudio = false;  // true if the sender plays its own sound
    Parameters Params;           // a count or a name, depending on the type
};

}  // namespace Slots
