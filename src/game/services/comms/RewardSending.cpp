#include "game/services/comms/RewardSending.h"

#include "game/services/comms/WriteAccessGameService.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro {

void RewardSending::OnInjected() {
  transactions->Add({this, [this](const Ref<logic::Transaction>&) { runner->StartCoroutine(SendInNextFrame()); }});
}

Task<> RewardSending::SendInNextFrame() {
  co_await NextFrame();
  gameService->Flush();
}

}  // namespace lumaro
