#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

class TemplateCopies;

// What is seen of a song: track, perfect zone, beat lines and miss markers, copied from the templates that the
// configuration names, and all that gives notes their looks. BindSong comes after PlayFeature::BindSong.
// Once track and notes exist, the caller calls Initialise and PrepareVisualsForInteractions of
// IInteractionVisualFactory.
struct VisualsFeature {
  static void RegisterTypes();
  static void BindSong(DiContainer& song, const config::GameConfig& gameConfig, TemplateCopies& copies);
};

}  // namespace lumaro
