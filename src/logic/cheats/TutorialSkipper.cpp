#include "logic/cheats/TutorialSkipper.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueCounters.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/shop/ShopSystem.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/rewards.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

static constexpr int kStars = 500, kSongs = 16, kGems = 200;

void TutorialSkipper::Skip(const commands::Cheat_VexorAudit& audit, Transaction& transaction) {
  bool withSongs = audit.value1 == 0;
  const config::CampaignSongsConfig* campaign = gameConfig->CampaignSongsConfig.get();
  RemoveTutorialSongs();
  if (withSongs)
    songs->AddStars((audit.value2 < 1 ? kStars : audit.value2) - currencies->ActualStarCurrencyAmount(), transaction);
  currencies->Increase(currencies->HardCurrencyDefinition(), kGems, &transaction);
  int startingSongs = campaign ? campaign->startingBeatmapsCount : 0;
  UnlockSongs(!withSongs ? startingSongs : audit.longvalue1 < 1 ? kSongs : int(audit.longvalue1), transaction);
  CountPlays();
  FinishTutorial();
  GiveEmojisOfPastSeasons(audit.timestamp(), transaction);

  activeGame->OnFtueSkipped();
  if (campaign) taste->Data().taggingVersion = campaign->taggingVersion;
  adTotaliser->Cmd_OnFtueSkipped();
  config::CurrencyDefinition* coins = campaignGachaBoxes->CurrencyForCampaignGachaBoxes();
  const auto& slots = campaignGachaBoxes->GetActiveSlots();
  if (const auto* first = slots.empty() ? nullptr : slots[0].template_(); first && coins)
    campaignGachaBoxes->Cmd_AddCurrency(
        coins, campaignGachaBoxes->GetAmountRequired(*first), &transaction, nullptr, RewardSource::Cheat);
  shop->Cmd_RefreshShop(audit.timestamp());
}

void TutorialSkipper::RemoveTutorialSongs() {
  for (int i = beatmaps->NumUnlockedSongs(); i-- > 0;)
    if (IsTutorial(beatmaps->Songs()[std::size_t(i)].template_())) beatmaps->SubCmd_RemoveSongAt(i);
}

void TutorialSkipper::UnlockSongs(int wanted, Transaction& transaction) {
  int missing = wanted - beatmaps->NumUnlockedSongs();
  if (missing < 1) return;
  CampaignSongsSystem::Beatmaps locked = campaignSongs->GetUnownedBeatmapsInUserRank();
  if (int(locked.size()) < missing) locked = campaignSongs->GetUnownedBeatmapsInUserCampaign();
  songs->UnlockFirst(locked, missing, transaction);
  if (!locked.empty()) frontend->SetSelectedBeatmap(locked[0]);
}

// Every song was played to its end. Otherwise the next one would be a lesson.
void TutorialSkipper::CountPlays() {
  int plays = 0;
  for (model::BeatmapTO& song : beatmaps->Songs()) {
    song.PlayedCount = std::max(1, song.PlayedCount);
    song.HighestCheckpoint = std::max(GetNumStars(song.template_()), song.HighestCheckpoint);
    plays += song.PlayedCount;
  }
  profileTO->beatmaps->totalPlayedCount = profileTO->beatmaps->totalStartedCount = plays;
}

void TutorialSkipper::FinishTutorial() {
  for (config::FtueFlag& flag : gameConfig->FtueFlags) {
    if (flag.PerSessionClientOnly) flags->SetLocalClientFlag(&flag, flag.FtueSkippedValue);
    else if (flag.FtueSkippedValue) flags->SetFlag(&flag);
    else flags->ClearFlag(&flag);
  }
  for (config::FtueCounter& counter : gameConfig->FtueCounters) {
    counters->ClearCounter(counter);
    counters->ModifyCounter(counter, counter.ftueSkippedValue);
  }
}

void TutorialSkipper::GiveEmojisOfPastSeasons(DateTime now, Transaction& transaction) {
  for (auto& season : seasons->Seasons) {
    if (!season.enabled || season.endTime() >= now) continue;
    for (auto& level : season.levels)
      for (const config::BaseRewardTemplate* reward : {level.freeReward.get(), level.premiumReward.get()})
        if (const auto* emoji = As<const config::EmojiRewardTemplate>(reward);
            emoji && emojis->DoesExist(emoji->emoji_id) && !emojis->IsUnlocked(emoji->emoji_id))
          emojis->Cmd_Unlock(emoji->emoji_id, &transaction, nullptr, RewardSource::Cheat);
  }
}

}  // namespace lumaro::logic
