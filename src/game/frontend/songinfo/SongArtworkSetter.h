#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class AppAssetBundleQueue;
class SongArtworkElement;

// Shows a cover as decoration. It is the cover of the preferred beatmap, or else the first one that needs no download.
class SongArtworkSetter final : public Component {
 public:
  void OnInjected() override;
  void OnEnabled() override;

 private:
  config::SongTemplate* FindSong() const;

  Inject<AppAssetBundleQueue> assetBundleQueue;
  Inject<config::GameConfig> gameConfig;
  Inject<songconfig::SongConfig> songConfig;

  Ref<SongArtworkElement> songArtworkElement;
  std::uint32_t preferredBeatmapId = 0;  // 0: no preference

 public:
  using Authored = Fields<Component, &SongArtworkSetter::songArtworkElement, &SongArtworkSetter::preferredBeatmapId>;
};

}  // namespace lumaro
