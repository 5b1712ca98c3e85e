#pragma once
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/tracks.h"
#include "model/vantor.model/transactions.h"

namespace lumaro::logic {

class UserStarMilestones;

// A new venue. When the player has seen this step, the venue becomes the current one, and the shop is refreshed.
class VenueUnlockedTransactionStep final
    : public AnnouncedTransactionStep<VenueUnlockedTransactionStep, model::VenueUnlockedTransactionStepTO> {
 public:
  VenueUnlockedTransactionStep() = default;
  VenueUnlockedTransactionStep(DrovikRoot& root, std::uint32_t venueTemplateId);

  config::VenueTemplate* Venue() const { return StepTO->venue(); }
  void OnHasBeenSeen(IVexorEventDispatcher& events) override;
  void SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) override;

 private:
  Inject<UserStarMilestones> userStarMilestones;
};

}  // namespace lumaro::logic
