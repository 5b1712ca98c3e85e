#pragma once
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/liveopsemojiconfig.h"
#include "model/sharedlang.fwd.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class ShowdownBotSimulation;
class SkillRatingCalculator;
class VantorTime;
}  // namespace logic
class BotProfileGen;
class LeagueLeaderboardElement;
class ScreenManager;
class SocialPlayer;
class SocialPlayers;
class WriteAccessGameService;
struct LoadSocialFriendsDataEvent;

// The room of a leaderboard event has new players or scores.
struct SongLeaderboardOutOfDateEvent {
  Ref<logic::LiveOpsLeaderboardEvent> Event;
  std::string VisualChangedOnlyClide{};  // not empty: only this player's emoji or status has changed
};

// One player of a room. `Row` holds the score that is shown, `Entry` the latest score.
struct LiveOpsLeaderboardEventPlayerData {
  Ptr<vantor::commands::ShowdownPlayerEntry> Entry;
  Ref<LeagueLeaderboardListData> Row;
  bool HasUnseenScore = false;
  std::optional<DateTime> ScoreSeenTime{};
  Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> Emoji{};  // the emoji whose sound has already been played
};

// The players and scores of the room that the user is in. They come from the server's responses and notifications, and
// from bots, which are simulated here in the same way as on the server. Ranks change only when a caller asks for synced
// rows. So a leaderboard can animate the changes.
class LiveOpsLeaderboardEventDataProvider final : public Object, public ILeagueLeaderboardElementDrawer {
 public:
  using PlayerData = LiveOpsLeaderboardEventPlayerData;
  using PlayerEntry = vantor::commands::ShowdownPlayerEntry;
  using Room = vantor::commands::ShowdownTO;

  explicit LiveOpsLeaderboardEventDataProvider(logic::LiveOpsLeaderboardEvent* game);

  // State that the event's widgets share.
  bool IsJoining = false, IsEnding = false;  // a request to the server is running
  bool UserSeenEventIntro = false;

  // Loads the room if it is another one, or if the data is too old.
  void LoadPlayersDataIfRequired(bool forcedReload = false);
  void OnShowdownDataLoaded(const Ptr<Room>& room);
  void UpdateBotSimulation();
  void OnPlayerJoined(const Ptr<vantor::model::PlayerTO>& player, const Ptr<PlayerEntry>& entry);
  void OnPlayerScoreUpdated(const std::string& clide, const config::BeatmapTemplate& beatmap, int score);
  void OnPlayerStatus(const std::string& clide, const Ptr<vantor::commands::ShowdownPlayerStatus>& status);
  void OnUserScoreChanged();

  const Ptr<Room>& Debug_ShowdownTO() const { return showdownTO; }  // null until it has been loaded
  bool LeaderboardOutOfDate() const { return leaderboardOutOfDate; }
  LeaderboardRows GetLatestLeaderboardUnSynced() const;
  LeaderboardRows GetLatestLeaderboardSynced();  // the rows say who has moved up or down since the last call
  // The same, but at most `numOtherPlayerMovements` other players get their new scores. Call it until
  // LeaderboardOutOfDate() is false.
  LeaderboardRows GetNextLeaderboardSync(int numOtherPlayerMovements);
  PlayerData* FindPlayerData(std::string_view clide);
  bool IsMatchMaking();  // true: the user has just joined, and few others have

  void SetupVisuals(LeagueLeaderboardElement& element) override;

 private:
  bool IsOfCurrentRoom() const;
  void OnSynced(const Ptr<vantor::commands::SyncShowdown_Resp>& response);
  PlayerData& AddOrUpdatePlayer(const Ptr<PlayerEntry>& entry);
  void MakeUpProfile(const std::string& botClide);
  void RemoveFormerBots();
  void OnBotScoreChanged(const PlayerEntry& bot);
  void MarkOutOfDate();
  bool SyncPlayerScoreToLeaderboard(const PlayerData& player);  // false: the score has not changed
  void SyncAllPlayersToLeaderboard();
  void SortPlayers();
  LeaderboardRows GetSortedLeaderboard();
  bool HasProfiles() const;
  void HandleOnViewProfileSelected(SocialPlayer& player);

  Inject<config::GameConfig> gameConfig;
  Inject<sharedlang::LangConfig> langConfig;
  Inject<DiContainer> container;
  Inject<ScreenManager> screenManager;
  Inject<SocialPlayers> socialPlayers;
  Inject<WriteAccessGameService> gameService;
  Inject<Signal<LoadSocialFriendsDataEvent>> loadSocialDataDispatcher;
  Inject<Signal<SongLeaderboardOutOfDateEvent>> changedDispatcher;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojis;
  Inject<logic::SkillRatingCalculator> skillRatingCalculator;
  Inject<logic::VantorTime> vantorTime;
  const Ref<logic::LiveOpsLeaderboardEvent> leaderboardGame;
  Ptr<Room> showdownTO;
  std::vector<PlayerData> playersData;  // sorted by rank
  Ref<logic::ShowdownBotSimulation> botSimulation;
  std::size_t imitatedPlayers = 0;  // the number of real players when the simulation began
  bool haveBotsScored = false;      // since the last update of the simulation
  Ref<BotProfileGen> botProfileGen;
  DateTime lastDateUpdatedTime;
  int lastSeenRank = 0;  // 0: no rank yet
  bool isLoading = false, leaderboardOutOfDate = false;
};

}  // namespace lumaro
