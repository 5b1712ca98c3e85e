#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/Systems.h"
#include "model/config/boxes.fwd.h"

namespace lumaro::logic {
class UserVideoAds;
}

namespace lumaro {

class VideoAdShowHelper;
class CampaignGachaBoxesVisualController;
class CostElement;
class DynamicContextImage;
class FtueUiElement;
class GameCanvas;
class NoxAudio;
class PaperFlakes;
class ProgressBar;
class Rooster;
class SwayText;
class TimeElement;
class UIButton;
class VantorAppAnalytics;
struct FtueTriggerEvent;
namespace logic {
class IVexorTime;
}  // namespace logic

enum class BoxSlotLook {
  Empty,
  CanCountdown,
  CountingDown,
  CanClaim,
  HasBox,
  Locked,
  OtherSlotCountingDown,
  ShowBoxWatermark,
  VideoAdSpeedUpAvailable,
  NeedsStars  // the box has no song to give until the player reaches the next venue
};
class CampaignGachaBoxSlotElementState final : public TypedFlowMultiToggle<BoxSlotLook> {};

// One box slot on the home screen: it fills with coins, holds a box, counts down, and then wobbles until the player
// taps it. The number of coins is the one that the player has seen last; the rest comes from CampaignGachaBoxesSystem.
// Template: Managed/boxes/Slot.
class CampaignGachaBoxSlotElement final : public UIElement {
 public:
  void Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot);
  const Ptr<config::CampaignGachaBoxSlotTemplate>& SlotTemplate() const { return slotTemplate; }
  void SetNewValue(int value);
  void SetHomescreenAnimating(bool animating);  // true: hides the countdown and claim buttons
  void Refresh();
  bool Shows(BoxSlotLook look) const { return toggleState->GetStateActive(look); }
  const Ref<RectTransform>& CurrencyFlyToRect() const { return currencyFlyToRect; }

  void OnInjected() override;
  void OnUpdate() override;

 private:
  bool IsFilling(bool isLocked) const;
  void ShowBox(bool hasBox, bool isNew);
  bool OffersAd(const config::GachaBoxTemplate* box) const;
  void ShowStarsNeeded(std::optional<int> stars);
  void UpdateSkipCostState();
  void OnBecameClaimable();
  void Wobble();
  Task<> WaitAndTryFtueDispatchEvent();
  DateTime Now() const;

  Inject<ICoroutineRunner> runner;
  Inject<CampaignGachaBoxesVisualController> controller;
  Inject<GameCanvas> uiCanvas;
  Inject<NoxAudio> audio{optional};
  Inject<logic::CampaignGachaBoxesSystem> boxes;
  Inject<VideoAdShowHelper> ads;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::UserTransactions> userTransactions;
  Inject<logic::IVexorTime> vexorTime;
  Inject<VantorAppAnalytics> analytics;
  Inject<Signal<FtueTriggerEvent>> triggerSignal;

  Ref<UIButton> selectButton;
  Ref<CampaignGachaBoxSlotElementState> toggleState;
  Ref<SwayText> valueLabel, lockedLabel, starsLabel;
  Ref<ProgressBar> progressImage;
  Ref<DynamicContextImage> gachaBoxImage;
  Ref<TimeElement> countdownElement, countdownDurationElement;
  Ref<RectTransform> currencyFlyToRect;  // the area of the box picture, where coins fly to
  Ref<CostElement> skipCostElement;
  Ref<FtueUiElement> ftueElement, ftueBoxIdElement;
  Ref<Rooster> rooster;
  Ref<PaperFlakes> flakes;

  Ptr<config::CampaignGachaBoxSlotTemplate> slotTemplate;
  int lastSeenValue = 0, skipCostShown = -1;
  bool inClaimState = false, inFirstCountdownState = false, homescreenAnimating = false;
  float untilWobble = 0;  // seconds

 public:
  using Self = CampaignGachaBoxSlotElement;
  using Authored =
      Fields<UIElement, &Self::selectButton, &Self::toggleState, &Self::valueLabel, &Self::lockedLabel,
             &Self::starsLabel, &Self::progressImage, &Self::gachaBoxImage, &Self::countdownElement,
             &Self::countdownDurationElement, &Self::currencyFlyToRect, &Self::skipCostElement, &Self::ftueElement,
             &Self::ftueBoxIdElement, &Self::rooster, &Self::flakes>;
};

}  // namespace lumaro
