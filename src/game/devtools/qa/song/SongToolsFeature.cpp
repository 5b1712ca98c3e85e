/*
 * Binds the tools into a song's container. BindSong already calls BindFlawlessPlay, so a container
 * needs only one of the two.
 */
#include "game/devtools/qa/song/SongToolsFeature.h"

#include "game/devtools/qa/song/FlawlessPlay.h"
#include "game/devtools/qa/song/SongToolEntries.h"
#include "game/rhythmgame/play/ScriptedFinger.h"

namespace lumaro {

void SongToolsFeature::BindFlawlessPlay(DiContainer& song) {
  song.Bind<ScriptedFinger>();
  song.Bind<FlawlessPlay>();
}

void SongToolsFeature::BindSong(DiContainer& song) {
  BindFlawlessPlay(song);
  song.Bind<SongToolEntries>();
}

}  // namespace lumaro
