#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"

#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

// ---- Creating boxes

CampaignGachaBoxSetupProfileInfo StarMilestoneGachaBoxSystem::GenerateProfileInfo() {
  std::vector<BeatmapTemplate*> allocated = boxes->GetStarRoadBeatmaps();
  for (BeatmapTemplate* beatmap : campaignGachaBoxes->GetBeatmapsFromCountingDownSlots()) allocated.push_back(beatmap);
  for (BeatmapTemplate* beatmap : purchases->GetAllTrackedBeatmaps()) allocated.push_back(beatmap);
  std::vector<BeatmapTemplate*> free = campaignSongs->AllBeatmapsInUserCampaign();
  std::erase_if(free, [&](BeatmapTemplate* beatmap) { return Contains(allocated, beatmap); });
  return {free, allocated, {}, VexorRandom(randoms->GetNextRandomGachaSeed())};
}

void StarMilestoneGachaBoxSystem::Cmd_ReachedStarMilestone(const StarMilestoneTemplate& milestone) {
  config::GachaBoxTemplate* wanted = BaseRewardTemplateExtensions::GetBoxRewarded(milestone.reward.get());
  if (!wanted) return;
  auto make = [&](config::GachaBoxTemplate& kind) {
    auto profileInfo = GenerateProfileInfo();
    return gachaBoxes->GenerateGachaBox(kind, /*forceValid=*/true, profileInfo);
  };
  Ptr<model::GachaBoxTO> box = make(*wanted);
  config::GachaBoxTemplate* fallback =
      gameConfig->StarMilestoneConfig ? gameConfig->StarMilestoneConfig->VenueGachaBoxFallbackBox() : nullptr;
  if (!box && fallback && BoxTests::TestIsVenueBox(wanted)) box = make(*fallback);
  if (box) boxes->Cmd_StoreGachaBox(milestone, box);
}

bool StarMilestoneGachaBoxSystem::Cmd_EnsureRewardsGeneratedForMilestone(const StarMilestoneTemplate& milestone) {
  if (boxes->GetGachaBoxFromMilestone(&milestone)) return false;
  Cmd_ReachedStarMilestone(milestone);
  return true;
}

bool StarMilestoneGachaBoxSystem::GachaBoxValid(const model::GachaBoxTO* box) {
  if (!box) return false;
  if (BoxTests::IsFilledWhenOpened(box->box()))
    // A box that has its songs already is being opened at the moment. One of them may be the last of the campaign.
    return BoxTests::IsRewardsPopulated(box) || !BoxTests::TestIsWishlistBox(box) ||
           likedBeatmaps->GetTotalRequiredLikedBeatmapsForBoxSlot() != 0;
  return BoxTests::HasSongs(box) && !BoxTests::LacksSongs(box) &&
         !AnyOf(box->beatmapSelection->beatmaps(), [&](const auto* beatmap) {
           return !campaignSongs->IsUserPlayable(beatmap) || userBeatmaps->IsOwned(beatmap);
         });
}

bool StarMilestoneGachaBoxSystem::NeedsMoreWishes(const StarMilestoneTemplate& milestone) const {
  return BoxTests::TestIsWishlistBox(boxes->GetGachaBoxFromMilestone(&milestone)) &&
         !likedBeatmaps->HasEnoughLikedSongsToOpen();
}

Ptr<config::BaseRewardTemplate> StarMilestoneGachaBoxSystem::FindReplacement(const StarMilestoneTemplate& milestone) {
  const config::GachaBoxTemplate* kind = BaseRewardTemplateExtensions::GetBoxRewarded(milestone.reward.get());
  if (!kind || BoxTests::TestIsDeluxeBox(kind) || BoxTests::TestIsWishlistBox(kind)) return nullptr;
  // A milestone that the player has not reached has no box yet.
  const model::GachaBoxTO* box = boxes->GetGachaBoxFromMilestone(&milestone);
  if (box && box->box() && GachaBoxValid(box) && gachaBoxes->HasSongToGiveFrom(*box)) return nullptr;
  // The next venue can add songs for the box.
  if (campaignSongs->FindIfAnyUnownedBeatmapsInUserCampaign()) return nullptr;
  const Ptr<config::BaseRewardTemplate> given = rewardSystem->FindRewardToGive(*milestone.reward);
  return given == milestone.reward ? nullptr : given;
}

void StarMilestoneGachaBoxSystem::Cmd_CheckExistingBoxesAreValid() {
  for (const auto& entry : boxes->GetBoxData()) {
    const model::GachaBoxTO* box = entry.gachaBox.get();
    if (GachaBoxValid(box)) continue;
    if (box && box->beatmapSelection && box->box() && box->box()->BeatmapPicker) {
      picker->ReEvaluate(*box->beatmapSelection, *box->box()->BeatmapPicker);
      if (GachaBoxValid(box)) continue;
    }
    if (const StarMilestoneTemplate* milestone = entry.starMilestone()) Cmd_ReachedStarMilestone(*milestone);
  }
}

// ---- Giving boxes

void StarMilestoneGachaBoxSystem::Cmd_GachaBoxClaimed(const StarMilestoneTemplate& milestone, Transaction& transaction,
                                                      TransactionStep* parentStep, model::RewardSource source) {
  if (!HasGachaBoxReward(&milestone)) return;
  Ptr<model::GachaBoxTO> box = boxes->GetGachaBoxFromMilestone(&milestone);
  if (!box)
    return Logger::ErrorCh("StarMilestoneGachaBoxSystem", ErrorCodes::ClaimedNothing,
                           "Claimed a gacha box reward and there was no TO inside.");
  if (const Ptr<config::BaseRewardTemplate> other = FindReplacement(milestone)) {
    rewardSystem->AddRewardFromTemplate(other.get(), &transaction, parentStep, {}, source);
    return boxes->Cmd_GachaBoxClaimed(milestone);
  }
  if (BoxTests::IsFilledWhenOpened(box->box())) return Open(box, milestone, transaction);
  auto reward = New<model::GachaBoxRewardTO>(gameConfig->Root());
  reward->GachaBox = box;
  reward->Source = source;
  rewardSystem->AddRewardFromTO(*reward, &transaction, parentStep, {}, source);
  boxes->Cmd_GachaBoxClaimed(milestone);
}

void StarMilestoneGachaBoxSystem::Open(
    Ptr<model::GachaBoxTO> box, const StarMilestoneTemplate& milestone, Transaction& transaction) {
  auto step = New<GachaBoxTransactionStep>(box);
  transaction.AddStep(step, nullptr, transaction.Source());
  gachaBoxes->EvaluateGachaBoxBeatmaps(*box);
  cardBoxes->Cmd_PopulateCards(*box, step.get(), /*allowAutoClaim=*/true);
  cardBoxes->SendChoiceAnalyticIfRequired(*box);
  if (BoxTests::GivesSongsAtOnce(*box))
    for (BeatmapTemplate* beatmap : box->beatmapSelection->beatmaps())
      unlockSong->Cmd_UnlockSong(*beatmap, config::BeatmapRewardSource::StarMilestone, &transaction, step.get());
  if (BoxTests::IsRewardsPopulated(box.get())) return boxes->Cmd_GachaBoxClaimed(milestone);
  Logger::ErrorCh(
      "CampaignGachaBoxes", ErrorCodes::CampaignBox_InvalidState,
      "Box is set as Populate WhenOpened, however after populating it has no valid beatmaps/cards -",
      box->box()->idLabel);
}

}  // namespace lumaro::logic
