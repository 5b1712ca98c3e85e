#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/SwayListFiller.h"
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class LikeButton;
class MusicKitButton;
class SongInfoElement;
class SwayText;
class UIButton;

using WishListRow = std::vector<config::BeatmapTemplate*>;  // null stands for an empty place

// One place of the wishlist: a song, or an empty place with a button that lists the songs to wish for. If the player
// removes a song, it stays visible until the list is opened again. So the player can undo an accidental tap.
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

// The wishlist as a grid. It has at least as many places as a wishlist box needs. If the list is longer, there is
// always one more empty place, as long as there are songs left.
class SongCollection_WishListFiller final : public SwayListFiller<SongCollection_WishList_SongRowItem, WishListRow> {
 public:
  void Populate();
  static int CountCells(int liked, int required, int unowned, int songsPerRow);

 private:
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Ref<SwayText> descriptionTranslation;
  Ref<MusicKitButton> musicKitButton;  // can be null

 public:
  using Authored =
      Fields<SwayListFiller<SongCollection_WishList_SongRowItem, WishListRow>,
             &SongCollection_WishListFiller::descriptionTranslation, &SongCollection_WishListFiller::musicKitButton>;
};

}  // namespace lumaro
