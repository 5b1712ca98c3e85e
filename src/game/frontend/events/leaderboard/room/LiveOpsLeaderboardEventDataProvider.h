#pragma once
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.commands.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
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

// Scores or players of an event's room have changed; or, with an id, only what that player is doing.
struct SongLeaderboardOutOfDateEvent {
  Ref<logic::LiveOpsLeaderboardEvent> Event;
  std::string VisualChangedOnlyClide{};
};

// One player of a room. His row has the score that was last shown, his entry the latest.
struct LiveOpsLeaderboardEventPlayerData {
  Ptr<vantor::commands::ShowdownPlayerEntry> Entry;
  Ref<LeagueLeaderboardListData> Row;
  bool HasUnseenScore = false;
  std::optional<DateTime> ScoreSeenTime{};
  Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> Emoji{};  // that the player has heard pop up
};

// The room that the player is in, live: what the server has sent and pushes, and the bots, who play on this device just
// as they do on the server. Ranks change only when somebody asks for them synced, so that a board can show them
// changing.
class LiveOpsLeaderboardEventDataProvider final : public Object, public ILeagueLeaderboardElementDrawer {
 public:
  using PlayerData = LiveOpsLeaderboardEventPlayerData;
  using PlayerEntry = vantor::commands::ShowdownPlayerEntry;
  using Room = vantor::commands::ShowdownTO;

  explicit LiveOpsLeaderboardEventDataProvider(logic::LiveOpsLeaderboardEvent* game) : leaderboardGame(game) {}

  // What the widgets of the event share.
  bool IsJoining = false, IsEnding = false;  // the server has been asked
  bool UserSeenEventIntro = false;

  // Of another room, or after a while. It tells when the data has come.
  void LoadPlayersDataIfRequired(bool forcedReload = false);
  void OnShowdownDataLoaded(const Ptr<Room>& room);
  void UpdateBotSimulation();
  void OnPlayerJoined(const Ptr<vantor::model::PlayerTO>& player, const Ptr<PlayerEntry>& entry);
  void OnPlayerScoreUpdated(const std::string& clide, const config::BeatmapTemplate& beatmap, int score);
  void OnPlayerStatus(const std::string& clide, const Ptr<vantor::commands::ShowdownPlayerStatus>& status);
  void OnUserScoreChanged();

  const Ptr<Room>& ShowdownTO() const { return showdownTO; }  // none until it has come
  bool LeaderboardOutOfDate() const { return leaderboardOutOfDate; }
  LeaderboardRows GetLatestLeaderboardUnSynced() const;
  LeaderboardRows GetLatestLeaderboardSynced();  // says who has climbed and fallen since the last time
  // The same after at most so many others have got their new scores. When nobody is left, the board is up to date.
  LeaderboardRows GetNextLeaderboardSync(int numOtherPlayerMovements);
  PlayerData* FindPlayerData(std::string_view clide);
  bool IsMatchMaking();  // the player has just joined, and few others have

  void SetupVisuals(LeagueLeaderboardElement& element) override;

 private:
  bool IsOfCurrentRoom() const;
  void OnSynced(const Ptr<vantor::commands::SyncShowdown_Resp>& response);
  PlayerData& AddOrUpdatePlayer(const Ptr<PlayerEntry>& entry);
  void MakeUpProfile(const std::string& botClide);
  void MarkScoreChanged(const std::string& clide);
  void Tell(const std::string& visualChangedOnlyClide = {});
  bool SyncPlayerScoreToLeaderboard(const PlayerData& player);  // false: it has not changed
  void SyncAllPlayersToLeaderboard();
  void SortPlayers();
  LeaderboardRows GetSortedLeaderboard();
  void HandleOnViewProfileSelected(SocialPlayer& player);

  Inject<config::GameConfig> gameConfig;
  Inject<DiContainer> container;
  Inject<ScreenManager> screenManager;
  Inject<SocialPlayers> socialPlayers;
  Inject<WriteAccessGameService> gameService;
  Inject<Signal<LoadSocialFriendsDataEvent>> loadSocialDataDispatcher;
  Inject<Signal<SongLeaderboardOutOfDateEvent>> changedDispatcher;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojis;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::SkillRatingCalculator> skillRatingCalculator;
  Inject<logic::VantorTime> vantorTime;
  const Ref<logic::LiveOpsLeaderboardEvent> leaderboardGame;
  Ptr<Room> showdownTO;
  std::vector<PlayerData> playersData;  // by their rank
  Ref<logic::ShowdownBotSimulation> botSimulation;
  Ref<BotProfileGen> botProfileGen;
  DateTime lastDateUpdatedTime;
  int lastSeenRank = 0;  // 0: none yet
  bool isLoading = false, leaderboardOutOfDate = false;
};

}  // namespace lumaro
