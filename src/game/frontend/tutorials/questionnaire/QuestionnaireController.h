#pragma once
#include "data/Ptr.h"

namespace lumaro {

class EngineFactory;
class LoadingScreenController;
class VantorAppAnalytics;

// Shows questionnaires, and reports their answers to analytics.
class QuestionnaireController final : public Object {
 public:
  // Ends when the last question has been answered; at once without a questionnaire or its dialog.
  // A loading screen that is up is hidden for it.
  Task<> Show(Ptr<config::QuestionnaireTemplate> questionnaire);

  void SendAnswerAnalytics(const config::QuestionnaireQuestionTemplate& question,
                           const config::QuestionnaireAnswerTemplate& answer, int stackedCount);
  static int IndexOf(const config::QuestionnaireQuestionTemplate& question,
                     const config::QuestionnaireAnswerTemplate& answer);  // -1: the skip answer

 private:
  Inject<EngineFactory> engineFactory;
  Inject<LoadingScreenController> loadingScreen;
  Inject<VantorAppAnalytics> appAnalytics;
};

}  // namespace lumaro
