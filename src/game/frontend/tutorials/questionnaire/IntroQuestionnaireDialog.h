#pragma once
#include "game/frontend/tutorials/questionnaire/QuestionnaireDialog.h"
#include "logic/Systems.h"
#include "model/vantor.commands/profile.fwd.h"

namespace lumaro::logic {
class UserCampaignSongsProfile;
}  // namespace lumaro::logic

namespace lumaro {

class LoadingScreenController;

// The questionnaire about the player's music preferences. After the last question it sends all answers in one command
// and shows a loading screen. For a new player, the loading screen stays open for the next step.
class IntroQuestionnaireDialog final : public QuestionnaireDialog {
 public:
  void Setup(const Ptr<config::QuestionnaireTemplate>& questionnaire, Callback<> whenComplete) override;
  BackKey OnBackKey() override { return BackKey::Stays; }

 protected:
  void HandleAnswerSelected(config::QuestionnaireAnswerTemplate* answer, int stackedCount) override;
  void OnAllQuestionsAnswered() override { RunToTheEnd(OnAllQuestionsAnsweredTask()); }
  Task<> TransitionIn() override;

 private:
  Task<> OnAllQuestionsAnsweredTask();
  void SubmitQuestionnaire();
  int CountTutorialBeatmaps() const;
  Task<> AnimateProgress();
  Task<> DoLoadingScreenProgress(float start, float end, float duration);

  Inject<LoadingScreenController> loadingScreen;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserCampaignSongsProfile> campaignSongsProfile;
  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<FlowMotion> intoSeq;  // greets new players; can be null

  Ptr<vantor::commands::AnswerQuestionnaire_VexorAudit> questionnaireInProgress;
  bool animateProgressOurselves = false;

 public:
  using Authored = Fields<QuestionnaireDialog, &IntroQuestionnaireDialog::intoSeq>;
};

}  // namespace lumaro
