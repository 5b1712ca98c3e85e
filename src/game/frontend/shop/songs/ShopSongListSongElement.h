#pragma once
#include "engine/scene/Component.h"
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"
#include "model/config/beatmaps.h"

namespace lumaro::logic {
class LikedBeatmapsSystem;
class UserBeatmaps;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMultiToggle;
class SongInfoElement;
class UIButton;

struct ShopSongListChangedEvent {};  // another song is heard

// Whoever shows songs that can be listened to.
class IShopSongListElementProvider {
 public:
  virtual ~IShopSongListElementProvider() = default;
  virtual void SongPreviewClicked(config::BeatmapTemplate& beatmap) = 0;
  virtual config::BeatmapTemplate* GetCurrentBeatmapPlaying() const = 0;
  virtual bool CanLikeSongs() const { return false; }
  virtual void LikeToggleClicked(config::BeatmapTemplate& beatmap) {}
};

// A song that something may give: a tap lets it be heard. Template: Managed/shop/Song. States: Playing, Liked, Owned,
// Featured.
class ShopSongListSongElement final : public Component {
 public:
  void Setup(config::BeatmapTemplate& beatmap, Ref<IShopSongListElementProvider> provider, bool featured);
  void MarkLiked(bool liked);
  config::BeatmapTemplate* Beatmap() const { return beatmapTemplate.get(); }

  // For a song that has just been won: its "owned" sign is hidden, and then pops up.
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
  Ptr<config::BeatmapTemplate> beatmapTemplate;
  Ref<IShopSongListElementProvider> songListProvider;

 public:
  using Self = ShopSongListSongElement;
  using Authored = Fields<Component, &Self::songInfo, &Self::playingState, &Self::previewButton,
                          &Self::toggleLikeButton, &Self::unlockIconAlpha>;
};

}  // namespace lumaro
