#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/SwayListFiller.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class LikeButton;
class MusicKitButton;
class SongInfoElement;
class SwayText;
class UIButton;

using WishListRow = std::vector<config::BeatmapTemplate*>;  // none in a place: room for a wish

// A song that is wished for, or room for one that leads to the songs still to win. A song whose heart is put out stays
// until the list is opened again, so that a slip of the finger can be undone.
class WishListElement final : public UIElement {
 public:
  void Setup(config::BeatmapTemplate* song);
  void OnInjected() override;

 private:
  Inject<EventBus> eventBus;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Ref<SongInfoElement> songInfoElement;
  Ref<LikeButton> toggleLikeButton;
  Ref<UIButton> addSongButton;

 public:
  using Authored = Fields<Component, &WishListElement::songInfoElement, &WishListElement::toggleLikeButton,
                          &WishListElement::addSongButton>;
};

class SongCollection_WishList_SongRowItem final : public BaseListItem<WishListRow> {
 public:
  int SongsPerRow() const { return static_cast<int>(cells.size()); }
  void Refresh() override;

 private:
  std::vector<Ref<WishListElement>> cells;

 public:
  using Authored = Fields<BaseListItem<WishListRow>, &SongCollection_WishList_SongRowItem::cells>;
};

// The wish list as a grid: as many places as a box needs, and beyond that always room for one more while a song is
// left.
class SongCollection_WishListFiller final : public SwayListFiller<SongCollection_WishList_SongRowItem, WishListRow> {
 public:
  void Populate();
  static int CountCells(int liked, int required, int unowned, int songsPerRow);

 private:
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Ref<SwayText> descriptionTranslation;
  Ref<MusicKitButton> musicKitButton;  // may be missing

 public:
  using Authored =
      Fields<SwayListFiller<SongCollection_WishList_SongRowItem, WishListRow>,
             &SongCollection_WishListFiller::descriptionTranslation, &SongCollection_WishListFiller::musicKitButton>;
};

}  // namespace lumaro
