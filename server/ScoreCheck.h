#pragma once
#include "Refusal.h"

namespace lumaro::server {

// Refuses a score that is impossible in the song. Does nothing if one of them is missing.
void CheckScore(const config::BeatmapScore* score, const config::BeatmapTemplate* song);

}  // namespace lumaro::server
