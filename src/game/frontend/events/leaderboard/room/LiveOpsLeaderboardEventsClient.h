#pragma once
#include "model/config/beatmaps.h"
#include "model/config/game.fwd.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class VantorTime;
class VexorLegacyClient;
struct ShowdownUserScoreChangedEvent;
}  // namespace logic
class ConnectionNotice;
class EngineFactory;
class LiveOpsLeaderboardEventDataProvider;
class SocialPlayers;
class WriteAccessGameService;

// Joins rooms, and keeps one data provider for each event during the session.
class LiveOpsLeaderboardEventsClient final : public Object {
 public:
  LiveOpsLeaderboardEventDataProvider& GetDataProvider(logic::LiveOpsLeaderboardEvent& game);
  void JoinLeaderboard(logic::LiveOpsLeaderboardEvent& game, config::BeatmapTemplate& beatmap);
  void ShowEmoteSelection(logic::LiveOpsLeaderboardEvent& game);

  void OnInjected() override;

 private:
  void SendEmote(logic::LiveOpsLeaderboardEvent& game, const liveopsemojiconfig::LiveOpsEmojiTemplate& emote);

  Inject<DiContainer> container;
  Inject<ConnectionNotice> connection;
  Inject<EngineFactory> engineFactory;
  Inject<config::GameConfig> gameConfig;
  Inject<SocialPlayers> socialPlayers;
  Inject<WriteAccessGameService> gameService;
  Inject<Signal<logic::ShowdownUserScoreChangedEvent>> userScoreChangedEvt;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;
  // An event that begins again is another object, and has another provider.
  std::vector<std::pair<Ref<logic::LiveOpsLeaderboardEvent>, Ref<LiveOpsLeaderboardEventDataProvider>>> dataProviders;
};

}  // namespace lumaro
