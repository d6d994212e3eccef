/*
 * Lets a player search for clubs, shows the results in a list and sends the request to join or
 * apply. ClubSearch holds one request, which the text, filter and order settings change, and
 * raises SearchResultsReceived with what comes back. ClubSearchScrollController listens to that
 * event, keeps the results and supplies the cells. Each cell hands its club's id to its two
 * buttons, which ask the player before they call the backend.
 */
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/IClubSettings.h"
#include "game/backend/data_retrieval/IClubsAccess.h"
#include "game/core/collections/Lists.h"
#include "game/core/text/Format.h"
#include "game/social/clubs/ClubEmblemAccess.h"
#include "game/social/clubs/ClubRowColors.h"
#include "game/social/clubs/ClubWindow.h"
#include "game/state/social/Club.h"
#include "game/ui/LoadingDataController.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/InfiniteScroller.h"

// The screen for players who have no club. Here they look for one, and join it or apply.
namespace Slots {

using ClubSearchResults = std::vector<ClubSearchResult>;

// Searches anew whenever the text, the filter or the order changes.
class ClubSearch : public Engine::Component {
public:
    // Changes one part of the request and keeps the others, so the filter and the order still
    // apply to the new text. The search starts again at the first page.
    void SetSearchText(const std::string& text) {
        _request.Query = text;
        SearchClubs();
    }
    void SetSortText(const std::string& text) {
        _request.Sort = text;
        SearchClubs();
    }
    // One dropdown offers both themes and kinds of access, so the text itself decides which field
    // it goes to. If the themes are A and B, the text B sets Theme and empties Accessibility,
    // while any other text does the reverse. Emptying the other field stops an earlier filter from
    // staying in force.
    void SetFilterText(const std::string& text) {
        const bool isTheme = Contains(TheClubSettings().ThemeOptions(), text);
        _request.Theme = isTheme ? text : "";
        _request.Accessibility = isTheme ? "" : text;
        SearchClubs();
    }
    void SearchClubs(int page = 0);
    void SearchAgain() { SearchClubs(); }

    // Also raised with an empty list when a search starts, so listeners must not take an empty
    // list to mean that nothing was found.
    Engine::Event<const ClubSearchResults&> SearchResultsReceived;

    void OnStarted() override { SearchClubs(); }

private:
    int _itemsToReturnPerRequest = 20;
    Engine::Ref<LoadingDataController> _loadingDataController;
    Engine::Ref<Engine::SceneObject> _nothingFound, _failed;
    AUTHORED(ClubSearch, _itemsToReturnPerRequest, _loadingDataController, _nothingFound, _failed,
             SetSearchText, SetSortText, SetFilterText, SearchAgain)

    ClubSearchRequest _request;
    // The number of the newest search. Each request keeps the value it was given when it began. If
    // search 2 starts while search 1 is still under way, this is 2, and the answer to search 1 no
    // longer matches.
    int _searches = 0;
};
DESCRIBED(ClubSearch, Engine::Component);

void ClubSearch::SearchClubs(int page) {
    // Empties the list and hides both messages first, so that nothing from the previous search is
    // seen next to the loading state.
    SearchResultsReceived({});
    _nothingFound->SetActive(false);
    _failed->SetActive(false);
    _request.ReturnLimiter = _itemsToReturnPerRequest;
    // Pages count from zero: with 20 items per request, page 0 skips none and page 2 skips 40.
    _request.ResultsToSkip = page * _itemsToReturnPerRequest;
    _loadingDataController->InitializeLoad<std::optional<ClubSearchResults>>(
        [this](auto done) {
            TheClubs().SearchClubs(
                _request,
                Engine::Tied(this, [this, done, search = ++_searches](const auto& found) {
                    if (search == _searches) done(found);  // ignores the answer to an older search
                }));
        },
        [this](const auto& found) {
            // There are three outcomes. No value means that the search failed, and the list stays
            // empty. An empty list shows the "nothing found" object. Otherwise both messages stay
            // hidden and the clubs go to the listeners.
            _failed->SetActive(!found);
            _nothingFound->SetActive(found && found->empty());
            if (found) SearchResultsReceived(*found);
        });
}

// ---- A result ----

// Asks before it does anything, because a player can only be in one club.
class ClubSearchButton : public Engine::Component {
public:
    virtual void ButtonPressed() = 0;

    // Set by ClubCellView::SetData whenever the cell gets a club, so it changes when the cell is
    // used for another one.
    std::string ClubId;

protected:
    // Runs `goOn` only once the player has agreed. The id is copied when the question opens, so
    // the answer applies to the club that was asked about, even if the cell shows another by then.
    void Ask(const char* question, std::function<void(const std::string& clubId)> goOn) {
        Overlays::ShowDecisionDialog(
            question, "You can only be in one club at a time. You can leave it whenever you like.", 0,
            Engine::Tied(this, [club = ClubId, goOn = std::move(goOn)](int) { goOn(club); }), {});
    }

private:
    AUTHORED(ClubSearchButton, ClubId, ButtonPressed)
};
DESCRIBED(ClubSearchButton, Engine::Component);

// AwaitAnswer is called inside the confirmed step, so the loading indicator doesn't appear while
// the question is still open. On success nothing more happens here.
class ClubJoinButton : public ClubSearchButton {
    void ButtonPressed() override {
        Ask("Join This Club?",
            [this](const std::string& club) { TheClubs().JoinClub(club, ClubWindow::AwaitAnswer(*this)); });
    }
};
DESCRIBED(ClubJoinButton, ClubSearchButton);

class ClubApplyButton : public ClubSearchButton {
    void ButtonPressed() override {
        // Runs only if the backend accepted the application and the screen is still showing.
        const auto tell = [] {
            Overlays::ShowGenericePrompt("Application Sent", "The club's answer will come to your inbox.");
        };
        Ask("Apply to This Club?", [this, tell](const std::string& club) {
            TheClubs().ApplyToJoinClub(club, ClubWindow::AwaitAnswer(*this, tell));
        });
    }
};
DESCRIBED(ClubApplyButton, ClubSearchButton);

class ClubCellView : public Engine::CellView {
public:
    // Replaces everything that the cell shows, including the ids of its buttons, so nothing is
    // left of a club it showed before.
    void SetData(const ClubSearchResult& club, Engine::Color color) {
        Host().SetName(club.Name);
        _emblem->SetPicture(ClubEmblemAccess::GetEmblemByName(club.Emblem));
        _nameText->SetText(club.Name);
        _mottoText->SetText(club.Motto);
        _levelText->SetText(std::to_string(club.LevelDisplay()));
        _typeText->SetText(Format("{0} Club", club.Theme));
        _termsText->SetText(Format("{0}, from level {1}", club.Accessibility, club.MinimumLevel));
        _experienceMeter->SetFillAmount(ClubProgress(club.Experience, club.ExperienceToNextLevel));
        _background->SetColor(color);
        // Both buttons get the same id, since either of them may be the one that is shown.
        _joinButton->ClubId = _applyButton->ClubId = club.ClubId;
        _joinButton->Host().SetActive(!club.AbleToJoin);
        _applyButton->Host().SetActive(club.AbleToJoin);
    }

private:
    Engine::Ref<Engine::Image> _emblem, _experienceMeter, _background;
    Engine::Ref<Engine::Label> _nameText, _mottoText, _levelText, _typeText, _termsText;
    Engine::Ref<ClubSearchButton> _joinButton, _applyButton;
    AUTHORED(ClubCellView, _emblem, _experienceMeter, _background, _nameText, _mottoText, _levelText,
             _typeText, _termsText, _joinButton, _applyButton)
};
DESCRIBED(ClubCellView, Engine::CellView);

// ---- The list of results ----

class ClubSearchScrollController : public Engine::Component, public Engine::IListSource {
public:
    void ClubSearchResultsReceived(const ClubSearchResults& results) {
        // Copies the results, because the list asks for its cells later and the event's argument
        // may be a temporary. The copy must be made before ReloadData, which makes the list read
        // _results.
        _results = results;
        _scroller->Scroller().ReloadData();
    }

    int GetNumberOfCells(Engine::RecyclingList&) override { return int(_results.size()); }
    float GetCellViewSize(Engine::RecyclingList&, int) override { return _cell->Host().place.size.y; }
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int) override {
        ClubCellView& cell = list.GetCellView(*_cell);
        cell.SetData(_results.at(std::size_t(dataIndex)), NextRowColor(_colors, _nextColor));
        return &cell;
    }

    void OnStarted() override {
        // The scroller gets its source before the subscription, so results from the event can't
        // cause a reload while it has none.
        _scroller->Initialize(this, [](Engine::CellView&) {}, [] {});
        _search->SearchResultsReceived.Add(this, &ClubSearchScrollController::ClubSearchResultsReceived);
    }

private:
    Engine::Ref<ClubSearch> _search;
    Engine::Ref<InfiniteScroller> _scroller;
    Engine::Ref<ClubCellView> _cell;
    std::vector<Engine::Color> _colors;
    AUTHORED(ClubSearchScrollController, _search, _scroller, _cell, _colors)

    ClubSearchResults _results;
    std::size_t _nextColor = 0;
};
DESCRIBED(ClubSearchScrollController, Engine::Component);

}  // namespace Slots
