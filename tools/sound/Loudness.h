#pragma once
#include "Signal.h"

// Integrated loudness in LUFS, after ITU-R BS.1770.
double Loudness(const Stereo& sound);

// Height of the wave around frame i, also between the samples.
float TruePeak(const Stereo& sound, std::size_t i);
