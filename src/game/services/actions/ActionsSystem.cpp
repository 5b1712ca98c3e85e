#include "game/services/actions/ActionsSystem.h"

#include "game/frontend/songchoice/ShowFtueSelectSongActionRunner.h"
#include "game/services/ads/StartVideoAds.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/startup/actions/FlowActionRunners.h"
#include "game/startup/actions/FtueActionRunners.h"
#include "game/startup/actions/ScreenActionRunners.h"

namespace lumaro {

static constexpr int kNoRunner = 1700;

void ActionsSystem::OnInjected() {
  Register<ConditionalActionRunner>();
  Register<GoToRhythmGameActionRunner>();
  Register<ShowDialogActionRunner>();
  Register<ShowTutorialPopupActionRunner>();
  Register<ShowFtueSelectSongActionRunner>();
  Register<SetFtueFlagActionRunner>();
  Register<ModifyFtueCounterActionRunner>();
  Register<RefreshFtueUIElementsActionRunner>();
  Register<WaitActionRunner>();
  Register<DispatchExternalEventActionRunner>();
  Register<ShowFeatureUnlockedDialogActionRunner>();
  Register<SetFtueElementVisibilityActionRunner>();
  Register<FtueTriggerActionRunner>();
  Register<ScrollToShopItemActionRunner>();
  Register<RefreshShopSystemActionRunner>();
  Register<InitialiseVideoAdsActionRunner>();
}

TaskHandle ActionsSystem::Run(const Ref<ActionRequest>& request) {
  request->Output_Coroutine = coroutine->StartCoroutine(RunTask(request));
  return request->Output_Coroutine;
}

Task<> ActionsSystem::RunTask(Ref<ActionRequest> request) {
  for (const ActionList& list : request->ActionLists)
    for (const auto& action : list.Actions)
      if (IActionRunner* runner = GetRunner(*action)) runner->PrepareFor(*request);

  for (const ActionList& list : request->ActionLists) {
    if (list.AnalyticEvent) analytics->TrackEvent(list.AnalyticEvent);
    for (const auto& action : list.Actions) {
      IActionRunner* runner = GetRunner(*action);
      if (!runner) continue;
      co_await runner->Run(action, request);
      if (request->Cancelled()) co_return;
    }
  }
  if (request->OnComplete) request->OnComplete();
}

IActionRunner* ActionsSystem::GetRunner(const config::BaseActionTemplate& action) const {
  if (const Ref<IActionRunner>* runner = templateToHandlerMap.Find(&action.Type())) return runner->get();
  Logger::Error(kNoRunner, Concat("Action runner not found for ", action.Type().name));
  return nullptr;
}

}  // namespace lumaro
