#pragma once
#include <cstdint>
#include <vector>

#include "Signal.h"

std::vector<std::uint8_t> ToWav(const Stereo& sound);     // with 16 bits, for short sounds and for listening
std::vector<std::uint8_t> ToVorbis(const Stereo& sound);  // a tenth of the size, for songs
