#pragma once
#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"

namespace lumaro {

namespace logic {
class AdTotaliserSystem;
struct AdTotaliserUpdatedEvent;
}  // namespace logic
class BonusCardsOffer;
class FlowMultiToggle;
class ScreenManager;
class SongInfoElement;
class TimeElement;
class UIButton;

// The button for bonus cards, while they wait. Template: Managed/ads/BonusCards.
class BonusCardsWidget final : public AbstractPlaySongScreenAddon {
 public:
  void OnInjected() override;
  void TransitionIn() override;

 private:
  void Pressed();

  Inject<BonusCardsOffer> offer;
  Ref<UIButton> button;

 public:
  using Authored = Fields<Component, &BonusCardsWidget::button>;
};

// The song that can be won by watching ads, or how long until the next may be watched. Template: Managed/ads/Totaliser.
class AdTotaliserWidget final : public AbstractPlaySongScreenAddon {
 public:
  void OnInjected() override;
  void TransitionIn() override { Refresh(); }

 private:
  void Refresh();

  Inject<ScreenManager> screenManager;
  Inject<logic::AdTotaliserSystem> totaliser;
  Inject<Signal<logic::AdTotaliserUpdatedEvent>> adTotaliserUpdated;
  Ref<UIButton> adTotaliserWidgetButton;
  Ref<SongInfoElement> songInfoElement;
  Ref<FlowMultiToggle> widgetState;
  Ref<TimeElement> cooldownTimeElement;

 public:
  using Self = AdTotaliserWidget;
  using Authored = Fields<Component, &Self::adTotaliserWidgetButton, &Self::songInfoElement, &Self::widgetState,
                          &Self::cooldownTimeElement>;
};

}  // namespace lumaro
