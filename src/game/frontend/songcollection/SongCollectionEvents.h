#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config/gameplay.h"
#include "model/config/songs.h"

namespace lumaro {

// On the event bus. Anybody may ask for the player's songs to be shown, and is told when they are.
struct ShowSongCollectionEvent {
  enum class Style { Toggle, WantsShow, WantsHide };
  Style Wish = Style::Toggle;
};
struct SongCollectionWantsToShow {};
struct SongListTabTappedAgain {};  // while the songs are shown
struct SongCollectionShown {
  bool Visible;
};

// Opens the songs for a purpose:
//   eventBus->Fire(JumpToSongCollectionEvent{.FilterTypeToSet = config::SongCollectionFilterType::UnownedSongs});
struct JumpToSongCollectionEvent {
  config::SongCollectionFilterType FilterTypeToSet = config::SongCollectionFilterType::NA;
  std::optional<std::vector<config::SongCollectionFilter*>> FiltersToSet{};  // these and no others
  std::optional<config::BeatmapVariantType> BeatmapVariantTypeToSet{};       // none: the usual charts
  Callback<> OnCloseCustomCallback{};                                        // when the player goes back from there
  Ref<Transform> UiContainer{};                                              // to be seen above a dialog
  bool KeepPreviousSettings = false;                                         // only the filters change
  bool OnlyShowWishlistRelated = false;                                      // no cases, no filters
  bool OpeningWishlistBox = false;  // a box waits until enough songs are wished for
};
struct JumpToSongTagListEvent {
  std::vector<config::SongTag*> songTags;
};

}  // namespace lumaro
