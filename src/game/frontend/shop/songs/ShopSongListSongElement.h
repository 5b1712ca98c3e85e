#pragma once
#include "engine/scene/Component.h"
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.h"

namespace lumaro::logic {
class LikedBeatmapsSystem;
class UserBeatmaps;
}  // namespace lumaro::logic

namespace lumaro {

class AnimSequencer;
class FlowMultiToggle;
class SongInfoElement;
class UIButton;

struct ShopSongListChangedEvent {  // fired when another song plays
  Ptr<config::BeatmapTemplate> NewBeatmap;
};

// Implemented by screens that list songs and play one of them.
class IShopSongListElementProvider {
 public:
  virtual ~IShopSongListElementProvider() = default;
  virtual void SongPreviewClicked(config::BeatmapTemplate& beatmap) = 0;
  virtual config::BeatmapTemplate* GetCurrentBeatmapPlaying() const = 0;
  virtual bool CanLikeSongs() const { return false; }
  virtual void LikeToggleClicked(config::BeatmapTemplate& beatmap) {}
};

// One song that an item can give. A tap plays its music. Template: Managed/shop/Song. States: Playing, Liked, Owned,
// Featured.
class ShopSongListSongElement final : public Component {
 public:
  void Setup(config::BeatmapTemplate& beatmap, Ref<IShopSongListElementProvider> provider, bool featured);
  void MarkLiked(bool liked);
  config::BeatmapTemplate* Beatmap() const { return beatmapTemplate.get(); }

  // For a newly won song: hides the "owned" mark, so that it can appear with an animation.
  void PrepareForJustUnlockedAnimation();
  Task<> PlayJustUnlockedAniCoroutine();
  void OnInjected() override;

 private:
  void UpdatePlayingState();

  Inject<Signal<ShopSongListChangedEvent>> songListChanged;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::LikedBeatmapsSystem> likedBeatmapsSystem;

  Ref<SongInfoElement> songInfo;
  Ref<FlowMultiToggle> playingState;
  Ref<UIButton> previewButton, toggleLikeButton;
  Ref<CanvasGroup> unlockIconAlpha;
  Ref<AnimSequencer> justUnlockedAni;
  Ptr<config::BeatmapTemplate> beatmapTemplate;
  Ref<IShopSongListElementProvider> songListProvider;

 public:
  using Self = ShopSongListSongElement;
  using Authored = Fields<Component, &Self::songInfo, &Self::playingState, &Self::previewButton,
                          &Self::toggleLikeButton, &Self::unlockIconAlpha, &Self::justUnlockedAni>;
};

}  // namespace lumaro
