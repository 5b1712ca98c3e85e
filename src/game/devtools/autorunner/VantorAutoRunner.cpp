#include "game/devtools/autorunner/VantorAutoRunner.h"

#include "core/objects/LiveObjects.h"
#include "core/random/QVRandom.h"
#include "engine/app/EngineClock.h"
#include "engine/app/Profiler.h"
#include "game/app/AppContextUtils.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/config/DeveloperSettings.h"
#include "game/devtools/abtests/SelectABTestScreen.h"
#include "game/frontend/events/totaliser/TotaliserEvent_InfoDialog.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/options/AskForAppReviewDialog.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/frontend/results/MedalCountAchievedScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"
#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"
#include "game/frontend/tutorials/popups/BaseTutorialPopupUi.h"
#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/frontend/tutorials/questionnaire/IntroQuestionnaireDialog.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/tutorials/FirstPlayGameBehaviour.h"
#include "game/robot/careless/Surroundings.h"
#include "game/startup/LocalSaves.h"
#include "game/startup/boot/GDPRPrivacyScreen.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "model/config/game.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro {

using SongState = GameController::StateType;

static constexpr float kLongestIntro = 300, kLongestSong = 600, kLongestWayHome = 180;  // seconds
static constexpr float kSlowestRun = 0.1f, kFastestRun = 10;
static constexpr int kMostSongsWithoutProgress = 40, kSongsBetweenCounts = 10;

// ---- The script

// With a speed of 0, the game's time would stand still for ever. A remote control can also send NaN.
static float SafeSpeed(float wanted) { return wanted >= kSlowestRun ? std::min(wanted, kFastestRun) : kSlowestRun; }

Task<> VantorAutoRunner::Run() {
  LiveObjects::StartWatching();  // counts the objects that stay in memory
  clearerFailure = nullptr;
  ftueClearer = tasks->StartCoroutine(FtueClearer(), {this, [this](std::exception_ptr why) { clearerFailure = why; }});
  EngineClock::Current().timeScale = SafeSpeed(setup.SpeedMultiplier);
  TestTempValue = QVRandom::Shared().Range(3, 10);
  songsPlayed = 0;
  songsWithoutProgress = 0;
  wasAllFlawless = developerSettings->DebugSettings_RhythmGameAllFlawless.Value();
  if (setup.CreateNewProfile) co_await WipeProfile();
  co_await GetThroughIntro();
  LikeEveryCampaignSong();
  while (!TestAutoRunnerComplete()) {
    if (setup.AutomaticallyOpenChests && setup.TargetType != VantorAutoRunnerTargetType::AllChestSlotsFull)
      co_await ForceOpenRecordBoxes();
    const Ptr<config::BeatmapTemplate> song = ChooseSong();
    if (!song) throw Error("the player has no song to play");
    const int starsBefore = TotalStars();
    co_await PlayOneSong(song);
    CheckProgress(starsBefore);
  }
  co_await NavigateToDestination(setup.EndDestination);
  co_await ShortPause();
}

void VantorAutoRunner::Stop() {
  if (!Running()) return;
  tasks->StopCoroutine(ftueClearer);
  EngineClock::Current().timeScale = 1;
  RestoreSetting();
  ftueEvents.clear();
  DealingWithFtue = false;
  GachaAutoRunner::Stop();
}

void VantorAutoRunner::RestoreSetting() {
  if (wasAllFlawless)
    developerSettings->DebugSettings_RhythmGameAllFlawless.SetValue(*std::exchange(wasAllFlawless, {}));
}

// Also deletes the save file, because it is not part of the preferences.
Task<> VantorAutoRunner::WipeProfile() {
  localSaves->Delete();
  const Ref<SessionContext> before = *SessionContext::Current;
  appContextUtils->WipeProfile();
  for (float waited = 0; before; waited += FrameClock::Current().DeltaTime()) {
    if (waited > kPatience) throw Error("the session does not end");
    co_await NextFrame();
  }
}

// Goes to the home screen. A new player first answers questions and plays a song.
Task<> VantorAutoRunner::GetThroughIntro() {
  for (float waited = 0; !IsHome(); waited += FrameClock::Current().DeltaTime()) {
    if (waited > kLongestIntro) throw Error(Concat("it does not get to the home screen from: ", OpenScreens()));
    if (clearerFailure) std::rethrow_exception(clearerFailure);
    if (Surroundings::Song()) {
      co_await PlaySongToEnd();
      co_await MoveFromResultsToHomescreen();
    }
    co_await NextFrame();
  }
}

void VantorAutoRunner::LikeEveryCampaignSong() {
  auto audit = New<vantor::commands::UpdateLikedBeatmaps_VexorAudit>(Resolve<config::GameConfig>()->Root());
  const std::vector<config::BeatmapTemplate*> liked = Resolve<logic::UserLikedBeatmaps>()->GetLikedBeatmaps();
  for (config::BeatmapTemplate* song : Resolve<logic::CampaignSongsSystem>()->AllBeatmapsInUserCampaign())
    if (std::ranges::find(liked, song) == liked.end()) audit->toAdd_id.push_back(song->id);
  if (!audit->toAdd_id.empty()) Resolve<logic::VexorLegacyClient>()->Execute(audit);
}

// Returns the song with the lowest score so far. If several have the same score, returns the newest.
Ptr<config::BeatmapTemplate> VantorAutoRunner::ChooseSong() const {
  double lowest = 2;  // more than any score, because scores are at most 1
  Ptr<config::BeatmapTemplate> chosen;
  for (const auto& song : Resolve<logic::UserBeatmaps>()->Songs()) {
    const double score = song.HighestScore ? song.HighestScore->normalizedScore : 0;
    if (!song.template_() || score > lowest) continue;
    lowest = score;
    chosen = song.template_();
  }
  return chosen;
}

int VantorAutoRunner::TotalStars() {
  auto* grading = SessionContext::Exists() ? Resolve<logic::GradingSystem>() : nullptr;
  return grading ? grading->CalculateTotalStarsFromSongs() : 0;
}

bool VantorAutoRunner::TestAutoRunnerComplete() const {
  const auto* boxes = Resolve<logic::CampaignGachaBoxesSystem>();
  const auto& slots = boxes->GetActiveSlots();
  bool isReached = false;
  switch (setup.TargetType) {
    case VantorAutoRunnerTargetType::TotalMedals: isReached = TotalStars() >= setup.TargetTotalStars; break;
    case VantorAutoRunnerTargetType::AllChestSlotsFull:
      isReached = boxes->GetNumSlotsWithGachaBoxes() == static_cast<int>(slots.size());
      break;
    case VantorAutoRunnerTargetType::SpecificChestInSlot:
      for (const auto& slot : slots)
        if (boxes->SlotHasGachaBox(slot) && slot.gachaBox->box()->id == setup.SpecificChestId) isReached = true;
      break;
  }
  return isReached || Resolve<logic::CampaignSongsSystem>()->GetUnownedBeatmapsInUserRank().empty();
}

void VantorAutoRunner::CheckProgress(int starsBefore) {
  ++songsPlayed;
  songsWithoutProgress = TotalStars() > starsBefore ? 0 : songsWithoutProgress + 1;
  Logger::LogCh(kRunnerChannel, "Songs played:", songsPlayed, "stars:", TotalStars(),
                "memory:", Profiler::ReservedMemory() / (1024 * 1024),
                "MB, in use:", Profiler::AllocatedMemory() / (1024 * 1024), "MB");
  if (songsPlayed % kSongsBetweenCounts == 0) Logger::LogCh(kRunnerChannel, "Live objects:", LiveObjects::Count());
  const bool wantsStars = setup.TargetType == VantorAutoRunnerTargetType::TotalMedals;
  if (wantsStars && songsWithoutProgress == kMostSongsWithoutProgress)
    throw Error(Concat(songsWithoutProgress, " songs have earned no star"));
}

// ---- One song

Task<> VantorAutoRunner::PlayOneSong(Ptr<config::BeatmapTemplate> song) {
  ResolveFromFrontendContext<PlaySongScreenController>()->SetSong(
      song, vantor::model::SongSelectSourceType::SongCollection);
  co_await ShortPause();
  co_await EnterSong();
  co_await PlaySongToEnd();
  co_await MoveFromResultsToHomescreen();
}

Task<> VantorAutoRunner::EnterSong() {
  Logger::LogCh(kRunnerChannel, "Entering rhythm game");
  co_await NavigateToDestination(VantorAutoRunnerDestination::Homescreen);
  PressButtons(*co_await WaitUntilScreenActive<PlaySongScreen>(), {"Play"});
  for (float waited = 0; !Surroundings::Song(); waited += FrameClock::Current().DeltaTime()) {
    if (waited > kPatience) throw Error("the song does not load");
    if (clearerFailure) std::rethrow_exception(clearerFailure);
    // The game explains the lights before the first song of a points event.
    if (auto* about = FindScreen<TotaliserEvent_InfoDialog>()) PressButtons(*about, {"Close"});
    co_await NextFrame();
  }
}

// Plays the song without a fault: the tool FlawlessPlay does that when the grading type is AllFlawless. A song that
// teaches the first steps is skipped, because it waits for the player's mistakes.
Task<> VantorAutoRunner::PlaySongToEnd() {
  Logger::LogCh(kRunnerChannel, "Playing song to end");
  developerSettings->DebugSettings_RhythmGameAllFlawless.SetValue(true);
  const Ref<GameController> game = Surroundings::Song();
  ResolveFromRhythmGameContext<GameInteractionData>()->OverrideInteractionGradingType(
      GameInteractionData::InteractionGradingType::AllFlawless);
  const Ref<GameBehaviourController> lessons = ResolveFromRhythmGameContext<GameBehaviourController>();
  const Ref<BeatmapPlayer> music = ResolveFromRhythmGameContext<BeatmapPlayer>();
  for (float waited = 0; game && game->CurrentState() != SongState::Results;
       waited += FrameClock::Current().DeltaTime()) {
    if (clearerFailure) std::rethrow_exception(clearerFailure);
    if (waited > kLongestSong) throw Error(Concat("the song stays in its state ", EnumName(game->CurrentState())));
    const bool isFree = !Resolve<LoadingScreenController>()->Showing() && !DealingWithFtue;
    if (isFree && game->CurrentState() == SongState::SongIntro)
      ResolveFromRhythmGameContext<SongIntro>()->EndIntroWithInteractionsPressed();
    const bool isSkipped = setup.SkipRhythmGameplay || lessons->GetGameBehaviour<FirstPlayGameBehaviour>();
    // Each skip moves the music again, so the song would never end.
    const bool isAtItsEnd = game->SongTime() > music->InteractionsEndTime - 0.5;
    if (isFree && isSkipped && !isAtItsEnd && game->CanSkipSong()) game->SkipToEndOfSong();
    co_await NextFrame();
  }
  co_await ShortPause();
}

Task<> VantorAutoRunner::MoveFromResultsToHomescreen() {
  const Ref<SongResultsScreen> results = co_await WaitUntilScreenActive<SongResultsScreen>();
  co_await GoOnUntil([] { return IsHome(); }, "the home screen", kLongestWayHome);
  co_await ShortPause();
  co_await WaitOnFtueEvents();
}

Task<> VantorAutoRunner::NavigateToDestination(VantorAutoRunnerDestination destination) {
  if (destination == VantorAutoRunnerDestination::ResultsScreen) {
    co_await EnterSong();
    co_return co_await PlaySongToEnd();
  }
  if (destination != VantorAutoRunnerDestination::Homescreen) co_return;
  if (!IsHome()) co_await ResolveFromFrontendContext<MainMenuController>()->StartPlaySongFlow();
  const auto isReached = [this] {
    if (clearerFailure) std::rethrow_exception(clearerFailure);
    return IsHome() && !DealingWithFtue;
  };
  co_await GoOnUntil(isReached, "the home screen", kLongestWayHome);
}

// ---- Boxes

bool VantorAutoRunner::ShouldOpenBoxes(const Slots& slots, int everySoMany) {
  if (slots.withBox == 0) return false;
  if (slots.withBox == slots.count || !slots.canContribute) return true;
  return everySoMany > 0 ? slots.boxesAllocated % everySoMany == 0 : slots.boxesAllocated == 0;
}

Task<> VantorAutoRunner::ForceOpenRecordBoxes() {
  const auto* boxes = Resolve<logic::CampaignGachaBoxesSystem>();
  const Slots slots{
      .count = static_cast<int>(boxes->GetActiveSlots().size()),
      .withBox = boxes->GetNumSlotsWithGachaBoxes(),
      .boxesAllocated = static_cast<int>(Resolve<logic::UserCampaignGachaBoxSlots>()->Data().numBoxesAllocated),
      .canContribute = boxes->CanContributeToSlots()};
  if (ShouldOpenBoxes(slots, TestTempValue)) co_await OpenAllBoxes();
}

// ---- Screens for new players

namespace {

struct FtueClearerScreenInfo {
  const ComponentType& ScreenType;
  const char* CloseButton;  // null: any button
};

const std::vector<FtueClearerScreenInfo>& FirstTimeScreens() {
  static const std::vector<FtueClearerScreenInfo> screens = {
      {ComponentTypeOf<BaseTutorialPopupUi>(), nullptr},        {ComponentTypeOf<PopupScreen>(), "A"},
      {ComponentTypeOf<GDPRPrivacyScreen>(), "Continue"},       {ComponentTypeOf<InteractionTutorialDialog>(), "Ready"},
      {ComponentTypeOf<MedalCountAchievedScreen>(), nullptr},   {ComponentTypeOf<CreateProfileScreen>(), nullptr},
      {ComponentTypeOf<ShopBundleFullscreenDialog>(), "Close"}, {ComponentTypeOf<AskForAppReviewDialog>(), "Yes"},
      {ComponentTypeOf<SelectABTestScreen>(), "Apply"},         {ComponentTypeOf<IntroQuestionnaireDialog>(), nullptr},
      {ComponentTypeOf<FtueSelectSongScreen>(), nullptr}};
  return screens;
}

const FtueClearerScreenInfo* InfoOf(UIScreen& screen) {
  for (const FtueClearerScreenInfo& info : FirstTimeScreens())
    if (info.ScreenType.cast(&screen)) return &info;
  return nullptr;
}

}  // namespace

UIScreen* VantorAutoRunner::FindFirstTimeScreen() const {
  for (UIScreen* screen : FindComponents<UIScreen>())
    if (screen->State() == ScreenState::Active && InfoOf(*screen)) return screen;
  return nullptr;
}

Task<> VantorAutoRunner::FtueClearer() {
  for (;;) {
    Subscribe();
    const Ref<UIScreen> screen = FindFirstTimeScreen();
    DealingWithFtue = bool(screen);
    if (screen) co_await CloseFirstTimeScreen(screen);
    co_await Wait(0.2f);
  }
}

Task<> VantorAutoRunner::CloseFirstTimeScreen(Ref<UIScreen> screen) {
  if (As<ErrorPopupScreen>(screen.get())) throw Error("the game shows an error");
  const char* closeButton = InfoOf(*screen)->CloseButton;
  if (auto* name = As<CreateProfileScreen>(screen.get()))
    name->SetUsername(setup.ProfileName.empty() ? "AutoRunner" : setup.ProfileName);
  // A speech bubble without a button closes when the player taps any button elsewhere.
  if (auto* bubble = As<TutorialPopupBubbleUi>(screen.get()); bubble && !bubble->HasOnDismissActions()) bubble->Close();
  const std::vector<std::string> buttons =
      closeButton ? std::vector<std::string>{closeButton} : std::vector<std::string>();
  co_await PressButtonsUntilScreenClosed(screen, buttons);
}

// Each session has its own signal.
void VantorAutoRunner::Subscribe() {
  auto* signal = SessionContext::Exists() ? Resolve<Signal<FtueTriggerEvent>>() : nullptr;
  if (!signal || subscribedTo == signal) return;
  subscribedTo = signal;
  ftueEvents.clear();
  signal->AddUnique(this, &VantorAutoRunner::HandleFtueEvent);
}

void VantorAutoRunner::HandleFtueEvent(const FtueTriggerEvent& event) {
  if (!Running()) return;
  const bool isComplete = IsFtueEventComplete(event);
  Logger::LogCh(kRunnerChannel, Concat("EventAdded: ", EnumName(event.EventType), " - ", isComplete));
  if (!isComplete) ftueEvents.push_back(event);
}

bool VantorAutoRunner::IsFtueEventComplete(const FtueTriggerEvent& event) {
  return !event.ResultOutput || event.ResultOutput->ActionComplete || event.ResultOutput->ActionCoroutine().Done();
}

Task<> VantorAutoRunner::WaitOnFtueEvents() {
  for (float waited = 0; !ftueEvents.empty(); waited += FrameClock::Current().DeltaTime()) {
    if (waited > kLongestWayHome)
      throw Error(Concat("the first-time event ", EnumName(ftueEvents.front().EventType), " does not end"));
    std::erase_if(ftueEvents, [](const FtueTriggerEvent& event) {
      const bool isComplete = IsFtueEventComplete(event);
      if (isComplete) Logger::LogCh(kRunnerChannel, "Event Is Complete... Removing:", EnumName(event.EventType));
      return isComplete;
    });
    // An event can open a dialog, and then ends with it.
    if (!ftueEvents.empty() && !IsHome())
      co_await GoOnUntil([] { return IsHome(); }, "the home screen", kLongestWayHome);
    co_await NextFrame();
  }
}

}  // namespace lumaro
