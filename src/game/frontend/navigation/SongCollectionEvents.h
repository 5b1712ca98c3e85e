#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config/songs.h"

namespace lumaro {

// Fire ShowSongCollectionEvent to open or close the song collection. SongCollectionShown reports that it has opened or
// closed.
struct ShowSongCollectionEvent {
  enum class Style { Toggle, WantsShow, WantsHide };
  Style style = Style::Toggle;
};
struct SongCollectionWantsToShow {};
struct SongListTabTappedAgain {};  // the tab was tapped while the collection was open
struct SongCollectionShown {
  bool Visible;
};

// Fire this to open the collection with certain filters:
//   eventBus->Fire(JumpToSongCollectionEvent{.FilterTypeToSet = config::SongCollectionFilterType::UnownedSongs});
struct JumpToSongCollectionEvent {
  config::SongCollectionFilterType FilterTypeToSet = config::SongCollectionFilterType::NA;
  std::optional<std::vector<config::SongCollectionFilter*>> FiltersToSet{};  // replaces all filters by these
  std::optional<config::BeatmapVariantType> BeatmapVariantTypeToSet{};       // nullopt: standard beatmaps
  Callback<> OnCloseCustomCallback{};  // called once when the collection closes, whatever has closed it
  // The new parent, to show the collection above a dialog.
  Ref<Transform> UiContainer{};
  bool KeepPreviousSettings = false;     // true: changes only the filters
  bool OnlyShowWishlistRelated = false;  // true: hides cases and filters
  bool OpeningWishlistBox = false;       // true: a wishlist box is waiting until enough songs are on the wishlist
};

// Fire this to open the collection with the songs of one genre: the first of these that has a filter.
struct JumpToSongTagListEvent {
  std::vector<config::SongTag*> songTags;
};

}  // namespace lumaro
