#include "Mixdown.h"

#include <deque>
#include <utility>

#include "Loudness.h"

namespace {

// Turns a click into a dense cloud of echoes, without changing its colour.
class Blur {
 public:
  double Run(double in) {
    for (std::vector<float>& line : lines) {
      float& past = line[at % line.size()];
      const double out = past - kStrength * in;
      past = static_cast<float>(in + kStrength * out);
      in = out;
    }
    ++at;
    return in;
  }

 private:
  static constexpr double kStrength = 0.65;
  std::vector<float> lines[4] = {
      std::vector<float>(113), std::vector<float>(337), std::vector<float>(541), std::vector<float>(787)};
  std::size_t at = 0;
};

// The reverb of a small room, made of eight delay lines that feed each other.
class Room {
 public:
  explicit Room(double seconds) {
    static constexpr std::size_t kLengths[] = {1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797};
    for (std::size_t i = 0; i < 8; ++i) {
      lines[i].assign(kLengths[i], 0);
      gains[i] = std::pow(10, -3 * static_cast<double>(kLengths[i]) / kRate / seconds);
    }
  }
  Pair Run(Pair in) {
    const double left = blur[0].Run(in[0]), right = blur[1].Run(in[1]);
    double taps[8], sum = 0;
    for (std::size_t i = 0; i < 8; ++i) {
      damped[i] += 0.55 * (lines[i][at % lines[i].size()] - damped[i]);
      taps[i] = damped[i] * gains[i];
      sum += taps[i] / 4;
    }
    for (std::size_t i = 0; i < 8; ++i)
      lines[i][at % lines[i].size()] =
          static_cast<float>(taps[i] - sum + (i % 2 ? right : left) * (i & 2 ? -0.5 : 0.5));
    ++at;
    return {taps[0] - taps[2] + taps[4] - taps[6] + 0.4 * (taps[1] + taps[5]),
            taps[1] - taps[3] + taps[5] - taps[7] + 0.4 * (taps[0] + taps[4])};
  }

 private:
  Blur blur[2];
  std::vector<float> lines[8];
  double gains[8] = {}, damped[8] = {};
  std::size_t at = 0;
};

// Compresses the song at a ratio of 2:1 above its own average. It reacts slowly enough to leave the first 15 ms of a
// drum unchanged. Then it limits the loudest parts softly.
void Compress(Stereo& mix) {
  const double level = Gain(-16 - Loudness(mix));
  Filter listen(120, 0.7), rumble(28, 0.7);
  double power = 0, reduction = 0;
  for (Frame& frame : mix) {
    rumble.Run(ToPair(frame) * level);
    listen.Run((rumble.high[0] + rumble.high[1]) / 2);
    power += (listen.high[0] * listen.high[0] - power) * 0.002;
    const double wanted = std::max(0.0, 10 * std::log10(power + 1e-9) + 19) * 0.5;
    reduction += (wanted - reduction) * (wanted > reduction ? 0.0014 : 0.00015);
    frame = ToFrame(rumble.high * Gain(-reduction) * 1.15);
    for (float& value : frame) value = Soften(value);
  }
}

// Lowers the volume 4 ms before a peak above the ceiling, and raises it again in about 60 ms.
void Limit(Stereo& sound, double ceiling) {
  constexpr std::size_t kAhead = 192;
  std::vector<double> wanted(sound.size() + kAhead, 1), window(kAhead, 1);
  for (std::size_t i = 0; i < sound.size(); ++i) wanted[i] = std::min(1.0, ceiling / TruePeak(sound, i));
  std::deque<std::size_t> lowest;  // in the last kAhead frames
  double held = 1, sum = kAhead;
  for (std::size_t i = 0; i < wanted.size(); ++i) {
    while (!lowest.empty() && wanted[lowest.back()] >= wanted[i]) lowest.pop_back();
    lowest.push_back(i);
    if (lowest.front() + kAhead <= i) lowest.pop_front();
    held = std::min(wanted[lowest.front()], held + (1 - held) * 0.00035);
    sum += held - std::exchange(window[i % kAhead], held);
    if (i + 1 >= kAhead)
      for (float& value : sound[i + 1 - kAhead]) value *= static_cast<float>(sum / kAhead);
  }
}

}  // namespace

void Shape(Stereo& sound, const Recipe& mix) {
  const double dip = Gain(mix("dipdb", 0)) - 1, chorus = mix("chorus", 0), width = mix("width", 1), pan = mix("pan", 0);
  Filter cut(mix("cut", 30), 0.7), bell(mix("dip", 1000), 1);
  Stereo past(2048);
  for (std::size_t i = 0; i < sound.size(); ++i) {
    cut.Run(ToPair(sound[i]));
    if (dip != 0) bell.Run(cut.high);
    sound[i] = ToFrame(cut.high + dip * bell.band * bell.damping);
    if (chorus == 0) continue;

    past[i % 2048] = sound[i];
    for (std::size_t side : {0, 1}) {
      const double turn = 0.43 * static_cast<double>(i) / kRate + 0.25 * static_cast<double>(side);
      const double back = 620 + 230 * Sine(static_cast<float>(Fraction(turn)));
      const auto whole = static_cast<std::size_t>(back);
      const float near = past[(i + 4096 - whole) % 2048][side], far = past[(i + 4095 - whole) % 2048][side];
      const double delayed = near + (far - near) * (back - static_cast<double>(whole));
      sound[i][side] = static_cast<float>((sound[i][side] + chorus * delayed) / (1 + chorus * 0.4));
    }
  }
  const double gain = Gain(mix("loud", -24) - Loudness(sound));
  for (Frame& frame : sound) {
    const double middle = (frame[0] + frame[1]) / 2 * gain, sides = (frame[0] - frame[1]) / 2 * gain * width;
    frame = {static_cast<float>((middle + sides) * std::min(1.0, 1 - pan)),
             static_cast<float>((middle - sides) * std::min(1.0, 1 + pan))};
  }
}

Mixdown::Mixdown(std::size_t frames, double secondsPerBeat, const std::vector<double>& kicks)
    : secondsPerBeat(secondsPerBeat), pushed(frames), dry(frames), room(frames), echo(frames) {
  const double hold = std::min(0.28, secondsPerBeat * 0.55);
  for (const double kick : kicks)
    for (auto i = static_cast<std::size_t>(kick * kRate) + 1; i < frames; ++i) {
      const double since = static_cast<double>(i) / kRate - kick;
      if (since >= hold) break;
      pushed[i] = static_cast<float>(std::min(1.0, since / 0.004) * std::pow(1 - since / hold, 1.5));
    }
}

void Mixdown::Add(const Stereo& track, const Recipe& mix) {
  const auto duck = static_cast<float>(mix("duck", 0));
  const auto toRoom = static_cast<float>(mix("room", 0)), toEcho = static_cast<float>(mix("echo", 0));
  for (std::size_t i = 0; i < track.size(); ++i)
    for (std::size_t side : {0, 1}) {
      const float value = track[i][side] * (1 - duck * pushed[i]);
      dry[i][side] += value;
      room[i][side] += value * toRoom;
      echo[i][side] += value * toEcho;
    }
}

// Adds echoes of a dotted eighth that alternate between left and right, and the room. Below 130 Hz, the result is mono.
Stereo Mixdown::Sum(double roomSeconds) const {
  constexpr std::size_t kRoomDelay = 960;  // the reverb starts after 20 ms
  Stereo mix = dry, echoes(static_cast<std::size_t>(secondsPerBeat * 0.75 * kRate));
  Room reverb(roomSeconds);
  Filter lows(350, 0.7), tops(3800, 0.7), entry(260, 0.7), sides(130, 0.7);
  for (std::size_t i = 0; i < mix.size(); ++i) {
    Frame& line = echoes[i % echoes.size()];
    const Pair echoed = ToPair(line), late = ToPair(room[i < kRoomDelay ? 0 : i - kRoomDelay]);
    lows.Run({(echo[i][0] + echo[i][1]) * 0.6 + echoed[1] * 0.42, echoed[0] * 0.9});
    tops.Run(lows.high);
    line = ToFrame(tops.low);
    entry.Run(late + echoed * 0.2);
    const Pair both = ToPair(mix[i]) + echoed + reverb.Run(entry.high);
    const double middle = (both[0] + both[1]) / 2;
    sides.Run({both[0] - middle, both[1] - middle});
    mix[i] = ToFrame(middle + sides.high);
  }
  return mix;
}

Stereo Master(Stereo mix, double loudness, double ceiling) {
  Compress(mix);
  Stereo out;
  double push = loudness - Loudness(mix);
  for (int pass = 0; pass < 3; ++pass) {  // repeated, because the limiter lowers the loudness again
    out = mix;
    const auto gain = static_cast<float>(Gain(push));
    for (Frame& frame : out)
      for (float& value : frame) value *= gain;
    Limit(out, Gain(ceiling));
    push += loudness - Loudness(out);
  }
  return out;
}
