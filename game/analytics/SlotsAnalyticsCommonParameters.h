#pragma once

#include <cstdint>
#include <string>

#include "game/analytics/AnalyticsEvent.h"

namespace Slots {

namespace SpinModel {
struct SpinResult;
}
enum class IAPAction;
enum class IAPEntryPoint;
struct IAPStoreItem;
struct RewardTileCategoryInformation;
struct RewardTileOfferInformation;

// Parameters that several reports share. Each function adds some to the event, and returns the event.
namespace SlotsAnalyticsCommonParameters {

inline constexpr std::size_t ParamValueLengthLimit = 512;  // texts of errors are cut to this length

AnalyticsEvent& AddCommonParameters(AnalyticsEvent& analyticsEvent);  // who plays, and where

// The names and ids of the player. Implemented in SlotsAnalyticsCommonParametersUser.cpp.
AnalyticsEvent& AddUserParameters(AnalyticsEvent& analyticsEvent);
// All data of a spin. Implemented in SlotsAnalyticsCommonParametersSpin.cpp.
AnalyticsEvent& AddSpinParameters(AnalyticsEvent& analyticsEvent, const SpinModel::SpinResult& spinResult,
                                  std::int64_t xpFromSpin, bool allReelsMatch, bool isFreeSpinning,
                                  const std::string& spinTrackId);

AnalyticsEvent& AddIAPParameters(AnalyticsEvent& analyticsEvent, IAPAction iapAction,
                                 IAPEntryPoint entryPoint, const std::string& shortCode,
                                 const IAPStoreItem* storeItem);

AnalyticsEvent& AddRealWorldRewardStoreParamters(AnalyticsEvent& analyticsEvent);
AnalyticsEvent& AddRealWorldRewardCategoryParamters(AnalyticsEvent& analyticsEvent,
                                                    const RewardTileCategoryInformation& category);
AnalyticsEvent& AddRealWorldRewardItemParamters(AnalyticsEvent& analyticsEvent,
                                                const RewardTileOfferInformation& item);

}  // namespace SlotsAnalyticsCommonParameters
}  // namespace Slots
