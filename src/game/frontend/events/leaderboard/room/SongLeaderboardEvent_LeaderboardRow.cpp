#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardRow.h"

#include "core/geometry/Vec.h"
#include "engine/tween/Tweens.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/text/Lang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/Theme.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/config/sounds.h"
#include "model/vantor.commands.h"

namespace lumaro {

using Row = SongLeaderboardEvent_LeaderboardRow;

// who has not finished by then has left
static constexpr TimeSpan kInPlayStatusDuration = TimeSpan::FromMilliseconds(210'000);

void Row::Populate(LiveOpsLeaderboardEventDataProvider& provider, logic::LiveOpsLeaderboardEvent& game,
                   const LeagueLeaderboardListData& row) {
  dataProvider = &provider;
  leaderboardGame = &game;
  clide = row.Player()->Clide;
  const int tickets = row.Score() > 0 ? game.GetTicketRewardCountForPosition(row.Position()) : 0;
  gachaPullCountTxt->SetText(Lang::Number(tickets).ToString());
  state->SetStateActive("hasTickets", tickets > 0);
  OnUpdate();
}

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
  const bool emotes =
      status && status->emote_id != 0 &&
      (settings.emoteExpiryDurationMsecs <= 0 || IsRecent(status->emotedTime(), settings.emoteExpiryDuration()));
  ShowEmote(emotes ? logic::LiveOpsConfigExtensions::ResolveEmojiFromShowdownPlayerStatus(emojis, status) : nullptr);
}

void Row::ShowEmote(const Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate>& emote) {
  state->SetStateActive("hasEmote", bool(emote));
  if (std::exchange(shownEmote, emote) == emote || !emote) return;
  streamableEmoji->Setup(emote);
  ScaleTo(*streamableEmoji->Placement(), {1, 1, 1}, Motion::kDialog.seconds)
      .From(Vec3(0, 0, 1))
      .Ease(Motion::kDialog.ease);
  noxAudio->PostEvent(gameConfig->Audio->LeaderboardEmotePop());
}

}  // namespace lumaro
