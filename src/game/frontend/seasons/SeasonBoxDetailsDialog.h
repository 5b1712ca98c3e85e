#pragma once
#include "game/frontend/shop/songs/ShopSongListSongElement.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class SongCarouselView;
class UIButton;
struct SongCarouselSetMusicEvent;

// Lists the songs that the season's box can give. Songs that the player does not own come first. The caller's song
// carousel continues to play, and a tap on a row makes it play that song.
class SeasonBoxDetailsDialog final : public UIDialog, public IShopSongListElementProvider {
 public:
  void SetSongCarousel(SongCarouselView* view);

  void SongPreviewClicked(config::BeatmapTemplate& beatmap) override;
  config::BeatmapTemplate* GetCurrentBeatmapPlaying() const override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  Inject<Signal<ShopSongListChangedEvent>> songListChanged;
  Inject<Signal<SongCarouselSetMusicEvent>> songCarouselSetMusicEvent;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserSeasons> userSeasons;
  Ref<Face> face;
  Ref<ShopSongListSongElement> songElementPrefab;
  Ref<UIButton> closeButton;

  Ref<SongCarouselView> carouselView;
  std::vector<Ref<ShopSongListSongElement>> spawnedItems;

 public:
  using Self = SeasonBoxDetailsDialog;
  using Authored = Fields<UIDialog, &Self::face, &Self::songElementPrefab, &Self::closeButton>;
};

}  // namespace lumaro
