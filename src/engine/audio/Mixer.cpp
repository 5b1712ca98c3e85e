#include "engine/audio/Mixer.h"

#include <numbers>

namespace engine::audio {

namespace {

constexpr int kRamp = 256;         // the length of the fade at a start or a stop, in frames
constexpr int kCrossfade = 14400;  // the same when other music follows, an event stops a sound, or a loop starts
constexpr std::size_t kMostLeaving = 4;
constexpr std::size_t kMostBuses = 16;
constexpr float kLoud = 0.8f;  // above this, the sum is compressed instead of cut off

float RoundedOff(float value) {
  const float height = std::abs(value);
  return height <= kLoud ? value
                         : std::copysign(kLoud + (1 - kLoud) * std::tanh((height - kLoud) / (1 - kLoud)), value);
}

}  // namespace

Mixer::Mixer() {
  for (auto* commands : {&sent, &done, &doneBefore, &taken}) commands->reserve(256);
  for (auto* events : {&told, &toldBefore, &happened}) events->reserve(1024);
  voices.reserve(2 * kVoices);
  leaving.reserve(kMostLeaving);
  busFrames.assign(kMostBuses, std::vector<Frame>(kLargestBlock));
}

// ---- By the main thread

void Mixer::Send(Command command) {
  std::lock_guard guard(lock);
  sent.push_back(std::move(command));
}

const std::vector<Mixer::Event>& Mixer::TakeEvents() {
  toldBefore.clear();
  {
    std::lock_guard guard(lock);
    toldBefore.swap(told);
    doneBefore.swap(done);
  }
  doneBefore.clear();
  return toldBefore;
}

Mixer::MusicPosition Mixer::PositionAt(std::chrono::steady_clock::time_point moment) const {
  std::lock_guard guard(lock);
  const std::size_t known = std::min(blocks, heard.size());
  const Heard* current = &Last();
  for (std::size_t back = 1; back <= known; ++back) {
    current = &heard[(blocks - back) % heard.size()];
    if (current->since <= moment) break;
  }
  const std::chrono::duration<double> since = moment - current->since;
  const auto moved = static_cast<std::int64_t>(since.count() * kRate);
  return {current->change, current->frame + std::clamp<std::int64_t>(moved, 0, current->frames + current->ahead)};
}

Mixer::MusicPosition Mixer::PositionMixed() const {
  std::lock_guard guard(lock);
  return {Last().change, Last().frame + Last().frames};
}

// ---- By the audio output

void Mixer::Mix(std::span<Frame> out, std::chrono::steady_clock::time_point heardFrom) {
  {
    std::lock_guard guard(lock);
    taken.swap(sent);
  }
  for (Command& command : taken) std::visit([this](auto& each) { Apply(each); }, command);
  Continue(out, heardFrom);
}

void Mixer::Continue(std::span<Frame> out, std::chrono::steady_clock::time_point heardFrom) {
  Heard now{musicChange, music ? music->Position() : 0, 0, heardFrom};
  for (std::span<Frame> rest = out; !rest.empty();) {
    const std::int64_t before = music ? music->Position() : 0;
    std::span<Frame> block = rest.first(std::min(rest.size(), kLargestBlock));
    MixBlock(block);
    const std::int64_t moved = music ? music->Position() - before : 0;
    if (moved < 0) now.frame = before - now.frames + moved;  // the loop has started again
    else now.frames += moved;
    rest = rest.subspan(block.size());
  }

  std::lock_guard guard(lock);
  heard[blocks++ % heard.size()] = now;
  std::move(taken.begin(), taken.end(), std::back_inserter(done));
  taken.clear();
  std::move(happened.begin(), happened.end(), std::back_inserter(told));
  happened.clear();
}

void Mixer::MusicAhead(std::span<Frame> out) {
  std::fill(out.begin(), out.end(), Frame{});
  if (!music || musicPaused) return;
  {
    std::lock_guard guard(lock);
    Last().ahead = static_cast<std::int64_t>(out.size());
  }
  if (!music->HasSound()) return;
  music->ReadAhead(out);
  float gain = 1;
  for (int bus = musicBus; bus >= 0; bus = buses[static_cast<std::size_t>(bus)].parent)
    gain *= buses[static_cast<std::size_t>(bus)].reached;
  for (Frame& frame : out)
    for (float& side : frame) side = RoundedOff(side * gain);
}

void Mixer::StandStill(std::chrono::steady_clock::time_point since) {
  const MusicPosition position = PositionAt(since);
  std::lock_guard guard(lock);
  heard[blocks++ % heard.size()] = {position.change, position.frame, 0, since};
}

void Mixer::Apply(Voice& voice) {
  int same = 0, all = 0;
  for (const Voice& each : voices) {
    if (each.fadeLeft >= 0) continue;
    ++all;
    if (each.sound == voice.sound) ++same;
  }
  // A loop goes on. It does not start again.
  if (voice.loop && same >= voice.maxVoices) {
    happened.push_back({Event::Kind::VoiceEnded, voice.playing, 0, voice.samples});
    return;
  }
  // Voices are sorted by their start. If there are too many, the oldest one stops.
  for (Voice& each : voices) {
    const bool tooMany = all >= kVoices || (same >= voice.maxVoices && each.sound == voice.sound);
    if (each.fadeLeft >= 0 || !tooMany) continue;
    FadeOut(each, kRamp);
    break;
  }
  if (voices.size() == voices.capacity()) {
    happened.push_back({Event::Kind::VoiceEnded, voice.playing, 0, voice.samples});
    return;
  }
  if (voice.loop) voice.riseLeft = kCrossfade;  // a loop can begin in the middle of a sound
  voices.push_back(std::move(voice));
}

void Mixer::Apply(StopPlaying& stop) {
  for (Voice& voice : voices)
    if (voice.playing == stop.playing) FadeOut(voice, kRamp);
}

void Mixer::Apply(StopSound& stop) {
  for (Voice& voice : voices)
    if (voice.sound == stop.sound) FadeOut(voice, stop.fade ? stop.fade : kCrossfade);
}

void Mixer::Apply(StopVoices&) {
  for (Voice& voice : voices) FadeOut(voice, kRamp);
}

void Mixer::FadeOut(Voice& voice, int frames) {
  if (voice.fadeLeft < 0) voice.fadeLeft = voice.fadeLength = voice.waitLeft > 0 ? 0 : frames;
}

void Mixer::Apply(ChangeMusic& change) {
  std::shared_ptr<MusicStream> old = std::exchange(music, std::move(change.stream));
  const float oldGain = std::exchange(musicGain, 0.f), oldStep = std::exchange(musicStep, 1.f / kRamp);
  if (old && oldGain > 0 && old->HasSound()) {
    if (leaving.size() == kMostLeaving) {
      happened.push_back({Event::Kind::Released, 0, 0, std::move(leaving.front().stream)});
      leaving.erase(leaving.begin());
    }
    // While it pauses, a song can move to where it will go on, and another song can follow. It still fades out slowly.
    const float step = musicPaused ? oldStep : 1.f / static_cast<float>(change.part ? kCrossfade : kRamp);
    leaving.push_back({std::move(old), oldGain, step});
  } else {
    change.stream = std::move(old);  // freed on the main thread, together with the command
  }
  musicChange = change.change;
  if (change.part) happened.push_back({Event::Kind::PartBegan, 0, *change.part});
  if (change.isSeek) happened.push_back({Event::Kind::Sought});
}

void Mixer::Apply(PauseMusic& pause) {
  musicPaused = pause.paused;
  musicStep = 1.f / static_cast<float>(std::max(pause.fade, kRamp));
}

void Mixer::Apply(SetBuses& levels) {
  for (std::size_t i = 0; i < std::min(buses.size(), levels.buses.size()); ++i)
    levels.buses[i].reached = buses[i].reached;
  buses.swap(levels.buses);
  if (buses.size() > kMostBuses) buses.resize(kMostBuses);
  musicBus = static_cast<std::size_t>(levels.musicBus) < buses.size() ? levels.musicBus : 0;
  busFadeLeft = levels.fade;
}

void Mixer::MixBlock(std::span<Frame> out) {
  // Most buses are silent most of the time, and cost nothing then. A bus is cleared when its first sound comes.
  std::array<bool, kMostBuses> isHeard{};
  auto frames = [&](int bus) {
    std::span<Frame> all = std::span(busFrames[static_cast<std::size_t>(bus)]).first(out.size());
    if (!std::exchange(isHeard[static_cast<std::size_t>(bus)], true)) std::fill(all.begin(), all.end(), Frame{});
    return all;
  };
  const int count = static_cast<int>(buses.size());
  std::fill(out.begin(), out.end(), Frame{});

  // A song without a file only keeps its time. It adds silence, so its bus need not be mixed.
  const bool hasMusic = (music && music->HasSound()) || !leaving.empty();
  if (music || hasMusic) MixMusic(hasMusic ? frames(musicBus) : out);
  for (Voice& voice : voices) MixVoice(voice, frames(voice.bus < count ? voice.bus : 0));
  for (Voice& voice : voices)
    if (!voice.samples) happened.push_back({Event::Kind::VoiceEnded, voice.playing});
  std::erase_if(voices, [](const Voice& voice) { return !voice.samples; });
  for (BandMeter& meter : meters) {
    const int bus = meter.bus < count ? meter.bus : 0;
    if (isHeard[static_cast<std::size_t>(bus)] || *meter.level > kSilence) Measure(meter, frames(bus));
  }

  // A bus comes after its parent in the list, so the last one is mixed first.
  const int length = static_cast<int>(out.size());
  const int fade = std::max(busFadeLeft, length);
  busFadeLeft = std::max(busFadeLeft - length, 0);
  for (int bus = count - 1; bus >= 0; --bus) {
    BusLevel& level = buses[static_cast<std::size_t>(bus)];
    if (!isHeard[static_cast<std::size_t>(bus)]) {
      level.reached = level.gain;
      continue;
    }
    std::span<Frame> from = frames(bus), to = level.parent >= 0 && level.parent < bus ? frames(level.parent) : out;
    const float step = (level.gain - level.reached) / static_cast<float>(fade);
    for (std::size_t i = 0; i < out.size(); ++i) {
      level.reached += step;
      for (std::size_t side = 0; side < 2; ++side) to[i][side] += from[i][side] * level.reached;
    }
    if (busFadeLeft == 0) level.reached = level.gain;
  }
  if (std::ranges::none_of(isHeard, std::identity())) return;
  for (Frame& frame : out)
    for (float& side : frame) side = RoundedOff(side);
}

void Mixer::MixMusic(std::span<Frame> bus) {
  std::array<Frame, kLargestBlock> read;
  // Moves the gain towards the wanted value. A stream that has faded out stands still.
  auto add = [&](MusicStream& stream, float& gain, float wanted, float step) {
    const std::size_t audible =
        wanted > 0 ? bus.size() : std::min(bus.size(), static_cast<std::size_t>(std::ceil(gain / step)));
    std::span<Frame> frames = std::span(read).first(audible);
    stream.Read(frames);
    // Without sound, nothing is left to do once the gain has arrived.
    for (std::size_t i = 0; i < audible && (stream.HasSound() || gain != wanted); ++i) {
      gain = wanted > gain ? std::min(gain + step, wanted) : std::max(gain - step, wanted);
      for (std::size_t side = 0; side < 2; ++side) bus[i][side] += frames[i][side] * gain;
    }
  };
  if (music) {
    if (!musicPaused && music->BeatWithin(static_cast<std::int64_t>(bus.size())))
      happened.push_back({Event::Kind::Beat});
    add(*music, musicGain, musicPaused ? 0.f : 1.f, musicStep);
  }
  for (Leaving& each : leaving) {
    add(*each.stream, each.gain, 0, each.step);
    if (each.gain <= 0) happened.push_back({Event::Kind::Released, 0, 0, std::move(each.stream)});
  }
  std::erase_if(leaving, [](const Leaving& each) { return !each.stream; });
}

void Mixer::MixVoice(Voice& voice, std::span<Frame> bus) {
  const auto& frames = voice.samples->frames;
  const auto end = static_cast<double>(frames.size());
  for (Frame& out : bus) {
    if (voice.position >= end && voice.loop && end > 0) voice.position = std::fmod(voice.position, end);
    if (voice.position >= end || voice.fadeLeft == 0) {
      happened.push_back({Event::Kind::Released, 0, 0, std::move(voice.samples)});
      return;
    }
    if (voice.waitLeft > 0) {
      --voice.waitLeft;
      continue;
    }
    float gain = voice.gain / 32768;
    if (voice.riseLeft > 0) gain *= 1 - static_cast<float>(voice.riseLeft--) / kCrossfade;
    if (voice.fadeLeft > 0) gain *= static_cast<float>(voice.fadeLeft--) / static_cast<float>(voice.fadeLength);
    const auto whole = static_cast<std::size_t>(voice.position);
    const auto part = static_cast<float>(voice.position - static_cast<double>(whole));
    const auto& near = frames[whole];
    const auto& far = whole + 1 < frames.size() ? frames[whole + 1] : near;
    for (std::size_t side = 0; side < 2; ++side) {
      const float from = near[side], to = far[side];
      out[side] += (from + (to - from) * part) * gain;
    }
    voice.position += voice.rate;
  }
}

// Filters one frequency band of the sound and measures its power. The result rises at once and falls slowly.
void Mixer::Measure(BandMeter& meter, std::span<const Frame> bus) {
  const float centre = std::sqrt(meter.lowHz * meter.highHz);
  const float g = std::tan(std::numbers::pi_v<float> * std::min(centre, 0.45f * kRate) / kRate);
  const float damping = std::max((meter.highHz - meter.lowHz) / centre, 0.01f);
  const float a1 = 1 / (1 + g * (g + damping)), a2 = g * a1, a3 = g * a2;
  float one = meter.one, two = meter.two, sum = 0;
  // The sums are written in this order because the processor then computes them in half the time.
  const float oneOfOne = 2 * a1 - 1, oneOfTwo = -2 * a2, twoOfOne = 2 * a2, twoOfTwo = 1 - 2 * a3;
  for (const Frame& frame : bus) {
    const float in = frame[0] + frame[1];
    const float nextOne = oneOfOne * one + (oneOfTwo * two + a2 * in);
    two = twoOfOne * one + (twoOfTwo * two + a3 * in);
    const float band = (one + nextOne) / 2;
    one = nextOne;
    sum += band * band;
  }
  // Such small numbers would never reach zero, and many processors are slow with them.
  const bool silent = std::abs(one) + std::abs(two) < 1e-15f;
  meter.one = silent ? 0 : one;
  meter.two = silent ? 0 : two;
  const float power = 2 * damping * damping * sum / static_cast<float>(bus.size());  // 1 is a full wave in the band
  const float fall = std::exp(-static_cast<float>(bus.size()) * 1000 / (kRate * meter.releaseMs));
  meter.power = std::max(power, meter.power * fall);
  if (!(meter.power > 1e-12f)) meter.power = 0;
  *meter.level = meter.power > 0 ? std::clamp(10 * std::log10(meter.power), kSilence, 0.f) : kSilence;
}

}  // namespace engine::audio
