#include "game/rhythmgame/surroundings/SongRehearsal.h"

#include "engine/assets/SceneManager.h"
#include "engine/loop/FramePace.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/surroundings/background/PlasmaVortexVfx.h"
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/notes/HitBursts.h"

namespace lumaro {

static constexpr int kFrames = 3;  // particles appear after one frame, and fades start after another one
static constexpr int kHighestIntensity = 3;

Task<> SongRehearsal::PreWarmShaders() {
  const std::vector<Ref<Interaction>> notes = OneNoteOfEachKind();
  ShowEffects();
  for (const Ref<Interaction>& note : notes) note->TickVisual(note->Info().StartExecuteTime);
  FramePace::StopHurrying();  // while loading hurries, most frames draw no picture, and so compile no shader
  for (int frame = 0; frame < kFrames; ++frame) co_await NextFrame();
  for (const Ref<Interaction>& note : notes) note->Reset();
  ClearEffects();
}

std::vector<Ref<Interaction>> SongRehearsal::OneNoteOfEachKind() const {
  auto kindOf = [](const Interaction& note) {
    return std::tuple(note.Info().InteractionType, note.CollectableType(), note.Info().SwitchHoldOverlapsWithAnother);
  };
  std::vector<Ref<Interaction>> chosen;
  for (const Ref<Interaction>& note : gameInteractionController->Interactions())
    if (std::ranges::none_of(chosen, [&](const Ref<Interaction>& other) { return kindOf(*other) == kindOf(*note); }))
      chosen.push_back(note);
  return chosen;
}

void SongRehearsal::ShowEffects() {
  visualIntensityChange->Dispatch({kHighestIntensity, /*Instant=*/false});
  for (RhythmGameSceneBG* background : FindComponents<RhythmGameSceneBG>()) background->EnableForPreWarm();
  for (PlasmaVortexVfx* vortex : FindComponents<PlasmaVortexVfx>()) vortex->EnableForPrewarm();
  if (hitBursts) hitBursts->Show(/*laneIndex=*/0);
  missMarkers->Show(0, 0, 0, /*travelTimeModifier=*/1);
  if (IRhythmGameLanesFeedback* lanes = trackView->LanesFeedback()) {
    lanes->HighlightLaneTemporarily(0, 0, Color{});
    lanes->HighlightMissLane(1, 0, Color{});
  }
}

void SongRehearsal::ClearEffects() {
  visualIntensityChange->Dispatch({0, /*Instant=*/true});
  for (RhythmGameSceneBG* background : FindComponents<RhythmGameSceneBG>()) background->DisableForPreWarm();
  for (PlasmaVortexVfx* vortex : FindComponents<PlasmaVortexVfx>()) vortex->DisableForPrewarm();
  if (hitBursts) hitBursts->Clear();
  missMarkers->Reset();
  if (IRhythmGameLanesFeedback* lanes = trackView->LanesFeedback()) lanes->ResetHighlights();
}

}  // namespace lumaro
