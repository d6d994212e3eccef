/*
 * Runs the settings overlay: it switches between pages, wires the buttons and keeps the game's
 * current location in step. OverlayAwake prepares the parts that do not depend on the page, then
 * Show builds the switches through the derived class, remembers where the player came from and
 * opens the first page. Leaving by the back button or by a dismissal ends in ReturnToStart, where
 * `leaving` makes sure that the old location is restored once. Web pages opened through
 * WebButtonClicked run as a routine that the player can still cancel during its short delay.
 */
#include "game/lobby/settings/SettingsViewManager.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/text/Versions.h"
#include "game/identity/LoginViewController.h"
#include "game/lobby/settings/DataSettingsPage.h"
#include "game/lobby/settings/SettingsButtonPanel.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/platform_services/support/HelpshiftDelegates.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/UIAction.h"
#include "game/state/player/IAccountManager.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/cells/ToggleController.h"
#include "game/ui/widgets/ScrollViewManager.h"

namespace Slots {

DESCRIBED(SettingsViewManager, Overlay);

constexpr float WEBVIEW_DELAY = 0.25f;  // the delay shows the panel first

void SettingsViewManager::OverlayAwake() {
    ShowAccount();
    VersionText->SetText(GameUtils::GetVersionNumber());
    const auto& data = SlotsGlobals::GDPRUtil;
    // Without the service, or where it reports GDPR as not enabled, the player gets no way to
    // DataPage from here.
    gdprSettingsButtonPanel->Host().SetActive(data && data->GDPREnabled());
    WireButtons();
}

// Shows either LoggedInPanel or LoginButton, never both. A linked account is not enough: the
// Facebook session has to be active too, so a player whose session has ended sees the login button
// again.
void SettingsViewManager::ShowAccount() {
    const auto& account = SlotsGlobals::AccountManagerInstance;
    const bool isLinked = account && account->HasLinkedWithFacebook() && Facebook::Instance().UserLoggedIn();
    LoggedInPanel->SetActive(isLinked);
    LoginButton->Host().SetActive(!isLinked);
}

void SettingsViewManager::WireButtons() {
    // Runs the action before the sound. Buttons wired through here get their press sound from this
    // wrapper, so their handlers should not play it again.
    const auto listen = [this](const Engine::Ref<Engine::Button>& button, std::function<void()> press) {
        button->OnClick().Add(this, [this, press = std::move(press)] {
            press();
            PlayButtonPressSound();
        });
    };
    listen(mainButton, [this] { ShowPageAt(GameLocation::SettingsOptions, MainPage); });
    listen(AboutButton, [this] { ShowPageAt(GameLocation::SettingsAbout, AboutPage); });
    listen(SupportButton, [this] { ShowPageAt(GameLocation::SettingsSupport, SupportPage); });
    listen(gdprSettingsButtonPanel->button, [this] { ShowPageAt(GameLocation::Data, DataPage); });

    // The panel is captured by reference and must therefore be a member, while the address is
    // stored in the closure and does not depend on `addresses` after this method returns.
    const auto lead = [&](const Engine::Ref<SettingsButtonPanel>& panel, std::string address) {
        listen(panel->button,
               [this, &panel, address = std::move(address)] { OpenInBrowser(*panel, address); });
    };
    const auto addresses = WebAddresses::Find();
    lead(visitUsSettingsButtonPanel, addresses->webSite);
    lead(visitUsOnFacebookSettingsButtonPanel, SlotsUtils::FacebookURL());
    lead(privacyPolicySettingsButtonPanel, addresses->privacyPolicy);
    lead(termsOfServiceSettingsButtonPanel, addresses->termsOfService);

    listen(emailSettingsButtonPanel->button, [this] { EmailButtonPressed(); });
    // The rating panel is optional; a scene without it simply has no such button.
    if (rateSettingsButtonPanel) listen(rateSettingsButtonPanel->button, [this] { RateButtonPressed(); });
    listen(LoginButton, [this] { LoginButtonPressed(); });
    listen(webViewBackButton, [this] { WebViewBackButtonPressed(); });
    // Bypasses `listen`, so no press sound is requested here.
    BackButton->OnClick().Add(this, [this] { LeaveView(UIAction::Button); });

    // These events arrive through virtual methods that do nothing in this class, so a derived
    // class overrides just the ones it needs.
    HelpshiftDelegates& support = *HelpshiftDelegates::Instance();
    support.HelpshiftSessionBeganEvent.Add(this, [this] { OnHelpshiftSessionBegan(); });
    support.HelpshiftSessionEndedEvent.Add(this, [this] { OnHelpshiftSessionEnded(); });
}

void SettingsViewManager::Show(GameLocation settingsPageType, UIAction uiAction) {
    CreateSettingsList();
    // Has to be read before ChangeLocation; afterwards it would hold the settings page, and
    // leaving would lead back into the settings.
    _startingLocation = TheGameState().CurrentLocation;
    TheGameState().ChangeLocation(settingsPageType, uiAction);
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
    // Support and About open their own pages. Any other location, GameLocation::Data included,
    // opens MainPage.
    ShowPage(settingsPageType == GameLocation::SettingsSupport ? SupportPage
             : settingsPageType == GameLocation::SettingsAbout ? AboutPage
                                                               : MainPage);
}

// The early return also keeps HidePrompt from being called a second time.
void SettingsViewManager::LeaveView(UIAction uiAction) {
    if (leaving) return;
    ReturnToStart(uiAction);
    HidePrompt(Close);
}

void SettingsViewManager::ReturnToStart(UIAction uiAction) {
    // The first caller decides which UIAction is reported. After LeaveView has passed its own
    // action, the call from WillDismiss changes nothing.
    if (!std::exchange(leaving, true)) TheGameState().ChangeLocation(_startingLocation, uiAction);
}

// Also called when the player returns with the back key.
void SettingsViewManager::WillDismiss(OverlayResultButtonType result) {
    ReturnToStart(UIAction::Button);
    Overlay::WillDismiss(result);
}

// ---- Pages ----

void SettingsViewManager::ShowPageAt(GameLocation location, SettingsPage* page) {
    TheGameState().ChangeLocation(location, UIAction::Button);
    ShowPage(page);
}

void SettingsViewManager::ReturnFromDataSection() { ShowPage(AboutPage); }

// Hides the old page before showing the new one, so choosing the current page again switches it
// off and on. On the first call currentPage is null and there is nothing to hide. `page` itself
// must not be null, because the loop below reads its tab.
void SettingsViewManager::ShowPage(SettingsPage* page) {
    const auto show = [](const SettingsPage* shown, bool isShown) {
        if (!shown) return;
        shown->Host().SetActive(isShown);
        if (shown->tabEnabled) shown->tabEnabled->SetActive(isShown);
    };
    show(currentPage, false);
    show(page, true);
    currentPage = page;
    // The tabs overlap, so the selected one has to be drawn above the others. The tab of the middle page
    // comes second.
    for (const SettingsPage* upper : {AboutPage.Get(), page})
        if (upper->tab) upper->tab->SetAsLastSibling();
}

// Copies the template row into the scroll view and records it in allCells, from which the derived
// class lays out the list. An empty title leaves the template's name and text as they are.
Engine::SceneObject* SettingsViewManager::CreateToggle(
    std::string titleText, bool wasOn, std::function<void(Engine::Label& title, bool isOn)> action) {
    ToggleController& cell = Engine::Content::Copy(*ToggleSettingsCell, &MainScrollView->Host());
    if (!titleText.empty()) {
        cell.Host().SetName(titleText);
        cell.Title->SetText(std::move(titleText));
    }
    // The starting value is set before the listener is added, so `action` hears only of later
    // changes and not of the setup.
    cell.ToggleHandler->Set(wasOn, false);
    cell.ToggleHandler->OnValueChanged().Add(
        this, [title = cell.Title, action = std::move(action)](bool isOn) { action(*title, isOn); });
    allCells.push_back(&cell.Host());
    return &cell.Host();
}

// ---- The web ----

void SettingsViewManager::OpenInBrowser(const SettingsButtonPanel& panel, const std::string& address) {
    webTitleText->SetText(panel.textLabel->Text());
    DeviceManager::LaunchApp(address);
}

void SettingsViewManager::WebButtonClicked(std::string url) {
    WebPage->SetActive(true);
    // Clears an error left over from an earlier attempt.
    WebViewOverlay->SetActive(false);
    if (!DeviceManager::HasInternetConnection()) return ShowWebViewError();
    // The handle is kept so that the back button can stop the routine while it is still waiting.
    _webViewStart = StartRoutine(StartWebView(std::move(url)));
}

// On this device the web page opens in a window of its own.
Engine::Routine SettingsViewManager::StartWebView(std::string url) {
    co_await Engine::Seconds(WEBVIEW_DELAY);
    if (!DeviceManager::LaunchApp(url)) ShowWebViewError();
}

void SettingsViewManager::ShowWebViewError() { WebViewOverlay->SetActive(true); }

void SettingsViewManager::WebViewBackButtonPressed() {
    // Without this, a press within the first 0.25 seconds would close the page and the browser
    // would still open afterwards.
    _webViewStart.Stop();
    WebPage->SetActive(false);
}

}  // namespace Slots
