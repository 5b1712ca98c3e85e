#include "game/robot/careless/CarelessPlayer.h"

#include "engine/app/Application.h"
#include "engine/input/TouchDevice.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/AppConfig.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/Finger.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/services/social/calls/InventedFriends.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/testing/Shortcuts.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/shop.h"
#include "model/vantor.commands/cheats.h"
#include "net/hub/GameClock.h"

namespace lumaro {

static constexpr float kHourSeconds = 3600;

template <class T>
static T* OfSession() {
  return SessionContext::Exists() ? SessionContext::CurrentContainer()->Resolve<T>() : nullptr;
}

CarelessPlayer::CarelessPlayer(Plan walkPlan)
    : AutomaticPlayer(/*isOnline=*/!walkPlan.serverControls.empty()), plan(std::move(walkPlan)), chance(plan.seed) {
  if (!plan.serverControls.empty()) server.emplace(plan.serverControls);
  // Each seed starts at another time, which gives the rules other random numbers.
  now += TimeSpan::FromSeconds(plan.seed);
  SetSystemClock(now);
  // Half of the players have a touch screen, where a song starts when both thumbs touch it. The others use a mouse.
  hasTouchScreen = OneIn(2);
  if (hasTouchScreen) TouchDevice::ActAsTouchScreen();
}

bool CarelessPlayer::Walk() {
  std::string fault;
  try {
    for (; stepsDone < plan.steps; ++stepsDone) Step();
    if (outageEnd) FindServerAgain();
    if (server) CompareWithServer();
  } catch (const std::exception& error) {
    fault = error.what();
  }
  PrintSummary();
  const std::string player = Concat("seed ", plan.seed);
  if (fault.empty()) Print(Concat(player, " is clean after ", stepsDone, " steps"));
  else PrintFault(player, fault);
  return fault.empty();
}

void CarelessPlayer::OnFrame() {
  if (!SessionContext::Exists()) ForgetUnsavedThings();  // the game ends a session whose server stays silent
  if (keeper) keeper->FindSession();
}

// ---- The next step

void CarelessPlayer::Step() {
  keeper->Check();
  if (Application::IsQuitting()) return Relaunch();
  if (outageEnd) AwaitServer();  // first, because the screens can change meanwhile
  const std::vector<std::string> screens = Surroundings::Screens();
  const Controls controls = Surroundings::Controls();
  GameController* song = Surroundings::Song();

  using State = GameController::StateType;
  const State state = song ? song->CurrentState() : State::Initialising;
  const bool trackTakesTouches =
      state == State::SongIntro || state == State::Playing || state == State::WaitingForInputOnInteractions;
  watch.CheckStep(trackTakesTouches || !controls.empty(), screens);
  if (!watch.ExpectsUnreachableServer()) PatienceWithServer->reset();

  // In every fifth offline walk the content allows a song to be failed.
  if (auto* content = OfSession<config::GameConfig>(); content && !server && plan.seed % 5 == 0)
    content->Gameplay->softFailEnabled = false;

  if (plan.game.useNextContent && !isNextWeek && stepsDone >= plan.steps / 2) return LiveToSeeNextWeek();

  const auto* canvas = AppContext::Exists() ? AppContext::Instance().Container()->Resolve<GameCanvas>() : nullptr;
  const bool isAsked = canvas && canvas->ShowingDialogs();        // a question may stay open while its subject changes
  const bool isCutOff = std::exchange(hasLostConnection, false);  // by the last step
  if (OneIn(80)) {
    if (isCutOff) watch.ExpectUnreachableServer(/*steps=*/2);  // the game does not connect in the background
    GoToBackground();
  } else if (OneIn(100)) LetDaysPass();
  else if (OneIn(isAsked ? 30 : 80)) LetSomethingEnd();
  else if (!server && OneIn(isAsked ? 30 : 200)) ChangeFriends();
  else if (OneIn(100)) ReceiveLatePurchase();
  else if (OneIn(400)) LoseSession();
  else if (OneIn(500)) Relaunch();
  else if (OneIn(plan.trouble == Trouble::Clock ? 40 : 1000)) SetClockBetweenSessions();
  else if (server && !outageEnd && OneIn(plan.trouble == Trouble::Outages ? 60 : 500)) LoseServer();
  else if (server && !outageEnd && OneIn(100)) LoseConnection();
  else if (server && !outageEnd && OneIn(100)) CompareWithServer();
  else if (AppConfig::DEBUG() && OneIn(ownsNearlyEverything ? 150 : 10)) BecomeRich();
  else if (trackTakesTouches) StepInSong(*song, controls);
  else StepInMenus(controls);
}

void CarelessPlayer::StepInMenus(const Controls& controls) {
  if (OneIn(10)) PressBack();
  else if (Surroundings::IsTyping() && OneIn(2)) Type();
  else if (controls.empty() || OneIn(15)) TapAnywhere();
  else if (OneIn(8)) Swipe(controls);
  else if (OneIn(10)) TapTwice(controls);
  else if (OneIn(15)) TapWithTwoFingers(controls);
  else Tap(controls);

  if (OneIn(4)) Wait(Between(0, 0.3f));  // the next step happens during a transition
  else if (OneIn(20)) Wait(Between(3, 10));
  else Wait(Between(0.4f, 1.2f));
}

void CarelessPlayer::StepInSong(GameController& song, const Controls& controls) {
  if (playedSong.get() != &song || !finger) {
    playedSong = &song;
    finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    ChooseSkill();
  } else if (OneIn(10)) {
    ChooseSkill();
  }

  if (OneIn(15)) {
    PressBack();
  } else if (OneIn(10) && !controls.empty()) {
    Tap(controls);
  } else if (song.CurrentState() == GameController::StateType::SongIntro) {
    Note("puts two thumbs down");
    const Ref<ScriptedFinger> thumbs = finger;
    thumbs->TouchNow(TouchPhase::Began, /*lane=*/1, /*finger=*/0);
    thumbs->TouchNow(TouchPhase::Began, /*lane=*/3, /*finger=*/1);
    Wait(1.5f);
    if (!playedSong) return;
    thumbs->TouchNow(TouchPhase::Ended, /*lane=*/1, /*finger=*/0);
    thumbs->TouchNow(TouchPhase::Ended, /*lane=*/3, /*finger=*/1);
    ChooseSkill();
  } else if (song.CurrentState() == GameController::StateType::WaitingForInputOnInteractions && OneIn(2)) {
    const int lane = chance.Range(1, 4);
    Note(Concat("touches lane ", lane, ", because the song waits"));
    const Ref<ScriptedFinger> thumb = finger;
    thumb->TouchNow(TouchPhase::Began, lane);
    Wait(0.5f);
    if (playedSong) thumb->TouchNow(TouchPhase::Ended, lane);
  } else {
    Note("plays on");
    Wait(Between(1, 15));
  }
  Wait(Between(0, 1));
}

void CarelessPlayer::ChooseSkill() {
  finger->Forget();
  if (OneIn(6)) return Note("stops playing");
  const bool playsWell = !OneIn(3);
  Note(playsWell ? "plays well" : "plays badly");
  finger->PlaySong(
      playsWell ? ScriptedFinger::Skill{} : ScriptedFinger::Skill{.scatter = 0.15, .leavesOut = 4, .seed = stepsDone});
}

// ---- Touches and keys

// Draws three controls at random and returns the one that was used least often. Otherwise the walk would stay on the
// tab bar.
const Surroundings::Control& CarelessPlayer::Choose(const Controls& controls) {
  const Surroundings::Control* chosen = nullptr;
  for (int draw = 0; draw < 3; ++draw) {
    const Surroundings::Control& drawn = controls[chance.Range(0, static_cast<int>(controls.size()))];
    if (!chosen || timesChosen[drawn.path] < timesChosen[chosen->path]) chosen = &drawn;
  }
  ++timesChosen[chosen->path];
  return *chosen;
}

void CarelessPlayer::Tap(const Controls& controls) {
  const Surroundings::Control& control = Choose(controls);
  Note("taps " + control.path);
  Press(control.middle);
}

void CarelessPlayer::TapTwice(const Controls& controls) {
  const Surroundings::Control& control = Choose(controls);
  Note("taps twice " + control.path);
  Press(control.middle);
  Press(control.middle);
}

void CarelessPlayer::TapWithTwoFingers(const Controls& controls) {
  const Surroundings::Control& first = Choose(controls);
  const Surroundings::Control& second = Choose(controls);
  Note(Concat("taps both ", first.path, " and ", second.path));
  Finger::Touch(TouchPhase::Began, first.middle, /*finger=*/0);
  Finger::Touch(TouchPhase::Began, second.middle, /*finger=*/1);
  Wait(kFrameSeconds);
  Finger::Touch(TouchPhase::Ended, first.middle, /*finger=*/0);
  if (OneIn(2)) Wait(Between(0, 0.5f));
  Finger::Touch(TouchPhase::Ended, second.middle, /*finger=*/1);
}

void CarelessPlayer::TapAnywhere() {
  const float x = Between(0, static_cast<float>(Screen::Width()));
  const float y = Between(0, static_cast<float>(Screen::Height()));
  Note(Concat("taps at ", static_cast<int>(x), ", ", static_cast<int>(y)));
  Press({x, y});
}

void CarelessPlayer::Swipe(const Controls& controls) {
  const Surroundings::Control& control = Choose(controls);
  const float pixels = Between(-0.5f, 0.5f) * static_cast<float>(Screen::Height());
  const Vec2 way = OneIn(3) ? Vec2{pixels, 0} : Vec2{0, pixels};
  Note(Concat("swipes ", control.path, " by ", static_cast<int>(way.x), ", ", static_cast<int>(way.y)));
  Drag(control.middle, way);
}

void CarelessPlayer::Type() {
  const std::string text =
      chance.PickOne<std::string>({"Anna", "x", "ki", "Anna#1000", "<b>Ö🎵", " ", std::string(300, 'W')});
  Note("types " + text.substr(0, 12));
  Keyboard::TellWritten(text);
  Wait(kFrameSeconds);
  if (OneIn(3)) PressKey(Key::Enter);
}

// ---- Time, session and server

void CarelessPlayer::GoToBackground() {
  const float seconds = OneIn(3) ? Between(1, 100) * kHourSeconds : Between(1, 120);
  const bool sleeps = OneIn(3);  // then the game hears of it only afterwards
  Note(Concat(sleeps ? "lets the device sleep for " : "goes to the background for ", static_cast<int>(seconds), " s"));
  LiftFinger();  // after a long absence the game starts anew, without the song
  if (!sleeps) FrameLoop::Pause(/*paused=*/true);
  SetSystemClock(now + TimeSpan::FromSeconds(seconds));
  if (sleeps) FrameLoop::Pause(/*paused=*/true);
  FrameLoop::Pause(/*paused=*/false);
  Skip(seconds);
}

void CarelessPlayer::LetDaysPass() {
  const float hours = OneIn(4) ? Between(24, 24 * 20) : Between(0.1f, 24);
  Note(Concat("waits for ", static_cast<int>(hours * 60), " min"));
  Skip(hours * kHourSeconds);
}

// The player is there in the second in which a day, an event or a season ends, or comes a moment later.
void CarelessPlayer::LetSomethingEnd() {
  auto* rules = OfSession<logic::VexorLegacyClient>();
  if (!rules) return;
  const DateTime gameTime = OfSession<IGameClock>()->Now();  // the device's clock may be wrong
  const DateTime end = chance.PickOne(logic::NextEnds(*rules->Context().DiContainer(), gameTime));
  const float seconds = std::max(0.0f, static_cast<float>((end - gameTime).TotalSeconds()) + Between(-5, 5));
  const bool isClosed = OneIn(3);
  Note(Concat("waits for ", static_cast<int>(seconds / 60), " min, until something ends",
              isClosed ? ", without the game" : ""));
  if (isClosed) Relaunch(seconds);
  else Skip(seconds);
}

// While the server is silent, the game asks the player before something is lost. This player does not listen.
void CarelessPlayer::ForgetUnsavedThings() {
  if (watch.ExpectsUnreachableServer()) books.Forget();
}

void CarelessPlayer::LoseSession() {
  if (!SessionContext::Exists()) return;
  Note("loses the session");
  ForgetUnsavedThings();
  LiftFinger();
  AppContext::Instance().Container()->Resolve<Signal<RestartEvent>>()->Dispatch({});
  Wait(1);
}

void CarelessPlayer::LiftFinger() {
  const bool isPlaying = finger && playedSong && Surroundings::Song() == playedSong.get();
  if (isPlaying) finger->Forget();
  playedSong = nullptr;
  finger = nullptr;
}

void CarelessPlayer::LoseConnection() {
  const std::string how = chance.PickOne<std::string>({"CloseBefore", "CloseAfter", "NoAnswer", "ByteByByte"});
  Note("loses the connection: " + how);
  server->CutNextCall(how);
  hasLostConnection = true;
  if (how != "NoAnswer") return;
  watch.ExpectUnreachableServer(/*steps=*/100);  // the next call may be that of a later start
  *PatienceWithServer = TimeSpan::FromMilliseconds(5);
}

// The server stays silent for a minute or an hour. The player does not wait for it at first.
void CarelessPlayer::LoseServer() {
  const std::string how = OneIn(2) ? "NoAnswer" : "CloseBefore";
  const int minutes = OneIn(2) ? 1 : 60;
  Note(Concat("loses the server for ", minutes, " min: ", how));
  server->CutAllCalls(how);
  outageEnd = now + TimeSpan::FromMinutes(minutes);
  AwaitServer();
}

void CarelessPlayer::AwaitServer() {
  constexpr int kStepsToRecover = 30;
  constexpr float kRetrySeconds = 20;
  watch.ExpectUnreachableServer(kStepsToRecover);
  *PatienceWithServer = TimeSpan::FromMilliseconds(5);
  if (OneIn(40)) {
    Note("waits until the server answers again");
    while (now < *outageEnd) {
      Skip(kRetrySeconds);
      Wait(1);
    }
  }
  if (now >= *outageEnd) FindServerAgain();
}

void CarelessPlayer::FindServerAgain() {
  Note("reaches the server again");
  server->CutAllCalls("Over");
  outageEnd.reset();
  PatienceWithServer->reset();
}

void CarelessPlayer::Relaunch(float secondsClosed) {
  Note("ends the game and starts it again");
  ForgetUnsavedThings();
  playedSong = nullptr;
  finger = nullptr;
  keeper = nullptr;
  plan.game.end();
  now += TimeSpan::FromSeconds(secondsClosed);
  SetSystemClock(now);
  if (hasTouchScreen) TouchDevice::ActAsTouchScreen();
  plan.game.start();
  keeper = New<BookKeeper>(books);
  watch.StartAgain();
}

// The device's clock was wrong, or is wrong from now on.
void CarelessPlayer::SetClockBetweenSessions() {
  const float hours = Between(-1, 1) * chance.PickOne<float>({1, 24, 24 * 40});
  Note(Concat("sets the clock by ", static_cast<int>(hours * 60), " min, without the game"));
  Relaunch(hours * kHourSeconds);
}

static Task<bool> AskParents(payments::SkuDetails) {
  co_await NextFrame();
  throw payments::StoreFailure(payments::PaymentResponseCode::PaymentDeferred, "The parents have not decided yet");
}

// The player's parents allow a purchase while the player is doing something else.
void CarelessPlayer::ReceiveLatePurchase() {
  auto* payments = OfSession<payments::PaymentSystem>();
  if (!payments || !payments->IsReady() || payments->IsPurchasing()) return;
  const Ref<payments::IGameProduct> product =
      chance.PickOne(OfSession<VantorGamePayments>()->GetGameProducts()->GameProducts);
  const std::string sku = product->AppStoreSkuId();
  Note("has bought this, if the parents allow it: " + sku);
  const auto store = std::exchange(*payments::EnginePaymentsPlatform::AskPlayer, &AskParents);
  payments->Purchase(product, "Shop", DelegateResponseHandler<payments::PurchaseResult>::Create({}, {}));
  Wait(1);
  *payments::EnginePaymentsPlatform::AskPlayer = store;
  payments = OfSession<payments::PaymentSystem>();
  if (!payments || !payments->IsPurchasePending()) return;
  payments::EnginePaymentsPlatform::AddPurchase(*OfSession<IPrefsStorage>(), sku, now);
  payments->TriggerAsyncPurchasesUpdated();
}

void CarelessPlayer::ChangeFriends() {
  auto* others = OfSession<InventedFriends>();
  if (!others) return;
  const std::string clide = chance.PickOne<std::string>({"friend1", "friend2", "friend3", "incomming1"});
  const bool accepts = OneIn(2);
  Note(clide + (accepts ? " accepts to be friends" : " ends the friendship"));
  others->Set(clide, accepts ? SocialPlayerConnection::Linked : SocialPlayerConnection::NoConnection);
}

// The authors have published other content, which the game finds when it starts again.
void CarelessPlayer::LiveToSeeNextWeek() {
  Relaunch();  // the next start with the old content can change the profile, too
  Wait(5);
  Note("gets next week's content");
  isNextWeek = true;
  books.ContentChanges();
  plan.game.useNextContent();
  Relaunch();
}

void CarelessPlayer::BecomeRich() {
  auto* rules = OfSession<logic::VexorLegacyClient>();
  if (!rules || rules->WaitingForRpcResult() || Surroundings::Song()) return;
  if (!ownsNearlyEverything) {
    // An open dialog could offer one of these songs.
    const auto isOnHomeScreen = [](const auto& control) { return control.path.starts_with("PlaySongScreen/"); };
    if (std::ranges::none_of(Surroundings::Controls(), isOnHomeScreen)) return;
    const int songsLeft = chance.Range(0, 3);
    Note(Concat("cheats: wins all songs but ", songsLeft));
    logic::WinNearlyEverything(*rules, static_cast<std::size_t>(songsLeft), /*stars=*/chance.Range(10, 60));
    if (OneIn(3)) {
      const int cosmeticsLeft = chance.Range(0, 3);
      Note(Concat("cheats: reaches the season's last level, and wins all cosmetics but ", cosmeticsLeft));
      logic::ReachTopOfSeason(*rules, static_cast<std::size_t>(cosmeticsLeft));
    }
    ownsNearlyEverything = true;
    return;
  }
  auto& content = *OfSession<config::GameConfig>();
  const std::string label = chance.PickOne<std::string>({"gems", "gems", "stars"});
  Note("cheats: more " + label);
  auto cheat = New<vantor::commands::Cheat_VexorAudit>(content.Root());
  cheat->cheat = vantor::commands::CheatType::Currency;
  for (const config::CurrencyDefinition& currency : content.Currencies)
    if (currency.idLabel == label) cheat->longvalue1 = currency.id;
  cheat->value1 = label == "gems" ? 2000 : 10;
  rules->Execute(cheat);
}

void CarelessPlayer::CompareWithServer() {
  Note("compares the profile with the server's");
  // The game may send new commands while it waits for the answers to earlier ones. So the comparison waits for a frame
  // in which no command is on its way.
  for (int attempt = 0; attempt < 100; ++attempt) {
    auto* rules = OfSession<logic::VexorLegacyClient>();
    if (!rules) return;
    auto* comms = (*LoginContext::Current)->Container()->Resolve<CommsBootstrap>();
    comms->FlushServicesAndComms();
    if (comms->GetNumberOfRequestsInQueue() == 0 && !rules->WaitingForRpcResult())
      return server->CompareProfiles(Application::PersistentDataPath());
    Wait(kFrameSeconds);
  }
}

float CarelessPlayer::Between(float least, float most) {
  constexpr int kGrades = 10'000;
  return least + (most - least) * static_cast<float>(chance.Range(0, kGrades)) / kGrades;
}

}  // namespace lumaro
