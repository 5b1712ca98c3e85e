/*
 * Runs the commands that set up a new player: answers to a questionnaire, tutorial counters and
 * tutorial flags. The questionnaire does most of the work. Its answers are first followed from
 * question to question and checked, then a repeated change is paid for, and only then are the
 * weights of the player's tags rewritten. The campaign is told about the new weights before
 * starter songs are taken from it, so the order of these calls matters. The counter and flag
 * commands check their input and pass the change on to the profile.
 */
#include "logic/campaign/commands/OnboardingCommands.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/Require.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueCounters.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

// Bounds the walk through the questions. A question that leads to itself ends the walk at once,
// but a longer circle, such as 1 to 2 and back to 1, is stopped only by this limit.
static constexpr int kMostQuestions = 100;

VexorResult AnswerQuestionnaire_VexorAuditCmd::FollowAnswers(
    const commands::AnswerQuestionnaire_VexorAudit& audit, std::vector<Answered>& answered) const {
  const Question* next = audit.questionnaire()->firstQuestion();
  while (next && int(answered.size()) < kMostQuestions && (answered.empty() || next != answered.back().question)) {
    const Question& question = *next;
    Answered& entry = answered.emplace_back(Answered{&question, {}});
    // From here a null means that no follow-up has been found yet. The answer is asked first, and
    // the settings of the question last.
    next = nullptr;
    for (const commands::QuestionnaireQuestionAnswer& given : audit.answers) {
      if (given.question_id != question.id) continue;
      for (int index : given.answerIndexes) {
        Require(index >= 0 && std::size_t(index) < question.answers.size(), ErrorCodes::Questionnaire_AnswerOutOfRange,
                "Answer out of range for question ", question.idLabel, " (", question.id, "). index ", index,
                " of count ", question.answers.size());
        const Answer* answer = &question.answers[std::size_t(index)];
        // An index that is given more than once raises a count instead of adding an entry, so the
        // indexes 0, 0 become one answer with count 2.
        auto known =
            std::find_if(entry.chosen.begin(), entry.chosen.end(), [&](auto& each) { return each.first == answer; });
        if (known != entry.chosen.end()) ++known->second;
        else entry.chosen.emplace_back(answer, 1);
      }
      // Only the first entry for a question counts.
      break;
    }
    // The answer that was added last leads on, which is not always the index given last: 0, 1, 0
    // ends with answer 1. An entry without indexes is treated like a missing one, and passes only
    // if the question has a SkipAnswerTemplate.
    if (!entry.chosen.empty()) next = entry.chosen.back().first->nextQuestion();
    else if (question.SkipAnswerTemplate) next = question.SkipAnswerTemplate->nextQuestion();
    else
      return VexorResult::CreateFail(
          ErrorCodes::Questionnaire_AnswerMissing,
          Concat("Answer missing for question ", question.idLabel, " (", question.id, ")"));
    if (!next && question.multiChoiceSettings) next = question.multiChoiceSettings->NextQuestion();
  }
  return VexorResult::CreateSuccess();
}

VexorResult AnswerQuestionnaire_VexorAuditCmd::Execute(const commands::AnswerQuestionnaire_VexorAudit& audit) {
  Require(audit.questionnaire(), ErrorCodes::Questionnaire_Missing, "Null questionnaire ref");
  // The first question alone decides whether the questionnaire is about music. If none of its
  // answers modifies a tag, the command succeeds without checking or storing the answers.
  const Question* first = audit.questionnaire()->firstQuestion();
  bool isAboutMusic =
      first && AnyOf(first->answers, [](const Answer& answer) { return !answer.weightingTagModifiers.empty(); });
  if (!isAboutMusic) return VexorResult::CreateSuccess();

  std::vector<Answered> answered;
  // Checked before the payment, so that faulty answers cost nothing.
  Require(FollowAnswers(audit, answered));
  // A player whose taste is already on the current version pays one unit to change it. Others
  // answer for free, and the version stored below ends that.
  if (taste->IsOnLatestTaggingVersion()) {
    Require(featureFlags->MusicPreferenceChangeEnabled(), ErrorCodes::NameChange_CantChange,
            "Changing music pref using using currency is disabled.");
    Require(currencies->TryDecrease(gameConfig->CommonCurrencies->MusicPreferenceChangeCurrency(), 1, nullptr),
            ErrorCodes::NameChange_NoChangeLeft, "Not enough currency to change music preferences this version.");
  }
  for (const Answered& each : answered) Apply(each);
  ++taste->Data().questionareAnsweredCount;
  taste->Data().taggingVersion = gameConfig->CampaignSongsConfig ? gameConfig->CampaignSongsConfig->taggingVersion : 0;
  // Must come before the starter songs, which are taken from the front of the campaign that these
  // weights order.
  campaignSongs->Cmd_ProfileWeightsChanged();
  AddStarterBeatmapsIfRequired();
  return VexorResult::CreateSuccess();
}

void AnswerQuestionnaire_VexorAuditCmd::Apply(const Answered& answered) {
  auto& scores = taste->Data().weightingTags;
  // Goes backwards, because RemoveAt shifts only entries that were already visited. A score is
  // dropped if any answer of the question speaks of its tag, chosen or not. A later question thus
  // replaces what an earlier one said about the same tag.
  for (std::size_t i = scores.size(); i-- > 0;) {  // removes the earlier answers
    auto speaksOfIt = [&](const Answer& answer) {
      return AnyOf(answer.weightingTagModifiers, [&](auto& modifier) { return modifier.tag_id == scores[i].tag_id; });
    };
    if (AnyOf(answered.question->answers, speaksOfIt)) scores.RemoveAt(i);
  }
  for (auto& [answer, count] : answered.chosen)
    for (const config::SongWeightingTagAndValues& modifier : answer->weightingTagModifiers) {
      if (!modifier.tag() || modifier.values3dp.empty()) continue;
      // The count selects the weight, and the last weight serves all higher counts. With 500 and
      // 900, one choice gives 500, and two or three give 900. The list cannot be empty here, or
      // the subtraction would wrap around.
      int weight = modifier.values3dp[std::min(std::size_t(count), modifier.values3dp.size()) - 1];
      bool isKnown = false;
      for (config::SongWeightingScore& score : scores) {
        if (score.tag_id != modifier.tag_id) continue;
        // Scores from before were removed above, so the maximum is taken only among the chosen
        // answers of this one question.
        score.weight3dp = std::max(score.weight3dp, weight);
        isKnown = true;
      }
      if (isKnown) continue;
      auto score = New<config::SongWeightingScore>(taste->Data().Root());
      score->tag_id = modifier.tag_id;
      score->weight3dp = weight;
      scores.Add(score);
    }
}

// The first songs of the player's campaign, and temporary songs for the tutorial.
void AnswerQuestionnaire_VexorAuditCmd::AddStarterBeatmapsIfRequired() {
  // One playable song outside the tutorial is enough to stop, so changing the answers later brings
  // no second set.
  if (AnyOf(beatmaps->Songs(), [&](auto& song) {
        return campaignSongs->IsUserPlayable(song.template_()) && !IsTutorial(song.template_());
      }))
    return;
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::ProfileStart);
  std::vector<BeatmapTemplate*> starters = campaignSongs->AllBeatmapsInUserCampaign();
  // The size is limited on both sides: a negative count becomes 0, and a count above the number of
  // songs must not make resize append null pointers. Songs that the player owns already still use
  // up a place.
  starters.resize(std::min(
      starters.size(),
      std::size_t(
          std::max(0, gameConfig->CampaignSongsConfig ? gameConfig->CampaignSongsConfig->startingBeatmapsCount : 0))));
  for (BeatmapTemplate* song : starters) {
    if (beatmaps->IsOwned(song)) continue;
    auto reward = New<config::BeatmapRewardTemplate>(gameConfig->Root());
    reward->Beatmap_id = song->id;
    rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
  }
  beatmaps->SubCmd_ForceRemoveFTUETempSongs();
  for (BeatmapTemplate* song : campaignSongs->CalculateUserTempTutorialBeatmaps()) {
    if (beatmaps->IsOwned(song)) continue;
    unlockSong->Cmd_UnlockSong(*song, config::BeatmapRewardSource::FTUETempSong, transaction.get(), nullptr);
    // Each pass overrides the selection, so the last tutorial song unlocked stays selected.
    frontend->SetSelectedBeatmap(song);
  }
  if (!frontend->SelectedBeatmap() && !beatmaps->Songs().empty())
    frontend->SetSelectedBeatmap(beatmaps->Songs()[0].template_());
  transaction->Complete();
  transactions->MarkAllTransactionStepsSeen(*transaction);
}

VexorResult ModifyFtueCounter_VexorAuditCmd::Execute(const commands::ModifyFtueCounter_VexorAudit& audit) {
  config::FtueCounter* counter = audit.counter();
  Require(counter, ErrorCodes::NullObject, "Ftue counter is null");
  // resetToZero wins over the other switch and ignores the delta. With resetToZeroAndApplyDelta
  // the clearing must come first, so that the delta starts from zero. With neither, the delta
  // applies to the present value.
  if (audit.resetToZero || audit.resetToZeroAndApplyDelta) counters->ClearCounter(*counter);
  if (!audit.resetToZero) counters->ModifyCounter(*counter, audit.changeDelta);
  return VexorResult::CreateSuccess();
}

// Free items that were given once cannot be given again.
bool SetFtueFlag_VexorAuditCmd::IsAllowedToSet(const config::FtueFlag& flag, bool value) const {
  const auto* leaderboards = gameConfig->LiveOpsLeaderboardEventSettings.get();
  const auto* totaliser = gameConfig->LiveOpsTotaliserEventSettings.get();
  bool isOnceOnly = (leaderboards && flag.id == leaderboards->ftureFirstFreeSongGivenFlag_id) ||
                    (totaliser && flag.id == totaliser->ftueFirstSongRefreshFreeFlagUsed_id);
  // Setting a flag is allowed for every flag here. Only clearing one of the once-only flags is
  // refused, because the free item could then be taken again.
  return value || !isOnceOnly;
}

VexorResult SetFtueFlag_VexorAuditCmd::Execute(const commands::SetFtueFlag_VexorAudit& audit) {
  const config::FtueFlag* flag = audit.Flag();
  const char* value = audit.Value ? "True" : "False";
  Require(flag, ErrorCodes::NullObject, "Ftue flag is null");
  Require(!flag->PerSessionClientOnly, ErrorCodes::FtueFlag_OnlyOnClient, "Trying to set client only flag ",
          flag->idLabel, " to ", value, ". call UserFtueFlags.SetLocalClientFlag() directly.");
  Require(IsAllowedToSet(*flag, audit.Value), ErrorCodes::FtueFlag_NotAllowed,
          "Ftue flag is not allowed to be set: ", flag->idLabel, " to ", value, ".");
  if (audit.Value) flags->SetFlag(flag);
  else flags->ClearFlag(flag);
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
