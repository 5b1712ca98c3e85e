#pragma once
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "data/ConfigHandle.h"
#include "engine/render/AnimationCurve.h"
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "model/config/game.fwd.h"
#include "model/noxaudio.fwd.h"

namespace lumaro {

class NoxAudio;
struct PauseResumeOrRestartEvent;

// Calculates equaliser bars from the volume of the current music. The configuration defines the frequency bands. A
// separate thread reads them thirty times per second and calculates the bars for each listener. It stops while the app
// is in the background. The main thread never waits for it in a frame, because they exchange the values as atomic
// numbers.
class MusicEQController final
    : public Object,
      public IMusicEQController,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler {
 public:
  void AddListener(int numBars, IMusicEQChangeListener* callback) override;
  // Each bar is the average of the bands that it covers. This does not use the curve from the configuration. The thread
  // never calls these listeners.
  void AddFlatListener(int numBars, IMusicEQChangeListener* callback);
  void RemoveListener(int numBars, IMusicEQChangeListener* callback) override;
  void SetEQShouldBeActive(bool active) override;
  void GenerateFakeData() override;
  void OnInjected() override;
  void OnDiDestroyed() override;
  void Update() override;

 private:
  struct Band {
    std::uint32_t rtpcId = 0;  // the parameter with the level in dB, -48 to 0
    float start = 0, end = 0;  // the range that it covers, 0 to 1
    float value = 0;           // 0 to 1; used by both threads
    float Center() const { return (start + end) / 2; }
  };
  struct Bars {
    std::vector<float> polled;  // written by the thread; used by both threads
    std::vector<float> shown;   // only used by the main thread
    std::vector<IMusicEQChangeListener*> listeners;
  };
  using BarsByNumber = std::unordered_map<int, Bars>;
  void AddTo(BarsByNumber& all, int numBars, IMusicEQChangeListener* callback);
  float FlatLevel(float from, float to);
  void ReadConfiguration();
  void StartThread();
  void StopThread();
  void Run();
  void ReadLevels();
  void FillBars();
  float LevelAt(float place);
  void OnAppPauseOrResume(const PauseResumeOrRestartEvent& event);

  Inject<NoxAudio> noxAudio;
  Inject<IDiUpdater> updater;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<ConfigHandle<noxaudio::AudioConfig>> audioConfig;
  Inject<Signal<PauseResumeOrRestartEvent>> resumeOrRestartSignal;

  // The thread holds this lock while it reads and calculates. The main thread needs it to change the lists of
  // listeners. Only the main thread changes them.
  std::mutex lock;
  const NoxAudio* levels = nullptr;
  std::vector<Band> bands;  // from low to high frequencies
  AnimationCurve curveForMapping;
  BarsByNumber barsByNumber, flatBarsByNumber;
  std::condition_variable stopped;
  bool stopping = false;
  std::thread musicEqThread;
  std::optional<std::string> threadException;  // the error that ended the thread; logged when the thread is stopped
  bool shouldBeActive = false;
};

}  // namespace lumaro
