#include "game/frontend/profile/starroad/celebration/VenueRewardKinds.h"

#include "core/tasks/Completes.h"
#include "engine/ui/ScrollView.h"
#include "game/app/events/ActionRequest.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"
#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/frontend/profile/starroad/features/CampaignFeatureListElement.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/rewards/boxes/Wishlist.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/badges/BadgeElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/campaign.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

using logic::StarMilestoneGroup;

// ---- Badge

void StarMilestonesScreenVenueRewardFlow_VenueBadge::Setup(const StarMilestoneGroup&, config::VenueTemplate& venue) {
  hasSomethingToAnimate = venue.badge() != nullptr;
  if (!hasSomethingToAnimate) return;
  venueElement->Setup(&venue);
  profileElement->Setup(&socialPlayers->User());
  const config::BadgeTemplate* previous = starMilestonesSystem->FindPreviousBadge(&venue);
  previousBadgeRoot->SetActive(previous != nullptr);
  if (previous) previousBadgeElement->Setup(previous);
}

// ---- Features

std::vector<CampaignFeature*> StarMilestonesScreenVenueRewardFlow_FeatureUnlocks::FeaturesOf(
    const StarMilestoneGroup& group) const {
  return campaignFeatures->GetCampaignFeaturesForMilestone(
      group.GetMilestoneWithRewardOfType<config::VenueRewardTemplate>());
}

void StarMilestonesScreenVenueRewardFlow_FeatureUnlocks::SetFlagsSeen(const StarMilestoneGroup& group) {
  for (const CampaignFeature* feature : FeaturesOf(group)) {
    config::FtueFlag* flag = feature->Template->ftueFlagToEnableWhenSeen();
    if (!flag) continue;
    const auto audit = New<vantor::commands::SetFtueFlag_VexorAudit>(flag->Root());
    audit->set_Flag(flag);
    audit->Value = true;
    vexorClient->Execute(audit);
  }
}

void StarMilestonesScreenVenueRewardFlow_FeatureUnlocks::Setup(
    const StarMilestoneGroup& group, config::VenueTemplate&) {
  unlockedFeatures = FeaturesOf(group);
  std::vector<CampaignFeature*> unlockedFeaturesToShow = unlockedFeatures;
  std::erase_if(unlockedFeaturesToShow, [](CampaignFeature* feature) {
    return feature->Template->disableFeatureUnlockAnimation;
  });
  featureList->Setup(unlockedFeaturesToShow);
  hasSomethingToAnimate = !unlockedFeaturesToShow.empty();
}

void StarMilestonesScreenVenueRewardFlow_FeatureUnlocks::RewardSequenceFinished() {
  for (const CampaignFeature* feature : std::exchange(unlockedFeatures, {}))
    actions->Run(ActionRequest::FromActions(feature->Template->actionsOnUnlock));
}

// ---- Deluxe beatmaps

void StarMilestonesScreenVenueRewardFlow_DeluxeUnlocked::Setup(
    const StarMilestoneGroup& group, config::VenueTemplate&) {
  const auto& deluxe = gameConfig->DeluxeModeSettings;
  hasSomethingToAnimate = deluxe && std::ranges::count(group.Milestones, deluxe->FeatureUnlocksAtStarMilestone()) > 0;
}

// ---- Songs

// The first songs of the list fly into the box one after the other. A venue can bring a thousand.
static constexpr std::size_t kMostSongsThatFly = 20;

void StarMilestonesScreenVenueRewardFlow_NewSongs::Setup(const StarMilestoneGroup&, config::VenueTemplate& venue) {
  const auto songs = campaignSongs->GetNewBeatmapsUnlockedInVenue(&venue);
  hasSomethingToAnimate = !songs.empty();
  beatmapsUnlockedText->SetLoc(SwayLang::GetTranslator(newSongsDescriptionLocId).Bind("numSongs", int(songs.size())));
  songsAppear->Reset();
  songsIntoBox->Reset();
  for (const Ref<MultiChainStep>& step :
       {animateElementsIn, animateElementsUp, animateElementsWait, animateElementsDown})
    step->steps.clear();
  tiles.HideAll();
  for (const config::BeatmapTemplate* song : songs) {
    MedalCountAchievedSongElement& tile = *tiles.GetNext();
    tile.Setup(*song);
    if (animateElementsIn->steps.size() < kMostSongsThatFly)
      tile.SetupAnimations(*animateElementsIn, *animateElementsUp, *animateElementsWait, *animateElementsDown,
                           animateUpTarget, animateDownTarget);
  }
  if (!reverseElementAnims) return;
  std::ranges::reverse(animateElementsIn->steps);
  std::ranges::reverse(animateElementsDown->steps);
}

Task<> StarMilestonesScreenVenueRewardFlow_NewSongs::ScrollToTop() {
  co_await NextFrame();  // the list gets its size in this frame
  if (scrollRect->content->Rect().height <= scrollRect->viewport->Rect().height) co_return;
  // The list does not follow a finger until it has reached its top.
  struct NoDragging {
    Ref<ScrollView> list;
    ~NoDragging() {
      if (list) list->SetEnabled(true);
    }
  } const noDragging{scrollRect};
  scrollRect->SetEnabled(false);
  float speed = 1;
  for (float timer = 0; timer < ScrollDelay + ScrollDuration; timer += speed * FrameClock::Current().DeltaTime()) {
    if (AnyTouch::WentDown()) speed = ScrollSkipSpeed;
    scrollRect->SetNormalizedPosition({0, std::clamp((timer - ScrollDelay) / ScrollDuration, 0.0f, 1.0f)});
    co_await NextFrame();
  }
  scrollRect->SetNormalizedPosition({0, 1});
}

// ---- Currency

void StarMilestonesScreenVenueRewardFlow_CurrencyReward::Setup(
    const StarMilestoneGroup& group, config::VenueTemplate&) {
  config::StarMilestoneTemplate* milestone = group.GetMilestoneWithRewardOfType<config::CurrencyRewardTemplate>();
  const Ref<logic::Transaction> transaction = milestone ? controller->Claim(*milestone) : nullptr;
  claimedCurrencyStep = nullptr;
  if (transaction)
    for (auto* step : transaction->FindStepsForType<logic::CurrencyTransactionStep>(logic::YesNoAny::No))
      if (!claimedCurrencyStep) claimedCurrencyStep = step;
  hasSomethingToAnimate = bool(claimedCurrencyStep);
  if (!claimedCurrencyStep) return;
  rewardElement->Setup(milestone->reward.get());
  currencyTotalizer->InitialiseCurrency(claimedCurrencyStep->Currency());
}

Task<> StarMilestonesScreenVenueRewardFlow_CurrencyReward::ClaimCoroutine() {
  const Ref<CurrencyHUD> bar = co_await screenManager->GetScreen<CurrencyHUD>();
  if (!bar) co_return;
  bar->RegisterTotalizer(currencyTotalizer.get());
  Completion<> landed;
  bar->UpdateCurrency(
      claimedCurrencyStep, {.from = As<RectTransform>(rewardElement->Placement()), .onComplete = Completes(landed)});
  co_await landed;
  rewarder->SendTransactionStepSeenAudit(claimedCurrencyStep.get());
  bar->UnregisterTotalizer(currencyTotalizer.get());
}

// ---- Box

void StarMilestonesScreenVenueRewardFlow_NewGachaBoxes::Setup(const StarMilestoneGroup& group, config::VenueTemplate&) {
  milestoneGroup = &group;
  gachaBoxMilestone = group.GetMilestoneWithRewardOfType<config::GachaBoxRewardTemplate>();
  hasSomethingToAnimate = false;
  if (!gachaBoxMilestone) return;

  const bool canBeClaimed = controller->IsContentAvailable(*gachaBoxMilestone);
  const bool statusClaimable =
      userStarMilestones->GetMilestoneStatus(*gachaBoxMilestone) ==
      logic::UserStarMilestones::MilestoneState::Claimable;
  const vantor::model::GachaBoxTO* box = milestoneBoxes->GetGachaBoxFromMilestone(gachaBoxMilestone.get());
  Logger::LogCh("UI", "Testing if gacha box can be auto claimed.", "canBeClaimed:", canBeClaimed,
                "statusClaimable:", statusClaimable, "gachaBoxTO:", box != nullptr);
  hasSomethingToAnimate = canBeClaimed && statusClaimable && box;
  Logger::LogCh("UI", "Has new gacha box to auto claim:", hasSomethingToAnimate);
  if (!hasSomethingToAnimate) return;

  needsWishes = logic::BoxTests::TestIsWishlistBox(box) && !likedBeatmaps->HasEnoughLikedSongsToOpen();
  gachaBoxImage->Owner()->SetActive(true);
  gachaBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(*box)});
  gachaBoxDescription->SetLoc(SwayLang::GetTranslator("starmilestone-rewardflow-gachabox-reward-desc")
                                  .Bind("name", GachaBoxExtensions::GetBoxName(*box->box())));
}

// Without enough wishes, the box stays on the road.
Task<> StarMilestonesScreenVenueRewardFlow_NewGachaBoxes::OnContinued() {
  if (!needsWishes) co_return;
  const auto road = screenManager->Container().GetScreen<ProfileScreen>();
  Completion<> closed;
  ShowSongsToWishFor(*eventBus, road ? As<RectTransform>(road->Placement()) : nullptr, Completes(closed));
  co_await closed;
  hasSomethingToAnimate = likedBeatmaps->HasEnoughLikedSongsToOpen();
}

bool StarMilestonesScreenVenueRewardFlow_NewGachaBoxes::OpenGachaBoxIfNecessary() {
  if (!std::exchange(hasSomethingToAnimate, false)) return false;
  Logger::LogCh("UI", "Showing gacha box auto claim from venue.");
  return controller->HandleMilestoneSelected(
      *milestoneGroup, gachaBoxMilestone, As<RectTransform>(Placement()), /*hideScreen=*/false);
}

}  // namespace lumaro
