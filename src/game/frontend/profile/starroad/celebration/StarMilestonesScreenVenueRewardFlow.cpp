#include "game/frontend/profile/starroad/celebration/StarMilestonesScreenVenueRewardFlow.h"

#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/text/Lang.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/rewards.h"

namespace lumaro {

void StarMilestonesScreenVenueRewardFlow::OnInjected() {
  continueButton->AddListener({this, [this] { wasContinued = true; }});
}

std::vector<Ref<StarMilestonesScreenVenueRewardFlow_Kind>> StarMilestonesScreenVenueRewardFlow::Kinds() const {
  std::vector<Ref<Kind>> kinds{
      venueBadgeRewardFlow, featureUnlockRewardFlow, deluxeUnlockedRewardFlow,
      newSongsRewardFlow,   currencyRewardFlow,      newGachaBoxesFlow};
  std::erase_if(kinds, [](const Ref<Kind>& kind) { return !kind; });
  return kinds;
}

void StarMilestonesScreenVenueRewardFlow::SetFeatureFlagsSeen(const logic::StarMilestoneGroup& venueGroup) {
  if (featureUnlockRewardFlow) featureUnlockRewardFlow->SetFlagsSeen(venueGroup);
}

void StarMilestonesScreenVenueRewardFlow::Setup(const logic::StarMilestoneGroup& venueGroup) {
  config::VenueTemplate& venue = *venueGroup.GetVenueReward()->Venue();
  venueElement->Setup(&venue);
  for (const Ref<Kind>& kind : Kinds()) {
    kind->Owner()->SetActive(false);
    kind->Setup(venueGroup, venue);
  }
}

bool StarMilestonesScreenVenueRewardFlow::NeedsRewardSequence() const {
  return std::ranges::any_of(Kinds(), [](const Ref<Kind>& kind) { return kind->HasSomethingToAnimate(); });
}

Task<> StarMilestonesScreenVenueRewardFlow::PlayRewardSequence() {
  if (NeedsRewardSequence()) {
    Owner()->SetActive(true);
    enterAnimation->PlayFromStart();
    for (const Ref<Kind>& kind : Kinds())
      if (kind->HasSomethingToAnimate()) co_await ShowPage(kind);
    runner->StartCoroutine(FadeOut());
  }
  if (featureUnlockRewardFlow) featureUnlockRewardFlow->RewardSequenceFinished();
  hasOpenedBox = newGachaBoxesFlow && newGachaBoxesFlow->OpenGachaBoxIfNecessary();
}

Task<> StarMilestonesScreenVenueRewardFlow::ShowPage(Ref<Kind> kind) {
  for (const Ref<Kind>& each : Kinds()) each->Owner()->SetActive(each == kind);
  continueButton->GetComponent<Face>()->SetText(Lang::Tran(kind->ButtonTextId()));
  wasContinued = false;
  while (!wasContinued) co_await NextFrame();
  co_await kind->OnContinued();
}

// The road already moves on behind the last page.
Task<> StarMilestonesScreenVenueRewardFlow::FadeOut() {
  const Ref<Self> self = this;
  co_await closeAnimation->PlayCoroutine();
  if (self) Owner()->SetActive(false);
}

}  // namespace lumaro
