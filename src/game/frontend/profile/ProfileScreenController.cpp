#include "game/frontend/profile/ProfileScreenController.h"

#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/services/social/boards/SocialLeaderboards.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/friends/LeaderboardNaming.h"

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
  // Any page of a global leaderboard contains the user's own rank, so one row is enough. The statistics update
  // themselves when the data arrives.
  for (auto type : {config::BeatmapVariantType::Regular, config::BeatmapVariantType::Promode})
    leaderboards->TryLoadNext(
        leaderboardNaming->GetGlobalLeaderboardInfo(type, /*friendsOnly=*/false), /*targetTotalListCount=*/1,
        {screen.get(), [screen](const SyncResult&) { screen->RefreshGlobalRank(); }});
}

}  // namespace lumaro
