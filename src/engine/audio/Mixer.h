#pragma once
#include <atomic>
#include <chrono>
#include <mutex>
#include <variant>

#include "engine/audio/AudioEngine.h"
#include "engine/audio/MusicStream.h"

namespace engine::audio {

using Frame = std::array<float, 2>;

// Mixes all sounds. Commands are collected, and take effect together at the start of the next block. Events are also
// collected, and the main thread fetches them. The two threads share nothing else. Objects that the mixing thread no
// longer needs are returned to the main thread, which frees them.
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
    double rate = 1;  // source frames for each output frame
    int bus = 0;
    int maxVoices = kVoices;
    bool loop = false;

    int waitLeft = 0;  // frames until it begins
    double position = 0;
    int riseLeft = 0;   // frames until a loop is at its full volume
    int fadeLeft = -1;  // frames until it has faded out; -1: no fade
    int fadeLength = 1;
  };
  struct StopPlaying {
    PlayingId playing = 0;
  };
  struct StopSound {
    std::uint32_t sound = 0;
    int fade = 0;  // frames; 0: 0.3 seconds
  };
  struct StopVoices {};
  // Replaces the music. An empty stream is silence at position 0.
  struct ChangeMusic {
    std::shared_ptr<MusicStream> stream;
    std::uint32_t change = 0;           // the number of the change
    std::optional<std::uint32_t> part;  // set if a part of the song starts; the event contains this number
    bool isSeek = false;
  };
  struct PauseMusic {
    bool paused = false;
    int fade = 0;  // frames until the music is silent, or at its full volume again; 0: as short as possible
  };

  struct BusLevel {
    int parent = -1;  // the index of a bus before this one; -1: the main output
    float gain = 1;
    float reached = 1;  // the gain at the end of the last block
  };
  struct SetBuses {
    std::vector<BusLevel> buses;
    int musicBus = 0;
    int fade = 0;  // frames until the buses have their new gains; 0: as short as possible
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
    std::shared_ptr<const void> released{};  // an object that the mixer no longer needs
  };

  // ---- By the main thread
  void Send(Command command);
  const std::vector<Event>& TakeEvents();  // events since the last call; valid until the next call
  struct MusicPosition {
    std::uint32_t change = 0;
    std::int64_t frame = 0;
  };
  // Returns the position that is heard at this moment. It is never ahead of the sound that the output has received.
  MusicPosition PositionAt(std::chrono::steady_clock::time_point moment) const;
  MusicPosition PositionMixed() const;  // the end of the last block

  // ---- By the audio output
  // `heardFrom` may lie ahead, if the device still has other blocks to play.
  void Mix(std::span<Frame> out, std::chrono::steady_clock::time_point heardFrom = std::chrono::steady_clock::now());
  // The same, but new commands wait for the next block.
  void Continue(std::span<Frame> out, std::chrono::steady_clock::time_point heardFrom);
  // Returns the music as it will go on after the last block, without any other sound. The next blocks are the same as
  // without this call.
  void MusicAhead(std::span<Frame> out);
  void StandStill(std::chrono::steady_clock::time_point since);  // nothing is heard until the next block

 private:
  void Apply(Voice& voice);
  void Apply(StopPlaying& stop);
  void Apply(StopSound& stop);
  void Apply(StopVoices& stop);
  void Apply(ChangeMusic& change);
  void Apply(PauseMusic& pause);
  void Apply(SetBuses& levels);
  void Apply(SetMeters& set) { meters.swap(set.meters); }
  void MixBlock(std::span<Frame> out);
  void MixMusic(std::span<Frame> bus);
  void MixVoice(Voice& voice, std::span<Frame> bus);
  static void Measure(BandMeter& meter, std::span<const Frame> bus);
  static void FadeOut(Voice& voice, int frames);

  struct Heard {
    std::uint32_t change = 0;
    // The position at the start of the block, and how far the music moved in it.
    std::int64_t frame = 0, frames = 0;
    std::chrono::steady_clock::time_point since;
    std::int64_t ahead = 0;  // how far the music goes on if no other block follows in time
  };
  const Heard& Last() const { return heard[(blocks + heard.size() - 1) % heard.size()]; }
  Heard& Last() { return heard[(blocks + heard.size() - 1) % heard.size()]; }

  // ---- Between the threads
  // Held only while a few numbers are copied or lists are swapped, so that the mixing thread never waits long.
  mutable std::mutex lock;
  std::vector<Command> sent;
  std::vector<Command> done;
  std::vector<Event> told;
  // The main thread's copies of the two lists. They are swapped, so that a frame allocates no memory.
  std::vector<Command> doneBefore;
  std::vector<Event> toldBefore;
  std::array<Heard, 64> heard;  // the last blocks, in a ring: more than a device keeps
  std::size_t blocks = 0;

  // ---- Of the mixing thread
  std::vector<Command> taken;
  std::vector<Event> happened;
  std::vector<Voice> voices;
  std::vector<BusLevel> buses{BusLevel()};
  std::vector<std::vector<Frame>> busFrames;
  std::vector<BandMeter> meters;
  int musicBus = 0;
  int busFadeLeft = 0;  // frames until the buses have their gains
  std::shared_ptr<MusicStream> music;
  float musicGain = 0;  // it changes gradually at starts and ends, to avoid clicks
  struct Leaving {
    std::shared_ptr<MusicStream> stream;
    float gain = 0, step = 0;  // the step is for each frame
  };
  std::vector<Leaving> leaving;  // earlier music while it fades out, oldest first
  float musicStep = 0;           // the change of the gain in each frame
  bool musicPaused = false;
  std::uint32_t musicChange = 0;
};

}  // namespace engine::audio
