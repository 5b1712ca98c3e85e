#pragma once
#include "core/time/TimeSpan.h"
#include "engine/scene/Component.h"
#include "model/config/game.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class VantorTime;
}  // namespace logic
class AppStateMonitor;
class Face;
class FlowMultiToggle;
class LeagueLeaderboardListData;
class LiveOpsLeaderboardEventDataProvider;
class LiveOpsLeaderboardEventsClient;
class NoxAudio;
class StreamableEmoji;
class UIButton;
struct LiveOpsLeaderboardEventPlayerData;

// Adds event information to a leaderboard row: the tickets for the player's rank, and what the player is doing now.
// States: "inGame", "hasNewScore", "hasEmote", "hasTickets", "firstPlace", and "isUser" where the user can choose an
// emoji.
class SongLeaderboardEvent_LeaderboardRow final : public Component {
 public:
  void Populate(LiveOpsLeaderboardEventDataProvider& provider, logic::LiveOpsLeaderboardEvent& game,
                const LeagueLeaderboardListData& row);

  void OnInjected() override;
  void OnUpdate() override;  // marks disappear after some time

 private:
  void ShowPosition(int score, int position);
  bool IsRecent(DateTime time, TimeSpan span) const;
  void ShowEmote(LiveOpsLeaderboardEventPlayerData& player, bool isSamePlayer);

  Inject<AppStateMonitor> appStateMonitor;
  Inject<config::GameConfig> gameConfig;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojis;
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<NoxAudio> noxAudio;
  Inject<logic::VantorTime> vantorTime;
  Ref<FlowMultiToggle> state;
  Ref<Face> gachaPullCountTxt;
  Ref<StreamableEmoji> streamableEmoji;
  Ref<UIButton> emoteBtn;
  Ref<LiveOpsLeaderboardEventDataProvider> dataProvider;
  Ref<logic::LiveOpsLeaderboardEvent> leaderboardGame;
  std::string clide;
  Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> shownEmote;

 public:
  using Self = SongLeaderboardEvent_LeaderboardRow;
  using Authored = Fields<Component, &Self::state, &Self::gachaPullCountTxt, &Self::streamableEmoji, &Self::emoteBtn>;
};

}  // namespace lumaro
