#pragma once
#include "Instruments.h"
#include "Score.h"

// Renders a whole song at its final loudness.
Stereo RenderSong(const Score& score, const Instruments& instruments);

// Renders one of the game's own sounds, which is a section of a score, at the loudness of sounds in banks.
Stereo RenderEffect(const Score& score, const Section& section, const Instruments& instruments);
