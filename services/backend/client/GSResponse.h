/*
 * Gives typed, read-only access to the backend's replies. `GSResponse` holds the whole reply, and
 * its derived classes add look-ups for the members of one kind of request. Values are read from
 * the data at the moment of the call, so nothing is checked when a reply is made, and a missing
 * member shows up as an empty optional or empty `GSData`.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "services/backend/client/GSData.h"

namespace Services {

// A reply. Errors are an object, for example {"error": "timeout"}.
class GSResponse {
public:
    explicit GSResponse(GSData reply) : _reply(std::move(reply)) {}

    // Looks for the member alone, whatever its type. If "error" is a text, this is true although
    // `Errors()` is empty.
    bool HasErrors() const { return _reply.ContainsKey("error"); }
    GSData Errors() const { return _reply.GetGSData("error"); }
    GSData ScriptData() const { return _reply.GetGSData("scriptData"); }

    const GSData& BaseData() const { return _reply; }  // the whole reply
    std::string Json() const { return _reply.Json(); }

private:
    GSData _reply;
};

// The inherited constructor is public although it is named in the private part, because it keeps
// the access it has in the base class. `GSTypedRequest` needs it to build the reply.
class LogEventResponse : public GSResponse {
    using GSResponse::GSResponse;
};

class AuthenticationResponse : public GSResponse {
    using GSResponse::GSResponse;
};

// The reply has the player's data at its top.
class AccountDetailsResponse : public GSResponse {
    using GSResponse::GSResponse;
};

class PropertySetResponse : public GSResponse {
public:
    using GSResponse::GSResponse;
    // Empty if the reply has no such object; test it as a bool to tell.
    GSData PropertySet() const { return BaseData().GetGSData("propertySet"); }
};

// An item that the backend sells, for its own currencies or through the app stores.
class VirtualGood {
public:
    explicit VirtualGood(GSData data) : _data(std::move(data)) {}

    std::optional<std::string> ShortCode() const { return _data.GetString("shortCode"); }
    std::optional<std::string> Name() const { return _data.GetString("name"); }
    std::optional<std::string> Description() const { return _data.GetString("description"); }
    std::optional<std::string> Type() const { return _data.GetString("type"); }
    std::optional<std::string> Tags() const { return _data.GetString("tags"); }
    std::optional<bool> Disabled() const { return _data.GetBoolean("disabled"); }
    std::optional<std::int64_t> MaxQuantity() const { return _data.GetLong("maxQuantity"); }
    GSData PropertySet() const { return _data.GetGSData("propertySet"); }

    std::optional<std::string> GooglePlayProductId() const { return _data.GetString("googlePlayProductId"); }
    std::optional<std::string> ZaviruStoreProductId() const {
        return _data.GetString("zaviruStoreProductId");
    }
    std::optional<std::string> IosAppStoreProductId() const {
        return _data.GetString("iosAppStoreProductId");
    }

    // The price in one of the currencies 1 to 6, or in a named one.
    std::optional<std::int64_t> BaseCurrencyCost(int currency) const {
        return Cost("baseCurrency", currency);
    }
    // Takes the number of a currency, as do its two neighbours; `CurrencyCosts` has the prices by
    // name.
    std::optional<std::int64_t> CurrencyCost(int currency) const { return Cost("currency", currency); }
    std::optional<std::int64_t> SegmentedCurrencyCost(int currency) const {
        return Cost("segmentedCurrency", currency);
    }
    GSData CurrencyCosts() const { return _data.GetGSData("currencyCosts"); }

private:
    std::optional<std::int64_t> Cost(const char* kind, int currency) const {
        // Builds the member's name from its parts: kind "baseCurrency" and currency 2 read
        // "baseCurrency2Cost". The number is not checked, so one without a matching member gives
        // no value.
        return _data.GetLong(kind + std::to_string(currency) + "Cost");
    }

    GSData _data;
};

class ListVirtualGoodsResponse : public GSResponse {
public:
    using GSResponse::GSResponse;
    std::vector<VirtualGood> VirtualGoods() const;
};

// Both fields are optional because the backend may leave them out; no value is not the same as a
// quantity of 0.
struct BoughtItem {
    std::optional<std::string> ShortCode;
    std::optional<std::int64_t> Quantity;
};

class BuyVirtualGoodResponse : public GSResponse {
public:
    using GSResponse::GSResponse;
    std::vector<std::string> TransactionIds() const;
    std::vector<BoughtItem> BoughtItems() const;
};

}  // namespace Services
