#include "engine/app/Application.h"
#include "game/app/performance/PerfGameData.h"
#include "game/app/performance/PerformanceMonitor.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/devtools/autorunner/AutoPlay.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/performance/DebugThermalStateReporter.h"
#include "game/devtools/performance/PerformanceFeature.h"
#include "game/devtools/performance/PerformanceMonitorUI.h"
#include "game/devtools/performance/PerformanceRecording.h"
#include "game/devtools/performance/PerformanceRun.h"
#include "game/devtools/performance/PerformanceRunnerScreens.h"
#include "game/services/analytics/performance/LoadTimings.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr const char* kRecordedByHand = "Recorded";

namespace {

class PerformanceEntries final : public MenuEntries, public IDiInitializedHandler {
  void OnInjected() override {
    using Self = PerformanceEntries;
    monitor->DisplayWanted.Add(this, &Self::MakeDisplay);
    AddToggle(
        "Performance/Monitor", {this, [this] { monitor->Toggle(); }}, {this, [this] { return monitor->Showing(); }});
    AddToggle("Performance/Auto show", {this, [this] { monitor->EnableAutoShow(!monitor->AutoShowEnabled()); }},
              {this, [this] { return monitor->AutoShowEnabled(); }});
    AddToggle(
        "Performance/Processor", {this, [this] { monitor->EnableShowProcessorFreq(!monitor->ShowProcessorFreq()); }},
        {this, [this] { return monitor->ShowProcessorFreq(); }});
    AddToggle("Performance/Record", {this, &Self::ToggleRecord}, {this, [this] { return isRecording; }});
    AddToggle("Performance/Frame times", {this, [this] { recording->ShowFrameTimes(!recording->ShowsFrameTimes()); }},
              {this, [this] { return recording->ShowsFrameTimes(); }});
    AddToggle("Performance/Run", {this, &Self::ToggleRun}, {this, [this] { return run->Running(); }});
    AddMenu("Performance/Session", {this, &Self::LogSession});
    AddMenu("Performance/Load timings", [] { LoadTimings::Output(/*console=*/true, /*logstash=*/false, {}); });
  }

  void OnDiInitialized() override {
    if (AppConfig::AppStartup() != AppConfig::AppStartupType::Performance) return;
    run->Ended.Add(this, &PerformanceEntries::QuitAfterFailure);
    run->Start();
  }

  // After a success, the last screen of the run quits.
  void QuitAfterFailure(const std::string& failure) {
    if (failure.empty()) return;
    *AutoPlay::Failure = failure;
    Application::Quit();
  }

  // Uses the app's EngineFactory, because a restart of the session would stop loading with that of the session.
  void MakeDisplay() {
    engineFactory->InstantiateUIScreen<PerformanceMonitorUI>(
        gameConfig->Data().UIConfig->Screens->PerfMon(), engineFactory->TutorialLayer(),
        {this, [this](PerformanceMonitorUI* display) {
           if (!display) return;
           monitor->SetDisplay(*display);
           display->ShowProcessorFreq(monitor->ShowProcessorFreq());
         }});
  }

  void ToggleRecord() {
    isRecording = !isRecording;
    if (isRecording) recording->Start(kRecordedByHand);
    else recording->Stop(kRecordedByHand);
  }

  void ToggleRun() {
    if (run->Running()) return run->Stop();
    HideConsole();
    run->Start();
  }

  void LogSession() {
    std::string facts;
    for (const auto& [name, value] : perfGameData->Data()) facts += Concat("\n", name, ": ", value);
    Logger::InfoCh("Performance", Concat("This session", facts));
  }

  Inject<PerformanceMonitor> monitor;
  Inject<PerformanceRecording> recording;
  Inject<PerformanceRun> run;
  Inject<PerfGameData> perfGameData;
  Inject<EngineFactory> engineFactory;
  Inject<GameConfigHandle> gameConfig;
  bool isRecording = false;
};

}  // namespace

void PerformanceFeature::RegisterTypes() {
  RegisterComponents<PerformanceMonitorUI, PerformanceRunnerIntroScreen, PerformanceRunnerCompleteScreen>();
}

void PerformanceFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  constexpr auto kOnce = ScreenPersistenceType::NeverPersist;
  screens.DefineOnDemand<PerformanceRunnerIntroScreen>(
      ScreenLayer::Debug, 1, assets.PerformanceRunnerIntroScreen(), kOnce);
  screens.DefineOnDemand<PerformanceRunnerCompleteScreen>(
      ScreenLayer::Debug, 1, assets.PerformanceRunnerCompleteScreen(), kOnce);
}

void PerformanceFeature::BindApp(DiContainer& app) {
  app.Bind<PerformanceRun>();
  app.Bind<PerformanceRecording>();
  app.Bind<DebugThermalStateReporter>();
  app.Bind<PerformanceEntries>();
}

}  // namespace lumaro
