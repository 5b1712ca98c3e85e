#pragma once
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"
#include "model/vantor.liveopsseasonsconfig.fwd.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class SongCarouselView;
class SwayText;
class TimeElement;

// The head of a season's screens: its name, its number, the time that is left, and its songs. Every part may be
// missing.
class SeasonElement final : public UIElement {
 public:
  static std::string GetLocalisedName(const vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate* season);

  void Refresh();
  void PauseCarouselBehaviour(bool pause);  // its music, too
  SongCarouselView* SongCarousel() const { return songCarousel.get(); }

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserSeasons> userSeasons;
  Ref<SwayText> seasonNameTxt, seasonSubtitleTxt;
  Ref<TimeElement> timeLeft;
  Ref<SongCarouselView> songCarousel;

 public:
  using Self = SeasonElement;
  using Authored =
      Fields<UIElement, &Self::seasonNameTxt, &Self::seasonSubtitleTxt, &Self::timeLeft, &Self::songCarousel>;
};

}  // namespace lumaro
