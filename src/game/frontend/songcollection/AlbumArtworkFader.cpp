#include "game/frontend/songcollection/AlbumArtworkFader.h"

#include "core/collections/ListChanges.h"
#include "core/random/QVRandom.h"
#include "game/ui/images/ContextImages.h"

namespace lumaro {

void AlbumArtworkFader::Setup(std::vector<Ptr<config::BeatmapTemplate>> owned) {
  beatmaps = std::move(owned);
  Shuffle(beatmaps);
  SetNextArtwork(0);
  SetNextArtwork(1);
}

void AlbumArtworkFader::SetNextArtwork(int artworkIndex) {
  if (beatmaps.empty()) return;
  DynamicContextImage& image = *(artworkIndex % 2 == 0 ? artworkElementA : artworkElementB);
  image.SetImage({.songTemplate = beatmaps[nextBeatmapIndex % beatmaps.size()]->Song()});
  image.Placement()->SetSiblingIndex(0);
  nextBeatmapIndex = (nextBeatmapIndex + 1) % beatmaps.size();
}

}  // namespace lumaro
