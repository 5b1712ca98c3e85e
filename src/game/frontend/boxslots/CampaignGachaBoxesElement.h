#pragma once
#include "data/Ptr.h"
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "logic/Systems.h"
#include "model/config/boxes.fwd.h"

namespace lumaro {

class CampaignGachaBoxSlotElement;
class EngineFactory;
class FlyingCurrencies;
class InteractionLocker;
struct FtueTriggerEvent;
struct PlaySongScreenAnimationEnd;
struct PlaySongScreenAnimationStart;
namespace logic {
struct RefreshCampaignGachaBoxVisuals;
}

// The row of box slots on the home screen. After a song, its coins fly into the slots. Template: Managed/boxes/Slots.
class CampaignGachaBoxesElement final : public AbstractPlaySongScreenAddon {
 public:
  using Slot = Ptr<config::CampaignGachaBoxSlotTemplate>;

  void RefreshValues();                                     // shows the amounts that the player has seen last
  RectTransform* GetFlyToPosition(const Slot& slot) const;  // null: the player does not have this slot
  Task<> ShowCampaignBoxSlotRewards(Ref<RectTransform> currencyRewardSourceRect);

  void TransitionIn() override { RefreshValues(); }
  Task<> ShowRewards(Ref<PlaySongScreen> playSongScreen) override;
  void OnInjected() override;

 private:
  CampaignGachaBoxSlotElement* ElementOf(const Slot& slot) const;
  void HandleVisualsRefreshRequest(const logic::RefreshCampaignGachaBoxVisuals&);
  void SetHomescreenAnimating(bool animating);
  Task<> LetTutorialSpeak();
  Completion<> FlyCoins(const Ref<RectTransform>& from, const Ref<CampaignGachaBoxSlotElement>& to, int before,
                        int after, float delay);

  Inject<EngineFactory> engineFactory;
  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<InteractionLocker> interactionLocker;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxesSystem;
  Inject<logic::UserTransactions> userTransactions;
  Inject<Signal<logic::RefreshCampaignGachaBoxVisuals>> visualsRefreshListener;
  Inject<Signal<PlaySongScreenAnimationStart>> animationStart;
  Inject<Signal<PlaySongScreenAnimationEnd>> animationEnd;
  Inject<Signal<FtueTriggerEvent>> triggerDispatcher;
  Ref<CampaignGachaBoxSlotElement> slotPrefab;
  float delayBetweenAnimatingCurrencyRewards = 1;  // seconds between two slots
  std::vector<Ref<CampaignGachaBoxSlotElement>> slotElements;
  bool homescreenAnimating = false;

 public:
  using Self = CampaignGachaBoxesElement;
  using Authored = Fields<AbstractPlaySongScreenAddon, &Self::slotPrefab, &Self::delayBetweenAnimatingCurrencyRewards>;
};

}  // namespace lumaro
