#include "engine/audio/AudioOutput.h"

#include <SDL2/SDL.h>

#include <condition_variable>
#include <thread>

#include "engine/audio/SoundServer.h"

namespace engine::audio {

namespace {

class Device final : public AudioOutput {
 public:
  Device(Mixer& mixer, int framesPerBlock) : mixer(mixer) {
    // SDL crashes if the desktop's sound server has no device, and can wait for ever for PipeWire. The game has already
    // asked both through the sound server's own library.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "alsa");
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
    initialised = true;
    SDL_AudioSpec wanted{};
    wanted.freq = kRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = static_cast<Uint16>(framesPerBlock);
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* bytes, int size) {
      static_cast<Device*>(self)->mixer.Mix(
          {reinterpret_cast<Frame*>(bytes), static_cast<std::size_t>(size) / sizeof(Frame)});
    };
    SDL_AddEventWatch(&Device::OnEvent, this);
    device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  }
  ~Device() override {
    if (device) SDL_CloseAudioDevice(device);
    if (!initialised) return;
    SDL_DelEventWatch(&Device::OnEvent, this);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  bool IsOpen() const { return device != 0; }
  void Pause(bool paused) override { SDL_PauseAudioDevice(device, paused); }
  bool Lost() const override { return lost; }

 private:
  static int OnEvent(void* self, SDL_Event* event) {
    auto& mine = *static_cast<Device*>(self);
    if (event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which == mine.device)
      mine.lost = true;
    return 0;
  }
  Mixer& mixer;
  bool initialised = false;
  std::atomic<SDL_AudioDeviceID> device = 0;
  std::atomic<bool> lost = false;
};

class Free final : public AudioOutput {
 public:
  Free(Mixer& mixer, int framesPerBlock)
      : mixer(mixer), block(static_cast<std::size_t>(framesPerBlock)), thread([this] { Run(); }) {}
  ~Free() override {
    {
      std::lock_guard guard(lock);
      ending = true;
    }
    changed.notify_all();
    thread.join();
  }
  void Pause(bool wanted) override {
    {
      std::lock_guard guard(lock);
      paused = wanted;
    }
    changed.notify_all();
  }

 private:
  // The time of each block counts from the first one, so that delays do not add up.
  void Run() {
    using Clock = std::chrono::steady_clock;
    const auto length = std::chrono::duration_cast<Clock::duration>(
        std::chrono::duration<double>(static_cast<double>(block.size()) / kRate));
    std::unique_lock guard(lock);
    for (Clock::time_point due = Clock::now(); !ending; due += length) {
      if (paused) {
        changed.wait(guard, [this] { return !paused || ending; });
        due = Clock::now();
      }
      if (changed.wait_until(guard, due, [this] { return ending; })) return;
      guard.unlock();
      mixer.Mix(block, due);
      guard.lock();
    }
  }

  Mixer& mixer;
  std::vector<Frame> block;
  std::mutex lock;
  std::condition_variable changed;
  bool paused = true, ending = false;
  std::thread thread;
};

}  // namespace

std::unique_ptr<AudioOutput> AudioOutput::OpenServer(Mixer& mixer) {
  // Whoever chooses a driver wants that one.
  return std::getenv("SDL_AUDIODRIVER") ? nullptr : OpenSoundServer(mixer);
}

std::unique_ptr<AudioOutput> AudioOutput::OpenDevice(Mixer& mixer, int framesPerBlock) {
  if (std::unique_ptr<AudioOutput> server = OpenServer(mixer)) return server;
  auto device = std::make_unique<Device>(mixer, framesPerBlock);
  if (!device->IsOpen()) return nullptr;
  return device;
}

std::unique_ptr<AudioOutput> AudioOutput::OpenFree(Mixer& mixer, int framesPerBlock) {
  return std::make_unique<Free>(mixer, framesPerBlock);
}

}  // namespace engine::audio
