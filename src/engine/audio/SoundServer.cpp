#include "engine/audio/SoundServer.h"

#include <SDL2/SDL.h>
#include <pulse/pulseaudio.h>

#include "engine/audio/BufferLength.h"

namespace engine::audio {

namespace {

using SteadyClock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

constexpr std::size_t kFrameBytes = sizeof(Frame);

// Frees the objects of the server's library.
struct Release {
  void operator()(pa_threaded_mainloop* loop) const { pa_threaded_mainloop_free(loop); }
  void operator()(pa_context* context) const { pa_context_unref(context); }
  void operator()(pa_stream* stream) const { pa_stream_unref(stream); }
};

class SoundServer final : public AudioOutput {
 public:
  explicit SoundServer(Mixer& mixer) : mixer(mixer), loop(pa_threaded_mainloop_new()) {
    if (!loop) return;
    context.reset(pa_context_new(pa_threaded_mainloop_get_api(loop.get()), "Lumaro"));
    if (!context) return;
    pa_context_set_state_callback(context.get(), &SoundServer::Signal<pa_context>, loop.get());
    if (pa_context_connect(context.get(), nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr) < 0) return;
    if (pa_threaded_mainloop_start(loop.get()) < 0) return;
    const Locked locked(*loop);
    if (WaitFor([this] { return pa_context_get_state(context.get()); }, PA_CONTEXT_READY, PA_CONTEXT_FAILED))
      OpenStream();
  }
  // Without its thread, nothing uses the members any more.
  ~SoundServer() override {
    if (loop) pa_threaded_mainloop_stop(loop.get());
  }

  bool IsOpen() const { return isOpen; }
  void Pause(bool paused) override {
    const Locked locked(*loop);
    filledAt.reset();
    Forget(pa_stream_cork(stream.get(), paused, nullptr, nullptr));
  }
  bool Lost() const override { return lost; }

 private:
  struct Locked {
    explicit Locked(pa_threaded_mainloop& loop) : loop(loop) { pa_threaded_mainloop_lock(&loop); }
    Locked(const Locked&) = delete;
    ~Locked() { pa_threaded_mainloop_unlock(&loop); }
    pa_threaded_mainloop& loop;
  };

  template <class T> static void Signal(T*, void* loop) {
    pa_threaded_mainloop_signal(static_cast<pa_threaded_mainloop*>(loop), 0);
  }
  static void Forget(pa_operation* operation) {
    if (operation) pa_operation_unref(operation);
  }
  // Returns whether the good state was reached. The states after `bad` are also bad.
  template <class Ask, class State> bool WaitFor(Ask ask, State good, State bad) {
    while (ask() != good) {
      if (ask() >= bad) return false;
      pa_threaded_mainloop_wait(loop.get());
    }
    return true;
  }

  void OpenStream() {
    const pa_sample_spec format{PA_SAMPLE_FLOAT32NE, kRate, 2};
    stream.reset(pa_stream_new(context.get(), "Game", &format, nullptr));
    if (!stream) return;
    pa_stream_set_state_callback(stream.get(), &SoundServer::Signal<pa_stream>, loop.get());
    pa_stream_set_write_callback(
        stream.get(), [](pa_stream*, std::size_t bytes, void* self) { static_cast<SoundServer*>(self)->Write(bytes); },
        this);
    const pa_buffer_attr buffer = Buffer();
    const auto flags = static_cast<pa_stream_flags_t>(
        PA_STREAM_ADJUST_LATENCY | PA_STREAM_INTERPOLATE_TIMING | PA_STREAM_AUTO_TIMING_UPDATE);
    if (pa_stream_connect_playback(stream.get(), nullptr, &buffer, flags, nullptr, nullptr) < 0) return;
    isOpen = WaitFor([this] { return pa_stream_get_state(stream.get()); }, PA_STREAM_READY, PA_STREAM_FAILED);
    if (isOpen) pa_stream_set_state_callback(stream.get(), &SoundServer::OnState, this);
  }

  static void OnState(pa_stream* stream, void* self) {
    if (pa_stream_get_state(stream) >= PA_STREAM_FAILED) static_cast<SoundServer*>(self)->lost = true;
  }

  // The server asks for more when half of the buffer is empty. After a gap it goes on with the first block.
  pa_buffer_attr Buffer() const {
    const auto bytes = static_cast<std::uint32_t>(static_cast<std::size_t>(length.Frames()) * kFrameBytes);
    const auto half = static_cast<std::uint32_t>(bytes / 2 / kFrameBytes * kFrameBytes);
    constexpr auto kAutomatic = static_cast<std::uint32_t>(-1);
    return {.maxlength = kAutomatic, .tlength = bytes, .prebuf = half, .minreq = half, .fragsize = kAutomatic};
  }

  // Runs on the server's thread.
  void Write(std::size_t bytes) {
    const SteadyClock::time_point now = SteadyClock::now();
    if (!std::exchange(hasPriority, true)) SDL_SetThreadPriority(SDL_THREAD_PRIORITY_TIME_CRITICAL);
    AdaptLength(now);

    while (bytes >= kFrameBytes) {
      void* room = nullptr;
      std::size_t size = bytes;
      if (pa_stream_begin_write(stream.get(), &room, &size) < 0 || !room) return;
      const std::size_t frames = std::min(size, bytes) / kFrameBytes;
      if (frames == 0) return;
      mixer.Mix({static_cast<Frame*>(room), frames}, HeardFrom(now));
      heardUntil += std::chrono::duration_cast<SteadyClock::duration>(Seconds(static_cast<double>(frames) / kRate));
      if (pa_stream_write(stream.get(), room, frames * kFrameBytes, nullptr, 0, PA_SEEK_RELATIVE) < 0) return;
      bytes -= frames * kFrameBytes;
    }
  }

  // The server's own figures do not contain the time that this thread needed to answer.
  void AdaptLength(SteadyClock::time_point now) {
    const std::optional<SteadyClock::time_point> before = std::exchange(filledAt, now);
    if (!before) return;
    const int played = static_cast<int>(Seconds(now - *before).count() * kRate);
    if (!length.Tell(Seconds(now.time_since_epoch()).count(), played - length.Frames() / 2)) return;
    const pa_buffer_attr wanted = Buffer();
    Forget(pa_stream_set_buffer_attr(stream.get(), &wanted, nullptr, nullptr));
    filledAt.reset();  // the next request comes at another time
  }

  // When the next block will be heard, less the delay of the shortest buffer. That one belongs to the device, and the
  // player's calibration contains it. The server's answers are a little uneven, so they only steer the time.
  SteadyClock::time_point HeardFrom(SteadyClock::time_point now) {
    constexpr Seconds kJump{0.02};
    constexpr double kSteering = 0.02;
    pa_usec_t delay = 0;
    int isNegative = 0;
    if (pa_stream_get_latency(stream.get(), &delay, &isNegative) < 0) return heardUntil = std::max(heardUntil, now);
    const Seconds usual{static_cast<double>(BufferLength::kShortest) / kRate};
    const Seconds measured = isNegative ? Seconds(0) : Seconds(static_cast<double>(delay) / 1e6);
    const SteadyClock::time_point told =
        now + std::chrono::duration_cast<SteadyClock::duration>(std::max(measured - usual, Seconds(0)));
    const Seconds difference = told - heardUntil;
    if (std::abs(difference.count()) > kJump.count()) heardUntil = told;
    else heardUntil += std::chrono::duration_cast<SteadyClock::duration>(difference * kSteering);
    return heardUntil;
  }

  Mixer& mixer;
  std::unique_ptr<pa_threaded_mainloop, Release> loop;
  std::unique_ptr<pa_context, Release> context;
  std::unique_ptr<pa_stream, Release> stream;
  bool isOpen = false;
  std::atomic<bool> lost = false;

  // Of the server's thread
  BufferLength length;
  bool hasPriority = false;
  std::optional<SteadyClock::time_point> filledAt;  // not set if the time of the next request says nothing
  SteadyClock::time_point heardUntil;
};

}  // namespace

std::unique_ptr<AudioOutput> OpenSoundServer(Mixer& mixer) {
  auto server = std::make_unique<SoundServer>(mixer);
  if (!server->IsOpen()) return nullptr;
  return server;
}

}  // namespace engine::audio
