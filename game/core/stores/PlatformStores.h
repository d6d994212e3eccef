/*
 * Declares errors of a data store that can carry the exception behind them, and a helper that
 * computes Fibonacci numbers.
 */
#pragma once

#include <cstdint>
#include <exception>
#include <stdexcept>
#include <string>

// Belongs to the stores of other platforms. This game doesn't use it.
namespace Slots {

class DataStoreError : public std::runtime_error {
public:
    // Without an inner exception the pointer stays null, so test it before rethrowing.
    explicit DataStoreError(const std::string& message = {}, std::exception_ptr innerException = nullptr)
        : runtime_error(message), _innerException(std::move(innerException)) {}
    const std::exception_ptr& InnerException() const { return _innerException; }

private:
    std::exception_ptr _innerException;
};
class SharedPreferencesNotInitializedException : public DataStoreError {
    using DataStoreError::DataStoreError;
};
class iOSMissingEntitlementException : public DataStoreError {
    using DataStoreError::DataStoreError;
};

enum class iOSKeyChainErrorCodesEnum { ErrSecMissingEntitlement = -34018 };

class UserDefaultsExternals {
protected:
    UserDefaultsExternals() = default;
};

class DataStoreClass {
public:
    static std::int32_t Fibonacci(std::int32_t n) {
        std::uint32_t current = 0, next = 1;  // may wrap around
        // Each turn moves the pair one step on: for n = 5, `current` goes 1, 1, 2, 3, 5. Zero and
        // negative n skip the loop and give 0.
        for (; n > 0; --n) current = std::exchange(next, current + next);
        return std::int32_t(current);
    }
};

}  // namespace Slots
