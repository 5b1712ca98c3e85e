#pragma once
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"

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

// The home screen's button for bonus cards. It is shown while an offer is waiting. Template: Managed/ads/BonusCards.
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

// Shows the song that the player can win by watching ads. States: Active, ViewCooldown (the next ad has to wait), and
// Cooldown (the next series of ads has not begun). Template: Managed/ads/Totaliser.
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
  Ref<TimeElement> cooldownTimeElement, viewCooldownTimeElement;  // until the next series, or the next ad

 public:
  using Self = AdTotaliserWidget;
  using Authored = Fields<Component, &Self::adTotaliserWidgetButton, &Self::songInfoElement, &Self::widgetState,
                          &Self::cooldownTimeElement, &Self::viewCooldownTimeElement>;
};

}  // namespace lumaro
