#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/random/AnimationCurveWeight.h"
#include "logic/random/VexorRandom.h"
#include "model/config/game.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

// Rooms are filled up with players who don't exist. When they come, whom they resemble, when they play and what they
// score follows from the room's end alone: so the phone can show them live, and the server ranks the same ones.
class ShowdownBotSimulation final : public Object {
 public:
  using Entry = commands::ShowdownPlayerEntry;
  static bool IsBotClide(std::string_view clide) { return clide.starts_with("bot*"); }

  struct Listener {  // for those who watch
    Callback<const Entry&> playerScoreChanged, playerStatusChanged;
  };
  void OnInjected() override;  // throws when the waits between joining bots are not set
  void Setup(const LiveOpsLeaderboardEvent& event, const config::LiveOpsLeaderboardEventMatchMakingBucket& bucket,
             Listener listener = {});
  void ProgressTill(TimeSpan timeToEnd, const ShowdownTO& room);  // forwards only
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
  int FindNextSecond() const;  // when something happens again; 0: never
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
  const config::LiveOpsLeaderboardEventMatchMakingBucket* bucket = nullptr;
  config::BeatmapTemplate* beatmap = nullptr;
  Listener listener;
  DateTime endTime;
  int duration = 0, now = -1;
  bool allJoined = false;
  std::vector<BotData> bots;
  std::vector<Ptr<Entry>> entries;
  std::optional<AnimationCurveWeight> scoreCurve;
  std::optional<std::vector<std::uint32_t>> previousSeasonEmotes;
};

// How many play in one room, whoever they are.
int GetNumPlayers(const liveopseventconfig::LiveOpsLeaderboardEventTemplate& event,
                  const config::LiveOpsLeaderboardEventMatchMakingBucket& bucket);

}  // namespace lumaro::logic
