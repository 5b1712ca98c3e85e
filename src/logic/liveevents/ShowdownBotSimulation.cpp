/*
 * Plays the part of the bots in a room by jumping from one second with something to do to the
 * next. Setup sets the room's end and rules and must come before ProgressTill, which lets bots
 * join and carries out the actions that are due. An action plans the bot's next one: emotes lead
 * to songs, a song's start to its end, and its end back to emotes. The random numbers are seeded
 * from the room's end, so the number and order of draws are part of the result, and a change to
 * them gives other bots and scores.
 */
#include "logic/liveevents/ShowdownBotSimulation.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/random/VexorMath.h"
#include "logic/utilities/FixedNumberUtils.h"
#include "logic/utilities/Queries.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

static constexpr int kMostPlayers = 80, kSecondsToSettle = 15, kBotsAtOnce = 2;

// The multiplier is in thousandths: 20 players with 1500 make 30. The limits keep at least one
// place and at most 80.
int GetNumPlayers(const liveopseventconfig::LiveOpsLeaderboardEventTemplate& event,
                  const config::LiveOpsLeaderboardEventMatchMakingBucket& bucket) {
  return std::clamp(
      FixedNumberUtils::MultiplyWholeWith3dp(event.numPlayers, bucket.numPlayersMultiplier3dp), 1, kMostPlayers);
}

static int Seconds(std::int64_t milliseconds) { return int(milliseconds / 1000); }

void ShowdownBotSimulation::OnInjected() {
  // With shorter waits, the simulation would not get beyond its first second.
  if (settings->botJoinMinWaitSecs < 2 || settings->botJoinMaxWaitSecs < settings->botJoinMinWaitSecs)
    throw InvalidOperationError("Invalid botJoinMinWaitSecs or botJoinMaxWaitSecs values.");
}

void ShowdownBotSimulation::Setup(
    const LiveOpsLeaderboardEvent& running, const Bucket& matchMakingBucket, Callback<const Entry&> playerScoreChanged,
    Callback<const Entry&> playerStatusChanged) {
  onScoreChanged = std::move(playerScoreChanged);
  onStatusChanged = std::move(playerStatusChanged);
  Setup(
      running.Template(), matchMakingBucket, running.Data().leaderboardBeatmap(), running.Data().leaderboardEndTime());
}

// The rows are kept as pointers and must outlive the simulation. The clock and the bots are not
// reset here, so one object serves one room.
void ShowdownBotSimulation::Setup(
    const liveopseventconfig::LiveOpsLeaderboardEventTemplate& eventTemplate, const Bucket& matchMakingBucket,
    config::BeatmapTemplate* beatmapTemplate, DateTime roomEnd) {
  event = &eventTemplate;
  bucket = &matchMakingBucket;
  beatmap = beatmapTemplate;
  endTime = roomEnd;
  duration = Seconds(event->playActiveDurationMsecs + Settings().wrapUpDurationMsecs);
  const auto* difficulty = GetGameDifficultyTemplate(GetDifficulty(beatmap));
  scoreCurve.emplace(difficulty ? difficulty->botScoreCurve.get() : nullptr);
}

void ShowdownBotSimulation::ProgressTill(TimeSpan timeToEnd, const ShowdownTO& room) {
  if (!event) throw InvalidOperationError("Call Setup() first");
  // Seconds since the room opened: with a duration of 3600 and 600 seconds left, the target is
  // 3000. The clamp keeps it between 0 and the duration.
  const int target = duration - std::clamp(Seconds(timeToEnd.WholeMilliseconds()), 0, duration);
  // The clock starts at -1, so the first step runs even with a target of 0. The clock may jump
  // past the target; what is due at that second then waits for a call with a later target. So many
  // small calls pass through the same seconds as one large call.
  while (now < target) {
    if (!allJoined) SimulateJoining(room);
    for (BotData& bot : bots)
      if (now >= bot.NextActionTime) Act(bot);
    int next = FindNextSecond();
    if (next <= 0) return;
    now = std::min(next, duration);
  }
}

int ShowdownBotSimulation::FindNextSecond() const {
  int next = -1;
  // The generator is created anew from the room's end and the number of bots, so asking again with
  // the same number of bots gives the same wait.
  if (!allJoined) next = now + RandomFor(457'621).Range(Settings().botJoinMinWaitSecs, Settings().botJoinMaxWaitSecs);
  // A resting bot has a time beyond the room's end, which the caller cuts to the duration. With no
  // bots and nobody left to join, the result stays -1 and the caller stops.
  for (const BotData& bot : bots)
    if ((next < 0 || bot.NextActionTime < next) && bot.NextActionTime > now) next = bot.NextActionTime;
  return next;
}

// ---- Bots join the room

void ShowdownBotSimulation::SimulateJoining(const ShowdownTO& room) {
  int wanted = 0;
  // ChooseTemplate takes the skill from a player in the room and divides by their number, so there
  // must be at least one.
  if (room.players.empty()) return;
  if (now < 1) {
    wanted =
        std::min(event->numAiPlayers, RandomFor(42'361).Range(bucket->botInitialCountMin, bucket->botInitialCountMax));
  } else if (now > Seconds(bucket->roomOpenDurationMsecs) + kSecondsToSettle) {  // no more players will join
    // With 20 places, 800 thousandths to fill and 5 players, 11 bots are wanted. If 8 are there
    // and numAiPlayers is not above 11, the next steps add 2, then 1, and then none, which sets
    // allJoined and ends the joining.
    int filled =
        GetNumPlayers(*event, *bucket) * bucket->botFillRoomPercentAfterClose3dp / 1000 - int(room.players.size());
    int missing = std::max(filled, event->numAiPlayers) - int(bots.size());
    wanted = std::min(missing, kBotsAtOnce);
    allJoined = missing < 1;
  } else {
    // While players can still join, at most one bot arrives in a step, up to numAiPlayers.
    wanted = int(bots.size()) < event->numAiPlayers;
  }
  for (; wanted > 0; --wanted) AddBot(room);
}

void ShowdownBotSimulation::AddBot(const ShowdownTO& room) {
  const config::ShowdownBot* kind = ChooseTemplate(room);
  if (!kind) return;
  auto entry = New<Entry>(room.Root());
  // IsBotClide recognizes the prefix. The index keeps the clide unique when two bots share a
  // template.
  entry->clide = Concat("bot*", bots.size(), "_", kind->id);
  entry->status = New<commands::ShowdownPlayerStatus>(room.Root());
  // A generator per bot keeps its draws independent of what the others do. The index in the seed
  // makes the sequences differ.
  bots.push_back(
      {kind, entry, VexorRandom::CreateFromLong(endTime.Ticks() + std::int64_t(bots.size()) * 9'333 + 1'234)});
  // Has the same order as bots, so an index into the entries also fits GetBotTemplateAtIndex.
  entries.push_back(entry);
  SetNextAction(bots.back(), BotActionEnum::Emote, 7, 25);
}

// Each bot has a skill similar to that of a real player. The real players are used in the order in which they joined.
const config::ShowdownBot* ShowdownBotSimulation::ChooseTemplate(const ShowdownTO& room) const {
  std::vector<const Entry*> players;
  DateTime settled = TimeNow() - TimeSpan::FromMilliseconds(1000 * kSecondsToSettle);
  for (const Entry& player : room.players)
    if (player.joinedTime() <= settled) players.push_back(&player);
  // If nobody has been in the room for 15 seconds, the newcomers have to do.
  if (players.empty())
    for (const Entry& player : room.players) players.push_back(&player);
  SortStable(players, [](const Entry* a, const Entry* b) { return a->joinedTimeMsecs <=> b->joinedTimeMsecs; });
  // Goes round the players: with 3 of them, the bots 0, 1, 2 and 3 follow the players 0, 1, 2 and
  // 0.
  int skill = players[bots.size() % players.size()]->skillPercent3dp;

  std::vector<const config::ShowdownBot*> fitting;
  for (const config::ShowdownBot& kind : gameConfig->ShowdownBots)
    if (kind.skillSearchStart3dp <= skill && skill <= kind.skillSearchEnd3dp) fitting.push_back(&kind);
  auto isNew = [&](const config::ShowdownBot* kind) {
    return !AnyOf(bots, [&](const BotData& bot) { return bot.Template == kind; });
  };
  // A template is used twice only when the fitting ones are all in the room already.
  if (AnyOf(fitting, isNew)) std::erase_if(fitting, [&](const config::ShowdownBot* kind) { return !isNew(kind); });
  return fitting.empty() ? nullptr : fitting[std::size_t(RandomFor(9'873).Range(0, int(fitting.size())))];
}

// ---- The actions of bots

void ShowdownBotSimulation::SetNextAction(BotData& bot, BotActionEnum action, int minSeconds, int maxSeconds) {
  bot.NextAction = action;
  int wait = bot.Random.Range(minSeconds, maxSeconds);
  // The speed is in thousandths: at 2000, a wait of 18 seconds becomes 9. The condition keeps a
  // zero out of the division.
  if (bot.Template->activitySpeedMulti3dp >= 1) wait = wait * 1000 / bot.Template->activitySpeedMulti3dp;
  // A fast bot still waits at least minSeconds: with a minimum of 7, a wait of 10 halved to 5 is
  // raised to 7. A slow bot may wait longer than maxSeconds.
  bot.NextActionTime = std::max(minSeconds, wait) + now;
}

void ShowdownBotSimulation::Act(BotData& bot) {
  switch (bot.NextAction) {
    case BotActionEnum::Emote: return MaybeEmote(bot);
    case BotActionEnum::StartSong: return MaybeStartPlay(bot);
    case BotActionEnum::EndSong: return EndPlay(bot);
  }
}

// Chooses what the bot does after a pause, and may show an emote as well. The last draw is
// separate from the choice, so even a bot that has just gone to rest can show one.
void ShowdownBotSimulation::MaybeEmote(BotData& bot) {
  const int mood = bot.Template->emoteChance3dp;
  // A tenth of the emote chance: 400 gives 40 thousandths for another pause of a few seconds.
  if (FixedNumberUtils::Chance3dp(bot.Random, mood * 100 / 1000)) {
    SetNextAction(bot, BotActionEnum::Emote, 3, 10);
  } else if (bot.AttemptCount >= Settings().botMaxAttempts) {  // the bot has played enough and stops soon
    // From here on, the attempt count also counts the remaining pauses. With a maximum of 10 it
    // goes to 11 and 12 with a long pause each, and at 13 the bot rests.
    if (++bot.AttemptCount <= Settings().botMaxAttempts + 2) SetNextAction(bot, BotActionEnum::Emote, 90, 360);
    else Rest(bot);
  } else if (bot.AttemptCount < event->numAttempts) {
    SetNextAction(bot, BotActionEnum::StartSong, 7, 20);
  } else if (FixedNumberUtils::Chance3dp(bot.Random, bot.Template->extraAttemptChance3dp)) {
    // The event's own attempts are used up, so a further one depends on chance. If it fails, the
    // bot draws again after a long pause.
    SetNextAction(bot, BotActionEnum::StartSong, 30, 75);
  } else {
    SetNextAction(bot, BotActionEnum::Emote, 120, 300);
  }
  if (FixedNumberUtils::Chance3dp(bot.Random, mood)) DoAnEmote(bot);
}

void ShowdownBotSimulation::MaybeStartPlay(BotData& bot) {
  const int left = duration - now, shortest = Seconds(Settings().botMinSongDurationMsecs),
            longest = Seconds(Settings().botMaxSongDurationMsecs);
  // A song needs more than 5 seconds beyond the shortest length: with 60 seconds left and a
  // shortest length of 55, the bot rests until the end.
  if (shortest + 5 >= left) return Rest(bot);
  ++bot.AttemptCount;
  SetNextAction(bot, BotActionEnum::EndSong, shortest, std::min(left, longest));
  bot.Entry->status->set_gameStartedTime(TimeNow());
  if (onStatusChanged) onStatusChanged(*bot.Entry);
}

void ShowdownBotSimulation::EndPlay(BotData& bot) {
  SetNextAction(bot, BotActionEnum::Emote, 20, 45);
  // The default time takes back the start that MaybeStartPlay has set. The status callback comes
  // last, after the score has been settled.
  bot.Entry->status->set_gameStartedTime(DateTime());
  AttemptASong(bot);
  if (onStatusChanged) onStatusChanged(*bot.Entry);
}

void ShowdownBotSimulation::AttemptASong(BotData& bot) {
  const config::ShowdownBot& kind = *bot.Template;
  // The bots become better while the room is open.
  const float start = kind.scoreCurveStartPercent, warmedUp = kind.scoreCurveStartLerpToPercent;
  float from = warmedUp > start ? VexorMath::Lerp(start, warmedUp, float(now) / float(duration)) : start;
  float luck = start + bot.Random.GetFloat() * (kind.scoreCurveEndPercent - from);
  // The clamp keeps the score between 0 and the greatest possible one for the difficulty.
  float fraction = std::clamp(scoreCurve->EvaluateArea(luck), 0.0f, 1.0f);
  int score =
      int(fraction * float(GradingSystem::GetAbsoluteMaxScoreForDifficulty(*gameConfig, GetDifficulty(beatmap))));
  // Only a better score is stored and reported. A missing score reads as 0, so a result of 0
  // leaves no entry.
  if (score > ShowdownUtils::GetScore(bot.Entry->scores, *beatmap) &&
      ShowdownUtils::SetScore(bot.Entry->scores, *beatmap, score, /*keepHighest=*/true))
    if (onScoreChanged) onScoreChanged(*bot.Entry);
}

const std::vector<std::uint32_t>& ShowdownBotSimulation::PreviousSeasonEmotes() {
  if (previousSeasonEmotes) return *previousSeasonEmotes;
  // Created before the search, so that an empty result is remembered too and the seasons are
  // searched only once.
  previousSeasonEmotes.emplace();
  for (const auto& season : seasonConfig->Seasons)
    if (season.enabled && season.endTime() < endTime)
      for (const auto& level : season.levels)
        for (const auto& reward : {level.premiumReward, level.freeReward})
          if (const auto* emoji = As<const config::EmojiRewardTemplate>(reward.get()); emoji && emoji->emoji())
            previousSeasonEmotes->push_back(emoji->emoji_id);
  // Without an emote from an earlier season, the starting ones take their place.
  if (previousSeasonEmotes->empty() && emojiConfig->Settings)
    *previousSeasonEmotes = emojiConfig->Settings->startingEmojis_id;
  return *previousSeasonEmotes;
}

void ShowdownBotSimulation::DoAnEmote(BotData& bot) {
  static const std::vector<std::uint32_t> kNone;
  const auto& emotes =
      FixedNumberUtils::Chance3dp(bot.Random, bot.Template->seasonEmoteChance3dp) ? PreviousSeasonEmotes()
      : emojiConfig->Settings
          ? emojiConfig->Settings->startingEmojis_id
          : kNone;
  // An empty list has no valid index, so the bot's status stays as it was.
  if (emotes.empty()) return;
  bot.Entry->status->emote_id = emotes[std::size_t(bot.Random.Range(0, int(emotes.size())))];
  // The simulated time, not the clock of the device, so a late catch-up gives the same times.
  bot.Entry->status->set_emotedTime(TimeNow());
  if (onStatusChanged) onStatusChanged(*bot.Entry);
}

}  // namespace lumaro::logic
