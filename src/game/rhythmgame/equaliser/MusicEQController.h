#pragma once
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "data/ConfigHandle.h"
#include "engine/render/AnimationCurve.h"
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/equaliser/IMusicEQController.h"
#include "model/config.fwd.h"
#include "model/noxaudio.fwd.h"

namespace lumaro {

class NoxAudio;
struct PauseResumeOrRestartEvent;

// Makes equaliser bars of the loudness of the playing music. The configuration names its bands; a thread of its own
// reads them thirty times a second and spreads them over each listener's bars. It rests while the app is in the
// background. A frame never waits for that thread: the two share each level as one atomic number.
class MusicEQController final
    : public Object,
      public IMusicEQController,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler {
 public:
  void AddListener(int numBars, IMusicEQChangeListener* callback) override;
  // Each of its bars is the mean of the bands that it covers, without the curve. The polling thread never calls it.
  void AddFlatListener(int numBars, IMusicEQChangeListener* callback);
  void RemoveListener(int numBars, IMusicEQChangeListener* callback) override;
  void SetEQShouldBeActive(bool active) override;
  void GenerateFakeData() override;
  void OnInjected() override;
  void OnDiDestroyed() override;
  void Update() override;

 private:
  struct Band {
    std::uint32_t rtpcId = 0;  // its level in dB, -48 to 0
    float start = 0, end = 0;  // its range, 0 to 1 across the bars
    float value = 0;           // 0 to 1; shared
    float Center() const { return (start + end) / 2; }
  };
  struct Bars {
    std::vector<float> polled;  // the polling thread's; shared
    std::vector<float> shown;   // the main thread's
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

  // Held by the polling thread for each pass. The main thread takes it to change the lists, which it alone changes.
  std::mutex lock;
  const NoxAudio* levels = nullptr;
  std::vector<Band> bands;  // from low to high
  AnimationCurve curveForMapping;
  BarsByNumber barsByNumber, flatBarsByNumber;
  std::condition_variable stopped;
  bool stopping = false;
  std::thread musicEqThread;
  std::optional<std::string> threadException;  // what ended the thread; logged when it is stopped
  bool shouldBeActive = false;
};

}  // namespace lumaro
