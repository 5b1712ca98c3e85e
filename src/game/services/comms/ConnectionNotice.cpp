#include "game/services/comms/ConnectionNotice.h"

#include "game/app/lifecycle/AppState.h"
#include "game/services/comms/ReadOnlyProfileGameService.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/text/SwayLang.h"
#include "game/ui/popups/QuitQuestion.h"
#include "game/ui/popups/ToasterManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

static constexpr double kShortestSilence = 3, kUntilToldAgain = 60;  // seconds

void ConnectionNotice::OnInjected() {
  updater->AddUpdatable(this);
  quitQuestion->WhatWouldBeLost = {this, &ConnectionNotice::WhatWouldBeLost};
}

void ConnectionNotice::Update() {
  isCatchingUp = !ServerAnswers() || (isCatchingUp && IsSending());
  if (appState->AppState() != AppStateType::Frontend || !toaster->IsFree() || client->WaitingForRpcResult()) return;
  const TimeSpan silence = server->SilentFor();
  if (silence == TimeSpan()) {
    if (timesTold == 0 || IsSending()) return;
    timesTold = 0;
    toaster->AddToQueue(Lang::Tran("online-again-title"), Lang::Tran("online-again"));
  } else if (silence.TotalSeconds() >= kShortestSilence + timesTold * kUntilToldAgain) {
    timesTold = 1 + static_cast<int>((silence.TotalSeconds() - kShortestSilence) / kUntilToldAgain);
    TellOfSilence();
  }
}

bool ConnectionNotice::IsSending() const { return gameService->Sending() || readOnlyService->IsSendingChange(); }

bool ConnectionNotice::ServerAnswers() const { return server->SilentFor() == TimeSpan(); }

bool ConnectionNotice::CanAskServer() {
  if (ServerAnswers()) return true;
  if (toaster->IsFree()) TellOfSilence();
  return false;
}

std::string ConnectionNotice::WhatWouldBeLost() const {
  return isCatchingUp && IsSending() ? Lang::Tran("quit-screen-unsaved") : "";
}

void ConnectionNotice::TellOfSilence() {
  toaster->AddToQueue(Lang::Tran("error-title-110"), Lang::Tran("offline-for-now"));
}

}  // namespace lumaro
