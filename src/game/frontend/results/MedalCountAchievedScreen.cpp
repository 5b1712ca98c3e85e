#include "game/frontend/results/MedalCountAchievedScreen.h"

#include "core/collections/ListQueries.h"
#include "engine/ui/ScrollView.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/rewardinfo/elements/GachaBox2DElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/utilities/MathUtils.h"
#include "model/config/onboarding.h"

namespace lumaro {

void MedalCountAchievedScreen::OnInjected() {
  UIDialog::OnInjected();
  gridElement =
      engineFactory
          ->Instantiate<SongCollectionGridElement<MedalCountAchievedSongElement, Ptr<config::BeatmapTemplate>>>();
  scrollCoroutineStep->ActionCall = {this, &MedalCountAchievedScreen::Scroll};
  scrollCoroutineStep->SkipCallback = {
      this, [this](BaseChainStep::OptionalSkip skip) {
        if (skip && skip->IsFastForward()) scrollSkipMultiplier = skip->SkipSpeed;
      }};
  openBoxStep->SetProxyStep(gachaBox2DElement->OpenAnimation);
  closeBoxStep->SetProxyStep(gachaBox2DElement->CloseAnimation);
}

void MedalCountAchievedScreen::Setup(const config::ShowFeatureUnlockedDialogAction* actionTemplate,
                                     Callback<> whenSeen) {
  using Feature = MedalCountAchievedScreenState::State;
  using Action = config::ShowFeatureUnlockedDialogAction;
  onRewardsSeen = std::move(whenSeen);
  scrollSkipMultiplier = 1;
  currentMedalCountText->SetLoc(grading->CalculateTotalStarsFromSongs());
  if (beatmapsUnlockedText)
    beatmapsUnlockedText->SetLoc(
        SwayLang::GetTranslator("milestone-screen-venue-new-songs-available").Bind("numSongs", 0));

  const struct {
    bool Action::* isUnlocked;
    Feature state;
    Ref<BaseChainStep> step;
  } features[] = {
      {&Action::unlockedRecordBox, Feature::ShowRecordBox, recordBoxStep},
      {&Action::unlockedSocial, Feature::ShowSocial, socialStep},
      {&Action::unlockedLeaderboards, Feature::ShowLeaderboards, leaderboardsStep},
      {&Action::unlockedCollection, Feature::ShowCollections, collectionsStep},
      {&Action::unlockedShop, Feature::ShowShop, shopStep},
      {&Action::unlockedMedalChase, Feature::ShowMedalChase, medalChaseStep}};
  sequenceChain->steps = {introWithoutMedalsStep};
  flowState->ShowOnly({});
  for (const auto& feature : features) {
    if (!actionTemplate || !(actionTemplate->*feature.isUnlocked)) continue;
    flowState->SetStateActive(feature.state, true);
    sequenceChain->steps.push_back(feature.step);
  }
  if (actionTemplate && actionTemplate->unlockedCollection) ShowCollection();
}

// Shows the player's own songs first. Empty places are filled with other songs of the campaign.
void MedalCountAchievedScreen::ShowCollection() {
  std::vector<const config::BeatmapTemplate*> songs;
  for (const vantor::model::BeatmapTO& owned : userBeatmaps->Songs())
    if (owned.template_()) songs.push_back(owned.template_());
  for (const auto& beatmap : campaignSongs->AllBeatmapsInUserCampaign())
    if (songs.size() < collectionUnlockedSongElements.size() && !Exists(songs, &*beatmap)) songs.push_back(&*beatmap);
  for (std::size_t i = 0; i < std::min(songs.size(), collectionUnlockedSongElements.size()); ++i)
    collectionUnlockedSongElements[i]->Setup(*songs[i]);
}

void MedalCountAchievedScreen::SetupElement(
    MedalCountAchievedSongElement& element, const config::BeatmapTemplate& beatmap) {
  element.Setup(beatmap);
  element.SetupAnimations(*animateElementsIn, *animateElementsUp, *animateElementsWait, *animateElementsDown,
                          animateUpTarget, animateDownTarget);
}

// ---- Opening and closing

Task<> MedalCountAchievedScreen::TransitionIn() { co_await sequenceChain->PlayCoroutine(); }

void MedalCountAchievedScreen::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  Close();
}

Task<> MedalCountAchievedScreen::TransitionOut() {
  ftueStateInvalidated->Dispatch({});
  co_await UIDialog::TransitionOut();
  gridElement->Clear();
}

void MedalCountAchievedScreen::OnTransitionOutComplete() {
  sequenceChain->Reset();
  UIDialog::OnTransitionOutComplete();
}

// Scrolls from the bottom to the top.
Task<> MedalCountAchievedScreen::Scroll() {
  const float end = ScrollDelay + ScrollDuration;
  for (float timer = 0; timer < end; timer += FrameClock::Current().DeltaTime() * scrollSkipMultiplier) {
    scrollRect->SetNormalizedPosition({0, logic::MathUtils::Interpclamp(0.0f, 1.0f, timer, ScrollDelay, end)});
    co_await NextFrame();
  }
  scrollRect->SetNormalizedPosition({0, 1});
}

// ---- Called by the template's animations

void MedalCountAchievedScreen::OnTransitionedInBackgroundComplete() {
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnBeforeMedalMilestoneShown));
}

void MedalCountAchievedScreen::PulseBox() {
  const Ref<FlowMotion>& pulse = gachaBox2DElement->OnRecordCollectedAnimation;
  if (pulse && !pulse->IsPlaying()) pulse->PlayFromStart();
}

void MedalCountAchievedScreen::OnAllRewardsSeen() {
  if (onRewardsSeen) onRewardsSeen();
}

void MedalCountAchievedScreen::TriggerPlaySongScreenAnimations() {
  screenManager->RequestScreen<PlaySongScreen>(
      {this, [this](PlaySongScreen* home) {
         if (!home) return;
         if (home->ftueAnimateChallengeAndRecordBoxIn) home->ftueAnimateChallengeAndRecordBoxIn->PlayFromStart();
         ftueStateInvalidated->Dispatch({});
       }});
}

}  // namespace lumaro
