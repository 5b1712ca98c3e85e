#include "game/rhythmgame/equaliser/MusicEQController.h"

#include "core/math/QVRandom.h"
#include "game/app/lifecycle/PauseResumeOrRestartEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/config/values/AnimationCurves.h"
#include "model/config/game.h"
#include "model/config/sounds.h"
#include "model/noxaudio.h"

namespace lumaro {

static constexpr auto kPeriod = std::chrono::milliseconds(33);
static constexpr float kSilence = -48;  // dB

void MusicEQController::OnInjected() {
  levels = noxAudio.get();
  updater->AddUpdatable(this);
  resumeOrRestartSignal->Add(this, &MusicEQController::OnAppPauseOrResume);
}

void MusicEQController::OnDiDestroyed() {
  StopThread();
  updater->RemoveUpdatable(this);
  resumeOrRestartSignal->Remove(this, &MusicEQController::OnAppPauseOrResume);
}

// ---- On and off

void MusicEQController::SetEQShouldBeActive(bool active) {
  shouldBeActive = active;
  Logger::InfoCh("Audio", "SetEQShouldBeActive", active ? "True" : "False");
  if (!active) StopThread();
  else if (!musicEqThread.joinable()) StartThread();
}

void MusicEQController::OnAppPauseOrResume(const PauseResumeOrRestartEvent& event) {
  StopThread();
  if (event.Action != PauseResumeOrRestart::Paused && shouldBeActive) StartThread();
}

// The thread gets plain values: records stay here, and another configuration may replace them.
void MusicEQController::ReadConfiguration() {
  std::vector<const noxaudio::EQTemplate*> templates;
  float total = 0;
  for (const noxaudio::EQTemplate& each : audioConfig->Data().EQEntries) {
    templates.push_back(&each);
    total += std::max(0.f, each.amountOfEQ);
  }
  SortStable(
      templates, [](const noxaudio::EQTemplate* a, const noxaudio::EQTemplate* b) { return a->order <=> b->order; });
  std::vector<Band> read;
  float begin = 0;
  for (const noxaudio::EQTemplate* each : templates) {
    const float share = total > 0 ? std::max(0.f, each->amountOfEQ) / total : 0;
    read.push_back({each->rtpc ? each->rtpc->rtpcId : 0, begin + share / 2, 0});
    begin += share;
  }
  const auto& sounds = gameConfig->Data().Audio;
  std::lock_guard guard(lock);
  bands = std::move(read);
  curveForMapping = sounds && sounds->GainToEQMap ? ToCurve(*sounds->GainToEQMap) : AnimationCurve();
}

void MusicEQController::StartThread() {
  ReadConfiguration();
  stopping = false;
  musicEqThread = std::thread([this] { Run(); });
}

void MusicEQController::StopThread() {
  if (!musicEqThread.joinable()) return;
  {
    std::lock_guard guard(lock);
    stopping = true;
  }
  stopped.notify_all();
  musicEqThread.join();
}

void MusicEQController::Run() {
  std::unique_lock guard(lock);
  do {
    ReadLevels();
    FillBars();
    for (auto& [number, bars] : barsByNumber)
      for (IMusicEQChangeListener* each : bars.listeners) each->Thread_EqDataUpdated(bars.values);
  } while (!stopped.wait_for(guard, kPeriod, [this] { return stopping; }));
}

// ---- From bands to bars, under the lock

void MusicEQController::ReadLevels() {
  for (Band& band : bands) {
    float level = 0;
    if (levels->QueryRTPC(band.rtpcId, audio::Scope::Global, level)) band.value = (level - kSilence) / -kSilence;
  }
}

// Each band counts fully in its middle, and less and less towards the next one's.
float MusicEQController::LevelAt(float place) const {
  auto above = std::ranges::find_if(bands, [&](const Band& band) { return band.center >= place; });
  if (above == bands.begin()) return bands.front().value;
  if (above == bands.end()) return bands.back().value;
  const Band& below = above[-1];
  return below.value + (above->value - below.value) * (place - below.center) / (above->center - below.center);
}

void MusicEQController::FillBars() {
  if (bands.empty()) return;
  for (auto& [number, bars] : barsByNumber) {
    for (std::size_t bar = 0; bar < bars.values.size(); ++bar) {
      const float level = LevelAt((static_cast<float>(bar) + 0.5f) / static_cast<float>(number));
      bars.values[bar] = curveForMapping.keys.empty() ? level : curveForMapping.Evaluate(level);
    }
  }
}

void MusicEQController::GenerateFakeData() {
  if (bands.empty()) ReadConfiguration();
  {
    std::lock_guard guard(lock);
    for (Band& band : bands) band.value = QVRandom::Shared().Range(0.f, 1.f);
    FillBars();
  }
  Update();
}

// ---- Listeners

void MusicEQController::AddListener(int numBars, IMusicEQChangeListener* callback) {
  if (numBars < 0) throw OutOfRangeError(Concat("An equaliser of ", numBars, " bars"));
  if (!callback) return;
  std::lock_guard guard(lock);
  Bars& bars = barsByNumber[numBars];
  bars.values.resize(static_cast<std::size_t>(numBars));
  bars.listeners.push_back(callback);
}

void MusicEQController::RemoveListener(int numBars, IMusicEQChangeListener* callback) {
  std::lock_guard guard(lock);
  auto bars = barsByNumber.find(numBars);
  if (bars == barsByNumber.end()) return;
  auto found = std::ranges::find(bars->second.listeners, callback);
  if (found != bars->second.listeners.end()) bars->second.listeners.erase(found);
  if (bars->second.listeners.empty()) barsByNumber.erase(bars);
}

void MusicEQController::Update() {
  std::lock_guard guard(lock);
  for (auto& [number, bars] : barsByNumber)
    for (IMusicEQChangeListener* each : bars.listeners) each->MusicEQChanged(bars.values);
}

}  // namespace lumaro
