#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/profile/ProgressSteps.h"

namespace lumaro::logic {

VenueUnlockedTransactionStep::VenueUnlockedTransactionStep(DrovikRoot& root, std::uint32_t venueTemplateId) {
  StepTO = New<model::VenueUnlockedTransactionStepTO>(root);
  StepTO->venue_id = venueTemplateId;
}

void VenueUnlockedTransactionStep::OnHasBeenSeen(IVexorEventDispatcher& events) {
  userStarMilestones->OnVenueRewardSeen(Venue());
  AnnouncedTransactionStep::OnHasBeenSeen(events);
  for (auto step : rules->Resolve<ProgressSteps>()->VenueSeen) step(*rules);
}

void VenueUnlockedTransactionStep::SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) {
  const config::VenueTemplate* venue = Venue();
  if (!venue) return;
  Ref<VexorAnalyticEvent> event = CreateCollectAnalyticEvent(parent);
  event->Add(AnalyticsNames::Venue_ID, venue->id)
      .Add(AnalyticsNames::Item, std::string("VenueUnlock"))
      .Add(AnalyticsNames::ItemQuantity, 1);
  analytics.Track(event);
}

}  // namespace lumaro::logic
