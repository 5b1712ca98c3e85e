/*
 * Shows the running leaderboard event and changes the player's skill and score in it through
 * cheats. OnUpdate refreshes the event text and decides which rows are visible, while UpdateState
 * rewrites the skills and the score field on a refresh or after a change. The handlers look the
 * event up again instead of keeping it, and do nothing to it if it has ended or the player hasn't
 * joined. The bots' final scores come from a simulation of the player's own board.
 */
#include "game/devtools/qa/events/QAOverlayLeaderboardEventElement.h"

#include "core/text/ParseNumber.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/services/cheats/ICheatUtils.h"
#include "game/services/social/bots/BotProfileGen.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/ShowdownBotSimulation.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorPlayerData.h"
#include "model/config/common.h"

namespace lumaro {

// `skill3dp` is the skill multiplied by 1000.
static std::string SkillText(int skill3dp) {
  // For example, 250 becomes 0.25 and 1000 becomes 1.0.
  return Lang::Number(static_cast<float>(skill3dp) / 1000, /*maxDecimalPlaces=*/3, /*minDecimalPlaces=*/1).ToString();
}

Ref<logic::LiveOpsLeaderboardEvent> QAOverlayLeaderboardEventElement::FindEvent() const {
  return liveOpsEvents->FindAnyTyped<logic::LiveOpsLeaderboardEvent>();
}

// Collects the difficulties on the first call and returns the same list afterwards. Those that the
// config lacks are left out, so callers need no null checks. The order decides both the order of
// the buttons and that of the skill lines.
const std::vector<Ptr<config::SongDifficulty>>& QAOverlayLeaderboardEventElement::Difficulties() {
  const config::CommonDefines& common = *gameConfig->CommonDefines;
  if (difficulties.empty())
    for (config::SongDifficulty* each :
         {common.NormalDifficulty(), common.HardDifficulty(), common.ExtremeDifficulty()})
      if (each) difficulties.emplace_back(each);
  return difficulties;
}

void QAOverlayLeaderboardEventElement::Build(PanelRows rows) {
  rows.Heading("Contest");
  activeTxt = rows.Text("No contest runs");
  rows.Heading("Skill");
  skillsTxt = rows.Text();
  skillInputField = rows.Field("0 to 1; empty: as computed");
  std::vector<PanelRows::NamedAction> buttons;
  // The lambda copies the pointer, so the button doesn't depend on the loop variable after Build
  // returns.
  for (const Ptr<config::SongDifficulty>& difficulty : Difficulties())
    buttons.push_back({difficulty->idLabel, {this, [this, difficulty] { OnSetSkillBtnClicked(*difficulty); }}});
  rows.Buttons(buttons);

  PanelRows active = rows.Group();
  whileActive = active.Area();
  active.Button("Next spin: grand prize", {this, &QAOverlayLeaderboardEventElement::OnSetNextSpinGrandPrize});
  // The rows for a joined event sit inside those for an active one, so hiding the outer group
  // hides both.
  PanelRows joined = active.Group();
  whileJoined = joined.Area();
  joined.Heading("Score");
  scoreInputField = joined.Field("Best score");
  joined.Button("Set the score", {this, &QAOverlayLeaderboardEventElement::OnSetScoreBtnClicked});
  joined.Button("Show the bots' final scores", {this, &QAOverlayLeaderboardEventElement::OnPrintBotScoresClicked});
  botScoresTxt = joined.Text();
}

// Overwrites the score field, so this must not run on each frame: it would wipe out what the
// developer is typing. Rows that have to follow the event belong in OnUpdate.
void QAOverlayLeaderboardEventElement::UpdateState() {
  std::string skills;
  for (const Ptr<config::SongDifficulty>& difficulty : Difficulties()) {
    const int skill =
        skillRatingCalculator->CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(nullptr, difficulty.get());
    skills += Concat(difficulty->idLabel, " Skill: ", SkillText(skill), "\n");
  }
  skillsTxt->SetText(skills);
  if (const Ref<logic::LiveOpsLeaderboardEvent> event = FindEvent())
    scoreInputField->SetText(Concat(event->BestScoreInt()));
}

void QAOverlayLeaderboardEventElement::OnUpdate() {
  const Ref<logic::LiveOpsLeaderboardEvent> event = FindEvent();
  // A missing event counts as not joined, which hides both groups before the early return.
  const bool isJoined = event && event->InAnActiveLeaderboard();
  whileActive->SetActive(bool(event));
  whileJoined->SetActive(isJoined);
  if (!event) return;
  std::string text = Concat("Segment: ", event->GetSegmentIndexNow(), " of ", event->Template().segments.size());
  if (isJoined) text += DescribeLeaderboard(*event);
  activeTxt->SetText(text);
}

std::string QAOverlayLeaderboardEventElement::DescribeLeaderboard(logic::LiveOpsLeaderboardEvent& event) const {
  const Ptr<logic::ShowdownTO>& showdown = leaderboardEventsClient->GetDataProvider(event).Debug_ShowdownTO();
  const auto* bucket = showdown ? showdown->bucket() : nullptr;
  const auto* player = showdown ? logic::ShowdownUtils::Find(*showdown, playerData->Clide()) : nullptr;
  std::string text = Concat("\n", event.LeaderboardId(), "\nBucket: [", bucket ? bucket->idLabel : "???", "]");
  text += player ? Concat(" Skill: [", SkillText(player->skillPercent3dp), "]") : " unknown skill.";
  if (const config::BeatmapTemplate* beatmap = event.Data().leaderboardBeatmap())
    text += Concat("\n", beatmap->idLabel);
  return text;
}

// A value outside 0 to 1 removes the override of the player's skill.
void QAOverlayLeaderboardEventElement::OnSetSkillBtnClicked(const config::SongDifficulty& difficulty) {
  // Text that gives no number becomes -1 and so takes the same path as a number out of range,
  // which also clears the field.
  double skill = ReadDecimal(skillInputField->Text()).value_or(-1);
  if (skill < 0 || skill > 1) {
    skill = -1;
    skillInputField->SetText("");
  }
  // Rounds before the cast, because the cast alone cuts off the fraction: 0.2996 gives 299.6 and
  // is sent as 300, not 299. The removed override is sent as -1000.
  const int skill3dp = static_cast<int>(std::nearbyint(skill * 1000));
  Cheat(CheatType::LeaderboardEvent_SetSkill, static_cast<int>(difficulty.id), skill3dp);
  Flush();
  UpdateState();
}

void QAOverlayLeaderboardEventElement::OnSetScoreBtnClicked() {
  const int score = ParseNumber<int>(scoreInputField->Text()).value_or(0);
  const Ref<logic::LiveOpsLeaderboardEvent> event = FindEvent();
  // Unreadable text counts as 0, so it is refused like zero or a negative score. A refused score
  // clears the field and sends nothing.
  if (score <= 0 || !event || !event->InAnActiveLeaderboard()) return scoreInputField->SetText("");
  Cheat(CheatType::LeaderboardEvent_SetScore, score);
  // Comes after the cheat, so that the data provider is told of a score that has already been set.
  leaderboardEventsClient->GetDataProvider(*event).OnUserScoreChanged();
  UpdateState();
  Flush();
}

// Simulates the bots of the player's leaderboard until the event ends, and shows their final scores.
void QAOverlayLeaderboardEventElement::OnPrintBotScoresClicked() {
  const Ref<logic::LiveOpsLeaderboardEvent> event = FindEvent();
  if (!event || !event->InAnActiveLeaderboard()) return;
  const Ptr<logic::ShowdownTO> showdown = leaderboardEventsClient->GetDataProvider(*event).Debug_ShowdownTO();
  // The simulation needs the bucket, so without one the old text simply stays.
  if (!showdown || !showdown->bucket()) return;
  const auto simulation = engineFactory->Instantiate<logic::ShowdownBotSimulation>();
  simulation->Setup(*event, *showdown->bucket());
  // A remaining time of zero runs the simulation up to the end of the event.
  simulation->ProgressTill(/*timeToEnd=*/TimeSpan(), *showdown);
  const auto names = engineFactory->Instantiate<BotProfileGen>(event->Data().leaderboardEndTime(), langConfig.get());

  struct Bot {
    int index, score;
  };
  // Each bot's index is recorded before sorting, because names and templates are looked up by the
  // place in the simulation. With scores 10, 30 and 20 the sorted indexes are 1, 2 and 0.
  std::vector<Bot> bots;
  for (const auto& entry : simulation->AiPlayerEntries())
    bots.push_back({static_cast<int>(bots.size()), logic::ShowdownUtils::GetTotalScore(*entry)});
  // Comparing b with a puts the highest score first, and the stable sort keeps bots with equal
  // scores in simulation order.
  SortStable(bots, [](const Bot& a, const Bot& b) { return b.score <=> a.score; });
  std::string lines;
  for (const Bot& bot : bots) {
    const config::ShowdownBot* original = simulation->GetBotTemplateAtIndex(static_cast<std::size_t>(bot.index));
    // The columns are separated by tabs, and a bot without a template gets an empty last column.
    lines += Concat(names->GetBotName(bot.index), "\t", bot.score, "\t", original ? original->idLabel : "", "\n");
  }
  botScoresTxt->SetText(lines);
}

void QAOverlayLeaderboardEventElement::OnSetNextSpinGrandPrize() { cheatUtils->SetNextSpinAsGrandPrize(); }

// Starts a coroutine and returns, so callers carry on without waiting for the flush to finish.
void QAOverlayLeaderboardEventElement::Flush() { coroutineRunner->StartCoroutine(cheatUtils->FlushAuditsAndRpcs()); }

}  // namespace lumaro
