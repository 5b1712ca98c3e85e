#pragma once
#include "game/app/performance/recording/TimerRecorder.h"

namespace lumaro {

class ScopedTimer;

// One recorder, and what becomes of its events.
struct PerfSystem {
  std::shared_ptr<IRecorder> Recorder;
  std::vector<std::shared_ptr<IWriter>> Writers;
  std::vector<std::shared_ptr<IViewer>> Viewers;
};

// Records named events with all of its recorders, and has them written on another thread.
//   runner->StartEvent("Song-7");    ...    runner->StopEvent("Song-7");    runner->WriteAsync();
// Timers and counters are the caller's own measurements. Without AddTimer or AddCounter their calls do nothing.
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

  void Update();  // once in each frame
  void View();    // from OnGui
  // Hands over all that has been recorded. An event that is to go on must be started again.
  // What cannot be written is lost, with a warning.
  void WriteAsync();
  void GiveUp();  // the program ends: writers wait for nothing more

  Data GameData;  // about the build and the device, in every report

 private:
  std::vector<PerfSystem> AllSystems() const;

  std::vector<PerfSystem> perfSystems;
  PerfSystem timers, counters;
};

// Measures its own life:   const ScopedTimer timer = runner->GetTimer("Load the shop");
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

// Gives a runner its turn in every frame, on a scene object of its own.
class RunnerComponent final : public Component {
 public:
  static Ref<Runner> Create(RecorderEventData gameData, bool dontDestroyOnLoad);

  void OnUpdate() override;
  void OnAppPause(bool paused) override;
  void OnDestroyed() override;

 private:
  Ref<Runner> TestRunner;
  bool JustReturnedFromPause = false;  // that frame has lasted as long as the pause
};

}  // namespace lumaro
