#include "game/frontend/songcollection/BindSongCollection.h"

#include "game/frontend/songcollection/SongCollectionController.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterButton.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterPopup.h"
#include "game/frontend/songcollection/filters/SongCollection_SearchElement.h"
#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"
#include "game/frontend/songcollection/list/SongListSections.h"
#include "game/frontend/songcollection/list/SongListSongElement.h"
#include "game/frontend/songcollection/wishlist/SongCollection_WishListFiller.h"
#include "game/frontend/songcollection/wishlist/WishlistProgressElement.h"

namespace lumaro {

void BindSongCollection(DiContainer& frontend) {
  frontend.Bind<Signal<SongCollectionFilterChangedSignal>>();
  frontend.Bind<Signal<SongCollection_ClearSearchEvent>>();
  frontend.Bind<Signal<SongCollection_SearchEvent>>();
  frontend.Bind<SongCollectionFilterModel>();
  frontend.Bind<SongCollectionFilterController>();
  frontend.Bind<SongCollectionFilterAnalytics>();
  frontend.Bind<ClientSongListSearch>();
  frontend.Bind<SongListSections>();
}

void RegisterSongCollectionComponents() {
  RegisterComponents<SongCollectionScreen, SongCollectionController>();
  RegisterComponents<SongCollection_SongListFiller, SongListItem, SongListSongElement>();
  RegisterComponents<SongCollection_SearchElement, SongCollection_FilterPopup, SongCollection_FilterButton,
                     SongCollection_DeluxeFilterToggle>();
  RegisterComponents<SongCollection_WishListFiller, SongCollection_WishList_SongRowItem, WishListElement,
                     WishlistProgressElement>();
}

}  // namespace lumaro
