#include "game/services/social/boards/FriendLeaderboards.h"

#include "core/collections/ListQueries.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/beatmaps.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.model.h"

namespace lumaro {

using logic::LeaderboardInfo;

const LeaderboardEntries& FriendLeaderboards::GetCachedLeaderboard(const LeaderboardInfo& leaderboard) {
  return entriesByName[CacheKey(leaderboard)];
}

const LeaderboardEntries& FriendLeaderboards::GetCachedLeaderboard(BeatmapTemplate& beatmap) {
  return BoardOf(beatmap);
}

LeaderboardEntries& FriendLeaderboards::BoardOf(BeatmapTemplate& beatmap) {
  return entriesByName[CacheKey(leaderboardNaming->GetBeatmapLeaderboardInfo(beatmap, /*friendsOnly=*/true))];
}

// ---- Loading from the server

void FriendLeaderboards::SyncLeaderboard(const LeaderboardInfo& leaderboard, Callback<SyncResult> onLoaded) {
  getLeaderboardDispatcher->Dispatch(
      {leaderboard, {this, [=, this](Ptr<commands::Leaderboard_Resp> answer) {
                       coroutine->StartCoroutine(OnDataLoaded(leaderboard, answer, onLoaded));
                     }}});
}

// Until the answer to a request of the rules has come, the stored brags may still change.
Task<> FriendLeaderboards::OnDataLoaded(
    LeaderboardInfo leaderboard, Ptr<commands::Leaderboard_Resp> answer, Callback<SyncResult> onLoaded) {
  if (vexorClient->WaitingForRpcResult()) {
    Logger::WarnCh("comms", "FriendLeaderboards.OnDataLoaded but WaitingForRpcResult, we'll wait.");
    co_await vexorClient->Answered();
  }
  const SyncResult result = Update(leaderboard, *answer);
  if (onLoaded) onLoaded(result);
}

SyncResult FriendLeaderboards::Update(const LeaderboardInfo& leaderboard, const commands::Leaderboard_Resp& answer) {
  LeaderboardEntries& list = entriesByName[CacheKey(leaderboard)];
  if (answer.isError) {
    Logger::WarnCh("Leaderboards", Concat("Leaderboard_Resp.IsError for leaderboard with key ", CacheKey(leaderboard)));
    return {/*WasResultError=*/true, list};
  }

  list.clear();
  for (const model::ClideAndScoreTO& result : answer.results) {
    SocialPlayer& player = players->GetOrCreatePlayer(result.player);
    list.push_back(New<LeaderboardDataEntry>(player, result.score));
    loadSocialPlayerDispatcher->Dispatch({&player});
  }
  SocialPlayer& user = players->User();
  if (!FindEntry(list, user)) list.push_back(New<LeaderboardDataEntry>(user, OwnScoreOn(leaderboard, *beatmaps)));
  SortAndNumber(list);
  listChangedDispatcher->Dispatch({leaderboard, list});
  RaiseBrags(leaderboard.Beatmap, answer);
  return {/*WasResultError=*/false, list};
}

void FriendLeaderboards::RaiseBrags(BeatmapTemplate* beatmap, const commands::Leaderboard_Resp& answer) {
  const std::vector<model::FriendBragTO*> brags = userFriendBrags->GetForSong(beatmap);
  if (!beatmap || brags.empty()) return;
  const bool onlyWhoIsBetter = featureFlags->FriendSyncBragUpdateFixEnabled();
  auto audit = New<commands::FriendLeaderboardSynced_VexorAudit>(beatmap->Root());
  audit->set_beatmap(beatmap);
  for (model::ClideAndScoreTO& result : answer.results) {
    auto isOutdone = [&](const model::FriendBragTO* brag) {
      return brag->braggerPlayerId == result.player && brag->scoreToBeat &&
             brag->scoreToBeat->absoluteScore < result.score;
    };
    if (!onlyWhoIsBetter || Exists(brags, isOutdone)) audit->entries.Add(&result);
  }
  if (!onlyWhoIsBetter || !audit->entries.empty()) vexorClient->Execute(audit);
}

// ---- Adding a new score

FriendLeaderboards::Ranks FriendLeaderboards::RanksWith(BeatmapTemplate& beatmap, int newScore) {
  const LeaderboardEntries& list = BoardOf(beatmap);
  Ranks ranks{.NumEntries = static_cast<int>(list.size())};
  const LeaderboardDataEntry* own = FindEntry(list, players->User());
  if (!own) return ranks;
  ranks.Before = own->Position;
  auto isReached = [&](const Ref<LeaderboardDataEntry>& entry) {
    return entry.get() == own || entry->Score <= newScore;
  };
  ranks.After = Find(list, isReached)->Position;
  return ranks;
}

void FriendLeaderboards::UpdateUserScore(BeatmapTemplate& beatmap, int newScore) {
  LeaderboardEntries& list = BoardOf(beatmap);
  LeaderboardDataEntry* own = FindEntry(list, players->User());
  if (!own) return;
  const Ranks ranks = RanksWith(beatmap, newScore);
  std::rotate(list.begin() + ranks.After - 1, list.begin() + ranks.Before - 1, list.begin() + ranks.Before);
  own->Score = std::max(own->Score, newScore);
  SortAndNumber(list);
}

}  // namespace lumaro
