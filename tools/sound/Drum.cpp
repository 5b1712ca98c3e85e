// Renders drums, which sound like paper: a falling sine, filtered noise and, for cymbals, six square waves with
// unrelated pitches.
#include "Instruments.h"

// Adds one hit to what `out` already holds. The sine has its own envelope and bypasses the
// filters, while noise and metal share theirs.
void PlayDrum(const Recipe& r, const Note& note, std::uint32_t seed, Stereo& out) {
  // Play counts the seed up by one for each note, and the multiplier spreads such neighbours far
  // apart.
  Noise random(seed * 2654435761u + 7);
  const double body = r("body", 0) * std::pow(2, note.pitch / 12), drop = r("drop", 0), dropTime = r("droptime", 0.03),
               bodyDecay = r("bodydecay", 0.1);
  const double ring = r("ring", 0), ringRatio = r("ringratio", 1.6), drive = r("drive", 0);
  const double metal = r("metal", 0), metalPitch = r("metalpitch", 540);
  const double noise = r("noise", 0), lowEdge = r("above", 1000), highEdge = r("below", 12000);
  // Soft hits also die away sooner: force 0.5 gives 0.8 of the decay and force 1 gives 1.05.
  const double decay = r("decay", 0.1) * (0.55 + 0.5 * note.force), attack = r("attack", 0.0005);
  const double clapSeconds = r("claps", 0) * 0.011;
  const double rise = r("rise", 0);  // above 0 the sound becomes louder towards its end, and otherwise quieter
  const double force = std::pow(note.force, 1.4) * (1 + 0.08 * random()), spread = r("spread", 0.3);
  static constexpr double kSquares[] = {1, 1.342, 1.2312, 1.6532, 1.9523, 2.1523};
  const double length = rise != 0 ? note.length : std::max(body > 0 ? bodyDecay : 0, decay) * 7 + clapSeconds;

  Filter above, below;
  Fall dropFalls(dropTime), bodyFalls(bodyDecay), noiseFalls(decay);
  double phase = 0, overtone = 0;
  // Play keeps note.at at 0 or above, since a negative start would wrap around in the unsigned
  // cast.
  const auto start = static_cast<std::size_t>(std::llround(note.at * kRate)),
             frames = static_cast<std::size_t>(length * kRate);
  for (std::size_t i = 0; i < frames && start + i < out.size(); ++i) {
    const double t = static_cast<double>(i) / kRate, part = static_cast<double>(i) / static_cast<double>(frames);
    if (i % 32 == 0) {
      // A rise of 2 moves the filter edges from a quarter of their values up to the full ones, and
      // -2 moves them from full down to a quarter.
      const double move = rise > 0 ? std::exp2(rise * (part - 1)) : rise < 0 ? std::exp2(rise * part) : 1;
      above.Set(lowEdge * move, 0.7);
      below.Set(highEdge * move, 0.7);
    }

    double middle = 0;
    if (body > 0) {
      const double advance = body * std::exp2(drop * dropFalls.Next()) / kRate, sounding = bodyFalls.Next();
      // The frequency changes from frame to frame, so the phase has to be added up.
      phase = Fraction(phase + advance);
      overtone = Fraction(overtone + advance * ringRatio);
      middle = (Sine(static_cast<float>(phase)) + ring * Sine(static_cast<float>(overtone)) * sounding) * sounding *
               std::min(1.0, t / 0.0008 + 0.2);
    }
    if (drive > 0) middle = Soften(static_cast<float>(middle * (1 + drive))) / (1 + drive * 0.3);

    double envelope = std::min(1.0, t / attack);
    // With 3 claps, bursts start at 0, 11 and 22 ms. noiseFalls first advances at 33 ms, so the
    // claps take nothing from the tail.
    if (t < clapSeconds) envelope *= std::exp(-std::fmod(t, 0.011) / 0.004);
    else envelope *= noiseFalls.Next();
    if (rise > 0) envelope = part * part * std::min(1.0, (1 - part) * 60);
    if (rise < 0) envelope = (1 - part) * (1 - part);
    double sheet = 0;
    if (metal > 0)
      for (double ratio : kSquares) sheet += Fraction(t * metalPitch * ratio) < 0.5 ? metal / 6 : -metal / 6;

    const double shared = random(), left = random(), right = random();
    // With spread 0 both sides get the same noise, and with 1 each side gets its own.
    above.Run(noise * (shared * (1 - spread) + Pair{left, right} * spread) + sheet);
    below.Run(above.high);
    const double end = std::min(1.0, static_cast<double>(frames - i) / 200);
    out[start + i] = ToFrame(ToPair(out[start + i]) + (middle + below.low * envelope) * force * end);
  }
}
