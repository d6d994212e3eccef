/*
 * Makes the general dialogs from templates, puts them on the overlay manager's stack and hands
 * them their texts and callbacks. The named error functions choose type, texts and flags and go
 * through ShowErrorPrompt to Show, which makes the dialog, stacks it and then passes the values
 * on. Failures that a full device can explain take the way through ShowServerError, which may swap
 * the texts first. Two purchase prompts look at the top of the stack before that, and may run the
 * action without a dialog. The stack itself belongs to OverlayManager; this code keeps just one
 * static listener, for unpaid rewards on a full device.
 */
#include "game/ui/dialogs/Overlays.h"

#include "engine/object/Class.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Utf8.h"
#include "game/backend/GSUtils.h"
#include "game/backend/events/AskBackend.h"
#include "game/core/collections/Lists.h"
#include "game/core/rest/WebAddresses.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/AndroidQuitConfirmationPrompt.h"
#include "game/ui/dialogs/DecisionControllerOverlay.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/MessageModalBasePrompt.h"
#include "game/ui/dialogs/NamedDialog.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/RetryPrompt.h"
#include "game/ui/dialogs/ShowOverlayView.h"
#include "game/ui/dialogs/ShowToast.h"

// General operations, and the dialogs of this folder.
namespace Slots::Overlays {

using enum Slots::ErrorPromptType;

// ---- Any dialog ----

void ShowOverlay(Overlay& overlay) {
    // The timing is optional: without a ShowOverlayView on the manager, the overlay keeps its own.
    // It is set before the manager shows the dialog, and the WillShowOverlay callbacks run last,
    // when the manager has already taken the dialog in.
    OverlayManager& manager = *OverlayManager::Instance();
    if (const auto* timing = manager.Get<ShowOverlayView>()) overlay.SetShowOverlayScript(*timing);
    manager.ShowOverlay(overlay);
    overlay.OverlayProtocol()->WillShowOverlaySafe(overlay);
}

void RemoveCurrentOverlay(Overlay& overlay) { OverlayManager::Instance()->RemoveCurrentOverlay(overlay); }
void RemoveAllOverlays() { OverlayManager::Instance()->HideAllOverlays(); }
PushedProtocol PushProtocol(OverlayProtocolNode node) {
    return OverlayManager::Instance()->PushProtocol(std::move(node));
}

// Theme and path are joined without a separator, so one of the two has to bring it along. If the
// themed template exists but has no Overlay on it, the default is used as well, so the result is
// not null. Both copies get the manager's views as parent, like other dialogs.
Engine::Ref<Overlay> GetThemedOverlay(const std::string& path, const Overlay& defaultTemplate) {
    const auto views = OverlayManager::Instance()->Views();
    const std::string themed = TheGameState().GetCurrentTheme() + path;
    if (Engine::Content::HasTemplate(themed))
        if (auto* overlay = Engine::Content::Prototype(themed).Get<Overlay>())
            return &Engine::Content::Copy(*overlay, views);
    return &Engine::Content::Copy(defaultTemplate, views);
}

// Makes a dialog from the template with the name of its class; null if content has none.
template <class Dialog>
static Dialog* Make() {
    // The template is looked up by the class's registered name, so that name and the template's
    // must agree. The cast also gives null when the template holds a dialog of another class.
    return dynamic_cast<Dialog*>(NamedDialog(Engine::FindClass(typeid(Dialog))->name).Dialog().Get());
}
template <class Dialog, class... Values>
static Dialog* Show(Values&&... values) {
    // The dialog goes on the stack before it gets its values, so a WillShowOverlay callback sees
    // it without them. Callers that need the dialog have to expect null.
    auto* dialog = Make<Dialog>();
    if (!dialog) return nullptr;
    ShowOverlay(*dialog);
    dialog->Show(std::forward<Values>(values)...);
    return dialog;
}

// ---- Errors and other notices ----

void ShowErrorPrompt(Slots::ErrorPromptType errorPromptType, std::string titleText,
                     std::string descriptionText, std::string buttonText, bool reload, Action action) {
    // The last value is the dismiss time; 0 leaves the prompt open until the player answers.
    // ShowGenericPrompt is the way to pass another time.
    Show<ErrorPrompt>(errorPromptType, std::move(titleText), std::move(descriptionText),
                      std::move(buttonText), reload, std::move(action), 0.f);
}
void ShowNotice(std::string titleText, std::string descriptionText, Action wayOn) {
    ShowErrorPrompt(NoInternet, std::move(titleText), std::move(descriptionText), "OK", false,
                    std::move(wayOn));
}
void ShowGenericPrompt(std::string titleText, std::string descriptionText, float argDismissTime,
                       std::string buttonText, bool reload, Action action) {
    Show<ErrorPrompt>(NoInternet, std::move(titleText), std::move(descriptionText), std::move(buttonText),
                      reload, std::move(action), argDismissTime);
}
void ShowGenericePrompt(std::string titleText, std::string descriptionText, std::string buttonText,
                        bool reload, Action action) {
    // The 0 is passed explicitly, because the default of ShowGenericPrompt in the header would
    // close the prompt after 5 seconds.
    ShowGenericPrompt(std::move(titleText), std::move(descriptionText), 0, std::move(buttonText), reload,
                      std::move(action));
}

bool IsDeviceFull() {
    // The comparison is strict: with 999'999 free the device counts as full, with 1'000'000 it
    // doesn't. The space is read anew on each call, so the answer changes once the player has made
    // room.
    constexpr std::uint64_t kNeeded = 1'000'000;
    return Engine::Files::Persistent().FreeSpace() < kNeeded;
}
constexpr const char *kNoSpaceTitle = "IO Error", *kNoSpace = "Your device is out of space.";

// The game server keeps its books on this device. On a full one, that is the reason why it does not answer.
static void ShowServerError(ErrorPromptType type, std::string title, std::string text, bool reload = false,
                            Action action = {}) {
    // Asked once, so that title and text always match. On a full device just these two are
    // replaced; type, reload and action stay the caller's, so the game goes on as after the
    // original error. A failed spin, for example, then shows "IO Error" instead of "Cannot Connect
    // To Server".
    const bool isFull = IsDeviceFull();
    ShowErrorPrompt(type, isFull ? kNoSpaceTitle : std::move(title), isFull ? kNoSpace : std::move(text),
                    "OK", reload, std::move(action));
}

void ShowServerDownPrompt() {
    ShowServerError(ServerDown, "Game Server Unreachable",
                    "Failed connecting to game server. Please try again later.");
}
void ShowNoInternetPrompt() {
    ShowErrorPrompt(NoInternet, "No Internet Connection",
                    "No internet connection.\nLQS requires a connection to the server.\nIs your device in "
                    "airplane mode? \nCheck your wireless settings and signal strength.");
}
void ShowOutOfSpacePrompt() { ShowErrorPrompt(AppStore, kNoSpaceTitle, kNoSpace); }

// Not everybody who collects something tells of an error. On a full device nobody gets anything, and the
// player has to know why.
struct UnpaidOnAFullDevice : Engine::Object {
    // The constructor does the registering, so the static object below is needed although nothing
    // else refers to it.
    UnpaidOnAFullDevice() {
        Payment::NothingWasPaid.Add(this, [] {
            // Posted instead of called directly, so that the code that handles the failure can
            // show its own prompt first. TellUnlessTold then finds that one on top and stays
            // silent.
            if (IsDeviceFull()) Engine::MainThread::Post(TellUnlessTold);
        });
    }
    static void TellUnlessTold() {
        // An ErrorPrompt counts whatever its text says, but just the top dialog is looked at. If
        // two payments fail together, the second check finds the prompt of the first and adds
        // none.
        if (!dynamic_cast<ErrorPrompt*>(OverlayManager::Instance()->TopOverlay().Get()))
            ShowOutOfSpacePrompt();
    }
};
static UnpaidOnAFullDevice unpaidOnAFullDevice;

void ShowIOErrorPrompt(const std::string& reason) {
    ShowErrorPrompt(AppStore, "IO Error",
                    "An IO Error has occurred." + (reason.empty() ? "" : "\n" + reason));
}

static const char* Advice(const Engine::AggregateError* exception) {
    // Just the first cause decides. A null exception, or one without causes, gets the general
    // advice; the order of the tests keeps front() from being called on an empty list. Both texts
    // start with a space, because they are appended to a sentence.
    const bool isConnection = exception && !exception->Causes().empty() &&
                              GSUtils::IsConnectionException(exception->Causes().front());
    return isConnection ? " Please check your internet connection and try again."
                        : " Please try again later.";
}
// This prompt has already told the player that the backend doesn't answer. After loading the game anew, the
// player gets what was paid for.
static bool IsTimeoutTold() {
    const auto top = OverlayManager::Instance()->TopOverlay();
    // The prompt is recognised by the name of its host object, not by its class, so a new name
    // there has to be changed here too. With no dialog open, the answer is false.
    return top && top->Host().Name() == "TimeoutPrompt";
}
void ShowAppStoreErrorPrompt(Action action, const Engine::AggregateError* exception) {
    // The action still runs, at once, because the caller waits for it to go on; only the second
    // prompt is left out.
    if (IsTimeoutTold()) return SafeInvoke(action);
    ShowServerError(AppStore, "App Store Error",
                    std::string("There was an error with your purchase.") + Advice(exception), false,
                    std::move(action));
}
void ShowPaidPurchasePrompt(Action action) {
    // As in ShowAppStoreErrorPrompt, the action must run even when no prompt appears.
    if (IsTimeoutTold()) return SafeInvoke(action);
    ShowNotice("Payment Received", "Your purchase is paid for and on its way. There's no need to pay again.",
               std::move(action));
}
void ShowNoProductsErrorPrompt(Action action, const Engine::AggregateError* exception) {
    // Goes to ShowErrorPrompt directly, so unlike the purchase error it keeps its own text on a
    // full device.
    ShowErrorPrompt(AppStore, "Store Unavailable",
                    std::string("The store is not currently available.") + Advice(exception), "OK", false,
                    std::move(action));
}

void ShowDailyChallengesErrorPrompt(Action action) {
    ShowErrorPrompt(ServerDown, "Daily Challenges Unavailable",
                    "Daily challenges are not currently available.  Please try again later.", "OK", false,
                    std::move(action));
}

void ShowFacebookFailedPrompt(std::string message) {
    ShowErrorPrompt(LoginFailed, "Login Failed", std::move(message));
}
void ShowFacebookAccountErrorPrompt() {
    ShowErrorPrompt(
        FacebookAccountSwitch, "Facebook Error",
        "This app is registered to a different Facebook account. Please log into that account using "
        "the Facebook app or a web browser to continue playing.\nIf you need help, please contact "
        "Customer Support at " +
            WebAddresses::Find()->webSite);
}
void ShowFacebookInviteErrorPrompt() {
    ShowErrorPrompt(FacebookInvite, "Facebook Error",
                    "Unable to invite friends at this moment. Please try again later.");
}
void ShowFacebookSendGiftsErrorPrompt() {
    ShowErrorPrompt(FacebookInvite, "Facebook Error",
                    "Unable to send gifts to your friends at this moment. Please try again later.");
}

constexpr const char *kNoVideos = "No Videos Available!", *kServerError = "Server Error!";
// The time is inserted as it comes, so the caller has to format it with its unit: "2 hours" gives
// "Come back in 2 hours to watch more."
void ShowVideoNotReadyPrompt(std::string_view timeText) {
    ShowErrorPrompt(VideoFailed, kNoVideos,
                    "There are no more videos available at this time. Come back in " + std::string(timeText) +
                        " to watch more.");
}
void ShowVideoFailedPrompt(Action action) {
    ShowErrorPrompt(VideoFailed, kNoVideos,
                    "There are no more videos available at this time. Please come back later.", "OK", false,
                    std::move(action));
}
void ShowVideoFailedFromGameSparksPrompt(Action action) {
    // Of the video errors, this one takes the way through ShowServerError, since collecting the
    // coins can fail because of a full device.
    ShowServerError(VideoFailed, kServerError, "There was an issue collecting your coins.", false,
                    std::move(action));
}
void ShowVideoFailedFromAdControlPrompt(Action action) {
    ShowErrorPrompt(VideoFailed, kServerError, "There was an issue with the Ad that was presented.", "OK",
                    false, std::move(action));
}

constexpr const char *kCannotConnect = "Cannot Connect To Server",
                     *kCheckConnection = "Please check your internet connection and try again.";
void ShowSpinFailedErrorPrompt() { ShowServerError(SpinFailed, kCannotConnect, kCheckConnection); }
void ShowAccountMergeFailedErrorPrompt(std::string_view errorType) {
    // Just the exact text "timeout" leads to the connection advice; other texts, and the empty
    // default, ask the player to try later.
    ShowErrorPrompt(AccountMergeFailed, "Cannot Merge Your Accounts",
                    errorType == "timeout" ? std::string(kCheckConnection) + " " : "Please try again later.");
}
void ShowLoadingFailedPrompt(ServerErrors errorcode, bool reload, std::string_view errorMessage,
                             Action action) {
    constexpr std::size_t kMostLetters = 300;
    std::string text = kCheckConnection;
    // Cut after decoding, so that the cut can't fall inside the bytes of one letter: 301 times "é"
    // are 602 bytes, of which 300 letters or 600 bytes remain. Shorter messages stay whole.
    if (!errorMessage.empty())
        text += "\nInfo: " + Engine::ToUtf8(Engine::FromUtf8(errorMessage).substr(0, kMostLetters));
    // The code is shown as its number, so 7 gives "Cannot Connect To Server (7)". On a full
    // device, both the code and the info line give way to the out-of-space texts.
    ShowServerError(LoadingFailed, std::string(kCannotConnect) + " (" + std::to_string(int(errorcode)) + ")",
                    std::move(text), reload, std::move(action));
}
void ShowAnotherPlayerLoggedIntoAccountPrompt(Action action) {
    // The reload flag is false and the header gives `action` no default, so each caller has to say
    // what follows the button.
    ShowErrorPrompt(
        AnotherPlayerLoggedIntoAccount, "Disconnected from Server",
        "This account has been logged in on another device. Press Reload to log back in to this device.",
        "Reload", false, std::move(action));
}
void ShowSpinServiceMathModelFetchingErrorPrompt(std::string errorMessage, Action action) {
    // Here reload is always true, and the message is shown uncut, unlike in
    // ShowLoadingFailedPrompt.
    ShowErrorPrompt(SpinServiceMathModel, "Something went wrong fetching a math model.",
                    std::move(errorMessage), "OK", true, std::move(action));
}

// The result is null if the dialog can't be made, so callers have to check it before use.
Engine::Ref<RetryPrompt> ShowRetryPrompt(int maxRetryCount) { return Show<RetryPrompt>(maxRetryCount); }

void ShowAndroidQuitConfirmationPrompt(Action argConfirmAction, Action argCancelAction) {
    Show<AndroidQuitConfirmationPrompt>(std::move(argConfirmAction), std::move(argCancelAction));
}

void ShowMessageBaseDialog(std::string argHeader, std::string argBody, int argMessageIndex,
                           std::function<void(int)> confirmCallback, std::string argBody2) {
    auto* dialog = Make<MessageModalBasePrompt>();
    if (!dialog) return;
    // The reverse of the order in Show: the dialog has its values before it goes on the stack, so
    // WillShowOverlay callbacks already find them. That is why Make and ShowOverlay are called
    // separately here.
    dialog->Show(std::move(argHeader), argMessageIndex, std::move(confirmCallback), std::move(argBody),
                 std::move(argBody2));
    ShowOverlay(*dialog);
}

void ShowDecisionDialog(std::string argHeader, std::string argBody1, int argDataIndex,
                        std::function<void(int)> argYesCallback, std::function<void(int)> argNoCallback,
                        std::string argBody2) {
    auto* dialog = Make<DecisionControllerOverlay>();
    if (!dialog) return;
    // Filled before it is shown, as in ShowMessageBaseDialog. The index goes in together with both
    // callbacks, so one handler can serve several questions.
    dialog->Initialize(std::move(argHeader), std::move(argBody1), argDataIndex, std::move(argYesCallback),
                       std::move(argNoCallback), std::move(argBody2));
    ShowOverlay(*dialog);
}

void ShowToast(ToastType toastType, std::string overrideMessage) {
    // The class needs its namespace here, because within Overlays the plain name means this
    // function.
    Show<Slots::ShowToast>(toastType, std::move(overrideMessage));
}

}  // namespace Slots::Overlays
