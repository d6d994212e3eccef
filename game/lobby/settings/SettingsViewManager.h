#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class DataSettingsPage;
class LoginViewController;
class ScrollViewManager;
class SettingsButtonPanel;
class SettingsPage;
class ToggleController;
enum class GameLocation;
enum class UIAction;

// The settings: pages with tabs, switches, links to this company's pages, a web page, and the player's data.
// Derived classes define the switches, and what the buttons for login, support and rating do.
class SettingsViewManager : public Overlay {
public:
    void Show(GameLocation settingsPageType, UIAction uiAction);

    void ShowPage(SettingsPage* page);
    void ReturnFromDataSection();
    void LeaveView(UIAction uiAction);  // returns to the previous screen; later calls do nothing

    // Opens a web page, with a button of the panel that leads back. Shows an error if there is no connection.
    void WebButtonClicked(std::string url);

    void OverlayAwake() override;
    void WillDismiss(OverlayResultButtonType result) override;

protected:
    // ---- For derived settings ----

    virtual void CreateSettingsList() = 0;
    virtual void OnHelpshiftSessionBegan() {}
    virtual void OnHelpshiftSessionEnded() {}
    virtual void EmailButtonPressed() = 0;
    virtual void RateButtonPressed() = 0;
    virtual void LoginButtonPressed() = 0;

    // Creates a row with a switch. `action` receives the title and each new value. The caller has to place
    // the row.
    Engine::SceneObject* CreateToggle(std::string titleText, bool wasOn,
                                      std::function<void(Engine::Label& title, bool isOn)> action);

    Engine::Ref<ScrollViewManager> MainScrollView;  // contains the rows
    std::vector<Engine::Ref<Engine::SceneObject>> allCells;
    Engine::Ref<DataSettingsPage> DataPage;
    Engine::Ref<Engine::Button> BackButton, LoginButton;
    Engine::Ref<LoginViewController> _loginViewController;

private:
    void ReturnToStart(UIAction uiAction);
    void ShowAccount();
    void WireButtons();
    void ShowPageAt(GameLocation location, SettingsPage* page);
    void OpenInBrowser(const SettingsButtonPanel& panel, const std::string& address);
    Engine::Routine StartWebView(std::string url);
    void WebViewBackButtonPressed();
    void ShowWebViewError();

    Engine::Ref<Engine::Label> TitleText, VersionText;
    Engine::Ref<SettingsPage> MainPage, AboutPage, SupportPage;
    Engine::Ref<Engine::SceneObject> WebPage, WebViewOverlay;
    Engine::Ref<Engine::Label> webTitleText;
    Engine::Ref<Engine::SceneObject> LoggedInPanel;
    Engine::Ref<Engine::Button> webViewBackButton, mainButton, AboutButton, SupportButton;
    Engine::Ref<SettingsButtonPanel> visitUsSettingsButtonPanel, visitUsOnFacebookSettingsButtonPanel,
        privacyPolicySettingsButtonPanel, termsOfServiceSettingsButtonPanel, gdprSettingsButtonPanel,
        emailSettingsButtonPanel;
    Engine::OptionalRef<SettingsButtonPanel> rateSettingsButtonPanel;
    Engine::Ref<ToggleController> ToggleSettingsCell;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;

    Engine::Ref<SettingsPage> currentPage;
    GameLocation _startingLocation{};
    bool leaving = false;
    Engine::RoutineHandle _webViewStart;

    AUTHORED(SettingsViewManager, TitleText, VersionText, MainPage, AboutPage, SupportPage, DataPage, WebPage,
             WebViewOverlay, webTitleText, LoggedInPanel, BackButton, webViewBackButton, mainButton,
             AboutButton, SupportButton, LoginButton, visitUsSettingsButtonPanel,
             visitUsOnFacebookSettingsButtonPanel, privacyPolicySettingsButtonPanel,
             termsOfServiceSettingsButtonPanel, gdprSettingsButtonPanel, emailSettingsButtonPanel,
             rateSettingsButtonPanel, _loginViewController, MainScrollView, ToggleSettingsCell, DarkBackdrop,
             WebButtonClicked, Show)
};

}  // namespace Slots
