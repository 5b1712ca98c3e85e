#pragma once
#include <atomic>
#include <chrono>
#include <mutex>
#include <variant>

#include "engine/audio/AudioEngine.h"
#include "engine/audio/MusicStream.h"

namespace engine::audio {

using Frame = std::array<float, 2>;

// Adds up everything that sounds. Commands are collected and take effect together at the start of the next block; what
// has happened is collected as well and fetched by the main thread. The two threads share nothing else, and whatever
// the mixing thread has done with goes back to the main thread to be freed.
class Mixer {
 public:
  static constexpr int kVoices = 32;
  static constexpr std::size_t kLargestBlock = 512;  // frames

  Mixer();

  struct Voice {
    PlayingId playing = 0;
    std::uint32_t sound = 0;
    std::shared_ptr<const Samples> samples;
    float gain = 1;
    double rate = 1;  // frames of the sound for each that is heard
    int bus = 0;
    int maxVoices = kVoices;
    bool loop = false;

    double position = 0;
    int fadeLeft = -1;  // frames until it has gone; -1: it stays
  };
  struct StopPlaying {
    PlayingId playing = 0;
  };
  struct StopSound {
    std::uint32_t sound = 0;
  };
  struct StopVoices {};
  // From now on this is the music; none: silence at position 0.
  struct ChangeMusic {
    std::shared_ptr<MusicStream> stream;
    std::uint32_t change = 0;           // counts the changes
    std::optional<std::uint32_t> part;  // a part begins, and is told with this number
    bool isSeek = false;
  };
  struct PauseMusic {
    bool paused = false;
  };

  struct BusLevel {
    int parent = -1;  // stands before it in the list; -1: heard directly
    float gain = 1;
    float reached = 1;  // the gain at the end of the last block
  };
  struct SetBuses {
    std::vector<BusLevel> buses;
    int musicBus = 0;
  };

  struct BandMeter {
    int bus = 0;
    float lowHz = 0, highHz = 0, releaseMs = 0;
    std::shared_ptr<std::atomic<float>> level;  // dB, from kSilence to 0
    float one = 0, two = 0, power = 0;          // the filter's memory, and the smoothed result
  };
  static constexpr float kSilence = -48;
  struct SetMeters {
    std::vector<BandMeter> meters;
  };

  using Command = std::variant<Voice, StopPlaying, StopSound, StopVoices, ChangeMusic, PauseMusic, SetBuses, SetMeters>;

  struct Event {
    enum class Kind { VoiceEnded, Beat, PartBegan, Sought, Released } kind = Kind::Released;
    PlayingId playing = 0;
    std::uint32_t part = 0;
    std::shared_ptr<const void> released{};  // nobody in the mixer needs it any more
  };

  // ---- By the main thread
  void Send(Command command);
  const std::vector<Event>& TakeEvents();  // since the last time; they stand until the next
  struct MusicPosition {
    std::uint32_t change = 0;
    std::int64_t frame = 0;
  };
  // Now: where the last block began, and on by the time since then, at most to the block's end. So it is never early.
  MusicPosition PositionNow() const;
  MusicPosition PositionMixed() const;  // the end of the last block
  double SecondsSinceLastBlock() const;

  // ---- By whoever needs sound
  void Mix(std::span<Frame> out, std::chrono::steady_clock::time_point heardFrom = std::chrono::steady_clock::now());

 private:
  void Apply(Voice& voice);
  void Apply(StopPlaying& stop);
  void Apply(StopSound& stop);
  void Apply(StopVoices& stop);
  void Apply(ChangeMusic& change);
  void Apply(PauseMusic& pause) { musicPaused = pause.paused; }
  void Apply(SetBuses& levels);
  void Apply(SetMeters& set) { meters.swap(set.meters); }
  void MixBlock(std::span<Frame> out);
  void MixMusic(std::span<Frame> bus);
  void MixVoice(Voice& voice, std::span<Frame> bus);
  static void Measure(BandMeter& meter, std::span<const Frame> bus);
  static void FadeOut(Voice& voice);

  struct Heard {
    std::uint32_t change = 0;
    std::int64_t frame = 0, frames = 0;  // where the last block began, and how far the music moved in it
    std::chrono::steady_clock::time_point since;
  };

  // ---- Between the threads
  mutable std::mutex lock;
  std::vector<Command> sent;
  std::vector<Command> done;
  std::vector<Event> told;
  // The main thread's halves of the two: lists go back and forth, so that no frame asks for memory.
  std::vector<Command> doneBefore;
  std::vector<Event> toldBefore;
  Heard heard;

  // ---- Of the mixing thread
  std::vector<Command> taken;
  std::vector<Event> happened;
  std::vector<Voice> voices;
  std::vector<BusLevel> buses{BusLevel()};
  std::vector<std::vector<Frame>> busFrames;
  std::vector<BandMeter> meters;
  int musicBus = 0;
  std::shared_ptr<MusicStream> music;
  std::shared_ptr<MusicStream> leaving;  // the music before, while it fades
  float musicGain = 0, leavingGain = 0;  // rise and fall at starts and ends, so that nothing clicks
  bool musicPaused = false;
  std::uint32_t musicChange = 0;
};

}  // namespace engine::audio
