#include "game/robot/Robot.h"

#include <cstdio>
#include <filesystem>

#include "engine/app/Application.h"
#include "engine/app/FrameTurns.h"
#include "engine/assets/SceneManager.h"
#include "engine/input/Keyboard.h"
#include "engine/input/TouchDevice.h"
#include "engine/input/TouchSource.h"
#include "engine/input/WindowFocus.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/totaliser/TotaliserEvent_InfoDialog.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/leaderboards/LeagueScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/results/nextsong/PlayNextSongScreen.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/dialogs/BuyGemsFrontendDialog.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/Finger.h"
#include "game/robot/Waits.h"
#include "game/robot/careless/Surroundings.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/startup/boot/GDPRPrivacyScreen.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreen.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr float kSettling = 1;       // seconds until the animations of a new screen have ended
static constexpr int kLongestShuffle = 50;  // songs
static constexpr int kMostAnswers = 200;    // presses until the home screen is free; a season's end gives many boxes
static constexpr double kBetweenPictures = 10;  // seconds of the song

void Robot::Start() {
  WindowFocus::IgnoreLosses();
  if (!wishes.pictures.empty()) std::filesystem::create_directories(wishes.pictures);
  if (wishes.drawsOnlyPictures) FrameTurns::At(Turn::Drawing).Remove(&Camera::RenderAll);
  runner.StartCoroutine(Play(), {this, [this](std::exception_ptr reason) {
                                   TakePicture("lost");
                                   try {
                                     std::rethrow_exception(reason);
                                   } catch (const std::exception& error) {
                                     std::fprintf(stderr, "The robot is lost: %s\n", error.what());
                                   }
                                   Application::Quit();
                                 }});
}

Task<> Robot::Play() {
  co_await GetPastTheTitle();
  Ref<PlaySongScreen> home = co_await WaitForScreen<PlaySongScreen>();
  co_await Wait(kSettling);
  co_await AnswerDialogs();
  if (wishes.buysGems) co_return co_await BuyGems();
  co_await ChooseSong(home);
  co_await EndOfFrame();
  TakePicture("home");
  if (!wishes.pictures.empty()) co_await LookAround();
  if (wishes.twoThumbs) TouchDevice::ActAsTouchScreen();
  co_await Tap(home, "Play");
  co_await ReadLesson(FtueTriggerEventType::OnBeforeGotoRhythmGame);
  co_await ReadAboutLights();
  if (!wishes.pictures.empty()) {
    co_await WaitForScreen<LoadingScreen>();
    co_await EndOfFrame();
    TakePicture("loading");
  }
  co_await WaitForSong(/*isPlaying=*/false);
  co_await ReadLesson(FtueTriggerEventType::OnBeforeRhythmGameStarts);
  if (wishes.twoThumbs) co_await PassIntro();
  co_await PlaySong();

  Ref<SongResultsScreen> results = co_await WaitForScreen<SongResultsScreen>();
  Report(*results->Result());
  co_await Wait(kSettling);
  co_await EndOfFrame();
  TakePicture("results");
  co_await Tap(results, "Button_Continue");
  co_await DeclineNextSong();
  co_await AnswerDialogs();
  co_await EndOfFrame();
  TakePicture("home-again");
  returnedToMenu = true;
  Application::Quit();
}

// Accepts the privacy notice that a new player sees.
Task<> Robot::GetPastTheTitle() {
  co_await Wait(0.3f);
  co_await EndOfFrame();
  TakePicture("logo");
  for (float waited = 0; !SessionContext::Exists() && waited < kPatience; waited += FrameClock::Current().DeltaTime()) {
    if (!FindComponents<GDPRPrivacyScreen>().empty())
      co_return co_await Tap(co_await Look<GDPRPrivacyScreen>("title"), "Continue");
    co_await NextFrame();
  }
}

static UIButton* FindButton(const UIScreen& screen, std::string_view name) {
  UIButton* found = nullptr;
  for (UIButton* each : screen.Owner()->GetComponentsInChildren<UIButton>())
    if (each->Name() == name) found = each;
  return found;
}

// The game ignores touches during some animations.
static bool IsInputLocked() { return SessionContext::CurrentContainer()->Resolve<InteractionLocker>()->Locked(); }

static bool CanReach(const UIScreen& screen, std::string_view buttonName) {
  const UIButton* button = FindButton(screen, buttonName);
  return button && !IsInputLocked() && Finger::WhatHinders(*button->Owner()).empty();
}

// Closes everything that the game shows over the home screen, such as messages, gifts and offers. The robot has no list
// of these dialogs. On the same screens, it tries each way once before it repeats one: first a "Close" button, then the
// back key, then every other control. The home screen itself would answer the back key with the question whether to
// quit.
Task<> Robot::AnswerDialogs() {
  static constexpr auto kBack = "";
  Ref<PlaySongScreen> home = co_await WaitForScreen<PlaySongScreen>();
  std::map<std::vector<std::string>, std::map<std::string, int>> triesOnScreens;
  for (int count = 0; count < kMostAnswers; ++count) {
    if (CanReach(*home, "Play")) {
      co_await Wait(kSettling);
      if (CanReach(*home, "Play")) co_return;  // no other dialog has followed
    }
    if (IsInputLocked()) {
      co_await Wait(kSettling);
      continue;
    }
    std::vector<Surroundings::Control> ways = Surroundings::Controls();
    if (!ways.empty()) {
      if (home->State() == ScreenState::Inactive) ways.push_back({kBack, {}});
      std::map<std::string, int>& tries = triesOnScreens[Surroundings::Screens()];
      const auto priority = [&tries](const Surroundings::Control& way) {
        return std::tuple(tries[way.path], !way.path.ends_with("/Close"), way.path != kBack);
      };
      const Surroundings::Control way = *std::ranges::min_element(ways, {}, priority);
      ++tries[way.path];
      co_await EndOfFrame();
      TakePicture("message");
      if (way.path == kBack) co_await PressBack();
      else co_await Press(way.middle);
    }
    co_await Wait(kSettling);
  }
  throw Error("a dialog does not go away");
}

// Buys the smallest pack of gems that the currency bar offers. The robot then plays no song.
Task<> Robot::BuyGems() {
  static constexpr float kUntilTheyHaveLanded = 5;  // seconds until the animation of the gems has ended
  co_await Wait(kUntilTheyHaveLanded);
  co_await AnswerDialogs();  // dialogs about purchases that an earlier run left unfinished
  co_await Wait(kUntilTheyHaveLanded);
  co_await Tap(co_await WaitForScreen<CurrencyHUD>(), "Gems");
  co_await Tap(co_await Look<BuyGemsFrontendDialog>("gems"), "BuyThis");
  co_await Wait(kUntilTheyHaveLanded);
  co_await AnswerDialogs();
  co_await Wait(kUntilTheyHaveLanded);
  std::printf("{\"gems\": %d}\n",
              SessionContext::CurrentContainer()->Resolve<logic::UserCurrencies>()->ActualHardCurrencyAmount());
  returnedToMenu = true;
  Application::Quit();
}

// Closes the tutorial that the game may show before a song. Its button appears after a delay.
Task<> Robot::ReadLesson(FtueTriggerEventType moment) {
  if (!SessionContext::CurrentContainer()->Resolve<FtueTriggersSystem>()->HasAnyPopupsOrDialogEvents(moment)) co_return;
  co_await WaitForScreen<InteractionTutorialDialog>();
  co_await Wait(kSettling);
  co_await Tap(co_await Look<InteractionTutorialDialog>("lesson"), "Ready");
}

// Closes the explanation that the game shows before the first song of a points event.
Task<> Robot::ReadAboutLights() {
  for (float waited = 0; waited < kPatience; waited += FrameClock::Current().DeltaTime()) {
    if (Surroundings::Song() || FindScreen<LoadingScreen>()) co_return;
    if (FindScreen<TotaliserEvent_InfoDialog>())
      co_return co_await Tap(co_await Look<TotaliserEvent_InfoDialog>("lights"), "Close");
    co_await NextFrame();
  }
}

template <class T>
Task<Ref<T>> Robot::Look(std::string name) {
  Ref<T> screen = co_await WaitForScreen<T>();
  co_await Wait(kSettling);
  co_await EndOfFrame();
  TakePicture(name);
  co_return screen;
}

// Visits the menus, and returns to the home screen with the back key.
Task<> Robot::LookAround() {
  Ref<MainMenu> menu = co_await WaitForScreen<MainMenu>();
  co_await Tap(menu, "Songs");
  co_await Tap(co_await Look<SongCollectionScreen>("songs"), "Options");
  Ref<OptionsDialog> options = co_await Look<OptionsDialog>("options");
  co_await Tap(options, "Support");
  co_await Tap(co_await Look<SupportDialog>("support"), "Close");
  co_await Wait(kSettling);
  co_await Tap(options, "Settings");
  co_await Tap(co_await Look<SettingsDialog>("settings"), "Calibration");
  co_await Tap(co_await Look<ManualCalibrationNumericScreen>("calibration"), "Done");
  co_await Wait(kSettling);
  // Closes the options and the songs; the settings are already closed.
  for (int open = 0; open < 2; ++open) co_await PressBack();
  co_await AnswerDialogs();
  co_await Tap(menu, "Shop");
  co_await Look<ShopScreen>("Shop");
  co_await Tap(menu, "Events");
  co_await Look<EventsScreen>("Events");
  co_await Tap(menu, "Friends");
  co_await Look<SocialScreen>("Friends");
  co_await Tap(menu, "Style");
  co_await Look<CustomisationsScreen>("Style");
  co_await Tap(menu, "League");  // hides the tabs
  co_await Tap(co_await Look<LeagueScreen>("League"), "Back");
  co_await Wait(kSettling);
  co_await AnswerDialogs();
  co_await PressBack();
  co_await Tap(co_await Look<PopupScreen>("quit"), "A");
  co_await Wait(kSettling);
}

Task<> Robot::PressBack() {
  Keyboard::Tell(Key::Back, /*down=*/true);
  co_await Wait(0.05f);
  Keyboard::Tell(Key::Back, /*down=*/false);
  co_await Wait(kSettling);
}

Task<> Robot::ChooseSong(Ref<UIScreen> home) {
  if (wishes.song.empty()) co_return;
  bool isOwned = false;
  for (const auto& song : SessionContext::CurrentContainer()->Resolve<logic::UserBeatmaps>()->Songs())
    if (song.template_() && song.template_()->idLabel == wishes.song) isOwned = true;
  if (!isOwned) throw Error(Concat("the player does not own '", wishes.song, "'"));
  auto* model = (*DiSceneContext::Current)->Container()->Resolve<PlaySongScreenModel>();
  for (int steps = 0; model->CurrentBeatmapTemplate()->idLabel != wishes.song; ++steps) {
    if (steps == kLongestShuffle) throw Error(Concat("the home screen does not offer '", wishes.song, "'"));
    co_await Tap(home, "Next");
    co_await Wait(kSettling);
  }
}

Task<> Robot::Tap(Ref<UIScreen> screen, std::string buttonName) {
  const UIButton* button = FindButton(*screen, buttonName);
  if (!button) throw Error(Concat(screen->Name(), " has no button ", buttonName));
  if (const std::string obstacle = Finger::WhatHinders(*button->Owner()); !obstacle.empty())
    throw Error(Concat(buttonName, " of ", screen->Name(), " cannot be touched: ", obstacle));
  co_await Press(Finger::MiddleOf(*button->Owner()));
}

Task<> Robot::Press(Vec2 place) {
  Finger::Touch(TouchPhase::Began, place);
  co_await Wait(0.05f);
  Finger::Touch(TouchPhase::Ended, place);
  co_await Wait(0.1f);
}

// Opens the calibration and closes it again. Then holds a thumb on each of the two notes until the song starts.
Task<> Robot::PassIntro() {
  co_await Tap(co_await Look<RhythmGameIntroHUD>("intro"), "Calibration");
  co_await Tap(co_await Look<ManualCalibrationNumericScreen>("intro-calibration"), "Done");
  Ref<RhythmGameIntroHUD> intro = co_await Look<RhythmGameIntroHUD>("intro-again");
  Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
  finger->TouchNow(TouchPhase::Began, 1, 0);
  co_await Look<RhythmGameIntroHUD>("one-thumb");
  finger->TouchNow(TouchPhase::Began, 3, 1);
  co_await Wait(kSettling);
  if (intro && intro->State() == ScreenState::Active) throw Error("two thumbs do not start the song");
  finger->TouchNow(TouchPhase::Ended, 1, 0);
  finger->TouchNow(TouchPhase::Ended, 3, 1);
}

Task<> Robot::PlaySong() {
  Ref<GameController> game = co_await WaitForSong(/*isPlaying=*/true);
  Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
  const auto skill = ScriptedFinger::Skill::OfPlayer(wishes.accuracy, wishes.seed);
  finger->PlaySong(skill);

  double nextPicture = 5;
  while (game && game->CurrentState() != GameController::StateType::Results) {
    if (game->SongTime() >= nextPicture) {
      co_await EndOfFrame();
      TakePicture(Concat("song-", static_cast<int>(nextPicture)));
      nextPicture += kBetweenPictures;
    }
    if (game->CurrentState() == GameController::StateType::Failed) {
      finger->Forget();
      co_await AnswerFail(game);
      finger->PlaySong(skill);
    }
    co_await NextFrame();
  }
  finger->Forget();  // the song may end while the robot still holds a note
}

// Continues after the first fail, and ends the song after the second.
Task<> Robot::AnswerFail(Ref<GameController> game) {
  Ref<RhythmGameContinueScreen> offer = co_await WaitForScreen<RhythmGameContinueScreen>();
  co_await EndOfFrame();
  TakePicture("failed");
  co_await Tap(offer, std::exchange(hasContinued, true) ? "End" : "Continue");
  while (game->CurrentState() == GameController::StateType::Failed) co_await NextFrame();
}

// The game goes home without an offer after an event's song, and when the player has reached a new place.
Task<> Robot::DeclineNextSong() {
  for (float waited = 0; waited < kPatience; waited += FrameClock::Current().DeltaTime()) {
    if (FindScreen<PlaySongScreen>()) co_return;
    if (FindScreen<PlayNextSongScreen>())
      co_return co_await Tap(co_await Look<PlayNextSongScreen>("next-song"), "Home");
    co_await NextFrame();
  }
}

void Robot::TakePicture(const std::string& name) {
  if (!display || wishes.pictures.empty()) return;
  if (wishes.drawsOnlyPictures) Camera::RenderAll();
  display->SavePng(Concat(wishes.pictures, "/", picturesTaken < 10 ? "0" : "", picturesTaken, "-", name, ".png"));
  ++picturesTaken;
}

// Prints one line of JSON for each result.
void Robot::Report(const GameResultPlayerData& result) {
  std::string counts;
  for (const auto& [type, count] : result.GameResult->ScoreTypeCounts)
    counts += Concat(counts.empty() ? "" : ", ", "\"", EnumName(type), "\": ", count);
  const int best =
      std::max(result.Score->absoluteScore, result.PreviousScore ? result.PreviousScore->absoluteScore : 0);
  std::printf("{\"song\": \"%s\", \"score\": %d, \"best\": %d, \"grade\": \"%s\", \"streak\": %d, \"hits\": {%s}}\n",
              result.GameResult->Beatmap->idLabel.c_str(), result.Score->absoluteScore, best,
              result.Grade ? result.Grade->idLabel.c_str() : "", result.GameResult->MaxStreak, counts.c_str());
  std::fflush(stdout);
}

}  // namespace lumaro
