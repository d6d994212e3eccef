/*
 * Starts a long list of backend operations and checks that the callback of each one is called
 * exactly once, and not before the starting call has returned. Operations() pairs an operation
 * with the name of the request in which a fault can be caused. The test sets the fault, starts the
 * operation with a fresh Answers, and reads the counters only after enough frames have passed for
 * retries and time-outs. The operations run together in one world with one loaded player, so they
 * are started one after another and then waited for in common.
 */
#include "game/backend/SlotsSpinServiceGamesparks.h"
#include "game/backend/data_retrieval/IClubsAccess.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/events/GSAnnuityUtils.h"
#include "game/backend/events/GSDailyChallengesUtils.h"
#include "game/backend/events/GSDailySpinUtils.h"
#include "game/backend/events/GSFTUEUtils.h"
#include "game/backend/events/GSFavoritesUtils.h"
#include "game/backend/events/GSGiftingUtils.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/backend/events/GSLobbyCoinUtils.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/backend/events/GSPlayerProfileUtils.h"
#include "game/backend/events/GSProgressiveJackpotUtils.h"
#include "game/backend/events/GSStoreUtils.h"
#include "game/backend/events/GSV4VCUtils.h"
#include "game/backend/events/GSVavurUtils.h"
#include "game/backend/events/GSVoucherUtils.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/social/ClubRecords.h"
#include "game/state/social/GiftingRecords.h"
#include "game/state/store/SpecialOfferData.h"
#include "tests/game/backend/BackendTest.h"

namespace Slots {
namespace {

using Services::Fault;

// Can be passed as any callback, and counts the calls.
struct Answers {
    // The target type decides the argument list: wherever a std::function returning void is
    // expected, Values is deduced from its signature. One object can therefore be given to
    // operations whose answers have quite different types.
    template <class... Values>
    operator std::function<void(Values...)>() const {
        // The lambda holds its own shared pointer to the counter, so an answer that comes late
        // still finds a valid counter. The arguments are ignored; only the number of calls
        // matters.
        return [count = count](Values...) { ++*count; };
    }
    // A new Answers starts with its own counter at 0, while a copy shares the counter of its
    // source. The test depends on this when it keeps a copy and reads the count later.
    std::shared_ptr<int> count = std::make_shared<int>(0);
};

// One row of the table: starting it must lead to a single call of the callback that is made from
// the given Answers.
struct Operation {
    const char* request;  // the request in which the test causes a fault
    std::function<void(const Answers&)> start;
};

// Builds the smallest profile that the update calls are given here: both inner objects exist, with
// their default content.
std::shared_ptr<PlayerProfileData> Profile() {
    const auto data = std::make_shared<PlayerProfileData>();
    data->PlayerProfileCard = std::make_shared<PlayerProfileCardData>();
    // The type needs its namespace, because inside this function the bare name Profile means the
    // function itself.
    data->PlayerProfile = std::make_shared<Slots::Profile>();
    return data;
}

// The entries outlive this function. Those with [=] therefore copy `machine` and `spin`, while
// `spins` is held by reference and must live as long as the returned list is used.
std::vector<Operation> Operations(SlotsSpinServiceGamesparks& spins) {
    // This is a reference to the one instance and not a local object, so entries that capture it
    // with [&] stay valid after the return.
    ExternalDataRepository& data = ExternalDataRepository::Instance();
    const std::string machine = "HarbourLights";
    // Both kinds of spin go through this helper. Without stops the fault belongs in GetSpin; with
    // stops, as in {0, 0, 0, 0, 0}, it belongs in DebugEnqueueSpin.
    const auto spin = [machine, &spins](const Answers& answers,
                                        std::optional<std::vector<std::int32_t>> stops) {
        RequestSpinMessage message;
        message.MachineName = machine;
        message.Stops = std::move(stops);
        // Both callbacks of the spin share one counter. A total of 1 therefore means that one of
        // them was called and the other was not; calling both would give 2 and fail the test.
        spins.Spin(message, answers, answers);
    };
    // A name may appear in several rows. Different operations can use the same request, as with
    // EnterLobby, and one operation can be listed with the fault in different requests, as
    // PlayerInformation().Initialize is with .AccountDetailsRequest and GetPlayerInventory. Names
    // with a leading dot are request types of GameSparks itself. When an operation is added, its
    // row must name the request it really sends, or the fault never reaches it and the row passes
    // without testing anything.
    return {
        {".AccountDetailsRequest", [](auto& a) { GSPlayerStateUtils::GetPlayerState(a); }},
        {"GetGlobalMachineStates",
         [](auto& a) { GSPlayerStateUtils::UpdatePlayerGlobalProgressiveState(a); }},
        {"UnlockMachine", [=](auto& a) { GSPlayerStateUtils::UnlockMachine(machine, a); }},
        {"GetPlayerInventory",
         [](auto& a) { GSPlayerStateUtils::GetPlayerInventory("me", true, "ring", a); }},
        {"SetPlayerDisplayName", [](auto& a) { GSPlayerStateUtils::SetPlayerDisplayName("Ada", a); }},
        {"SetOnboardingComplete", [](auto& a) { GSPlayerStateUtils::FinishedOnboarding(a); }},
        {"SetRWRFTUEComplete", [](auto& a) { GSPlayerStateUtils::SetRWRFTUEComplete(a); }},
        {"GetMachineConfig", [=](auto& a) { GSMachineUtils::GetMachineProfile(machine, a); }},
        {"EnterMachine", [=](auto& a) { GSMachineUtils::EnterMachine(machine, a); }},
        {"ExitMachine", [](auto& a) { GSMachineUtils::ExitMachine(a); }},
        {"ToggleFavoriteMachine", [=](auto& a) { GSFavoritesUtils::ToggleFavoriteMachine(machine, a); }},
        {"ToggleFavoritesMode", [](auto& a) { GSFavoritesUtils::ToggleFavoriteView(a); }},
        {"SetClientFTUEComplete", [](auto& a) { GSFTUEUtils::ClientFTUEComplete(a); }},
        {"EnterLobby", [](auto& a) { GSFTUEUtils::CallGSEnterLobby(a); }},
        {"DebugSetPersProgTierWin",
         [](auto& a) { GSProgressiveJackpotUtils::SetPersonalProgressiveWin("Minor", a); }},
        {"GetAnnuityData", [](auto& a) { GSAnnuityUtils::GetAnnuityData(a); }},
        {"CollectAnnuityReward", [](auto& a) { GSAnnuityUtils::CollectAnnuityReward(a); }},
        {"GetDailySpin", [](auto& a) { GSDailySpinUtils::CollectDailySpin(a); }},
        {"CollectLobbyCoins", [](auto& a) { GSLobbyCoinUtils::CollectLobbyCoin(a); }},
        {"SetCurrentSpecialOffer", [](auto& a) { GSStoreUtils::SetCurrentSpecialOffer({}, a); }},
        {"CheckForSpecialOffers", [](auto& a) { GSStoreUtils::CheckForSpecialOffers("login", a); }},
        {"CollectStoreBonusCoins", [](auto& a) { GSStoreUtils::CollectStoreBonusCoins(a); }},
        {"CollectV4VC", [](auto& a) { GSV4VCUtils::CollectV4VCCoin(V4VCSource::Lobby, 0, a); }},
        {"IsV4VCAvailable", [](auto& a) { GSV4VCUtils::isV4VCAvailable(V4VCSource::Lobby, a); }},
        {"RedeemReward", [](auto& a) { GSVoucherUtils::RedeemReward("gift", a); }},
        {"GetDailyChallenges", [](auto& a) { GSDailyChallengesUtils::GetDailyChallengesData(a); }},
        {".PropertySetRequest", [](auto& a) { GSVavurUtils::GetVavurData(a); }},
        {".PropertySetRequest", [](auto& a) { GSUtils::GetPropertySet("GameConfig", {}, a); }},
        {".ListVirtualGoodsRequest", [](auto& a) { GSVavurUtils::GetVavurDataVirtualFromGood(a); }},
        {".BuyVirtualGoodsRequest", [](auto& a) { GSVavurUtils::PurchaseVirtualGood("wheel", a); }},
        {"GetGiftingData", [](auto& a) { GSGiftingUtils::GetGiftingData(a); }},
        {"DebugResetGiftData", [](auto& a) { GSGiftingUtils::ResetGiftingData(a); }},
        {"CollectGiftData", [](auto& a) { GSGiftingUtils::CollectGiftData({}, a); }},
        {"SendGiftData", [](auto& a) { GSGiftingUtils::SendGiftData({}, a); }},
        {"GetGlobalLeagueLeaders", [](auto& a) { GSLeagueUtils::GetGlobalPlacementData(25, a); }},
        {"GetLeagueBucket", [](auto& a) { GSLeagueUtils::GetLeaguePlacementData("Gold", a); }},
        {"GetLeagueStandings", [](auto& a) { GSLeagueUtils::GetLeagueRankRange(1, 5, a); }},
        {"GetLeagueEndInfo", [](auto& a) { GSLeagueUtils::GetLeagueEndRewards(a); }},
        {"CollectLeagueReward", [](auto& a) { GSLeagueUtils::ProcessLeagueEnd(a); }},
        {"DebugSetPlayerLeague", [](auto& a) { GSLeagueUtils::DebugSetPlayerLeague("Gold", a); }},
        {"GetFriendsInfo", [](auto& a) { GSPlayerProfileUtils::GetPlayerFriends("me", a); }},
        {"GetFriendCode", [](auto& a) { GSPlayerProfileUtils::GetPlayerFriendCode("me", "", a); }},
        {"GetPlayerProfileCardForFriendCode",
         [](auto& a) { GSPlayerProfileUtils::GetPlayerCardFromFriendCode("ABC", a); }},
        {"GetPlayerProfileCards", [](auto& a) { GSPlayerProfileUtils::GetPlayerProfileCards({"x"}, a); }},
        {"UpdatePlayerProfile",
         [](auto& a) { GSPlayerProfileUtils::UpdatePlayerProfileCard(*Profile(), a); }},
        {"DebugMakeFriends",
         [](auto& a) { GSPlayerProfileUtils::ForceOtherPlayerToBeFriends("x", "me", a); }},
        {"GetSpin", [=](auto& a) { spin(a, {}); }},
        {"DebugEnqueueSpin", [=](auto& a) { spin(a, {{0, 0, 0, 0, 0}}); }},

        {"EnterLobby", [&](auto& a) { data.LobbyInformation().UpdateLobbyInformation(a); }},
        {".AccountDetailsRequest", [&](auto& a) { data.PlayerInformation().Initialize(a); }},
        {"GetPlayerInventory", [&](auto& a) { data.PlayerInformation().Initialize(a); }},
        {"GetFriendsInfo", [&](auto& a) { data.PlayerInformation().LoadPlayerFriends("me", a); }},
        {"ResolveFriendRequest", [&](auto& a) { data.PlayerInformation().ConfirmFriendRequest("x", a); }},
        {"GetClubById", [&](auto& a) { data.ClubsAccess().GetClub("club", a); }},
        {"GetClubByMemberId", [&](auto& a) { data.ClubsAccess().GetClubByMemberId("me", a); }},
        {"SearchClubs", [&](auto& a) { data.ClubsAccess().SearchClubs({}, a); }},
        {"SendFriendRequest", [&](auto& a) { data.InboxAccess().SendFriendRequest("me", "x", a); }},
        {"SendInboxGifts", [&](auto& a) { data.InboxAccess().SendGiftToFriends(a); }},
        {"CollectAllInboxGifts", [&](auto& a) { data.InboxAccess().CollectAllGifts(a); }},
        {"CollectInboxGift", [&](auto& a) { data.InboxAccess().CollectGift("1", a); }},
        {"GetInboxMessages", [&](auto& a) { data.InboxAccess().RetrieveInboxItems(a); }},
        {"DeleteInboxMessage", [&](auto& a) { data.InboxAccess().DeleteInboxItem("1", a); }},
        {"ResolveFriendRequest", [&](auto& a) { data.InboxAccess().DeleteFriendRequest("x", a); }},
        {"GetRecentPlayerProfileCards", [&](auto& a) { data.SocialAccess().GetRandomOnlinePlayers(5, a); }},
        {"GetPlayerProfile", [&](auto& a) { data.SocialAccess().GetPlayerProfile("x", a); }},
        {"UpdatePlayerProfile",
         [&](auto& a) { data.SocialAccess().UpdatePlayerProfileCard(Profile(), "", "", a); }},
    };
}

// The parameter is the kind of fault for the whole run; an empty optional means that the backend
// works normally.
class EveryOperationTest : public BackendTest,
                           public testing::WithParamInterface<std::optional<Fault::Kind>> {};

// Screens wait for these answers behind a loading indicator. If an answer never comes, the player is locked
// out; if it comes twice, something is credited or opened twice.
TEST_P(EveryOperationTest, AnswersOnceWhateverTheBackendDoes) {
    LoadPlayer();
    SlotsSpinServiceGamesparks spins;
    // The frames for loading pass before the first fault is set, so the faults meet the listed
    // operations and not the loading of the player.
    Frames(30);
    // This is one first sending and three retries. It sets both the number of faults and the
    // length of the wait, so it has to grow if a retry rule ever allows more attempts.
    constexpr int kSendings = 4;  // the most attempts, with all retries
    std::vector<std::pair<std::string, Answers>> asked;
    for (const auto& [request, start] : Operations(spins)) {
        // The fault is set once for each possible sending. With fewer, a late retry could succeed
        // and the run would no longer show what happens when all attempts fail.
        if (GetParam())
            for (int i = 0; i < kSendings; ++i) backend.SetFault(request, {*GetParam()});
        // This is created anew in each round, so that no two operations share a counter.
        const Answers answers;
        start(answers);
        // A caller may still be preparing its own state when the call returns, so even an
        // immediate failure has to be reported later. The check does not stop the test, and the
        // remaining operations are still started.
        EXPECT_EQ(*answers.count, 0) << request << " answers inside the call";
        // The stored copy shares the counter with the callbacks already handed out, so it shows
        // calls made after this point.
        asked.emplace_back(request, answers);
    }
    // A silent backend gives no reply to wait for, so each sending has to run into its time-out.
    // The wait allows 600 frames for each of the 4 sendings and one share more, 600 * 5 = 3000
    // frames; other runs need only 120. One wait is enough for all operations, because they were
    // started before it.
    Frames(GetParam() == Fault::kSilent ? 60 * 10 * (kSendings + 1) : 120);
    for (const auto& [request, answers] : asked) EXPECT_EQ(*answers.count, 1) << request;
}

// The whole list runs four times, each time with a new fixture. The run without a fault matters
// too: it shows that the single answer also comes on the normal way.
INSTANTIATE_TEST_SUITE_P(WithFault, EveryOperationTest,
                         testing::Values(std::nullopt, Fault::kRefuse, Fault::kBroken, Fault::kSilent));

}  // namespace
}  // namespace Slots
