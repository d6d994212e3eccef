/*
 * Runs the guided introduction to the profile window. OnStarted loads the sound set and plays the
 * opening sound; after that the public methods are called from outside in the order that the
 * animator sets. RippleOverProfileWindow moves the whole object under the portrait button of the
 * top bar, and OnExitProfileTutorial reports the end, unloads the sounds and destroys the object.
 */
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/core/content/BundleManager.h"
#include "game/machine_view/TopBarController.h"
#include "game/social/SocialWindow.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

// Shows new players their profile, and then the button that opens it. The steps are defined by the animator.
class PlayerProfile_FTUETutorial : public Engine::Component {
public:
    void OnStarted() override {
        _loadedAes = BundleManager::Instance()->LoadAsset<AudioEventSet>("audioall", "Audio/AES_0_FTUE");
        // The set is handed to the audio manager before the first event is played, because the
        // events of this tutorial belong to it.
        AudioManager::Instance()->LoadAudioEventSet(_loadedAes, true);
        PlayEvent(_onProfileOpenedAudioEvent);
    }

    void ArrowAppearingSound() { PlayEvent(_onArrowAppearAudioEvent); }
    void CloseProfileSound() { PlayEvent(_onProfileClosedAudioEvent); }
    void ToggleBackgroundFade(bool state) { BackgroundFade->SetActive(state); }
    void LogFTUEAction_PlayerStatusTab() { Tell("PlayerStatus"); }
    void LogFTUEAction_FriendsMenuTab() { Tell("FriendsMenu"); }
    void LogFTUEAction_PlayerEditProfile() { Tell("EditProfile", "EditProfile"); }

    // The ripple moves from the window, which is about to close, to the portrait in the top bar.
    void RippleOverProfileWindow() {
        const auto* bar = Engine::TheWorld().FindComponent<TopBarController>();
        // Without a top bar or its profile button the ripple has nowhere to go, so the tutorial
        // ends here, with the same report and cleanup as a normal exit.
        if (!bar || !bar->PlayerProfileButton()) return OnExitProfileTutorial();
        PlayEvent(_onHighlightProfileButtonAudioEvent);
        Engine::SceneObject& portrait = bar->PlayerProfileButton()->Host();
        // Keeping the local place puts the object at the same offset from the portrait as it had
        // from its old parent, instead of leaving it where it was on the screen.
        Host().SetParent(&portrait, Engine::Reparent::KeepLocalPlace);
        // The top bar may be on another layer than the window, so the layer is taken over as well.
        Host().SetLayer(portrait.Layer());
        RippleEffect->SetActive(true);
    }

    void OnExitProfileTutorial() {
        Tell("Close");
        AudioManager::Instance()->UnloadAudioEventSet(_loadedAes);
        // Destruction comes last, since the report and the unloading still use this component and
        // its _loadedAes.
        Engine::Destroy(&Host());
    }

private:
    // The tutorial's name and the final "1" are the same for each report. PlayerStatus, for
    // example, goes out as ("PlayerStatus", "Profile", "", "1"); EditProfile is the one action
    // that sends a hint.
    static void Tell(const char* action, const char* hint = "") {
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent(action, "Profile", hint, "1"));
    }

    Engine::Ref<Engine::SceneObject> RippleEffect, BackgroundFade;
    std::string _onProfileOpenedAudioEvent = "ftue_profile_open_event",
                _onArrowAppearAudioEvent = "ftue_profile_arrow_event",
                _onProfileClosedAudioEvent = "ftue_profile_close_event",
                _onHighlightProfileButtonAudioEvent = "ftue_profile_highlight_event";
    AUTHORED(PlayerProfile_FTUETutorial, RippleEffect, BackgroundFade, _onProfileOpenedAudioEvent,
             _onArrowAppearAudioEvent, _onProfileClosedAudioEvent, _onHighlightProfileButtonAudioEvent,
             ArrowAppearingSound, CloseProfileSound, ToggleBackgroundFade, LogFTUEAction_PlayerStatusTab,
             LogFTUEAction_FriendsMenuTab, LogFTUEAction_PlayerEditProfile, RippleOverProfileWindow,
             OnExitProfileTutorial)

    std::shared_ptr<AudioEventSet> _loadedAes;
};
DESCRIBED(PlayerProfile_FTUETutorial, Engine::Component);

}  // namespace Slots
