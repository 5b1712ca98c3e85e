#include "game/ui/motion/chain/ProxyChainStep.h"

namespace lumaro {

void ProxyChainStep::SetProxyStep(const Ref<BaseChainStep>& step) {
  proxyStep = step;
  if (proxyStep && copySettingsToProxy) proxyStep->CopySettingsFrom(*this);
}

void ProxyChainStep::SetStep(PlaySteps step) {
  if (proxyStep) proxyStep->SetStep(step);
  BaseChainStep::SetStep(step);
}

void ProxyChainStep::SkipEvent() {
  if (proxyStep) proxyStep->SkipEvent();
  BaseChainStep::SkipEvent();
}

void ProxyChainStep::ContinueEvent() {
  if (proxyStep) proxyStep->ContinueEvent();
  BaseChainStep::ContinueEvent();
}

}  // namespace lumaro
