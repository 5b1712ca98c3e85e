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
    if (loop) context.reset(pa_context_new(pa_threaded_mainloop_get_api(loop.get()), "Lumaro"));
    if (!context) return;
    pa_context_set_state_callback(context.get(), &SoundServer::OnContext, this);
    pa_context_rttime_new(context.get(), pa_rtclock_now(), &SoundServer::OnTimer, this);
    state = State::Opening;
    if (pa_context_connect(context.get(), nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr) < 0 ||
        pa_threaded_mainloop_start(loop.get()) < 0)
      state = State::Lost;
    WaitBriefly([this] { return state != State::Opening; });
  }
  ~SoundServer() override {
    if (state == State::Open) Close();
    // Without its thread, nothing uses the members any more.
    if (loop) pa_threaded_mainloop_stop(loop.get());
  }

  void Pause(bool wanted) override {
    const Locked locked(*loop);
    paused = wanted;
    queue.Paused(SoundQueue::Clock::now());
    if (state == State::Open) PauseStream();
  }
  bool Lost() const override { return state == State::Lost; }
  std::optional<std::string> BluetoothName() const override {
    const Locked locked(*loop);
    return bluetoothName;
  }

 private:
  enum class State { Opening, Open, Lost };

  struct Locked {
    explicit Locked(pa_threaded_mainloop& loop) : loop(loop) { pa_threaded_mainloop_lock(&loop); }
    Locked(const Locked&) = delete;
    ~Locked() { pa_threaded_mainloop_unlock(&loop); }
    pa_threaded_mainloop& loop;
  };

  static void Forget(pa_operation* operation) {
    if (operation) pa_operation_unref(operation);
  }
  // A server can hang, and the game must not wait for it.
  template <class Done> static void WaitBriefly(Done done) {
    for (int ms = 0; ms < 100 && !done(); ++ms) SDL_Delay(1);
  }

  static void OnContext(pa_context* context, void* self) {
    const pa_context_state_t reached = pa_context_get_state(context);
    if (reached == PA_CONTEXT_READY) {
      Forget(pa_context_get_server_info(context, &SoundServer::OnServer, self));
      static_cast<SoundServer*>(self)->OpenStream();
    }
    if (!PA_CONTEXT_IS_GOOD(reached)) static_cast<SoundServer*>(self)->state = State::Lost;
  }
  static void OnServer(pa_context*, const pa_server_info* server, void* self) {
    const std::string_view name = server && server->server_name ? server->server_name : "";
    static_cast<SoundServer*>(self)->isPipeWire = name.find("PipeWire") != name.npos;
  }
  static void OnStream(pa_stream* stream, void* self) {
    auto& mine = *static_cast<SoundServer*>(self);
    const pa_stream_state_t reached = pa_stream_get_state(stream);
    if (!PA_STREAM_IS_GOOD(reached)) mine.state = State::Lost;
    if (reached != PA_STREAM_READY) return;
    mine.state = State::Open;
    mine.PauseStream();
    AskForDevice(stream, self);
  }
  // Called when the stream begins, and when the server moves it to another device because the player has switched
  // headphones on or off.
  static void AskForDevice(pa_stream* stream, void* self) {
    Forget(pa_context_get_sink_info_by_index(
        pa_stream_get_context(stream), pa_stream_get_device_index(stream), &SoundServer::OnDevice, self));
  }
  static void OnDevice(pa_context*, const pa_sink_info* device, int, void* self) {
    if (!device) return;  // the end of the list
    std::optional<std::string>& name = static_cast<SoundServer*>(self)->bluetoothName;
    name.reset();
    const char* bus = pa_proplist_gets(device->proplist, PA_PROP_DEVICE_BUS);
    if (bus && std::string_view(bus) == "bluetooth") name = device->description ? device->description : "";
  }

  void OpenStream() {
    const pa_sample_spec format{PA_SAMPLE_FLOAT32NE, kRate, 2};
    stream.reset(pa_stream_new(context.get(), "Game", &format, nullptr));
    if (!stream) return void(state = State::Lost);
    pa_stream_set_state_callback(stream.get(), &SoundServer::OnStream, this);
    pa_stream_set_moved_callback(stream.get(), &SoundServer::AskForDevice, this);
    pa_stream_set_write_callback(
        stream.get(),
        [](pa_stream*, std::size_t bytes, void* self) { static_cast<SoundServer*>(self)->OnRequest(bytes); }, this);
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
    const auto flags = static_cast<pa_stream_flags_t>(PA_STREAM_START_CORKED | PA_STREAM_EARLY_REQUESTS);
    if (pa_stream_connect_playback(stream.get(), nullptr, &buffer, flags, nullptr, nullptr) < 0) state = State::Lost;
  }

  // The server frees the last sound a moment after the stream has ended. If the connection ends before that while
  // another program records the desktop's sound, the server can crash.
  void Close() {
    constexpr int kMomentMs = 100;
    {
      const Locked locked(*loop);
      pa_stream_disconnect(stream.get());
    }
    WaitBriefly([this] { return state == State::Lost; });
    SDL_Delay(kMomentMs);
  }

  void PauseStream() {
    Forget(pa_stream_cork(stream.get(), paused, nullptr, nullptr));
    AskForTiming();
    if (!paused) Write(pa_stream_writable_size(stream.get()));
  }

  // Runs on the server's thread. A request that comes during a pause is answered after it.
  void OnRequest(std::size_t bytes) {
    if (!std::exchange(hasPriority, true)) TakePriority();
    if (paused) return;
    // PipeWire requests as much as it has just taken, and already counts what it has taken as played. When it is late,
    // it requests several blocks at once.
    const auto requested = static_cast<std::int64_t>(bytes);
    if (isPipeWire) taken = std::min(requested, std::exchange(lastRequested, requested));
    Write(bytes);
  }
  void AskForTiming() { Forget(pa_stream_update_timing_info(stream.get(), nullptr, nullptr)); }
  // Runs on the same thread. While the server asks for nothing, because it hangs or its device is suspended, the game
  // goes on unheard.
  static void OnTimer(pa_mainloop_api*, pa_time_event* timer, const timeval*, void* self) {
    constexpr std::chrono::microseconds kPatience = std::chrono::milliseconds(250),
                                        kStep = std::chrono::milliseconds(10);
    auto& mine = *static_cast<SoundServer*>(self);
    const bool waits = !mine.paused && !std::exchange(mine.answered, false);
    if (waits) mine.queue.GoOnUnheard(SoundQueue::Clock::now() + kStep);
    const std::chrono::microseconds next = waits ? kStep : kPatience;
    pa_context_rttime_restart(mine.context.get(), timer, pa_rtclock_now() + static_cast<pa_usec_t>(next.count()));
  }
  // The usual priorities count only among the programs of one session. On a busy machine this thread then waits for up
  // to 0.1 s. A real-time priority helps, but only some systems grant it.
  static void TakePriority() {
    const sched_param lowest{.sched_priority = 1};
    if (pthread_setschedparam(pthread_self(), SCHED_RR, &lowest) != 0)
      SDL_SetThreadPriority(SDL_THREAD_PRIORITY_TIME_CRITICAL);
  }
  void Write(std::size_t bytes) {
    constexpr pa_usec_t kOld = 100'000;  // microseconds
    const pa_buffer_attr& buffer = *pa_stream_get_buffer_attr(stream.get());
    SoundQueue::Request request{
        .missing = static_cast<int>(bytes) / kFrameBytes,
        .length = static_cast<int>(buffer.tlength) / kFrameBytes,
        .block = static_cast<int>(buffer.minreq) / kFrameBytes,
        .now = SoundQueue::Clock::now()};
    answered = true;
    // PipeWire updates its figures only when it takes a block, so they are exact only now, right after its request.
    const pa_timing_info* timing = pa_stream_get_timing_info(stream.get());
    // Figures from before the first sound, or from a pause, do not count what has played since.
    if (!timing || !timing->playing || pa_timeval_age(&timing->timestamp) > kOld) AskForTiming();
    if (timing) {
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
  SoundQueue::Seconds UntilEnd(const pa_timing_info& timing) const {
    const SoundQueue::Seconds queued(
        static_cast<double>(timing.write_index - timing.read_index + taken) / (kFrameBytes * kRate));
    const SoundQueue::Seconds played = SecondsOf(timing.playing ? pa_timeval_age(&timing.timestamp) : 0);
    // An empty queue waits for the next block.
    return std::max(queued - played, SoundQueue::Seconds()) + SecondsOf(timing.sink_usec);
  }

  SoundQueue queue;  // used by the server's thread
  std::unique_ptr<pa_threaded_mainloop, Release> loop;
  std::unique_ptr<pa_context, Release> context;
  std::unique_ptr<pa_stream, Release> stream;
  std::atomic<State> state = State::Lost;
  std::optional<std::string> bluetoothName;  // see BluetoothName
  bool paused = true;
  bool hasPriority = false;
  bool answered = false;  // since the last call of the timer
  bool isPipeWire = false;
  std::int64_t lastRequested = 0, taken = 0;  // bytes that PipeWire has requested, and taken, at its last request
};

}  // namespace

std::unique_ptr<AudioOutput> OpenSoundServer(Mixer& mixer) {
  auto server = std::make_unique<SoundServer>(mixer);
  if (server->Lost()) return nullptr;
  return server;
}

}  // namespace engine::audio
