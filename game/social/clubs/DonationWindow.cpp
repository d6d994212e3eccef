/*
 * Lets the player pick a donation with a slider and sends it to the backend. On start the window
 * takes the amounts for the club's level, labels the markers and sets the slider so that its value
 * is an index into those amounts. Moving the slider updates the summary and the highlighted
 * marker. The slider's range, the markers and _donationAmounts therefore have to be changed
 * together.
 */
#include <fmt/format.h>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/IClubSettings.h"
#include "game/backend/data_retrieval/IClubsAccess.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/core/text/Format.h"
#include "game/social/clubs/ClubWindow.h"
#include "game/state/social/IClub.h"
#include "game/ui/widgets/FormatUtils.h"

namespace Slots {

// One step of the slider: the coins it costs and the experience the club gets for them.
struct DonationAmount {
    std::int64_t DonationCost, ClubExperienceReceived;
};

// Marks one of the possible amounts along the slider.
class DonationMarker : public Engine::Component {
public:
    void SetSelected(bool selected) {
        _experienceText->SetColor(selected ? _selectedColor : _notSelectedColor);
    }
    void SetAmount(DonationAmount amount) {
        _experienceText->SetText(Format(_experienceFormat, amount.ClubExperienceReceived));
        _costText->SetText(ToText(amount.DonationCost, "n0"));
    }
    void SetDisplayMarkerImage(bool display) { _markerImage->SetActive(display); }

    // Markers start unselected, and the window highlights one when it starts.
    void OnCreated() override { SetSelected(false); }

private:
    Engine::Ref<Engine::Label> _costText, _experienceText;
    Engine::Ref<Engine::SceneObject> _markerImage;
    Engine::Color _selectedColor, _notSelectedColor;
    std::string _experienceFormat = "{0:n0} XP";
    AUTHORED(DonationMarker, _costText, _experienceText, _markerImage, _selectedColor, _notSelectedColor,
             _experienceFormat)
};
DESCRIBED(DonationMarker, Engine::Component);

// Here the player chooses one of the amounts that the club's level allows, and donates it.
class DonationWindow : public Engine::Component {
public:
    void UpdateDonationSelection(float sliderValue);
    void UpdateDonationMarkers();
    void Donate();

    void OnStarted() override;

private:
    // Searched anew on each call. The order of the result matters, because marker i stands for
    // amount i.
    std::vector<DonationMarker*> Markers() const { return _markerParent->GetAllInChildren<DonationMarker>(); }

    Engine::Ref<Engine::Slider> _slider;
    Engine::Ref<Engine::Label> _donationSummary;
    std::string _donationSummaryText;  // has placeholders for two colours, the coins and the experience
    Engine::Color _coinDonationColor, _experienceGainColor;
    Engine::Ref<Engine::SceneObject> _markerParent;
    AUTHORED(DonationWindow, _slider, _donationSummary, _donationSummaryText, _coinDonationColor,
             _experienceGainColor, _markerParent, UpdateDonationSelection, UpdateDonationMarkers, Donate)

    std::vector<DonationAmount> _donationAmounts{{100, 100}, {200, 200}, {300, 300}, {400, 400}, {500, 500}};
};
DESCRIBED(DonationWindow, Engine::Component);

void DonationWindow::OnStarted() {
    const auto club = TheClubPlayer().ClubInformation();
    const auto levels = TheClubSettings().ClubLevels();
    // Level() serves as an index from zero, so level 3 needs at least four entries. Without a
    // club, or with a level beyond the list, the five default amounts stay.
    if (club && std::size_t(club->Level()) < levels.size()) {
        _donationAmounts.clear();
        for (const DonationTierData& tier : levels[std::size_t(club->Level())].DonationTiers)
            _donationAmounts.push_back({tier.CoinCost, tier.ClubExperience});
    }
    UpdateDonationMarkers();
    // The last value is the last index, so five amounts give a range from 0 to 4.
    _slider->SetRange(0, float(std::ssize(_donationAmounts) - 1));
    _slider->Set(0, false);
    // Called directly, so that the summary and the first marker are right before the player
    // touches the slider.
    UpdateDonationSelection(0);
}

void DonationWindow::UpdateDonationSelection(float sliderValue) {
    // Cuts off the fraction, so 2.9 selects index 2. Negative values become 0 first, because
    // converting them to an unsigned type isn't defined.
    const auto index = std::size_t(std::max(sliderValue, 0.f));
    if (index >= _donationAmounts.size())
        return Engine::LogError(
            Format("Trying to get the donation index of {0}. But there are only {1} donation amounts.",
                   int(index), int(_donationAmounts.size())));
    // Writes a colour as eight hex digits in the order red, green, blue, alpha. For example, 255,
    // 128, 0, 255 becomes FF8000FF.
    const auto digits = [](Engine::Color color) {
        return fmt::format("{:02X}{:02X}{:02X}{:02X}", color.r, color.g, color.b, color.a);
    };
    const DonationAmount amount = _donationAmounts[index];
    // The arguments must keep this order, because the authored text refers to them by number: 0
    // and 1 are the colours, 2 the coins and 3 the experience.
    _donationSummary->SetText(
        Format(_donationSummaryText, digits(_coinDonationColor), digits(_experienceGainColor),
               FormatUtils::AbbreviateValue(amount.DonationCost), amount.ClubExperienceReceived));
    // Compares before it counts up, so the first marker is tested as 0. The others are deselected
    // in the same pass.
    for (std::size_t i = 0; DonationMarker * marker : Markers()) marker->SetSelected(i++ == index);
}

void DonationWindow::UpdateDonationMarkers() {
    const auto markers = Markers();
    // With too few amounts the loop below would read past their end, so the markers are left as
    // they are.
    if (_donationAmounts.size() < markers.size())
        return Engine::LogWarning(
            Format("There are {0} markers, but only {1} donation amounts! These must match!",
                   int(markers.size()), int(_donationAmounts.size())));
    for (std::size_t i = 0; i < markers.size(); ++i) {
        markers[i]->SetAmount(_donationAmounts[i]);
        // A single marker hides its image, and from two on all of them show it.
        markers[i]->SetDisplayMarkerImage(markers.size() > 1);
    }
}

void DonationWindow::Donate() {
    // Runs only when the backend has accepted the donation and the window is still showing.
    const auto thank = [this] {
        AudioManager::Instance()->TriggerOneShot("lobby_collect_button_event");
        Get<ClubWindow>()->Leave();
    };
    // Sends only the cost, not the experience. The index is cut off as in UpdateDonationSelection,
    // so the amount sent is the one in the summary. The amounts date from OnStarted. If the
    // backend answers BAD_AMOUNT, the player is told to choose again.
    TheClubs().Donate(_donationAmounts.at(std::size_t(_slider->Value())).DonationCost,
                      ClubWindow::AwaitAnswer(*this, thank));
}

}  // namespace Slots
