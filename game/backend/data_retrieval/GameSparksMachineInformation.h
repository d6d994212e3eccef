/*
 * Declares the machine and jackpot ticker objects that are filled from the lobby's reply. The
 * getters return what the constructors stored and never ask the backend. A machine and its ticker
 * come from different parts of the reply, so the ticker is attached later through a setter, and
 * until then the machine returns a null ticker.
 */
#pragma once

#include "engine/object/Object.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/state/machines/PersonalProgJackpotTier.h"

namespace Services {
// The constructors take GSData by reference, so this declaration is enough and its header is
// needed only where the data is read.
class GSData;
}

namespace Slots {

// The jackpot tiers and ticker numbers of one machine. Nothing changes them after construction,
// which suits sharing them as a pointer to const.
class GameSparksPersonalProgressionJackpotTierInformation
    : public IPersonalProgressionJackpotTierLobbyTickerInformation {
public:
    // `machineInfo` is an entry of "machineInfo" in the lobby's reply.
    explicit GameSparksPersonalProgressionJackpotTierInformation(const Services::GSData& machineInfo);

    // The reference points into this object and must not outlive it.
    const std::vector<PersonalProgJackpotTier>& JackpotTiers() const override { return _jackpotTiers; }
    std::string TickerAccRate() const override { return _tickerAccRate; }
    std::int64_t TickerIncrementingRate() const override { return _tickerIncrementingRate; }
    std::int64_t TickerMaximum() const override { return _tickerMaximum; }
    std::int64_t TickerMinimum() const override { return _tickerMinimum; }

private:
    std::vector<PersonalProgJackpotTier> _jackpotTiers;
    std::string _tickerAccRate;
    // These have no initial values here, so a further constructor would have to set all three.
    std::int64_t _tickerIncrementingRate, _tickerMaximum, _tickerMinimum;
};

// The state of one machine as the lobby shows it. It is an Engine::Object so that callbacks of
// running requests can be tied to it.
class GameSparksMachineInformation : public IMachineInformation, public Engine::Object {
public:
    // `status` is an entry of "machineStatuses" in the lobby's reply. If it has no id, the object stays
    // empty.
    explicit GameSparksMachineInformation(const Services::GSData& status);

    std::string BannerId() const override { return _bannerId; }
    bool EarlyAccess() const override { return _earlyAccess; }
    bool GoldEarlyAccess() const override { return _goldEarlyAccess; }
    bool Favorite() const override { return _isFavorite; }
    Engine::Instant FavoriteTime() const override { return _favoriteTime; }
    std::shared_ptr<const IPersonalProgressionJackpotTierLobbyTickerInformation>
    JackpotTickerLobbyInformation() const override {
        return _jackpotTickerLobbyInformation;
    }
    Engine::Instant LastEntered() const override { return _lastEntered; }
    std::string MachineId() const override { return _machineId; }
    std::int32_t MachinePopulation() const override { return _machinePopulation; }
    std::int32_t Priority() const override { return _priority; }
    std::string StickerId() const override { return _stickerId; }
    bool TempUnlock() const override { return _tempUnlock; }
    std::string TickerId() const override { return _tickerId; }
    bool Unlocked() const override { return _unlocked; }
    Engine::Instant UnlockedTime() const override { return _unlockedTime; }

    void ToggleFavorite(std::function<void()> argOnFavoriteToggled) override;

    // Changes only this object and sends no request, so the caller must already know that the
    // machine is unlocked.
    void Unlock(Engine::Instant time) {
        _unlocked = true;
        _unlockedTime = time;
    }
    void SetJackpotTickerLobbyInformation(
        std::shared_ptr<const IPersonalProgressionJackpotTierLobbyTickerInformation> ticker) {
        _jackpotTickerLobbyInformation = std::move(ticker);
    }

private:
    std::string _machineId;
    bool _unlocked = false, _earlyAccess = false, _goldEarlyAccess = false, _tempUnlock = false;
    Engine::Instant _unlockedTime;
    std::string _bannerId, _stickerId, _tickerId;
    // The latest possible time is the value until a date has been read.
    Engine::Instant _lastEntered = Engine::Instant::max();
    std::int32_t _priority = 0, _machinePopulation = 0;
    bool _isFavorite = false;
    // Meaningful only while _isFavorite is true, since removing the mark does not reset it.
    Engine::Instant _favoriteTime = Engine::Instant::max();
    std::shared_ptr<const IPersonalProgressionJackpotTierLobbyTickerInformation>
        _jackpotTickerLobbyInformation;
};

}  // namespace Slots
