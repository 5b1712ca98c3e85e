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
// background.
class MusicEQController final
    : public Object,
      public IMusicEQController,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler {
 public:
  void AddListener(int numBars, IMusicEQChangeListener* callback) override;
  void RemoveListener(int numBars, IMusicEQChangeListener* callback) override;
  void SetEQShouldBeActive(bool active) override;
  void GenerateFakeData() override;
  void OnInjected() override;
  void OnDiDestroyed() override;
  void Update() override;

 private:
  struct Band {
    std::uint32_t rtpcId = 0;  // its level in dB, -48 to 0
    float center = 0;          // 0 to 1 across the bars
    float value = 0;           // 0 to 1
  };
  struct Bars {
    std::vector<float> values;
    std::vector<IMusicEQChangeListener*> listeners;
  };
  void ReadConfiguration();
  void StartThread();
  void StopThread();
  void Run();
  void ReadLevels();
  void FillBars();
  float LevelAt(float place) const;
  void OnAppPauseOrResume(const PauseResumeOrRestartEvent& event);

  Inject<NoxAudio> noxAudio;
  Inject<IDiUpdater> updater;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<ConfigHandle<noxaudio::AudioConfig>> audioConfig;
  Inject<Signal<PauseResumeOrRestartEvent>> resumeOrRestartSignal;

  std::mutex lock;  // of all that both threads see; held while listeners are called
  const NoxAudio* levels = nullptr;
  std::vector<Band> bands;  // from low to high
  AnimationCurve curveForMapping;
  std::unordered_map<int, Bars> barsByNumber;
  std::condition_variable stopped;
  bool stopping = false;
  std::thread musicEqThread;
  bool shouldBeActive = false;
};

}  // namespace lumaro
