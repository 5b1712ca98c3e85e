#include "engine/audio/SoundServer.h"

#include <SDL2/SDL.h>
#include <pulse/pulseaudio.h>

#include "engine/audio/BufferLength.h"

namespace engine::audio {

namespace {

using SteadyClock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

constexpr std::size_t kFrameBytes = sizeof(Frame);

class SoundServer final : public AudioOutput {
 public:
  explicit SoundServer(Mixer& mixer) : mixer(mixer) {
    loop = pa_threaded_mainloop_new();
    if (!loop) return;
    context = pa_context_new(pa_threaded_mainloop_get_api(loop), "Lumaro");
    if (!context) return;
    pa_context_set_state_callback(context, &SoundServer::Signal<pa_context>, loop);
    if (pa_context_connect(context, nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr) < 0) return;
    if (pa_threaded_mainloop_start(loop) < 0) return;
    isRunning = true;
    const Locked locked(loop);
    if (WaitFor([this] { return pa_context_get_state(context); }, PA_CONTEXT_READY, PA_CONTEXT_FAILED)) OpenStream();
  }
  ~SoundServer() override {
    if (isRunning) {
      const Locked locked(loop);
      if (stream) {
        pa_stream_set_write_callback(stream, nullptr, nullptr);
        pa_stream_set_state_callback(stream, nullptr, nullptr);
        pa_stream_disconnect(stream);
        pa_stream_unref(stream);
      }
    }
    if (context) {
      if (isRunning) pa_threaded_mainloop_lock(loop);
      pa_context_set_state_callback(context, nullptr, nullptr);
      pa_context_disconnect(context);
      pa_context_unref(context);
      if (isRunning) pa_threaded_mainloop_unlock(loop);
    }
    if (isRunning) pa_threaded_mainloop_stop(loop);
    if (loop) pa_threaded_mainloop_free(loop);
  }

  bool IsOpen() const { return isOpen; }
  void Pause(bool paused) override {
    const Locked locked(loop);
    Forget(pa_stream_cork(stream, paused, nullptr, nullptr));
  }
  bool Lost() const override { return lost; }

 private:
  struct Locked {
    explicit Locked(pa_threaded_mainloop* loop) : loop(loop) { pa_threaded_mainloop_lock(loop); }
    Locked(const Locked&) = delete;
    ~Locked() { pa_threaded_mainloop_unlock(loop); }
    pa_threaded_mainloop* loop;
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
      pa_threaded_mainloop_wait(loop);
    }
    return true;
  }

  void OpenStream() {
    const pa_sample_spec format{PA_SAMPLE_FLOAT32NE, kRate, 2};
    stream = pa_stream_new(context, "Game", &format, nullptr);
    if (!stream) return;
    pa_stream_set_state_callback(stream, &SoundServer::Signal<pa_stream>, loop);
    pa_stream_set_write_callback(
        stream, [](pa_stream*, std::size_t bytes, void* self) { static_cast<SoundServer*>(self)->Write(bytes); }, this);
    const pa_buffer_attr buffer = Buffer();
    const auto flags = static_cast<pa_stream_flags_t>(
        PA_STREAM_ADJUST_LATENCY | PA_STREAM_INTERPOLATE_TIMING | PA_STREAM_AUTO_TIMING_UPDATE);
    if (pa_stream_connect_playback(stream, nullptr, &buffer, flags, nullptr, nullptr) < 0) return;
    isOpen = WaitFor([this] { return pa_stream_get_state(stream); }, PA_STREAM_READY, PA_STREAM_FAILED);
    if (isOpen) pa_stream_set_state_callback(stream, &SoundServer::OnState, this);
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
    const bool isFirst = !std::exchange(isFilled, true);
    if (isFirst) SDL_SetThreadPriority(SDL_THREAD_PRIORITY_TIME_CRITICAL);
    const SteadyClock::time_point now = SteadyClock::now();
    const pa_buffer_attr* actual = pa_stream_get_buffer_attr(stream);
    const std::size_t whole = actual ? actual->tlength : 0;
    const int left = whole > bytes ? static_cast<int>((whole - bytes) / kFrameBytes) : 0;
    if (!isFirst && length.Tell(Seconds(now.time_since_epoch()).count(), left)) {
      const pa_buffer_attr wanted = Buffer();
      Forget(pa_stream_set_buffer_attr(stream, &wanted, nullptr, nullptr));
    }

    while (bytes >= kFrameBytes) {
      void* room = nullptr;
      std::size_t size = bytes;
      if (pa_stream_begin_write(stream, &room, &size) < 0 || !room) return;
      const std::size_t frames = std::min(size, bytes) / kFrameBytes;
      if (frames == 0) return;
      mixer.Mix({static_cast<Frame*>(room), frames}, HeardFrom(now));
      heardUntil += std::chrono::duration_cast<SteadyClock::duration>(Seconds(static_cast<double>(frames) / kRate));
      if (pa_stream_write(stream, room, frames * kFrameBytes, nullptr, 0, PA_SEEK_RELATIVE) < 0) return;
      bytes -= frames * kFrameBytes;
    }
  }

  // When the next block will be heard, less the delay of the shortest buffer. That one belongs to the device, and the
  // player's calibration contains it. The server's answers are a little uneven, so they only steer the time.
  SteadyClock::time_point HeardFrom(SteadyClock::time_point now) {
    constexpr Seconds kJump{0.02};
    constexpr double kSteering = 0.02;
    pa_usec_t delay = 0;
    int isNegative = 0;
    if (pa_stream_get_latency(stream, &delay, &isNegative) < 0) return heardUntil = std::max(heardUntil, now);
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
  pa_threaded_mainloop* loop = nullptr;
  pa_context* context = nullptr;
  pa_stream* stream = nullptr;
  bool isRunning = false, isOpen = false;
  std::atomic<bool> lost = false;

  // Of the server's thread
  BufferLength length;
  bool isFilled = false;
  SteadyClock::time_point heardUntil;
};

}  // namespace

std::unique_ptr<AudioOutput> OpenSoundServer(Mixer& mixer) {
  auto server = std::make_unique<SoundServer>(mixer);
  if (!server->IsOpen()) return nullptr;
  return server;
}

}  // namespace engine::audio
