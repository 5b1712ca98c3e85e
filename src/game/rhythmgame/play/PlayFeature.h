#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Binds the services for playing a song: notes, judgement, score and states. SongStart starts the song.
// The song's container must also have these services:
// - logic::GameSetup
// - the visible parts: IRhythmGameTrack, IRhythmGameAccuracyTarget, IRhythmGameBeatLines, IInteractionVisualFactory,
//   RhythmGameAsset, IRhythmGameHUD and IRhythmGameScreens; optionally IRhythmGameMissMarkers and
//   IRhythmGameTutorialOverlay
// - IRhythmGameFlowListener, which gets the result
struct PlayFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void BindNotes(DiContainer& song);  // a part of BindSong: the notes on their track, without judge and touches
  static void BindSong(DiContainer& song);
};

}  // namespace lumaro
