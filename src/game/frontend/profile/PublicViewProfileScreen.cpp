#include "game/frontend/profile/PublicViewProfileScreen.h"

#include "game/app/GameObjectUtils.h"
#include "game/frontend/profile/looks/ProfileElement.h"
#include "game/frontend/profile/stats/ProfileStatsDataProvider.h"
#include "game/frontend/profile/stats/ProfileStatsElement.h"
#include "game/frontend/profile/stats/PublicProfileStatsData.h"
#include "game/services/social/SocialPlayer.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

static constexpr const char* UILockKey = "PublicViewProfileScreen";

void PublicViewProfileScreen::Open(ScreenManager& screens, SocialPlayer& player, SourceScreen source) {
  screens.RequestScreen<PublicViewProfileScreen>(
      {&screens, [player = Ref<SocialPlayer>(&player), source](PublicViewProfileScreen* screen) {
         if (!screen || !screen->CanEnter()) return;
         screen->Setup(*player, source);
         screen->Enter();
       }});
}

void PublicViewProfileScreen::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
}

void PublicViewProfileScreen::Setup(SocialPlayer& shown, SourceScreen from) {
  player = &shown;
  source = from;
  profileElement->Setup(player);
  state->SetStateActive("loaded", false);
  SetAllActive(false, closeButtons);
  auto lock = std::make_shared<InteractionLock>(*eventBus, UILockKey);
  profileDataProvider->LoadDataFor(
      shown.Clide, {this, [this, lock, askedFor = player](const Ref<PublicProfileStatsData>& data) {
                      lock->End();
                      OnDataLoaded(askedFor, data);
                    }});
}

void PublicViewProfileScreen::OnDataLoaded(
    const Ref<SocialPlayer>& loadedPlayer, const Ref<PublicProfileStatsData>& data) {
  SetAllActive(true, closeButtons);
  if (loadedPlayer != player) return;
  state->SetStateActive("loaded", bool(data));
  if (data) statsUi->Setup(data);
  else coroutineRunner->StartCoroutine(CloseOnceOpen());
}

Task<> PublicViewProfileScreen::CloseOnceOpen() {
  co_await NextFrame();  // the answer may have come before the screen was entered
  co_await WaitUntilReady();
  if (CanClose()) Close();
}

}  // namespace lumaro
