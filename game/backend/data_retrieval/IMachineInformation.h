#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

struct PersonalProgJackpotTier;

// The jackpot display on a machine's tile.
class IPersonalProgressionJackpotTierLobbyTickerInformation {
public:
    virtual ~IPersonalProgressionJackpotTierLobbyTickerInformation() = default;

    virtual const std::vector<PersonalProgJackpotTier>& JackpotTiers() const = 0;  // the highest first
    virtual std::string TickerAccRate() const = 0;
    virtual std::int64_t TickerIncrementingRate() const = 0;  // coins per second
    virtual std::int64_t TickerMaximum() const = 0;
    virtual std::int64_t TickerMinimum() const = 0;
};

// What the lobby shows of a machine. Any text may be empty.
class IMachineInformation {
public:
    virtual ~IMachineInformation() = default;

    virtual std::string BannerId() const = 0;
    virtual bool EarlyAccess() const = 0;
    virtual bool GoldEarlyAccess() const = 0;
    virtual bool Favorite() const = 0;
    virtual Engine::Instant FavoriteTime() const = 0;  // `Engine::Instant::max()` for never
    virtual std::shared_ptr<const IPersonalProgressionJackpotTierLobbyTickerInformation>
    JackpotTickerLobbyInformation() const = 0;        // null if there is no display
    virtual Engine::Instant LastEntered() const = 0;  // `Engine::Instant::max()` for never
    virtual std::string MachineId() const = 0;
    virtual std::int32_t MachinePopulation() const = 0;
    virtual std::int32_t Priority() const = 0;
    virtual std::string StickerId() const = 0;
    virtual bool TempUnlock() const = 0;
    virtual std::string TickerId() const = 0;
    virtual bool Unlocked() const = 0;
    virtual Engine::Instant UnlockedTime() const = 0;

    // Changes the mark at once, and changes it back if the backend refuses. Then it calls back.
    virtual void ToggleFavorite(std::function<void()> argOnFavoriteToggled) = 0;
};

}  // namespace Slots
