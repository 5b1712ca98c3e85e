/*
 * Fills the test screen with a song's gradient and details. The overload that takes an id looks
 * the song up and passes it to the other one, which remembers the id for RefreshCurrentSong.
 */
#include "game/devtools/authoring/colours/PlaySongScreenTesting.h"

#include "game/config/values/SongExtensions.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/shapes/GradientCore.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void PlaySongScreenTesting::SetSong(std::uint32_t id) {
  if (config::SongTemplate* song = songConfig->GetSongById(id)) SetSong(*song);
}

void PlaySongScreenTesting::SetSong(config::SongTemplate& song) {
  songTemplateId = song.id;
  if (background) background->SetGradient(SongExtensions::GetColorGradient(&song));
  const config::BeatmapTemplate* beatmap = nullptr;
  // The first beatmap of the song decides the variant. Songs are compared by address, so a copy of
  // a configured song would find no beatmap.
  for (const config::BeatmapTemplate& each : songConfig->Beatmaps)
    if (!beatmap && each.Song() == &song) beatmap = &each;
  for (const Ref<SongInfoElement>& element : songInfoElements)
    if (element) element->Setup(song, logic::GetBeatmapVariant(beatmap));
}

}  // namespace lumaro
