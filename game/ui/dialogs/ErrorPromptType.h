#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// The subject of an error prompt. Screens use it to react when the prompt is closed.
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
