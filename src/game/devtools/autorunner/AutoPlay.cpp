#include "game/devtools/autorunner/AutoPlay.h"

#include "engine/app/Application.h"
#include "game/config/AppConfig.h"
#include "game/devtools/autorunner/VantorAutoRunner.h"

namespace lumaro {

static constexpr const char* kAutoPlayChannel = "RemoteControl";

static bool IsStartedByCommandLine() { return AppConfig::AppStartup() == AppConfig::AppStartupType::AutoPlay; }

void AutoPlay::OnInjected() {
  runner->Ended.Add(this, &AutoPlay::OnEnded);
  AddToggle("Auto/Play", {this, &AutoPlay::Toggle}, {this, [this] { return runner->Running(); }});
  AddMenu("Auto/Find devices", {this, &AutoPlay::FindDevices});
}

void AutoPlay::OnDiInitialized() {
  if (!IsStartedByCommandLine()) return;
  *Failure = "it was ended before it was done";
  runner->Setup({.TargetTotalStars = kStarsOfAStart});
  runner->Start();
}

void AutoPlay::Toggle() {
  if (runner->Running()) return runner->Stop();
  HideConsole();
  runner->Setup({.TargetTotalStars = VantorAutoRunner::TotalStars() + kStarsOfAStart});
  runner->Start();
}

void AutoPlay::OnEnded(const std::string& failure) {
  const int stars = VantorAutoRunner::TotalStars();
  if (failure.empty() && stars < runner->GetSetup().TargetTotalStars)
    Logger::WarnCh(kAutoPlayChannel, "The run has ended, because the player owns all songs. Stars:", stars);
  else if (failure.empty()) Logger::LogCh(kAutoPlayChannel, "The run has reached its target. Stars:", stars);
  if (!IsStartedByCommandLine()) return;
  *Failure = failure;
  Application::Quit();
}

void AutoPlay::FindDevices() {
  if (!networkSearch) {
    networkSearch = New<UdpNetworkSearch>(UdpNetworkSearch::Place{.localAddress = "0.0.0.0"});
    networkSearch->SetListener(
        {this, [](std::string address) { Logger::LogCh(kAutoPlayChannel, "The game runs at", address); }});
    networkSearch->Start();
    updater->AddUpdatable(this);
  }
  networkSearch->FindDevicesOnNetwork();
}

void AutoPlay::Update() { networkSearch->TellFound(); }

}  // namespace lumaro
