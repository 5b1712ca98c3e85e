/*
 * Checks and pays out the one-time reward for a music library. A claim first passes all checks,
 * then its song list is filtered, cut to the configured number and filled up from pickers, and
 * only then does a transaction give the songs and the other rewards. The order matters: a claim
 * rejected by the checks has changed nothing, and the number of songs in the final list decides
 * how many fallback rewards follow. The flag set at the end makes the next claim fail at its first
 * check.
 */
#include "logic/campaign/commands/AppleMusicCommands.h"

#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/Require.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/Queries.h"
#include "model/config/features.h"
#include "model/config/rewards.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

VexorResult ClaimAppleMusicSignup_VexorAuditCmd::Execute(const commands::ClaimAppleMusicSignup_VexorAudit& audit) {
  Require(!musicKit->HasReceivedSyncReward(), ErrorCodes::AppleMusic_AlreadyClaimed,
          "Already claimed apple music sync reward");
  Songs songs = audit.matchedBeatmaps();
  // An id without a song in the game makes the resolved list shorter than the id list.
  Require(songs.size() == audit.matchedBeatmaps_id.size(), ErrorCodes::AppleMusic_BeatmapNotInGame,
          "Matched beatmap not in game");
  CheckMatched(songs);
  // A removed song leaves its place empty, so a picker or a fallback reward can fill it. This must
  // follow the check, which looks at the list as it was sent.
  std::erase_if(
      songs, [&](auto* song) { return purchases->IsTrackingBeatmap(song); });  // the player is paying for them

  Ptr<config::AppleMusicSettingsTemplate> settings = gameConfig->AppleMusicSettings;
  if (!settings) settings = New<config::AppleMusicSettingsTemplate>(gameConfig->Root());
  // The device sends at most this many, but a changed one might send all songs of the game.
  songs.resize(std::min(songs.size(), std::size_t(std::max(0, settings->NumberOfSongRewards))));
  // Remembers where the library songs end. The fallback songs are appended behind them, and the
  // payout loop tells the two kinds apart by index alone.
  const std::size_t matchedCount = songs.size();
  // Each pick joins the list at once, so the next search avoids it too. The signed size keeps a
  // negative setting from starting the loop.
  while (std::ssize(songs) < settings->NumberOfSongRewards) {
    config::BeatmapTemplate* fallback = PickFallbackSong(*settings, songs);
    if (!fallback) break;
    songs.push_back(fallback);
  }

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::AppleMusicSyncReward);
  // With 3 songs wanted, 1 matched and 1 picked, index 0 is reported as matched and index 1 as
  // fallback, and 3 - 2 = 1 song is left for the fallback rewards.
  for (std::size_t i = 0; i < songs.size(); ++i) {
    transaction->Analytics_RewardSourceString =
        i < matchedCount ? "apple_music_matched_beatmap" : "apple_music_fallback_beatmap";
    GiveSong(*songs[i], *transaction);
  }
  GiveOtherRewards(*settings, settings->NumberOfSongRewards - int(songs.size()), *transaction);
  transaction->Complete();
  musicKit->Cmd_SetSyncRewardGiven(true);
  return VexorResult::CreateSuccess();
}

// If a song were listed twice, the player would already own it at the second time.
void ClaimAppleMusicSignup_VexorAuditCmd::CheckMatched(const Songs& matched) const {
  Songs earlier;
  for (config::BeatmapTemplate* song : matched) {
    Require(!beatmaps->IsOwned(song) && !Contains(earlier, song), ErrorCodes::AppleMusic_BeatmapAlreadyOwned,
            "Matched beatmap already owned");
    Require(
        campaignSongs->IsUserPlayable(song), ErrorCodes::AppleMusic_BeatmapNotInGame, "Matched beatmap not in game");
    earlier.push_back(song);
  }
}

// The pickers do not know the songs in `taken`. If a picker draws one of them, it counts as having found none.
config::BeatmapTemplate* ClaimAppleMusicSignup_VexorAuditCmd::PickFallbackSong(
    const config::AppleMusicSettingsTemplate& settings, const Songs& taken) {
  for (const config::BeatmapPickerTemplate& fallbackPicker : settings.FalbackBeatmapPickers) {
    // Just the first drawn song is looked at. If it is taken or there is none, the next picker
    // gets its turn.
    const Songs drawn = picker->Evaluate(&fallbackPicker)->beatmaps();
    if (!drawn.empty() && !Contains(taken, drawn[0])) return drawn[0];
  }
  return nullptr;
}

void ClaimAppleMusicSignup_VexorAuditCmd::GiveSong(config::BeatmapTemplate& song, Transaction& transaction) {
  auto step = New<FeaturedSongTransactionStep>(Songs{&song});
  transaction.AddStep(step);
  // The reward is built here because the song is known only now and not from the configuration.
  auto reward = New<config::BeatmapRewardTemplate>(gameConfig->Root());
  reward->Beatmap_id = song.id;
  rewardSystem->AddRewardFromTemplate(reward.get(), &transaction, step.get());
}

void ClaimAppleMusicSignup_VexorAuditCmd::GiveOtherRewards(
    const config::AppleMusicSettingsTemplate& settings, int missingSongs, Transaction& transaction) {
  // Marks the last step covered by the first event, so that the fallback events leave out the
  // additional rewards.
  Ref<CurrencyTransactionStep> lastReported;
  if (!settings.AdditionalRewards.empty()) {
    rewardSystem->AddRewardsFromTemplate(settings.AdditionalRewards, &transaction);
    auto additional = AuditHelpers::GetBalanceChangesSince(transaction, nullptr);
    if (!additional.BalanceChanges.empty()) events->Dispatch(AppleMusicRewardEvent{additional.BalanceChanges});
    lastReported = additional.LastSeenStep;
  }
  if (settings.FallbackRewards.empty()) return;
  // The mark does not move within the loop, so each event holds the sum so far: at 7 gems per
  // song, two missing songs report 7 and then 14. A negative count gives nothing.
  for (int song = 0; song < missingSongs; ++song) {
    transaction.Analytics_RewardSourceString = "apple_music_fallback_reward";
    rewardSystem->AddRewardsFromTemplate(settings.FallbackRewards, &transaction);
    auto fallbacks = AuditHelpers::GetBalanceChangesSince(transaction, lastReported.get());
    if (!fallbacks.BalanceChanges.empty()) events->Dispatch(AppleMusicFallbackRewardEvent{fallbacks.BalanceChanges});
  }
}

VexorResult SetAppleMusicPlaylistId_VexorAuditCmd::Execute(const commands::SetAppleMusicPlaylistId_VexorAudit& audit) {
  musicKit->Cmd_SetAppleMusicPlaylistId(audit.playlistId);
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
