/*
 * Measures how loud a sound is as a whole and how high its wave reaches around one frame. The two
 * functions share no state.
 */
#include "Loudness.h"

double Loudness(const Stereo& sound) {
  constexpr std::size_t kTenth = 4800;
  std::vector<double> tenths(sound.size() / kTenth + 1);
  Pair x1 = 0, x2 = 0, y1 = 0, y2 = 0, z1 = 0, z2 = 0;
  for (std::size_t i = 0; i < sound.size(); ++i) {  // the two filters of the standard, for 48 kHz
    const Pair x = ToPair(sound[i]);
    const Pair y = 1.53512485958697 * x - 2.69169618940638 * x1 + 1.19839281085285 * x2 + 1.69065929318241 * y1 -
                   0.73248077421585 * y2;
    // The second filter takes y as its input, so y1 and y2 are past outputs of the first filter
    // and past inputs of this one. They may move on only after this line.
    const Pair z = y - 2 * y1 + y2 + 1.99004745483398 * z1 - 0.99007225036621 * z2;
    x2 = x1;
    x1 = x;
    y2 = y1;
    y1 = y;
    z2 = z1;
    z1 = z;
    tenths[i / kTenth] += (z[0] * z[0] + z[1] * z[1]) / kTenth;
  }
  std::vector<double> blocks;  // blocks of 0.4 s, which overlap
  // Leaves out the last tenth, which may be incomplete. A sound below 0.4 s has no blocks, and its
  // result is about -120.7.
  for (std::size_t i = 0; i + 4 < tenths.size(); ++i)
    blocks.push_back((tenths[i] + tenths[i + 1] + tenths[i + 2] + tenths[i + 3]) / 4);
  double gate = 1e-7, mean = 0;  // first -70 LUFS, then 10 LU below the first result
  for (int pass = 0; pass < 2; ++pass, gate = mean / 10) {
    double sum = 0, count = 1e-9;
    for (double block : blocks) {
      if (block <= gate) continue;
      sum += block;
      ++count;
    }
    mean = sum / count;
  }
  return -0.691 + 10 * std::log10(mean + 1e-12);
}

float TruePeak(const Stereo& sound, std::size_t i) {
  static const auto kBetween = [] {  // filters for the wave at one, two and three quarters between two samples
    std::array<std::array<float, 12>, 3> taps{};
    for (std::size_t phase = 0; phase < 3; ++phase)
      for (std::size_t k = 0; k < 12; ++k) {
        // The distance always includes a quarter, a half or three quarters of a sample, so x is
        // never 0 in the division below.
        const double x = std::numbers::pi * (static_cast<double>(k) - 5 - static_cast<double>(phase + 1) / 4);
        taps[phase][k] = static_cast<float>(std::sin(x) / x * (0.5 + 0.5 * std::cos(x / 6.5)));
      }
    return taps;
  }();
  float peak = std::max(std::abs(sound[i][0]), std::abs(sound[i][1]));
  // The filters reach from 5 frames before i to 6 after it, so close to either end only the sample
  // itself counts.
  if (i < 5 || i + 7 > sound.size()) return peak;
  for (std::size_t side : {0, 1})
    for (const auto& taps : kBetween) {
      float sum = 0;
      for (std::size_t k = 0; k < 12; ++k) sum += taps[k] * sound[i + k - 5][side];
      peak = std::max(peak, std::abs(sum));
    }
  return peak;
}
