#pragma once

namespace Slots {

// What a window needs of the login's screen that it holds.
class ILoginScreen {
public:
    virtual void ConnectInPlace() = 0;  // asks for Facebook, above the pages of the window
    // True until the login has failed. In between the accounts may be half merged, and the screen behind
    // could not be used.
    virtual bool IsLoggingIn() const = 0;

protected:
    ~ILoginScreen() = default;
};

}  // namespace Slots
