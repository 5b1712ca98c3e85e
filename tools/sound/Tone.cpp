// Renders all instruments with a pitch: one to seven detuned waves, or one wave that modulates another. A low pass
// follows the force of the note and the `light` of the section.
#include "Instruments.h"

namespace {

// A note is computed in pieces of 16 frames. Its pitch and its filters change from piece to piece. The loops over a
// piece have no branches, so that the compiler computes several frames at once.
constexpr std::size_t kPiece = 16;
using Piece = std::array<float, kPiece>;

// Returns the next values of a phase, which is a part of a turn. It moves by `advance` from frame to frame.
Piece Turn(double& phase, double advance) {
  Piece phases;
  const float start = static_cast<float>(phase), step = static_cast<float>(advance);
  for (std::size_t i = 0; i < kPiece; ++i) phases[i] = Fraction(start + static_cast<float>(i) * step);
  phase = Fraction(phase + advance * kPiece);
  return phases;
}

Piece Take(Fall& fall) {
  Piece values;
  for (float& value : values) value = static_cast<float>(fall.Next());
  return values;
}

enum class Shape { Sine, Triangle, Saw, Square };

// `duty` is the part of a square wave's turn during which it is high. Narrow ones sound like reeds.
Piece Wave(Shape shape, const Piece& phases, float advance, float duty) {
  const float framesInTurn = 1 / advance;
  // Smooths the step of a saw or square wave, which would otherwise add wrong frequencies (aliasing).
  const auto step = [=](float phase) {
    const float after = std::max(0.f, 1 - phase * framesInTurn);
    const float before = std::max(0.f, 1 - (1 - phase) * framesInTurn);
    return before * before - after * after;
  };
  Piece wave;
  const auto fill = [&](auto valueAt) {
    for (std::size_t i = 0; i < kPiece; ++i) wave[i] = valueAt(phases[i]);
  };
  switch (shape) {
    case Shape::Sine: fill(Sine); break;
    case Shape::Triangle: fill([](float phase) { return 4 * std::abs(phase - 0.5f) - 1; }); break;
    case Shape::Saw: fill([=](float phase) { return 2 * phase - 1 - step(phase); }); break;
    case Shape::Square:
      fill([=](float phase) {
        return (phase < duty ? 2 - 2 * duty : -2 * duty) + step(phase) - step(Fraction(phase + 1 - duty));
      });
  }
  return wave;
}

struct Oscillator {
  double phase = 0, tune = 1;
  float sides[2] = {1, 1};
};

// Places the waves in pairs to the left and right, so that no instrument leans to one side. The one in the middle
// always starts at the same point: otherwise some notes would lose their lowest tone, because the waves cancel each
// other.
std::vector<Oscillator> Spread(const Recipe& recipe, Noise& noise) {
  std::vector<Oscillator> oscillators(static_cast<std::size_t>(recipe("voices", 1)));
  const double count = static_cast<double>(oscillators.size()), spread = recipe("spread", 0.7),
               detune = recipe("detune", 0), sides = recipe("sides", 1);
  for (std::size_t k = 0; k < oscillators.size(); ++k) {
    const double place = count > 1 ? 2.0 * static_cast<double>(k) / (count - 1) - 1 : 0;
    const bool isMiddle = std::abs(place) < 0.01;
    const double phase = isMiddle ? recipe("start", 0) : noise() * 0.5 + 0.5;
    const double pan = (std::min(k, oscillators.size() - 1 - k) % 2 ? -place : place) * spread;
    const double strength = (isMiddle ? 1 : sides) * 1.4;
    oscillators[k] = {
        phase,
        std::pow(2, place * detune / 1200),
        {static_cast<float>(std::sqrt((1 - pan) / 2 / count) * strength),
         static_cast<float>(std::sqrt((1 + pan) / 2 / count) * strength)}};
  }
  return oscillators;
}

// All waves of a note, before its filters.
class Waves {
 public:
  Waves(const Recipe& r, float force, Noise& noise)
      : shape(static_cast<Shape>(static_cast<int>(r("shape", 0)))),
        duty(static_cast<float>(r("duty", 0.5))),
        breath(static_cast<float>(r("breath", 0))),
        drive(static_cast<float>(r("drive", 0))),
        bell(static_cast<float>(r("bell", 0)) * force),
        bellRatio(r("bellratio", 4)),
        fm(static_cast<float>(r("fm", 0) / kTurn) * (0.4f + 0.75f * force)),
        fmKeep(static_cast<float>(r("fmkeep", 0.15))),
        fmRatio(r("fmratio", 1)),
        fmFalls(r("fmdecay", 0.3)),
        bellFalls(r("belldecay", 0.08)),
        oscillators(Spread(r, noise)),
        noise(noise) {}

  // Returns the next piece of the left and the right side. `advance` is the part of a turn that a frame takes.
  std::array<Piece, 2> Next(double advance) {
    Piece middle{};
    if (bell != 0) {
      const Piece chimes = Turn(chime, advance * bellRatio), falls = Take(bellFalls);
      for (std::size_t i = 0; i < kPiece; ++i) middle[i] = bell * falls[i] * Sine(chimes[i]);
    }
    if (breath != 0)
      for (float& value : middle) value += breath * noise() * (0.3f + static_cast<float>(breathFalls.Next()));
    Piece bend{};
    if (fm > 0) {
      const Piece turns = Turn(modulator, advance * fmRatio), falls = Take(fmFalls);
      for (std::size_t i = 0; i < kPiece; ++i) bend[i] = fm * (fmKeep + (1 - fmKeep) * falls[i]) * Sine(turns[i]);
    }

    std::array<Piece, 2> sides = {middle, middle};
    for (Oscillator& each : oscillators) {
      Piece phases = Turn(each.phase, advance * each.tune);
      if (fm > 0)
        for (std::size_t i = 0; i < kPiece; ++i) phases[i] = Fraction(phases[i] + bend[i]);
      const Piece wave = Wave(shape, phases, static_cast<float>(advance), duty);
      for (std::size_t side : {0, 1})
        for (std::size_t i = 0; i < kPiece; ++i) sides[side][i] += wave[i] * each.sides[side];
    }
    if (drive > 0)
      for (Piece& side : sides)
        for (float& value : side) value = Soften(value * (1 + drive)) / (1 + drive * 0.5f);
    return sides;
  }

 private:
  Shape shape;
  float duty, breath, drive;
  float bell;
  double bellRatio;
  float fm, fmKeep;  // the strength of the modulation in turns, and the part of it that remains
  double fmRatio;
  Fall fmFalls, bellFalls, breathFalls{0.04};
  double modulator = 0, chime = 0;
  std::vector<Oscillator> oscillators;
  Noise& noise;
};

}  // namespace

void PlayTone(const Recipe& r, const Note& note, std::uint32_t seed, Stereo& out) {
  Noise noise(seed * 2654435761u + 1);
  constexpr double kLastRelease = 0.45;
  const double attack = r("attack", 0.003), decay = r("decay", 0.4), sustain = r("sustain", 0),
               release = std::max(r("release", 0.08), note.isLast ? kLastRelease : 0);
  const double held = std::max(note.length * r("gate", 0.95), r("least", 0.05));
  const double target = 440 * std::pow(2, (note.pitch + 0.015 * noise() - 69) / 12);
  const double scoop = note.follows ? 0 : r("scoop", 0);
  const double slide = note.from > 0 ? note.from - note.pitch : -scoop, glide = r("glide", 0.04);
  const double vibrato = r("vibrato", 0);
  const double open = r("cut", 6000) * std::pow(target / 262, r("track", 0.4)) *
                      std::pow(2, (note.force - 0.8) * r("touch", 1.5) + (note.light - 1) * r("lamp", 2.5));
  const double sweep = note.from > 0 ? 0 : r("sweep", 0), sweepDecay = r("sweepdecay", 0.2), resonance = r("res", 0.75);
  const bool hasVowel = r("vowel", 0) > 0;
  const double force = std::pow(note.force, 1.3) * (1 + 0.06 * noise());
  Waves waves(r, note.force, noise);
  const double vibratoHertz = 5.3 * (1 + 0.08 * noise());

  Filter first, second, vowels[] = {{r("vowel", 0), 6}, {r("vowel2", 1100), 9}};
  Fall levelFalls(decay), releaseFalls(release);
  const auto start = static_cast<std::size_t>(std::llround(note.at * kRate)),
             frames = static_cast<std::size_t>((held + release * 6) * kRate),
             end = std::min(frames, out.size() - std::min(start, out.size()));
  for (std::size_t at = 0; at < end; at += kPiece) {
    const double now = static_cast<double>(at) / kRate;
    const double wave = vibrato * std::clamp((now - 0.22) * 3, 0.0, 1.0) * std::sin(kTurn * vibratoHertz * now) / 100;
    const double pitch = target * std::exp2((slide * std::exp(-now / glide) + wave) / 12);
    first.Set(open * std::exp2(sweep * std::exp(-now / sweepDecay)), resonance);
    second.SetLike(first);

    const std::array<Piece, 2> sides = waves.Next(pitch / kRate);
    for (std::size_t i = at; i < std::min(at + kPiece, end); ++i) {
      const double t = static_cast<double>(i) / kRate;
      double level = t < attack ? t / attack : sustain + (1 - sustain) * levelFalls.Next();
      if (t > held) level *= releaseFalls.Next() * std::min(1.0, static_cast<double>(frames - i) / 200);
      first.Run({sides[0][i - at], sides[1][i - at]});
      second.Run(first.low);
      Pair value = second.low;
      if (hasVowel) {
        for (Filter& vowel : vowels) vowel.Run(value);
        value = value * 0.25 + vowels[0].band * 0.3 + vowels[1].band * 0.2;
      }
      out[start + i] = ToFrame(ToPair(out[start + i]) + value * level * force);
    }
  }
}
