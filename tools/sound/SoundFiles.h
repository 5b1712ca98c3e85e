#pragma once
#include <cstdint>
#include <vector>

#include "Signal.h"

std::vector<std::uint8_t> ToWav(const Stereo& sound);     // 16 bits: short sounds, and to listen to
std::vector<std::uint8_t> ToVorbis(const Stereo& sound);  // a tenth of the size: songs
