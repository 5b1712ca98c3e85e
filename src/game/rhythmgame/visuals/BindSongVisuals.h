#pragma once
#include "model/config.fwd.h"

namespace lumaro {

class TemplateCopies;

// What is seen of a song: makes track, perfect zone, beat lines and crosses from the templates that the configuration
// names, and binds them with all that lends notes their looks. After BindSong, which says what it expects. When track
// and notes are there, IInteractionVisualFactory is still to be told: Initialise, then PrepareVisualsForInteractions.
void BindSongVisuals(DiContainer& song, const config::GameConfig& gameConfig, TemplateCopies& copies);

}  // namespace lumaro
