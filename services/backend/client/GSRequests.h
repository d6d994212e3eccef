/*
 * Ties the backend's ready-made requests to the types of their replies. A constructor hands its
 * class name to `GSRequest`, which stores it under "@class"; a setter adds one member and returns
 * the derived type, so a request can be built in one chain that ends with the inherited `Send`.
 * The reply then arrives as the second template argument. Setting a member again replaces its
 * value and keeps its place in the order.
 */
#pragma once

#include "services/backend/client/GSRequest.h"
#include "services/backend/client/GSResponse.h"

namespace Services {

// The requests that the backend knows without the game's own events.

class AuthenticationRequest : public GSTypedRequest<AuthenticationRequest, AuthenticationResponse> {
public:
    // Sent as ".AuthenticationRequest": the base class adds the dot, so the name is given without
    // it.
    AuthenticationRequest() : GSTypedRequest("AuthenticationRequest") {}
    AuthenticationRequest& SetUserName(std::string_view name) { return AddString("userName", name); }
    // The password becomes an ordinary member of the request, so `Json()` contains it. A log has
    // to use `Name()`.
    AuthenticationRequest& SetPassword(std::string_view password) { return AddString("password", password); }
};

class AccountDetailsRequest : public GSTypedRequest<AccountDetailsRequest, AccountDetailsResponse> {
public:
    AccountDetailsRequest() : GSTypedRequest("AccountDetailsRequest") {}
};

// Has the same reply type as a login by name and password, so one callback can handle both.
class FacebookConnectRequest : public GSTypedRequest<FacebookConnectRequest, AuthenticationResponse> {
public:
    FacebookConnectRequest() : GSTypedRequest("FacebookConnectRequest") {}
    FacebookConnectRequest& SetAccessToken(std::string_view token) { return AddString("accessToken", token); }
    FacebookConnectRequest& SetErrorOnSwitch(bool on) { return AddBoolean("errorOnSwitch", on); }
};

class PropertySetRequest : public GSTypedRequest<PropertySetRequest, PropertySetResponse> {
public:
    PropertySetRequest() : GSTypedRequest("PropertySetRequest") {}
    PropertySetRequest& SetShortCode(std::string_view code) { return AddString("shortCode", code); }
};

class ListVirtualGoodsRequest : public GSTypedRequest<ListVirtualGoodsRequest, ListVirtualGoodsResponse> {
public:
    ListVirtualGoodsRequest() : GSTypedRequest("ListVirtualGoodsRequest") {}
};

class BuyVirtualGoodsRequest : public GSTypedRequest<BuyVirtualGoodsRequest, BuyVirtualGoodResponse> {
public:
    BuyVirtualGoodsRequest() : GSTypedRequest("BuyVirtualGoodsRequest") {}
    BuyVirtualGoodsRequest& SetShortCode(std::string_view code) { return AddString("shortCode", code); }
    BuyVirtualGoodsRequest& SetCurrencyType(std::int64_t type) { return AddNumber("currencyType", type); }
    // Sent as given: zero or a negative number is not caught here.
    BuyVirtualGoodsRequest& SetQuantity(std::int64_t quantity) { return AddNumber("quantity", quantity); }
};

// This and the two requests after it differ in the members they send but share the reply type of a
// purchase with the backend's currencies, so the bought items are read in the same way.
class GooglePlayBuyGoodsRequest : public GSTypedRequest<GooglePlayBuyGoodsRequest, BuyVirtualGoodResponse> {
public:
    GooglePlayBuyGoodsRequest() : GSTypedRequest("GooglePlayBuyGoodsRequest") {}
    GooglePlayBuyGoodsRequest& SetSignedData(std::string_view data) { return AddString("signedData", data); }
    GooglePlayBuyGoodsRequest& SetSignature(std::string_view text) { return AddString("signature", text); }
};

class ZaviruBuyGoodsRequest : public GSTypedRequest<ZaviruBuyGoodsRequest, BuyVirtualGoodResponse> {
public:
    ZaviruBuyGoodsRequest() : GSTypedRequest("ZaviruBuyGoodsRequest") {}
    ZaviruBuyGoodsRequest& SetZaviruUserId(std::string_view id) { return AddString("zaviruUserId", id); }
    ZaviruBuyGoodsRequest& SetReceiptId(std::string_view id) { return AddString("receiptId", id); }
};

class IOSBuyGoodsRequest : public GSTypedRequest<IOSBuyGoodsRequest, BuyVirtualGoodResponse> {
public:
    IOSBuyGoodsRequest() : GSTypedRequest("IOSBuyGoodsRequest") {}
    IOSBuyGoodsRequest& SetReceipt(std::string_view receipt) { return AddString("receipt", receipt); }
    IOSBuyGoodsRequest& SetSandbox(bool on) { return AddBoolean("sandbox", on); }
};

// A custom event of the game. Attributes are texts, 64-bit numbers and objects.
class LogEventRequest : public GSTypedRequest<LogEventRequest, LogEventResponse> {
public:
    // The key is what makes `Name()` tell events apart. `LogEventRequest("JoinClub")` holds
    // {"@class": ".LogEventRequest", "eventKey": "JoinClub"}, and its name is "JoinClub", not the
    // class.
    explicit LogEventRequest(std::string_view eventKey) : GSTypedRequest("LogEventRequest") {
        AddString("eventKey", eventKey);
    }
};

}  // namespace Services
