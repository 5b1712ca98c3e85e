#include "game/frontend/songcollection/list/SongTagListFiller.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/frontend/songinfo/SongTagElements.h"
#include "game/ui/widgets/FilterChip.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

void SongTagListItem::Refresh() {
  element->Setup(Config());
  const bool isChosen =
      Config() && std::ranges::any_of(filterModel->ActiveFilters(), [this](const auto* filter) {
        return filter->songTag() == Config()->GenreTag();
      });
  FilterChip::ShowSelected(*this, isChosen);
}

void SongTagListFiller::OnInjected() {
  SwayListFiller::OnInjected();
  AutoSignalDetach::Add(
      *filterChanged, {this, [this](SongCollectionFilterChangedSignal) { RefreshActiveElements(); }}, *this);
  if (!AutoFillWithAllTags) return;
  std::vector<Ptr<config::SongGenreTemplate>> genres;
  for (config::SongGenreTemplate& genre : gameConfig->SongGenres)
    if (genre.showInSongCollectionList) genres.push_back(&genre);
  Setup(std::move(genres));
}

}  // namespace lumaro
