// Renders all instruments with a pitch: one to seven detuned waves, or one wave that modulates another. A low pass
// follows the force of the note and the `light` of the section.
#include "Instruments.h"

namespace {

enum class Shape { Sine, Triangle, Saw, Square };

// Smooths the step of a saw or square wave, which would otherwise add wrong frequencies (aliasing).
double Step(double phase, double advance) {
  if (phase < advance) {
    const double t = phase / advance;
    return t + t - t * t - 1;
  }
  if (phase > 1 - advance) {
    const double t = (phase - 1) / advance;
    return t * t + t + t + 1;
  }
  return 0;
}

// `duty` is the part of a square wave's turn during which it is high. Narrow ones sound like reeds.
double Wave(Shape shape, double phase, double advance, double duty) {
  switch (shape) {
    case Shape::Triangle: return 4 * std::abs(phase - 0.5) - 1;
    case Shape::Saw: return 2 * phase - 1 - Step(phase, advance);
    case Shape::Square:
      return (phase < duty ? 2 - 2 * duty : -2 * duty) + Step(phase, advance) -
             Step(Fraction(phase + 1 - duty), advance);
    case Shape::Sine: break;
  }
  return Sine(phase);
}

struct Oscillator {
  double phase = 0, tune = 1, left = 1, right = 1;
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
    const double strength = isMiddle ? 1 : sides;
    oscillators[k] = {phase, std::pow(2, place * detune / 1200), std::sqrt((1 - pan) / 2 / count) * 1.4 * strength,
                      std::sqrt((1 + pan) / 2 / count) * 1.4 * strength};
  }
  return oscillators;
}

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
  const double vibrato = r("vibrato", 0), breath = r("breath", 0), drive = r("drive", 0);
  const double fm = r("fm", 0) * (0.4 + 0.75 * note.force), fmRatio = r("fmratio", 1), fmDecay = r("fmdecay", 0.3),
               fmKeep = r("fmkeep", 0.15);
  const double bell = r("bell", 0) * note.force, bellRatio = r("bellratio", 4), bellDecay = r("belldecay", 0.08);
  const double open = r("cut", 6000) * std::pow(target / 262, r("track", 0.4)) *
                      std::pow(2, (note.force - 0.8) * r("touch", 1.5) + (note.light - 1) * r("lamp", 2.5));
  const double sweep = note.from > 0 ? 0 : r("sweep", 0), sweepDecay = r("sweepdecay", 0.2), resonance = r("res", 0.75);
  const double vowelLow = r("vowel", 0), vowelHigh = r("vowel2", 1100);
  const double force = std::pow(note.force, 1.3) * (1 + 0.06 * noise());
  const auto shape = static_cast<Shape>(static_cast<int>(r("shape", 0)));
  const double duty = r("duty", 0.5);
  std::vector<Oscillator> oscillators = Spread(r, noise);
  const double vibratoHertz = 5.3 * (1 + 0.08 * noise());

  Filter first[2], second[2], vowels[2][2];
  Fall levelFalls(decay), releaseFalls(release), fmFalls(fmDecay), bellFalls(bellDecay), breathFalls(0.04);
  double modulator = 0, chime = 0, pitch = target;
  const auto start = static_cast<std::size_t>(std::llround(note.at * kRate)),
             frames = static_cast<std::size_t>((held + release * 6) * kRate);
  for (std::size_t i = 0; i < frames && start + i < out.size(); ++i) {
    const double t = static_cast<double>(i) / kRate;
    if (i % 16 == 0) {  // values that change slowly
      const double wave = vibrato * std::clamp((t - 0.22) * 3, 0.0, 1.0) * std::sin(kTurn * vibratoHertz * t) / 100;
      pitch = target * std::pow(2, (slide * std::exp(-t / glide) + wave) / 12);
      for (std::size_t side = 0; side < 2; ++side) {
        first[side].Set(open * std::pow(2, sweep * std::exp(-t / sweepDecay)), resonance);
        second[side].SetLike(first[side]);
        if (vowelLow > 0) {
          vowels[side][0].Set(vowelLow, 6);
          vowels[side][1].Set(vowelHigh, 9);
        }
      }
    }

    double level = t < attack ? t / attack : sustain + (1 - sustain) * levelFalls.Next();
    if (t > held) level *= releaseFalls.Next() * std::min(1.0, static_cast<double>(frames - i) / 200);
    const double advance = pitch / kRate;
    const double bend = fm > 0 ? fm * (fmKeep + (1 - fmKeep) * fmFalls.Next()) * Sine(modulator) / kTurn : 0;
    modulator = Fraction(modulator + advance * fmRatio);
    chime = Fraction(chime + advance * bellRatio);

    double middle = 0;
    if (bell != 0) middle = bell * bellFalls.Next() * Sine(chime);
    if (breath != 0) middle += breath * noise() * (0.3 + breathFalls.Next());
    double sides[2] = {middle, middle};
    for (Oscillator& each : oscillators) {
      const double phase = bend != 0 ? Fraction(each.phase + bend) : each.phase;
      const double value = Wave(shape, phase, advance, duty);
      sides[0] += value * each.left;
      sides[1] += value * each.right;
      each.phase = Fraction(each.phase + advance * each.tune);
    }
    for (std::size_t side = 0; side < 2; ++side) {
      double value = drive > 0 ? std::tanh(sides[side] * (1 + drive)) / (1 + drive * 0.5) : sides[side];
      first[side].Run(value);
      second[side].Run(first[side].low);
      value = second[side].low;
      if (vowelLow > 0) {
        for (Filter& vowel : vowels[side]) vowel.Run(value);
        value = value * 0.25 + vowels[side][0].band * 0.3 + vowels[side][1].band * 0.2;
      }
      out[start + i][side] += static_cast<float>(value * level * force);
    }
  }
}
