#pragma once
#include "core/callbacks/QVLocker.h"
#include "game/frontend/seasons/levels/Season_LevelsFiller.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro::logic {
class PremiumSeasonPassShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyHUD;
class CurrencyTotalizerElement;
class PlaySongScreenController;
class RewardDetailsPopup;
class SeasonDialogSkipLevelBarElement;
class SeasonDialogStickyElement;
class SeasonElement;
class SeasonLevelProgressBar;
class SeasonsFrontEnd;
class UIButton;
class UserRoostersClient;

// Shows the season's levels and their rewards. When it opens, it replays level-ups that the player has not seen. A
// touch makes this faster. The player can claim rewards, and buy the next level or the season pass.
class SeasonDialog final : public UIDialog, public Season_LevelsFiller::InteractionController {
 public:
  void Setup(Callback<> onClosed);  // if `onClosed` is null, the dialog starts a due season change after closing
  void FastForwardRewardAnimations(bool fastForward) { fastForwardAnimations = fastForward; }

  int LastSeenLevelIndex() const override { return lastSeenLevelIndex; }
  bool IsLitByPass(int levelIndex) const override { return levelIndex < firstLevelNotLit; }
  void OnRewardClicked(Season_LevelRewardElement& reward) override;

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;
  void OnTransitionOutComplete() override;

 private:
  using SongAdded = logic::TransactionStepUnseenEvent<logic::SongAddedTransactionStep>;

  void OnSongAdded(const SongAdded&);
  void FindWhatWasSeen();
  void Refresh();
  void ListLateUpdate();

  Task<> PlayAllLevelUpAnimations();
  Task<> CountPoints();
  Task<> PlayNextLevelUpAnimation();
  Task<> PlayOnBar(Ref<FlowMotion> animation);
  void PresentNewPass();
  Task<> ShowNewPass();
  Task<> PlayPremiumPassPurchased();
  Task<> LightUpPassRewards();
  float AnimationSpeed();

  Task<> Claim(Ref<Season_LevelRewardElement> reward);
  Task<> SkipLevel();
  Task<> PurchasePremium();
  Task<> ShowPremiumRewards();
  Task<> ShowWhatWasBought();
  bool CloseIfSeasonIsOver();
  void OnSeasonBoxDetailsPressed();
  void PlaySound(noxaudio::AudioTrigger* sound);

  Inject<PlaySongScreenController> playSongScreenController;
  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<UserRoostersClient> roosters;
  Inject<Signal<SongAdded>> songAdded;
  Inject<logic::PremiumSeasonPassShopSystem> passShop;
  Inject<logic::UserSeasons> userSeasons;

  Ref<SeasonElement> passElement;
  Ref<Season_LevelsFiller> levelsFiller;
  Ref<SeasonLevelProgressBar> progressBar;
  Ref<RewardDetailsPopup> rewardDetailPopup;
  Ref<SeasonDialogStickyElement> nextRewardStickyElement;
  Ref<SeasonDialogSkipLevelBarElement> skipLevelBar;
  Ref<CurrencyTotalizerElement> currencyTotalizer;
  Ref<UIButton> closeButton, purchasePremiumButton, showPremiumRewardsButton;
  Ref<FlowMotion> premiumPassNowActiveAni, expiringSoonAni;
  // Played when the level bar is full, and when it begins the next level. Both can be null.
  Ref<FlowMotion> levelbar_leveledUpStep, levelbar_nextLevelRefreshAni;
  float SkipSpeed = 6, postBoosterPurchaseSkipSpeed = 4;
  bool closeDialogOnSongUnlock = false;

  Callback<> onClosedAction;
  int lastSeenLevelIndex = -1;
  int lastSeenPoints = -1;                                 // kept while the dialog is closed
  int firstLevelNotLit = std::numeric_limits<int>::max();  // a new pass lights up its rewards one after another
  bool isReplaying = false, isLevelUpSeqSkipped = false, fastForwardAnimations = false;
  TaskHandle newPassPresented;  // empty until the presentation starts
  Ref<core::LockToken> playSongScreenShowToken;
  Ref<CurrencyHUD> currencyBar;

 public:
  using Self = SeasonDialog;
  using Authored =
      Fields<UIDialog, &Self::passElement, &Self::levelsFiller, &Self::progressBar, &Self::rewardDetailPopup,
             &Self::nextRewardStickyElement, &Self::skipLevelBar, &Self::currencyTotalizer, &Self::closeButton,
             &Self::purchasePremiumButton, &Self::showPremiumRewardsButton, &Self::premiumPassNowActiveAni,
             &Self::expiringSoonAni, &Self::levelbar_leveledUpStep, &Self::levelbar_nextLevelRefreshAni,
             &Self::SkipSpeed, &Self::postBoosterPurchaseSkipSpeed, &Self::closeDialogOnSongUnlock>;
};

}  // namespace lumaro
