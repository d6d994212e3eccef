#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/ui/widgets/HoldButton.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

class AnimateTextCounting;
class ButtonDisableHandler;
class LeagueNameStarsController;
class LobbyViewController;

// The old quay's panel for the hourly coins: a clock, a button that the player holds to collect, and a button
// for a video that pays coins at any time.
class CollectCoinsController : public Engine::Component, public IHoldButton {
public:
    void ReloadCollectCoinsData();
    void UpdateCoinsText();

    void HoldButtonStarted(HoldButton&) override {}
    void HoldButtonPressed(HoldButton& button, const HoldButtonResult& result) override;
    void CollectButtonPressed();
    bool EarningCoins() const { return _earningCoins; }  // true from the press until the coins have arrived
    // Empty until the backend has answered; then true if the coins were paid.
    std::optional<bool> WaitingForCollectingLobbyCoins;
    void EarningCoinsFinished();

    void V4VCButtonPressed();

    int VisualCoins = 50;  // the number of flying coins

    void OnCreated() override;
    void OnEnabled() override { ReloadCollectCoinsData(); }

private:
    void UpdateCollectionState();
    Engine::Routine UpdateButton();
    void SetTimeText(const std::string& timeText);
    void UpdateV4VCButton();
    void CountCoins(std::int64_t from, std::int64_t to);

    // Set by the scene that contains the panel.
    Engine::OptionalRef<Slots::LobbyViewController> LobbyViewController;
    Engine::Ref<Engine::Label> CoinsText, V4VCCoinsText, HoursTimeText, MinutesTimeText, SecondsTimeText;
    std::vector<Engine::Ref<Engine::SceneObject>> Colons;
    Engine::Ref<Engine::SceneObject> CollectionContainer;
    Engine::Ref<HoldButton> CollectButton;
    Engine::Ref<ButtonDisableHandler> V4VCButton;
    float TimeBetweenColonChange = 0.5f;  // seconds
    Engine::Ref<Engine::Animator> CollectionAnimator;
    Engine::Ref<LeagueNameStarsController> _leagueNameStarsController;
    AUTHORED(CollectCoinsController, LobbyViewController, CoinsText, V4VCCoinsText, HoursTimeText,
             MinutesTimeText, SecondsTimeText, Colons, CollectionContainer, CollectButton, V4VCButton,
             TimeBetweenColonChange, CollectionAnimator, _leagueNameStarsController, VisualCoins,
             V4VCButtonPressed)

    Engine::RoutineHandle _clock;
    bool _earningCoins = false;
    bool _collectionPending = false;  // true if the coins are ready
    std::int64_t _collectedCoins = 0;
    // Set if a video is offered that multiplies the coins by this factor.
    std::optional<float> _v4vcMultiplier;
    bool _haveCoinsWaited = false;
};

}  // namespace Slots
