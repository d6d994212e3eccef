#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/scene/Component.h"
#include "game/social/leagues/IDailyChallengesPage.h"
#include "game/state/GameLocation.h"

namespace Engine {
class Animator;
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class DailyChallengeFace;
class DailyChallengesImageController;
struct DailyChallengesContainer;
struct DailyChallengesDetails;

// A row in the list of challenges.
class DailyChallengesCellController : public Engine::Component {
public:
    void Initialize(const DailyChallengesDetails& details, DailyChallengesImageController& icons);
    void PlayShow();

    Engine::Ref<Engine::Button> BuyButton;  // a press anywhere on the row

private:
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<DailyChallengeFace> _face;
    Engine::Ref<Engine::SceneObject> _goSign;  // shown if the challenge leads to a machine
    AUTHORED(DailyChallengesCellController, BuyButton, _animator, _face, _goSign)
};

// Lists today's challenges. When they expire, it fetches the next ones.
class DailyChallengesViewController : public Engine::Component, public IDailyChallengesPage {
public:
    Engine::SceneObject& Host() const override { return Component::Host(); }
    void Show(std::function<void()> onPromptClosedAction, bool sound) override;
    void RestoreLocation() override;
    void BackButtonPressed();

    void OnFrame() override;

private:
    void Fetch();
    void ShowDailyChallengesCells(std::shared_ptr<Slots::DailyChallengesContainer> challenges);
    void CreateDailyChallengesCell(std::shared_ptr<DailyChallengesDetails> details);
    Engine::Routine ShowCellAnimation();
    static void PressedDailyChallengesCell(const DailyChallengesDetails& details);
    void HidePrompt();

    Engine::Ref<DailyChallengesCellController> _cellTemplate;
    Engine::Ref<Engine::Button> BackButton;
    Engine::Ref<Engine::Label> ExpiresTimerText;
    Engine::Ref<Engine::SceneObject> DailyChallengesContainer;
    Engine::Ref<DailyChallengesImageController> dailyChallengesImageHandler;
    float ShowAnimationCellDelay = 0;  // seconds
    AUTHORED(DailyChallengesViewController, _cellTemplate, BackButton, ExpiresTimerText,
             DailyChallengesContainer, dailyChallengesImageHandler, ShowAnimationCellDelay, BackButtonPressed)

    std::vector<Engine::Ref<DailyChallengesCellController>> _dailyChallengesCellHandlers;
    std::optional<Engine::Instant> _expirationDate;
    std::optional<GameLocation> _lastLocation;
    std::function<void()> _onPromptClosedAction;
    double _nextFetch = 0;  // in real time, which also runs while the game is paused
};

}  // namespace Slots
