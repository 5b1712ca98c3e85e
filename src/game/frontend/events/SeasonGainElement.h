#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

namespace logic {
class UserSeasons;
}
class SeasonLevelProgressBar;

// The bar of the season's level on a sheet of its own. It is shown only while season points fly into it.
// Template: Managed/events/SeasonGain.
class SeasonGainElement final : public UIElement {
 public:
  Task<> Show();  // does nothing without a season
  Task<> Hide();

 private:
  Inject<logic::UserSeasons> userSeasons;
  Ref<SeasonLevelProgressBar> levelBar;
  Ref<CanvasGroup> fader;

 public:
  using Authored = Fields<UIElement, &SeasonGainElement::levelBar, &SeasonGainElement::fader>;
};

}  // namespace lumaro
