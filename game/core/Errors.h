#pragma once

#include <stdexcept>
#include <string>

// What an operation throws when its caller does not keep to its terms.
namespace Slots {

class ArgumentError : public std::invalid_argument {
public:
    using invalid_argument::invalid_argument;
};

// A callback, object or text that must be given, and is missing.
class ArgumentNullError : public ArgumentError {
public:
    explicit ArgumentNullError(std::string parameter, const std::string& message = "a value must be given")
        : ArgumentError(message + " (" + parameter + ")"), _parameter(std::move(parameter)) {}

    const std::string& ParamName() const { return _parameter; }

private:
    std::string _parameter;
};

class KeyNotFoundError : public std::out_of_range {
public:
    using out_of_range::out_of_range;
};

class InvalidCastError : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

// A service has not answered in its time.
class TimeoutError : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

}  // namespace Slots
