#include "game/frontend/songcollection/wishlist/SongCollection_WishListFiller.h"

#include "game/frontend/musiclibrary/MusicKitButton.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/frontend/songinfo/LikeButton.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"

namespace lumaro {

void WishListElement::OnInjected() {
  addSongButton->AddListener(
      {this, [this] {
         eventBus->Fire(JumpToSongCollectionEvent{
             .FilterTypeToSet = config::SongCollectionFilterType::UnownedSongs, .KeepPreviousSettings = true});
       }});
}

void WishListElement::Setup(config::BeatmapTemplate* song) {
  if (song && !campaignSongs->IsUserPlayable(song)) song = nullptr;
  addSongButton->Owner()->SetActive(!song);
  songInfoElement->Owner()->SetActive(song != nullptr);
  toggleLikeButton->SetBeatmap(song);
  if (song) songInfoElement->Setup(*song);
}

void SongCollection_WishList_SongRowItem::Refresh() {
  for (std::size_t i = 0; i < cells.size(); ++i) {
    cells[i]->Owner()->SetActive(i < Config().size());
    if (i < Config().size()) cells[i]->Setup(Config()[i]);
  }
}

int SongCollection_WishListFiller::CountCells(int liked, int required, int unowned, int songsPerRow) {
  return liked < required ? required : std::min(liked + songsPerRow - liked % songsPerRow, unowned);
}

void SongCollection_WishListFiller::Populate() {
  WishListRow cells = campaignSongs->GetUnownedBeatmapsInUserCampaign();
  const int unowned = static_cast<int>(cells.size()),
            required = likedBeatmaps->GetTotalRequiredLikedBeatmapsForBoxSlot();
  std::erase_if(cells, [this](const config::BeatmapTemplate* song) { return !likedBeatmaps->IsLikedBeatmap(song); });
  cells.resize(CountCells(static_cast<int>(cells.size()), required, unowned, prefab->SongsPerRow()));

  std::vector<WishListRow> rows;
  for (config::BeatmapTemplate* cell : cells) {
    if (rows.empty() || std::ssize(rows.back()) == prefab->SongsPerRow()) rows.emplace_back();
    rows.back().push_back(cell);
  }
  Setup(std::move(rows));
  if (musicKitButton) musicKitButton->UpdateState();
  if (descriptionTranslation)
    descriptionTranslation->SetLoc(
        SwayLang::GetTranslator("wishlist-list-description").Bind("num", required).Bind("s", required < 2 ? "" : "s"));
}

}  // namespace lumaro
