#include "logic/campaign/boxes/GachaBoxSystem.h"

#include "data/ProtoInput.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/boxes/UserGachaBoxes.h"
#include "logic/campaign/songs/BeatmapFilterSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserRandoms.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

using BoxTO = GachaBoxSystem::BoxTO;
using ProfileInfo = GachaBoxSystem::ProfileInfo;

// ---- The remaining songs

std::vector<BeatmapTemplate*> GachaBoxSystem::SongsNotInBoxes() {
  std::vector<BeatmapTemplate*> songs = campaignSongs->AllBeatmapsInUserCampaign(),
                                allocated = campaignGachaBoxes->GetBeatmapsFromActiveSlots();
  std::erase_if(songs, [&](BeatmapTemplate* beatmap) {
    return Contains(allocated, beatmap) || purchases->IsTrackingBeatmap(beatmap);
  });
  return songs;
}

ProfileInfo GachaBoxSystem::GenerateCampaignGachaBoxSetupProfileInfo(const VexorRandom& gachaRandom) {
  return {SongsNotInBoxes(), campaignGachaBoxes->GetBeatmapsFromActiveSlots(),
          history->Data().previouslyOpenedGachaBoxes(), gachaRandom};
}

int GachaBoxSystem::GetNumCampaignSongsLeft() {
  return CountIf(
      campaignSongs->AllBeatmapsInUserCampaign(), [&](auto* beatmap) { return !userBeatmaps->IsOwned(beatmap); });
}

int GachaBoxSystem::GetNumCampaignSongsLeftMinusAllocated() {
  int free = CountIf(SongsNotInBoxes(), [&](auto* beatmap) { return !userBeatmaps->IsOwned(beatmap); });
  return std::max(0, free - campaignGachaBoxes->GetNumBeatmapsFromPopulateOnOpenBoxes());
}

bool GachaBoxSystem::HaveEnoughSongsLeftInCampaign() {
  return GetNumCampaignSongsLeftMinusAllocated() > 0 || deluxeBeatmaps->GetNumDeluxeSongsLeftToUnlock() > 0;
}

// ---- Selecting the next box

// The player chooses one of the deluxe songs in a box, so boxes can share them. But each box needs one.
bool GachaBoxSystem::AreDeluxeSongsInBoxes() {
  const auto holdsOne = [](const model::CampaignGachaBoxSlotTO& slot) {
    return BoxTests::TestIsDeluxeBox(slot.gachaBox.get()) && BoxTests::HasSongs(slot.gachaBox.get());
  };
  return CountIf(campaignGachaBoxes->GetActiveSlots(), holdsOne) >=
         std::ssize(deluxeBeatmaps->UnlockableDeluxeBeatmaps());
}

// Each kind of box comes after a certain number of other boxes.
bool GachaBoxSystem::IsDue(const Box& box, const ProfileInfo& profileInfo) {
  for (const config::CampaignGachaBoxCadenceDefinition& turn : box.Cadence) {
    if (!requirements->IsRequirementsMet(turn.Requirements.get())) continue;
    int cadence = turn.Cadence;
    if (int offset = turn.CadenceRandomOffset)
      cadence += VexorRandom(slots->Data().numBoxesAllocated).Range(-offset, offset + 1);
    return UserGachaBoxes::CalculateGachaBoxesSinceLast(
               profileInfo.previouslyAllocatedGachaBoxes, box, turn.CadenceCounterBoxes_id) >= cadence;
  }
  return false;
}

Ptr<BoxTO> GachaBoxSystem::CalculateNextCampaignGachaBox() {
  if (!gameConfig->GachaBoxSettings) return {};
  auto profileInfo = GenerateCampaignGachaBoxSetupProfileInfo(VexorRandom(randoms->GetCurrentRandomGachaSeed()));
  std::vector<Box*> kinds = gameConfig->GachaBoxSettings->GachaBoxPriority();
  const bool hasDeluxeSongs = !AreDeluxeSongsInBoxes();
  std::erase_if(kinds, [&](const Box* kind) { return !kind || (!hasDeluxeSongs && BoxTests::TestIsDeluxeBox(kind)); });
  const auto tryMake = [&](Box& kind, bool forceValid) {
    Ptr<BoxTO> box = GenerateGachaBox(kind, forceValid, profileInfo);
    return box && !IsEmptyForGood(*box) ? box : Ptr<BoxTO>();
  };
  for (Box* kind : kinds)
    if (Ptr<BoxTO> box = tryMake(*kind, /*forceValid=*/false)) return box;
  for (std::size_t i = kinds.size(); i-- > 0;)
    if (!kinds[i]->DisableForcePick)
      if (Ptr<BoxTO> box = tryMake(*kinds[i], /*forceValid=*/true)) return box;
  return {};
}

void GachaBoxSystem::Cmd_RefreshNextGachaBox() { history->Data().nextGachaBox = CalculateNextCampaignGachaBox(); }

// ---- Creating a box

Ptr<BoxTO> GachaBoxSystem::GenerateGachaBox(Box& box) {
  auto profileInfo = GenerateCampaignGachaBoxSetupProfileInfo(VexorRandom(randoms->GetNextRandomGachaSeed()));
  return GenerateGachaBox(box, /*forceValid=*/true, profileInfo);
}

Ptr<BoxTO> GachaBoxSystem::GenerateGachaBox(Box& box, bool forceValid, ProfileInfo& profileInfo) {
  if (!forceValid && !IsDue(box, profileInfo)) return {};
  auto made = New<BoxTO>(gameConfig->Root());
  made->set_box(&box);
  if (box.BeatmapPicker) made->beatmapSelection = New<model::BeatmapSelectionTO>(gameConfig->Root());
  if (BoxTests::IsFilledWhenOpened(&box)) return made;
  EvaluateGachaBoxBeatmaps(*made, profileInfo);
  return slots->GachaBoxValid(made.get(), /*checkForBeatmapsInActiveSlots=*/false) ? made : Ptr<BoxTO>();
}

Ref<IBeatmapRatingEvaluator> GachaBoxSystem::CreateEvaluatorForGachaBox(const Box& box) {
  return BoxTests::TestIsWishlistBox(&box)
             ? container->Create<CampaignBeatmapRatingEvaluator>()
             : Ref<CampaignBeatmapRatingEvaluator>();
}

void GachaBoxSystem::EvaluateGachaBoxBeatmaps(BoxTO& gachaBox) {
  EvaluateGachaBoxBeatmaps(gachaBox, VexorRandom(randoms->GetNextRandomGachaSeed()));
}
void GachaBoxSystem::EvaluateGachaBoxBeatmaps(BoxTO& gachaBox, const VexorRandom& random) {
  auto profileInfo = GenerateCampaignGachaBoxSetupProfileInfo(random);
  EvaluateGachaBoxBeatmaps(gachaBox, profileInfo);
}

static Ptr<config::BeatmapPickerTemplate> WithAllSongs(const config::BeatmapPickerTemplate& wishes) {
  auto all = DeepCopy(wishes);
  for (config::BeatmapPickerSelectionGroupTemplate& group : all->SelectionGroups)
    group.AvailableSongs = group.LockedSongs = true;
  return all;
}

void GachaBoxSystem::EvaluateGachaBoxBeatmaps(BoxTO& gachaBox, ProfileInfo& profileInfo) {
  const Box* box = gachaBox.box();
  if (!box) return;
  if (!box->BeatmapPicker) return cardBoxes->Cmd_PopulateCards(gachaBox, nullptr, /*allowAutoClaim=*/false);
  const Ref<IBeatmapRatingEvaluator> evaluator = CreateEvaluatorForGachaBox(*box);
  Ptr<model::BeatmapSelectionTO> selection = picker->Evaluate(box->BeatmapPicker.get(), evaluator.get(), profileInfo);
  // The songs that the player wishes for can all be in other boxes, or belong to a purchase. Then another one comes.
  const bool isWishlistBoxOpening = BoxTests::IsFilledWhenOpened(box) && BoxTests::TestIsWishlistBox(box);
  if (selection->beatmaps_id.empty() && isWishlistBoxOpening && likedBeatmaps->HasEnoughLikedSongsToOpen())
    selection = picker->Evaluate(WithAllSongs(*box->BeatmapPicker).get(), evaluator.get(), profileInfo);
  // Otherwise the old selection may still be valid.
  if (!selection->beatmaps_id.empty()) gachaBox.beatmapSelection = selection;
}

// ---- Checking the content

// Tries to fill the box with a temporary generator.
bool GachaBoxSystem::HasPool(const Box& box) {
  return box.BeatmapPicker && !picker->Evaluate(box.BeatmapPicker.get(), VexorRandom(0))->beatmapPool_id.empty();
}

bool GachaBoxSystem::HasSongToGiveFrom(const BoxTO& gachaBox) {
  const Box* box = gachaBox.box();
  if (!box) return false;
  if (BoxTests::TestIsCardBox(box)) return cardBoxes->CalculateCanDropAnyCard(*box);
  if (!BoxTests::IsFilledWhenOpened(box)) return BoxTests::HasSongs(&gachaBox);
  if (!BoxTests::TestIsWishlistBox(box)) return HasPool(*box);
  // Of several boxes for wishes, the one that is opened first gets the last song.
  return AnyOf(SongsNotInBoxes(), [&](auto* beatmap) { return !userBeatmaps->IsOwned(beatmap); });
}

// A box that chooses its songs when opened, but has them already, is being opened at the moment.
bool GachaBoxSystem::IsEmptyForGood(const BoxTO& gachaBox) {
  return GetNumCampaignSongsLeft() == 0 && !BoxTests::IsRewardsPopulated(&gachaBox) && !HasSongToGiveFrom(gachaBox);
}

bool GachaBoxSystem::HasSongToGiveFromGachaBoxTO(const BoxTO& gachaBox) {
  if (BoxTests::IsCardRewards(&gachaBox)) return cardBoxes->CalculateIsValid(gachaBox);
  const Box* box = gachaBox.box();
  if (BoxTests::IsFilledWhenOpened(box))
    return BoxTests::TestIsWishlistBox(box) ? GetNumCampaignSongsLeftMinusAllocated() > 0 : HasPool(*box);
  return BoxTests::HasSongs(&gachaBox) && !BoxTests::LacksSongs(&gachaBox) &&
         !AnyOf(gachaBox.beatmapSelection->beatmaps(), [&](auto* beatmap) {
           return !campaignSongs->IsUserPlayable(beatmap) || userBeatmaps->IsOwned(beatmap) ||
                  purchases->IsTrackingBeatmap(beatmap);
         });
}

bool GachaBoxSystem::HasSongToGiveFromGachaBox(const Box& gachaBox) {
  if (BoxTests::TestIsCardBox(&gachaBox)) return cardBoxes->CalculateCanDropAnyCard(gachaBox);
  bool isWishlist = BoxTests::IsFilledWhenOpened(&gachaBox) && BoxTests::TestIsWishlistBox(&gachaBox);
  return isWishlist ? GetNumCampaignSongsLeftMinusAllocated() > 0 : HasPool(gachaBox);
}

bool GachaBoxSystem::IsGachaBoxRewardValid(const config::GachaBoxRewardTemplate& reward) {
  const Box* box = reward.GachaBox();
  return box && !picker->Evaluate(box->BeatmapPicker.get(), VexorRandom(0))->beatmaps_id.empty();
}

Ptr<config::BaseRewardTemplate> GachaBoxSystem::TryCreateReplacementRewardTemplate(
    const config::GachaBoxRewardTemplate& reward) {
  return reward.GachaBox() && reward.GachaBox()->BeatmapPicker ? rewardSystem->TryFindSongReplacementReward() : nullptr;
}

std::vector<BeatmapTemplate*> GachaBoxSystem::CalculateFullBeatmapPool(const BoxTO& box) {
  const Box* kind = box.box();
  if (!kind || !kind->BeatmapPicker) return {};
  auto profileInfo =
      GenerateCampaignGachaBoxSetupProfileInfo(VexorRandom(box.beatmapSelection ? box.beatmapSelection->seed : 0));
  auto source = kind->BeatmapPicker->pool;
  bool isSpecial = source == config::BeatmapPoolType::AllCampaign || source == config::BeatmapPoolType::Everything;
  std::vector<BeatmapTemplate*> candidates = isSpecial ? container->Resolve<BeatmapFilterSystem>()->GetPool(source)
                                                       : profileInfo.campaignBeatmaps,
                                pool;
  for (const BeatmapPickerSystem::Group& group : kind->BeatmapPicker->SelectionGroups)
    for (BeatmapTemplate* beatmap :
         picker->CalculateFullBeatmapPool(group, candidates, profileInfo.currentlyAllocatedBeatmaps))
      pool.push_back(beatmap);
  return pool;
}

}  // namespace lumaro::logic
