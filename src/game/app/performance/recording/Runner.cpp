#include "game/app/performance/recording/Runner.h"

#include "core/tasks/OnWorker.h"

namespace lumaro {

static constexpr const char* kPerformanceChannel = "Performance";

namespace {

// The events of one recorder, and the writers that will write them.
struct Delivery {
  RecorderEvents events;
  Runner::Writers writers;
};

void WriteAll(const std::vector<Delivery>& pass, const RecorderEventData& gameData) {
  for (const Delivery& delivery : pass) {
    for (const auto& writer : delivery.writers) {
      try {
        writer->WriteAsync(delivery.events, {}, gameData);
      } catch (const std::exception& error) {
        Logger::WarnCh(kPerformanceChannel, "The rest of this writer's report is lost:", error.what());
      }
    }
  }
}

}  // namespace

void Runner::Add(std::shared_ptr<IRecorder> recorder, Writers writers, std::vector<std::shared_ptr<IViewer>> viewers) {
  perfSystems.push_back({std::move(recorder), std::move(writers), std::move(viewers)});
}

void Runner::AddTimer(Writers writers) { timers = {std::make_shared<TimerRecorder>(), std::move(writers), {}}; }
void Runner::AddCounter(Writers writers) { counters = {std::make_shared<CountRecorder>(), std::move(writers), {}}; }

void Runner::StartEvent(const std::string& eventName, const Data& customEventData) {
  for (const PerfSystem& system : perfSystems) system.Recorder->Start(eventName, customEventData);
}

void Runner::StopEvent(const std::string& eventName, const Data& customEventData) {
  for (const PerfSystem& system : perfSystems) system.Recorder->Stop(eventName, customEventData);
}

void Runner::StartTimer(const std::string& eventName, const Data& customEventData) {
  if (timers.Recorder) timers.Recorder->Start(eventName, customEventData);
}

void Runner::StopTimer(const std::string& eventName, const Data& customEventData) {
  if (timers.Recorder) timers.Recorder->Stop(eventName, customEventData);
}

void Runner::IncrementCount(const std::string& eventName, int count, const Data& customEventData) {
  if (counters.Recorder) static_cast<CountRecorder&>(*counters.Recorder).Add(eventName, count, customEventData);
}

void Runner::SetCount(const std::string& eventName, int count, const Data& customEventData) {
  if (counters.Recorder) counters.Recorder->SetCount(eventName, count, customEventData);
}

ScopedTimer Runner::GetTimer(std::string categoryName) { return {*this, std::move(categoryName)}; }

void Runner::Update() {
  for (const PerfSystem& system : perfSystems) system.Recorder->Collect();
}

void Runner::View() {
  for (const PerfSystem& system : perfSystems)
    for (const auto& viewer : system.Viewers) viewer->View(*system.Recorder);
}

std::vector<PerfSystem> Runner::AllSystems() const {
  std::vector<PerfSystem> all = perfSystems;
  for (const PerfSystem& own : {timers, counters})
    if (own.Recorder) all.push_back(own);
  return all;
}

void Runner::WriteAsync() {
  std::vector<Delivery> pass;
  for (const PerfSystem& system : AllSystems())
    if (system.Recorder->IsSupported()) pass.push_back({system.Recorder->Reset(), system.Writers});
  StartAsync(OnWorker([pass = std::move(pass), gameData = GameData] { WriteAll(pass, gameData); }));
}

void Runner::GiveUp() {
  for (const PerfSystem& system : AllSystems())
    for (const auto& writer : system.Writers) writer->GiveUp();
}

Ref<Runner> RunnerComponent::Create(RecorderEventData gameData, bool dontDestroyOnLoad) {
  SceneObject* object = SceneObject::Create("PerformanceTesting");
  if (dontDestroyOnLoad) KeepAcrossSceneLoads(*object);
  auto* component = object->AddComponent<RunnerComponent>();
  component->TestRunner = New<Runner>();
  component->TestRunner->Initialise(std::move(gameData));
  return component->TestRunner;
}

void RunnerComponent::OnUpdate() {
  if (!std::exchange(JustReturnedFromPause, false)) TestRunner->Update();
}

void RunnerComponent::OnAppPause(bool paused) {
  if (!paused) JustReturnedFromPause = true;
}

void RunnerComponent::OnDestroyed() {
  if (TestRunner) TestRunner->GiveUp();
}

}  // namespace lumaro
