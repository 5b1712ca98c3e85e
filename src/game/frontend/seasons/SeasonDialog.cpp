#include "game/frontend/seasons/SeasonDialog.h"

#include "core/tasks/Completes.h"
#include "game/app/events/AutoDetach.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/events/SeasonLevelProgressBar.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/rewardinfo/elements/RewardDetailsPopup.h"
#include "game/frontend/seasons/SeasonBoxDetailsDialog.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/frontend/seasons/levels/SeasonDialogSkipLevelBarElement.h"
#include "game/frontend/seasons/levels/SeasonDialogStickyElement.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/frontend/seasons/pass/SeasonPassBoughtDialog.h"
#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassDialog.h"
#include "game/frontend/seasons/pass/SelectTourPassDialog.h"
#include "game/frontend/seasons/pass/SkipSeasonLevelConfirmationDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "model/assets.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/sounds.h"

namespace lumaro {

using logic::UserSeasons;

static constexpr const char* kReplayLock = "SeasonPassDialog.PlayAllLevelUpAnimations";

void SeasonDialog::OnInjected() {
  UIDialog::OnInjected();
  auto starts = [this](Task<> (Self::*flow)()) {
    return Callback<>{this, [this, flow] { RunToTheEnd((this->*flow)()); }};
  };
  CloseAtTap(*this, closeButton);
  passElement->SeasonBoxButtonClickCallback = {this, &Self::OnSeasonBoxDetailsPressed};
  if (closeDialogOnSongUnlock) AutoSignalDetach::Add(*songAdded, {this, &Self::OnSongAdded}, *this);
  purchasePremiumButton->AddListener(starts(&Self::PurchasePremium));
  showPremiumRewardsButton->AddListener(starts(&Self::ShowPremiumRewards));
  skipLevelBar->OnSkipLevelSelected = starts(&Self::SkipLevel);
  levelsFiller->Controller = this;
  levelsFiller->GetFlowList()->AddLateUpdateCompleteCallback({this, &Self::ListLateUpdate});
}

// ---- Opening and closing

void SeasonDialog::Setup(Callback<> onClosed) {
  onClosedAction = std::move(onClosed);
  // The carousel's music plays instead.
  playSongScreenController->PlayBeatmapAudioWhenCollectionAnimationComplete = false;
}

void SeasonDialog::OnSongAdded(const SongAdded&) {
  if (CanClose()) Close();
}

Task<> SeasonDialog::TransitionIn() {
  FindWhatWasSeen();

  passElement->PauseCarouselBehaviour(false);
  rewardDetailPopup->Hide();
  Refresh();
  currencyBar = co_await screenManager->GetScreen<CurrencyHUD>();
  if (currencyBar) currencyBar->RegisterTotalizer(currencyTotalizer.get());
  currencyTotalizer->InitialiseCurrencyValue();

  const TaskHandle fadingIn = RunToTheEnd(UIDialog::TransitionIn());
  co_await NextFrame();  // the list gets its size in this frame
  const auto firstUnclaimed = userSeasons->FindFirstUnclaimedLevel();
  const bool hasNothingToReplay = lastSeenLevelIndex == userSeasons->LevelIndex();
  levelsFiller->GoToLevel(firstUnclaimed && hasNothingToReplay ? firstUnclaimed->LevelIndex : lastSeenLevelIndex);
  co_await fadingIn;

  playSongScreenShowToken = playSongScreenController->HideSongElements();
  if (firstLevelNotLit == 0) co_return;  // a new pass is presented first, and that waits for the player
  co_await PlayAllLevelUpAnimations();
  if (seasonsFrontEnd->TryMarkSeenExpiringSoonAlert()) expiringSoonAni->PlayFromStart();
}

void SeasonDialog::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  if (firstLevelNotLit == 0) RunToTheEnd(ShowWhatWasBought());
}

void SeasonDialog::FindWhatWasSeen() {
  lastSeenLevelIndex = userSeasons->LevelIndex();
  while (lastSeenLevelIndex > 0 && userSeasons->GetIsNewLevel(lastSeenLevelIndex)) --lastSeenLevelIndex;
  if (lastSeenPoints < 0) lastSeenPoints = seasonsFrontEnd->LastSessionPoints;
  lastSeenPoints = std::max(std::min(lastSeenPoints, userSeasons->SeasonPoints()),
                            userSeasons->GetPointsRequiredForIndex(lastSeenLevelIndex));
  const int nextLevelPoints = userSeasons->GetPointsRequiredForIndex(lastSeenLevelIndex + 1);
  if (lastSeenLevelIndex < userSeasons->LevelIndex()) lastSeenPoints = std::min(lastSeenPoints, nextLevelPoints - 1);
}

Task<> SeasonDialog::TransitionOut() {
  playSongScreenController->PlayBeatmapAudioWhenCollectionAnimationComplete = true;
  if (playSongScreenShowToken) std::exchange(playSongScreenShowToken, nullptr)->Release();
  roosters->SetSeen(UserSeasons::GetAnyNewSeasonLevelRoosterWildcardQuery());
  passElement->PauseCarouselBehaviour(true);
  return UIDialog::TransitionOut();
}

void SeasonDialog::OnTransitionOutComplete() {
  if (currencyBar) currencyBar->UnregisterTotalizer(currencyTotalizer.get());
  levelsFiller->Clear();
  nextRewardStickyElement->Clear();
  passElement->Cleanup();
  fastForwardAnimations = false;
  UIDialog::OnTransitionOutComplete();
  playSongScreenController->PlayCurrentSong();
  if (const Callback<> onClosed = std::exchange(onClosedAction, {})) onClosed();
  else seasonsFrontEnd->TryStartSeasonChangeSequenceIfRequired();
}

void SeasonDialog::Refresh() {
  const bool isPassNew = roosters->Contains(UserSeasons::GetPremiumPassNotSeenQuery());
  firstLevelNotLit = isPassNew ? 0 : std::numeric_limits<int>::max();
  passElement->TryRefresh();
  levelsFiller->Refresh();
  progressBar->Draw(float(lastSeenPoints));
  skipLevelBar->Refresh();
  const bool isPassForSale = passShop->GetActiveShopItem() && !userSeasons->ShouldChangeSeasonNow();
  purchasePremiumButton->Owner()->SetActive(isPassForSale);
  if (isPassForSale)
    purchasePremiumButton->GetComponent<Face>()->SetText(
        seasonsFrontEnd->TextOfPassOffer(*passShop->GetActiveShopItem()));
  showPremiumRewardsButton->Owner()->SetActive(
      isPassForSale && gameConfig->SeasonSettings->premiumPassShopPreviewDialogAsset());
}

void SeasonDialog::ListLateUpdate() {
  const int next = lastSeenLevelIndex + 1;
  const bool canSkip =
      !isReplaying && !userSeasons->ShouldChangeSeasonNow() && userSeasons->GetCanSkipLevel(lastSeenLevelIndex) &&
      next < userSeasons->NumLevels();
  Season_LevelsFiller_LevelRowItem* row = canSkip ? levelsFiller->GetLevelElement(next) : nullptr;
  skipLevelBar->PositionBar(row ? row->Area() : nullptr);
  nextRewardStickyElement->UpdateNextInterestingLevel();
}

// ---- Replaying what the player has not seen

float SeasonDialog::AnimationSpeed() {
  isLevelUpSeqSkipped |= AnyTouch::IsDown();
  if (isLevelUpSeqSkipped) return SkipSpeed;
  return fastForwardAnimations ? postBoosterPurchaseSkipSpeed : 1;
}

Task<> SeasonDialog::PlayAllLevelUpAnimations() {
  const InteractionLock lock(*eventBus, kReplayLock);
  isLevelUpSeqSkipped = false;
  isReplaying = lastSeenLevelIndex < userSeasons->LevelIndex();
  while (lastSeenLevelIndex < userSeasons->LevelIndex()) co_await PlayNextLevelUpAnimation();
  isReplaying = false;
  co_await CountPoints();
}

// Counts up to the next level, but not further.
Task<> SeasonDialog::CountPoints() {
  const int target =
      std::min(userSeasons->GetPointsRequiredForIndex(lastSeenLevelIndex + 1), userSeasons->SeasonPoints());
  if (lastSeenPoints >= target) co_return;
  co_await progressBar->CountUp(
      std::exchange(lastSeenPoints, target), target, {this, [this] { return AnimationSpeed(); }});
}

Task<> SeasonDialog::PlayNextLevelUpAnimation() {
  co_await CountPoints();
  co_await PlayOnBar(levelbar_leveledUpStep);
  PlaySound(gameConfig->Audio->SeasonLevelUnlockScroll());
  co_await levelsFiller->ScrollToLevel(lastSeenLevelIndex + 1, AnimationSpeed());

  ++lastSeenLevelIndex;
  lastSeenPoints = std::max(lastSeenPoints, userSeasons->GetPointsRequiredForIndex(lastSeenLevelIndex));
  roosters->SetSeen(UserSeasons::GetNewSeasonLevelRoosterQueryFor(lastSeenLevelIndex));
  levelsFiller->RefreshActiveElements();
  if (auto* row = levelsFiller->GetLevelElement(lastSeenLevelIndex)) co_await row->PlayLevelComplete(AnimationSpeed());
  progressBar->Draw(float(lastSeenPoints));
  co_await PlayOnBar(levelbar_nextLevelRefreshAni);
}

Task<> SeasonDialog::PlayOnBar(Ref<FlowMotion> animation) {
  if (animation) co_await animation->PlayCoroutine(SequenceEventActions::PlayFromStart, AnimationSpeed());
}

void SeasonDialog::PresentNewPass() {
  if (newPassPresented || !roosters->Contains(UserSeasons::GetPremiumPassNotSeenQuery())) return;
  PlaySound(gameConfig->Audio->SeasonRewardOpenFinished());
  newPassPresented = RunToTheEnd(ShowNewPass());
}

Task<> SeasonDialog::ShowNewPass() {
  co_await ShowUntilClosed(co_await screenManager->GetScreen<SeasonPassBoughtDialog>());
}

Task<> SeasonDialog::PlayPremiumPassPurchased() {
  PresentNewPass();
  if (!newPassPresented) co_return;
  roosters->SetSeen(UserSeasons::GetPremiumPassNotSeenQuery());
  co_await std::exchange(newPassPresented, {});
  co_await LightUpPassRewards();
}

// From the first level up to the one that the player has reached.
Task<> SeasonDialog::LightUpPassRewards() {
  constexpr float kBetweenRewards = 0.16f;  // seconds
  const InteractionLock lock(*eventBus, "SeasonDialog.LightUpPassRewards");
  isLevelUpSeqSkipped = false;
  firstLevelNotLit = 0;
  premiumPassNowActiveAni->PlayFromStart();
  while (firstLevelNotLit <= lastSeenLevelIndex) {
    const int level = firstLevelNotLit++;
    co_await levelsFiller->ScrollToLevel(level, 2 * AnimationSpeed());
    levelsFiller->RefreshActiveElements();
    if (auto* row = levelsFiller->GetLevelElement(level)) row->PlayPassReward(AnimationSpeed());
    PlaySound(gameConfig->Audio->SeasonLevelUnlockScroll());
    co_await Wait(kBetweenRewards / AnimationSpeed());
  }
  firstLevelNotLit = std::numeric_limits<int>::max();
  levelsFiller->RefreshActiveElements();
}

void SeasonDialog::PlaySound(noxaudio::AudioTrigger* sound) {
  if (sound) eventBus->Fire(PostAudioTrigger{sound});
}

// ---- Rewards

void SeasonDialog::OnRewardClicked(Season_LevelRewardElement& reward) {
  if (!CanClose()) return;
  config::BaseRewardTemplate& gift = reward.ShownReward();
  if (reward.State() == RewardCard::State::Claimable) RunToTheEnd(Claim(&reward));
  else if (As<config::SeasonSongRewardTemplate>(&gift)) OnSeasonBoxDetailsPressed();
  else if (reward.State() == RewardCard::State::NotAvailable)
    rewardDetailPopup->SetupForNotClaimable(gift, *reward.Area());
  else rewardDetailPopup->Setup(gift, *reward.Area());
}

Task<> SeasonDialog::Claim(Ref<Season_LevelRewardElement> reward) {
  const UserSeasons::LevelRewardPointer pointer = reward->LevelRewardPointer();
  const config::BaseRewardTemplate* gift = &reward->ShownReward();
  if (As<const config::HardGatePassRewardTemplate>(gift)) {  // the home screen shows the pass's time
    Completion<> closed;
    Close(Completes(closed));
    co_await closed;
    co_return co_await seasonsFrontEnd->ClaimLevel(pointer);
  }
  const bool opensScreen = !As<const config::CurrencyRewardTemplate>(gift);
  const bool bringsSong =
      As<const config::GachaBoxRewardTemplate>(gift) || As<const config::BeatmapRewardTemplate>(gift);
  passElement->PauseCarouselBehaviour(opensScreen);
  playSongScreenController->PlayBeatmapAudioWhenCollectionAnimationComplete = false;
  const TaskHandle presented = RunToTheEnd(seasonsFrontEnd->ClaimLevel(pointer, reward->Area()));
  levelsFiller->RefreshActiveElements();
  co_await presented;
  if (!opensScreen || !CanClose()) co_return;
  if (bringsSong) PlaySound(gameConfig->Audio->SeasonRewardOpenFinished());
  // Opening a box has set it to true.
  playSongScreenController->PlayBeatmapAudioWhenCollectionAnimationComplete = false;
  passElement->PauseCarouselBehaviour(false);
  Refresh();
}

void SeasonDialog::OnSeasonBoxDetailsPressed() {
  screenManager->RequestScreen<SeasonBoxDetailsDialog>(
      {this, [this](SeasonBoxDetailsDialog* dialog) {
         if (!dialog) return;
         dialog->SetSongCarousel(passElement->SongCarousel());
         dialog->Enter();
       }});
}

// ---- Buying
// The season can end while the dialog or an offer is open. Then the dialog closes, and the next one says that the
// season is over.
bool SeasonDialog::CloseIfSeasonIsOver() {
  if (!userSeasons->ShouldChangeSeasonNow()) return false;
  if (CanClose()) Close();
  return true;
}

Task<> SeasonDialog::SkipLevel() {
  if (CloseIfSeasonIsOver()) co_return;
  co_await seasonsFrontEnd->ShowBuyLevelDialog();
  co_await ShowWhatWasBought();
}

Task<> SeasonDialog::PurchasePremium() {
  if (CloseIfSeasonIsOver()) co_return;
  const bool offersBooster = userSeasons->CanPremiumPassCatchupBoosterBePurchased();
  Ref<SeasonPurchasePremiumPassDialog> dialog;
  if (offersBooster) dialog = co_await screenManager->GetScreen<SelectTourPassDialog>();
  else dialog = co_await screenManager->GetScreen<SeasonPurchasePremiumPassDialog>();
  if (!dialog) co_return;
  co_await screenManager->GetScreen<SeasonPassBoughtDialog>();  // loaded now, so that it can open at once
  passElement->PauseCarouselBehaviour(true);
  const auto result = co_await dialog->Offer({this, &Self::PresentNewPass});
  if (result == SeasonPurchasePremiumPassDialog::PurchaseResult::PremiumPassBoosterPurchased)
    FastForwardRewardAnimations(true);
  if (offersBooster) TrackAppView("SeasonDialog");
  co_await ShowWhatWasBought();
}

Task<> SeasonDialog::ShowPremiumRewards() {
  if (CloseIfSeasonIsOver()) co_return;
  const auto dialog = co_await engineFactory->InstantiateOnDialogLayer<ShopItemDetailsDialog>(
      gameConfig->SeasonSettings->premiumPassShopPreviewDialogAsset());
  if (!dialog) co_return;
  passElement->PauseCarouselBehaviour(true);
  dialog->Populate(/*item=*/nullptr, /*onClosed=*/{});  // without a price: the other button sells the pass
  co_await ShowUntilClosed(dialog);
  co_await ShowWhatWasBought();
}

Task<> SeasonDialog::ShowWhatWasBought() {
  passElement->PauseCarouselBehaviour(false);
  Refresh();
  co_await PlayPremiumPassPurchased();
  co_await PlayAllLevelUpAnimations();
  CloseIfSeasonIsOver();
}

}  // namespace lumaro
