#pragma once
#include "game/frontend/shop/songs/ShopSongListRowElement.h"
#include "game/frontend/shop/songs/ShopSongListSongElement.h"
#include "game/ui/images/GradientBlend.h"
#include "game/ui/lists/SwayListFiller.h"
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class LegacyShopItem;
class LikedBeatmapsSystem;
class UserBeatmaps;
class UserLikedBeatmaps;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class AppMusicSelector;
class NoxAudio;

// Lists the songs that an item can give, several in a row. Songs that the player does not own come first. One song
// plays. For a wishlist box, the list also shows the songs on the wishlist, and empty places for more.
class ShopSongListElement final
    : public SwayListFiller<ShopSongListRowElement, ShopSongListRowData>,
      public IShopSongListElementProvider {
 public:
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  struct Options {
    bool IsWishlistBox = false;
    // These songs come first, and the others are sorted by title; nullopt: keeps the given order.
    std::optional<Beatmaps> Featured{};
    config::BeatmapTemplate* Preview = nullptr;  // the song to play; null: the first one that the player does not own
    bool RestartPreview = false;                 // false: a song that was chosen in this list before plays on
  };
  void Setup(const Beatmaps& allSongs, const Options& options);
  void Setup(const logic::LegacyShopItem& item);  // does nothing if the item has no box
  void GoToBeatmap(const config::BeatmapTemplate* beatmap);
  Task<> ScrollToBeatmap(Ptr<config::BeatmapTemplate> beatmap);
  void ScrollToTop();
  void ResumeMusic();  // after another screen has played its own
  ShopSongListSongElement* GetBeatmapItemIfVisible(const config::BeatmapTemplate* beatmap) const;
  Callback<> GotoWishlistClicked;

  void SongPreviewClicked(config::BeatmapTemplate& beatmap) override;
  config::BeatmapTemplate* GetCurrentBeatmapPlaying() const override { return currentlyPlayingBeatmap.get(); }
  bool CanLikeSongs() const override { return true; }
  const Ref<ShopSongListSongElement>& SongElementPrefab() const { return songElementPrefab; }
  void LikeToggleClicked(config::BeatmapTemplate& beatmap) override;
  void OnCreated() override;

 private:
  Ref<ShopSongListRowElement> GetItemPrefab(int index) override;
  int GetIndexToScrollTo(const config::BeatmapTemplate* beatmap) const;
  void AddRows(std::vector<ShopSongListRowData>& rows, const Beatmaps& songs, int missingSlots, const Options& options);

  Inject<config::GameConfig> gameConfig;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<ICoroutineRunner> runner;
  Inject<NoxAudio> noxAudio;
  Inject<Signal<ShopSongListChangedEvent>> songListChanged;
  Inject<logic::LikedBeatmapsSystem> likedBeatmapsSystem;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLikedBeatmaps> userLikedBeatmaps;
  Inject<logic::VexorLegacyClient> vexorClient;

  int songsPerRow = 3;
  Ref<GradientCore> beatmapGradientCore;  // has the colours of the song that plays
  Ref<GradientBlend> gradientBlend = New<GradientBlend>();
  Ref<ShopSongListSongElement> songElementPrefab;
  Ref<ShopSongListRowElement> unlockedMessageElementPrefab;
  Ptr<config::BeatmapTemplate> currentlyPlayingBeatmap;

 public:
  using Authored =
      Fields<SwayListFiller<ShopSongListRowElement, ShopSongListRowData>, &ShopSongListElement::songsPerRow,
             &ShopSongListElement::beatmapGradientCore, &ShopSongListElement::songElementPrefab,
             &ShopSongListElement::unlockedMessageElementPrefab>;
};

}  // namespace lumaro
