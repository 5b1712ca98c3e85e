/*
 * Picks one cover from the beatmaps in the game and hands it to the artwork element whenever the
 * component is enabled. If no cover fits, the element is left as it is.
 */
#include "game/frontend/songinfo/SongArtworkSetter.h"

#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/ui/images/SongArtworkElement.h"
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/config/songs.h"

namespace lumaro {

void SongArtworkSetter::OnInjected() {
  // OnEnabled() does nothing before injection, so it is repeated here for a component that is
  // already enabled.
  if (ActiveAndEnabled()) OnEnabled();
}

void SongArtworkSetter::OnEnabled() {
  if (!gameConfig) return;  // the services are not there yet
  if (config::SongTemplate* song = FindSong()) songArtworkElement->Setup(song);
}

config::SongTemplate* SongArtworkSetter::FindSong() const {
  const logic::BeatmapUsageData inGame = logic::GetAllBeatmapsInGame(*gameConfig, *songConfig);
  config::SongTemplate* firstOnDevice = nullptr;
  for (const config::BeatmapTemplate* beatmap : inGame.Beatmaps()) {
    config::SongTemplate* song = beatmap->Song();
    if (!song || !song->CoverArtAsset()) continue;
    if (beatmap->id == preferredBeatmapId) return song;
    assets::EngineAssetBundle* bundle = song->CoverArtAsset()->bundle();
    // A cover without a bundle needs no download. The search goes on after a hit, because the
    // preferred beatmap may come later.
    if (!firstOnDevice && (!bundle || assetBundleQueue->IsAssetBundleOnDevice(bundle))) firstOnDevice = song;
  }
  return firstOnDevice;
}

}  // namespace lumaro
