#include "game/frontend/rewardinfo/elements/RewardDetailsPopup.h"

#include "game/frontend/rewardinfo/elements/RewardLook.h"
#include "game/frontend/tutorials/popups/UiElementVerticalTracker.h"
#include "game/text/SwayText.h"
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
  Owner()->SetActive(true);
  text->SetLocalisedText(words);
  tracker->StartTracking(anchor);
}

}  // namespace lumaro
