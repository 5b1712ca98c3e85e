#pragma once
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/ui/input/BackKey.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class EventHeaderElement;
class LiveOpsEventsFrontEnd;
class UIButton;

// Shown when a totaliser event has ended with unclaimed rewards. The player must claim them to close the dialog.
class TotaliserEvent_EndedDialog final : public UIDialog {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event);

  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void StartClaiming();
  Task<> ClaimAndClose();

  Inject<LiveOpsEventsFrontEnd> eventsFrontEnd;
  Ref<EventHeaderElement> header;
  Ref<RewardElement> rewardPrefab;
  Ref<UIButton> claimButton;
  LocalPrefabPool<RewardElement> rewards;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;

 public:
  using Self = TotaliserEvent_EndedDialog;
  using Authored = Fields<UIDialog, &Self::header, &Self::rewardPrefab, &Self::claimButton>;
};

}  // namespace lumaro
