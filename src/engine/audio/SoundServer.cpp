#include "engine/audio/SoundServer.h"

#include <SDL2/SDL.h>
#include <pthread.h>
#include <pulse/pulseaudio.h>

#include "engine/audio/SoundQueue.h"

namespace engine::audio {

namespace {

constexpr int kFrameBytes = sizeof(Frame);

// Frees the objects of the server's library.
struct Release {
  void operator()(pa_threaded_mainloop* loop) const { pa_threaded_mainloop_free(loop); }
  void operator()(pa_context* context) const { pa_context_unref(context); }
  void operator()(pa_stream* stream) const { pa_stream_unref(stream); }
};

class SoundServer final : public AudioOutput {
 public:
  explicit SoundServer(Mixer& mixer) : queue(mixer), loop(pa_threaded_mainloop_new()) {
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
  ~SoundServer() override {
    if (isOpen) Close();
    // Without its thread, nothing uses the members any more.
    if (loop) pa_threaded_mainloop_stop(loop.get());
  }

  bool IsOpen() const { return isOpen; }
  void Pause(bool paused) override {
    const Locked locked(*loop);
    Forget(pa_stream_cork(stream.get(), paused, nullptr, nullptr));
    queue.Paused(SoundQueue::Clock::now());
    if (!paused && !lost) Write(pa_stream_writable_size(stream.get()));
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
        stream.get(),
        [](pa_stream*, std::size_t bytes, void* self) { static_cast<SoundServer*>(self)->OnRequest(bytes); }, this);
    pa_stream_set_suspended_callback(
        stream.get(),
        [](pa_stream*, void* self) { static_cast<SoundServer*>(self)->queue.Paused(SoundQueue::Clock::now()); }, this);
    // With early requests the server asks for each block at once, however long the queue is. After a gap it goes on
    // with the first block.
    constexpr auto kAutomatic = static_cast<std::uint32_t>(-1);
    constexpr std::uint32_t kBlockBytes = SoundQueue::kBlock * kFrameBytes;
    const pa_buffer_attr buffer{
        .maxlength = kAutomatic,
        .tlength = SoundQueue::kLength * kFrameBytes,
        .prebuf = kBlockBytes,
        .minreq = kBlockBytes,
        .fragsize = kAutomatic};
    const auto flags = static_cast<pa_stream_flags_t>(
        PA_STREAM_START_CORKED | PA_STREAM_EARLY_REQUESTS | PA_STREAM_AUTO_TIMING_UPDATE);
    if (pa_stream_connect_playback(stream.get(), nullptr, &buffer, flags, nullptr, nullptr) < 0) return;
    isOpen = WaitFor([this] { return pa_stream_get_state(stream.get()); }, PA_STREAM_READY, PA_STREAM_FAILED);
    if (isOpen) pa_stream_set_state_callback(stream.get(), &SoundServer::OnState, this);
  }

  // The server frees the last sound a moment after the stream has ended. If the connection ends before that while
  // another program records the desktop's sound, the server can crash.
  void Close() {
    constexpr int kMomentMs = 100;
    {
      const Locked locked(*loop);
      pa_stream_set_state_callback(stream.get(), &SoundServer::Signal<pa_stream>, loop.get());
      pa_stream_disconnect(stream.get());
      if (!WaitFor([this] { return pa_stream_get_state(stream.get()); }, PA_STREAM_TERMINATED, PA_STREAM_FAILED))
        return;
    }
    SDL_Delay(kMomentMs);
  }

  static void OnState(pa_stream* stream, void* self) {
    if (pa_stream_get_state(stream) >= PA_STREAM_FAILED) static_cast<SoundServer*>(self)->lost = true;
  }

  // Runs on the server's thread. A request that comes during a pause is answered after it.
  void OnRequest(std::size_t bytes) {
    if (!std::exchange(hasPriority, true)) TakePriority();
    if (pa_stream_is_corked(stream.get()) == 0) Write(bytes);
  }
  // The usual priorities count only among the programs of one session. On a busy machine this thread then waits for up
  // to 0.1 s. A real-time priority helps, but only some systems grant it.
  static void TakePriority() {
    const sched_param lowest{.sched_priority = 1};
    if (pthread_setschedparam(pthread_self(), SCHED_RR, &lowest) != 0)
      SDL_SetThreadPriority(SDL_THREAD_PRIORITY_TIME_CRITICAL);
  }
  void Write(std::size_t bytes) {
    const pa_buffer_attr& buffer = *pa_stream_get_buffer_attr(stream.get());
    SoundQueue::Request request{
        .missing = static_cast<int>(bytes) / kFrameBytes,
        .length = static_cast<int>(buffer.tlength) / kFrameBytes,
        .block = static_cast<int>(buffer.minreq) / kFrameBytes,
        .now = SoundQueue::Clock::now()};
    if (const pa_timing_info* timing = pa_stream_get_timing_info(stream.get())) {
      request.untilEnd = UntilEnd(*timing);
      request.uncertainty = SecondsOf(timing->transport_usec);
    }
    const SoundQueue::Answer answer = queue.Fill(request);
    pa_stream_write(stream.get(), answer.frames.data(), answer.frames.size_bytes(), nullptr,
                    -std::int64_t{answer.replaced} * kFrameBytes, PA_SEEK_RELATIVE);
  }

  static SoundQueue::Seconds SecondsOf(pa_usec_t microseconds) {
    return SoundQueue::Seconds(1e-6 * static_cast<double>(microseconds));
  }
  // The library can estimate this too, but on a busy machine its result is wrong by up to ten milliseconds for seconds.
  static SoundQueue::Seconds UntilEnd(const pa_timing_info& timing) {
    const SoundQueue::Seconds queued(
        static_cast<double>(timing.write_index - timing.read_index) / (kFrameBytes * kRate));
    const SoundQueue::Seconds played = SecondsOf(timing.playing ? pa_timeval_age(&timing.timestamp) : 0);
    // An empty queue waits for the next block.
    return std::max(queued - played, SoundQueue::Seconds()) + SecondsOf(timing.sink_usec);
  }

  SoundQueue queue;  // used by the server's thread
  std::unique_ptr<pa_threaded_mainloop, Release> loop;
  std::unique_ptr<pa_context, Release> context;
  std::unique_ptr<pa_stream, Release> stream;
  bool isOpen = false;
  std::atomic<bool> lost = false;
  bool hasPriority = false;
};

}  // namespace

std::unique_ptr<AudioOutput> OpenSoundServer(Mixer& mixer) {
  auto server = std::make_unique<SoundServer>(mixer);
  if (!server->IsOpen()) return nullptr;
  return server;
}

}  // namespace engine::audio
