#include "game/frontend/seasons/panel/Season_HeaderFiller.h"

#include "game/frontend/seasons/panel/Season_HeaderElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "model/config/game.h"

namespace lumaro {

void Season_HeaderFiller::Setup(logic::LiveOpsSeasonTemplate* forSeason, Callback<Season_HeaderElement*> whenLoaded,
                                Callback<> onSeasonBoxButton) {
  onLoaded = std::move(whenLoaded);
  seasonBoxBtnClickCallback = std::move(onSeasonBoxButton);
  if (IsSetUpFor(forSeason)) return SetupHeader();
  loadedElement = nullptr;
  Load(forSeason, gameConfig->SeasonSettings->sharedHeaderPrefab());
}

SongCarouselView* Season_HeaderFiller::GetSongCarousel() const {
  return loadedElement ? loadedElement->GetSongCarousel() : nullptr;
}

bool Season_HeaderFiller::OnPlaced(SceneObject& copy) {
  loadedElement = copy.GetComponent<Season_HeaderElement>();
  if (loadedElement) SetupHeader();
  return bool(loadedElement);
}

void Season_HeaderFiller::SetupHeader() {
  if (loadedElement) loadedElement->Setup(options.get(), seasonBoxBtnClickCallback);
  if (onLoaded) onLoaded(loadedElement.get());
}

}  // namespace lumaro
