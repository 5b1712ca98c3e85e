#pragma once
#include "game/app/performance/recording/TimerRecorder.h"

namespace lumaro {

class ScopedTimer;

// A recorder with the writers and viewers of its events.
struct PerfSystem {
  std::shared_ptr<IRecorder> Recorder;
  std::vector<std::shared_ptr<IWriter>> Writers;
  std::vector<std::shared_ptr<IViewer>> Viewers;
};

// Records named events with all of its recorders, and writes them on another thread.
//   runner->StartEvent("Song-7");    ...    runner->StopEvent("Song-7");    runner->WriteAsync();
// The timer and counter functions store the caller's own measurements. They do nothing unless AddTimer or AddCounter
// was called.
class Runner final : public Object {
 public:
  using Writers = std::vector<std::shared_ptr<IWriter>>;
  using Data = RecorderEventData;

  void Initialise(Data gameData) { GameData = std::move(gameData); }
  void Add(std::shared_ptr<IRecorder> recorder, Writers writers, std::vector<std::shared_ptr<IViewer>> viewers = {});
  void AddTimer(Writers writers);
  void AddCounter(Writers writers);

  void StartEvent(const std::string& eventName, const Data& customEventData = {});
  void StopEvent(const std::string& eventName, const Data& customEventData = {});
  void StartTimer(const std::string& eventName, const Data& customEventData = {});
  void StopTimer(const std::string& eventName, const Data& customEventData = {});
  void IncrementCount(const std::string& eventName, const Data& data = {}) { IncrementCount(eventName, 1, data); }
  void IncrementCount(const std::string& eventName, int count, const Data& customEventData = {});
  void DecrementCount(const std::string& eventName, const Data& data = {}) { IncrementCount(eventName, -1, data); }
  void SetCount(const std::string& eventName, int count, const Data& customEventData = {});
  ScopedTimer GetTimer(std::string categoryName);

  void Update();  // call this once in each frame
  void View();    // call this in OnGui
  // Writes all recorded events and removes them. To continue an event, start it again.
  // If a writer fails, a warning is logged, and the rest of its report is lost.
  void WriteAsync();
  void GiveUp();  // call this when the program ends; writers then stop waiting

  Data GameData;  // data about the build and the device for all reports

 private:
  std::vector<PerfSystem> AllSystems() const;

  std::vector<PerfSystem> perfSystems;
  PerfSystem timers, counters;
};

// Measures the time until it is destroyed:   const ScopedTimer timer = runner->GetTimer("Load the shop");
class ScopedTimer {
 public:
  ScopedTimer(Runner& runner, std::string timedCategory) : perfRunner(&runner), category(std::move(timedCategory)) {
    perfRunner->StartTimer(category);
  }
  ScopedTimer(const ScopedTimer&) = delete;
  ~ScopedTimer() {
    if (perfRunner) perfRunner->StopTimer(category);
  }

 private:
  Ref<Runner> perfRunner;
  std::string category;
};

// Updates a runner in every frame. It has its own scene object.
class RunnerComponent final : public Component {
 public:
  static Ref<Runner> Create(RecorderEventData gameData, bool dontDestroyOnLoad);

  void OnUpdate() override;
  void OnAppPause(bool paused) override;
  void OnDestroyed() override;

 private:
  Ref<Runner> TestRunner;
  bool JustReturnedFromPause = false;  // the frame after a pause has the length of the pause
};

}  // namespace lumaro
