#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class IClub;
class RetrievalIdentifier;

// A part of the club's window that shows some of the club's data.
class IClubInfoDisplayUpdate {
public:
    virtual void PopulateClubInformation(const IClub& club) = 0;

protected:
    ~IClubInfoDisplayUpdate() = default;
};

// Fills the window of the player's club, and updates it whenever new data of the club arrives.
class ClubViewController : public Engine::Component {
public:
    void RetrieveClubInfo(const std::string& clubId);
    void ClubInformationReceived(std::shared_ptr<IClub> club);
    void LeaveClub();  // asks first

    void OnCreated() override;

private:
    std::shared_ptr<RetrievalIdentifier> _displayItemsRetrievalIdentifier;
    AUTHORED(ClubViewController, _displayItemsRetrievalIdentifier, LeaveClub)
};

}  // namespace Slots
