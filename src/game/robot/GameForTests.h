#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "core/time/Clock.h"
#include "core/time/StoppedSystemClock.h"
#include "engine/app/Application.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/app/FrameTurns.h"
#include "engine/app/PlatformServices.h"
#include "engine/assets/SceneManager.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Screen.h"
#include "engine/ui/Label.h"
#include "game/Launch.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/AppConfig.h"
#include "game/devtools/console/OVConsole.h"
#include "game/devtools/qa/song/CurrentSong.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/Finger.h"
#include "game/robot/careless/AgreementCheck.h"
#include "game/robot/careless/TextCheck.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/startup/boot/GDPRPrivacyScreen.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/testing/Shortcuts.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/tracks.h"
#include "model/songconfig.h"

namespace lumaro {

// Runs the whole game inside a test. The game starts as in main, with the real content. A new player is on the home
// screen.
// Time passes only inside the functions below, and each run of a test draws the same random numbers, because the game
// derives them from the time. Tap fails when another object covers the target.
//   Tap("Tabs/Songs");   EXPECT_TRUE(Shown<SongCollectionScreen>());
// Picture() checks the screen. With LUMARO_SHOTS=DIR, it also writes a picture into that folder. Run only one test at a
// time then.
class GameTest : public testing::Test {
 protected:
  void SetUp() override {
    // A crashed test program with the same process id may have left this folder.
    std::filesystem::remove_all(dataFolder);
    const LaunchOptions options = LaunchOptions::Read(Options());
    StartApplication(options);  // sets the date
    StopSystemClockAt(SystemClock::Read().StartOfDay() + TimeSpan::FromHours(12));
    StartGame(options);
    if (pictureFolder) OpenDisplay();
    ASSERT_TRUE(Until([this] { return Shown<GDPRPrivacyScreen>() != nullptr; }));
    Wait(1);
    Tap("Continue", 0);
    if (MeetsIntro()) return;
    ASSERT_TRUE(Until(&IsHome));
    Wait(2);
  }
  void TearDown() override {
    FrameLoop::Quit();
    EnginePlayerPrefsStorage::BlockUntilSaved();  // with a window, Quit does not wait for this
    std::filesystem::remove_all(dataFolder);
  }

  static constexpr const char* kDate = "2026-12-26";

  // The command line of the game. A fixture can override this to add options.
  virtual std::vector<std::string> Options() const {
    std::vector<std::string> words = {"--headless", "--date", kDate, "--data", dataFolder};
    if (IsDeveloper()) words.push_back("--developer");
    if (!MeetsTutorials()) words.push_back("--skip-tutorials");
    if (!MeetsIntro()) words.push_back("--skip-intro");
    return words;
  }
  // true: the game starts with the intro and the tutorials, and the test begins at the questionnaire.
  virtual bool MeetsIntro() const { return false; }
  virtual bool IsDeveloper() const { return true; }  // Cheat and PressEntry need this
  virtual bool MeetsTutorials() const { return false; }

  // ---- Time
  void Wait(float seconds) {
    for (; seconds > 0; seconds -= kFrame) RunFrame();
  }
  bool Until(const std::function<bool()>& holds, float patience = 30) {
    for (; patience > 0 && !holds(); patience -= kFrame) RunFrame();
    return holds();
  }

  // Waits until the current session has ended and the next one shows the home screen.
  void ComeHomeAgain() {
    ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
    ASSERT_TRUE(Until(&IsHome));
    Wait(3);
  }
  void Restart() {
    Ask<Signal<RestartEvent>>().Dispatch({});
    ComeHomeAgain();
  }

  // ---- What the player sees
  // Whether the home screen is open. It is found by its name, because a change of PlaySongScreen.h would otherwise
  // compile all tests of the whole game.
  static bool IsHome() {
    return std::ranges::any_of(FindComponents<UIScreen>(), [](const UIScreen* screen) {
      return ShortName(screen->ClassType().key) == "PlaySongScreen" && screen->State() == ScreenState::Active;
    });
  }
  template <class T> T* Shown() {  // returns the open screen of this class, or null
    for (T* screen : FindComponents<T>())
      if (screen->State() == ScreenState::Active) return screen;
    return nullptr;
  }
  // Finds objects by name or by "Parent/Name", sorted from the top of the screen down.
  static std::vector<SceneObject*> FindAll(std::string_view pathEnd) {
    std::vector<SceneObject*> found;
    for (RectTransform* place : FindComponents<RectTransform>())
      if (IsAt(*place, pathEnd)) found.push_back(place->Owner().get());
    SortStable(found, [](SceneObject* a, SceneObject* b) { return Finger::MiddleOf(*b).y <=> Finger::MiddleOf(*a).y; });
    return found;
  }
  static SceneObject* FindTouchable(std::string_view pathEnd) {  // the first that a finger reaches, or null
    for (SceneObject* object : FindAll(pathEnd))
      if (Finger::WhatHinders(*object).empty()) return object;
    return nullptr;
  }
  static bool CanTap(std::string_view pathEnd) { return FindTouchable(pathEnd) != nullptr; }
  static std::string Read(const SceneObject& object) {  // "Kites over Velmora | Odd Harbour Six"
    std::string words;
    for (Label* label : object.GetComponentsInChildren<Label>())
      if (!label->Text().empty()) words += Concat(words.empty() ? "" : " | ", label->Text());
    return words;
  }
  static std::string Read(std::string_view pathEnd) {
    const std::vector<SceneObject*> found = FindAll(pathEnd);
    return found.empty() ? "(not there)" : Read(*found[0]);
  }
  // Marks a moment that is worth a look. Texts must fit, and pieces must agree, such as a bar and the number beside it.
  void Picture(std::string_view name) {
    if (!OVConsole::Exists() || !(*OVConsole::instance)->Visible()) {  // the console's texts may be of any length
      for (const std::vector<std::string>& faults : {AgreementCheck::Faults(), TextCheck::Faults()})
        for (const std::string& fault : faults) ADD_FAILURE() << name << ": " << fault;
    }
    if (!display) return;
    Camera::RenderAll();
    display->SavePng(Concat(pictureFolder, "/", name, ".png"));
  }

  // ---- What the player does. Each function then waits until the animations that follow have ended.
  void Tap(const SceneObject& target, float thenWait = 1) {
    EXPECT_EQ(Finger::WhatHinders(target), "") << target.Name();
    Swipe(target, {}, thenWait);
  }
  void Tap(std::string_view pathEnd, float thenWait = 1) {
    if (const SceneObject* target = FindTouchable(pathEnd)) return Tap(*target, thenWait);
    ADD_FAILURE() << "No " << pathEnd << " can be touched";
  }
  void Swipe(const SceneObject& target, Vec2 pixels, float thenWait = 1) {
    const Vec2 from = Finger::MiddleOf(target);
    Finger::Touch(TouchPhase::Began, from);
    for (float share : {0.5f, 1.0f}) {
      Wait(kFrame);
      if (pixels.Length() > 0) Finger::Touch(TouchPhase::Moved, from + pixels * share);
    }
    Wait(kFrame);
    Finger::Touch(TouchPhase::Ended, from + pixels);
    Wait(thenWait);
  }
  void PressBack() {
    Keyboard::Tell(Key::Back, /*down=*/true);
    Wait(0.05f);
    Keyboard::Tell(Key::Back, /*down=*/false);
    Wait(1);
  }

  // Selects an entry of the developer console's menu, such as "QA/Touches".
  void PressEntry(std::string_view path, float thenWait = 1) {
    EXPECT_TRUE(OVConsole::ActivateMenu(path)) << "The console has no entry " << path;
    Wait(thenWait);
  }

  // ---- The objects behind the screens
  template <class T> T& Ask() { return *(*DiSceneContext::Current)->Container()->Resolve<T>(); }
  config::BeatmapTemplate* Beatmap(std::string_view label) {
    for (config::BeatmapTemplate& beatmap : Ask<songconfig::SongConfig>().Beatmaps)
      if (beatmap.idLabel == label) return &beatmap;
    throw Error(Concat("There is no beatmap '", label, "'"));
  }
  void Cheat(vantor::commands::CheatType cheat, std::int64_t id, int value = 0) {
    logic::Cheat(Ask<logic::VexorLegacyClient>(), cheat, id, value);
    UpdateCounters();
  }
  static void UpdateCounters() {  // after a change of the player's money that no screen presents
    for (CurrencyHUD* bar : FindComponents<CurrencyHUD>()) bar->UpdateAllToLastSeenValue();
  }
  static GameController* SongThatPlays() {  // null before it begins and after its end
    auto* song = FromCurrentSong<GameController>();
    return song && song->CurrentState() == GameController::StateType::Playing ? song : nullptr;
  }
  void PlayTheSong() {  // waits until it begins, and plays it without a mistake until its end
    ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
    const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    finger->PlaySong({});
    ASSERT_TRUE(Until([] { return !SongThatPlays(); }, 200));
    finger->Forget();
  }
  void OpenAllVenuesSongs() {
    for (auto& venue : Ask<config::GameConfig>().Venues) venue.numCampaignSongs = 20;
  }
  void Own(std::string_view label) { Cheat(vantor::commands::CheatType::UnlockSong, Beatmap(label)->id); }
  std::vector<config::BeatmapTemplate*> SongsToWin(std::string_view genre = "") {  // at the current venue
    std::vector<config::BeatmapTemplate*> songs = Ask<logic::CampaignSongsSystem>().GetUnownedBeatmapsInUserRank();
    std::erase_if(
        songs, [&](const auto* song) { return !genre.empty() && song->Song()->GenreTags()[0]->idLabel != genre; });
    return songs;
  }
  void OwnSongsToWin(std::string_view genre = "") {
    for (const config::BeatmapTemplate* song : SongsToWin(genre)) Own(song->idLabel);
  }
  void OwnAllSongs(std::string_view except = "") {
    for (const config::BeatmapTemplate& song : Ask<songconfig::SongConfig>().Beatmaps)
      if (logic::IsInCampaign(&song) && song.idLabel != except) Own(song.idLabel);
  }
  void Reach(std::string_view label, int gradeRank) {
    Cheat(vantor::commands::CheatType::CompleteSongWithStars, Beatmap(label)->id, gradeRank);
  }

 private:
  static constexpr float kFrame = 1 / 60.0f;  // seconds

  void RunFrame() {
    StopSystemClockAt(SystemClock::Read() + TimeSpan::FromSeconds(kFrame));
    FrameLoop::Tick(kFrame);
  }
  // Does not build the whole path, because waiting tests call this for every object in each frame.
  static bool IsAt(const Transform& place, std::string_view pathEnd) {
    const std::size_t slash = pathEnd.rfind('/');
    if (slash == std::string_view::npos) return place.Name() == pathEnd;
    if (place.Name() != pathEnd.substr(slash + 1)) return false;
    return place.Parent() && IsAt(*place.Parent(), pathEnd.substr(0, slash));
  }
  void OpenDisplay() {
    setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
    std::filesystem::create_directories(pictureFolder);
    display = Display::Open("Test", 540, 1170);
    Screen::Tell(*display);
    FrameTurns::At(Turn::Drawing).Remove(&Camera::RenderAll);
  }

  const std::string dataFolder = Concat(testing::TempDir(), "/game-test-", getpid());
  const char* const pictureFolder = std::getenv("LUMARO_SHOTS");
  std::unique_ptr<Display> display;
};

}  // namespace lumaro
