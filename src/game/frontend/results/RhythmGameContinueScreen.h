#pragma once
#include "game/ui/screens/UIScreen.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class ContinuePrices;
class LegacyShopItem;
class UserVideoAds;
}  // namespace lumaro::logic

namespace lumaro {

class AnimSequencer;
class BasicRefreshAddon;
class BuyingHelper;
class BuyingStatusChecker;
class GameScoringUtils;
class Dial;
class Face;
class FlowMultiToggle;
class IRhythmGameHUD;
class RhythmGameContinueScreen_AttemptsLeftElement;
class ShopClientCache;
class ShopItemElement_Legacy;
class SwayText;
class UIButton;
class VideoAdShowHelper;
struct ShopItemPurchase;

struct RhythmGameContinueScreenResult {
  enum class ResultType { Continue, End };
  ResultType Result = ResultType::End;
  int AmountSpent = 0;                // gems; src/logic charges them
  int StarIndex = 0, RetryCount = 0;  // of this offer
};

// Offers to continue a failed song: for gems, for an ad, or for free. It can have a countdown. In attempts mode, each
// continue is free until no attempts are left. The screen reports the player's choice exactly once and charges nothing
// itself.
//   offer->Setup({this, &Listener::OnAnswer}, stars, failCount, /*blockExit=*/false);
//   offer->Enter();
class RhythmGameContinueScreen final : public UIScreen {
 public:
  enum class VisualStateType { Continue, BuyMoreGems, VideoAdToContinue };

  // `finishCount` says how many offers there have been in this play, starting with 1. With `blockExit`, the screen has
  // neither an exit button nor a countdown, unless continuing costs gems.
  void Setup(Callback<const RhythmGameContinueScreenResult&> onComplete, int stars, int finishCount, bool blockExit);
  void Enter(Callback<> onTransitionComplete = {}) override;
  std::string AnalayticsTrackingName() const override { return "RhythmGameContinueScreen"; }
  void OnInjected() override;
  void OnUpdate() override;

  void FreeContinueButtonClicked() { CloseWith(RhythmGameContinueScreenResult::ResultType::Continue, continueCost); }
  void OnExitConfirm() { CloseWith(RhythmGameContinueScreenResult::ResultType::End, continueCost); }
  void OnExitCancelled();
  void ExitIfOutOfAttempts();
  int CurrentGemBalance() const;
  bool CanBuyMoreGems() const;
  // Whether this offer takes one of the counted attempts. The first stage of a usual song takes none.
  bool UsesUpAttempt() const { return CountsAttempts() && !IsIntroOfUsualSong(); }

 protected:
  Task<> TransitionOut() override;

 private:
  bool CountsAttempts() const;
  bool IsIntroOfUsualSong() const;
  int GetMaxAttemptsForCurrentSong() const;
  int AttemptsLeft() const { return std::max(GetMaxAttemptsForCurrentSong() - retryCount, 0); }
  void SetupCountdown(bool blockExit);
  void SetupText();
  void ShowPopupText(std::string_view label);
  void SetupButtonCost();
  void SetCostToContinue(int gems);
  void RefreshAddons();
  void RefreshBalance();
  void ShowBalance(int gems);
  void SetVisualState(VisualStateType value);
  void RefreshState();
  void UpdateCountdownUI();
  bool TryShowExitIfOutOfTime();
  bool CanUseVideoAdRetry() const;

  void ContinueButtonClicked();
  void SpendOrBuy();
  Ref<logic::LegacyShopItem> FindShopItemToUse() const;
  void ShowGemPack(const Ref<logic::LegacyShopItem>& pack);
  Task<> ContinueAfter(Ref<ShopItemPurchase> purchase);
  Task<> ShowGemBundles();
  void HandleExitBtnSelected();
  void HandleSkipTimeSelected() { countdownTimeLeft -= 1; }
  void HandleVideoAdContinueButtonSelected();
  Task<> WatchAdToContinue();
  void CloseWith(RhythmGameContinueScreenResult::ResultType answer, int amountSpent);
  Task<> CloseWithResults(RhythmGameContinueScreenResult result);

  Inject<logic::GameSetup> gameSetup;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::ContinuePrices> prices;
  Inject<logic::UserCurrencies> currencies;
  Inject<logic::UserVideoAds> videoAds;
  Inject<BuyingHelper> buyingHelper{optional};
  Inject<BuyingStatusChecker> buyingStatusChecker{optional};
  Inject<GameScoringUtils> gameScoringUtils;
  Inject<ShopClientCache> shopClientCache{optional};
  Inject<IRhythmGameHUD> hud;
  Inject<VideoAdShowHelper> ads{optional};

  std::vector<Ref<UIButton>> continueButtons, skipTimeButtons, backFromBuyMoreGemsButtons;
  Ref<UIButton> exitButton, outOfAttemptsButton, videoAdContinueButton, showGemBundlesButton;
  Ref<UIButton> exitCancelButton, exitConfirmButton;  // buttons of the confirmation popup
  std::string gemShopItemTemplate;  // the template for a gem pack; it is loaded only when the player needs one
  Ref<ShopItemElement_Legacy> gemShopItemElement;
  Ref<RectTransform> gemShopItemPlace, purchaseDestinationTransform;
  Ref<SwayText> titleLabel, subtextLabel, countdownText, gemsRequiredLabel;
  Ref<Face> balanceText;
  std::vector<Ref<SwayText>> stageReachedTexts;
  Ref<FlowMultiToggle> state;
  Ref<Dial> countdownRing;
  Ref<AnimSequencer> animateIn, animateOut;
  // Names of popup texts. The list is indexed by the number of reached stars. The others are for attempts mode: several
  // attempts left, one, or none.
  std::vector<std::string> popupTextByStars;
  std::string popupTextForAttemptsOverride, popupTextForAttemptsOverrideSingular, popupTextForNoMoreAttemptsOverride;
  Ref<RhythmGameContinueScreen_AttemptsLeftElement> attemptsLeftElement;
  std::vector<Ref<BasicRefreshAddon>> addons;
  Ref<SceneObject> totaliserEventConfirmationPopup;  // asks for a confirmation before event points are lost

  Callback<const RhythmGameContinueScreenResult&> onCompleteDelegate;
  int starIndex = 0, retryCount = 0;
  int continueCost = 0;                            // 0: continuing is free
  float countdownTime = 0, countdownTimeLeft = 0;  // seconds
  int lastCountdownValueShown = -1;
  bool hasCountdown = false, showExitBtn = false, exitConfirmSeen = false;
  VisualStateType visualState = VisualStateType::Continue;

 protected:
  Task<> TransitionIn() override;

 public:
  using Authored = Fields<
      UIScreen, &RhythmGameContinueScreen::continueButtons, &RhythmGameContinueScreen::skipTimeButtons,
      &RhythmGameContinueScreen::exitButton, &RhythmGameContinueScreen::videoAdContinueButton,
      &RhythmGameContinueScreen::titleLabel, &RhythmGameContinueScreen::subtextLabel,
      &RhythmGameContinueScreen::balanceText, &RhythmGameContinueScreen::countdownText,
      &RhythmGameContinueScreen::stageReachedTexts, &RhythmGameContinueScreen::state,
      &RhythmGameContinueScreen::countdownRing, &RhythmGameContinueScreen::animateIn,
      &RhythmGameContinueScreen::animateOut, &RhythmGameContinueScreen::popupTextByStars,
      &RhythmGameContinueScreen::popupTextForAttemptsOverride,
      &RhythmGameContinueScreen::popupTextForAttemptsOverrideSingular,
      &RhythmGameContinueScreen::popupTextForNoMoreAttemptsOverride, &RhythmGameContinueScreen::attemptsLeftElement,
      &RhythmGameContinueScreen::totaliserEventConfirmationPopup, &RhythmGameContinueScreen::backFromBuyMoreGemsButtons,
      &RhythmGameContinueScreen::showGemBundlesButton, &RhythmGameContinueScreen::gemShopItemTemplate,
      &RhythmGameContinueScreen::gemShopItemPlace, &RhythmGameContinueScreen::purchaseDestinationTransform,
      &RhythmGameContinueScreen::gemsRequiredLabel, &RhythmGameContinueScreen::addons,
      &RhythmGameContinueScreen::outOfAttemptsButton, &RhythmGameContinueScreen::exitCancelButton,
      &RhythmGameContinueScreen::exitConfirmButton, &RhythmGameContinueScreen::FreeContinueButtonClicked>;
};

}  // namespace lumaro
