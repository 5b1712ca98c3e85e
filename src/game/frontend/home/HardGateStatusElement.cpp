#include "game/frontend/home/HardGateStatusElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/SoftgateInfoDialog.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/text/SwayLang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

void HardGateStatusElement::OnInjected() {
  hardGated->AddListener({this, [this] { eventBus->Fire(ShowHardGateDialogEvent{}); }});
  softgate->AddListener({this, [this] { screenManager->RequestDialog<SoftgateInfoDialog>(); }});
  AutoSignalDetach::Get(*this)
      .Add(*passTimeAdded, {this, [this](const logic::HardGatePassTimeAddedEvent&) { Draw(); }})
      .Add(*boxesChanged, {this, [this](const logic::RefreshCampaignGachaBoxVisuals&) { Draw(); }})
      .Add(*animationEnd, {this, [this](PlaySongScreenAnimationEnd) { Draw(); }});
}

// No event reports the end of a pass.
void HardGateStatusElement::OnUpdate() {
  if (passActive && !hardGates->HasActiveHardGatePassNow()) Draw();
}

void HardGateStatusElement::Draw() {
  passActive = hardGates->HasActiveHardGatePassNow();
  timeLeftElement->Owner()->SetActive(passActive);
  if (passActive) timeLeftElement->InitialiseWithDebugOffset(hardGates->HardGatePassExpiryTime());
  hardGated->Owner()->SetActive(hardGates->IsUserHardGated());
  softgate->Owner()->SetActive(!passActive && hardGates->SoftgateActive());
  if (state) ShowState();
}

void HardGateStatusElement::ShowState() {
  const bool isGated = hardGates->IsUserHardGated(), isSoftgated = hardGates->SoftgateActive();
  const bool canBeGated = hardGates->UserCampaignCanGetIntoHardGateSituation();
  state->SetStateActive("passActive", passActive);
  state->SetStateActive("passInactive", !passActive);
  state->SetStateActive("hardGated", isGated);
  state->SetStateActive("softgate", isSoftgated);
  state->SetStateActive("noPassNoGates", !passActive && !isGated && canBeGated);
  state->SetStateActive("notHardGatable", !passActive && !isGated && !canBeGated && !isSoftgated);
}

bool HardGateStatusElement::SkipsBoughtAnimation() const {
  return featureFlags->v15_unlimitedPlayButtonFix() && !hardGates->HasActiveHardGatePassNow();
}

void HardGateStatusElement::PrepareToShowBoughtAnimation(TimeSpan duration) {
  if (SkipsBoughtAnimation()) return;
  Draw();
  const bool isStacked = duration < hardGates->HardGatePassTimeLeft();
  if (isStacked) timeLeftElement->InitialiseWithDebugOffset(hardGates->HardGatePassExpiryTime() - duration);
  else timeLeftElement->Owner()->SetActive(false);
}

TaskHandle HardGateStatusElement::PlayBoughtAnimation(TimeSpan duration) {
  return SkipsBoughtAnimation() ? TaskHandle() : coroutineRunner->StartCoroutine(ShowBought(duration));
}

Task<> HardGateStatusElement::ShowBought(TimeSpan duration) {
  if (ActiveInHierarchy()) {
    boughtDeltaAmount->SetText("+" + TimeElement::GenerateTextForTimeSpan(duration).ToString());
    boughtDeltaAmount->Owner()->SetActive(true);
    InteractionLock lock(*eventBus, "ShowHardGatePassBought");
    if (boughtAnimation) co_await boughtAnimation->PlayCoroutine();
    lock.End();
    boughtDeltaAmount->Owner()->SetActive(false);
  }
  Draw();
}

}  // namespace lumaro
