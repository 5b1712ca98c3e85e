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

// The part of a number after its point, from 0 to 1. Much faster than std::floor on machines without newer
// instructions.
inline double Fraction(double value) {
  const double rest = value - static_cast<double>(static_cast<std::int64_t>(value));
  return rest < 0 ? rest + 1 : rest;
}

// The sine of a number of turns, to nine digits. Most of a song consists of sines, and std::sin takes three times as
// long.
inline double Sine(double turns) {
  double part = Fraction(turns + 0.5) - 0.5;
  if (part > 0.25) part = 0.5 - part;
  if (part < -0.25) part = -0.5 - part;
  const double x = kTurn * part, square = x * x;
  double sum = 0;
  for (const double factor : {1 / 156.0, 1 / 110.0, 1 / 72.0, 1 / 42.0, 1 / 20.0, 1 / 6.0})
    sum = (1 - sum) * square * factor;
  return x * (1 - sum);
}

// Falls to 1/e of its value in the given time, one step for each frame.
class Fall {
 public:
  explicit Fall(double seconds) : factor(std::exp(-1 / (seconds * kRate))) {}
  double Next() {
    const double now = value;
    value *= factor;
    return now;
  }

 private:
  double value = 1, factor;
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
