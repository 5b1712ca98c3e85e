#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class DynamicContextImage;

// Shows the covers of the player's songs in random order, with a fade between them. Two images are used in turns. The
// animation calls OnTriggerArtworkChange for the image that is hidden now.
class AlbumArtworkFader final : public Component {
 public:
  void Setup(std::vector<Ptr<config::BeatmapTemplate>> owned);
  void AddBeatmap(const Ptr<config::BeatmapTemplate>& beatmap) { beatmaps.push_back(beatmap); }
  void OnTriggerArtworkChange(int artworkIndex) { SetNextArtwork(artworkIndex); }

 private:
  void SetNextArtwork(int artworkIndex);

  Ref<DynamicContextImage> artworkElementA, artworkElementB;

  std::vector<Ptr<config::BeatmapTemplate>> beatmaps;
  std::size_t nextBeatmapIndex = 0;

 public:
  using Self = AlbumArtworkFader;
  using Authored = Fields<Component, &Self::artworkElementA, &Self::artworkElementB, &Self::OnTriggerArtworkChange>;
};

}  // namespace lumaro
