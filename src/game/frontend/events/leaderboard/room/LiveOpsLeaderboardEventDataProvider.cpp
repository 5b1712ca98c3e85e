#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"

#include "core/collections/ListQueries.h"
#include "core/time/TimeSpan.h"
#include "game/config/Config.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardRow.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/services/social/bots/BotProfileGen.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/Showdown.h"
#include "logic/liveevents/ShowdownBotSimulation.h"
#include "logic/utilities/VantorTime.h"
#include "model/common.notification.commands.h"
#include "model/config/events.h"
#include "model/vantor.commands/session.h"
#include "net/batching/RpcCmdPassThrough.h"

namespace lumaro {

using Provider = LiveOpsLeaderboardEventDataProvider;
using logic::ShowdownBotSimulation;
using logic::ShowdownUtils;

// ---- Loading the room from the server

Provider::LiveOpsLeaderboardEventDataProvider(logic::LiveOpsLeaderboardEvent* game) : leaderboardGame(game) {}

bool Provider::IsOfCurrentRoom() const { return showdownTO && showdownTO->id == leaderboardGame->LeaderboardId(); }

void Provider::LoadPlayersDataIfRequired(bool forcedReload) {
  const TimeSpan refresh = leaderboardGame->Settings().uiRefreshTimer();
  const bool isStale = refresh > TimeSpan() && vantorTime->Timestamp() >= lastDateUpdatedTime + refresh;
  if (isLoading || !leaderboardGame->InAnActiveLeaderboard() || (IsOfCurrentRoom() && !isStale && !forcedReload))
    return;
  isLoading = true;
  using Sync = net::RpcCmdPassThrough<vantor::commands::SyncShowdown_Req, vantor::commands::SyncShowdown_Resp>;
  auto request = New<vantor::commands::SyncShowdown_Req>(gameConfig->Root());
  request->roomId = leaderboardGame->LeaderboardId();
  const Sync::ResponseCallback onSynced(
      this, [this](const Ptr<vantor::commands::SyncShowdown_Resp>& response) { OnSynced(response); });
  const Sync::MockCallback noRoom =
      [](const vantor::commands::SyncShowdown_Req&, vantor::commands::SyncShowdown_Resp&) {};
  gameService->Execute(
      New<Sync>(request, vantor::commands::RpcType::SyncShowdown, net::FlushMode::Immediate, onSynced, noRoom));
}

// If the server does not know the room, it is created here, with the player and bots only.
void Provider::OnSynced(const Ptr<vantor::commands::SyncShowdown_Resp>& response) {
  isLoading = false;
  if (!leaderboardGame->InAnActiveLeaderboard()) return;  // the final ranks have arrived in the meantime
  Ptr<Room> room = response && response->showdown ? response->showdown : IsOfCurrentRoom() ? showdownTO : nullptr;
  if (!room) {
    const config::BeatmapTemplate* song = leaderboardGame->Data().leaderboardBeatmap();
    room = New<Room>(gameConfig->Root());
    room->id = leaderboardGame->LeaderboardId();
    room->set_endTime(leaderboardGame->Data().leaderboardEndTime());
    room->set_bucket(ShowdownUtils::FindBucket(
        *gameConfig, skillRatingCalculator->CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(song, nullptr)));
  }
  OnShowdownDataLoaded(room);
}

void Provider::OnShowdownDataLoaded(const Ptr<Room>& room) {
  const bool isAnotherRoom = !showdownTO || showdownTO->id != room->id;
  showdownTO = room;
  lastDateUpdatedTime = vantorTime->Timestamp();
  leaderboardGame->EnsureLatestPlayerDataInShowdownTO(*room);
  if (isAnotherRoom) {
    playersData.clear();
    botSimulation = nullptr;
    botProfileGen = container->Create<BotProfileGen>(leaderboardGame->Data().leaderboardEndTime(), langConfig.get());
  }
  // The server's final result contains the bots that were ranked. Until then the bots exist only on this device.
  const bool isFinal = !leaderboardGame->InAnActiveLeaderboard();
  std::erase_if(playersData, [&](const PlayerData& player) {
    return !ShowdownUtils::Find(*room, player.Entry->clide) &&
           (isFinal || !ShowdownBotSimulation::IsBotClide(player.Entry->clide));
  });
  std::vector<std::string> strangers;
  for (PlayerEntry& entry : room->players) {
    const SocialPlayer& player = *AddOrUpdatePlayer(&entry).Row->Player();
    const bool mayHaveNewName = player.IsInvalid() && !socialPlayers->IsUser(&player);
    if (!player.HasLoaded() || mayHaveNewName) strangers.push_back(entry.clide);
  }
  if (!strangers.empty()) loadSocialDataDispatcher->Dispatch({strangers});
  if (isAnotherRoom) {
    SyncAllPlayersToLeaderboard();
    lastSeenRank =
        leaderboardGame->BestScoreInt() > 0 ? FindPlayerData(socialPlayers->User().Clide)->Row->Position() : 0;
  }
  MarkOutOfDate();
}

Provider::PlayerData* Provider::FindPlayerData(std::string_view clide) {
  const auto found =
      std::ranges::find_if(playersData, [&](const PlayerData& player) { return player.Entry->clide == clide; });
  return found == playersData.end() ? nullptr : &*found;
}

Provider::PlayerData& Provider::AddOrUpdatePlayer(const Ptr<PlayerEntry>& entry) {
  if (PlayerData* known = FindPlayerData(entry->clide)) {
    known->Entry = entry;
    return *known;
  }
  if (ShowdownBotSimulation::IsBotClide(entry->clide)) MakeUpProfile(entry->clide);
  SocialPlayer& player = socialPlayers->GetOrCreatePlayer(entry->clide);
  const auto row = New<LeagueLeaderboardListData>(New<LeaderboardDataEntry>(player, 0));
  row->IsUser = socialPlayers->IsUser(&player);
  row->ShowScore = row->ShowBeatmapRanks = true;
  row->CustomDrawer = this;
  if (HasProfiles()) row->OnViewProfileSelected = {this, &Provider::HandleOnViewProfileSelected};
  using Config = logic::LiveOpsConfigExtensions;
  return playersData.emplace_back(PlayerData{
      .Entry = entry, .Row = row, .Emoji = Config::ResolveEmojiFromShowdownPlayerStatus(emojis, entry->status.get())});
}

bool Provider::IsMatchMaking() {
  const PlayerData* user = IsOfCurrentRoom() ? FindPlayerData(socialPlayers->User().Clide) : nullptr;
  if (!user) return false;
  const config::LiveOpsLeaderboardEventMatchMakingBucket* bucket = showdownTO->bucket();
  const bool isFullEnough =
      bucket && bucket->matchMakingWaitMinPlayers > 0 && std::ssize(playersData) > bucket->matchMakingWaitMinPlayers;
  const TimeSpan longestWait = bucket ? bucket->matchMakingMaxUiWaitTime() : TimeSpan::FromSeconds(5);
  return !isFullEnough && vantorTime->RealServerTimeNow() < user->Entry->joinedTime() + longestWait;
}

// ---- Changes in the room

void Provider::MarkOutOfDate() {
  leaderboardOutOfDate = true;
  changedDispatcher->Dispatch({leaderboardGame});
}

void Provider::OnPlayerJoined(const Ptr<vantor::model::PlayerTO>& player, const Ptr<PlayerEntry>& entry) {
  if (!IsOfCurrentRoom() || FindPlayerData(entry->clide)) return;
  socialPlayers->UpdateOrCreatePlayer(player);
  showdownTO->players.Add(entry);
  AddOrUpdatePlayer(entry);
  MarkOutOfDate();
}

void Provider::OnPlayerScoreUpdated(const std::string& clide, const config::BeatmapTemplate& beatmap, int score) {
  PlayerData* player = FindPlayerData(clide);
  if (!player || !ShowdownUtils::SetScore(player->Entry->scores, beatmap, score, /*keepHighest=*/true)) return;
  player->HasUnseenScore = true;
  MarkOutOfDate();
}

void Provider::OnUserScoreChanged() {
  if (const config::BeatmapTemplate* song = leaderboardGame->Data().leaderboardBeatmap())
    OnPlayerScoreUpdated(socialPlayers->User().Clide, *song, leaderboardGame->BestScoreInt());
}

void Provider::OnPlayerStatus(const std::string& clide, const Ptr<vantor::commands::ShowdownPlayerStatus>& status) {
  const PlayerData* player = FindPlayerData(clide);
  if (!player || !status) return;
  player->Entry->status = status;
  changedDispatcher->Dispatch({leaderboardGame, clide});
}

// ---- Bots

// After the end of the room, the server's result contains the bots.
void Provider::UpdateBotSimulation() {
  if (!IsOfCurrentRoom() || !showdownTO->bucket() || !leaderboardGame->InAnActiveLeaderboard()) return;
  // The bots imitate the real players, and fill the places that these leave. So they begin again with each new player.
  // Otherwise each device would show other bots, depending on who was there when it joined.
  const std::size_t realPlayers = showdownTO->players.size();
  const bool beginsAgain = std::exchange(imitatedPlayers, realPlayers) != realPlayers || !botSimulation;
  if (beginsAgain) {
    botSimulation = container->Create<ShowdownBotSimulation>();
    botSimulation->Setup(
        *leaderboardGame, *showdownTO->bucket(), {this, [this](const PlayerEntry& bot) { OnBotScoreChanged(bot); }});
  }
  const std::size_t known = botSimulation->AiPlayerEntries().size();
  botSimulation->ProgressTill(leaderboardGame->Data().leaderboardEndTime() - vantorTime->Timestamp(), *showdownTO);
  const auto newcomers = std::span(botSimulation->AiPlayerEntries()).subspan(known);
  for (const Ptr<PlayerEntry>& bot : newcomers) AddOrUpdatePlayer(bot);
  if (beginsAgain) RemoveFormerBots();
  const bool haveScored = std::exchange(haveBotsScored, false);
  if (beginsAgain || haveScored || !newcomers.empty()) MarkOutOfDate();
}

void Provider::RemoveFormerBots() {
  const std::vector<Ptr<PlayerEntry>>& bots = botSimulation->AiPlayerEntries();
  std::erase_if(playersData, [&](const PlayerData& player) {
    return ShowdownBotSimulation::IsBotClide(player.Entry->clide) && !Exists(bots, player.Entry);
  });
}

// A simulation that begins again also reaches the scores that are shown already.
void Provider::OnBotScoreChanged(const PlayerEntry& bot) {
  PlayerData* shown = FindPlayerData(bot.clide);
  if (!shown || ShowdownUtils::GetTotalScore(bot) <= shown->Row->Score()) return;
  shown->HasUnseenScore = true;
  haveBotsScored = true;
}

// A bot's id contains its number in the room and the id of its ShowdownBot template: "bot*3_17".
void Provider::MakeUpProfile(const std::string& botClide) {
  int index = 0;
  std::uint32_t kindId = 0;
  if (std::sscanf(botClide.c_str(), "bot*%2d_%u", &index, &kindId) != 2 || index < 0) return;
  const config::ShowdownBot* kind = gameConfig->ShowdownBots.ById(kindId);
  if (!kind) return;
  const Ptr<vantor::model::PlayerTO> profile = socialPlayers->CreateMockPlayer(botClide);
  botProfileGen->PopulatePlayerTO(*profile, *kind, index);
  socialPlayers->UpdateOrCreatePlayer(profile);
}

// ---- Ranks

bool Provider::SyncPlayerScoreToLeaderboard(const PlayerData& player) {
  const int score = player.Row->IsUser ? leaderboardGame->BestScoreInt() : ShowdownUtils::GetTotalScore(*player.Entry);
  return std::exchange(player.Row->Data->Score, score) != score;
}

void Provider::SyncAllPlayersToLeaderboard() {
  UpdateBotSimulation();
  for (const PlayerData& player : playersData) SyncPlayerScoreToLeaderboard(player);
  SortPlayers();
  leaderboardOutOfDate = false;
}

// Players with equal scores share a rank. Among equal scores the user is listed first. With a score of 0 the user is
// listed last.
void Provider::SortPlayers() {
  const auto merit = [](const PlayerData& player) {
    return std::pair(player.Row->Score(), !player.Row->IsUser ? 0 : player.Row->Score() > 0 ? 1 : -1);
  };
  SortStable(playersData, [&](const PlayerData& a, const PlayerData& b) { return merit(b) <=> merit(a); });
  const LeagueLeaderboardListData* above = nullptr;
  for (int place = 1; const PlayerData& player : playersData) {
    player.Row->Data->Position = above && above->Score() == player.Row->Score() ? above->Position() : place;
    above = player.Row.get();
    ++place;
  }
}

LeaderboardRows Provider::GetLatestLeaderboardUnSynced() const {
  LeaderboardRows rows;
  if (IsOfCurrentRoom())
    for (const PlayerData& player : playersData) rows.push_back(player.Row);
  return rows;
}

LeaderboardRows Provider::GetLatestLeaderboardSynced() {
  SyncAllPlayersToLeaderboard();
  return GetSortedLeaderboard();
}

LeaderboardRows Provider::GetNextLeaderboardSync(int numOtherPlayerMovements) {
  bool anyChanged = false;
  for (const PlayerData& player : playersData) {
    if (player.Row->IsUser || !SyncPlayerScoreToLeaderboard(player)) continue;
    anyChanged = true;
    if (--numOtherPlayerMovements <= 0) break;
  }
  if (const PlayerData* user = FindPlayerData(socialPlayers->User().Clide))
    anyChanged |= SyncPlayerScoreToLeaderboard(*user);
  if (anyChanged) SortPlayers();
  else leaderboardOutOfDate = false;
  return GetSortedLeaderboard();
}

LeaderboardRows Provider::GetSortedLeaderboard() {
  const LeaderboardRows rows = GetLatestLeaderboardUnSynced();
  const int userIndex = IndexOfUser(rows);
  if (userIndex < 0) return rows;
  const auto isAboveFormerRank = [this](const LeagueLeaderboardListData& row) {
    return lastSeenRank < 1 || row.Position() < lastSeenRank;
  };
  for (int index = 0; index < std::ssize(rows); ++index) {
    LeagueLeaderboardListData& row = *rows[index];
    row.RankedUp = row.IsUser && row.Score() > 0 && isAboveFormerRank(row);
    row.RankedDown =
        row.IsUser ? lastSeenRank > 0 && row.Position() > lastSeenRank : index > userIndex && isAboveFormerRank(row);
  }
  lastSeenRank = rows[userIndex]->Score() > 0 ? rows[userIndex]->Position() : 0;
  return rows;
}

// ---- Rows

void Provider::SetupVisuals(LeagueLeaderboardElement& element) {
  if (auto* row = element.GetComponent<SongLeaderboardEvent_LeaderboardRow>())
    row->Populate(*this, *leaderboardGame, *element.Config());
}

// Bots have no profile, so rooms with bots show none for anybody.
bool Provider::HasProfiles() const {
  const bool isFilledWithBots = showdownTO->bucket() && showdownTO->bucket()->botFillRoomPercentAfterClose3dp > 0;
  return !isFilledWithBots && leaderboardGame->Template().numAiPlayers == 0;
}

void Provider::HandleOnViewProfileSelected(SocialPlayer& player) {
  PublicViewProfileScreen::Open(
      *screenManager, player, PublicViewProfileScreen::SourceScreen::Leaderboard_BeatmapFriends);
}

}  // namespace lumaro
