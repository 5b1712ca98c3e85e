#include "logic/friends/commands/PublicProfileCommand.h"

#include "data/ProtoInput.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/rewards.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/songs.h"
#include "model/vexor.model.h"

namespace lumaro::logic {

// ---- Presents from the server

void ClaimClaimableReward_VexorRpcCmd::GenerateResponseOnServer(
    const commands::ClaimClaimableReward_VexorRpcReq& request, ResponseCallback callback) {
  claimableRewards->GetClaimableRewards(
      {this, [&root = request.Root(), callback](const IClaimableRewardsProvider::Rewards& rewards) {
         auto response = New<commands::ClaimClaimableReward_VexorRpcResp>(root);
         for (const Ptr<commands::ClaimableReward>& reward : rewards) response->rewards.Add(reward);
         callback(VexorResponseResult::CreateResponse(response));
       }});
}

VexorResult ClaimClaimableReward_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::ClaimClaimableReward_VexorRpcReq&, const commands::ClaimClaimableReward_VexorRpcResp& response) {
  if (response.rewards.empty()) return {};
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::ClaimableReward);
  Ref<CurrencyTransactionStep> lastSeen;
  for (commands::ClaimableReward& reward : response.rewards)
    presents->Cmd_RewardRewards(reward, *transaction, lastSeen);
  transaction->Complete();
  if (!transaction->HasTransactionSteps()) transactions->TransactionHasBeenSeen(transaction);
  return VexorResult::CreateSuccess();
}

void ClaimableRewardCmds::Cmd_RewardRewards(
    commands::ClaimableReward& reward, Transaction& transaction, Ref<CurrencyTransactionStep>& lastSeen) {
  auto addStep = [&] {
    auto notice = New<model::RewardGiftedTransactionStepTO>(reward.Root());
    notice->reward = DeepCopy(reward);
    auto step = New<RewardGiftedTransactionStep>(notice);
    transaction.AddStep(step);
    return step;
  };
  // The present is only a message.
  if (reward.rewards.empty()) events->Dispatch(ClaimableRewardClaimedEvent{reward.id, &reward, addStep(), {}});
  for (config::BaseRewardTemplate& each : reward.rewards) {
    if (!rewardSystem->HasContentToBeRewarded(each)) {
      Logger::WarnCh("Rewarding", "Trying to give reward, but have no content to give. Reward:", each.Type().name);
      events->Dispatch(ClaimableRewardClaimedEvent{reward.id, {}, {}, {}});
      continue;
    }
    auto step = addStep();
    rewardSystem->AddRewardFromTemplate(
        &each, &transaction, step.get(), {.allowNegativeCurrencyRewards = true, .capCurrenciesAtZero = true});
    auto since = AuditHelpers::GetBalanceChangesSince(transaction, lastSeen.get());
    events->Dispatch(ClaimableRewardClaimedEvent{reward.id, &reward, step, since.BalanceChanges});
    lastSeen = since.LastSeenStep;
  }
}

// ---- Other players

Ptr<MyProfileTO> GetPublicProfile_VexorRpcCmd::GetPublicizableProfile(const MyProfileTO& profile) {
  static constexpr std::size_t kLikedSongs = 10;
  DrovikRoot& root = profile.Root();
  auto shown = New<MyProfileTO>(root);
  if (profile.beatmaps) {
    shown->beatmaps = New<model::BeatmapsTO>(root);
    for (const model::BeatmapTO& song : profile.beatmaps->beatmaps) {
      if (!IsApproved(song.template_())) continue;
      auto copy = New<model::BeatmapTO>(root);
      copy->template_id = song.template_id;
      copy->HighestScore = song.HighestScore;
      copy->HighestGrade_id = song.HighestGrade_id;
      copy->PlayedCount = song.PlayedCount;
      copy->HighestCheckpoint = song.HighestCheckpoint;
      copy->HighestStreak = song.HighestStreak;
      shown->beatmaps->beatmaps.Add(copy);
    }
  }
  if (profile.likedBeatmaps) {
    shown->likedBeatmaps = New<model::LikedBeatmapsTO>(root);
    const auto& liked = profile.likedBeatmaps->likedBeatmaps_id;
    shown->likedBeatmaps->likedBeatmaps_id.assign(
        liked.end() - std::ptrdiff_t(std::min(kLikedSongs, liked.size())), liked.end());
  }
  if (profile.vexorData) {
    shown->vexorData = New<vexor::model::PlayerVexorDataTO>(root);
    shown->vexorData->set_creationTime(profile.vexorData->creationTime());
  }
  if (profile.emojis) shown->emojis = DeepCopy(*profile.emojis);
  if (profile.callingCards) {
    shown->callingCards = New<model::CallingCardsTO>(root);
    for (model::CallingCardTO& card : profile.callingCards->unlockedCallingCards)
      shown->callingCards->unlockedCallingCards.Add(&card);
  }
  auto copyOwned = [&]<class T>(const T* of) {
    if (!of) return;
    auto copy = New<T>(root);
    copy->owned_id = of->owned_id;
    shown->subProfileTOs.Add(copy);
  };
  for (const model::BaseSubProfileTO& part : profile.subProfileTOs) {
    copyOwned(As<const model::PlayerTrackSkinsTO>(&part));
    copyOwned(As<const model::PlayerProfileIconsTO>(&part));
  }
  return shown;
}

void GetPublicProfile_VexorRpcCmd::GenerateResponseOnServer(
    const commands::GetPublicProfile_VexorRpcReq& request, ResponseCallback callback) {
  auto response = New<commands::GetPublicProfile_VexorRpcResp>(request.Root());
  profiles->GetProfile(
      request.clide, {this, [this, clide = request.clide, response, callback](const PublicProfileAnswer& answer) {
                        if (!answer.Error.empty())
                          Logger::Error(ErrorCodes::FailedToGetPlayerProfile,
                                        "GetPublicProfile_VexorRpcCmd: FailedToGetPlayerProfile:", answer.Error);
                        if (!answer.Profile) return callback(VexorResponseResult::CreateResponse(response));
                        response->profile = GetPublicizableProfile(*answer.Profile);
                        AddLeaderboard(clide, config::BeatmapVariantType::Regular, response, callback);
                      }});
}

// First the leaderboard for regular songs, then the one for deluxe songs.
void GetPublicProfile_VexorRpcCmd::AddLeaderboard(
    const std::string& clide, config::BeatmapVariantType type, Ptr<commands::GetPublicProfile_VexorRpcResp> response,
    ResponseCallback callback) {
  profiles->GetLeaderboardPosition(
      clide, leaderboards->GetGlobalLeaderboardName(type),
      {this, [this, clide, type, response, callback](const PublicProfileAnswer& answer) {
         bool isFirst = type == config::BeatmapVariantType::Regular, isFine = answer.Error.empty();
         if (!isFine)
           Logger::Error(ErrorCodes::FailedToGetPlayerProfile,
                         "GetPublicProfile_VexorRpcCmd: FailedToGetLeaderboardPosition:", answer.Error);
         (isFirst ? response->leaderboardInfo : response->deluxeLeaderboardInfo) = answer.Leaderboard;
         if (isFirst && isFine) AddLeaderboard(clide, config::BeatmapVariantType::Promode, response, callback);
         else callback(VexorResponseResult::CreateResponse(response));
       }});
}

VexorResult GetPublicProfile_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::GetPublicProfile_VexorRpcReq&, const commands::GetPublicProfile_VexorRpcResp& response) {
  events->Dispatch(DeepCopy(response));
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
