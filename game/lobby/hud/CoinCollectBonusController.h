#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class TopBarController;

// The free coins of the lobby, available every hour. The backend decides the time and the amount. The button
// shows the coins that are ready, or the remaining time.
class CoinCollectBonusController : public Engine::Component {
public:
    void LoadingComplete();  // called when the lobby becomes visible; updates the button for the first time
    void CollectCoins();
    void CheckButtonReenable();  // after a video

    bool CollectionReady() const { return TimeUntilNextCollect() <= Engine::TimeSpan(0); }
    Engine::TimeSpan TimeUntilNextCollect() const;

    void OnStarted() override;

private:
    Engine::Routine CheckReady();
    Engine::Routine CountDown();
    void UpdateCoinAmountText();
    void LogCollectCoins(std::int64_t coinOut) const;
    static Engine::Routine AskAfterCoins(std::int64_t coins, std::optional<float> videoFactor,
                                         bool haveWaited);

    Engine::Event<const std::string&> _coinAmountUpdated, _countdownTextUpdated;
    Engine::Event<> _collectBonusReady, _collectBonusNotReady;  // switch the look of the button
    Engine::Event<> _bonusCollected;  // raised when the player has pressed the button
    Engine::Event<> _reenabledFromV4VC;
    float _countdownTextUpdateInterval = 1;  // seconds
    AUTHORED(CoinCollectBonusController, _coinAmountUpdated, _countdownTextUpdated, _collectBonusReady,
             _collectBonusNotReady, _bonusCollected, _reenabledFromV4VC, _countdownTextUpdateInterval,
             LoadingComplete, CollectCoins, CheckButtonReenable)

    bool _updatingServerData = false, _waitingForServerResponseToCollection = false;
    Engine::RoutineHandle _countdown;
};

}  // namespace Slots
