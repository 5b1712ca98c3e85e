#include "game/frontend/results/RhythmGameContinueScreen.h"

#include "engine/assets/Resources.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/results/AttemptsLeft.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/ShopClientCache.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/rhythmgame/play/IRhythmGameHUD.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/Dial.h"
#include "game/ui/theme/Face.h"
#include "logic/ads/UserVideoAds.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/shop/ShopItem.h"
#include "logic/song/GameSetup.h"
#include "logic/song/UserActiveRhythmGame.h"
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
  listen(videoAdContinueButton, &RhythmGameContinueScreen::HandleVideoAdContinueButtonSelected);
  SetActiveIfExists(totaliserEventConfirmationPopup, false);

  for (auto& button : backFromBuyMoreGemsButtons)
    button->AddListener({this, [this] { SetVisualState(VisualStateType::Continue); }});
  if (showGemBundlesButton)
    showGemBundlesButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(ShowGemBundles()); }});
}

// ---- The offer

void RhythmGameContinueScreen::Setup(Callback<const RhythmGameContinueScreenResult&> onComplete, int stars,
                                     int finishCount, bool blockExit) {
  onCompleteDelegate = std::move(onComplete);
  retryCount = finishCount;
  starIndex = stars;
  visualState = VisualStateType::Continue;
  exitConfirmSeen = false;
  SetupCountdown(blockExit);
  SetupTexts();
  SetupButtonCost();
  if (CountsAttempts()) {
    if (attemptsLeftElement) attemptsLeftElement->Set(AttemptsLeft(), GetMaxAttemptsForCurrentSong());
    if (AttemptsLeft() == 0) showExitBtn = false;
  }
  if (hasCountdown) UpdateCountdownUI();
  RefreshState();
  if (CanUseVideoAdRetry()) ads->ReportOffer(ads->Offer(VideoAdInProgressType::ContinueGameplay));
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

// A countdown is the way out; without one there is a button.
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

void RhythmGameContinueScreen::SetupTexts() {
  if (!CountsAttempts()) {
    if (starIndex < static_cast<int>(popupTextByStars.size())) ShowPopupText(popupTextByStars[starIndex]);
  } else {
    const int left = AttemptsLeft();
    ShowPopupText(left >= 2   ? popupTextForAttemptsOverride
                  : left == 1 ? popupTextForAttemptsOverrideSingular
                              : popupTextForNoMoreAttemptsOverride);
  }
  int stages = 0;
  for (const config::ScoringStarMilestoneForDifficulty& row : gameConfig->TopOfFunnelConfig->StarMilestones)
    if (row.Difficulty() == logic::GetDifficulty(gameSetup->BeatMap.get()))
      stages = static_cast<int>(row.ScoringStarMilestones.size());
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
  if (titleLabel)
    titleLabel->SetLoc(SwayLang::GetTranslator(found->TitleLoc()).Bind("Count", std::max(AttemptsLeft(), 0)));
  if (subtextLabel) subtextLabel->SetLoc(found->DescriptionLoc());
}

int RhythmGameContinueScreen::CurrentGemBalance() const { return currencies->ActualHardCurrencyAmount(); }

void RhythmGameContinueScreen::SetupButtonCost() {
  const auto price =
      activeGame->CalculateRetryCost(logic::GetBeatmapType(gameSetup->BeatMap.get()), starIndex, retryCount);
  continueCost = CountsAttempts() || !price ? 0 : price->amount;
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
  RefreshBalance();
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
  state->SetStateActive("FailingKeepsStreak", featureFlags->FailingKeepsStreak());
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

// ---- Time

void RhythmGameContinueScreen::OnUpdate() {
  if (State() != ScreenState::Active) return;
  // It stands still while the player buys gems or watches an ad.
  if (hasCountdown && visualState == VisualStateType::Continue) {
    countdownTimeLeft = std::max(countdownTimeLeft - FrameClock::Current().DeltaTime(), 0.0f);
    UpdateCountdownUI();
    if (countdownTimeLeft <= 0) return CloseWith(ResultType::End, 0);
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

// The song's event has ended meanwhile: nothing that the player could buy would count.
bool RhythmGameContinueScreen::TryShowExitIfOutOfTime() {
  if (!hud->HasGonePastExpiryTime()) return false;
  Logger::InfoCh("Game", "Have ran out of time, force showing exit screen");
  hud->ForceShowAsExpired();
  Owner()->SetActive(false);
  return true;
}

// ---- The answer

void RhythmGameContinueScreen::ContinueButtonClicked() {
  if (visualState == VisualStateType::Continue) SpendOrBuy();
}

void RhythmGameContinueScreen::SpendOrBuy() {
  if (TryShowExitIfOutOfTime()) return;
  if (CurrentGemBalance() >= continueCost) return CloseWith(ResultType::Continue, continueCost);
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
  gemShopItemElement->OnPurchaseEnded.Add(
      {this, [this](PurchaseResultV2) { coroutineRunner->StartCoroutine(ContinueAfterPurchase()); }});
  gemShopItemElement->Populate(pack);
  gemShopItemElement->SetHighlighted(true);
  if (showGemBundlesButton) showGemBundlesButton->Owner()->SetActive(buyingHelper->CanBuyMoreGemsFromBundlesPopup());
}

Ref<logic::LegacyShopItem> RhythmGameContinueScreen::FindShopItemToUse() const {
  if (!gemShopItemPlace || !buyingHelper || !buyingHelper->AreGemsForSale() ||
      !featureFlags->CanPurchaseMoreGemsFromContinue())
    return nullptr;
  return shopClientCache->FindForContinue(continueCost - CurrentGemBalance());
}

// Who has bought enough goes on at once.
Task<> RhythmGameContinueScreen::ContinueAfterPurchase() {
  co_await buyingHelper->AnimateAndConsumeCurrencyTransactions(
      gemShopItemElement->CurrencySourceTransform(), purchaseDestinationTransform,
      {this, &RhythmGameContinueScreen::ShowBalance});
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
  if (!totaliserEventConfirmationPopup || !losesEventPoints || std::exchange(exitConfirmSeen, true))
    return OnExitConfirm();
  totaliserEventConfirmationPopup->SetActive(true);
}

void RhythmGameContinueScreen::ExitIfOutOfAttempts() {
  if (CountsAttempts() && AttemptsLeft() == 0) OnExitConfirm();
}

bool RhythmGameContinueScreen::CanUseVideoAdRetry() const {
  using Profile = logic::UserVideoAds::Profile;
  const auto* settings = ads ? videoAds->Settings(&Profile::continueGameplaySettings) : nullptr;
  if (!settings || !settings->enabled || !videoAds->CanShowContinueGameplayAd()) return false;
  const config::BeatmapVariantType variant = logic::GetBeatmapType(gameSetup->BeatMap.get());
  return videoAds->GetContinueGameplayOverride(variant).value_or(
      activeGame->CanUseVideoAdForRetry(variant, starIndex, retryCount));
}

void RhythmGameContinueScreen::HandleVideoAdContinueButtonSelected() {
  if (!CanUseVideoAdRetry() || visualState != VisualStateType::Continue) return;
  visualState = VisualStateType::VideoAdToContinue;
  coroutineRunner->StartCoroutine(WatchAdToContinue());
}

Task<> RhythmGameContinueScreen::WatchAdToContinue() {
  const VideoAdOutcome watched = co_await ads->ShowVideoAdFor(VideoAdInProgressType::ContinueGameplay);
  if (TryShowExitIfOutOfTime()) co_return;
  if (watched) CloseWith(ResultType::Continue, 0);
  else visualState = VisualStateType::Continue;
}

void RhythmGameContinueScreen::CloseWith(ResultType answer, int amountSpent) {
  if (!CanClose()) return;  // it has been answered
  hasCountdown = false;
  SetActiveIfExists(totaliserEventConfirmationPopup, false);
  coroutineRunner->StartCoroutine(CloseWithResults({answer, amountSpent, starIndex, retryCount}));
}

Task<> RhythmGameContinueScreen::CloseWithResults(RhythmGameContinueScreenResult result) {
  co_await CloseCoroutine({});
  if (onCompleteDelegate) onCompleteDelegate(result);
}

}  // namespace lumaro
