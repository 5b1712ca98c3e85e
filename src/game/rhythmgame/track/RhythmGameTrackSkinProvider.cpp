/*
 * Chooses the track skin of a song by early returns, so the order of the checks is the order of
 * priority.
 */
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/song/GameSetup.h"
#include "model/config/songs.h"

namespace lumaro {

static config::SongGenreTemplate* GenreOf(const config::SongTemplate* song) {
  // Only the first tag counts, even if the song has several.
  if (!song) return nullptr;
  const auto tags = song->GenreTags();
  return tags.empty() ? nullptr : logic::GetGenreTemplate(tags[0]);
}

Ptr<RhythmGameTrackSkinProvider::TrackSkin> RhythmGameTrackSkinProvider::CalculateTrackSkin(
    const logic::GameSetup& gameSetup, logic::UserTrackSkins* userTrackSkins) {
  // This comes before the override, so a setup without a beatmap has no skin even if it names one.
  if (!gameSetup.BeatMap) return nullptr;
  if (gameSetup.TrackSkinOverride) return gameSetup.TrackSkinOverride;
  // Without a player's collection, a genre or a selection in it, the code goes on to the plain
  // skin.
  if (const auto* genre = GenreOf(gameSetup.BeatMap->Song()); userTrackSkins && genre)
    if (TrackSkin* selected = userTrackSkins->GetSelectedTrackSkinForGenre(genre)) return selected;
  auto plain = New<TrackSkin>();
  plain->showSongAlbumArt = true;
  // without its own pictures, the white default ones are tinted with the song's colours
  plain->perfectBarTintable = true;
  return plain;
}

}  // namespace lumaro
