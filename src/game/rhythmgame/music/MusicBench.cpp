#include <benchmark/benchmark.h>

#include <thread>

#include "game/rhythmgame/music/MusicForTests.h"

namespace lumaro {

namespace {

using Wall = std::chrono::steady_clock;

// Runs a song in real time, with 60 uneven frames per second. The music follows the real time. So the difference
// between the song's clock and the real time should stay constant. Its size does not matter, because players calibrate
// it.
class SongInRealTime : MusicForTests {
 public:
  SongInRealTime() {
    audio::Init({audio::Clock::Free});
    player->StartMusicSystem();
    player->PrepareNextMusic(Song(42, "kites", 120), /*playImmediately=*/true, {});
    for (int frame = 0; frame < 10; ++frame) Frame();
    Post(kGame);
  }
  ~SongInRealTime() { audio::Shutdown(); }

  // Returns the variation of this difference in milliseconds.
  double Spread(double seconds) {
    double least = 1e9, most = -1e9;
    for (const Wall::time_point start = Wall::now(); Since(start) < seconds;) {
      Frame();
      const double ahead = clock->MusicSystemPlaybackTimeSeconds() - Since(beginning);
      least = std::min(least, ahead);
      most = std::max(most, ahead);
    }
    return (most - least) * 1000;
  }
  void SeekTo(int ms) { player->SetMusicToTime(ms); }

 private:
  static double Since(Wall::time_point then) { return std::chrono::duration<double>(Wall::now() - then).count(); }
  void Frame() {
    std::this_thread::sleep_for(std::chrono::microseconds(13'000 + (count++ * 7919) % 7'000));
    const Wall::time_point now = Wall::now();
    FrameLoop::Tick(static_cast<float>(std::chrono::duration<double>(now - last).count()));
    last = now;
  }
  Wall::time_point beginning = Wall::now(), last = beginning;
  int count = 0;
};

void TheSongsClockAgainstTheSound(benchmark::State& state) {
  for (auto _ : state) {
    SongInRealTime song;
    song.Spread(1);
    state.counters["steady_ms"] = song.Spread(3);
    song.SeekTo(60'000);
    song.Spread(0.1);
    state.counters["after_seek_ms"] = song.Spread(1);
  }
}
BENCHMARK(TheSongsClockAgainstTheSound)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace

}  // namespace lumaro
