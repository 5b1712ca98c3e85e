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

// The left and the right value, which the processor computes at once.
using Pair = double __attribute__((ext_vector_type(2)));
inline Pair ToPair(const Frame& frame) { return {frame[0], frame[1]}; }
inline Frame ToFrame(Pair pair) { return {static_cast<float>(pair[0]), static_cast<float>(pair[1])}; }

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

// The part of a number after its point, from 0 to 1. The compiler computes several at once, unlike with std::floor on
// machines without newer instructions.
template <class Number>
Number Fraction(Number value) {
  const Number rest = value - static_cast<Number>(static_cast<std::int32_t>(value));
  return rest < 0 ? rest + 1 : rest;
}

// The sine of a part of a turn, from 0 to 1, to seven digits. Most of a song consists of sines, and the compiler
// computes several at once.
inline float Sine(float turn) {
  const float mirrored = 0.5f - turn;  // has the same sine
  const float quarter = std::max(std::min(mirrored, 0.5f - mirrored), -0.5f - mirrored);
  const float x = static_cast<float>(kTurn) * quarter, square = x * x;
  float sum = 0;
  for (const float factor : {1 / 110.f, 1 / 72.f, 1 / 42.f, 1 / 20.f, 1 / 6.f}) sum = (1 - sum) * square * factor;
  return x * (1 - sum);
}

// Rounds off loud values like std::tanh, to four digits.
inline float Soften(float value) {
  const float x = std::clamp(value, -5.f, 5.f), square = x * x;
  return x * (135135 + square * (17325 + square * (378 + square))) /
         (135135 + square * (62370 + square * (3150 + square * 28)));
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

// A low pass, band pass and high pass in one, for both sides. It stays stable while its frequency changes.
class Filter {
 public:
  Filter() = default;
  Filter(double hertz, double resonance) { Set(hertz, resonance); }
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
  void Run(Pair in) {
    const Pair rest = in - two, rise = a2 * one + a3 * rest;
    band = a1 * one + a2 * rest;
    low = two + rise;
    high = in - damping * band - low;
    one = 2 * band - one;
    two = low + rise;
  }
  Pair low = 0, band = 0, high = 0;
  Pair damping = 1;

 private:
  Pair a1 = 0, a2 = 0, a3 = 0;
  Pair one = 0, two = 0;
};
