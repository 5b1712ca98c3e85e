#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdio>

#include "engine/audio/AudioEngine.h"
#include "engine/audio/SoundsForTests.h"

namespace engine::audio {

namespace {

enum Event : std::uint32_t { kStartMusic = 1, kToGame = 2, kLoop = 3, kTap = 4 };

// Prepares a song, an equaliser with seven bands, a sound that repeats, and a click.
PlayingId Prepare(Clock clock, int seconds) {
  Init({clock});
  std::string meters;
  for (int band = 0; band < 7; ++band)
    meters += Concat(
        band ? "," : "", R"({"param":)", 100 + band, R"(,"bus":"music","hz":[)", 40 << band, ",", 80 << band, "]}");
  const std::string meta = Concat(
      R"({"music":{"switch":7,"none":0},"buses":[{"name":"music","parent":"master"}],"meters":[)", meters,
      R"(],"sounds":[{"id":1,"media":"loop.wav","loop":true,"maxVoices":32},{"id":2,"media":"tap.wav"}],
    "events":[{"id":1,"do":[{"a":"music"}]}, {"id":2,"do":[{"a":"part","to":"Game"}]},
              {"id":3,"do":[{"a":"play","sound":1}]}, {"id":4,"do":[{"a":"play","sound":2}]}]})");
  static const std::vector<std::uint8_t> song = Recorded(180, [noise = 1u](int, std::span<float> frames) mutable {
    for (std::size_t i = 0; i < frames.size(); ++i) {
      noise = noise * 1664525u + 1013904223u;
      frames[i] =
          0.3f * std::sin(static_cast<float>(i) * 0.05f) + static_cast<float>(static_cast<std::int32_t>(noise)) / 1e10f;
    }
  });
  BankId bank = 0;
  LoadBank(Bank(meta, {{"loop.wav", ClickWav(4800)}, {"tap.wav", ClickWav(480)}}), bank);
  if (seconds)
    LoadBank(Bank(R"({"songs":[{"switch":[7,42],"bpm":120,"media":"song.ogg"}]})", {{"song.ogg", song}}), bank);
  SetSwitch(7, 42, 1);
  const PlayingId music = Post(kStartMusic, 1);
  Post(kToGame, 1);
  return music;
}

// Mixes one second of sound. The measured time is the share of a processor core that the mixer needs.
void MixingASecondOf32VoicesWithMusicAndMeters(benchmark::State& state) {
  Prepare(Clock::Manual, 180);
  for (int voice = 0; voice < 32; ++voice) Post(kLoop, 1);
  for (auto _ : state) Advance(kRate);
  Shutdown();
}
BENCHMARK(MixingASecondOf32VoicesWithMusicAndMeters)->Unit(benchmark::kMillisecond);

void ASongOfThreeMinutesByHand(benchmark::State& state) {
  for (auto _ : state) {
    const PlayingId music = Prepare(Clock::Manual, 180);
    for (int frame = 0; frame < 180 * 60; ++frame) {
      Advance(kRate / 60);
      PumpCallbacks();
      int ms = 0;
      benchmark::DoNotOptimize(SourcePosition(music, ms));
    }
    Shutdown();
  }
}
BENCHMARK(ASongOfThreeMinutesByHand)->Unit(benchmark::kSecond)->Iterations(1);

// Measures the longest delay from the call to the sound, in audio frames. A block has 512 frames.
void ATapUntilItIsHeard(benchmark::State& state) {
  Prepare(Clock::Manual, 0);
  int worst = 0, moment = 0;
  std::vector<float> heard(1024);
  for (auto _ : state) {
    Advance(moment = (moment + 97) % 512 + 480);
    Post(kTap, 1);
    Advance(512, heard);
    const auto first = std::find_if(heard.begin(), heard.end(), [](float value) { return std::abs(value) > 0.1f; });
    worst = std::max(worst, static_cast<int>(first - heard.begin()) / 2);
  }
  state.counters["frames"] = worst;
  Shutdown();
}
BENCHMARK(ATapUntilItIsHeard);

// Measures from the call until the sound server plays the sound. The frame that handles the touch is not part of it.
void ATapUntilTheSoundServerPlaysIt(benchmark::State& state) {
  using Time = std::chrono::steady_clock;
  Prepare(Clock::Device, 0);
  std::FILE* recorder =
      popen("parec -d @DEFAULT_MONITOR@ --latency-msec=1 --raw --format=float32 --rate=48000 --channels=1", "r");
  std::array<float, kRate / 1000> heard{}, buffer{};
  std::setvbuf(recorder, reinterpret_cast<char*>(buffer.data()), _IOFBF, sizeof buffer);
  auto hear = [&] { return std::fread(heard.data(), sizeof heard, 1, recorder) == 1; };
  if (!hear()) state.SkipWithError("No sound server");
  std::vector<double> delays;
  for (auto _ : state) {
    // The pauses differ, so that the touches come at all moments of a block.
    const Time::time_point pause = Time::now() + std::chrono::microseconds(50000 + delays.size() * 1700 % 20000);
    while (Time::now() < pause) hear();
    const Time::time_point touched = Time::now();
    Post(kTap, 1);
    do hear();
    while (std::ranges::max(heard) < 0.1f && Time::now() - touched < std::chrono::seconds(1));
    delays.push_back(std::chrono::duration<double>(Time::now() - touched).count());
    state.SetIterationTime(delays.back());
  }
  pclose(recorder);
  Shutdown();
  if (delays.empty()) return;
  std::ranges::sort(delays);
  state.counters["median_ms"] = 1000 * delays[delays.size() / 2];
  state.counters["longest_ms"] = 1000 * delays.back();
}
BENCHMARK(ATapUntilTheSoundServerPlaysIt)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace

}  // namespace engine::audio
