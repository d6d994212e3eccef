#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// What an error prompt is about: those who hear that it was closed go by it.
enum class ErrorPromptType {
    AccountChanged,
    NoInternet,
    LoginFailed,
    VideoFailed,
    FacebookAccountSwitch,
    AppStore,
    SpinFailed,
    AccountMergeFailed,
    LoadingFailed,
    AnotherPlayerLoggedIntoAccount,
    FacebookInvite,
    ServerDown,
    SpinServiceMathModel
};
BOOST_DESCRIBE_ENUM(ErrorPromptType, AccountChanged, NoInternet, LoginFailed, VideoFailed,
                    FacebookAccountSwitch, AppStore, SpinFailed, AccountMergeFailed, LoadingFailed,
                    AnotherPlayerLoggedIntoAccount, FacebookInvite, ServerDown, SpinServiceMathModel)

}  // namespace Slots
