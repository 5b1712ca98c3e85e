#pragma once
#include "model/config/beatmaps.h"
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
  Inject<EventBus> eventBus;
  Inject<SocialPlayers> socialPlayers;
  Inject<WriteAccessGameService> gameService;
  Inject<Signal<logic::ShowdownUserScoreChangedEvent>> userScoreChangedEvt;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;
  OrderedMap<std::uint32_t, Ref<LiveOpsLeaderboardEventDataProvider>> dataProvidersMap;  // keyed by event id
};

}  // namespace lumaro
