/*
 * Declares the commands that record a new player's progress: questionnaire answers, tutorial
 * counters and tutorial flags. Each has an Execute that checks the command data and then changes
 * the profile through its injected systems. The questionnaire command splits this into a const
 * pass that collects the answers and later steps that store them.
 */
#pragma once
#include "logic/platform/Commands.h"
#include "logic/requirements/Conditions.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class FeatureFlags;
class FrontendStateData;
class IRewardSystem;
class UnlockSongProcess;
class UserBeatmaps;
class UserCampaignSongsProfile;
class UserCurrencies;
class UserFtueCounters;
class UserFtueFlags;
class UserTransactions;

// Stores the player's answers about music. They determine the order of the campaign. A new player then gets the first
// songs.
class AnswerQuestionnaire_VexorAuditCmd final : public AuditCommand<commands::AnswerQuestionnaire_VexorAudit> {
 public:
  VexorResult Execute(const commands::AnswerQuestionnaire_VexorAudit& audit) override;

 private:
  using Question = config::QuestionnaireQuestionTemplate;
  using Answer = config::QuestionnaireAnswerTemplate;
  // One visited question with the distinct answers given to it. The pointers refer to entries of
  // the config, which this struct does not own.
  struct Answered {
    const Question* question = nullptr;
    std::vector<std::pair<const Answer*, int>> chosen;  // with the number of times; more often gives a higher weight
  };
  // Fills the list in the order in which the questions follow each other. On a failure the list
  // may be partly filled and must not be applied.
  VexorResult FollowAnswers(const commands::AnswerQuestionnaire_VexorAudit& audit,
                            std::vector<Answered>& answered) const;
  // Call it in the order of the questions, since each call replaces earlier scores for the tags
  // its question covers.
  void Apply(const Answered& answered);
  void AddStarterBeatmapsIfRequired();

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<FeatureFlags> featureFlags;
  Inject<FrontendStateData> frontend;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCampaignSongsProfile> taste;
  Inject<UserCurrencies> currencies;
  Inject<UserTransactions> transactions;
};

// Changes a counter of the tutorials.
class ModifyFtueCounter_VexorAuditCmd final : public AuditCommand<commands::ModifyFtueCounter_VexorAudit> {
 public:
  VexorResult Execute(const commands::ModifyFtueCounter_VexorAudit& audit) override;

 private:
  Inject<UserFtueCounters> counters;
};

// Sets or clears a stored tutorial flag. Flags that exist only on the client are refused.
class SetFtueFlag_VexorAuditCmd final : public AuditCommand<commands::SetFtueFlag_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetFtueFlag_VexorAudit& audit) override;

 private:
  bool IsAllowedToSet(const config::FtueFlag& flag, bool value) const;

  Inject<GameConfig> gameConfig;
  Inject<UserFtueFlags> flags;
};

}  // namespace lumaro::logic
