#include "logic/liveevents/commands/ShowdownCommands.h"

#include "data/ProtoInput.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/liveevents/ShowdownBotSimulation.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/ExternalProviders.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

static constexpr TimeSpan kUsualOpenDuration = TimeSpan::FromMilliseconds(180'000);

static void CheckEvent(const BaseLiveOpsEventTemplate* game, const LiveOpsLeaderboardEvent* event) {
  Require(game, ErrorCodes::NullRef, "Game ref in request is null");
  Require(event, ErrorCodes::SongLeaderboardEvent_GameNotFound, "Game is not in active list: ", game->idLabel);
}

// ---- Joining a room

VexorResult JoinShowdown_VexorRpcCmd::ExecuteRequestOnBoth(const commands::JoinShowdown_VexorRpcReq& request) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(request.game());
  const config::BeatmapTemplate* song = request.beatmap();
  Require(request.game() && song, ErrorCodes::NullRef,
          request.game() ? "Beatmap ref in request is null" : "Game ref in request is null");
  Require(beatmaps->IsOwned(song), ErrorCodes::SongNotOwned, "Beatmap not owned to join leaderboard");
  CheckEvent(request.game(), event);
  int segment = event->GetSegmentIndexNow();
  model::LiveOpsLeaderboardEventTO& data = event->Data();
  std::string where = Concat(request.game()->idLabel, " -> ", song->idLabel);
  Require(data.leaderboardSegmentIndex < segment, ErrorCodes::SongLeaderboardEvent_InvalidJoinState,
          "Current segment index ", segment,
          " already in play / played. Last joined segment index: ", data.leaderboardSegmentIndex, ". ", where);
  Require(event->GetBeatmapSetInCurrentSegment(*song), ErrorCodes::SongLeaderboardEvent_InvalidJoinState,
          "Beatmap not in segment index ", segment, ". ", where);
  Require(!gameConfig->LiveOpsLeaderboardMatchMakingBuckets.empty(), ErrorCodes::NullRef,
          "LiveOpsLeaderboardMatchMakingBuckets is not set up");

  events->Cmd_AddSongToRecentReroll(*song);
  data.leaderboardId.clear();
  data.leaderboardBeatmap_id = song->id;
  data.bestScore = nullptr;
  data.leaderboardSegmentIndex = segment;
  data.attemptsLeft = event->Template().numAttempts;
  data.incompleteAttempts = data.endedPosition = 0;
  data.leaderboardEnded = false;
  return VexorResult::CreateSuccess();
}

void JoinShowdown_VexorRpcCmd::GenerateResponseOnServer(
    const commands::JoinShowdown_VexorRpcReq& request, ResponseCallback callback) {
  const auto& event = *events->FindTyped<LiveOpsLeaderboardEvent>(request.game());
  config::BeatmapTemplate* song = event.Data().leaderboardBeatmap();
  int skill = skillRating->CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(song, nullptr);
  auto* bucket = ShowdownUtils::FindBucket(*gameConfig, skill);
  auto player = New<commands::ShowdownPlayerEntry>(request.Root());
  player->clide = playerData->Clide();
  player->set_joinedTime(time->RealServerTimeNow());
  player->status = New<commands::ShowdownPlayerStatus>(request.Root());
  player->skillPercent3dp = skill;

  LeaderboardGameRoomSetup setup;
  setup.Shard = Concat("event_songLeaderboard_", event.Template().id, "_", event.Data().leaderboardSegmentIndex, "_",
                       song->id, "_", hubStatus->IsValid() ? "0" : "O", bucket->id);
  setup.Beatmaps = {song};
  setup.BucketInfo = bucket;
  setup.RoomDuration = event.Template().playActiveDuration() + event.Settings().wrapUpDuration();
  setup.MaxOpenDuration = bucket->roomOpenDurationMsecs > 0 ? bucket->roomOpenDuration() : kUsualOpenDuration;
  setup.MaxNumPlayers = std::max(1, GetNumPlayers(event.Template(), *bucket) - event.Template().numAiPlayers);
  rooms->JoinShowdown(
      setup, player,
      {this, [&root = request.Root(), song, callback](const ShowdownAnswer& answer) {
         if (!answer.Error.empty())
           return callback(VexorResponseResult::CreateFail(ErrorCodes::Showdown_ExceptionAtStart, answer.Error));
         auto response = New<commands::JoinShowdown_VexorRpcResp>(root);
         response->data = answer.Room;
         response->beatmaps_id = {song->id};
         callback(VexorResponseResult::CreateResponse(response));
       }});
}

VexorResult JoinShowdown_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::JoinShowdown_VexorRpcReq& request, const commands::JoinShowdown_VexorRpcResp& response) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(request.game());
  CheckEvent(request.game(), event);
  Require(response.data, ErrorCodes::Showdown_TOisNullToStart, "ShowdownTO in response is null.");
  const ShowdownTO& room = *response.data;
  Require(room.bucket(), ErrorCodes::Showdown_TOisNullToStart, "ShowdownTO's bucketInfo is null.");
  TimeSpan left = room.endTime() - request.timestamp();
  Require(left >= TimeSpan(), ErrorCodes::Showdown_InvalidEndTime, "Server's show down end time is in the past ",
          left.WholeMilliseconds(), "ms. endTime: ", room.endTime().ToString(),
          ", rpcTimestamp: ", request.timestamp().ToString());

  const commands::ShowdownPlayerEntry* mine = ShowdownUtils::Find(room, playerData->Clide());
  Logger::Info(Concat(
      "Joined song leaderboard event... SkillPercent: ", mine ? Concat(float(mine->skillPercent3dp) / 1000) : "",
      ". Bucket: ", room.bucket()->idLabel, ". Shard: ", room.id, ". Players: ", room.players.size(),
      " EndTime: ", room.endTime().ToString()));
  model::LiveOpsLeaderboardEventTO& data = event->Data();
  data.leaderboardId = room.id;
  data.set_leaderboardEndTime(room.endTime() + (time->Timestamp() - time->TimestampWithoutCheatTime()));
  data.playerStatus = mine && mine->status ? DeepCopy(*mine->status) : New<commands::ShowdownPlayerStatus>(data.Root());
  // The room's bots depend on it. The rating itself changes with each song, but the bots must stay the same.
  data.skillPercent3dp = mine ? mine->skillPercent3dp : 0;
  float skill = mine ? float(mine->skillPercent3dp) / 1000 : 0;
  dispatcher->Dispatch(ShowdownJoinedEvent{
      &event->Template(), data.leaderboardSegmentIndex, request.beatmap(), room.bucket(), skill, room.id});
  if (analytics->Enabled) {
    auto joined = New<VexorAnalyticEvent>(AnalyticsNames::liveEventJoinEvent);
    joined->Add(AnalyticsNames::BeatmapId, request.beatmap_id)
        .Add(AnalyticsNames::live_event_skill_rating, double(skill))
        .Add(AnalyticsNames::live_event_skill_bucket, room.bucket_id);
    event->AddAnalytics(*joined);
    analytics->Track(joined);
  }
  return VexorResult::CreateSuccess();
}

// ---- The end of a room

VexorResult EndShowdown_VexorRpcCmd::ExecuteRequestOnBoth(const commands::EndShowdown_VexorRpcReq& request) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(request.game());
  CheckEvent(request.game(), event);
  Require(event->InAnActiveLeaderboard(), ErrorCodes::SongLeaderboardEvent_InvalidEndState, "Not in leaderboard.");
  Require(event->CanEndLeaderboardNow(), ErrorCodes::Showdown_InvalidEndState, "Not ended yet.");
  return VexorResult::CreateSuccess();
}

void EndShowdown_VexorRpcCmd::GenerateResponseOnServer(
    const commands::EndShowdown_VexorRpcReq& request, ResponseCallback callback) {
  Ref<LiveOpsLeaderboardEvent> event = events->FindTyped<LiveOpsLeaderboardEvent>(request.game());
  auto response = New<commands::EndShowdown_VexorRpcResp>(request.Root());
  // A player without a score gets no rank.
  if (event->BestScoreInt() < 1) return callback(VexorResponseResult::CreateResponse(response));
  rooms->GetShowdownTO(
      event->LeaderboardId(),
      {this, [this, event, response, callback](const ShowdownAnswer& answer) {
         if (!answer.Error.empty())
           return callback(VexorResponseResult::CreateFail(ErrorCodes::Showdown_ExceptionAtEnd, answer.Error));
         Ptr<ShowdownTO> room = response->showdownTO = answer.Room ? answer.Room : CreateRoom(*event);
         event->EnsureLatestPlayerDataInShowdownTO(*room);
         AddBots(*event, *room);
         ShowdownUtils::SortPlayersList(*room, playerData->Clide());
         response->playerPosition = ShowdownUtils::FindPositionOfClide(*room, playerData->Clide());
         dispatcher->Dispatch(ShowdownEndedResultsEvent{room});
         callback(VexorResponseResult::CreateResponse(response));
       }});
}

Ptr<ShowdownTO> EndShowdown_VexorRpcCmd::CreateRoom(const LiveOpsLeaderboardEvent& event) {
  auto room = New<ShowdownTO>(event.Data().Root());
  room->id = event.LeaderboardId();
  room->set_bucket(ShowdownUtils::FindBucket(
      *gameConfig,
      skillRating->CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(event.Data().leaderboardBeatmap(), nullptr)));
  room->set_endTime(event.Data().leaderboardEndTime());
  return room;
}

void EndShowdown_VexorRpcCmd::AddBots(const LiveOpsLeaderboardEvent& event, ShowdownTO& room) {
  if (!room.bucket() ||
      AnyOf(room.players, [](auto& player) { return ShowdownBotSimulation::IsBotClide(player.clide); }))
    return;
  auto bots = container->Create<ShowdownBotSimulation>();
  bots->Setup(event, *room.bucket());
  bots->ProgressTill(TimeSpan(), room);
  for (const Ptr<commands::ShowdownPlayerEntry>& bot : bots->AiPlayerEntries()) room.players.Add(bot);
}

VexorResult EndShowdown_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::EndShowdown_VexorRpcReq& request, const commands::EndShowdown_VexorRpcResp& response) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(request.game());
  CheckEvent(request.game(), event);
  model::LiveOpsLeaderboardEventTO& data = event->Data();
  data.leaderboardEnded = true;
  data.endedPosition = response.playerPosition;
  if (response.showdownTO && analytics->Enabled) {
    const commands::ShowdownPlayerEntry* mine = ShowdownUtils::Find(*response.showdownTO, playerData->Clide());
    auto ended = New<VexorAnalyticEvent>(AnalyticsNames::liveEventEndedEvent);
    ended
        ->Add(AnalyticsNames::live_event_max_song_score,
              mine && data.leaderboardBeatmap() ? ShowdownUtils::GetScore(mine->scores, *data.leaderboardBeatmap()) : 0)
        .Add(AnalyticsNames::live_event_player_rank, response.playerPosition);
    event->AddAnalytics(*ended);
    analytics->Track(ended);
  }
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEvent);
  int tickets = event->GetTicketRewardCountForPosition(data.endedPosition);
  if (tickets > 0 && event->TicketCurrency()) currencies->Increase(event->TicketCurrency(), tickets, transaction.get());
  dispatcher->Dispatch(ShowdownEndedEvent{
      &event->Template(), data.leaderboardSegmentIndex, response.playerPosition, data.leaderboardId,
      AuditHelpers::GetBalanceChanges(transaction.get())});
  event->AddTrackingData(*transaction);
  transaction->Complete();
  event->DispatchStateChanged();
  return VexorResult::CreateSuccess();
}

// ---- Emotes

VexorResult SetStatusForLeaderboardEvent_VexorAuditCmd::Execute(
    const commands::SetStatusForLeaderboardEvent_VexorAudit& audit) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(audit.game());
  Require(!audit.game() || audit.status, ErrorCodes::NullRef, "Status in request is null");
  CheckEvent(audit.game(), event);
  Require(!event->LeaderboardId().empty(), ErrorCodes::SongLeaderboardEvent_InvalidSetEmote, "Not in leaderboard");
  const auto* emote =
      audit.status->emote_id == 0
          ? nullptr
          : LiveOpsConfigExtensions::ResolveEmojiFromShowdownPlayerStatus(emojiConfig, audit.status.get());
  if (emote)
    Require(emojis->IsUnlocked(emote), ErrorCodes::SongLeaderboardEvent_InvalidSetEmote, "Emote not owned ",
            emote->idLabel);
  event->Cmd_SetStatus(DeepCopy(*audit.status));
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
