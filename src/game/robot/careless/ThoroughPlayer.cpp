#include "game/robot/careless/ThoroughPlayer.h"

#include <filesystem>

#include "core/collections/ListQueries.h"
#include "engine/app/Application.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/render/Screen.h"
#include "engine/ui/Gui.h"
#include "engine/ui/Label.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/logging/IDeveloperConsole.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/Waits.h"
#include "game/robot/careless/AgreementCheck.h"
#include "game/robot/careless/Sight.h"
#include "game/robot/careless/Surroundings.h"
#include "game/robot/careless/TextCheck.h"
#include "game/services/attribution/AppAttributionData.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/testing/Shortcuts.h"
#include "model/config/beatmaps.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.model.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

namespace fs = std::filesystem;
using vantor::commands::CheatType;

static constexpr auto kPlayButton = "PlaySongScreen/Frame/Page/Play";
static constexpr auto kPlayTab = "MainMenu/Frame/Tabs/Play";
static constexpr auto kContest = "EventsScreen/Frame/Page/List/View/Rows/Running/Leaderboard/Body/";
static constexpr auto kBackKey = "";
static constexpr float kSettling = 1.5f;         // seconds until the animations after a tap have ended
static constexpr float kIntoAnimation = 0.3f;    // seconds after a tap
static constexpr float kBetweenLooks = 1;        // seconds, in which every countdown changes
static constexpr float kBetweenLooksInSong = 5;  // seconds
static constexpr int kMostTries = 200;           // after a contest, all tickets for its wheel must be used
static constexpr int kPlaysBeforeOffers = 10;
static constexpr float kUntilOfferIsShown = 8;
static constexpr float kUntilRoomIsFound = 8;
static constexpr float kUntilCoinsLand = 5;
static constexpr int kStarsOfFirstSongs = 15, kPointsForReward = 60;
static constexpr int kMostOfOnePath = 2;     // the rows of a list have the same path, so two of them are enough
static constexpr float kShareOfList = 0.3f;  // how far one drag moves a list, as a share of the window's height
static constexpr float kUntilListRests = 0.3f;
static constexpr float kLongestSong = 300;  // seconds

// When dialogs open by themselves on the home screen. After a day, a round of the contest has ended, and after a month
// all events and the season. Offers wait until the player has played a song, and come one at a time.
struct Occasion {
  std::string_view name;
  int daysAway = 0;
  int visitsAfterSong = 0;
  const char* link = nullptr;  // the data of a link that the player follows
};
static constexpr Occasion kOccasions[] = {
    {.name = "a day later", .daysAway = 1},
    {.name = "a month later", .daysAway = 30},
    {.name = "a gift from a link", .link = R"({"reward": "hello"})"},
    {.name = "the first offer", .visitsAfterSong = 1},
    {.name = "the second offer", .visitsAfterSong = 2},
    {.name = "the third offer", .visitsAfterSong = 3}};

template <class T>
static T& InMenus() {
  return *(*DiSceneContext::Current)->Container()->Resolve<T>();
}

static void Cheat(CheatType type, std::int64_t id, int amount) {
  logic::Cheat(InMenus<logic::VexorLegacyClient>(), type, id, amount);
}

// Several controls can have the same path. From the second on, their names end with a number.
static std::map<std::string, Surroundings::Control> ControlsByName() {
  std::map<std::string, Surroundings::Control> controls;
  std::map<std::string, int> ofPath;
  for (const Surroundings::Control& control : Surroundings::Controls()) {
    const int number = ++ofPath[control.path];
    if (number <= kMostOfOnePath) controls[number == 1 ? control.path : Concat(control.path, " ", number)] = control;
  }
  return controls;
}

// The visible texts with their paths, and how many there are of each.
static std::map<std::string, int> VisibleTexts() {
  std::map<std::string, int> texts;
  for (const Label* label : FindComponents<Label>())
    if (!label->Text().empty() && IsSeen(*label))
      ++texts[Concat(Surroundings::PathInScreen(*label->Placement()), ": ", label->Text())];
  return texts;
}

static bool IsHome() {
  if (Surroundings::Song() || !FindScreen<PlaySongScreen>()) return false;
  if (IDeveloperConsole::IsShown() || Gui::KeepsBackKey()) return false;
  return ControlsByName().contains(kPlayButton);
}

// What the player has got: "250 gems, 3 passes, 12 songs, 40 grants". Empty: no session has started.
static std::string Belongings() {
  if (!SessionContext::Exists()) return "";
  DiContainer& session = *SessionContext::CurrentContainer();
  std::string text;
  for (const config::CurrencyDefinition& currency : session.Resolve<config::GameConfig>()->Currencies)
    text += Concat(session.Resolve<logic::UserCurrencies>()->GetActualValue(&currency), " ", currency.idLabel, ", ");
  return Concat(text, session.Resolve<logic::UserBeatmaps>()->NumUnlockedSongs(), " songs, ",
                session.Resolve<logic::MyProfileTO>()->transactions->lastUid, " grants");
}

ThoroughPlayer::ThoroughPlayer(Place firstPlace, GameProcess gameProcess, ConsoleMenu developersConsole,
                               const std::string& lookFile)
    : AutomaticPlayer(/*isOnline=*/false),
      place(firstPlace),
      game(std::move(gameProcess)),
      console(std::move(developersConsole)),
      dataFolder(Application::PersistentDataPath()),
      savedFolder(dataFolder + "-saved"),
      looks(lookFile) {}

bool ThoroughPlayer::TapEverything() {
  PrepareProfile();
  StartAgain();
  GoToPlace();
  std::vector<Names> ways;  // each is a list of controls that are tapped one after the other
  for (const std::string& first : FirstSteps()) ways.push_back({first});
  for (std::size_t way = 0; way < ways.size(); ++way) {
    for (const std::string& next : Try(ways[way])) {
      ways.push_back(ways[way]);
      ways.back().push_back(next);
    }
  }
  CheckWaysOut();
  PrintSummary();
  Print(Concat(EnumName(place), ": ", stepsDone, " starts, ", known.size(), " controls, ", faults, " faults"));
  fs::remove_all(savedFolder);
  return faults == 0;
}

ThoroughPlayer::Names ThoroughPlayer::FirstSteps() {
  if (place == Place::Console) return console.entries();
  if (place != Place::Popups) return TakeNewControls();
  Names occasions;
  for (const Occasion& occasion : kOccasions) occasions.emplace_back(occasion.name);
  return occasions;
}

// ---- The start

void ThoroughPlayer::PrepareProfile() {
  // The game would make up an id, and a new player's picture depends on it. So each run would look different.
  const auto preferences = New<EnginePlayerPrefsStorage>();
  preferences->SetString("env.mock.MOCK_CLIDE", "mock-clide-of-ilka");
  preferences->Save();
  game.start();
  GoHome();
  if (place == Place::Rich) Enrich(/*gems=*/5000, /*songsLeft=*/0);
  else if (place != Place::New) Enrich(/*gems=*/150, /*songsLeft=*/20);
  if (place == Place::Middle || place == Place::Popups) logic::FillSlots(InMenus<logic::VexorLegacyClient>());
  if (place == Place::Rich || place == Place::Popups) {
    game.end();
    game.start();  // now the counters show what the cheats gave
    GoHome();
    TakePartInEvents();
  }
  GoHome();
  game.end();
  // Only the next start shows the shop's bubble.
  game.start();
  Wait(kUntilOfferIsShown);
  game.end();
  fs::remove_all(savedFolder);
  fs::copy(dataFolder, savedFolder, fs::copy_options::recursive);
  savedAt = now;
}

void ThoroughPlayer::Enrich(int gems, int songsLeft) {
  auto& content = InMenus<config::GameConfig>();
  Cheat(CheatType::UnlockAllSongs, 0, songsLeft);
  const auto* nameChanges = InMenus<logic::PlayerNameChangeSystem>().NameChangeCurrency();
  for (const config::CurrencyDefinition& currency : content.Currencies) {
    const bool isForSale = &currency == nameChanges || (songsLeft > 0 && currency.idLabel == "tickets");
    if (isForSale) continue;  // the profile and the contest's wheel offer them
    // More stars than the first songs have would give all other songs, too.
    const bool isLimited = songsLeft > 0 && &currency == content.CommonCurrencies->StarsCurrency();
    const bool isGems = &currency == content.CommonCurrencies->HardCurrency();
    Cheat(CheatType::Currency, currency.id, isLimited ? kStarsOfFirstSongs : isGems ? gems : gems / 3);
  }
  auto naming = New<vantor::commands::SetPlayerName_VexorAudit>(content.Root());
  naming->name = "Ilka";
  InMenus<logic::VexorLegacyClient>().Execute(naming);
  // The home screen then shows offers, and the shop's bubble.
  logic::FinishTutorial(InMenus<logic::VexorLegacyClient>());
  Cheat(CheatType::SetBeatmapPlayCount, 0, kPlaysBeforeOffers);
  Cheat(CheatType::CompleteBonusCards, 0, 0);
}

// The player has a result in the contest, and a reward that waits in the other event.
void ThoroughPlayer::TakePartInEvents() {
  Tap("MainMenu/Frame/Tabs/Events");
  Tap(Concat(kContest, "Songs/Song/Join"));
  Wait(kUntilRoomIsFound);
  PlaySong(Concat(kContest, "Buttons/Play"));
  PlaySongToItsEnd();
  Leave();
  Wait(kUntilOfferIsShown);
  Tap(kPlayTab);
  // Who has everything has also played as often as the contest allows.
  if (place == Place::Rich)
    InMenus<logic::UserLiveOpsEvents>().FindAnyTyped<logic::LiveOpsLeaderboardEvent>()->Data().attemptsLeft = 0;
  const auto& totalisers = *InMenus<config::GameConfig>().LiveOpsTotaliserEventSettings;
  Cheat(CheatType::Currency, totalisers.pointsCurrency_id, kPointsForReward);
}

void ThoroughPlayer::StartAgain(TimeSpan absence) {
  game.end();
  // The folder itself stays, because this process has locked it.
  for (const auto& file : fs::directory_iterator(dataFolder)) fs::remove_all(file);
  fs::copy(savedFolder, dataFolder, fs::copy_options::recursive);
  now = savedAt + absence;
  SetSystemClock(now);
  watch = {};
  moment = absence == TimeSpan() ? "start" : Concat("after ", absence.TotalDays(), " days");
  game.start();
}

void ThoroughPlayer::GoToPlace() {
  GoHome();
  if (place == Place::Overlay) PressKey(Key::F2);
  if (place == Place::Song || place == Place::Results) PlaySong(kPlayButton);
  if (place == Place::Results) PlaySongToItsEnd();
  Wait(kSettling);
  looks.Add(moment);
}

void ThoroughPlayer::PlaySong(const std::string& button) {
  Tap(button);
  const auto isPlaying = [] {
    const GameController* song = Surroundings::Song();
    return song && song->CurrentState() == GameController::StateType::Playing;
  };
  for (float waited = 0; !isPlaying(); waited += kFrameSeconds) {
    if (waited > kPatience) throw Error("The song does not begin");
    Wait(kFrameSeconds);
  }
}

void ThoroughPlayer::PlaySongToItsEnd() {
  const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
  finger->PlaySong({});
  float nextLook = 0;
  for (float waited = 0; !FindScreen<SongResultsScreen>(); waited += kFrameSeconds) {
    if (waited > kLongestSong) throw Error("The song does not end");
    Wait(kFrameSeconds);
    if (waited < nextLook) continue;
    looks.Add(Concat(moment, ", song at ", nextLook, " s"));
    nextLook += kBetweenLooksInSong;
  }
  finger->Forget();
}

// ---- The taps

// What the player sees then belongs to other places.
bool ThoroughPlayer::HasLeftPlace() const {
  switch (place) {
    case Place::Song:
    case Place::Results: return !Surroundings::Song() && FindScreen<PlaySongScreen>();  // news may lie on it
    case Place::Popups: return ControlsByName().contains(kPlayTab);
    case Place::Console: return true;
    default: return false;
  }
}

ThoroughPlayer::Names ThoroughPlayer::Try(Names& way) {
  Names appeared;
  Attempt([&] {
    Follow(way);
    if (!HasLeftPlace()) appeared = TakeNewControls();
    const auto isUnfinishedList = [&] { return ControlsByName()[way.back()].dragOn != Vec2{}; };
    while (appeared.empty() && isUnfinishedList()) {
      Tap(way.back());
      way.push_back(way.back());
      appeared = TakeNewControls();
    }
    wayHere = way;
    if (isUnfinishedList()) appeared.push_back(way.back());
    if (hasOnlyOpened) VisitAgain();
    GoHome();
    CheckHome();
  });
  return appeared;
}

// A fault ends the steps, and the player starts again.
void ThoroughPlayer::Attempt(const std::function<void()>& steps) {
  ++stepsDone;
  try {
    steps();
  } catch (const std::exception& fault) {
    ++faults;
    PrintFault(std::string(EnumName(place)), fault.what());
  }
}

void ThoroughPlayer::Follow(const Names& controls) {
  wayHere = controls;
  hasOnlyOpened = place == Place::New || place == Place::Middle || place == Place::Rich;
  if (place == Place::Popups && !controls.empty()) return FollowPopups(controls);
  StartAgain();
  GoToPlace();
  for (const std::string& name : controls) place == Place::Console ? PressEntry(name) : Tap(name);
}

void ThoroughPlayer::WaitForPopup() {
  Wait(kUntilOfferIsShown);
  looks.Add(moment);
  CheckLooks();
}

void ThoroughPlayer::FollowPopups(const Names& controls) {
  const Occasion& occasion = *std::ranges::find(kOccasions, controls[0], &Occasion::name);
  StartAgain(TimeSpan::FromDays(occasion.daysAway));
  if (occasion.visitsAfterSong > 0) {
    GoHome();
    PlaySong(kPlayButton);
    PlaySongToItsEnd();
  }
  if (occasion.link) {
    GoHome();
    InMenus<Signal<AppAttributionEvent>>().Dispatch({AppAttribututionEventSource::AttributionData, occasion.link});
  }
  for (int visit = 0; visit < occasion.visitsAfterSong; ++visit) {
    Wait(kUntilOfferIsShown);
    GoHome();
    Tap("MainMenu/Frame/Tabs/Friends");
    Tap(kPlayTab);
  }
  WaitForPopup();
  for (const std::string& name : controls | std::views::drop(1)) {
    Tap(name);
    WaitForPopup();
  }
}

void ThoroughPlayer::Tap(const std::string& name) {
  Note("taps " + name);
  const std::map<std::string, Surroundings::Control> controls = ControlsByName();
  const auto control = controls.find(name);
  if (control == controls.end()) throw Error("It is not there this time");
  const std::string owned = Belongings();
  const bool wasTyping = Surroundings::IsTyping();
  const Sight before;
  const Vec2 dragOn = control->second.dragOn;
  if (dragOn == Vec2{}) Press(control->second.middle);
  else Drag(control->second.middle, dragOn * (kShareOfList * static_cast<float>(Screen::Height())), kUntilListRests);
  moment += Concat(" > ", name);
  Wait(kIntoAnimation);
  looks.Add(moment + " (moving)");
  Wait(kSettling - kIntoAnimation);
  if (Surroundings::IsTyping() && !wasTyping) {
    Keyboard::TellWritten("Juno");
    Wait(kSettling);
  }
  const Sight after;
  Wait(kBetweenLooks);
  if (Application::IsQuitting()) return;
  looks.Add(moment);

  std::ranges::set_difference(before.Screens(), after.Screens(), std::inserter(closedByTap, closedByTap.end()));
  hasOnlyOpened &= owned == Belongings() && !std::ranges::includes(before.Screens(), after.Screens());
  hasOnlyOpened &= !Surroundings::Song();
  // Much of what testers can change cannot be seen.
  const bool mustChange = control->second.canBePressed && place != Place::Overlay;
  if (mustChange && !after.DiffersFrom(before, /*later=*/{})) Report(Concat("nothing happens after a tap on ", name));
  CheckLooks();
}

// The walk goes on, because a wrong text or picture breaks nothing.
void ThoroughPlayer::CheckLooks() {
  for (const std::vector<std::string>& found : {TextCheck::Faults(), AgreementCheck::Faults()})
    for (const std::string& fault : found) Report(fault);
}

// For a fault after which the walk can go on.
void ThoroughPlayer::Report(const std::string& fault) {
  if (!reported.insert(fault).second) return;
  ++faults;
  Print(Concat(EnumName(place), ": ", fault));
}

void ThoroughPlayer::PressEntry(const std::string& name) {
  for (int press = 0; press < 2 && !Application::IsQuitting(); ++press) {
    Note(Concat("presses the console's entry ", name));
    console.press(name);
    Wait(kSettling);
    if (IDeveloperConsole::IsShown()) PressKey(Key::BackQuote);  // it shows where a bug report is
  }
}

ThoroughPlayer::Names ThoroughPlayer::TakeNewControls() {
  Names names;
  for (const auto& [name, control] : ControlsByName()) {
    // A control that says something else, or that was disabled before, can lead somewhere else. The testers' overlay
    // says something else all the time.
    const std::string state = Concat(control.canBePressed ? " " : " disabled ", control.words);
    if (known.insert(place == Place::Overlay ? name : name + state).second) names.push_back(name);
  }
  return names;
}

// Opens the screen that the player saw in the start before. It must show nothing of the one that was open last.
void ThoroughPlayer::VisitAgain() {
  const Visit here{wayHere, VisibleTexts()};
  const Visit earlier = std::exchange(lastVisit, here);
  if (earlier.way.empty()) return;
  GoHome();
  const std::map<std::string, int> atHome = VisibleTexts();  // such as the number of unread news
  for (const std::string& name : earlier.way) {
    if (!ControlsByName().contains(name)) return;  // the player has already done what it was for
    Tap(name);
  }
  for (const auto& [text, number] : VisibleTexts()) {
    const auto first = earlier.texts.find(text);
    const int numberAtFirst = first == earlier.texts.end() ? 0 : first->second;
    if (number > numberAtFirst && here.texts.contains(text) && !atHome.contains(text))
      Report(Concat(
          CommaSeparated(earlier.way), " still shows what was there after ", CommaSeparated(here.way), ": ", text));
  }
}

// ---- The way home

void ThoroughPlayer::GoHome() {
  if (!TryAllUntil(&IsHome, /*hasBackKey=*/true)) throw Error("No way leads home");
}

// The player presses the back key first. Whenever the same screens are open again, the player tries the next control.
bool ThoroughPlayer::TryAllUntil(const std::function<bool()>& isDone, bool hasBackKey) {
  std::map<Names, std::map<std::string, int>> triesOnScreens;
  for (int step = 0; step < kMostTries; ++step) {
    if (Application::IsQuitting() || isDone()) return true;
    std::map<std::string, Surroundings::Control> controls = ControlsByName();
    if (hasBackKey) controls[kBackKey];
    std::map<std::string, int>& tries = triesOnScreens[Surroundings::Screens()];
    const auto next = std::ranges::min_element(controls, {}, [&](const auto& each) { return tries[each.first]; });
    if (next == controls.end()) {
      Wait(kSettling);
      continue;
    }
    const auto& [name, control] = *next;
    ++tries[name];
    if (name == kBackKey) {
      Leave();
    } else {
      Note(Concat("taps ", name, " on the way out"));
      Press(control.middle);
      Wait(kSettling);
    }
  }
  return false;
}

// The back key only closes screens. It buys nothing, and takes nothing that is offered.
void ThoroughPlayer::Leave() {
  const Names before = Surroundings::Screens();
  const std::string owned = Belongings();
  PressBack();
  Wait(kSettling);
  const std::string stillOwned = Belongings();
  // After an absence, the results of events can come in the same moment. A gift that was claimed in a story comes when
  // the story closes.
  const bool canBringRewards = place == Place::Popups || Exists(before, "LiveopsNewsFeedDialog");
  if (!canBringRewards && !owned.empty() && !stillOwned.empty() && owned != stillOwned)
    Report(Concat("the back key on ", CommaSeparated(before), " changes ", owned, " to ", stillOwned));
  const Names after = Surroundings::Screens();
  for (const std::string& screen : before)
    if (!Exists(after, screen)) closedByBackKey.emplace(screen, wayHere);
}

// Many phones have no back key. The player goes again to each screen that only this key has closed.
void ThoroughPlayer::CheckWaysOut() {
  if (place == Place::Console) return;  // there the player taps nothing
  for (const auto& [screen, wayThere] : std::exchange(closedByBackKey, {})) {
    if (closedByTap.contains(screen)) continue;
    Attempt([&] {
      Follow(wayThere);
      // The places Song and Results are enough for these screens.
      if (place != Place::Song && place != Place::Results && Surroundings::Song()) return;
      const auto isClosed = [&] { return !Exists(Surroundings::Screens(), screen); };
      if (!TryAllUntil(isClosed, /*hasBackKey=*/false)) Report(Concat("only the back key closes ", screen));
    });
  }
}

void ThoroughPlayer::CheckHome() {
  if (Application::IsQuitting()) return;
  Wait(kSettling);  // until all messages have appeared
  GoHome();
  DiContainer& app = *AppContext::Instance().Container();
  const auto* locker = app.Resolve<InteractionLocker>();
  for (float waited = 0; locker->Locked() && waited < kUntilCoinsLand; waited += kFrameSeconds) Wait(kFrameSeconds);
  if (locker->Locked())
    throw Error(Concat("Input is locked at home, by: ", CommaSeparated(locker->Debug_GetLockIds())));
  if (app.Resolve<GameCanvas>()->ShowingDialogs()) throw Error("A dialog counts as open at home");

  PressBack();
  Wait(kSettling);
  if (!FindScreen<PopupScreen>()) throw Error("The back key does not ask whether to quit");
  PressBack();
  Wait(kSettling);
  if (!IsHome()) throw Error("The question whether to quit does not close");

  // Checked last, because the song needs a moment to load.
  const Ptr<config::BeatmapTemplate> beatmap = InMenus<PlaySongScreenModel>().CurrentBeatmapTemplate();
  const config::SongTemplate* heard = InMenus<MusicPlayer>().CurrentPlayingSongTemplate();
  if (beatmap && heard != beatmap->Song())
    throw Error(Concat("Home shows ", beatmap->idLabel, ", but plays ", heard ? heard->idLabel : "no song"));
}

}  // namespace lumaro
