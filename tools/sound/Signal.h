#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

constexpr double kRate = 48000;  // frames a second
constexpr double kTurn = 2 * std::numbers::pi;

using Frame = std::array<float, 2>;  // left, right
using Stereo = std::vector<Frame>;

inline double Gain(double decibels) { return std::pow(10, decibels / 20); }

// Random numbers from -1 to 1, which are the same on every machine.
class Noise {
 public:
  explicit Noise(std::uint32_t seed) : state(seed) {}
  float operator()() {
    state = state * 1664525u + 1013904223u;
    return static_cast<float>(static_cast<std::int32_t>(state)) / 2147483648.f;
  }

 private:
  std::uint32_t state;
};

// A low pass, band pass and high pass in one. It stays stable while its frequency changes.
class Filter {
 public:
  void Set(double hertz, double resonance) {
    const double g = std::tan(std::numbers::pi * std::clamp(hertz, 15.0, 20000.0) / kRate);
    damping = 1 / resonance;
    a1 = 1 / (1 + g * (g + damping));
    a2 = g * a1;
    a3 = g * a2;
  }
  void SetLike(const Filter& other) {
    a1 = other.a1;
    a2 = other.a2;
    a3 = other.a3;
    damping = other.damping;
  }
  void Run(double in) {
    const double v3 = in - two;
    band = a1 * one + a2 * v3;
    low = two + a2 * one + a3 * v3;
    high = in - damping * band - low;
    one = 2 * band - one;
    two = 2 * low - two;
  }
  double low = 0, band = 0, high = 0;
  double damping = 1;

 private:
  double a1 = 0, a2 = 0, a3 = 0, one = 0, two = 0;
};
