#include "game/frontend/rewards/RewardGround.h"

#include "engine/assets/Resources.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/rewardinfo/effects/GreatMoment.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/frontend/rewards/boxes/opening/BoxOpeningDialog.h"
#include "game/ui/layout/LayerLayout.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

static constexpr float kLongestWait = 0.6f;  // seconds from the closing of a page to the opening of the next one

static bool IsRewardPage(const Ref<UIDialog>& dialog) {
  return dialog && (As<BoxOpeningDialog>(dialog.get()) || dialog->GetComponent<GreatMoment>());
}

void RewardGround::OnInjected() {
  eventBus->AddListener<UIDialogCloseEvent>({this, &RewardGround::OnClose});
  eventBus->AddListener<UIDialogEnterEvent>({this, &RewardGround::OnEnter});
}

void RewardGround::OnClose(const UIDialogCloseEvent& event) {
  if ((pageFollows || !nextRewards.empty()) && IsRewardPage(event.Dialog))
    coroutineRunner->StartCoroutine(StayUntilNextPage(event.Dialog));
}

void RewardGround::OnEnter(const UIDialogEnterEvent& event) {
  if (IsRewardPage(event.Dialog)) nextPage = event.Dialog;
}

// Some pages show several rewards. Passes have no page.
bool RewardGround::AnotherFollows() const {
  return pageFollows || std::ranges::any_of(nextRewards, [](const Ref<logic::TransactionStep>& step) {
           return !step->Seen() && !TransactionExtensions::IsHardGatePassStep(step.get());
         });
}

// Also ends when the session ends and stops the task. The canvas stays, and would show the ground in the next session.
struct ShownGround {
  const Ref<SceneObject> object;
  ~ShownGround() {
    if (object) Destroy(object);
  }
};

Task<> RewardGround::StayUntilNextPage(Ref<UIDialog> closing) {
  nextPage = nullptr;
  co_await NextFrame();  // until the rewards of this page are marked as seen
  if (!closing || !AnotherFollows()) co_return;
  const Ref<SceneObject> ground = engineFactory->InstantiateFromPrefab(
      Resources::Load<SceneObject>("Managed/rewards/Ground"), closing->Placement()->Parent());
  const ShownGround shown{ground};
  QVUIExtensions::PlaceBehind(*ground->Transform(), *closing->Placement());

  for (float waited = 0; !nextPage && waited < kLongestWait; waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
  if (const Ref<UIDialog> next = std::exchange(nextPage, nullptr)) {
    QVUIExtensions::PlaceBehind(*ground->Transform(), *next->Placement());
    do co_await NextFrame();
    while (next && next->IsOpen() && next->State() != ScreenState::Active);
  } else {
    FadeTo(*ground->GetComponent<CanvasGroup>(), 0, Motion::kScreenOut.seconds);
    co_await Wait(Motion::kScreenOut.seconds);
  }
}

}  // namespace lumaro
