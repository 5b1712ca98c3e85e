#pragma once
#include "game/ui/motion/chain/GroupSteps.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class CurrencyTransactionStep;
class Requirements;
}  // namespace lumaro::logic

// Where a chain reaches into the game: a function of its screen, a button, a tutorial, the currency bar.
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
  Callback<OptionalSkip> SkipCallback;  // its task goes on: whoever wrote it shortens it
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Skip(OptionalSkip skipSettings) override;
  using Authored = Fields<GroupChainStep>;
};

class WaitForRandomSecondsChainStep final : public GroupChainStep {  // no skip shortens it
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

// Until one of its buttons is pressed, also while the player's input is locked.
class WaitOnButtonChainStep : public GroupChainStep {
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Reset() override;
  void OnPressed() { pressed = isActive; }  // or the back key was
  void OnCreated() override;

 protected:
  Inject<InteractionLocker> interactionLocker{optional};

 private:
  std::vector<Ref<UIButton>> Buttons;
  bool pressed = false;

 public:
  using Authored = Fields<GroupChainStep, &WaitOnButtonChainStep::Buttons>;
};

class WaitOnUIButtonRedundantChainStep final : public WaitOnButtonChainStep {  // the engine's button
 public:
  void OnCreated() override {
    if (Button) Button->OnClick.Add(this, &WaitOnButtonChainStep::OnPressed);
  }

 private:
  Ref<engine::Button> Button;

 public:
  using Authored = Fields<WaitOnButtonChainStep, &WaitOnUIButtonRedundantChainStep::Button>;
};

// Lets the first-time experience take over, if it has something to say here.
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

// The bar that shows what the player owns, as chains need it.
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
  Task<bool> ShowBar();  // false: it could be seen already, or there is none
  Inject<ICurrencyBar> currencyBar{optional};
};

class UpdateCurrencyChainStep final : public CurrencyBarChainStep {  // only shows the bar
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  std::uint32_t ToCurrencyStr = 0;  // a currency's id
  using Authored = Fields<GroupChainStep, &UpdateCurrencyChainStep::ToCurrencyStr>;
};

class FlyingElementsChainStep final : public CurrencyBarChainStep {  // what the player was given flies into the bar
 public:
  void Setup(const Ref<logic::CurrencyTransactionStep>& granted) { currencyTransactionStep = granted; }
  Task<> Play(OptionalSkip skipSettings, float speed) override;

 private:
  Ref<logic::CurrencyTransactionStep> currencyTransactionStep;
  Ref<RectTransform> From;

 public:
  using Authored = Fields<GroupChainStep, &FlyingElementsChainStep::From>;
};

// The results of songs can be skipped once the player knows them, and not in the first seconds.
class SkipSongsOverride final : public SkipChainOverride {
 public:
  bool CanSkip() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
  float seconds = 0;
  std::optional<double> firstAsked;  // real seconds since the start

 public:
  using Authored = Fields<SkipChainOverride, &SkipSongsOverride::seconds>;
};

}  // namespace lumaro
