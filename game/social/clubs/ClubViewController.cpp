/*
 * Passes the player's club to the displays of its window and handles leaving the club. New data
 * arrives through an event of the player information, and a window that opens later can start from
 * the data already there. Both ways end in ClubInformationReceived.
 */
#include "game/social/clubs/ClubViewController.h"

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/IClubsAccess.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/social/clubs/ClubWindow.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

DESCRIBED(ClubViewController, Engine::Component);

void ClubViewController::OnCreated() {
    TheClubPlayer().ClubInformationReceived.Add(this, &ClubViewController::ClubInformationReceived);
}

// Uses the club that is already known, if there is one, and ignores `clubId` then. Otherwise it
// calls JoinedClub, unless an answer is already awaited, so that the same data isn't asked for
// twice. The displays are filled later, through the event.
void ClubViewController::RetrieveClubInfo(const std::string& clubId) {
    IPlayerInformation& player = TheClubPlayer();
    if (const auto club = player.ClubInformation()) return ClubInformationReceived(club);
    if (!player.WaitingForClubDataResponse()) player.JoinedClub(clubId);
}

// Needs a club that isn't null, since the displays take a reference.
void ClubViewController::ClubInformationReceived(std::shared_ptr<IClub> club) {
    for (auto* display : _displayItemsRetrievalIdentifier->RetrieveObjects<IClubInfoDisplayUpdate>())
        display->PopulateClubInformation(*club);
}

void ClubViewController::LeaveClub() {
    Overlays::ShowDecisionDialog(
        "Leave This Club?",
        "What you gave stays with the crew. A club with nobody left in it is dissolved.", 0,
        Engine::Tied(this,
                     [this](int) {
                         // The window closes only after the backend has agreed. On a refusal it
                         // stays open under the message.
                         TheClubs().LeaveClub(
                             ClubWindow::AwaitAnswer(*this, [this] { Get<ClubWindow>()->Leave(); }));
                     }),
        {});
}

}  // namespace Slots
