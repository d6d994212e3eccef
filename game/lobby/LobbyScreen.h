#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/ui/IGameController.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Slots {

class RetrievalIdentifier;
class TopBarController;
enum class V4VCSource;

// Represents the lobby as a whole: for dialogs that close above it (see AfterDialog.h), and for code that
// leaves it.
class LobbyScreen : public Engine::Component, public IGameController {
public:
    static const Engine::Ref<LobbyScreen>& Instance() { return _instance; }  // null outside of the lobby

    // Sent when the player arrives, if the day's challenges are to be shown as toasts.
    static inline Engine::Event<> ChallengesAreDue;
    // Sent when a machine has opened or closed by itself while the player was here.
    static inline Engine::Event<> MachinesChanged;

    Engine::Ref<TopBarController> TopBar() const;

    // Ignores all calls after the first.
    void LoadScene(const std::string& sceneName) override { LoadScenes({sceneName}); }
    void LoadScenes(std::vector<std::string> sceneNames) override;

    // ---- What the lobby asks by itself: one thing in a visit, so that no two dialogs come in line ----

    // Whether reminders are welcome, once and only if the coins have waited for hours. Otherwise a video that
    // pays the coins again, times the factor, if there is one.
    void AskAfterCoins(std::int64_t coins, std::optional<float> videoFactor, bool haveWaited);
    static bool HaveCoinsWaited();  // call this before they are collected
    void AskAfterPurchase();        // offers coins for connecting with Facebook

    // Whether the player has met so many windows that the coins bring no question.
    void SetHasShownEnough(bool value) { _hasShownEnough = value; }

    // Plays a video that pays these coins if the backend allows one. Otherwise tells the player when the next
    // one is available. Does nothing while another video is requested.
    void WatchVideo(V4VCSource asked, V4VCSource played, std::int64_t coins,
                    std::function<void()> finished = {});
    bool IsWatchingVideo() const { return _isWatchingVideo; }

    void OnCreated() override;
    void OnStarted() override;

private:
    Engine::Routine WatchMachines();

    static inline Engine::Ref<LobbyScreen> _instance;

    std::shared_ptr<RetrievalIdentifier> _topBar;
    AUTHORED(LobbyScreen, _topBar)

    PushedProtocol _protocol;
    bool _isLeaving = false, _isWatchingVideo = false, _hasAsked = false, _hasShownEnough = false;
};

}  // namespace Slots
