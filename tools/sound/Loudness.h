#pragma once
#include "Signal.h"

// Returns the integrated loudness in LUFS, as defined by ITU-R BS.1770.
double Loudness(const Stereo& sound);

// Returns the peak of the wave around frame i, including the wave between the samples.
float TruePeak(const Stereo& sound, std::size_t i);
