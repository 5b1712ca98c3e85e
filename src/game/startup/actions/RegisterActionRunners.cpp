#include "game/startup/actions/RegisterActionRunners.h"

#include "game/frontend/rewards/songchoice/ShowFtueSelectSongActionRunner.h"
#include "game/frontend/tutorials/questionnaire/ShowQuestionnaireActionRunner.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/ads/StartVideoAds.h"
#include "game/startup/actions/AskPushNotificationsActionRunner.h"
#include "game/startup/actions/FlowActionRunners.h"
#include "game/startup/actions/FtueActionRunners.h"
#include "game/startup/actions/ScreenActionRunners.h"

namespace lumaro {

void RegisterActionRunners(ActionsSystem& actions) {
  actions.Register<ConditionalActionRunner>();
  actions.Register<GoToRhythmGameActionRunner>();
  actions.Register<ShowDialogActionRunner>();
  actions.Register<ShowTutorialPopupActionRunner>();
  actions.Register<ShowFtueSelectSongActionRunner>();
  actions.Register<ShowQuestionnaireActionRunner>();
  actions.Register<SetFtueFlagActionRunner>();
  actions.Register<ModifyFtueCounterActionRunner>();
  actions.Register<RefreshFtueUIElementsActionRunner>();
  actions.Register<AskPushNotificationsActionRunner>();
  actions.Register<WaitActionRunner>();
  actions.Register<DispatchExternalEventActionRunner>();
  actions.Register<ShowFeatureUnlockedDialogActionRunner>();
  actions.Register<SetFtueElementVisibilityActionRunner>();
  actions.Register<FtueTriggerActionRunner>();
  actions.Register<ScrollToShopItemActionRunner>();
  actions.Register<ShowAppleMusicUpsellActionRunner>();
  actions.Register<RefreshShopSystemActionRunner>();
  actions.Register<InitialiseVideoAdsActionRunner>();
}

}  // namespace lumaro
