#pragma once
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongsDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
class VantorTime;
}  // namespace logic
class CostElement;
class LiveOpsTotaliserEventsFrontEnd;
class TimeElement;
class UIButton;

// Asks before all songs are replaced. Warns the player if the songs will be replaced soon without payment.
class TotaliserEvent_RefreshSongsConfirmationDlg final : public TotaliserEvent_SongsDialog {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, Callback<> onRefreshed);

  void OnInjected() override;

 private:
  Task<> Confirm();

  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<logic::VantorTime> vantorTime;
  Ref<UIButton> confirmButton;
  Ref<CostElement> cost;
  Ref<TimeElement> timeElement;  // can be null, and so can the warning
  Ref<SceneObject> timeWarning;
  Callback<> onComplete;

 public:
  using Self = TotaliserEvent_RefreshSongsConfirmationDlg;
  using Authored =
      Fields<TotaliserEvent_SongsDialog, &Self::confirmButton, &Self::cost, &Self::timeElement, &Self::timeWarning>;
};

}  // namespace lumaro
