/*
 * Shows a searchable list of beatmaps and lets the user play, preview or select them. Setup
 * prepares the labels and the list; searches and the filter button fill the list again through
 * PopulateSongs, which gives each row callbacks into this screen. The type passed to Setup decides
 * whether a tap starts a game or toggles a song in the marketing selection. The switches for this
 * device write to DeveloperSettings, and the workstation label follows the connection signal if
 * there is a link. BeatmapSongList defines the screen once and calls Setup before Enter.
 */
#include "game/devtools/authoring/songlist/BeatmapSongListScreen.h"

#include "core/collections/ListQueries.h"
#include "engine/input/TouchDevice.h"
#include "engine/ui/InputField.h"
#include "game/app/events/MainMenuState.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/config/values/Gradients.h"
#include "game/config/values/SongExtensions.h"
#include "game/devtools/authoring/link/ReaperConnection.h"
#include "game/devtools/authoring/link/ReaperConnectionAddress.h"
#include "game/devtools/authoring/link/ReaperService.h"
#include "game/devtools/authoring/play/DebugRhythmGameFlowListener.h"
#include "game/devtools/authoring/play/FindBeatmapFromTrackName.h"
#include "game/devtools/authoring/songlist/BeatmapSongListSearch.h"
#include "game/devtools/authoring/songlist/BeatmappingContentUtils.h"
#include "game/devtools/autorunner/AutoRunnerFeature.h"
#include "game/devtools/autorunner/MarketingLanguageSelectDialog.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

// ---- Set-up

void BeatmapSongListScreen::Setup(BeatmapSongListType type) {
  beatmapSongListType = type;
  beatmappingTitle->SetActive(AppProfile::IsBeatmappingStartupType());
  marketingTitle->SetActive(!AppProfile::IsBeatmappingStartupType());
  songElementPrefab->SetActive(false);
  // Setup can run again on the same screen, and the flag keeps the listeners from being added
  // twice. OnDeinitialise resets it, so a later Setup adds them again.
  if (!std::exchange(listens, true)) ListenToButtons();
  // Searches with the text already in the field, so the list agrees with what the field shows.
  PopulateSongs(search->FindSongsContainingText(searchInput->Text(), /*checkIdLabel=*/true));
  // ShowWorkstation also uses reaperService to read the port, so it must not run without a link.
  if (reaperConnection) ShowWorkstation(reaperConnection->GetReaperConnectionState());
  ShowDeviceSwitches();

  const bool isMarketingRun = type == BeatmapSongListType::MarketingAutoRun;
  marketingStart->Owner()->SetActive(isMarketingRun);
  langButton->Owner()->SetActive(isMarketingRun);
  langSelected->Owner()->SetActive(isMarketingRun);
  marketingSongCount->Owner()->SetActive(isMarketingRun);
  if (isMarketingRun) SetMarketingLabels();
}

void BeatmapSongListScreen::ListenToButtons() {
  searchInput->OnValueChanged.Add(this, &BeatmapSongListScreen::SearchTextEntered);
  songFilterButton->AddListener({this, &BeatmapSongListScreen::SongFilterPressed});
  aspectRatioButton->AddListener({this, &BeatmapSongListScreen::AspectRatioPressed});
  recordButton->AddListener({this, &BeatmapSongListScreen::RecordPressed});
  restartButton->AddListener({this, &BeatmapSongListScreen::Restart});
  langButton->AddListener({this, &BeatmapSongListScreen::LangPressed});
  if (connectionStateChanged) connectionStateChanged->Add(this, &BeatmapSongListScreen::ShowWorkstation);
}

void BeatmapSongListScreen::OnDeinitialise() {
  UIAnimationScreen::OnDeinitialise();
  // Nothing was added if Setup never ran, and a second call finds the flag already cleared.
  if (!std::exchange(listens, false)) return;
  searchInput->OnValueChanged.Remove(this, &BeatmapSongListScreen::SearchTextEntered);
  if (connectionStateChanged) connectionStateChanged->Remove(this, &BeatmapSongListScreen::ShowWorkstation);
  for (const Ref<UIButton>& button : {songFilterButton, aspectRatioButton, recordButton, restartButton, langButton})
    button->ClearListener();
}

void BeatmapSongListScreen::Enter(Callback<> onTransitionComplete) {
  // Goes out before the base class starts the transition, so listeners of the event hear of the
  // new state first.
  eventBus->Fire(MainMenuControllerStateChangedEvent{MainMenuState::PlaySong});
  UIAnimationScreen::Enter(std::move(onTransitionComplete));
}

// ---- The list

void BeatmapSongListScreen::PopulateSongs(const std::vector<config::BeatmapVariant*>& variants) {
  std::vector<std::shared_ptr<BeatmapSongListScreenSongListData>> entries;
  for (config::BeatmapVariant* variant : variants) {
    // A null variant gets no row.
    if (!variant) continue;
    auto entry = std::make_shared<BeatmapSongListScreenSongListData>();
    entry->SongTemplate = variant->Song();
    entry->Variant = variant;
    // The row reaches this screen only through these two callbacks, so it needs no knowledge of
    // the screen's class.
    entry->OnSongMenuItemSelected = {this, &BeatmapSongListScreen::OnSongMenuItemSelected};
    entry->OnSongMenuItemPreviewSelected = {this, &BeatmapSongListScreen::OnSongMenuItemPreviewSelected};
    entries.push_back(std::move(entry));
  }
  songList->Setup(std::move(entries));
}

void BeatmapSongListScreen::SearchTextEntered(std::string text) {
  PopulateSongs(search->FindSongsContainingText(text, /*checkIdLabel=*/true));
}

// The button's text is the name of the list that the next press shows.
void BeatmapSongListScreen::SongFilterPressed() {
  // The flag starts as true. The first press makes it false, lists the completed beatmaps and
  // labels the button "All Songs"; the second press brings back the beatmaps in progress.
  allTracks = !allTracks;
  songFilterText->SetLocalisedText(allTracks ? "Ready to Integrate" : "All Songs");
  // The new list is shown whole, so the old search text must not stay in the field.
  searchInput->SetText("");
  search->SetSongsToPlay(BeatmapSongListSearch::CreateSafeList(
      allTracks ? BeatmappingContentUtils::GetAllWIPBeatmapVariants(*songConfig, *gameConfig)
                : BeatmappingContentUtils::GetAllBeatmapperCompletedVariants(*songConfig)));
  PopulateSongs(search->SongsToPlay());
}

void BeatmapSongListScreen::OnSongMenuItemSelected(BeatmapSongListScreenSongElement* element) {
  // The variant is not null here: a row reports a tap only after its notes are loaded, and it
  // requests no notes without a variant. The lookup is the one used for the workstation's track
  // names, with idLabel as the name.
  config::BeatmapTemplate* beatmap = findBeatmapFromTrackName->GetBeatmap(element->BeatmapVariant()->idLabel);
  if (!beatmap) return;  // a popup has explained why
  // The type MarketingGacha matches neither line, so a tap does nothing more there.
  if (beatmapSongListType == BeatmapSongListType::Beatmap) BeatmapSongPress(*beatmap);
  if (beatmapSongListType == BeatmapSongListType::MarketingAutoRun) MarketingAutoRunSongPressed(*beatmap);
}

void BeatmapSongListScreen::BeatmapSongPress(config::BeatmapTemplate& beatmap) {
  const Ref<logic::GameSetup> setup = logic::GameSetup::CreateForTopOfFunnel(&beatmap, featureFlags.get());
  if (!TouchDevice::IsTouchedByFingers()) setup->Behaviour = logic::GameSetup::GameBehaviour::AutoStart;
  // The flow type is the one difference from the setup that ReaperLoadTrackCommand builds.
  setup->GameOverFlowType = TypeOf<DebugRhythmGameFlowListener>();
  gotoRhythmGame->Dispatch({setup, eGotoRhythmGameType::MainMenuToGame});
}

void BeatmapSongListScreen::MarketingAutoRunSongPressed(config::BeatmapTemplate& beatmap) {
  // std::erase returns how many entries it removed, and zero means that the song was not selected
  // yet. Taps on A, B and A again leave only B.
  if (std::erase(marketingTemplates, Ptr<config::BeatmapTemplate>(&beatmap)) == 0)
    marketingTemplates.emplace_back(&beatmap);
  SetMarketingLabels();
}

// ---- Preview

void BeatmapSongListScreen::OnSongMenuItemPreviewSelected(BeatmapSongListScreenSongElement* element) {
  if (!element->SongTemplate()) return;
  UpdateForNewSong(*element->SongTemplate());
  musicPlayer->PrepareNextMusic(element->SongTemplate(), /*playImmediately=*/true, {});
}

void BeatmapSongListScreen::UpdateForNewSong(const config::SongTemplate& song) {
  constexpr float kBlendTime = 0.5f;  // seconds
  if (!ActiveAndEnabled() || !backgroundGradient) return;
  // Two blends at once would both write the gradient in each frame. The new blend reads the
  // current gradient as its start, so it goes on from the colours that the stopped one had
  // reached.
  StopTask(bgCoroutine);
  bgCoroutine = RunToTheEnd(BlendBackground(SongExtensions::GetColorGradient(&song), kBlendTime));
}

Task<> BeatmapSongListScreen::BlendBackground(Gradient target, float duration) {
  const Gradient start = backgroundGradient->CurrentGradient();
  // The timer starts at one frame's time, so the first step already changes the colours. With
  // frames of 0.125 s and a duration of 0.5 s the blend shows 0.25, 0.5 and 0.75 of the way, and
  // then the loop ends.
  for (float timer = FrameClock::Current().DeltaTime(); timer < duration; timer += FrameClock::Current().DeltaTime()) {
    backgroundGradient->SetGradient(GradientExtensions::Lerp(start, target, timer / duration));
    co_await NextFrame();
  }
  // The loop stops before the full share is reached, so this line sets the exact target. With a
  // duration of zero it is the only step.
  backgroundGradient->SetGradient(target);
}

// ---- Switches of this device

void BeatmapSongListScreen::ShowDeviceSwitches() {
  // These texts name the current setting, unlike the filter button, whose text names the next
  // list.
  aspectRatioText->SetLocalisedText(
      developerSettings->DebugSettings_BeatmapDeviceAspectRatio.Value() ? "Device" : "9:16");
  recordText->SetLocalisedText(developerSettings->DebugSettings_BeatmapDeviceRecord.Value() ? "Video" : "Debug");
}

void BeatmapSongListScreen::AspectRatioPressed() {
  auto& setting = developerSettings->DebugSettings_BeatmapDeviceAspectRatio;
  setting.SetValue(!setting.Value());
  ShowDeviceSwitches();
}

void BeatmapSongListScreen::RecordPressed() {
  auto& setting = developerSettings->DebugSettings_BeatmapDeviceRecord;
  setting.SetValue(!setting.Value());
  // The new value is stored before the restart event goes out. The aspect ratio switch only
  // refreshes its label instead.
  Restart();
}

void BeatmapSongListScreen::Restart() { restart->Dispatch({}); }

void BeatmapSongListScreen::ShowWorkstation(ReaperConnectionState state) {
  ipAddress->SetLocalisedText(Concat(GetLocalIPAddress(), "  ", state.Info));
}

// Returns the address at which the workstation can reach the game.
std::string BeatmapSongListScreen::GetLocalIPAddress() const {
  const std::string& host = ReaperService::Address->Host;
  const std::string address = host == "0.0.0.0" ? ReaperConnectionAddress::GetIP4Address() : host;
  Logger::InfoCh("Reaper", "IP", address);
  return Concat(address, ":", reaperService->Port());
}

// ---- Marketing

void BeatmapSongListScreen::SetMarketingLabels() {
  marketingSongCount->SetLocalisedText(Concat("Songs Selected: ", marketingTemplates.size()));
  std::string ids;
  // Each id is followed by a comma and a space, so the ids "a" and "b" give "a, b, ". No languages
  // give an empty text.
  for (const Ptr<sharedlang::LanguageConfig>& language : langConfigs) ids += Concat(language->id, ", ");
  langSelected->SetLocalisedText(ids);
}

void BeatmapSongListScreen::LangPressed() {
  screenManager->RequestScreen<MarketingLanguageSelectDialog>(
      {this, [this](MarketingLanguageSelectDialog* dialog) {
         if (!dialog) return;
         // AddUnique keeps LangClosed from being registered twice if the same dialog object is
         // handed out again.
         dialog->OnDialogClose.AddUnique(this, &BeatmapSongListScreen::LangClosed);
         dialog->Enter();
       }});
  // Shows the selection as it stands; LangClosed refreshes it when the dialog closes.
  SetMarketingLabels();
}

void BeatmapSongListScreen::LangClosed(UIDialog* dialog) {
  // If the dialog is of another class, the earlier selection stays.
  if (auto* languages = As<MarketingLanguageSelectDialog>(dialog)) langConfigs = languages->SelectedLanguages();
  SetMarketingLabels();
}

// ---- BeatmapSongList

Task<> BeatmapSongList::Show() {
  // The flag belongs to this object, so its later calls to Show go straight to fetching the
  // screen.
  if (!std::exchange(isDefined, true)) {
    const config::UIConfigScreens& assets = *gameConfig->UIConfig->Screens;
    contextScreens->Define<BeatmapSongListScreen>(
        {.Asset = assets.DebugSongListScreen(), .Layer = ScreenLayer::Bottom, .LayerIndex = 1});
    AutoRunnerFeature::DefineFrontendScreens(*contextScreens, assets);
  }
  const Ref<BeatmapSongListScreen> screen = co_await screenManager->GetScreen<BeatmapSongListScreen>();
  if (!screen) co_return;
  // Setup comes first, so the type, labels and list are in place when the transition starts.
  screen->Setup(BeatmapSongListType::Beatmap);
  screen->Enter();
}

}  // namespace lumaro
