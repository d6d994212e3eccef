/*
 * Fills the parts of the club's window from one IClub: name, motto, emblem, level, top donor and
 * member list. The displays implement IClubInfoDisplayUpdate, and ClubViewController passes the
 * club to the ones that its identifier retrieves. The same call comes again with newer data, so it
 * has to replace whatever was shown before. Most parts write straight into their labels and
 * images. The member list instead keeps the members, and its RecyclingList then asks for the cells
 * one at a time.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RecyclingList.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/core/text/Format.h"
#include "game/social/clubs/ClubEmblemAccess.h"
#include "game/social/clubs/ClubRowColors.h"
#include "game/social/clubs/ClubViewController.h"
#include "game/social/clubs/ClubWindow.h"
#include "game/state/social/Club.h"

// The parts of the club's window. They are independent of each other.
namespace Slots {

// Keeps its own copy of the name, so UpdateClubName can show it again without a club at hand.
// PopulateClubInformation must store the name first, because UpdateClubName reads only the field.
class ClubNameDisplay : public Engine::Component, public IClubInfoDisplayUpdate {
public:
    void PopulateClubInformation(const IClub& club) override {
        _clubName = club.Name();
        UpdateClubName();
    }
    void UpdateClubName() {
        _text->SetText(_clubName);
        // Raised after the label has its text, so listeners that look at the label find the new
        // name.
        _clubNameUpdated();
    }

private:
    Engine::Ref<Engine::Label> _text;
    std::string _clubName;
    Engine::Event<> _clubNameUpdated;
    AUTHORED(ClubNameDisplay, _text, _clubName, _clubNameUpdated, UpdateClubName)
};
DESCRIBED(ClubNameDisplay, Engine::Component);

// Works as ClubNameDisplay does, for the motto: store, show, then tell the listeners.
class ClubMottoDisplay : public Engine::Component, public IClubInfoDisplayUpdate {
public:
    void PopulateClubInformation(const IClub& club) override {
        _clubMotto = club.Motto();
        UpdateClubMotto();
    }
    void UpdateClubMotto() {
        _text->SetText(_clubMotto);
        _clubMottoUpdated();
    }

private:
    Engine::Ref<Engine::Label> _text;
    std::string _clubMotto;
    Engine::Event<> _clubMottoUpdated;
    AUTHORED(ClubMottoDisplay, _text, _clubMotto, _clubMottoUpdated, UpdateClubMotto)
};
DESCRIBED(ClubMottoDisplay, Engine::Component);

class ClubEmblemDisplay : public Engine::Component, public IClubInfoDisplayUpdate {
public:
    // A missing image is reported here and ends the update. SetClubEmblemName checks again because
    // it can also be called directly, and then does nothing without an image.
    void PopulateClubInformation(const IClub& club) override {
        if (!_image) return Engine::LogError("There was no image to display the club emblem on!");
        SetClubEmblemName(club.Emblem());
    }
    void SetClubEmblemName(const std::string& name) {
        // The picture can be null when the name has none, and it is passed on as it is.
        if (_image) _image->SetPicture(ClubEmblemAccess::GetEmblemByName(name));
    }

private:
    Engine::OptionalRef<Engine::Image> _image;
    AUTHORED(ClubEmblemDisplay, _image, SetClubEmblemName)
};
DESCRIBED(ClubEmblemDisplay, Engine::Component);

class ClubRankDisplay : public Engine::Component, public IClubInfoDisplayUpdate {
public:
    void PopulateClubInformation(const IClub& club) override {
        // Zero or less means that there is no further level. The text then reads "Highest level"
        // instead of a fraction. With 150 experience and 400 needed it reads "150 / 400 XP".
        const std::int32_t needed = club.ExperienceToNextLevel();
        _levelText->SetText(std::to_string(club.LevelDisplay()));
        _experienceMeter->SetFillAmount(ClubProgress(club.Experience(), needed));
        _experienceText->SetText(needed > 0 ? Format("{0:n0} / {1:n0} XP", club.Experience(), needed)
                                            : "Highest level");
    }

private:
    Engine::Ref<Engine::Label> _levelText, _experienceText;
    Engine::Ref<Engine::Image> _experienceMeter;
    AUTHORED(ClubRankDisplay, _levelText, _experienceText, _experienceMeter)
};
DESCRIBED(ClubRankDisplay, Engine::Component);

// Shows the member who has donated most this week.
class ClubMvpDisplay : public Engine::Component, public IClubInfoDisplayUpdate {
public:
    void PopulateClubInformation(const IClub& club) override {
        const auto members = club.Members();
        // Nothing is compared here: the first member counts as the top one, so this relies on the
        // order in which Members() gives them. The test for an empty list must come first, since
        // front() needs an element. A first member who earned 0 this week also gives "Nobody yet".
        const bool isThereOne = !members.empty() && members.front()->ExperienceEarnedWeek() > 0;
        _text->SetText(isThereOne ? members.front()->DisplayName() : "Nobody yet");
        _clubMvpUpdated();
    }

private:
    Engine::Ref<Engine::Label> _text;
    Engine::Event<> _clubMvpUpdated;
    AUTHORED(ClubMvpDisplay, _text, _clubMvpUpdated)
};
DESCRIBED(ClubMvpDisplay, Engine::Component);

// ---- The members ----

class ClubPlayerCellView : public Engine::CellView {
public:
    // Sets all labels, the background and the mark on each call, so a cell that showed another
    // member before keeps nothing of that member. A field added to this cell has to be set here
    // too.
    void SetData(const IClubMember& member, Engine::Color color, int position) {
        Host().SetName(member.DisplayName());
        _positionText->SetText(std::to_string(position));
        _nameText->SetText(member.DisplayName());
        _roleText->SetText(member.IsOwner() ? "Owner" : "Member");
        _levelText->SetText(std::to_string(member.Level()));
        _experienceText->SetText(Format("{0:n0} XP", member.ExperienceEarnedWeek()));
        _background->SetColor(color);
        // Active just on the row of the player who is looking at the list.
        _ownMark->SetActive(member.PlayerId() == TheClubPlayer().UserId());
    }

private:
    Engine::Ref<Engine::Label> _roleText, _nameText, _levelText, _experienceText, _positionText;
    Engine::Ref<Engine::Image> _background;
    Engine::Ref<Engine::SceneObject> _ownMark;
    AUTHORED(ClubPlayerCellView, _roleText, _nameText, _levelText, _experienceText, _positionText,
             _background, _ownMark)
};
DESCRIBED(ClubPlayerCellView, Engine::CellView);

// Acts as the data source of the member list. The number of cells and their contents both come
// from _members, so they agree as long as the list is given its source again after each change.
class ClubPlayerScrollController : public Engine::Component,
                                   public Engine::IListSource,
                                   public IClubInfoDisplayUpdate {
public:
    void PopulateClubInformation(const IClub& club) override {
        // Must come before SetSource, because the callbacks of the list read _members. The shared
        // pointers keep the members alive while the list can still ask for them.
        _members = club.Members();
        _countText->SetText(Format("Crew: {0} of {1}", int(_members.size()), club.Capacity()));
        _list->SetSource(this);
    }

    int GetNumberOfCells(Engine::RecyclingList&) override { return int(_members.size()); }
    // Every row is as high as the template cell, whatever its index.
    float GetCellViewSize(Engine::RecyclingList&, int) override { return _cell->Host().place.size.y; }
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int) override {
        ClubPlayerCellView& cell = list.GetCellView(*_cell);
        // The position counts from one, so index 0 shows "1". The colour follows the order in
        // which cells are requested, not the index, and goes on from the last one used when new
        // data arrives.
        cell.SetData(*_members.at(std::size_t(dataIndex)), NextRowColor(_colors, _nextColor), dataIndex + 1);
        return &cell;
    }

private:
    Engine::Ref<Engine::RecyclingList> _list;
    Engine::Ref<ClubPlayerCellView> _cell;
    Engine::Ref<Engine::Label> _countText;
    std::vector<Engine::Color> _colors;
    AUTHORED(ClubPlayerScrollController, _list, _cell, _countText, _colors)

    std::vector<std::shared_ptr<IClubMember>> _members;
    std::size_t _nextColor = 0;
};
DESCRIBED(ClubPlayerScrollController, Engine::Component);

}  // namespace Slots
