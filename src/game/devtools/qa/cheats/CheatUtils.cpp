#include "game/devtools/qa/cheats/CheatUtils.h"

#include "core/time/FrameClock.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/app/lifecycle/VantorAppTime.h"
#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/services/cheats/TimeCheatEvent.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/startup/scenes/ContextHolder.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/UserDebugData.h"
#include "model/config/scoring.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro {

void CheatUtils::Send(CheatType cheat, int value1, std::int64_t longValue1, int value2) {
  auto audit = New<vantor::commands::Cheat_VexorAudit>(gameConfig->Root());
  audit->cheat = cheat;
  audit->value1 = value1;
  audit->value2 = value2;
  audit->longvalue1 = longValue1;
  vexorClient->Execute(audit);
}

// ---- The start and the end of the campaign

Task<> CheatUtils::SkipTutorialCoroutine(bool unlockSongs, int targetStars, int minSongs) {
  Send(CheatType::SkipTutorial, /*value1=*/unlockSongs ? 0 : 1, /*longValue1=*/minSongs, /*value2=*/targetStars);
  co_await FlushAuditsAndRpcs();
}

Task<> CheatUtils::SkipTutorialThenMainMenuCoroutine(bool unlockSongs, int targetStars, int minSongs) {
  co_await SkipTutorialCoroutine(unlockSongs, targetStars, minSongs);
  // In the menus, the questions and bubbles of the tutorial are screens. They end only with the session.
  if (appStateMonitor->AppState() == AppStateType::RhythmGame) gotoMainMenu->Dispatch({});
  else restart->Dispatch({});
}

Task<> CheatUtils::NearEndOfCampaignCoroutine(int songsLeftFromEnd) {
  Send(CheatType::UnlockAllSongs, songsLeftFromEnd);
  co_await FlushAuditsAndRpcs();
}

Task<> CheatUtils::FlushAuditsAndRpcs() {
  if (!co_await comms->SendAll()) Logger::WarnCh("Debug", "The server has not answered all commands");
}

// ---- Songs

void CheatUtils::UnlockAllSongs(bool exclusions) {
  Send(exclusions ? CheatType::UnlockCurrentRecordBoxSongs : CheatType::UnlockAllSongs);
}

void CheatUtils::UnlockAllSongsOfGenre(std::int64_t songGenreTemplateId, bool availableOnly) {
  Send(CheatType::UnlockAllSongsOfGenre, /*value1=*/availableOnly ? 1 : 0, songGenreTemplateId);
}

void CheatUtils::UnlockCampaignSet(int amount) { Send(CheatType::UnlockCurrentRecordBoxSongs, amount); }

// The content decides what unlocks deluxe songs. Usually it is a venue. So this unlocks one venue after another until
// deluxe songs are available.
void CheatUtils::DeluxeUnlockFeature() {
  const config::CurrencyDefinition* stars = userCurrencies->StarCurrencyDefinition();
  for (const logic::VenueUnlockInfo& venue : starMilestones->SortedVenueUnlockData()) {
    if (deluxeBeatmaps->IsDeluxeFeatureUnlocked()) return;
    const int missing = venue.StarsRequired - userCurrencies->GetActualValue(stars);
    if (missing > 0) Send(CheatType::Currency, missing, stars->id);
  }
}

void CheatUtils::DeluxeGetGradesForSongs(int numSongsForDeluxeBox) {
  const config::Grade* wanted = deluxeBeatmaps->GradeToAddSongToBox();
  if (!wanted) return;
  std::vector<std::uint32_t> songs;
  for (const vantor::model::BeatmapTO& song : userBeatmaps->Songs()) {
    const config::Grade* reached = song.HighestGrade();
    const bool hasGrade = reached && reached->rank >= wanted->rank;
    if (!hasGrade && deluxeBeatmaps->GetDeluxeVersion(song.template_())) songs.push_back(song.template_id);
  }
  for (std::size_t i = 0; i < songs.size() && static_cast<int>(i) < numSongsForDeluxeBox; ++i)
    Send(CheatType::CompleteSongWithStars, wanted->rank, songs[i]);
}

void CheatUtils::DeluxeGetNormalVersionsOfDeluxeSongs(int numNormalSongs) {
  const std::vector<config::BeatmapTemplate*> deluxeSongs = deluxeBeatmaps->DeluxeBeatmapsList();
  for (const config::BeatmapTemplate* deluxe : deluxeSongs) {
    const config::BeatmapTemplate* normal = deluxeBeatmaps->GetCampaignVersion(deluxe);
    if (numNormalSongs <= 0) return;
    if (!normal || userBeatmaps->IsOwned(normal)) continue;
    Send(CheatType::UnlockSong, 0, normal->id);
    --numNormalSongs;
  }
}

// ---- Time

void CheatUtils::SkipTime(int minutes) {
  const TimeSpan before = userDebugData->GetDebugCheatSkipTimespan();
  Send(CheatType::SkipTime, minutes);
  const TimeSpan skipped = userDebugData->GetDebugCheatSkipTimespan() - before;
  if (skipped != TimeSpan()) TellOfSkippedTime(skipped);
}

void CheatUtils::TellOfSkippedTime(TimeSpan span) {
  appTime->SetCheatOffset(userDebugData->GetDebugCheatSkipTimespan());
  for (TimeElement* element : FindComponents<TimeElement>(/*includeInactive=*/true)) element->OnCheatTimeChanged(span);
  if (const Ref<DiSceneContext>& frontend = contexts->FrontendContext())
    if (auto* bundles = frontend->Container()->Resolve<ReactivationBundlesController>()) bundles->CheatSkippedTime();
  eventBus->Fire(TimeCheatEvent{});
}

// ---- Rewards

void CheatUtils::GiveCurrencyForCampaignBox(int amount) {
  if (const config::CurrencyDefinition* coins = campaignGachaBoxes->CurrencyForCampaignGachaBoxes())
    Send(CheatType::Currency, amount, coins->id);
}

void CheatUtils::CollectJourneyRewards() {
  const std::vector<config::StarMilestoneTemplate*> milestones = starMilestones->StarMilestones();
  for (config::StarMilestoneTemplate* milestone : milestones) {
    using State = logic::UserStarMilestones::MilestoneState;
    if (starMilestones->GetMilestoneStatus(*milestone) != State::Claimable) continue;
    const auto audit = New<vantor::commands::ClaimStarMilestone_VexorAudit>(gameConfig->Root());
    audit->set_milestone(milestone);
    CompleteTransactionAndMarkAsSeen(vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit));
  }
}

void CheatUtils::CompleteTransactionAndMarkAsSeen(const Ref<logic::Transaction>& transaction) {
  rewarderHelper->SendAllTransactionStepsSeenAudit(transaction.get());
}

void CheatUtils::SetCardCaseForceAmount(int amountOfCards) { Send(CheatType::CardCaseForceAmount, amountOfCards); }

void CheatUtils::ForceGachaBoxes(int gachaBoxId, int amount) {
  for (int slot = 0; slot < amount; ++slot) Send(CheatType::ForceGachaBox, gachaBoxId, /*longValue1=*/slot);
}

void CheatUtils::SetNextSpinAsGrandPrize() { Send(CheatType::SetNextSpinAsGrandPrize); }

}  // namespace lumaro
