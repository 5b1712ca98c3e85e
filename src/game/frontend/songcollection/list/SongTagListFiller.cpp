#include "game/frontend/songcollection/list/SongTagListFiller.h"

#include "game/frontend/songinfo/SongTagElements.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

void SongTagListItem::Refresh() { element->Setup(Config()); }

void SongTagListFiller::OnInjected() {
  SwayListFiller::OnInjected();
  if (!AutoFillWithAllTags) return;
  std::vector<Ptr<config::SongGenreTemplate>> genres;
  for (config::SongGenreTemplate& genre : gameConfig->SongGenres)
    if (genre.showInSongCollectionList) genres.push_back(&genre);
  Setup(std::move(genres));
}

}  // namespace lumaro
