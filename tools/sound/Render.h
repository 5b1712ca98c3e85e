#pragma once
#include "Instruments.h"
#include "Score.h"

// A whole song, mastered.
Stereo RenderSong(const Score& score, const Instruments& instruments);

// One of the game's own sounds: a section of a score, as loud as sounds are kept in banks.
Stereo RenderEffect(const Score& score, const Section& section, const Instruments& instruments);
