/*
 * Gives the rest of the game one view of the player, drawn from two sources. Coins, level, names
 * and similar values are read from SlotsGSPlayerState::CurPlayerState on each call, while friends,
 * club, avatar icons and frame rings are kept in this object. Initialize must run first and again
 * for another player: it drops the kept data, updates the state and then loads what depends on the
 * user id. Later answers about friends, clubs and level-ups replace or extend the kept data.
 */
#include "game/backend/data_retrieval/GameSparksPlayerInformation.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IClubsAccess.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/GSPlayerProfileUtils.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/text/Format.h"
#include "game/core/text/Guid.h"
#include "game/core/text/Parse.h"
#include "game/state/player/InventoryRecords.h"
#include "game/state/player/LevelInfo.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/FriendRecords.h"
#include "game/state/social/IClub.h"

namespace Slots {
namespace {

using Engine::Tied;
using Services::GSData;

// The newest first. Items of the same moment are sorted by the names of their types, backwards.
void Sort(IPlayerInformation::Items& items) {
    // Comparing pairs with greater puts the later time first and, for equal times, the greater
    // name: "B" comes before "A". An item without a type counts as having an empty name, so it
    // follows the named ones of its moment.
    std::ranges::sort(items, std::ranges::greater(), [](const auto& item) {
        return std::pair(item->ItemAcquired, item->ItemType ? std::string_view(item->ItemType->Name) : "");
    });
}

// Lets the getters below read a field without checking whether a player state exists. The pointer
// is looked up on each call, so a replaced state takes effect at once. Use the reference
// immediately and do not keep it, because it may belong to a state that is replaced later.
const SlotsGSPlayerState& Player() {
    // Built once, on the first call, and shared by all later calls that find no current state.
    static const SlotsGSPlayerState nobody = [] {
        SlotsGSPlayerState state;
        state.Coins = state.Xp = state.VavurCoins = 0;
        state.Level = state.VavurPurchases = state.previousConsecutiveDay = state.currentConsecutiveDay = 0;
        return state;
    }();
    const auto& current = SlotsGSPlayerState::CurPlayerState;
    return current ? *current : nobody;
}

}  // namespace

// Runs in two stages: first the player state, then three independent requests that need its user
// id. The callback runs once, after the last of the three has answered, or straight away if the
// player state did not arrive.
void GameSparksPlayerInformation::Initialize(std::function<void(const GSData&)> argCallback) {
    _playerAvatarIcons.clear();
    _playerFrameRings.clear();
    _friendsList = nullptr;  // this may be another player now
    ExternalDataRepository::Instance().PlayerFriendCode.clear();
    LeftClub();
    GSPlayerStateUtils::GetPlayerState(Tied(this, [this,
                                                   callback = std::move(argCallback)](const GSData& player) {
        if (!player) {
            Engine::LogError(
                "When requesting to update the player data from GameSparks we received a null response "
                "back.");
            // The caller receives the null data itself and can tell the failure by it. The lists
            // cleared above stay empty.
            if (callback) callback(player);
            return;
        }
        // This has to come before the requests below, since UserId() reads the current player
        // state.
        GSPlayerStateUtils::UpdatePlayerState(player);

        // Each copy of this lambda shares the one counter through the pointer. It goes from 3 to
        // 2, 1 and 0 in whatever order the answers come, and the last one calls back. A further
        // request here needs a higher start value, or the callback would run too early.
        const auto end = [player, callback, open = std::make_shared<int>(3)] {
            if (--*open == 0 && callback) callback(player);
        };
        // Builds the answer handler for one list. The handler keeps its own copy of end, but
        // refers to the list itself, so only members of this object may be passed in.
        const auto take = [&](Items& items) {
            return Tied(this, [end, &items](const std::shared_ptr<PlayerInventoryItemResponse>& response) {
                // A missing answer leaves the list empty, yet still counts as answered below.
                // Otherwise one failed request would hold back the callback for good.
                if (response) {
                    items = response->Items;
                    Sort(items);
                }
                end();
            });
        };
        GSPlayerStateUtils::GetPlayerInventory(UserId(), false, "avatar", take(_playerAvatarIcons));
        GSPlayerStateUtils::GetPlayerInventory(UserId(), false, "ring", take(_playerFrameRings));
        // This handler does not use the object, so it is not tied to it. An empty code is not
        // stored, and the repository keeps the cleared one.
        GSPlayerProfileUtils::GetPlayerFriendCode(UserId(), "", [end](const std::string& friendCode) {
            if (!friendCode.empty()) ExternalDataRepository::Instance().PlayerFriendCode = friendCode;
            end();
        });
    }));
}

// ---- Friends ----

void GameSparksPlayerInformation::LoadPlayerFriends(const std::string& argPlayerId,
                                                    std::function<void()> argCallback) {
    // If no list arrives, the previous one is kept. The callback runs in both cases and is not
    // told which it was.
    GSPlayerProfileUtils::GetPlayerFriends(
        argPlayerId,
        Tied(this, [this, callback = std::move(argCallback)](std::shared_ptr<FriendsInfo> friends) {
            if (friends) _friendsList = std::move(friends);
            if (callback) callback();
        }));
}

void GameSparksPlayerInformation::ConfirmFriendRequest(const std::string& argPlayerId,
                                                       std::function<void(bool)> argCallback) {
    // The other player sent the request, so that id is the sender and the current player is the
    // recipient.
    AskBackend(LogEventRequest_ResolveFriendRequest()
                   .Set_SenderPlayerId(argPlayerId)
                   .Set_RecipientPlayerId(UserId())
                   .Set_ResolveAction("accept"),
               std::move(argCallback),
               [self = Engine::Ref(this)](const GSData& scriptData) {
                   // The reply carries the whole new list of friends, which replaces the old one.
                   // A reply that cannot be read gives false and leaves the list alone.
                   const auto envelope = RecordOf<FriendsInfoEnvelope>(scriptData);
                   if (!envelope) return false;
                   self->_friendsList = envelope->FriendsInfo;
                   return true;
               },
               {.retry = std::make_shared<GSRequestErrorRetry>()});
}

// ---- The club ----

void GameSparksPlayerInformation::JoinedClub(const std::string& clubId) {
    // Set before asking, because the answer is what clears it, in ClubReceived.
    _waitingForClubDataResponse = true;
    ExternalDataRepository::Instance().ClubsAccess().GetClub(
        clubId, Tied(this, [this](std::shared_ptr<IClub> club) { ClubReceived(std::move(club)); }));
}

// For when the club's id is not known: the club is looked up by the current player's membership.
// The answer takes the same path as above.
void GameSparksPlayerInformation::JoinedClub() {
    _waitingForClubDataResponse = true;
    ExternalDataRepository::Instance().ClubsAccess().GetClubByMemberId(
        UserId(), Tied(this, [this](std::shared_ptr<IClub> club) { ClubReceived(std::move(club)); }));
}

// Both ways of joining end here. The wait is over even if no club came, so the flag is cleared
// before the null check, and a club already stored is then kept.
void GameSparksPlayerInformation::ClubReceived(std::shared_ptr<IClub> club) {
    _waitingForClubDataResponse = false;
    if (!club) return;
    // The club is stored before the event is raised, so that whoever handles it can already read
    // ClubInformation().
    _clubInformation = club;
    ClubInformationReceived(std::move(club));
}

// Searches the stored club's members for the current user id. It returns null, with a log entry,
// both when there is no club and when the player is not in its list, so callers must check the
// result.
std::shared_ptr<IClubMember> GameSparksPlayerInformation::PlayerClubMemberInformation() const {
    if (!_clubInformation) {
        Engine::LogError(
            "Trying to access player club information when there is no club information stored on the "
            "player.");
        return nullptr;
    }
    for (const auto& member : _clubInformation->Members())
        if (member->PlayerId() == UserId()) return member;
    // The player's id is masked before it goes into the log, while the club's id is written as it
    // is.
    Engine::LogError(Format("Could not find Player (id: {0}) inside of the given club (id: {1}).",
                            Masked(UserId()), _clubInformation->Id()));
    return nullptr;
}

// Gives 0 without a membership. Each such call also logs an error through the lookup, so check for
// a club before asking repeatedly.
std::int64_t GameSparksPlayerInformation::ClubExperienceEarnedCurrentWeek() const {
    const auto member = PlayerClubMemberInformation();
    return member ? member->ExperienceEarnedWeek() : 0;
}
std::int64_t GameSparksPlayerInformation::ClubExperienceEarnedAllTime() const {
    const auto member = PlayerClubMemberInformation();
    return member ? member->ExperienceEarnedLifetime() : 0;
}

// ---- Pictures and rings ----

void GameSparksPlayerInformation::AddItemToInventory(std::shared_ptr<PlayerInventoryItem> argInvItem) {
    // The item must have a type, since its category decides which list it joins. An item of a
    // category other than these two is dropped without a log entry.
    const std::string& category = argInvItem->ItemType->Category;
    if (category == ItemType::CATEGORY_AVATAR)
        AddAvatarIconToInventory(std::move(argInvItem));
    else if (category == ItemType::CATEGORY_FRAME)
        AddFrameToInventory(std::move(argInvItem));
}
void GameSparksPlayerInformation::AddAvatarIconToInventory(
    std::shared_ptr<PlayerInventoryItem> argAvatarItem) {
    // The whole list is sorted again after each addition to keep the newest first. Nothing checks
    // for duplicates, so adding an item twice lists it twice.
    _playerAvatarIcons.push_back(std::move(argAvatarItem));
    Sort(_playerAvatarIcons);
}
void GameSparksPlayerInformation::AddFrameToInventory(std::shared_ptr<PlayerInventoryItem> argFrameItem) {
    _playerFrameRings.push_back(std::move(argFrameItem));
    Sort(_playerFrameRings);
}

void GameSparksPlayerInformation::LevelExperienceSpinResponseReceived(
    std::shared_ptr<SpinResultEnvelope> result) {
    // Most parts of the result are optional: without a level-up there is nothing to add.
    if (!result || !result->ExperienceInfo || !result->ExperienceInfo->levelUpInfo) return;
    for (const auto& type : result->ExperienceInfo->levelUpInfo->addedItems) {
        // The level-up lists only item types, so a new inventory item is made from each before it
        // is sorted into its list.
        const auto item = std::make_shared<PlayerInventoryItem>();
        item->CreateInventoryItemFromItemType(type);
        AddItemToInventory(item);
    }
}

// ---- Values of the current player state ----

std::int64_t GameSparksPlayerInformation::CoinCount() const { return Player().Coins; }
std::int32_t GameSparksPlayerInformation::CurrentConsecutiveLoginCount() const {
    return Player().currentConsecutiveDay;
}
std::string GameSparksPlayerInformation::DisplayName() const { return Player().displayName; }
std::int64_t GameSparksPlayerInformation::Experience() const { return Player().Xp; }
bool GameSparksPlayerInformation::FacebookAuthenticated() const { return Player().facebookAuthenticated; }
bool GameSparksPlayerInformation::FtueCompleted() const { return Player().ClientFTUECompleted; }
std::string GameSparksPlayerInformation::GdprClaimCode() const { return Player().GDPRClaimCode; }
std::string GameSparksPlayerInformation::LastMachineEnteredId() const { return Player().currentMachineName; }
// Returns the shared pointer, so the caller sees the same league data as the player state and not
// a copy.
std::shared_ptr<LeagueData> GameSparksPlayerInformation::LeagueData() const { return Player().LeagueData; }
std::int64_t GameSparksPlayerInformation::LeaguePoints() const { return Player().LeaguePoints; }
std::int32_t GameSparksPlayerInformation::Level() const { return Player().Level; }
bool GameSparksPlayerInformation::OnBoardingComplete() const { return Player().onboardingComplete; }
std::int64_t GameSparksPlayerInformation::VavurCoinCount() const { return Player().VavurCoins; }
std::int32_t GameSparksPlayerInformation::VavurPurchasesCount() const { return Player().VavurPurchases; }
std::vector<std::string> GameSparksPlayerInformation::PerksUnlocked() const { return Player().PerksUnlocked; }
std::int32_t GameSparksPlayerInformation::PreviousConsecutiveLogin() const {
    return Player().previousConsecutiveDay;
}
bool GameSparksPlayerInformation::ShowDailySpin() const { return Player().showDailySpin; }
std::string GameSparksPlayerInformation::UserId() const { return Player().userId; }

bool GameSparksPlayerInformation::IsQaAccount() const {
    // The state holds a number, not a bool. A value of 1 means yes and 0 means no; anything else,
    // such as 2, is logged and counts as no.
    const int value = Player().isQAAccount;
    if (value != 0 && value != 1)
        Engine::LogError(
            Format("The returned value for if this is a QA account was {0}. Must be either 0 or 1!", value));
    return value == 1;
}

// Parses the text stored in the player state on each call, so the result is the time last received
// and does not advance by itself. Text that cannot be parsed is logged and gives a default
// Instant.
Engine::Instant GameSparksPlayerInformation::ServerTime() const {
    if (const auto time = GameUtils::ParseDateTime(Player().serverTime)) return *time;
    Engine::LogError(
        Format("Couldn't parse the server date time! The given string was {0}.", Player().serverTime));
    return {};
}

}  // namespace Slots
