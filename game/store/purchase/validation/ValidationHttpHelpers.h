#pragma once

#include <optional>
#include <stdexcept>
#include <string>

#include <boost/json/object.hpp>

// The app stores' own verification services. The calls block, so make them on worker threads only.
namespace Slots {

// Thrown if no usable answer has come. The message contains no address, because the address may contain a
// secret.
class VerificationTransportError : public std::runtime_error {
    using runtime_error::runtime_error;
};

class IIAPReceiptValidationHttpHelper {
public:
    virtual ~IIAPReceiptValidationHttpHelper() = default;

    // Returns the reply; its "status" holds the result.
    virtual boost::json::object ValidationRequest(const std::string& receipt, const std::string& userId,
                                                  const std::string& secret, bool testEnvironment) = 0;
    virtual std::optional<std::string> RenewTokenRequest(const std::string& receipt,
                                                         const std::string& userId, const std::string& secret,
                                                         bool testEnvironment) = 0;
};

class ZaviruIAPReceiptValidationHttpHelper : public IIAPReceiptValidationHttpHelper {
public:
    static constexpr int STATUS_OK = 200, STATUS_INVALID_TRANSACTION = 400,
                         STATUS_INVALID_SHARED_SECRET = 496, STATUS_INVALID_USER_ID = 497,
                         STATUS_INVALID_PURCHASE_TOKEN = 498, STATUS_TOKEN_EXPIRED = 499,
                         STATUS_INTERNAL_ERROR = 500;

    ZaviruIAPReceiptValidationHttpHelper();  // uses the addresses of `WebAddresses`

    boost::json::object ValidationRequest(const std::string& receipt, const std::string& userId,
                                          const std::string& secret, bool testEnvironment) override;
    std::optional<std::string> RenewTokenRequest(const std::string& receipt, const std::string& userId,
                                                 const std::string& secret, bool testEnvironment) override;

    std::string TEST_URL, PROD_URL;
};

class IOSIAPReceiptValidationHttpHelper : public IIAPReceiptValidationHttpHelper {
public:
    IOSIAPReceiptValidationHttpHelper();  // uses the addresses of `WebAddresses`

    boost::json::object ValidationRequest(const std::string& receipt, const std::string& userId,
                                          const std::string& secret, bool testEnvironment) override;
    std::optional<std::string> RenewTokenRequest(const std::string& receipt, const std::string& userId,
                                                 const std::string& secret, bool testEnvironment) override;

    std::string TEST_URL, PROD_URL;
};

}  // namespace Slots
