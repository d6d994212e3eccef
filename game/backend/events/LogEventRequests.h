/*
 * Generates small request classes from one-line declarations. EVENT makes a class that gives its
 * name to the base class as text, and the attribute macros add setters that store a value under
 * the attribute's name and return the request, so that calls can be chained. The finished request
 * is then handed to AskBackend. Since these names are sent as text, renaming an event or attribute
 * here changes what the backend receives. The macros are undefined at the end, so that short names
 * such as TEXT don't reach the files that include this one.
 */
#pragma once

#include "services/backend/client/GSRequests.h"

// The backend's own operations for this game: a request class for each, with setters for its attributes.
//
//     LogEventRequest_GetSpin().Set_MachineName(name).Set_BetIndex(2)
namespace Slots {

// #name turns the name into a text: EVENT(GetSpin) declares LogEventRequest_GetSpin, which passes
// "GetSpin" to its base. The setters are pasted into the class body, so they are separated by
// spaces; a comma between them would not compile. The semicolon after the class comes from the
// place of use.
#define EVENT(name, ...)                                              \
    class LogEventRequest_##name : public Services::LogEventRequest { \
        using Self = LogEventRequest_##name;                          \
                                                                      \
    public:                                                           \
        LogEventRequest_##name() : LogEventRequest(#name) {}          \
        __VA_ARGS__                                                   \
    }
// Works only inside EVENT, which defines Self. Returning Self& and not the base class keeps the
// other setters reachable in a chain. On a temporary request that reference is valid until the end
// of the full expression, so pass the chain straight on, or give the request a name first.
#define ATTRIBUTE(name, Type, Add) \
    Self& Set_##name(Type value) { return Add(#name, value), *this; }
// Takes literals, std::string and views alike. Lists and flags that are sent as text must be
// formatted by the caller.
#define TEXT(name) ATTRIBUTE(name, std::string_view, AddString)
// Whole numbers only: a floating-point argument would be converted silently, 2.7 to 2. A scoped
// enum needs an explicit cast, as V4VCSource shows.
#define NUMBER(name) ATTRIBUTE(name, std::int64_t, AddNumber)
// For structured data that is already a GSData. Attributes that expect JSON as a text are declared
// with TEXT instead.
#define OBJECT(name) ATTRIBUTE(name, const Services::GSData&, AddObject)

// ---- Start-up and lobby ----

EVENT(EnterLobby);
EVENT(GetGlobalMachineStates);
EVENT(GetStoreLayout);
EVENT(SetClientFTUEComplete);
EVENT(SetOnboardingComplete);
EVENT(SetPlayerDisplayName, TEXT(DisplayName));
EVENT(SetRWRFTUEComplete, TEXT(PlayerId));

// ---- Machines ----

EVENT(EnterMachine, TEXT(MachineName));
EVENT(ExitMachine, TEXT(MachineName));
EVENT(GetMachineConfig, TEXT(MachineId));
EVENT(GetMathModels, TEXT(MathModels));  // a JSON list of names
// The lower-case name is sent as it stands, so the setter is Set_duration.
EVENT(SetMachineSessionData, NUMBER(duration));
EVENT(ToggleFavoriteMachine, TEXT(MachineName));
EVENT(ToggleFavoritesMode);
EVENT(UnlockMachine, TEXT(MachineName));

// ---- Spins ----

EVENT(GetContinuedSpin, TEXT(MachineName) OBJECT(Choice));
EVENT(GetDummySpin);
EVENT(GetLastWin);
// Has the same attributes as DebugGetSpin, but the two classes share no setters, so a new
// attribute must be added to both if both need it.
EVENT(GetSpin, TEXT(MachineName) NUMBER(BetIndex) NUMBER(BetLines));

// ---- Rewards and offers ----

EVENT(CheckForSpecialOffers, TEXT(TriggerSource));
EVENT(CollectAnnuityReward);
EVENT(CollectLobbyCoins);
EVENT(CollectStoreBonusCoins);
// Value carries the sum that CollectV4VCCoin calls `promised`.
EVENT(CollectV4VC, NUMBER(V4VCSource) NUMBER(Value));
// Names no day. TakeCollectedGift finds it in the local week instead.
EVENT(CollectWeekOfWinsBonus);
EVENT(GetAnnuityData);
EVENT(GetDailyChallenges);
EVENT(GetDailySpin);
EVENT(IsV4VCAvailable, NUMBER(V4VCSource));
EVENT(RedeemReward, TEXT(RewardId));
EVENT(SetCurrentSpecialOffer, TEXT(SpecialOfferData));  // JSON
// The price is a text here, so the caller decides on its format.
EVENT(SetPriceData, TEXT(ProductShortCode) TEXT(Price));

// ---- The inbox, gifts and friends ----

EVENT(CollectAllInboxGifts, TEXT(PlayerId));
EVENT(CollectGiftData, TEXT(GiftRecordId));
EVENT(CollectInboxGift, TEXT(MessageId));
EVENT(DeleteInboxMessage, TEXT(MessageId));
// There is no macro for flags: RefreshFriendCode is a text, while SendToAllFriends below is a
// number.
EVENT(GetFriendCode, TEXT(PlayerId) TEXT(RefreshFriendCode));
EVENT(GetFriendsInfo, TEXT(PlayerId));
EVENT(GetGiftingData);
EVENT(GetInboxMessages, TEXT(MarkAsSeen));  // the category that the player now sees
// All three are texts, so the compiler can't notice when the sender and the recipient are swapped.
// The same goes for SendFriendRequest.
EVENT(ResolveFriendRequest, TEXT(RecipientPlayerId) TEXT(ResolveAction) TEXT(SenderPlayerId));
EVENT(SendFriendRequest, TEXT(RecipientPlayerId) TEXT(SenderPlayerId));
EVENT(SendGiftData, TEXT(FbIds) NUMBER(SendToAllFriends));  // a JSON list of Facebook ids
EVENT(SendInboxGifts);

// ---- Profiles ----

EVENT(GetPlayerInventory, TEXT(PlayerId) TEXT(MarkAsSeen) TEXT(TypeFilter));  // "True" or "False"
EVENT(GetPlayerProfile, TEXT(PlayerId));
EVENT(GetPlayerProfileCardForFriendCode, TEXT(FriendCode));
EVENT(GetPlayerProfileCards, TEXT(PlayerIds));  // a JSON list
EVENT(GetRecentPlayerProfileCards, NUMBER(PlayerCount));
EVENT(UpdatePlayerProfile, OBJECT(PlayerProfile));

// ---- Clubs and leagues ----

EVENT(CollectLeagueReward);
EVENT(CheckNewClub, TEXT(ClubName) TEXT(ClubMotto));
// SetClubDetails has the same attributes, except that it takes a ClubId in place of the ClubName.
EVENT(CreateClub, TEXT(ClubName) TEXT(ClubMotto) TEXT(Theme) TEXT(Accessibility) TEXT(Emblem) NUMBER(MinLevel)
                      NUMBER(InactivityLimit));
EVENT(GetClubById, TEXT(ClubId));
EVENT(GetClubByMemberId, TEXT(MemberId));
EVENT(GetGlobalLeagueLeaders, NUMBER(NumLeaders));
EVENT(GetLeagueBucket, TEXT(LbId));
EVENT(GetLeagueEndInfo);
EVENT(GetLeagueStandings, NUMBER(RankStart) NUMBER(RankEnd));
EVENT(JoinClub, TEXT(ClubId));
EVENT(LeaveClub);
EVENT(PostClubApplication, TEXT(ClubId));
EVENT(PostClubDonation, NUMBER(CoinAmount));
EVENT(SearchClubs, OBJECT(QueryObject));

// ---- The account and the support ----

EVENT(FacebookConnectSocialMigration, TEXT(UpdateFriends) TEXT(UpdateProfileCard));
EVENT(GDPRRequestDelete);
EVENT(GDPRRequestPortability, TEXT(ClaimCode));
EVENT(GetDataForMerge, TEXT(PersonToken1) TEXT(PersonToken2) TEXT(ApplicationToken));
EVENT(GetHelpshiftData);
// Takes the same three tokens as GetDataForMerge, and UseDataFrom in addition.
EVENT(MergeAccountData, TEXT(PersonToken1) TEXT(PersonToken2) TEXT(UseDataFrom) TEXT(ApplicationToken));

// ---- For developers: they change the player's account, and only test accounts may send them ----

EVENT(DebugAddRandomFriends, TEXT(PlayerId) NUMBER(PlayerCount));
EVENT(DebugAdvanceWeekOfWins);
// CheatWeekOfWinsSpinsRequired sends this and then sets the same number in the local week.
EVENT(DebugCheatWeekOfWins, NUMBER(RequiredSpins));
EVENT(DebugClearAnnuityData);
EVENT(DebugClearFriends);
// CreateLapsedWeekOfWinsPlayer sends "lapsedPlayer" as the type.
EVENT(DebugCreateWeekOfWins, TEXT(BonusType));
EVENT(DebugEnqueueSpin, OBJECT(DebugSpin));
EVENT(DebugGetSpin, TEXT(MachineName) NUMBER(BetIndex) NUMBER(BetLines));
EVENT(DebugGetSpinTracks);
EVENT(DebugMakeFriends, TEXT(PlayerId) TEXT(RecipientPlayerId));
EVENT(DebugResetAnnuityTimer);
EVENT(DebugResetGiftData);
EVENT(DebugSendDailyChallengeMessage, NUMBER(Delay));
EVENT(DebugSetAnnuityDaysLeft, NUMBER(DaysLeft));
// The date is passed on as a text, and its format isn't checked here.
EVENT(DebugSetLeagueExpiration, TEXT(ExpirationDate));
EVENT(DebugSetLeagueRank, NUMBER(NewRank));
EVENT(DebugSetPersProgTierWin, TEXT(TierName));
EVENT(DebugSetPlayerLeague, TEXT(NewLeague));
// The points are a text, unlike the rank in DebugSetLeagueRank, so a number must be formatted
// first.
EVENT(DebugSetPlayerLeaguesPoints, TEXT(LeaguePoints));
EVENT(DebugSetSpinTrack, TEXT(SpinTrackId));
EVENT(DebugStartLeagueProcessing);

// ---- For the operators' tools and for other clients; this game doesn't send them ----

EVENT(aaa_testbed, TEXT(ltv_update));
EVENT(ClaimClubReward, TEXT(PostId));
EVENT(DebugAllFriendsSendInboxGifts, TEXT(PlayerId));
EVENT(DebugClearLeaguePerks);
EVENT(DebugEndCurrentLeague);
EVENT(DebugGetGiftingData);
EVENT(DebugGetSendableGifts);
EVENT(DebugLeagueDummyLogic, NUMBER(OverrideMaxPoints) NUMBER(OverrideMinPoints));
EVENT(DebugLobbyCollectionTime, NUMBER(DeltaTimeSeconds));
EVENT(DebugRefreshDummyPlayers);
EVENT(DebugResetDailySpin, NUMBER(CurrentConsecutiveDays) NUMBER(PreviousConsecutiveDays));
EVENT(DebugResetInventory, TEXT(PlayerId));
EVENT(DebugResetLeagueEndTimer);
EVENT(DebugSendGift, TEXT(RecipientFbId));
EVENT(DebugSetCoins, NUMBER(CoinValue));
EVENT(DebugSetKeys, NUMBER(KeyValue));
EVENT(DebugSetLevel, NUMBER(LevelValue));
EVENT(DebugSetVavurMultiplier, NUMBER(Multiplier));
EVENT(DebugSetVavurPurchased, NUMBER(AmountPurchased));
// The macro puts its prefix before the whole name, so the setter is Set_SetPercent. It takes whole
// numbers.
EVENT(DebugSetPersProgPercent, TEXT(MachineName) TEXT(TierName) NUMBER(SetPercent));
EVENT(DebugSetQBuckDispersal,
      NUMBER(CoinIn) TEXT(MeterLevel) TEXT(PlayerId) NUMBER(SpinsLeft) TEXT(ResetFTUE));
EVENT(DebugSetQBucks, NUMBER(QBucks));
EVENT(DebugSetXP, NUMBER(XpValue));
EVENT(DebugSetXpMultiplier, NUMBER(XpMultiplier));
EVENT(DebugTestMessage, OBJECT(MessageData) TEXT(PushType));
EVENT(DebugToggleQAAccount);
EVENT(DebugV4VCReset);
EVENT(DeLinkDeactivatedAccounts);
EVENT(DummyEndpoint);
EVENT(GDPRDeletePlayer, TEXT(PersonId));
EVENT(GDPRDeletePlayerFromFeature, TEXT(FeatureName) TEXT(PersonId));
EVENT(GDPRDeletePlayerFromGamesparksCollection, OBJECT(CollectionConfig) TEXT(PersonId));
EVENT(GDPRDeletePlayerFromInAppMessage, TEXT(PersonId));
EVENT(GDPRGetAllPlayerIdsForUser, TEXT(PersonId));
EVENT(GDPRGetCollections);
EVENT(GDPRGetPlayersToDelete, TEXT(PersonId));
EVENT(GDPRGetRecordCount, TEXT(CollectionName) TEXT(CollectionType) TEXT(Id) TEXT(IdField));
// Has the four texts of GDPRGetRecordCount, and two numbers besides.
EVENT(GDPRRequestDataFromCollection,
      TEXT(CollectionName) TEXT(CollectionType) TEXT(Id) TEXT(IdField) NUMBER(Limit) NUMBER(Skip));
EVENT(GetClubMissions, TEXT(ClubId));
EVENT(GetClubWall, TEXT(ClubId));
EVENT(GetCurrentLeagueInfo);
EVENT(GetPlayerIdByFriendCode, TEXT(FriendCode));
EVENT(GetPlayersOnline);
EVENT(GetRecentPlayers, NUMBER(PlayerCount));
EVENT(GetSocialMenu);
EVENT(LiveOpsGenerateRandomNames, NUMBER(Count));
EVENT(PostClubInvitation, TEXT(PlayerId));
EVENT(RemoveFriend, TEXT(FriendId) TEXT(PlayerId));
EVENT(RemoveMemberFromClub, TEXT(MemberId));
EVENT(SetClubDetails, TEXT(Accessibility) TEXT(ClubId) TEXT(ClubMotto) TEXT(Emblem) NUMBER(InactivityLimit)
                          NUMBER(MinLevel) TEXT(Theme));
EVENT(SetClubMemberType, TEXT(MemberId) TEXT(MemberType));

#undef EVENT
#undef ATTRIBUTE
#undef TEXT
#undef NUMBER
#undef OBJECT

}  // namespace Slots
