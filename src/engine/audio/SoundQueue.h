#pragma once
#include "engine/audio/Mixer.h"

namespace engine::audio {

// Fills the queue of a sound server. Only the start of the queue holds the complete sound, so that the sound of a touch
// is heard early. The rest holds the music alone, as it will go on. Each answer replaces the start of that rest by
// complete sound. If an answer comes too late, the music continues, and only other sounds are cut.
class SoundQueue {
 public:
  using Clock = std::chrono::steady_clock;
  using Seconds = std::chrono::duration<double>;
  static constexpr int kLength = 7680;  // frames: 160 ms
  static constexpr int kBlock = 192;    // frames: 4 ms. The server asks for this much at a time.

  explicit SoundQueue(Mixer& mixer) : mixer(mixer) {}

  struct Request {
    int missing = 0;       // frames until the queue is full
    int length = kLength;  // frames of the full queue; a server can change both numbers
    int block = kBlock;
    Clock::time_point now;
    // How long the sound in the queue will last, if the server knows it. It can end earlier by the uncertainty.
    std::optional<Seconds> untilEnd{};
    Seconds uncertainty{};
  };
  struct Answer {
    std::span<const Frame> frames;  // valid until the next answer
    int replaced = 0;               // so many frames at the end of the queue are replaced
  };
  Answer Fill(const Request& request);
  // The game pauses, or goes on. The music's position does not move meanwhile.
  void Paused(Clock::time_point now);
  // The server asks for nothing, though it is not paused. The sounds pass until this moment, and nobody hears them.
  void GoOnUnheard(Clock::time_point until);

 private:
  int CompleteLeft(const Request& request);
  void AdaptReserve(const Request& request, int left);
  Clock::time_point HeardFrom(const Request& request);

  Mixer& mixer;
  std::vector<Frame> answer;
  int musicAlone = 0;  // frames at the end of the queue
  int reserve = 0;     // frames of complete sound, in addition to one block
  std::optional<Clock::time_point> answeredAt;
  Clock::time_point changedAt;  // the reserve
  Clock::time_point heardUntil;
  Clock::time_point pausedAt;  // when the game last paused or went on; no sound passes before that
  bool unheard = false;        // the queue of the server is out of date
};

}  // namespace engine::audio
