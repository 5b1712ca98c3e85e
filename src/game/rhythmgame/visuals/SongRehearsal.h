#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class HitBursts;
class IRhythmGameMissMarkers;
struct VisualIntensityChange_Event;

// Graphics drivers prepare a way of drawing when it is first asked for, and the picture stands still meanwhile. So
// behind the loading screen one note of each kind, and all that a hit, a miss and a streak bring, is drawn once.
// Nothing of it is left.
class SongRehearsal final : public Object {
 public:
  Task<> PreWarmShaders();  // when the notes have their visuals, before the song begins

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
