#include "game/frontend/profile/customisations/CustomisationsScreen.h"

#include "engine/ui/Toggle.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/profile/customisations/CosmeticElements.h"
#include "game/frontend/tutorials/gates/FtueTabsBlurBackground.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Rooster.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

using Section = CustomisationsScreenTab;

static std::size_t PlaceOf(Section tab) { return static_cast<std::size_t>(tab) - 1; }

void CustomisationsScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  visited.resize(sections.size());
  closeButton->AddListener({this, [this] { RunToTheEnd(mainMenu->StartPlaySongFlow()); }});
  for (Section tab : {Section::Skins, Section::Avatars, Section::Banners, Section::Emotes}) {
    tabs[PlaceOf(tab)]->Owner()->SetActive(TestIsTabFeatureFlagActive(tab));
    tabs[PlaceOf(tab)]->OnValueChanged.Add(
        {this, [this, tab](bool on) {
           if (on && tab != currentTab) GotoTab(tab);
         }});
  }
}

bool CustomisationsScreen::TestIsTabFeatureFlagActive(Section tab) const {
  return tab == Section::Skins ? featureFlags->TrackSkinsEnabled() : tab != Section::Invalid;
}

void CustomisationsScreen::SetStartingTab(Section tab) {
  if (TestIsTabFeatureFlagActive(tab)) currentTab = tab;
}

Task<> CustomisationsScreen::TransitionIn() {
  if (trackSkins->ShouldShowTrackSkinFeatureUnlockedFtue()) SetStartingTab(Section::Skins);
  if (ftueTabBlur) ftueTabBlur->OnMainScreenEnter();
  visited.assign(sections.size(), false);
  // A disabled section counts as visited, so that it never shows a badge.
  visited[PlaceOf(Section::Skins)] = !featureFlags->TrackSkinsEnabled();
  GotoTab(currentTab);
  return UIAnimationScreen::TransitionIn();
}

void CustomisationsScreen::GotoTab(Section tab) {
  SetStartingTab(tab);
  const std::size_t shown = PlaceOf(currentTab);
  tabs[shown]->SetIsOn(true);
  for (std::size_t place = 0; place < sections.size(); ++place)
    if (place != shown) sections[place]->TransitionOut();
  sections[shown]->TransitionIn();
  visited[shown] = true;
  RefreshRoosters();
}

void CustomisationsScreen::RefreshRoosters() {
  for (std::size_t place = 0; place < sections.size(); ++place) {
    const int count = visited[place] ? 0 : sections[place]->NewCount();
    roosters[place]->SetNewRooster(count > 0, count);
  }
}

Task<> CustomisationsScreen::ScrollTabToBottom() { return sections[PlaceOf(currentTab)]->ScrollTabToBottom(); }

void CustomisationsScreen::Close(Callback<> onComplete) {
  for (std::size_t place = 0; place < sections.size(); ++place)
    if (visited[place]) sections[place]->MarkRoostersSeen();
  UIAnimationScreen::Close(std::move(onComplete));
}

void CustomisationsScreen::OnTransitionOutComplete() {
  if (ftueTabBlur) ftueTabBlur->DisableBackgroundBlur();
  if (featureFlags->CleanUpCustomisationTabs()) sections[PlaceOf(currentTab)]->TransitionOut();
  UIAnimationScreen::OnTransitionOutComplete();
}

Task<> CustomisationsScreenController::ShowCoroutine(MenuTabRequest request) {
  if (!Begin("CustomisationsFlowController", "CustomisationsScreenController", /*showsTabs=*/true)) co_return;
  const Ref<CustomisationsScreen> loaded = co_await screenManager->GetScreen<CustomisationsScreen>();
  if (!loaded) co_return;
  co_await Enter(loaded);
  if (request.Customisations) loaded->GotoTab(*request.Customisations);
}

}  // namespace lumaro
