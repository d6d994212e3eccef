/*
 * Keeps a list of coins to tell of, mirrored in the preferences, and works it off in the lobby
 * with one routine. An entry is either waiting or on show: Tell adds a waiting one and starts the
 * routine, TellUnlessSeen adds one that counts as on show from the beginning, and Seen erases
 * those on show. TellWhatIsLeft turns what is still in the list back into waiting entries. An
 * entry stays saved until Seen erases it, so news cut off by the end of the game can be told
 * again.
 */
#include "game/ui/dialogs/LobbyNews.h"

#include "engine/app/Driver.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Canvas.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/DriverAdditions.h"
#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/store/StoreProduct.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(LobbyNews, Engine::Component);
RECORD(UnseenCoins, (), (coins, bought, player, isOnShow));

static constexpr const char* kUntoldNews = "LOBBY_NEWS";

// ---- What is to be told ----

void LobbyNews::OnCreated() try {
    if (const std::string kept = Engine::Preferences::GetText(kUntoldNews); !kept.empty())
        _news = FromJson<List>(kept);
} catch (const std::exception& damage) {
    Engine::LogError(std::string("The news for the lobby cannot be read: ") + damage.what());
}

void LobbyNews::Save() const {
    if (_news.empty())
        Engine::Preferences::Delete(kUntoldNews);
    else
        Engine::Preferences::SetText(kUntoldNews, ToJson(_news, {.indented = false}));
    Engine::Preferences::Flush();
}

void LobbyNews::Add(UnseenCoins news) {
    // Zero and negative amounts are not stored, so a caller may pass a win of 0.
    if (news.coins <= 0) return;
    news.player = OwnPlayerId();
    _news.push_back(std::move(news));
    Save();
}

void LobbyNews::Tell(UnseenCoins news) {
    Add(std::move(news));
    TellSoon();
}

void LobbyNews::TellUnlessSeen(UnseenCoins news) {
    // Marked before saving, so the running routine passes over it until TellWhatIsLeft resets the
    // mark.
    news.isOnShow = true;
    Add(std::move(news));
}

void LobbyNews::Seen() {
    if (std::erase_if(_news, [](const UnseenCoins& news) { return news.isOnShow; }) > 0) Save();
}

void LobbyNews::TellWhatIsLeft() {
    for (UnseenCoins& news : _news) news.isOnShow = false;
    TellSoon();
}

// ---- Telling it ----

// The lobby also has windows that the overlay manager doesn't know, like that of a locked machine.
static bool IsLobbysWindowOpen() {
    return std::ranges::any_of(
        Engine::TheWorld().FindComponents<Engine::Canvas>(), [](const Engine::Canvas* canvas) {
            return canvas->SortingLayerName() == "Dialogs" && !canvas->GetInParents<OverlayManager>();
        });
}

bool LobbyNews::IsLobbyQuiet() {
    return TheGameState().InLobbyScene() && !Engine::TheScenes().IsLeaving() &&
           !Overlays::CoverControllerIsShowing() && !OverlayManager::Instance()->ShowingOverlay() &&
           !IsLobbysWindowOpen();
}

static void Show(const UnseenCoins& news) {
    if (!news.bought) return Overlays::ShowUnfinishedWinPrompt(news.coins);
    const auto sold = StoreData::Instance().StoreItemForShortCode(*news.bought, false);
    // A copy, because its coins are overwritten; goods that the store doesn't know get a blank
    // item that still carries the amount.
    const auto item = sold ? std::make_shared<IAPStoreItem>(*sold) : std::make_shared<IAPStoreItem>();
    item->coinsAwarded = news.coins;
    Overlays::ShowPurchasePrompt(item);
}

// Another player of this device hears of their own coins only.
UnseenCoins* LobbyNews::FindUntold() {
    const auto untold = std::ranges::find_if(_news, [](const UnseenCoins& news) {
        return !news.isOnShow && (news.player.empty() || news.player == OwnPlayerId());
    });
    return untold == _news.end() ? nullptr : &*untold;
}

void LobbyNews::TellSoon() {
    if (!IsTelling()) _telling = StartRoutine(TellAll());
}

Engine::Routine LobbyNews::TellAll() {
    constexpr float kGreeting = 1;  // in seconds; the lobby's own greeting comes first
    while (FindUntold()) {
        co_await Engine::Until(IsLobbyQuiet);
        co_await Engine::Seconds(kGreeting);
        // Looked up again, since the list may have changed during the wait, and an older pointer
        // into it could dangle.
        UnseenCoins* const next = FindUntold();
        if (!next || !IsLobbyQuiet()) continue;
        // Marked first, so that a Seen during Show can erase the entry; Show gets a copy that
        // outlives it.
        next->isOnShow = true;
        Show(UnseenCoins(*next));
    }
}

static const DriverSteps::Addition waitForLobbyNews([] {
    // Busy lasts only while news waits in a quiet lobby; once its dialog is open, the lobby isn't
    // quiet.
    Engine::Driver::AddBusyCheck([] {
        const auto* news = Engine::TheWorld().FindComponent<LobbyNews>();
        return news && news->IsTelling() && LobbyNews::IsLobbyQuiet() ? "the lobby has news to tell" : "";
    });
});

}  // namespace Slots
