#include "game/frontend/results/RhythmGameContinueScreen.h"

#include "engine/assets/Resources.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/config/AppConfig.h"
#include "game/frontend/results/AttemptsLeft.h"
#include "game/frontend/results/events/TotaliserEvent_ContinueScreenAddon.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/buying/ShopClientCache.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/scoring/GameScoringUtils.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Dial.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/ShopFlags.h"
#include "logic/features/SongFlags.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/shop/ShopItem.h"
#include "logic/song/ContinuePrices.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"
#include "model/config/sounds.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

using ResultType = RhythmGameContinueScreenResult::ResultType;

void RhythmGameContinueScreen::OnInjected() {
  UIScreen::OnInjected();
  auto listen = [this](const Ref<UIButton>& button, void (RhythmGameContinueScreen::*action)()) {
    if (button) button->AddListener({this, action});
  };
  for (auto& button : continueButtons) listen(button, &RhythmGameContinueScreen::ContinueButtonClicked);
  for (auto& button : skipTimeButtons) listen(button, &RhythmGameContinueScreen::HandleSkipTimeSelected);
  listen(exitButton, &RhythmGameContinueScreen::HandleExitBtnSelected);
  listen(outOfAttemptsButton, &RhythmGameContinueScreen::ExitIfOutOfAttempts);
  listen(exitCancelButton, &RhythmGameContinueScreen::OnExitCancelled);
  listen(exitConfirmButton, &RhythmGameContinueScreen::OnExitConfirm);
  listen(videoAdContinueButton, &RhythmGameContinueScreen::HandleVideoAdContinueButtonSelected);
  SetActiveIfExists(totaliserEventConfirmationPopup, false);

  for (auto& button : backFromBuyMoreGemsButtons)
    button->AddListener({this, [this] { SetVisualState(VisualStateType::Continue); }});
  if (showGemBundlesButton) showGemBundlesButton->AddListener({this, [this] { RunToTheEnd(ShowGemBundles()); }});
}

// ---- The offer

void RhythmGameContinueScreen::Setup(Callback<const RhythmGameContinueScreenResult&> onComplete, int stars,
                                     int finishCount, bool blockExit) {
  onCompleteDelegate = std::move(onComplete);
  retryCount = finishCount;
  starIndex = stars;
  visualState = VisualStateType::Continue;
  exitConfirmSeen = false;
  SetupButtonCost();
  SetupCountdown(blockExit && continueCost <= 0);  // whoever cannot pay needs a way out
  SetupText();
  if (CountsAttempts()) {
    if (attemptsLeftElement) attemptsLeftElement->Set(AttemptsLeft(), GetMaxAttemptsForCurrentSong());
    if (AttemptsLeft() == 0 && !IsIntroOfUsualSong()) showExitBtn = false;  // there is another button then
  }
  if (hasCountdown) UpdateCountdownUI();
  RefreshState();
  RefreshAddons();
  if (CanUseVideoAdRetry()) ads->ReportOffer(ads->Offer(VideoAdInProgressType::ContinueGameplay));
}

void RhythmGameContinueScreen::RefreshAddons() {
  BasicRefreshAddon::RefreshAll(addons);
  if (!CountsAttempts() || AttemptsLeft() != 0) return;
  for (const Ref<BasicRefreshAddon>& addon : addons)
    if (auto* eventPoints = As<TotaliserEvent_ContinueScreenAddon>(addon)) eventPoints->HideElement();
}

bool RhythmGameContinueScreen::CountsAttempts() const { return featureFlags->TavrinOnlyOverrideSongContinues(); }

bool RhythmGameContinueScreen::IsIntroOfUsualSong() const {
  return logic::GetBeatmapType(gameSetup->BeatMap.get()) != config::BeatmapVariantType::Promode && starIndex == 0;
}

int RhythmGameContinueScreen::GetMaxAttemptsForCurrentSong() const {
  const config::TopOfFunnelConfigTemplate& settings = *gameConfig->TopOfFunnelConfig;
  const config::BeatmapTemplate* beatmap = gameSetup->BeatMap.get();
  const config::SongDifficultyGameTemplate* difficulty =
      logic::GetGameDifficultyTemplate(logic::GetDifficulty(beatmap));
  for (const config::RetryGameplayTemplate& options : settings.RetryGameplayOptions) {
    if (options.VariantType != logic::GetBeatmapType(beatmap)) continue;
    for (const config::RetryGameplayTriesPerDifficulty& tries : options.attemptCountOverrides)
      if (difficulty && tries.difficulty() == difficulty) return tries.numberOfTries;
  }
  return settings.defaultAttemptsCountOverride;
}

// The screen has either a countdown, which ends the song, or a button to exit.
void RhythmGameContinueScreen::SetupCountdown(bool blockExit) {
  const int ownCountdown = gameSetup->ContinueScreenCountDownOverrideSec;
  countdownTime =
      CountsAttempts() ? 0
      : ownCountdown   ? static_cast<float>(ownCountdown)
                       : gameConfig->TopOfFunnelConfig->RetryCountdown;
  countdownTimeLeft = countdownTime;
  hasCountdown = countdownTime > 0 && !blockExit;
  showExitBtn = countdownTime <= 0 && !blockExit;
  lastCountdownValueShown = -1;
}

void RhythmGameContinueScreen::SetupText() {
  if (!CountsAttempts() || IsIntroOfUsualSong()) {
    if (starIndex < static_cast<int>(popupTextByStars.size())) ShowPopupText(popupTextByStars[starIndex]);
  } else {
    const int left = AttemptsLeft();
    ShowPopupText(left >= 2   ? popupTextForAttemptsOverride
                  : left == 1 ? popupTextForAttemptsOverrideSingular
                              : popupTextForNoMoreAttemptsOverride);
  }
  const auto* milestones = gameScoringUtils->GetStarMilestonesForCurrentBeatmapDifficulty();
  const int stages = milestones ? static_cast<int>(milestones->size()) : 0;
  for (auto& label : stageReachedTexts)
    if (label)
      label->SetLoc(
          SwayLang::GetTranslator("song-fail-stage-reached").Bind("current", starIndex + 1).Bind("total", stages - 1));
}

void RhythmGameContinueScreen::ShowPopupText(std::string_view label) {
  const config::PopupText* found = nullptr;
  for (const config::PopupText& text : gameConfig->PopupText)
    if (!label.empty() && text.idLabel == label) found = &text;
  if (!found) {
    if (subtextLabel) subtextLabel->ClearLoc();
    return;
  }
  if (titleLabel) titleLabel->SetLoc(SwayLang::GetTranslator(found->TitleLoc()).Bind("Count", AttemptsLeft()));
  if (subtextLabel) subtextLabel->SetLoc(found->DescriptionLoc());
}

int RhythmGameContinueScreen::CurrentGemBalance() const { return currencies->ActualHardCurrencyAmount(); }

void RhythmGameContinueScreen::SetupButtonCost() {
  // Authors who start a song directly continue it for free.
  const bool isFree = !AppProfile::IsDefaultStartupType();
  SetCostToContinue(isFree ? 0 : prices->PriceOf(gameSetup->BeatMap.get(), starIndex, retryCount)->amount);
  RefreshBalance();
}

void RhythmGameContinueScreen::SetCostToContinue(int gems) {
  continueCost = gems;
  if (gemsRequiredLabel)
    gemsRequiredLabel->SetLoc(SwayLang::GetTranslator("gems-required-to-continue").Bind("gems", continueCost));
  for (auto& button : continueButtons) {
    if (!button) continue;
    if (auto* face = button->GetComponent<Face>()) {
      face->SetText(continueCost > 0 ? Lang::Number(continueCost).ToString()
                                     : Lang::Tran("rhythm-game-continue-screen-continue"));
      face->SetSign(continueCost > 0 ? Sign::Gem : Sign::Play);
    }
  }
}

void RhythmGameContinueScreen::RefreshBalance() {
  const int balance = CurrentGemBalance();
  ShowBalance(balance);
  for (auto& button : continueButtons)
    if (button) button->SetInteractable(balance >= continueCost || CanBuyMoreGems());
}

void RhythmGameContinueScreen::ShowBalance(int gems) {
  if (balanceText) balanceText->SetText(Lang::Number(gems).ToString());
}

void RhythmGameContinueScreen::SetVisualState(VisualStateType value) {
  visualState = value;
  RefreshState();
}

void RhythmGameContinueScreen::RefreshState() {
  if (!state) return;
  state->Setup();
  const bool attempts = CountsAttempts(), intro = IsIntroOfUsualSong(), anyLeft = attempts && AttemptsLeft() != 0;
  state->SetStateActive("ShowExitBtn", showExitBtn);
  state->SetStateActive("HasCountdown", hasCountdown);
  state->SetStateActive("BuyMoreGems", visualState == VisualStateType::BuyMoreGems);
  state->SetStateActive("CostsGems", continueCost > 0);
  state->SetStateActive("FailingKeepsStreak", logic::SongFlags(*featureFlags).FailingKeepsStreak());
  state->SetStateActive("CanUseVideoAdRetry", CanUseVideoAdRetry());
  state->SetStateActive("OverrideSongContinues", attempts && !intro && anyLeft);
  state->SetStateActive("OutOfOverrideAttempts", attempts && !intro && !anyLeft);
  state->SetStateActive("OverrideSongContinuesIntroNonDeluxe", attempts && intro);
}

Task<> RhythmGameContinueScreen::TransitionIn() {
  if (animateIn) co_await animateIn->PlayCoroutine();
}

Task<> RhythmGameContinueScreen::TransitionOut() {
  if (animateOut) co_await animateOut->PlayCoroutine();
}

void RhythmGameContinueScreen::Enter(Callback<> onTransitionComplete) {
  UIScreen::Enter(std::move(onTransitionComplete));
  if (CountsAttempts() && attemptsLeftElement) attemptsLeftElement->PlayAnimationForCurrentAttempt(AttemptsLeft());
}

// ---- The countdown

void RhythmGameContinueScreen::OnUpdate() {
  if (State() != ScreenState::Active) return;
  // The countdown stops while the player buys gems or watches an ad.
  if (hasCountdown && visualState == VisualStateType::Continue) {
    countdownTimeLeft = std::max(countdownTimeLeft - FrameClock::Current().DeltaTime(), 0.0f);
    UpdateCountdownUI();
    if (countdownTimeLeft <= 0) CloseWith(ResultType::End, 0);
  }
  TryShowExitIfOutOfTime();
}

void RhythmGameContinueScreen::UpdateCountdownUI() {
  if (countdownRing) countdownRing->SetValue(countdownTimeLeft / countdownTime);
  const int shown = static_cast<int>(std::ceil(countdownTimeLeft));
  if (std::exchange(lastCountdownValueShown, shown) == shown) return;
  SendAudioTrigger(gameConfig->Audio->CountdownTick());
  if (countdownText) countdownText->SetLoc(shown);
}

// If the song's event has ended, continuing is pointless. So nothing is offered any more.
bool RhythmGameContinueScreen::TryShowExitIfOutOfTime() {
  if (!hud->HasGonePastExpiryTime()) return false;
  Logger::InfoCh("Game", "Have ran out of time, force showing exit screen");
  hud->ForceShowAsExpired();
  Owner()->SetActive(false);
  return true;
}

// ---- The player's choice

void RhythmGameContinueScreen::ContinueButtonClicked() {
  if (visualState == VisualStateType::Continue) SpendOrBuy();
}

void RhythmGameContinueScreen::SpendOrBuy() {
  if (TryShowExitIfOutOfTime()) return;
  if (CurrentGemBalance() >= continueCost) {
    Logger::LogCh("Game", "Can afford continue so continuing");
    CloseWith(ResultType::Continue, continueCost);
    return;
  }
  Logger::LogCh("Game", "Cannot afford continue so showing purchases");
  const Ref<logic::LegacyShopItem> pack = FindShopItemToUse();
  SetVisualState(pack ? VisualStateType::BuyMoreGems : VisualStateType::Continue);
  if (pack) ShowGemPack(pack);
}

void RhythmGameContinueScreen::ShowGemPack(const Ref<logic::LegacyShopItem>& pack) {
  if (gemShopItemElement) Destroy(gemShopItemElement->Owner());
  const Ref<SceneObject> prefab = Resources::Load<SceneObject>(gemShopItemTemplate);
  gemShopItemElement =
      engineFactory->InstantiateFromPrefab(prefab, gemShopItemPlace)->GetComponent<ShopItemElement_Legacy>();
  gemShopItemElement->TrafficSource = IAPTrafficSource::RhythmGameContinue;
  gemShopItemElement->ShouldShowRewardsTask = false;
  gemShopItemElement->OnBuying = {
      this, [this](const Ref<ShopItemPurchase>& purchase) { RunToTheEnd(ContinueAfter(purchase)); }};
  gemShopItemElement->Populate(pack);
  gemShopItemElement->SetHighlighted(true);
  if (showGemBundlesButton) showGemBundlesButton->Owner()->SetActive(buyingHelper->CanBuyMoreGemsFromBundlesPopup());
}

Ref<logic::LegacyShopItem> RhythmGameContinueScreen::FindShopItemToUse() const {
  if (!gemShopItemPlace || !buyingStatusChecker || !buyingStatusChecker->CanBuyInStore() ||
      !featureFlags->CanPurchaseMoreGemsFromContinue())
    return nullptr;
  return shopClientCache->FindForContinue(continueCost - CurrentGemBalance());
}

bool RhythmGameContinueScreen::CanBuyMoreGems() const {
  if (FindShopItemToUse()) return true;
  if (!buyingStatusChecker) return false;
  auto flag = [](bool value) { return value ? "True" : "False"; };
  const bool isPackValid = shopClientCache->FindForContinue(continueCost - CurrentGemBalance()) != nullptr;
  Logger::LogCh(
      "Game", "Can't buy more gems: paymentsSystemReady:", flag(buyingStatusChecker->IsPaymentsSystemReady()),
      Concat(" isShopEnabled: ", flag(buyingStatusChecker->IsShopEnabled())),
      Concat(" isShopIAPsEnabled: ", flag(buyingStatusChecker->IsShopIAPsEnabled())),
      Concat(" buyMoreGemsFeatureEnabled: ", flag(featureFlags->CanPurchaseMoreGemsFromContinue())),
      Concat(" shopItemValid: ", flag(isPackValid)));
  return false;
}

// If the player then has enough gems, the song continues at once.
Task<> RhythmGameContinueScreen::ContinueAfter(Ref<ShopItemPurchase> purchase) {
  InteractionLock lock(*eventBus, "RhythmGameContinuePurchase");
  co_await purchase->Ended;
  if (!purchase->Element) co_return;  // the screen has closed meanwhile
  co_await buyingHelper->AnimateAndConsumeCurrencyTransactions(
      currencies->HardCurrencyDefinition(), purchase->Element->CurrencySourceTransform(), purchaseDestinationTransform,
      {this, &RhythmGameContinueScreen::ShowBalance});
  lock.End();
  RefreshBalance();
  SpendOrBuy();
}

Task<> RhythmGameContinueScreen::ShowGemBundles() {
  co_await buyingHelper->ShowBuyGemsDialog(
      IAPTrafficSource::RhythmGameContinueMoreBundles, continueCost - CurrentGemBalance());
  RefreshBalance();
  SpendOrBuy();
}

void RhythmGameContinueScreen::HandleExitBtnSelected() {
  const bool losesEventPoints =
      As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(gameSetup->AssociatedLiveOpsEvent.get());
  if (!totaliserEventConfirmationPopup || !losesEventPoints || exitConfirmSeen) {
    OnExitConfirm();
    return;
  }
  exitConfirmSeen = true;
  totaliserEventConfirmationPopup->SetActive(true);
}

void RhythmGameContinueScreen::OnExitCancelled() { totaliserEventConfirmationPopup->SetActive(false); }

void RhythmGameContinueScreen::ExitIfOutOfAttempts() {
  if (CountsAttempts() && AttemptsLeft() == 0) OnExitConfirm();
}

bool RhythmGameContinueScreen::CanUseVideoAdRetry() const {
  const bool hasAds = ads && logic::ShopFlags(*featureFlags).VideoAdsEnabled();
  if (!hasAds || !ads->IsSwitchedOn(VideoAdInProgressType::ContinueGameplay)) {
    Logger::LogCh("VideoAds", "Continue gameplay, requirement didn't pass.");
    return false;
  }
  const bool isAllowed = continueCost > 0 && prices->CanBePaidWithAd(gameSetup->BeatMap.get(), starIndex, retryCount);
  Logger::LogCh("VideoAds", "Continue gameplay, requirements pass, canUseVideoAd for stars (", starIndex,
                ") retryCount (", retryCount, ") result:", isAllowed);
  return isAllowed && videoAds->CanShowContinueGameplayAd();
}

void RhythmGameContinueScreen::HandleVideoAdContinueButtonSelected() {
  if (!CanUseVideoAdRetry()) {
    Logger::LogCh("VideoAds", "Pressed the video ad button but it's not available to use. Aborting.");
    return;
  }
  if (visualState != VisualStateType::Continue) {
    Logger::LogCh(
        "VideoAds", "Pressed video ad button, but in the wrong visual state:", EnumName(visualState), ". Aborting");
    return;
  }
  Logger::LogCh("VideoAds", "Showing video ad to continue gameplay now.");
  visualState = VisualStateType::VideoAdToContinue;
  RunToTheEnd(WatchAdToContinue());
}

Task<> RhythmGameContinueScreen::WatchAdToContinue() {
  const bool hasAd = ads->IsReady(VideoAdInProgressType::ContinueGameplay);
  const VideoAdOutcome watched = co_await ads->ShowVideoAdFor(VideoAdInProgressType::ContinueGameplay);
  if (TryShowExitIfOutOfTime()) co_return;
  Logger::LogCh(
      "VideoAds",
      watched ? "Continue Gameplay - video ad completed successfully" : "Continue Gameplay - video ad failed");
  if (watched) co_return CloseWith(ResultType::Continue, 0);
  visualState = VisualStateType::Continue;
  if (!hasAd && subtextLabel) subtextLabel->SetLoc("ad-totaliser-no-ad");
}

void RhythmGameContinueScreen::CloseWith(ResultType answer, int amountSpent) {
  if (!CanClose()) return;  // the player has already chosen
  hasCountdown = false;
  SetActiveIfExists(totaliserEventConfirmationPopup, false);
  RunToTheEnd(CloseWithResults({answer, amountSpent, starIndex, retryCount}));
}

Task<> RhythmGameContinueScreen::CloseWithResults(RhythmGameContinueScreenResult result) {
  co_await CloseCoroutine({});
  if (onCompleteDelegate) onCompleteDelegate(result);
}

}  // namespace lumaro
