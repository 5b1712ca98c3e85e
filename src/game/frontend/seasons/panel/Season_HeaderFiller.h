#pragma once
#include "game/frontend/seasons/panel/SeasonAssetElement.h"

namespace lumaro {

class Season_HeaderElement;
class Season_HeaderOptions;
class SongCarouselView;

// Loads the header that all seasons share, and sets it up with the options of its screen.
class Season_HeaderFiller final : public SeasonAssetElement {
 public:
  void Setup(logic::LiveOpsSeasonTemplate* forSeason, Callback<Season_HeaderElement*> whenLoaded,
             Callback<> onSeasonBoxButton);
  SongCarouselView* GetSongCarousel() const;  // null until the header has loaded

 protected:
  bool OnPlaced(SceneObject& copy) override;

 private:
  void SetupHeader();

  Ref<Season_HeaderOptions> options;

  Ref<Season_HeaderElement> loadedElement;
  Callback<Season_HeaderElement*> onLoaded;
  Callback<> seasonBoxBtnClickCallback;

 public:
  using Authored = Fields<SeasonAssetElement, &Season_HeaderFiller::options>;
};

}  // namespace lumaro
