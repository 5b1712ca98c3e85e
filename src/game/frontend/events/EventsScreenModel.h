#pragma once

namespace lumaro {

// What the events tab remembers between its visits.
class EventsScreenModel final : public Object {
 public:
  // The offer of cards for an ad must not cover what a song has just brought.
  bool AllowedToShowBonusCardsVideoAdPopup = true;
};

}  // namespace lumaro
