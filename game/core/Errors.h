#pragma once

#include <stdexcept>
#include <string>

// Thrown by an operation that is called in a way it does not allow.
namespace Slots {

class ArgumentError : public std::invalid_argument {
public:
    using invalid_argument::invalid_argument;
};

// Thrown if a callback, an object or a text is missing that must be given.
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

// Thrown if a service has not answered in time.
class TimeoutError : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

}  // namespace Slots
