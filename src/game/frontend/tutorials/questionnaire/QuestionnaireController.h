#pragma once
#include "data/Ptr.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class EngineFactory;
class LoadingScreenController;
class VantorAppAnalytics;

// Shows questionnaires, and reports the answers to the analytics.
class QuestionnaireController final : public Object {
 public:
  // Ends when the last question has been answered. Ends at once if `questionnaire` is null or its dialog cannot be
  // loaded. Hides the loading screen if necessary.
  Task<> Show(Ptr<config::QuestionnaireTemplate> questionnaire);

  void SendAnswerAnalytics(const config::QuestionnaireQuestionTemplate& question,
                           const config::QuestionnaireAnswerTemplate& answer, int stackedCount);
  // Returns -1 for the answer that skips the question.
  static int IndexOf(const config::QuestionnaireQuestionTemplate& question,
                     const config::QuestionnaireAnswerTemplate& answer);

 private:
  Inject<EngineFactory> engineFactory;
  Inject<LoadingScreenController> loadingScreen;
  Inject<VantorAppAnalytics> appAnalytics;
};

}  // namespace lumaro
