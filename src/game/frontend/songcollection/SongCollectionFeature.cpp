/*
 * Connects the song collection to the rest of the game in three static steps. One binds the
 * signals and shared services in the frontend container, one registers the component types, and
 * one assigns the screens to their layers. No state is kept here; the classes meet later through
 * what the container injects into them.
 */
#include "game/frontend/songcollection/SongCollectionFeature.h"

#include "game/frontend/songcollection/AlbumArtworkFader.h"
#include "game/frontend/songcollection/SongCollectionController.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterButton.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterPopup.h"
#include "game/frontend/songcollection/filters/SongCollection_SearchElement.h"
#include "game/frontend/songcollection/filters/SongCollection_SortButton.h"
#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"
#include "game/frontend/songcollection/list/SongListSections.h"
#include "game/frontend/songcollection/list/SongListSongElement.h"
#include "game/frontend/songcollection/list/SongTagListFiller.h"
#include "game/frontend/songcollection/wishlist/SongCollection_WishListFiller.h"
#include "game/frontend/songcollection/wishlist/WishlistProgressElement.h"
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

void SongCollectionFeature::BindFrontend(DiContainer& frontend) {
  // SongCollectionScreen receives this signal as filterChanged and answers it by marking its list
  // for a refresh that scrolls to the top.
  frontend.Bind<Signal<SongCollectionFilterChangedSignal>>();
  frontend.Bind<Signal<SongCollection_ClearSearchEvent>>();
  frontend.Bind<Signal<SongCollection_SearchEvent>>();
  frontend.Bind<Signal<SongCollection_BeatmapVariantEvent>>();
  frontend.Bind<Signal<SongCollectionSongListChangedSignal>>();
  // SongCollectionController injects both this model and the controller below.
  // SongCollectionScreen injects only the controller, to clear the filters and the search after it
  // has closed.
  frontend.Bind<SongCollectionFilterModel>();
  frontend.Bind<SongCollectionFilterController>();
  frontend.Bind<SongCollectionFilterAnalytics>();
  frontend.Bind<ClientSongListSearch>();
  frontend.Bind<SongListSections>();
}

void SongCollectionFeature::RegisterTypes() {
  // The calls are grouped by area for the reader: the screen itself, the song list, the filters,
  // then the wishlist.
  RegisterComponents<SongCollectionScreen, SongCollectionController, AlbumArtworkFader, SongTagListFiller,
                     SongTagListItem>();
  RegisterComponents<SongCollection_SongListFiller, SongListItem, SongListSongElement,
                     SongCollection_SongList_FilterItem>();
  RegisterComponents<SongCollection_SearchElement, SongCollection_FilterPopup, SongCollection_FilterButton,
                     SongCollection_DeluxeFilterToggle, SongCollection_SortButton, SongCollection_SortTypeButton>();
  RegisterComponents<SongCollection_WishListFiller, SongCollection_WishList_SongRowItem, WishListElement,
                     WishlistProgressElement>();
}

void SongCollectionFeature::DefineFrontendScreens(ContextScreens& screens) {
  // The collection and its filter popup both use index 5, but in different layers, Top and Dialog.
  screens.Define<SongCollectionScreen>({.Layer = ScreenLayer::Top, .LayerIndex = 5});
  screens.DefineOnDemand<SongCollection_FilterPopup>(ScreenLayer::Dialog, 5);
}

}  // namespace lumaro
