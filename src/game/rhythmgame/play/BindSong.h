#pragma once

namespace lumaro {

// The services of one song, as the song's own context binds them. The context itself adds
// - the play: logic::GameSetup
// - what is seen: IRhythmGameTrack, IRhythmGameAccuracyTarget, IRhythmGameBeatLines, IInteractionVisualFactory,
// RhythmGameAsset,
//   IRhythmGameHUD and IRhythmGameScreens; where they exist also IRhythmGameMissMarkers and IRhythmGameTutorialOverlay
// - who hears how the song went: IRhythmGameFlowListener
// All else comes from the app and the session. SongStart then begins the song.
void BindSong(DiContainer& song);

}  // namespace lumaro
