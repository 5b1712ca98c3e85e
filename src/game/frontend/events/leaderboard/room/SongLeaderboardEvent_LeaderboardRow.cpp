#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardRow.h"

#include "core/math/Vec.h"
#include "engine/tween/Tweens.h"
#include "game/app/lifecycle/AppState.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/text/Lang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/config/sounds.h"
#include "model/vantor.commands/events.h"

namespace lumaro {

using Row = SongLeaderboardEvent_LeaderboardRow;

// After this time the player must have finished the song or left it.
static constexpr TimeSpan kInPlayStatusDuration = TimeSpan::FromMilliseconds(210'000);

void Row::OnInjected() {
  emoteBtn->AddListener({this, [this] { leaderboardEvents->ShowEmoteSelection(*leaderboardGame); }});
}

void Row::Populate(LiveOpsLeaderboardEventDataProvider& provider, logic::LiveOpsLeaderboardEvent& game,
                   const LeagueLeaderboardListData& row) {
  dataProvider = &provider;
  leaderboardGame = &game;
  const bool isSamePlayer = std::exchange(clide, row.Player()->Clide) == clide;
  const int tickets = row.Score() > 0 ? game.GetTicketRewardCountForPosition(row.Position()) : 0;
  gachaPullCountTxt->SetText(Lang::Number(tickets).ToString());
  state->SetStateActive("hasTickets", tickets > 0);
  state->SetStateActive("isUser", row.IsUser && appStateMonitor->AppState() == AppStateType::Frontend);
  ShowPosition(row.Score(), row.Position());
  if (LiveOpsLeaderboardEventPlayerData* player = provider.FindPlayerData(clide)) ShowEmote(*player, isSamePlayer);
  OnUpdate();
}

void Row::ShowPosition(int score, int position) { state->SetStateActive("firstPlace", score > 0 && position == 1); }

bool Row::IsRecent(DateTime time, TimeSpan span) const { return vantorTime->TimestampWithoutCheatTime() < time + span; }

void Row::OnUpdate() {
  LiveOpsLeaderboardEventPlayerData* player = dataProvider ? dataProvider->FindPlayerData(clide) : nullptr;
  if (!player) return;
  const config::LiveOpsLeaderboardEventSettings& settings = leaderboardGame->Settings();
  const vantor::commands::ShowdownPlayerStatus* status = player->Entry->status.get();
  const bool isOpen = vantorTime->Timestamp() < leaderboardGame->Data().leaderboardEndTime();
  if (std::exchange(player->HasUnseenScore, false)) player->ScoreSeenTime = vantorTime->TimestampWithoutCheatTime();
  state->SetStateActive(
      "hasNewScore", player->ScoreSeenTime && IsRecent(*player->ScoreSeenTime, settings.newScoreExpiryDuration()));
  state->SetStateActive("inGame", status && isOpen && IsRecent(status->gameStartedTime(), kInPlayStatusDuration));
  ShowEmote(*player, /*isSamePlayer=*/true);
}

// The emoji is animated only when it has changed. Its sound plays once, even if several leaderboards show the player.
void Row::ShowEmote(LiveOpsLeaderboardEventPlayerData& player, bool isSamePlayer) {
  const config::LiveOpsLeaderboardEventSettings& settings = leaderboardGame->Settings();
  const vantor::commands::ShowdownPlayerStatus* status = player.Entry->status.get();
  const bool emotes =
      status && status->emote_id != 0 &&
      (settings.emoteExpiryDurationMsecs <= 0 || IsRecent(status->emotedTime(), settings.emoteExpiryDuration()));
  const Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> emote =
      emotes ? logic::LiveOpsConfigExtensions::ResolveEmojiFromShowdownPlayerStatus(emojis, status) : nullptr;
  state->SetStateActive("hasEmote", bool(emote));
  const bool isNews = std::exchange(player.Emoji, emote) != emote;
  if (std::exchange(shownEmote, emote) == emote || !emote) return;
  streamableEmoji->Setup(emote);
  if (!isSamePlayer) return;
  ScaleTo(*streamableEmoji->Placement(), {1, 1, 1}, Motion::kDialog.seconds)
      .From(Vec3(0, 0, 1))
      .Ease(Motion::kDialog.ease);
  if (isNews) noxAudio->PostEvent(gameConfig->Audio->LeaderboardEmotePop());
}

}  // namespace lumaro
