#pragma once
#include "game/frontend/tutorials/questionnaire/QuestionnaireAnswerElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserCampaignSongsProfile;
}  // namespace lumaro::logic

namespace lumaro {

class CommsBootstrap;
class ConnectionNotice;
class Face;
class LoadingScreenController;
class QuestionnaireController;
class UIButton;
struct RestartEvent;

// Lists the player's favourite kinds of music, and lets the player answer the questionnaire again. The session then
// restarts, so that all systems use the new answers. If the server is away, the answers count from the next start on.
class ChangeMusicPreferenceDialog final : public UIDialog {
 public:
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void ShowPreferences();
  Task<> ChangePreferences();

  Inject<CommsBootstrap> comms;
  Inject<ConnectionNotice> connection;
  Inject<LoadingScreenController> loadingScreen;
  Inject<QuestionnaireController> questionnaireController;
  Inject<Signal<RestartEvent>> restart;
  Inject<logic::UserCampaignSongsProfile> campaignSongsProfile;
  Inject<logic::UserCurrencies> userCurrencies;

  Ref<QuestionnaireAnswerElement> answerPrefab;
  Ref<UIButton> backButton, changePreferencesButton;
  Ref<Face> descTextWithCount;

  LocalPrefabPool<QuestionnaireAnswerElement> answers;

 public:
  using Self = ChangeMusicPreferenceDialog;
  using Authored = Fields<UIDialog, &Self::answerPrefab, &Self::backButton, &Self::changePreferencesButton,
                          &Self::descTextWithCount>;
};

}  // namespace lumaro
