#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"

#include "logic/song/GameSetup.h"

namespace lumaro {

Ptr<RhythmGameTrackSkinProvider::TrackSkin> RhythmGameTrackSkinProvider::CalculateTrackSkin(const logic::GameSetup& gameSetup) {
  if (!gameSetup.BeatMap) return nullptr;
  if (gameSetup.TrackSkinOverride) return gameSetup.TrackSkinOverride;
  auto plain = New<TrackSkin>();
  plain->showSongAlbumArt = true;
  return plain;
}

}  // namespace lumaro
