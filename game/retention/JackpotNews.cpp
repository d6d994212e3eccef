#include "game/retention/JackpotNews.h"

#include "engine/object/Described.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/retention/challenges/DailyChallengesToastManager.h"
#include "game/state/ScriptMessages.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(JackpotNews, Engine::Component);

void JackpotNews::OnCreated() { ScriptMessage_ProgressiveJackpot::Listener.Add(this, &JackpotNews::Hear); }

// The game itself sends such messages, too, to set the counters; these name no winner.
void JackpotNews::Hear(const ScriptMessage_ProgressiveJackpot& message) {
    const Services::GSData data = message.Data();
    const auto winner = data.GetString("winner");
    if (!winner) return;
    _news.push_back(
        Format("{0} won the {1} jackpot\non {2}: {3} coins!", *winner, data.GetString("tierName").value_or(""),
               data.GetString("machineTitle").value_or(""), ToText(data.GetLong("coins").value_or(0), "n0")));
    if (!_telling.IsRunning()) _telling = StartRoutine(Tell());
}

static bool IsMomentForNews() {
    if (!GameViewUIController::Instance()) return LobbyNews::IsLobbyQuiet();
    return DailyChallengesToastManager::IsMomentForToasts() && !OverlayManager::Instance()->ShowingOverlay();
}

// The player first sees the counter fall, which the toast may cover. In the lobby, the greeting comes first.
Engine::Routine JackpotNews::Tell() {
    constexpr float kGreeting = 2;  // in seconds
    for (; !_news.empty(); _news.pop_front()) {
        co_await Engine::Seconds(2);
        do {
            co_await Engine::Until(IsMomentForNews);
            if (!GameViewUIController::Instance()) co_await Engine::Seconds(kGreeting);
        } while (!IsMomentForNews());
        Overlays::ShowToast(ToastType::Jackpot, _news.front());
    }
}

}  // namespace Slots
