#include "game/frontend/home/shuffle/ShufflePlayFrontendController.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/home/shuffle/ShufflePlayController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/vantor.model/songs.h"

namespace lumaro {

void ShufflePlayFrontendController::OnInjected() {
  setSong->Add(this, &ShufflePlayFrontendController::HandlePlaySongScreenSetSong);
  eventStarted->Add(this, &ShufflePlayFrontendController::HandleEventStarted);
  popups->Add(HomePopup::AutoShuffle, {this, [this](Callback<>) {
                                         if (std::exchange(autoShuffleAfterAnimations, false) && MayAutoShuffle())
                                           controller->AutoShuffle();
                                         return false;
                                       }});
}

void ShufflePlayFrontendController::OnComingHome(bool fromRhythmGame) {
  autoShuffleAfterAnimations =
      fromRhythmGame ||
      requirements->IsRequirementsMet(gameConfig->ShufflePlaySettings->AutoShuffleOnSessionStartRequirement.get());
  controller->Sanitise();
}

// The player is about to read about the current song, or is asked about it.
bool ShufflePlayFrontendController::IsTutorialWaiting() const {
  constexpr auto kHome = FtueTriggerEventType::OnMainMenuActive;
  return ftueTriggers->HasAnyPopupsOrDialogEvents(kHome) ||
         ftueTriggers->HasTriggerWithActionOfType<config::ShowQuestionnaireAction>(FtueTriggerEvent(kHome));
}

bool ShufflePlayFrontendController::MayAutoShuffle() const {
  return featureFlags->ShufflePlayAutoShuffleEnabled() && customisations->AutoShuffleEnabled() &&
         requirements->IsRequirementsMet(gameConfig->ShufflePlaySettings->CanAutoShuffleFlagRequirement.get()) &&
         transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty() && !IsTutorialWaiting();
}

void ShufflePlayFrontendController::HandlePlaySongScreenSetSong(const PlaySongScreenSetSongEvent& event) {
  if (model->CurrentBeatmap && model->CurrentBeatmap->template_() == event.Beatmap.get()) return;
  controller->SetNewCurrentSong(
      event.Beatmap.get(), ShufflePlayController::MoveCurrentType::MoveCurrentToPrevious, /*refreshVisuals=*/true);
}

void ShufflePlayFrontendController::HandleEventStarted(const logic::EventStartedEvent&) {
  controller->ForceRefreshUpcomingBeatmaps();
  controller->RefreshVisuals();
}

}  // namespace lumaro
