#include "game/rhythmgame/music/MusicEQController.h"

#include "core/random/QVRandom.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/config/values/AnimationCurves.h"
#include "model/config/game.h"
#include "model/config/sounds.h"
#include "model/noxaudio.h"

namespace lumaro {

static constexpr auto kPeriod = std::chrono::milliseconds(33);
static constexpr float kSilence = -48;  // dB
static constexpr int kThreadFailed = 1127;

static float LoadLevel(float& shared) { return std::atomic_ref(shared).load(std::memory_order_relaxed); }
static void StoreLevel(float& shared, float value) { std::atomic_ref(shared).store(value, std::memory_order_relaxed); }

void MusicEQController::OnInjected() {
  levels = noxAudio.get();
  updater->AddUpdatable(this);
  resumeOrRestartSignal->Add(this, &MusicEQController::OnAppPauseOrResume);
}

void MusicEQController::OnDiDestroyed() { StopThread(); }

// ---- Start and stop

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

// Copies the configuration into plain values for the thread. Records must stay on the main thread, and another
// configuration can replace them.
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
    read.push_back({each->rtpc ? each->rtpc->rtpcId : 0, begin, begin + share, 0});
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
  if (threadException) Logger::Error(kThreadFailed, "Exception in thread:", *threadException);
  threadException.reset();
}

void MusicEQController::Run() {
  const std::size_t id = std::hash<std::thread::id>()(std::this_thread::get_id());
  Logger::Info(Concat("Starting Eq update thread id ", id));
  try {
    std::unique_lock guard(lock);
    do {
      ReadLevels();
      FillBars();
      for (auto& [number, bars] : barsByNumber)
        for (IMusicEQChangeListener* each : bars.listeners) each->Thread_EqDataUpdated(bars.polled);
    } while (!stopped.wait_for(guard, kPeriod, [this] { return stopping; }));
    Logger::Info(Concat("Ended Eq update thread id ", id));
  } catch (const std::exception& failure) {
    threadException = failure.what();
  } catch (...) {
    threadException = "unknown";
  }
}

// ---- From bands to bars. These functions need the lock.

void MusicEQController::ReadLevels() {
  for (Band& band : bands) {
    float level = 0;
    if (levels->QueryRTPC(band.rtpcId, audio::Scope::Global, level))
      StoreLevel(band.value, (level - kSilence) / -kSilence);
  }
}

// Interpolates between the centres of two neighbouring bands.
float MusicEQController::LevelAt(float place) {
  auto above = std::ranges::find_if(bands, [&](const Band& band) { return band.Center() >= place; });
  if (above == bands.begin()) return bands.front().value;
  if (above == bands.end()) return bands.back().value;
  const Band& below = above[-1];
  return below.value + (above->value - below.value) * (place - below.Center()) / (above->Center() - below.Center());
}

void MusicEQController::FillBars() {
  if (bands.empty()) return;
  for (auto& [number, bars] : barsByNumber) {
    for (std::size_t bar = 0; bar < bars.polled.size(); ++bar) {
      const float level = LevelAt((static_cast<float>(bar) + 0.5f) / static_cast<float>(number));
      StoreLevel(bars.polled[bar], curveForMapping.keys.empty() ? level : curveForMapping.Evaluate(level));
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
  AddTo(barsByNumber, numBars, callback);
}

void MusicEQController::AddFlatListener(int numBars, IMusicEQChangeListener* callback) {
  AddTo(flatBarsByNumber, numBars, callback);
}

void MusicEQController::AddTo(BarsByNumber& all, int numBars, IMusicEQChangeListener* callback) {
  if (numBars < 0) throw OutOfRangeError(Concat("An equaliser of ", numBars, " bars"));
  if (!callback) return;
  std::lock_guard guard(lock);
  Bars& bars = all[numBars];
  bars.polled.resize(static_cast<std::size_t>(numBars));
  bars.shown.resize(static_cast<std::size_t>(numBars));
  bars.listeners.push_back(callback);
}

void MusicEQController::RemoveListener(int numBars, IMusicEQChangeListener* callback) {
  std::lock_guard guard(lock);
  for (BarsByNumber* all : {&barsByNumber, &flatBarsByNumber}) {
    auto bars = all->find(numBars);
    if (bars == all->end()) continue;
    auto found = std::ranges::find(bars->second.listeners, callback);
    if (found != bars->second.listeners.end()) bars->second.listeners.erase(found);
    if (bars->second.listeners.empty()) all->erase(bars);
  }
}

// ---- Each frame. These functions work without the lock.

float MusicEQController::FlatLevel(float from, float to) {
  float sum = 0;
  for (Band& band : bands)
    sum += LoadLevel(band.value) * std::max(std::min(to, band.end) - std::max(from, band.start), 0.0f);
  return sum / (to - from);
}

void MusicEQController::Update() {
  for (auto& [number, bars] : barsByNumber) {
    std::ranges::transform(bars.polled, bars.shown.begin(), LoadLevel);
    for (IMusicEQChangeListener* each : bars.listeners) each->MusicEQChanged(bars.shown);
  }
  for (auto& [number, bars] : flatBarsByNumber) {
    const float width = 1 / static_cast<float>(std::max(number, 1));
    for (int bar = 0; bar < number; ++bar)
      bars.shown[bar] = FlatLevel(width * static_cast<float>(bar), width * static_cast<float>(bar + 1));
    for (IMusicEQChangeListener* each : bars.listeners) each->MusicEQChanged(bars.shown);
  }
}

}  // namespace lumaro
