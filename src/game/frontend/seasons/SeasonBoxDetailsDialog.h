#pragma once
#include "game/frontend/shop/songs/ShopSongListSongElement.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class AppMusicSelector;
class Face;
class FlowMultiToggle;
class SeasonElement;
class SongCarouselView;
class UIButton;
struct SongCarouselSetMusicEvent;

// Lists the songs that the season's box can give, and below them those that the player owns. The caller's song carousel
// continues to play, and a tap on a row plays that song.
class SeasonBoxDetailsDialog final : public UIDialog, public IShopSongListElementProvider {
 public:
  void SetSongCarousel(SongCarouselView* view);

  void SongPreviewClicked(config::BeatmapTemplate& beatmap) override;
  config::BeatmapTemplate* GetCurrentBeatmapPlaying() const override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  Inject<AppMusicSelector> appMusicSelector;
  Inject<Signal<ShopSongListChangedEvent>> songListChanged;
  Inject<Signal<SongCarouselSetMusicEvent>> songCarouselSetMusicEvent;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserSeasons> userSeasons;
  // These can be null.
  Ref<SeasonElement> seasonElement;
  Ref<Face> collectedCountTxt;
  Ref<FlowMultiToggle> state;  // "hasAvailableSongs", "hasCollectedSongs"
  Ref<ShopSongListSongElement> songElementPrefab;
  Ref<RectTransform> availableSongsHolder, collectedSongsHolder;

  std::vector<Ref<UIButton>> closeButtons;

  Ref<SongCarouselView> carouselView;
  Ptr<config::BeatmapTemplate> ownedSong;  // the one that is heard instead of the carousel's; null: none
  std::vector<Ref<ShopSongListSongElement>> spawnedItems;

 public:
  using Self = SeasonBoxDetailsDialog;
  using Authored =
      Fields<UIDialog, &Self::seasonElement, &Self::collectedCountTxt, &Self::state, &Self::songElementPrefab,
             &Self::availableSongsHolder, &Self::collectedSongsHolder, &Self::closeButtons>;
};

}  // namespace lumaro
