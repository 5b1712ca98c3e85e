#pragma once

namespace lumaro {

// State of the events tab that is kept while the tab is closed.
class EventsScreenModel final : public Object {
 public:
  // False after a song, so that the offer does not cover the song's rewards.
  bool AllowedToShowBonusCardsVideoAdPopup = true;
};

}  // namespace lumaro
