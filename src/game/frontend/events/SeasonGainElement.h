#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

namespace logic {
class UserSeasons;
}
class SeasonLevelProgressBar;

// Shows the progress of the season's level while the gain of a song is counted. Otherwise it is hidden. Template:
// Managed/events/SeasonGain.
class SeasonGainElement final : public UIElement {
 public:
  Task<> Show();  // does nothing if no season is running, or if it is already shown
  Task<> Hide();

 private:
  Inject<logic::UserSeasons> userSeasons;
  Ref<SeasonLevelProgressBar> levelBar;
  Ref<CanvasGroup> fader;

 public:
  using Authored = Fields<UIElement, &SeasonGainElement::levelBar, &SeasonGainElement::fader>;
};

}  // namespace lumaro
