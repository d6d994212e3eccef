#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/core/content/BundlesReady.h"
#include "game/social/clubs/ClubViewController.h"
#include "game/social/clubs/ClubWindow.h"
#include "game/state/social/IClub.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

// Opens the player's own club, or the search if there is none.
class LoadClubsView : public Engine::Component {
public:
    void Load() {
        if (_loading || _shown) return;
        AudioManager::Instance()->TriggerOneShot("button_press_event");
        _loading = StartRoutine(FetchAndShow());
    }

    void OnCreated() override {
        TheClubPlayer().ClubInformationReceived.Add(this, [this](const auto&) { LeaveSearch(); });
    }

private:
    // Asks for the club again each time, because an application may have been accepted meanwhile.
    Engine::Routine FetchAndShow() {
        Overlays::ShowLoadingIndicatorOverlay();
        TheClubPlayer().JoinedClub();
        co_await BundlesReady({SlotsUtils::CLUBS_BUNDLE});
        co_await Engine::While([] { return TheClubPlayer().WaitingForClubDataResponse(); });
        Overlays::HideLoadingIndicatorOverlay();
        Show();
    }

    void Show() {
        const auto club = TheClubPlayer().ClubInformation();
        _shown = &ClubWindow::Open(club ? *_clubViewWindow : *_searchClubWindow);
        if (club) _shown->Get<ClubViewController>()->RetrieveClubInfo(club->Id());
    }

    // When the player has joined a club, its window replaces all windows that were opened during the search.
    void LeaveSearch() {
        if (!_shown || _shown->Get<ClubViewController>()) return;
        for (ClubWindow* window : Engine::TheWorld().FindComponents<ClubWindow>()) window->Leave();
        _loading = StartRoutine(ShowInView());
    }

    // The player may first have to read why another club was refused.
    Engine::Routine ShowInView() {
        co_await Engine::While([] { return OverlayManager::Instance()->IsCovering(); });
        Show();
    }

    Engine::Ref<ClubWindow> _searchClubWindow, _clubViewWindow;
    AUTHORED(LoadClubsView, _searchClubWindow, _clubViewWindow, Load)

    Engine::RoutineHandle _loading;
    Engine::Ref<ClubWindow> _shown;
};
DESCRIBED(LoadClubsView, Engine::Component);

// A button in a club window that opens another window above it.
class OpenClubWindow : public Engine::Component {
public:
    void Open() {
        if (!_shown) _shown = &ClubWindow::Open(*_window);
    }

private:
    Engine::Ref<ClubWindow> _window;
    AUTHORED(OpenClubWindow, _window, Open)

    Engine::Ref<ClubWindow> _shown;
};
DESCRIBED(OpenClubWindow, Engine::Component);

}  // namespace Slots
