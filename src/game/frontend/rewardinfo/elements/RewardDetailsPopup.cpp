#include "game/frontend/rewardinfo/elements/RewardDetailsPopup.h"

#include "game/frontend/rewardinfo/elements/RewardLook.h"
#include "game/frontend/tutorials/popups/UiElementVerticalTracker.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void RewardDetailsPopup::OnInjected() { closeBtn->AddListener({this, &RewardDetailsPopup::Hide}); }

void RewardDetailsPopup::Setup(const config::BaseRewardTemplate& reward, RectTransform& anchor) {
  Show(rewardElementTexts->GetLongText(&reward), anchor);
}

void RewardDetailsPopup::SetupForNotClaimable(const config::BaseRewardTemplate& reward, RectTransform& anchor) {
  Show(RewardLook::Of(reward).ownedText(reward), anchor);
}

void RewardDetailsPopup::Show(const std::string& words, RectTransform& anchor) {
  if (words.empty()) return;
  StopCoroutine(std::exchange(hiding, {}));
  if (hideAnimation) hideAnimation->Skip();
  Owner()->SetActive(true);
  text->SetLocalisedText(words);
  tracker->StartTracking(anchor);
  if (showAnimation) showAnimation->PlayFromStart();
}

void RewardDetailsPopup::Hide() {
  if (!hideAnimation || !ActiveInHierarchy()) return Owner()->SetActive(false);
  if (hiding.Done()) hiding = StartCoroutine(HideSlowly());
}

Task<> RewardDetailsPopup::HideSlowly() {
  if (showAnimation) showAnimation->Skip();
  co_await hideAnimation->PlayCoroutine();
  Owner()->SetActive(false);
}

}  // namespace lumaro
