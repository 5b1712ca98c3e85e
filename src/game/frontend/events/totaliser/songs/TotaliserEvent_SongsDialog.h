#pragma once
#include "core/time/DateTime.h"
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}

// Base class of dialogs that replace songs of a totaliser. They also close when the event itself has replaced its
// songs.
class TotaliserEvent_SongsDialog : public EventDialog {
 protected:
  void SetTotaliser(logic::LiveOpsTotaliserEvent& event);
  logic::LiveOpsTotaliserEvent& Totaliser() const;
  bool IsOutOfTime() const override;

 private:
  DateTime songsUntil;

 public:
  using Authored = Fields<EventDialog>;
};

}  // namespace lumaro
