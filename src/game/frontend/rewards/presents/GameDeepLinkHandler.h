#pragma once
#include "game/frontend/rewards/presents/DeeplinkRewardClientSystem.h"

namespace lumaro {

// Hands on the links that the app has been opened with: those that came before the session, and each new one at once.
class GameDeepLinkHandler final : public Object {
 public:
  void OnInjected() override {
    deepLinkReceived->Add({this, [this](const DeepLinkReceivedEvent&) { ProcessGlobalDeepLinks(); }});
    runner->StartCoroutine(TakeEarlierLinks());
  }

 private:
  Task<> TakeEarlierLinks() {
    co_await NextFrame();  // the session stands
    ProcessGlobalDeepLinks();
  }
  void ProcessGlobalDeepLinks() {
    for (const AppAttributionData& entry : deepLinkManager->TakeEntries())
      if (entry.DataDictionary) deeplinkRewardClientSystem->ClaimLink(*entry.DataDictionary, entry.Source);
  }

  Inject<ICoroutineRunner> runner;
  Inject<Signal<DeepLinkReceivedEvent>> deepLinkReceived;
  Inject<DeepLinkManager> deepLinkManager;
  Inject<DeeplinkRewardClientSystem> deeplinkRewardClientSystem;
};

}  // namespace lumaro
