#include "game/frontend/profile/ProfileScreenController.h"

#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void ProfileScreenController::Show(ProfileScreenTab startingTab) { runner->StartCoroutine(ShowCoroutine(startingTab)); }

void ProfileScreenController::EnsureHudHidden() {
  if (const auto screen = screenManager->Container().GetScreen<ProfileScreen>()) screen->EnsureHudHidden();
}

void ProfileScreenController::EnsureHudShown() {
  if (const auto screen = screenManager->Container().GetScreen<ProfileScreen>()) screen->EnsureHudShown();
}

Task<> ProfileScreenController::ShowCoroutine(ProfileScreenTab startingTab) {
  Ref<ProfileScreen> screen = co_await screenManager->GetScreen<ProfileScreen>();
  if (!screen || !screen->CanEnter()) co_return;
  profileDataProvider->UpdateUserStatsData();
  screen->SetOnCloseCallback({});
  screen->SetStartingTab(startingTab);
  screen->Enter();
  profileDataProvider->LoadUserRanks({screen.get(), &ProfileScreen::RefreshGlobalRank});
}

}  // namespace lumaro
