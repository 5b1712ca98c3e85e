#pragma once
#include "game/ui/screens/UIScreen.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class LegacyShopItem;
class UserVideoAds;
}  // namespace lumaro::logic

namespace lumaro {

class AnimSequencer;
class BuyingHelper;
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

struct RhythmGameContinueScreenResult {
  enum class ResultType { Continue, End };
  ResultType Result = ResultType::End;
  int AmountSpent = 0;                // gems that the rules will take
  int StarIndex = 0, RetryCount = 0;  // of the offer
};

// A failed song need not be over: the player may go on for gems, for an ad or for free, perhaps before a countdown
// ends. Where attempts are counted instead, each is free until none is left. One answer for each offer:
//   offer->Setup({this, &Listener::OnAnswer}, stars, failCount, /*blockExit=*/false);
//   offer->Enter();
class RhythmGameContinueScreen final : public UIScreen {
 public:
  enum class VisualStateType { Continue, BuyMoreGems, VideoAdToContinue };

  // finishCount: which offer of this play it is, from 1. Without an exit there is no countdown either.
  void Setup(Callback<const RhythmGameContinueScreenResult&> onComplete, int stars, int finishCount, bool blockExit);
  void Enter(Callback<> onTransitionComplete = {}) override;
  std::string AnalayticsTrackingName() const override { return "RhythmGameContinueScreen"; }
  void OnInjected() override;
  void OnUpdate() override;

  void FreeContinueButtonClicked() { CloseWith(RhythmGameContinueScreenResult::ResultType::Continue, continueCost); }
  void OnExitConfirm() { CloseWith(RhythmGameContinueScreenResult::ResultType::End, continueCost); }
  void ExitIfOutOfAttempts();
  int CurrentGemBalance() const;
  bool CanBuyMoreGems() const { return FindShopItemToUse() != nullptr; }

 protected:
  Task<> TransitionOut() override;

 private:
  bool CountsAttempts() const;
  bool IsIntroOfUsualSong() const;
  int GetMaxAttemptsForCurrentSong() const;
  int AttemptsLeft() const { return GetMaxAttemptsForCurrentSong() - retryCount; }
  void SetupCountdown(bool blockExit);
  void SetupTexts();
  void ShowPopupText(std::string_view label);
  void SetupButtonCost();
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
  Task<> ContinueAfterPurchase();
  Task<> ShowGemBundles();
  void HandleExitBtnSelected();
  void HandleSkipTimeSelected() { countdownTimeLeft -= 1; }
  void HandleVideoAdContinueButtonSelected();
  Task<> WatchAdToContinue();
  void CloseWith(RhythmGameContinueScreenResult::ResultType answer, int amountSpent);
  Task<> CloseWithResults(RhythmGameContinueScreenResult result);

  Inject<logic::GameSetup> gameSetup;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserActiveRhythmGame> activeGame;
  Inject<logic::UserCurrencies> currencies;
  Inject<logic::UserVideoAds> videoAds;
  Inject<BuyingHelper> buyingHelper{optional};
  Inject<ShopClientCache> shopClientCache{optional};
  Inject<IRhythmGameHUD> hud;
  Inject<VideoAdShowHelper> ads{optional};

  std::vector<Ref<UIButton>> continueButtons, skipTimeButtons, backFromBuyMoreGemsButtons;
  Ref<UIButton> exitButton, videoAdContinueButton, showGemBundlesButton;
  std::string gemShopItemTemplate;  // one pack that is enough; few players need it, so it is read only then
  Ref<ShopItemElement_Legacy> gemShopItemElement;
  Ref<RectTransform> gemShopItemPlace, purchaseDestinationTransform;
  Ref<SwayText> titleLabel, subtextLabel, countdownText, gemsRequiredLabel;
  Ref<Face> balanceText;
  std::vector<Ref<SwayText>> stageReachedTexts;
  Ref<FlowMultiToggle> state;
  Ref<Dial> countdownRing;
  Ref<AnimSequencer> animateIn, animateOut;
  // Names of popup texts. By the stars that were reached, and for counted attempts: several left, one, none.
  std::vector<std::string> popupTextByStars;
  std::string popupTextForAttemptsOverride, popupTextForAttemptsOverrideSingular, popupTextForNoMoreAttemptsOverride;
  Ref<RhythmGameContinueScreen_AttemptsLeftElement> attemptsLeftElement;
  Ref<SceneObject> totaliserEventConfirmationPopup;  // asks once more before event points are lost

  Callback<const RhythmGameContinueScreenResult&> onCompleteDelegate;
  int starIndex = 0, retryCount = 0;
  int continueCost = 0;                            // 0: free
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
      &RhythmGameContinueScreen::gemsRequiredLabel, &RhythmGameContinueScreen::FreeContinueButtonClicked,
      &RhythmGameContinueScreen::OnExitConfirm, &RhythmGameContinueScreen::ExitIfOutOfAttempts>;
};

}  // namespace lumaro
