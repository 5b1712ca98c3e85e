#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class DynamicContextImage;

// The covers of the player's songs in random order, each fading into the next. Two images take turns; the animation
// calls OnTriggerArtworkChange for the one that has just faded out.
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
