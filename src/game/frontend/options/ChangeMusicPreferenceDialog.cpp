#include "game/frontend/options/ChangeMusicPreferenceDialog.h"

#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/text/SwayLang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"
#include "model/config/songs.h"

namespace lumaro {

void ChangeMusicPreferenceDialog::OnInjected() {
  UIDialog::OnInjected();
  answers = {engineFactory.get(), answerPrefab};
  CloseAtTap(*this, backButton);
  changePreferencesButton->AddListener({this, [this] { RunToTheEnd(ChangePreferences()); }});
}

Task<> ChangeMusicPreferenceDialog::TransitionIn() {
  ShowPreferences();
  return UIDialog::TransitionIn();
}

// Lists the preferences, starting with the strongest.
void ChangeMusicPreferenceDialog::ShowPreferences() {
  const int changesLeft =
      campaignSongsProfile->GetNumberOfChangesLeftForDisplay(userCurrencies->MusicPreferenceChangeCurrencyAmount());
  if (descTextWithCount)
    descTextWithCount->SetDetail(
        SwayLang::GetTranslator("change-music-preference-dialog-description").Bind("count", changesLeft).ToString());
  answers.HideAll();
  const auto& settings = gameConfig->OptionsUiSettings;
  config::QuestionnaireQuestionTemplate* question =
      settings ? settings->ChangeMusicPreferenceDialogQuestion() : nullptr;
  if (!question) return;
  std::vector<const config::SongWeightingScore*> scores;
  for (const config::SongWeightingScore& score : campaignSongsProfile->WeightingScores()) scores.push_back(&score);
  SortStable(scores, [](const auto* a, const auto* b) { return b->weight3dp <=> a->weight3dp; });

  for (const config::SongWeightingScore* score : scores) {
    for (config::QuestionnaireAnswerTemplate& answer : question->answers) {
      for (const auto& modifier : answer.weightingTagModifiers) {
        if (modifier.tag() != score->tag()) continue;
        QuestionnaireAnswerElement* element = answers.GetNext();
        element->Setup(answer, /*whenSelected=*/{});
        element->SetSelected(score->weight3dp < settings->MusicPreferenceWeight3dpThresholdForSuperLike ? 1 : 2);
      }
    }
  }
}

Task<> ChangeMusicPreferenceDialog::ChangePreferences() {
  const auto& settings = gameConfig->OptionsUiSettings;
  if (!connection->CanAskServer()) co_return;
  co_await questionnaireController->Show(settings ? settings->MusicPreferenceQuestionnaire() : nullptr);
  const InteractionLock lock(*eventBus, "ChangeMusicPreferenceDialog");
  if (co_await comms->SendAll()) co_return restart->Dispatch({});
  co_await loadingScreen->HideCoroutine();
  connection->CanAskServer();
  if (CanClose()) ShowPreferences();
}

}  // namespace lumaro
