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
class Face;
class FlowMultiToggle;
class LeagueLeaderboardListData;
class LiveOpsLeaderboardEventDataProvider;
class NoxAudio;
class StreamableEmoji;

// What an event adds to a row of its board: the tickets that the rank would win, and what the player is doing just now.
// States: "inGame", "hasNewScore", "hasEmote", "hasTickets".
class SongLeaderboardEvent_LeaderboardRow final : public Component {
 public:
  void Populate(LiveOpsLeaderboardEventDataProvider& provider, logic::LiveOpsLeaderboardEvent& game,
                const LeagueLeaderboardListData& row);

  void OnUpdate() override;  // marks go by themselves

 private:
  bool IsRecent(DateTime time, TimeSpan span) const;
  void ShowEmote(const Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate>& emote);

  Inject<config::GameConfig> gameConfig;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojis;
  Inject<NoxAudio> noxAudio;
  Inject<logic::VantorTime> vantorTime;
  Ref<FlowMultiToggle> state;
  Ref<Face> gachaPullCountTxt;
  Ref<StreamableEmoji> streamableEmoji;
  Ref<LiveOpsLeaderboardEventDataProvider> dataProvider;
  Ref<logic::LiveOpsLeaderboardEvent> leaderboardGame;
  std::string clide;
  Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> shownEmote;

 public:
  using Self = SongLeaderboardEvent_LeaderboardRow;
  using Authored = Fields<Component, &Self::state, &Self::gachaPullCountTxt, &Self::streamableEmoji>;
};

}  // namespace lumaro
