#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The play of a song: notes, judgement, score and its course. SongStart begins it.
// BindSong expects the song's container to hold as well
// - the play: logic::GameSetup
// - what is seen: IRhythmGameTrack, IRhythmGameAccuracyTarget, IRhythmGameBeatLines, IInteractionVisualFactory,
//   RhythmGameAsset, IRhythmGameHUD and IRhythmGameScreens; optionally IRhythmGameMissMarkers and
//   IRhythmGameTutorialOverlay
// - the listener for the song's outcome: IRhythmGameFlowListener
struct PlayFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
