#include "game/frontend/events/SeasonGainElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/events/SeasonLevelProgressBar.h"
#include "game/ui/widgets/Theme.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

static constexpr float kLookAtLevel = 0.8f;  // seconds for which the new level stays visible

Task<> SeasonGainElement::Show() {
  if (!userSeasons->ActiveSeason() || Owner()->ActiveSelf()) co_return;
  Owner()->SetActive(true);
  levelBar->InitialiseCurrencyValue();
  levelBar->Register();
  co_await FadeTo(*fader, 1, Motion::kScreenIn.seconds).From(0.0f).Wait();
}

Task<> SeasonGainElement::Hide() {
  if (!Owner()->ActiveSelf()) co_return;
  co_await FadeTo(*fader, 0, Motion::kScreenOut.seconds).Delay(kLookAtLevel).Wait();
  levelBar->Unregister();
  Owner()->SetActive(false);
}

}  // namespace lumaro
