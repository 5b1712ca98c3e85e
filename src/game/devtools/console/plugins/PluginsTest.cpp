/*
 * Drives the console's plugins frame by frame with simulated keys, fingers and taps, and checks
 * what a tester would notice. The fixture turns sets of held keys into press and release events,
 * and bound actions leave their words in one shared string. The mail tests read the link that
 * reached the scripted URL opener instead of starting a mail program.
 */
#include "core/storage/Files.h"
#include "engine/app/EngineClock.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/app/ScriptedServices.h"
#include "game/devtools/console/ConsoleForTests.h"
#include "game/devtools/console/plugins/OVCEmail.h"
#include "game/devtools/console/plugins/OVCKeyBinding.h"
#include "game/devtools/console/plugins/OVCToggleOnKey.h"
#include "game/devtools/console/plugins/OVCVisibleOnPress.h"
#include "game/devtools/console/plugins/OVEmailEntry.h"
#include "game/devtools/console/plugins/OVPasswordEntry.h"

namespace lumaro {

namespace {

class PluginsTest : public ConsoleTest {
 protected:
  // The words are appended, so two actions that run in the same frame would show up as one joined
  // string.
  Callback<> Says(std::string word) {
    return {console, [this, word] { said += word; }};
  }
  // Runs one frame in which exactly these keys are held. Returns the names of the actions that ran.
  std::string Hold(const std::vector<Key>& keys) {
    // Keys that are missing from the new set are released first. Keys that stay in it are told
    // down again, like the system's key repeat.
    for (Key key : held)
      if (!std::ranges::count(keys, key)) Keyboard::Tell(key, /*down=*/false);
    for (Key key : keys) Keyboard::Tell(key, /*down=*/true);
    held = keys;
    Frames(1);
    return std::exchange(said, {});
  }
  static std::string SendEmail() {
    OVConsole::ActivateMenu("Email");
    auto& opened = As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened;
    // Taking the last link also empties the list, so a later call cannot return an old link by
    // mistake.
    return opened.empty() ? "(refused)" : std::exchange(opened, {}).back();
  }
  static OVCEmail& EmailOfMessagesOnly() {
    OVCEmail& email = *OVCEmail::RegisterToConsole("qa@example.com", "");
    // Leaves out everything but the message, so the tests can spell out the whole expected body.
    email.Formatter = [](const LogEntry& line) { return line.message + "."; };
    return email;
  }

  std::vector<Key> held;
  std::string said;
};

}  // namespace

// ---- Opening

TEST_F(PluginsTest, TheBackQuoteTogglesOncePerPressAndIsNotTyped) {
  OVCToggleOnKey::RegisterToConsole();
  TapTopBar(ConsoleMenu::Search);
  // The console starts visible, so the first press hides it and the second shows it. The five
  // repeats within each press must change nothing.
  for (bool visible : {false, true}) {
    for (int repeat = 0; repeat < 6; ++repeat) {
      Keyboard::TellWritten("`");
      Hold({Key::BackQuote});
      EXPECT_EQ(console->Visible(), visible);
    }
    Hold({});
  }
  // A back quote that got through in the rounds above would stand before the "a".
  Type("a");
  EXPECT_EQ(console->State().SearchTerm, "a");
}

TEST_F(PluginsTest, ASecondInTheCornerOpensItAlsoWhileTimeStandsStill) {
  auto rest = [](Vec2 place, int frames) {
    Finger(/*down=*/true, place);
    Frames(frames);
  };
  constexpr Vec2 corner{50, 34}, outside{150, 34};
  Logger::Info("a line under the finger");
  OVCVisibleOnPress::RegisterToConsole();
  console->SetVisible(false);
  EngineClock::Current().timeScale = 0;
  rest(corner, 30);
  // Lifting must reset the count. Without that, 30 + 30 frames would open the console here, as 30
  // + 25 do below.
  Finger(/*down=*/false, corner);
  rest(corner, 30);
  // The frames outside add nothing but keep the 30 already counted. The 25 frames that follow
  // would be too few alone.
  rest(outside, 60);
  EXPECT_FALSE(console->Visible());
  rest(corner, 25);
  EXPECT_TRUE(console->Visible());
  Finger(/*down=*/false, corner);
  EXPECT_FALSE(console->DrawGUIBodyHandler()) << "lifting that finger picks no line";
}

// ---- Key bindings

TEST_F(PluginsTest, BindingsFireByTheirTypeAndLongerCombinationsWin) {
  OVCKeyBinding::BindDown({Key::Ctrl, Key::S}, Says("save"), "");
  OVCKeyBinding::BindDown({Key::S}, Says("s"), "");
  OVCKeyBinding::BindHold({Key::H}, Says("hold"), "");
  // Digit1 is a second combination for the same action.
  OVCKeyBinding::BindUp({Key::U}, Says("up"), "", {{Key::Digit1}});
  // This action adds a binding while the bindings are being handled. The last row of the table
  // shows that the new one works in the next frame.
  OVCKeyBinding::BindDown(
      {Key::X}, {console, [this] { OVCKeyBinding::BindDown({Key::Alt, Key::Y}, Says("new"), ""); }}, "");
  // Each row is one frame with the held keys and the expected words. Ctrl+S gives "save" without
  // "s" and does not repeat. A hold binding starts in the second frame. "up" comes twice, because
  // U is released in the frame that presses Digit1, which is released in the next.
  const std::pair<std::vector<Key>, const char*> frames[] = {
      {{Key::Ctrl}, ""},
      {{Key::Ctrl, Key::S}, "save"},
      {{Key::Ctrl, Key::S}, ""},
      {{}, ""},
      {{Key::S}, "s"},
      {{Key::S}, ""},
      {{Key::H}, ""},
      {{Key::H}, "hold"},
      {{Key::H}, "hold"},
      {{Key::U}, ""},
      {{Key::Digit1}, "up"},
      {{}, "up"},
      {{Key::X}, ""},
      {{Key::Alt, Key::Y}, "new"}};
  for (auto& frame : frames) EXPECT_EQ(Hold(frame.first), frame.second) << "frame " << &frame - frames;

  TapTopBar(ConsoleMenu::Search);
  EXPECT_EQ(Hold({Key::S}), "s") << "also while the search field has the keyboard";
  OVCKeyBinding::Instance()->CanTriggerHandle = [] { return false; };
  // Releases S, so that the next call is a new press. Otherwise the silence could come from the
  // key still being held.
  EXPECT_EQ(Hold({}), "");
  EXPECT_EQ(Hold({Key::S}), "");
  EXPECT_THROW(OVCKeyBinding::BindDown({}, Says(""), ""), Error);
}

TEST_F(PluginsTest, TheMapListsWhatIsBoundAndRestoresTheConsole) {
  using Lines = std::vector<std::string>;
  OVCKeyBinding& keys = *OVCKeyBinding::Instance();
  // One callback object serves all bindings here, because unbinding finds its bindings by the
  // callback.
  const Callback<> save = Says("save");
  OVCKeyBinding::BindDown({Key::Ctrl, Key::S}, save, "Save", {{Key::F5}});
  OVCKeyBinding::BindUp({Key::U}, save, "");
  EXPECT_EQ(keys.MapLines(/*alias=*/false), (Lines{"UP U", "DOWN Ctrl+S = Save"}));
  // Removes the up binding only. Both down combinations of the same callback stay until Unbind.
  OVCKeyBinding::UnbindUp(save);
  EXPECT_EQ(keys.MapLines(/*alias=*/true), (Lines{"DOWN F5 = Save", "DOWN Ctrl+S = Save"}));
  OVCKeyBinding::Unbind(save);
  EXPECT_EQ(keys.MapLines(/*alias=*/true), Lines());

  // The map has to open the hidden console, and closing the map has to hide it again.
  console->SetVisible(false);
  for (bool shown : {true, false, true}) {
    keys.ToggleShowBindings();
    Frames(2);
    EXPECT_EQ(keys.ShowingMap(), shown);
    EXPECT_EQ(console->Visible(), shown);
  }
  Tap({100, 40});  // the button "CLOSE KEY BINDINGS MAP"
  EXPECT_FALSE(keys.ShowingMap());
  *OVConsole::isEditor = false;
  EXPECT_FALSE(OVCKeyBinding::Instance());
}

// ---- The password

TEST_F(PluginsTest, ThePasswordOpensTheConsoleAndIsRememberedAsADigest) {
  const std::string digest = OVPasswordEntry::Hash("moth");
  OVPasswordEntry* gate = OVPasswordEntry::RegisterHashedToConsole(digest, "");
  Frames(4);
  EXPECT_FALSE(console->Visible()) << "it was open when the gate came";
  // The prompt checks the text as it grows, so "mot" keeps the console closed and the "h" opens it
  // without a button.
  Type("mot");
  EXPECT_FALSE(console->Visible());
  Type("h");
  EXPECT_TRUE(console->Visible());
  EXPECT_EQ(New<EnginePlayerPrefsStorage>()->GetString("OV_Last_Password", ""), digest);

  // Each round puts a new gate with a plain password on the open console. The digest stored above
  // fits "moth", so no prompt appears. "another" has a different digest, so the console is hidden.
  for (const std::string password : {"moth", "another"}) {
    Destroy(gate);
    Frames(1);
    gate = OVPasswordEntry::RegisterToConsole(password, "");
    Frames(3);
    EXPECT_EQ(console->Visible(), password == "moth");
  }
  Tap({230, 25});  // the button "Cancel"
  EXPECT_FALSE(Gui::IsTyping());
  EXPECT_FALSE(console->Visible());
}

// ---- E-mail

TEST_F(PluginsTest, TheMailLinkHoldsTheEscapedLog) {
  OVCEmail& email = EmailOfMessagesOnly();
  Logger::Info("a b+c");
  Logger::Info("ä");
  // The space becomes %20, the plus %2b, and the "ä" its two UTF-8 bytes c3 a4.
  EXPECT_EQ(SendEmail(), "mailto:qa@example.com?subject=Console%20Log&body=a%20b%2bc.%c3%a4.");
  email.Inverted = true;
  email.Subject = "";
  email.PostFormatter = [](const std::string& body) { return "Hi\n" + body; };
  // The question mark, the equals sign and the space are escaped, so "bcc" stays part of the
  // address and does not become a field of the link.
  OVEmailEntry::SetEmail("me@example.com?bcc=x y");
  EXPECT_EQ(SendEmail(), "mailto:me@example.com%3fbcc%3dx%20y?&body=Hi%0a%c3%a4.a%20b%2bc.");
  Destroy(&email);
  Frames(1);
  // The menu entry has to go together with the plugin that was destroyed.
  EXPECT_FALSE(OVConsole::ActivateMenu("dev/Set Email"));
}

TEST_F(PluginsTest, WithoutAMailProgramTheLogIsAFile) {
  EmailOfMessagesOnly();
  As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->works = false;
  Logger::Info("a b");
  SendEmail();
  const std::string told = Logger::Ring()->GetLatestLines(1).at(0).message;
  // The message ends with the file's path, so the path is what follows the last space. This needs
  // a path without spaces.
  const std::optional<Bytes> saved = ReadFile(told.substr(told.rfind(' ') + 1));
  ASSERT_TRUE(saved) << told;
  EXPECT_EQ(std::string(saved->begin(), saved->end()), "a b.");
}

TEST_F(PluginsTest, ALongLogKeepsTheNewestLinesThatFitIntoALink) {
  EmailOfMessagesOnly();
  for (char letter : {'a', 'b', 'c', 'd'}) Logger::Info(std::string(50'000, letter));
  Logger::Info(std::string(1'000'000, 'e'));
  // The newest line, "e", is too long by itself and is skipped. "d" and "c" fit with 100,002
  // characters, but "b" would make it 150,003. So "a", "b" and "e" are the 3 lines left out.
  const std::string kept = Concat(std::string(50'000, 'c'), ".", std::string(50'000, 'd'), ".");
  EXPECT_TRUE(SendEmail().ends_with("&body=Lines%20left%20out%20for%20length%3a%203%0a" + kept));
}

TEST_F(PluginsTest, TheAddressFormSavesOnOkOnly) {
  EmailOfMessagesOnly();
  constexpr Vec2 cancel{340, 25}, ok{395, 25};
  // Cancel has to come first: nothing is saved yet then, so the second form starts empty and the
  // typed address is not appended to an old one.
  for (Vec2 button : {cancel, ok}) {
    OVConsole::ActivateMenu("dev/Set Email");
    Frames(4);
    Type("me@example.com");
    Tap(button);
    EXPECT_FALSE(console->GetComponent<OVEmailEntry>());
    EXPECT_EQ(OVEmailEntry::GetSavedEmail(), button == ok ? "me@example.com" : "");
  }
}

}  // namespace lumaro
