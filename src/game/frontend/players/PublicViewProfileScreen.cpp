#include "game/frontend/players/PublicViewProfileScreen.h"

#include "game/app/GameObjectUtils.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/players/stats/ProfileStatsElement.h"
#include "game/frontend/players/stats/PublicProfileStatsData.h"
#include "game/frontend/songinfo/grades/GradeSummaryElement.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/social/SocialPlayer.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"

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
  profileElement->Setup(player);
  analytics->TrackEvent(
      DynamicEvent("app.view")
          .Add("app_funnel_page", "view_profile")
          .Add("view_profile_source", EnumName(from))
          .Add("view_profile", shown.Clide));
  state->SetStateActive("loading", true);
  state->SetStateActive("loaded", false);
  starEntry->Show(false);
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
  state->SetStateActive("loading", !data);
  state->SetStateActive("loaded", bool(data));
  if (!data) {
    RunToTheEnd(CloseOnceOpen());
    return;
  }
  if (statsUi) statsUi->Setup(data);
  if (statsUi && data == profileDataProvider->UserStatsData())
    profileDataProvider->LoadUserRanks({statsUi.get(), &ProfileStatsElement::RefreshGlobalRanks});
  starEntry->SetupCount(data->TotalStars);
  starEntry->Show(true);
}

Task<> PublicViewProfileScreen::CloseOnceOpen() {
  co_await NextFrame();  // the response can arrive before the screen has been entered
  co_await WaitUntilReady();
  if (CanClose()) Close();
  if (connection->CanAskServer()) WarningPopup::Warn(*screenManager, Lang::Tran("profile-gone"));
}

}  // namespace lumaro
