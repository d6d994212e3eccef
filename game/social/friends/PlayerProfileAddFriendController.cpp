/*
 * Looks up a player by an entered code and shows the card that comes back, with an icon and a
 * button that lead to the same callback. Results are set and cleared through ShowFound, which
 * keeps the stored card in step with what is visible. Initialize has to run before the first tap,
 * since it connects both buttons.
 */
#include "game/social/friends/PlayerProfileAddFriendController.h"

#include <boost/algorithm/string/predicate.hpp>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/InputField.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/state/player/ProfileRecords.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

DESCRIBED(PlayerProfileAddFriendController, Engine::Component);

void PlayerProfileAddFriendController::Initialize(CardCallback argOnPlayerProfilePressed) {
    _onProfileIconPressed = std::move(argOnPlayerProfilePressed);
    for (Engine::Button* button : {_playerProfileIcon->SelectButton(), _addFriendButton.Get()})
        button->OnClick().Add(this, &PlayerProfileAddFriendController::OnPlayerProfileIconPressed);
}

void PlayerProfileAddFriendController::OnFriendCodeEntered() {
    auto& repository = ExternalDataRepository::Instance();
    const std::string code = _inputField->Text();
    // Counted before the code is checked, so that even an invalid entry outdates a running search.
    // If search 1 is pending and an empty code is entered, the counter becomes 2 and answer 1 is
    // dropped.
    const int search = ++_searches;
    ShowFound(nullptr);
    // The player's own code counts as invalid, in upper or lower case.
    if (code.empty() || boost::iequals(code, repository.PlayerFriendCode)) return _onInvalidCodeText();

    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFriendSearchStartEvent(code));
    repository.SocialAccess().GetPlayerCardFromFriendCode(
        code,
        Engine::Tied(this, [=, this, start = Engine::Now()](std::shared_ptr<PlayerProfileCardData> card) {
            const auto taken = std::chrono::duration_cast<std::chrono::milliseconds>(Engine::Now() - start);
            AnalyticsDispatcher::Dispatch(
                AnalyticsDispatcher::CreateFriendSearchResultEvent(code, taken.count(), bool(card)));
            // The result event above is sent even for an outdated search; only the display is left
            // alone.
            if (search != _searches) return;
            ShowFound(card);
            card ? _onValidCodeText(card->FriendName) : _onInvalidCodeText();
        }));
}

void PlayerProfileAddFriendController::ShowFound(std::shared_ptr<PlayerProfileCardData> card) {
    _playerProfileIcon->Host().SetActive(bool(card));
    _addFriendButton->Host().SetActive(bool(card));
    if (card) _playerProfileIcon->Initialize(*card);
    // Moved last, because the lines above still read the card.
    _foundPlayerProfileCardData = std::move(card);
}

void PlayerProfileAddFriendController::ResetAddFriendMenu() {
    ShowFound(nullptr);
    _inputField->SetText({});
    _onReset();
}

}  // namespace Slots
