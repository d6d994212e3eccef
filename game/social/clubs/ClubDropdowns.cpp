/*
 * Fills the dropdowns of the club screens and turns the player's choice back into the name that
 * the backend uses. ClubOptionPopulation sets the texts once on start, and its subclasses supply
 * them. The two selection components receive an index and look it up in the settings list that the
 * matching dropdown was filled from. That works only while both sides read the same list in the
 * same order.
 */
#include "engine/object/Described.h"
#include "engine/ui/Dropdown.h"
#include "game/backend/data_retrieval/IClubSettings.h"
#include "game/core/text/Format.h"
#include "game/social/clubs/ClubWindow.h"

// The dropdowns of the club screens. Their options come from the club settings.
namespace Slots {

// Fills the dropdown on the same scene object.
class ClubOptionPopulation : public Engine::Component {
public:
    // Options() is virtual, so this one method serves all subclasses. It expects a Dropdown on the
    // same scene object.
    void OnStarted() override { Get<Engine::Dropdown>()->SetOptions(Options()); }

protected:
    using Texts = std::vector<std::string>;
    virtual Texts Options() const = 0;

    // Gives one text per option, in the same order and with nothing left out, so text 2 belongs to
    // option 2 and an index from the dropdown can be used on the list. Through std::invoke, `text`
    // can be a pointer to a member or a function.
    static Texts TextsOf(const auto& options, auto text) {
        Texts texts;
        for (const auto& option : options) texts.push_back(std::invoke(text, option));
        return texts;
    }
    static Texts NumberTexts(const auto& numbers) {
        return TextsOf(numbers, [](auto number) { return Format("{0}", number); });
    }
};

class ClubFilterOptionPopulation : public ClubOptionPopulation {
    Texts Options() const override {
        return TextsOf(TheClubSettings().SearchFilterOptions(), &FilterSearchOptionsData::DisplayName);
    }
};
class ClubSortingOptionPopulation : public ClubOptionPopulation {
    Texts Options() const override {
        return TextsOf(TheClubSettings().SearchSortingOptions(), &SortingSearchOptionsData::DisplayName);
    }
};
class ClubThemeDropdownPopulation : public ClubOptionPopulation {
    Texts Options() const override { return TheClubSettings().ThemeOptions(); }
};
class ClubMinimumPlayerLevelDropdownPopulation : public ClubOptionPopulation {
    Texts Options() const override { return NumberTexts(TheClubSettings().MinimumPlayerLevelOptions()); }
};
class ClubAutoKickDropdownPopulation : public ClubOptionPopulation {
    Texts Options() const override { return NumberTexts(TheClubSettings().AutoKickDurationOptions()); }
};
class ClubVisibilityDropdownPopulation : public ClubOptionPopulation {
    // Fixed here, not read from the settings: index 0 is "Public", 1 is "Private" and 2 is
    // "Hidden".
    Texts Options() const override { return {"Public", "Private", "Hidden"}; }
};

DESCRIBED(ClubFilterOptionPopulation, Engine::Component);
DESCRIBED(ClubSortingOptionPopulation, Engine::Component);
DESCRIBED(ClubThemeDropdownPopulation, Engine::Component);
DESCRIBED(ClubMinimumPlayerLevelDropdownPopulation, Engine::Component);
DESCRIBED(ClubAutoKickDropdownPopulation, Engine::Component);
DESCRIBED(ClubVisibilityDropdownPopulation, Engine::Component);

// ---- Choices, by their names in the backend ----

class ClubFilterOptionSelection : public Engine::Component {
public:
    void FilterSelectionMade(int index) {
        // Listeners get FieldName, whereas the dropdown shows DisplayName. An index outside the
        // list makes at() throw, and so does a negative one, which becomes a huge unsigned number.
        _filterSelectionUpdated(TheClubSettings().SearchFilterOptions().at(std::size_t(index)).FieldName);
    }

private:
    Engine::Event<const std::string&> _filterSelectionUpdated;
    AUTHORED(ClubFilterOptionSelection, _filterSelectionUpdated, FilterSelectionMade)
};
DESCRIBED(ClubFilterOptionSelection, Engine::Component);

class ClubSortOptionSelection : public Engine::Component {
public:
    void SortSelectionMade(int index) {
        // The same lookup as for the filter, in the list of sorting options.
        _sortOptionUpdated(TheClubSettings().SearchSortingOptions().at(std::size_t(index)).FieldName);
    }

private:
    Engine::Event<const std::string&> _sortOptionUpdated;
    AUTHORED(ClubSortOptionSelection, _sortOptionUpdated, SortSelectionMade)
};
DESCRIBED(ClubSortOptionSelection, Engine::Component);

}  // namespace Slots
