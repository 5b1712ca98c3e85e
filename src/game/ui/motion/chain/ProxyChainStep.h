#pragma once
#include "game/ui/motion/chain/BaseChainStep.h"

namespace lumaro {

// Plays a step that is defined somewhere else, for example the one that shows the currency bar. Without such a step, it
// does nothing.
class ProxyChainStep : public BaseChainStep {
 public:
  const Ref<BaseChainStep>& ProxyStep() const { return proxyStep; }
  void SetProxyStep(const Ref<BaseChainStep>& step);

  void Create() override {
    if (proxyStep) proxyStep->Create();
  }
  void Prepare() override {
    if (proxyStep) proxyStep->Prepare();
  }
  void Reset() override {
    if (proxyStep) proxyStep->Reset();
  }
  void Abandon() override {
    BaseChainStep::Abandon();
    if (proxyStep) proxyStep->Abandon();
  }
  void Skip(OptionalSkip skipSettings) override {
    if (proxyStep) proxyStep->Skip(skipSettings);
  }
  Task<> Play(OptionalSkip skipSettings, float speed) override {
    return proxyStep ? proxyStep->Play(skipSettings, speed) : Task<>();
  }
  bool CanSkip() const override { return proxyStep ? proxyStep->CanSkip() : BaseChainStep::CanSkip(); }
  bool DidSkipInputOccur() override {
    return proxyStep ? proxyStep->DidSkipInputOccur() : BaseChainStep::DidSkipInputOccur();
  }
  bool DidContinueInputOccur() override {
    return proxyStep ? proxyStep->DidContinueInputOccur() : BaseChainStep::DidContinueInputOccur();
  }
  void SetupGameObjects() const override {
    if (proxyStep) proxyStep->SetupGameObjects();
  }
  void SetStep(PlaySteps step) override;
  void SkipEvent() override;
  void ContinueEvent() override;
  void OnCreated() override { SetProxyStep(proxyStep); }

 private:
  Ref<BaseChainStep> proxyStep;
  bool copySettingsToProxy = true;  // true: the other step uses this step's settings for continuing and skipping

 public:
  using Authored = Fields<BaseChainStep, &ProxyChainStep::proxyStep, &ProxyChainStep::copySettingsToProxy>;
};

}  // namespace lumaro
