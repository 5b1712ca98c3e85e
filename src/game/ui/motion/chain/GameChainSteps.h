#pragma once
#include "game/ui/motion/chain/GroupSteps.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class CurrencyTransactionStep;
class Requirements;
}  // namespace lumaro::logic

// Chain steps that use other parts of the game: functions of a screen, buttons, tutorials and the currency bar.
namespace lumaro {

class InteractionLocker;
class UIButton;
struct FtueTriggerEvent;

class ActionChainStep final : public GroupChainStep {
 public:
  Callback<> Action;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  using Authored = Fields<GroupChainStep>;
};

class CoroutineChainStep final : public GroupChainStep {
 public:
  Func<Task<>> ActionCall;
  Callback<OptionalSkip> SkipCallback;  // ActionCall's task continues after a skip. This callback can shorten it.
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Skip(OptionalSkip skipSettings) override;
  using Authored = Fields<GroupChainStep>;
};

class WaitForRandomSecondsChainStep final : public GroupChainStep {  // cannot be skipped
 public:
  float DelayMin = 0, DelayMax = 0;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  using Authored =
      Fields<GroupChainStep, &WaitForRandomSecondsChainStep::DelayMin, &WaitForRandomSecondsChainStep::DelayMax>;
};

class WaitForSecondsChainStep final : public GroupChainStep {
 public:
  float Delay = 0;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  using Authored = Fields<GroupChainStep, &WaitForSecondsChainStep::Delay>;
};

// Waits until the player presses one of its buttons. It unlocks the input meanwhile.
class WaitOnButtonChainStep : public GroupChainStep {
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Reset() override;
  void OnPressed() { pressed = isActive; }  // also called for the back key
  void OnCreated() override;

 protected:
  Inject<InteractionLocker> interactionLocker{optional};

 private:
  std::vector<Ref<UIButton>> Buttons;
  bool pressed = false;

 public:
  using Authored = Fields<GroupChainStep, &WaitOnButtonChainStep::Buttons>;
};

class WaitOnUIButtonRedundantChainStep final : public WaitOnButtonChainStep {  // for an engine::Button
 public:
  void OnCreated() override {
    if (Button) Button->OnClick.Add(this, &WaitOnButtonChainStep::OnPressed);
  }

 private:
  Ref<engine::Button> Button;

 public:
  using Authored = Fields<WaitOnButtonChainStep, &WaitOnUIButtonRedundantChainStep::Button>;
};

// Tells the first-time experience that this point is reached, and waits while it runs.
class FtueTriggerChainStep final : public GroupChainStep {
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;

  const std::string& FtueTriggerable() const { return ftueTriggerable; }

 private:
  std::string ftueTriggerable;
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher{optional};
  Inject<InteractionLocker> interactionLocker{optional};

 public:
  using Authored = Fields<GroupChainStep, &FtueTriggerChainStep::ftueTriggerable>;
};

// The interface of the currency bar that chains use. The bar shows how much of each currency the player has.
class ICurrencyBar {
 public:
  virtual ~ICurrencyBar() = default;
  virtual Task<> EnsureLoaded() = 0;
  virtual bool IsVisible() const = 0;
  virtual void SetVisible(bool visible, bool instant) = 0;
  virtual void UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, const Ref<RectTransform>& from,
                              Callback<> onComplete) = 0;
};

class CurrencyBarChainStep : public GroupChainStep {
 protected:
  Task<bool> ShowBar();  // returns false if the bar was already visible or does not exist
  Inject<ICurrencyBar> currencyBar{optional};
};

class UpdateCurrencyChainStep final : public CurrencyBarChainStep {  // only shows the bar
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  std::uint32_t ToCurrencyStr = 0;  // the id of a currency
  using Authored = Fields<GroupChainStep, &UpdateCurrencyChainStep::ToCurrencyStr>;
};

class FlyingElementsChainStep final : public CurrencyBarChainStep {  // animates granted currency into the bar
 public:
  void Setup(const Ref<logic::CurrencyTransactionStep>& granted) { currencyTransactionStep = granted; }
  Task<> Play(OptionalSkip skipSettings, float speed) override;

 private:
  Ref<logic::CurrencyTransactionStep> currencyTransactionStep;
  Ref<RectTransform> From;

 public:
  using Authored = Fields<GroupChainStep, &FlyingElementsChainStep::From>;
};

// Allows the player to skip the results of a song. This needs a minimum progress in the game and some seconds of
// waiting.
class SkipSongsOverride final : public SkipChainOverride {
 public:
  bool CanSkip() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
  float seconds = 0;
  std::optional<double> firstAsked;  // real seconds since the start of the app

 public:
  using Authored = Fields<SkipChainOverride, &SkipSongsOverride::seconds>;
};

}  // namespace lumaro
