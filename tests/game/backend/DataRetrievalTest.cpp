/*
 * Tests how data from the backend reaches the game and what remains when answers fail. The fixture
 * loads a player and then works on the shared repository, while faults set for single backend
 * events make requests fail or go unanswered. Requests are answered over the following frames, so
 * a test makes a call, lets frames pass and then looks at the state or at the callbacks it has
 * counted. Some classes are tested without a backend, built directly or from a JSON document.
 */
#include "game/backend/data_retrieval/GameSparksClubSettings.h"
#include "game/backend/data_retrieval/GameSparksMachineInformation.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/MockImplementations.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/InventoryRecords.h"
#include "tests/game/backend/BackendTest.h"

namespace Slots {
namespace {

using Services::Fault;
using Services::GSData;
using testing::ElementsAre;

// The repository is the shared instance, the same one that the game's code uses, so changes made
// through it are not limited to this object.
struct DataRetrievalTest : BackendTest {
    DataRetrievalTest() { LoadPlayer(); }
    ExternalDataRepository& data = ExternalDataRepository::Instance();
};

// The loading screen waits for these updates.
TEST_F(DataRetrievalTest, StartUpNeverWaitsWithoutEnd) {
    for (const auto kind : {Fault::kRefuse, Fault::kSilent, Fault::kBroken}) {
        // A new repository for each fault starts without any data. The shared one might already
        // have finished its updates.
        ExternalDataRepository anew;
        // The faults have to be in place before the first access, since that alone can start a
        // request.
        for (const char* event : {"EnterLobby", "GetStoreLayout", "IsV4VCAvailable"})
            backend.SetFault(event, {kind});
        auto& store = anew.StoreInformation();
        auto& video = anew.VideoForVirtualCurrencyInformation();
        auto& lobby = anew.LobbyInformation();
        store.RefreshStoreInformation();
        // Only the store was asked to refresh. The lobby is already updating because it has been
        // accessed.
        EXPECT_TRUE(lobby.Updating() && store.IsUpdating() && !video.IsVideoInitialized());
        Frames(60 * 25);
        // Failed and missing answers must end the waiting too, so all three report that they are
        // done whatever the fault was.
        EXPECT_TRUE(!lobby.Updating() && !store.IsUpdating() && video.IsVideoInitialized()) << kind;
    }
}

TEST_F(DataRetrievalTest, AnOldAnswerDoesNotEndANewRefresh) {
    auto& video = data.VideoForVirtualCurrencyInformation();
    video.RefreshVideoInformation();
    // The second refresh starts while the first is still open. Whichever answer comes first, the
    // information must be complete in the end.
    video.RefreshVideoInformation();
    Frames(60);
    EXPECT_TRUE(video.IsVideoInitialized());
}

TEST_F(DataRetrievalTest, AFavoriteIsWhatTheBackendMakesOfIt) {
    Frames(60);
    data.LobbyInformation().UpdateLobbyInformation();
    Frames(60);
    const auto machine = data.LobbyInformation().GetMachineInformation("HarbourLights");
    ASSERT_TRUE(machine);
    EXPECT_FALSE(machine->Favorite());
    // The latest possible time means that there is no date, so a machine that is not a favorite
    // sorts behind those that are, if the earliest comes first.
    EXPECT_EQ(machine->FavoriteTime(), Engine::Instant::max());

    int answers = 0;
    for (int attempt = 0; attempt < 2; ++attempt) backend.SetFault("ToggleFavoriteMachine", {Fault::kRefuse});
    machine->ToggleFavorite([&] { ++answers; });
    // The change is shown at once, before the backend has answered. After the refusal it is taken
    // back along with its time, and the callback runs only once although the refusal was set
    // twice.
    EXPECT_TRUE(machine->Favorite());
    Frames(300);
    EXPECT_FALSE(machine->Favorite());
    EXPECT_EQ(machine->FavoriteTime(), Engine::Instant::max());
    EXPECT_EQ(answers, 1);

    backend.SetFault("ToggleFavoriteMachine", {Fault::kSilent});
    machine->ToggleFavorite([&] { ++answers; });
    // The answer never comes, so the request has to be given up for the callback to run. The shown
    // state must then follow what the backend holds, not simply return to the old value.
    Frames(60 * 31);
    EXPECT_EQ(answers, 2);
    EXPECT_TRUE(machine->Favorite()) << "the backend has lit it, and only its answer was lost";

    machine->ToggleFavorite([&] { ++answers; });
    Frames(30);
    // The backend counted the favorite as set, so toggling once more clears it.
    EXPECT_FALSE(machine->Favorite());
}

// An object is read field by field, and each gap has its own result. The unreadable "lastEntered"
// becomes the latest possible time. A machine that is unlocked without a date gets the default
// time, and the mere presence of a favorite date makes it a favorite.
TEST(MachineInformation, TakesWhatTheBackendTells) {
    const GameSparksMachineInformation machine(boost::json::object{{"machineId", "HarbourLights"},
                                                                   {"isUnlocked", true},
                                                                   {"priority", 3},
                                                                   {"lastEntered", "yesterday"},
                                                                   {"favoriteDate", "2026-07-30T10:00:00Z"}});
    EXPECT_TRUE(machine.Unlocked() && machine.Favorite());
    EXPECT_EQ(machine.Priority(), 3);
    EXPECT_EQ(machine.LastEntered(), Engine::Instant::max());
    EXPECT_EQ(machine.UnlockedTime(), Engine::Instant());
}

TEST_F(DataRetrievalTest, TheInventoryIsSortedByAgeThenName) {
    const auto add = [&](const char* name, const char* category, int day) {
        const auto item = std::make_shared<PlayerInventoryItem>();
        item->ItemType = std::make_shared<ItemType>();
        item->ItemType->Name = name;
        item->ItemType->Category = category;
        item->ItemAcquired = Engine::Instant(std::chrono::days(day));
        data.PlayerInformation().AddItemToInventory(item);
    };
    // The rings are added as A, C, B, so the expected order cannot come from the order of adding.
    for (const auto& [name, day] : {std::pair("Ring A", 1), {"Ring C", 2}, {"Ring B", 1}})
        add(name, "ring", day);
    add("Frame", "frame", 1);
    std::vector<std::string> names;
    for (const auto& item : data.PlayerInformation().FrameRings()) names.push_back(item->ItemType->Name);
    // The newest comes first, and among rings of the same day the names run backwards: C from day
    // 2, then B and A from day 1. The frame has another category and does not appear.
    EXPECT_THAT(names, ElementsAre("Ring C", "Ring B", "Ring A"));
    EXPECT_TRUE(data.PlayerInformation().AvatarIcons().empty());
}

TEST_F(DataRetrievalTest, AMachineIsEnteredWithABetThatThePlayerHas) {
    std::vector<bool> answers;
    const auto enter = [&](const char* machine) {
        // The answer arrives during the frames that follow, so the list has its entry when this
        // returns.
        GSMachineUtils::EnterMachine(machine, [&](bool entered) { answers.push_back(entered); });
        Frames(30);
    };
    GSMachineUtils::GetMachineProfile("HarbourLights", [](std::shared_ptr<MachineProfile> profile) {
        TheGameState().CurrentMachineProfile = std::move(profile);
    });
    TheGameState().AllMachineStates.emplace("HarbourLights", MachineState("HarbourLights"));
    // The level decides which bets are open. The player's own level opens some of them but not
    // all, as the sizes below show.
    TheGameState().SetLevel(SlotsGSPlayerState::CurPlayerState->Level);
    enter("HarbourLights");
    ASSERT_TRUE(TheGameState().CurrentMachineState());
    EXPECT_FALSE(TheGameState().BetAmounts.empty());
    EXPECT_LT(TheGameState().BetAmounts.size(), TheGameState().AllBetAmounts.size());
    EXPECT_FALSE(TheGameState().StartingMathModelName.empty());

    TheGameState().SetLevel(0);  // no bet is open yet
    enter("HarbourLights");
    // Entering fails, but the index must not have become negative, because the machine's state
    // from before is still in use.
    EXPECT_GE(TheGameState().CurrentMachineState()->BetIndex, 0);
    // This is not the name of a machine, so it is refused as well.
    enter("../secrets");
    // Each attempt has been answered exactly once and in order, the refused ones included.
    EXPECT_THAT(answers, ElementsAre(true, false, false));
}

TEST(SampleData, OffersThreeVideosAndAnotherAfterAnHour) {
    MockVideoForVirtualCurrencyInformation video;
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(video.IsVideoAvailable(V4VCSource::Lobby));
        video.WatchVideo([](bool isSeen, const std::string&) { EXPECT_TRUE(isSeen); });
    }
    EXPECT_FALSE(video.IsVideoAvailable(V4VCSource::Lobby));
    // The hour counts from the last of the three videos, not from the first.
    EXPECT_EQ(video.NextVideoAvailableTime(V4VCSource::Lobby),
              video.GetVideoWatchedTimeStamps(V4VCSource::Lobby).back() + std::chrono::hours(1));
}

TEST(ClubSettings, ComeFromTheirDocument) {
    GameSparksClubSettings settings;
    // Before a document has arrived the lists are empty, and they can be read without harm.
    EXPECT_TRUE(settings.ThemeOptions().empty());
    settings.UpdateSettings(R"({
        "coinCost": 5000000000, "themeOptions": ["Social"], "inactivityOptions": [0.5, 7],
        "clubLevels": [{"memberCapacity": 10, "missionSlots": 2, "xpToNextLevel": 100, "clubEmblems": ["star"],
                        "donationTiers": [{"coinCost": 100, "clubXp": 1}]}],
        "searchOptions": {"sortingOptions": [{"displayName": "Newest", "fieldName": "created", "order": 1},
                                             {"displayName": "Oldest", "fieldName": "created", "order": -1}]}})");
    // This amount is larger than a 32-bit integer can hold, so it must be kept in 64 bits all the
    // way.
    EXPECT_EQ(settings.ClubCreationCost(), 5'000'000'000);
    EXPECT_EQ(settings.ClubLevels().at(0).MissionSlotCount, 2);
    EXPECT_EQ(settings.ClubLevels().at(0).DonationTiers.at(0).ClubExperience, 1);
    // The order 1 means ascending and -1 descending, for the same field.
    EXPECT_TRUE(settings.SearchSortingOptions().at(0).Ascending);
    EXPECT_FALSE(settings.SearchSortingOptions().at(1).Ascending);
    // The document has no filter options. A missing list is read as an empty one and does not
    // spoil the rest.
    EXPECT_TRUE(settings.SearchFilterOptions().empty());
}

}  // namespace
}  // namespace Slots
