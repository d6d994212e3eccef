/*
 * Shows device events and the results of device calls in one label, where each message replaces
 * the previous one. Events arrive through the handlers added in `OnStarted`, while the memory
 * warning is a flag that `OnFrame` polls. The other methods call `DeviceManager` directly.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/device/DeviceManager.h"
#include "game/debug/samples/SampleScene.h"

namespace Slots {

// Calls the device functions that the game uses, and shows their results.
class DeviceManagerDemo : public SampleScene {
public:
    void OnStarted() override {
        Journal::Initialize(std::make_shared<LogVexel>(), {});
        DeviceManager::HeadphonesConnectedEvent.Add(this, &DeviceManagerDemo::OnHeadphonesConnected);
        DeviceManager::FocusChangedEvent.Add(this, &DeviceManagerDemo::OnFocusChanged);
        DeviceManager::WillRotate.Add(this, &DeviceManagerDemo::OnWillRotate);
        DeviceManager::EndRotate.Add(this, &DeviceManagerDemo::OnDidRotate);
    }
    void OnFrame() override {
        // Reads and clears the flag in one step, so one warning is shown once and does not
        // overwrite later messages in every frame.
        if (std::exchange(DeviceManager::MemoryWarningReceived, false))
            mLogOutput->SetText("MemoryWarningReceived!!!");
    }
    void OnDisabled() override {
        // Hides a busy indicator that is still on, since it would otherwise outlast the scene that
        // can switch it off.
        if (showing) OnToggleLoading();
    }

private:
    void OnLocalNotif() {
        mLogOutput->SetText("Notif 10 sec");
        // The time is absolute: ten seconds after the call.
        DeviceManager::ScheduleLocalNotification(Engine::Now() + std::chrono::seconds(10), "Test Notif",
                                                 "Alert", 0, "");
    }
    void OnCancelLocalNotif() {
        mLogOutput->SetText("Notif Calcelled");
        DeviceManager::CancelAllLocalNotification();
    }
    void OnShowInfo() { mLogOutput->SetText(DeviceManager::GetDeviceInfoString()); }
    // Flips `showing` first and passes the new value, so the field matches the last request.
    void OnToggleLoading() { DeviceManager::ShowBusyIndicator(showing = !showing); }
    void OnMemeoryWarning() { mLogOutput->SetText("OnMemeoryWarning called!!"); }

    static std::string TextOf(bool t) { return t ? "True" : "False"; }
    void OnHeadphonesConnected(bool t) { mLogOutput->SetText("OnHeadphonesConnected = " + TextOf(t)); }
    void OnFocusChanged(bool t) { mLogOutput->SetText("OnFocusChanged= " + TextOf(t)); }
    void OnWillRotate(const std::string& message) { mLogOutput->SetText("WillRoate!! = " + message); }
    void OnDidRotate(const std::string& message) { mLogOutput->SetText("OnDidRotate!! = " + message); }

    Engine::Ref<Engine::Label> mLogOutput;
    bool showing = false;

    AUTHORED(DeviceManagerDemo, mLogOutput, OnLocalNotif, OnCancelLocalNotif, OnShowInfo, OnToggleLoading,
             OnMemeoryWarning)
};
DESCRIBED(DeviceManagerDemo, SampleScene);

}  // namespace Slots
