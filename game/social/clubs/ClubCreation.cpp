/*
 * The emblem list is filled from the club settings, and each emblem registers with the controller
 * above it, which remembers the choice. Submitting the form first sends name and motto to be
 * checked; the callback of that check opens the confirmation and hands it the values of the form.
 * The confirmation shows the cost and sends the actual request. It then closes at once, while the
 * form stays responsible for the answer.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "game/backend/data_retrieval/IClubSettings.h"
#include "game/backend/data_retrieval/IClubsAccess.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/social/clubs/ClubEmblemAccess.h"
#include "game/social/clubs/ClubWindow.h"

// The form in which a player founds a club, and the dialog that asks for a confirmation before the payment.
namespace Slots {

// ---- The emblem ----

class ClubEmblemSelectionObject : public Engine::Component {
public:
    void SetEmblem(std::shared_ptr<Engine::Picture> emblem) { _emblemImage->SetPicture(std::move(emblem)); }
    // Read back from the image, so the marker of the selection shows what `SetEmblem` has put
    // there last.
    const std::shared_ptr<Engine::Picture>& EmblemSprite() const { return _emblemImage->Picture(); }

    // Defined below the controller, because it needs the complete class.
    void OnStarted() override;

private:
    Engine::Ref<Engine::Button> _selectionButton;
    Engine::Ref<Engine::Image> _emblemImage;
    AUTHORED(ClubEmblemSelectionObject, _selectionButton, _emblemImage)
};
DESCRIBED(ClubEmblemSelectionObject, Engine::Component);

// The first emblem that registers is chosen until the player presses another.
class ClubEmblemSelectionController : public Engine::Component {
public:
    void RegisterEmblemSelectionObject(Engine::Ref<ClubEmblemSelectionObject> emblem,
                                       Engine::Button& button) {
        if (!_selectedObject) StartRoutine(Select(emblem));
        // The listener holds its own copy of the reference, since the parameter ends with this
        // call.
        button.OnClick().Add(this, [this, emblem] { StartRoutine(Select(emblem)); });
    }
    // The scene object of an emblem is named after the emblem.
    std::string SelectedEmblemName() const { return _selectedObject ? _selectedObject->Host().Name() : ""; }

private:
    Engine::Routine Select(Engine::Ref<ClubEmblemSelectionObject> emblem) {
        // Stores the new choice and compares it with the old one in a single step, so pressing the
        // chosen emblem again changes nothing. The choice is stored before the wait; the marker
        // follows at the end of the frame.
        if (std::exchange(_selectedObject, emblem).Get() == emblem.Get()) co_return;
        co_await Engine::EndOfFrame();  // the layout has placed the emblem by then
        _selectionObject->SetWorldPosition(emblem->Host().WorldPosition());
        _selectionObject->SetAsLastSibling();
        _selectedImage->SetPicture(emblem->EmblemSprite());
    }

    Engine::Ref<Engine::Image> _selectedImage;
    Engine::Ref<Engine::SceneObject> _selectionObject;
    AUTHORED(ClubEmblemSelectionController, _selectedImage, _selectionObject)

    Engine::Ref<ClubEmblemSelectionObject> _selectedObject;
};
DESCRIBED(ClubEmblemSelectionController, Engine::Component);

void ClubEmblemSelectionObject::OnStarted() {
    // The controller is searched among the parents, so an emblem has to lie below one in the
    // scene.
    GetInParents<ClubEmblemSelectionController>()->RegisterEmblemSelectionObject(this, *_selectionButton);
}

// Fills the form with the emblems that every club may use.
class ClubEmblemPopulation : public Engine::Component {
public:
    void OnStarted() override {
        const auto names = TheClubSettings().DefaultClubEmblems();
        // The loop relies on one picture for each name, in the same order. If the settings name no
        // emblems, nothing is copied.
        const auto pictures = ClubEmblemAccess::GetEmblemsByName(names);
        for (std::size_t i = 0; i < names.size(); ++i) {
            auto& emblem = Engine::Content::Copy(*_emblem, _parent);
            // This name is what `SelectedEmblemName` returns and what the request to create the
            // club finally contains, so it must be the emblem's name from the settings and not a
            // text for display.
            emblem.Host().SetName(names[i]);
            emblem.SetEmblem(pictures[i]);
        }
    }

private:
    Engine::Ref<ClubEmblemSelectionObject> _emblem;
    Engine::Ref<Engine::SceneObject> _parent;
    AUTHORED(ClubEmblemPopulation, _emblem, _parent)
};
DESCRIBED(ClubEmblemPopulation, Engine::Component);

// ---- The confirmation, with the price ----

class ClubCreationCostPopulation : public Engine::Component {
public:
    void OnStarted() override {
        // Content can put the cost into a text of its own; without a format, the number stands
        // alone.
        Get<Engine::Label>()->SetText(
            Format(_textFormat.empty() ? "{0:n0}" : _textFormat, TheClubSettings().ClubCreationCost()));
    }

private:
    std::string _textFormat;
    AUTHORED(ClubCreationCostPopulation, _textFormat)
};
DESCRIBED(ClubCreationCostPopulation, Engine::Component);

// Name, motto and theme are kept only in their labels, while the values that are not shown as they
// are have fields. `InitializeView` has to fill both before `CreateClub` reads them.
class ClubCreationConfirmationWindow : public ClubWindow {
public:
    void InitializeView(const std::string& name, const std::string& motto, const std::string& theme,
                        const std::string& accessibility, int minimumLevel, int inactivityLimit,
                        const std::string& emblem) {
        _nameText->SetText(name);
        _mottoText->SetText(motto);
        _typeText->SetText(theme);
        _clubAccessibility = accessibility;
        _minimumLevel = minimumLevel;
        _inactivityLimit = inactivityLimit;
        _emblem = emblem;
        _emblemImage->SetPicture(ClubEmblemAccess::GetEmblemByName(emblem));
        // Both formats receive the cost as {0} and the accessibility as {1}. The comparison is
        // exact: "Hidden" selects the format for hidden clubs, and any other value selects the
        // general one.
        _descriptionText->SetText(
            Format(accessibility == "Hidden" ? _hiddenClubDescriptionFormat : _clubDescriptionFormat,
                   TheClubSettings().ClubCreationCost(), accessibility));
    }

    // Nothing to do on success: `LoadClubsView` opens the new club. After a refusal the player sees the form
    // again.
    void CreateClub() {
        // Reads the labels back, so a change to how they show name, motto or theme would also
        // change what is sent. The answer is tied to the form, because this dialog is left before
        // it arrives.
        TheClubs().CreateClub(_nameText->Text(), _mottoText->Text(), _typeText->Text(), _clubAccessibility,
                              _minimumLevel, _inactivityLimit, _emblem, AwaitAnswer(*Form));
        LeaveWindow();
    }
    void LeaveWindow() { Leave(); }

    // Must be set before `CreateClub` runs, which dereferences it.
    Engine::Ref<Engine::Component> Form;  // the creation form that has opened this dialog

private:
    Engine::Ref<Engine::Image> _emblemImage;
    Engine::Ref<Engine::Label> _nameText, _mottoText, _typeText, _descriptionText;
    // They have placeholders for the cost and the accessibility.
    std::string _clubDescriptionFormat, _hiddenClubDescriptionFormat;
    AUTHORED(ClubCreationConfirmationWindow, _emblemImage, _nameText, _mottoText, _typeText, _descriptionText,
             _clubDescriptionFormat, _hiddenClubDescriptionFormat, CreateClub, LeaveWindow)

    std::string _clubAccessibility, _emblem;
    int _minimumLevel = 0, _inactivityLimit = 0;
};
DESCRIBED(ClubCreationConfirmationWindow, ClubWindow);

// ---- The form ----

class ClubCreation : public Engine::Component {
public:
    // Checks the name before the player is asked to pay.
    void CreateClub() {
        // Ignores the button while a confirmation is shown. This class never clears `_shown`, so a
        // further attempt depends on the reference being empty once that dialog is gone.
        if (_shown) return;
        TheClubs().CheckNewClub(_nameField->Text(), _mottoField->Text(),
                                ClubWindow::AwaitAnswer(*this, [this] { AskForConfirmation(); }));
    }

private:
    void AskForConfirmation() {
        // The form has no field for this limit, so each club founded here gets the same one.
        constexpr int kInactivityLimit = 7;  // days
        _shown = &ClubWindow::Open(*_confirmationWindow);
        // Set right after opening, so that the dialog knows its form before the player can
        // confirm.
        _shown->Form = this;
        // The level is parsed from the text of the chosen option: "25" gives 25, and a text that
        // is not a number gives 0. Options of the dropdown must therefore be plain numbers if they
        // are to set a minimum.
        _shown->InitializeView(_nameField->Text(), _mottoField->Text(), _themeDropdown->ChosenOption(),
                               _visibilityDropdown->ChosenOption(),
                               ParseNumber<int>(_minimumLevelDropdown->ChosenOption()).value_or(0),
                               kInactivityLimit, _emblemSelection->SelectedEmblemName());
    }

    Engine::Ref<Engine::InputField> _nameField, _mottoField;
    Engine::Ref<Engine::Dropdown> _visibilityDropdown, _themeDropdown, _minimumLevelDropdown;
    // Asked for the emblem's name only when the confirmation opens, so the last choice counts.
    Engine::Ref<ClubEmblemSelectionController> _emblemSelection;
    // The dialog that is passed to `Open`; `_shown` refers to the one that `Open` returns.
    Engine::Ref<ClubCreationConfirmationWindow> _confirmationWindow;
    AUTHORED(ClubCreation, _nameField, _mottoField, _visibilityDropdown, _themeDropdown,
             _minimumLevelDropdown, _emblemSelection, _confirmationWindow, CreateClub)

    Engine::Ref<ClubCreationConfirmationWindow> _shown;
};
DESCRIBED(ClubCreation, Engine::Component);

}  // namespace Slots
