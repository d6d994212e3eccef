/*
 * Fills a dropdown with the names of the spin tracks and passes the developer's choice to the row
 * data as an index; the filling is repeated at each state update, and is skipped while the row has
 * no track data.
 */
#include "game/debug/cells/DropdownController.h"

#include "engine/object/Described.h"
#include "game/backend/SpinTracks.h"

namespace Slots {

DESCRIBED(DropdownController, DebugBaseCell);

void DropdownController::Initialize() {
    if (!GetData() || !GetData()->SpinTrackData) return;
    const SpinTrackWrapper& data = *GetData()->SpinTrackData;
    std::vector<std::string> names;
    int held = 0;
    for (const SpinTrackData& track : data.SpinTracks.value_or(std::vector<SpinTrackData>())) {
        // Each track adds one name, so an index in the dropdown is also an index in SpinTracks. If
        // the player has the third track, held becomes 2; without a match it stays 0, the first
        // entry.
        if (data.PlayerSpinTrack &&
            std::ranges::count(*data.PlayerSpinTrack, track.SpinTrackId, &PlayerSpinTrackData::SpinTrackId))
            held = int(names.size());
        names.push_back(track.Name);
    }
    // Setting the value here must not call the listener: it is for choices of the developer.
    dropdown->OnValueChanged().RemoveListenersOf(this);
    dropdown->SetOptions(std::move(names));
    dropdown->SetValue(held);
    dropdown->OnValueChanged().Add(this, &DropdownController::OnDropdownValueChange);
}

void DropdownController::UpdateState() {
    DebugBaseCell::UpdateState();
    Initialize();
}

void DropdownController::OnDropdownValueChange(int argIndex) {
    if (GetData() && GetData()->DropdownValueChange) GetData()->DropdownValueChange(argIndex);
}

}  // namespace Slots
