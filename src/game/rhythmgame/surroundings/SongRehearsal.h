#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class HitBursts;
class IRhythmGameMissMarkers;
struct VisualIntensityChange_Event;

// Draws everything once behind the loading screen: a note of each kind, and the effects of hits, misses and streaks.
// Graphics drivers compile a shader when it is first used. During a song, this would stop the picture for a moment.
// Afterwards, it removes everything.
class SongRehearsal final : public Object {
 public:
  Task<> PreWarmShaders();  // call this when the notes have their visuals, before the song

 private:
  std::vector<Ref<Interaction>> OneNoteOfEachKind() const;
  void ShowEffects();
  void ClearEffects();

  Inject<GameInteractionController> gameInteractionController;
  Inject<IRhythmGameTrack> trackView;
  Inject<IRhythmGameMissMarkers> missMarkers;
  Inject<HitBursts> hitBursts{optional};
  Inject<Signal<VisualIntensityChange_Event>> visualIntensityChange;
};

}  // namespace lumaro
