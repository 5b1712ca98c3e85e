#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

class TemplateCopies;

// Binds the visible parts of a song: the track, the perfect zone, beat lines, miss markers and the visuals of notes.
// They are copies of templates from the configuration. Call BindSong after PlayFeature::BindSong. When the track and
// the notes exist, call Initialise and PrepareVisualsForInteractions of IInteractionVisualFactory.
struct VisualsFeature {
  static void RegisterTypes();
  static void BindSong(DiContainer& song, const logic::GameSetup& setup, const config::GameConfig& gameConfig,
                       TemplateCopies& copies);
};

}  // namespace lumaro
