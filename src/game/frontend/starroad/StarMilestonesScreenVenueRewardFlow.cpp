/*
 * Plays the page for a newly reached venue and then hands over its presents. PlayRewardSequence
 * fills the page, waits frame by frame until the continue button has set hasBeenRead, hides the
 * page and claims through the controller. Copies made from prefabs live only as long as the page.
 * The flags and actions of the venue's features come last, after the claims.
 */
#include "game/frontend/starroad/StarMilestonesScreenVenueRewardFlow.h"

#include "game/app/events/ActionRequest.h"
#include "game/frontend/features/CampaignFeatureListElement.h"
#include "game/frontend/rewards/elements/RewardElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/starroad/StarMilestonesScreenController.h"
#include "game/frontend/starroad/VenueElement.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/clients/CampaignFeaturesClientSystem.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/config/tracks.h"
#include "model/vantor.commands.h"

namespace lumaro {

void StarMilestonesScreenVenueRewardFlow::OnInjected() {
  continueButton->AddListener({this, [this] { hasBeenRead = true; }});
}

// The copy goes under the same parent as its prefab and is switched on explicitly. It is noted in
// copies, which is how PlayRewardSequence finds it again to destroy it.
template <class T>
T* StarMilestonesScreenVenueRewardFlow::AddCopyOf(const Ref<T>& prefab) {
  T* copy = engineFactory->InstantiateFromPrefab(prefab, prefab->Placement()->Parent());
  copy->Owner()->SetActive(true);
  copies.push_back(copy->Owner());
  return copy;
}

// The group is taken by value, so the coroutine keeps its own across the frames that it waits. It
// must contain a venue reward, which is used without a check.
Task<> StarMilestonesScreenVenueRewardFlow::PlayRewardSequence(logic::StarMilestoneGroup group) {
  Owner()->SetActive(true);
  venueElement->Setup(group.GetVenueReward()->Venue());
  ShowNewSongs(group.GetVenueReward()->Venue());

  const auto features = campaignFeatures->GetCampaignFeaturesForMilestone(
      group.GetMilestoneWithRewardOfType<config::VenueRewardTemplate>());
  // A second list, because features without an animation are only left off the page. The full list
  // goes to RewardSequenceFinished, so their flags and actions still take effect.
  std::vector<CampaignFeature*> featuresToShow = features;
  std::erase_if(
      featuresToShow, [](CampaignFeature* feature) { return feature->Template->disableFeatureUnlockAnimation; });
  featureList->Setup(featuresToShow);
  const auto& deluxe = gameConfig->DeluxeModeSettings;
  deluxeUnlocked->SetActive(
      deluxe && std::ranges::count(group.Milestones, deluxe->FeatureUnlocksAtStarMilestone()) > 0);

  // The order here is both the order on the page and the order of claiming. A missing kind is null
  // and is skipped.
  config::StarMilestoneTemplate* const presents[] = {
      group.GetMilestoneWithRewardOfType<config::CurrencyRewardTemplate>(),
      group.GetMilestoneWithRewardOfType<config::GachaBoxRewardTemplate>()};
  for (config::StarMilestoneTemplate* present : presents)
    if (present) AddCopyOf(rewardPrefab)->Setup(present->reward.get());

  // Reset at the start of each wait, or the tap from an earlier venue would end this one at once.
  for (hasBeenRead = false; !hasBeenRead;) co_await NextFrame();
  Owner()->SetActive(false);
  for (const Ref<SceneObject>& copy : std::exchange(copies, {})) Destroy(copy);
  // Each claim is awaited, so the box does not start before the money has been presented.
  for (config::StarMilestoneTemplate* present : presents)
    if (present) co_await controller->ClaimMilestoneCoroutine(present);
  RewardSequenceFinished(features);
}

void StarMilestonesScreenVenueRewardFlow::ShowNewSongs(const config::VenueTemplate* venue) {
  const auto songs = campaignSongs->GetNewBeatmapsUnlockedInVenue(venue);
  beatmapsUnlockedText->Owner()->SetActive(!songs.empty());
  beatmapsUnlockedText->SetLoc(
      SwayLang::GetTranslator("milestone-screen-venue-new-songs-available").Bind("numSongs", int(songs.size())));
  // The text above counts all the songs, while the cards stop at the limit: six songs with the
  // default of 4 give the number 6 and four cards.
  for (int index = 0; index < int(songs.size()) && index < mostSongsShown; ++index)
    AddCopyOf(songPrefab)->Setup(*songs[index]);
}

void StarMilestonesScreenVenueRewardFlow::RewardSequenceFinished(const std::vector<CampaignFeature*>& features) {
  for (const CampaignFeature* feature : features) {
    // The flag is optional; a feature without one still runs its actions.
    if (config::FtueFlag* flag = feature->Template->ftueFlagToEnableWhenSeen()) {
      const auto audit = New<vantor::commands::SetFtueFlag_VexorAudit>(gameConfig->Root());
      audit->set_Flag(flag);
      audit->Value = true;
      vexorClient->Execute(audit);
    }
    actions->Run(ActionRequest::FromActions(feature->Template->actionsOnUnlock));
  }
}

}  // namespace lumaro
