#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/random/AnimationCurveWeight.h"
#include "logic/random/VexorRandom.h"
#include "model/config/game.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

// Fills rooms with simulated players (bots). Their arrival, skill, plays and scores depend only on the time when the
// room ends. So the phone can show them live, and the server gets the same ranking.
class ShowdownBotSimulation final : public Object {
 public:
  using Entry = commands::ShowdownPlayerEntry;
  using Bucket = config::LiveOpsLeaderboardEventMatchMakingBucket;
  static bool IsBotClide(std::string_view clide) { return clide.starts_with("bot*"); }

  void OnInjected() override;  // throws if the waiting times for joining bots are not set
  // The callbacks hear of a bot's better score, and of its emotes and the beginnings and ends of its plays.
  void Setup(const LiveOpsLeaderboardEvent& event, const Bucket& bucket, Callback<const Entry&> playerScoreChanged = {},
             Callback<const Entry&> playerStatusChanged = {});
  // For a room without a player who takes part.
  void Setup(const liveopseventconfig::LiveOpsLeaderboardEventTemplate& eventTemplate, const Bucket& matchMakingBucket,
             config::BeatmapTemplate* beatmapTemplate, DateTime roomEnd);
  void ProgressTill(TimeSpan timeToEnd, const ShowdownTO& room);  // time can only move forwards
  const std::vector<Ptr<Entry>>& AiPlayerEntries() const { return entries; }
  const config::ShowdownBot* GetBotTemplateAtIndex(std::size_t index) const {
    return index < bots.size() ? bots[index].Template : nullptr;
  }

 private:
  enum class BotActionEnum { Emote = 0, StartSong = 1, EndSong = 2 };
  struct BotData {
    const config::ShowdownBot* Template;
    Ptr<Entry> Entry;
    VexorRandom Random;
    int AttemptCount = 0, NextActionTime = 0;  // seconds since the room opened
    BotActionEnum NextAction = BotActionEnum::Emote;
  };
  const config::LiveOpsLeaderboardEventSettings& Settings() const { return *settings; }
  VexorRandom RandomFor(int salt) const {
    return VexorRandom::CreateFromLong(endTime.Ticks() + std::int64_t(bots.size()) * salt);
  }
  DateTime TimeNow() const { return endTime + TimeSpan::FromMilliseconds(1000 * std::int64_t(now - duration)); }

  void SimulateJoining(const ShowdownTO& room);
  void AddBot(const ShowdownTO& room);
  const config::ShowdownBot* ChooseTemplate(const ShowdownTO& room) const;
  int FindNextSecond() const;  // the second of the next action; 0 if there is none
  void Act(BotData& bot);
  void SetNextAction(BotData& bot, BotActionEnum action, int minSeconds, int maxSeconds);
  void Rest(BotData& bot) { bot.NextActionTime = duration + 10'000; }
  void MaybeEmote(BotData& bot);
  void MaybeStartPlay(BotData& bot);
  void EndPlay(BotData& bot);
  void AttemptASong(BotData& bot);
  void DoAnEmote(BotData& bot);
  const std::vector<std::uint32_t>& PreviousSeasonEmotes();

  Inject<config::LiveOpsLeaderboardEventSettings> settings;
  Inject<GameConfig> gameConfig;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojiConfig;
  Inject<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig> seasonConfig;

  const liveopseventconfig::LiveOpsLeaderboardEventTemplate* event = nullptr;
  const Bucket* bucket = nullptr;
  config::BeatmapTemplate* beatmap = nullptr;
  Callback<const Entry&> onScoreChanged, onStatusChanged;
  DateTime endTime;
  int duration = 0, now = -1;
  bool allJoined = false;
  std::vector<BotData> bots;
  std::vector<Ptr<Entry>> entries;
  std::optional<AnimationCurveWeight> scoreCurve;
  std::optional<std::vector<std::uint32_t>> previousSeasonEmotes;
};

// Returns the number of players in a room, including bots.
int GetNumPlayers(const liveopseventconfig::LiveOpsLeaderboardEventTemplate& event,
                  const config::LiveOpsLeaderboardEventMatchMakingBucket& bucket);

}  // namespace lumaro::logic
